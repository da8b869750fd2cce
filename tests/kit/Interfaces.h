/*
 * Lists pointers to the member functions that an interface declares itself, as a constexpr tuple,
 * so that code can go over them at compile time. An interface without a specialization gets the
 * primary's nullptr, which is no tuple, so std::apply on it does not compile. An index is a place
 * among the slots that the interface adds, so an operation that is added, removed or moved there
 * has to change here too. The compiler does not watch over this: swapped entries compile, and so
 * does an inherited operation. An overloaded name cannot stand here as written, since make_tuple
 * could not tell which one is meant.
 */
#pragma once

#include <tuple>

#include "api/Appearance.h"
#include "api/Display.h"
#include "api/Documents.h"
#include "api/Material.h"
#include "api/Properties.h"
#include "api/ReferenceGeometry.h"
#include "api/Scene.h"
#include "api/Symbols.h"
#include "api/Topology.h"

// The operations of each interface, without those that it inherits, in the order of its slots.
template <class Interface>
constexpr auto kOperations = nullptr;

// GetActiveConfigurationIndex has index 8, between the getters named after a configuration's id
// and its preview. Names that belong together are thus no guide to the order; only the interface's
// declaration is.
template <>
inline constexpr auto kOperations<IConfigMgr> =
    std::make_tuple(&IConfigMgr::GetConfigurationCount, &IConfigMgr::GetConfigurationName,
                    &IConfigMgr::GetConfigurationComment, &IConfigMgr::GetConfigurationAlternateName,
                    &IConfigMgr::GetConfigurationType, &IConfigMgr::GetConfigurationFlag,
                    &IConfigMgr::GetConfigurationDescription, &IConfigMgr::GetConfigurationId,
                    &IConfigMgr::GetActiveConfigurationIndex, &IConfigMgr::GetConfigurationPreview,
                    &IConfigMgr::GetConfigurationPreviewPNG, &IConfigMgr::GetCustomPropertyCount,
                    &IConfigMgr::GetCustomProperty, &IConfigMgr::GetModelDocument);

// Planes, axes, points and coordinate systems each have a run of four: count, info, geometry,
// flags. The runs do not all adjoin, as GetExternalReferences has index 32, between the axes and
// the points. SetRelocatedReferencesAccepted is the one entry named as a setter, so code that
// calls all entries as if they only read has to mind it.
template <>
inline constexpr auto kOperations<IModelDoc> = std::make_tuple(
    &IModelDoc::GetPathName, &IModelDoc::GetReleaseNumber, &IModelDoc::GetDocumentType,
    &IModelDoc::GetCreatedFileTime, &IModelDoc::GetCreatedTime, &IModelDoc::GetModifiedFileTime,
    &IModelDoc::GetConfigurationAuxValue, &IModelDoc::GetOlePackage, &IModelDoc::GetUnitSystem,
    &IModelDoc::GetLengthUnit, &IModelDoc::GetDualLengthUnit, &IModelDoc::GetAngleUnit,
    &IModelDoc::GetDensityUnit, &IModelDoc::GetForceUnit, &IModelDoc::GetVersionHistory,
    &IModelDoc::GetSummaryInfoCount, &IModelDoc::GetSummaryInfo, &IModelDoc::GetCustomPropertyCount,
    &IModelDoc::GetCustomProperty, &IModelDoc::GetConfigMgr, &IModelDoc::GetDisplayStateMgr,
    &IModelDoc::GetBoundingBox, &IModelDoc::GetOrigin, &IModelDoc::GetOriginPoint,
    &IModelDoc::GetRefPlaneCount, &IModelDoc::GetRefPlaneInfo, &IModelDoc::GetRefPlaneGeometry,
    &IModelDoc::GetRefPlaneFlags, &IModelDoc::GetRefAxisCount, &IModelDoc::GetRefAxisInfo,
    &IModelDoc::GetRefAxisGeometry, &IModelDoc::GetRefAxisFlags, &IModelDoc::GetExternalReferences,
    &IModelDoc::GetRefPointCount, &IModelDoc::GetRefPointInfo, &IModelDoc::GetRefPointGeometry,
    &IModelDoc::GetRefPointFlags, &IModelDoc::GetCameraCount, &IModelDoc::GetCamera,
    &IModelDoc::GetMassProperty, &IModelDoc::GetDraftingStandard, &IModelDoc::HasRelocatedReferences,
    &IModelDoc::SetRelocatedReferencesAccepted, &IModelDoc::GetCoordSystemCount,
    &IModelDoc::GetCoordSystemInfo, &IModelDoc::GetCoordSystemGeometry, &IModelDoc::GetCoordSystemFlags,
    &IModelDoc::GetSectionViewCount, &IModelDoc::GetSectionView, &IModelDoc::GetAmbientLight,
    &IModelDoc::GetDirectionalLightCount, &IModelDoc::GetDirectionalLight, &IModelDoc::GetPointLightCount,
    &IModelDoc::GetPointLight, &IModelDoc::GetSpotLightCount, &IModelDoc::GetSpotLight,
    &IModelDoc::FindLightByName, &IModelDoc::GetFirstBiographyEntry, &IModelDoc::GetLastBiographyEntry,
    &IModelDoc::GetFirstAnnotation, &IModelDoc::GetAnnotationViewCount, &IModelDoc::GetAnnotationView,
    &IModelDoc::GetViewCount, &IModelDoc::GetViewInfo, &IModelDoc::GetModelDetails,
    &IModelDoc::GetSketchCount, &IModelDoc::GetSketch, &IModelDoc::GetSelectionSetFolder,
    &IModelDoc::GetThirdPartyStream, &IModelDoc::ResolveEntityReference,
    &IModelDoc::GetInformationPropertyCount, &IModelDoc::GetInformationProperty);

// GetBodyFileDataEx, at index 4, comes before GetBodyFileData, at 5. GetMaterialProperty, at 9,
// and GetMaterial, at the very end, are two operations and not a repeated entry.
template <>
inline constexpr auto kOperations<IPartDoc> = std::make_tuple(
    &IPartDoc::GetPartitionData, &IPartDoc::GetPartitionTransmitData, &IPartDoc::GetBodyFileCount,
    &IPartDoc::GetBodyFileCompanionData, &IPartDoc::GetBodyFileDataEx, &IPartDoc::GetBodyFileData,
    &IPartDoc::GetLegacyBodyFileCount, &IPartDoc::GetLegacyBodyFileData, &IPartDoc::GetAppearance,
    &IPartDoc::GetMaterialProperty, &IPartDoc::GetBodyCount, &IPartDoc::GetBody,
    &IPartDoc::GetBodyInTreeOrder, &IPartDoc::GetFacetedBodyCount, &IPartDoc::GetFacetedBody,
    &IPartDoc::GetMeshCount, &IPartDoc::GetMesh, &IPartDoc::GetPointCloudCount, &IPartDoc::GetPointCloud,
    &IPartDoc::GetFaceCount, &IPartDoc::GetFaceBodyOffsets, &IPartDoc::GetFaceBodyTable,
    &IPartDoc::GetFaceTessellation, &IPartDoc::GetToolboxPartType, &IPartDoc::GetMeshEntityCount,
    &IPartDoc::GetMeshEntity, &IPartDoc::GetAtomIdGroup, &IPartDoc::GetMaterial);

// GetAssemblyBody and GetBody are different operations, at 10 and 12. IPartDoc has a GetBody too,
// but at index 11, so an index means something only together with its interface.
template <>
inline constexpr auto kOperations<IAssemblyDoc> = std::make_tuple(
    &IAssemblyDoc::GetAppearance, &IAssemblyDoc::GetMissingDocumentList, &IAssemblyDoc::GetComponentCount,
    &IAssemblyDoc::GetComponent, &IAssemblyDoc::GetAssemblyBodyCount,
    &IAssemblyDoc::GetAssemblyBodyComponents, &IAssemblyDoc::GetAssemblyBodyInfo,
    &IAssemblyDoc::GetAssemblyBodyTag, &IAssemblyDoc::GetAssemblyBodyData,
    &IAssemblyDoc::GetAssemblyBodyFaces, &IAssemblyDoc::GetAssemblyBody, &IAssemblyDoc::GetBodyCount,
    &IAssemblyDoc::GetBody, &IAssemblyDoc::GetComponentAppearanceCount,
    &IAssemblyDoc::GetComponentAppearanceTarget, &IAssemblyDoc::GetComponentAppearance,
    &IAssemblyDoc::GetComponentGroupCount, &IAssemblyDoc::GetComponentGroupTargets,
    &IAssemblyDoc::GetComponentGroup, &IAssemblyDoc::GetMateCount, &IAssemblyDoc::GetMate);

// GetSheet leads to an IDrwSheet, for which this header has no tuple; with this header alone,
// kOperations of it is the nullptr of the primary template.
template <>
inline constexpr auto kOperations<IDrawingDoc> = std::make_tuple(
    &IDrawingDoc::GetSheetCount, &IDrawingDoc::GetSheet, &IDrawingDoc::GetLineStyleCount,
    &IDrawingDoc::GetLineStyle, &IDrawingDoc::GetLineFontCount, &IDrawingDoc::GetLineFont,
    &IDrawingDoc::GetRelationValue, &IDrawingDoc::GetLayerManager, &IDrawingDoc::GetTextElementCount,
    &IDrawingDoc::GetTextElement, &IDrawingDoc::ResolveViewModels);

// GetValueType comes before both getters of a value, so going over the tuple in order meets the
// type first, at index 1.
template <>
inline constexpr auto kOperations<IDocumentProp> = std::make_tuple(&IDocumentProp::GetName,
                                                                   &IDocumentProp::GetValueType,
                                                                   &IDocumentProp::GetValue,
                                                                   &IDocumentProp::GetDateValue);

// A tuple even for one operation, so that code which unpacks tuples needs no special case.
// Operations that come from a base do not belong here.
template <>
inline constexpr auto kOperations<ICustomProp> = std::make_tuple(&ICustomProp::GetResolvedValue);

// Six pairs of a count and its getter, the count at the even index and the getter right after it:
// GetSACount is at 6 and GetSA at 7. GetBoxSize, at 12, has no partner.
template <>
inline constexpr auto kOperations<ISymbol> = std::make_tuple(&ISymbol::GetLineCount, &ISymbol::GetLine,
                                                             &ISymbol::GetCircleCount, &ISymbol::GetCircle,
                                                             &ISymbol::GetArcCount, &ISymbol::GetArc,
                                                             &ISymbol::GetSACount, &ISymbol::GetSA,
                                                             &ISymbol::GetPolylineCount,
                                                             &ISymbol::GetPolyline, &ISymbol::GetTextCount,
                                                             &ISymbol::GetText, &ISymbol::GetBoxSize);

// The numbers in the names do not follow the slots: GetKind2 is at 9 before GetKind1 at 10, and
// GetParameter9 at 15 before GetParameter8 at 16. Sorting the entries by name would break the
// order.
template <>
inline constexpr auto kOperations<ICamera> =
    std::make_tuple(&ICamera::GetParameter1, &ICamera::GetOption1, &ICamera::GetParameter2,
                    &ICamera::GetParameter3, &ICamera::GetParameter4, &ICamera::GetParameter5,
                    &ICamera::GetIndex, &ICamera::GetOption2, &ICamera::GetOption3, &ICamera::GetKind2,
                    &ICamera::GetKind1, &ICamera::GetParameter6, &ICamera::GetVector1, &ICamera::GetVector2,
                    &ICamera::GetParameter7, &ICamera::GetParameter9, &ICamera::GetParameter8);

// The second and third sections have seven entries each, beginning with the question whether they
// are used; the first has no such question and only six. The same operation therefore lies 7 apart
// from one section to the next: the vectors are at 1, 8 and 15, the points at 6, 13 and 20.
template <>
inline constexpr auto kOperations<ISectionViewData> = std::make_tuple(
    &ISectionViewData::GetName, &ISectionViewData::GetSection1Vector, &ISectionViewData::GetSection1Distance,
    &ISectionViewData::GetSection1Flip, &ISectionViewData::GetSection1AngleA,
    &ISectionViewData::GetSection1AngleB, &ISectionViewData::GetSection1Points,
    &ISectionViewData::IsSection2Used, &ISectionViewData::GetSection2Vector,
    &ISectionViewData::GetSection2Distance, &ISectionViewData::GetSection2Flip,
    &ISectionViewData::GetSection2AngleA, &ISectionViewData::GetSection2AngleB,
    &ISectionViewData::GetSection2Points, &ISectionViewData::IsSection3Used,
    &ISectionViewData::GetSection3Vector, &ISectionViewData::GetSection3Distance,
    &ISectionViewData::GetSection3Flip, &ISectionViewData::GetSection3AngleA,
    &ISectionViewData::GetSection3AngleB, &ISectionViewData::GetSection3Points);

// Just two entries, with GetStandard at index 0 and GetSetting at 1.
template <>
inline constexpr auto kOperations<IDraftingStandard> = std::make_tuple(&IDraftingStandard::GetStandard,
                                                                       &IDraftingStandard::GetSetting);

// A number in a name is no index: GetMappingPair is at 5, while GetMappingPair5 is at 7 and
// GetMappingPair6 at 8, with GetRepeatCounts in between.
template <>
inline constexpr auto kOperations<ITexture> =
    std::make_tuple(&ITexture::GetAngle, &ITexture::GetFlag, &ITexture::GetScaleValue, &ITexture::GetFileName,
                    &ITexture::GetMappingType, &ITexture::GetMappingPair, &ITexture::GetRepeatCounts,
                    &ITexture::GetMappingPair5, &ITexture::GetMappingPair6, &ITexture::GetBlendMode,
                    &ITexture::GetVector1, &ITexture::GetVector2);

// The numbered getters run in order here. GetLightingValue1 to 6 are at 2 to 7, so the index is
// the number plus 1; GetOptionalValue1 to 3 are at 8 to 10, the number plus 7.
template <>
inline constexpr auto kOperations<IAppearance> = std::make_tuple(
    &IAppearance::GetColor, &IAppearance::GetSecondaryColor, &IAppearance::GetLightingValue1,
    &IAppearance::GetLightingValue2, &IAppearance::GetLightingValue3, &IAppearance::GetLightingValue4,
    &IAppearance::GetLightingValue5, &IAppearance::GetLightingValue6, &IAppearance::GetOptionalValue1,
    &IAppearance::GetOptionalValue2, &IAppearance::GetOptionalValue3, &IAppearance::GetFileName,
    &IAppearance::GetTexture, &IAppearance::GetName);

// GetFacetTriangles is the last, at index 10, far from GetFacetCount and GetFacetValue at 0 and 1.
// Moving it up to them would shift every entry between.
template <>
inline constexpr auto kOperations<ITessellation> = std::make_tuple(
    &ITessellation::GetFacetCount, &ITessellation::GetFacetValue, &ITessellation::GetDataKind,
    &ITessellation::GetVertexCount, &ITessellation::GetVertices, &ITessellation::GetNormalCount,
    &ITessellation::GetNormals, &ITessellation::GetBoundingBox, &ITessellation::GetAppearance,
    &ITessellation::GetVertexAppearance, &ITessellation::GetFacetTriangles);

// Items and named items are two separate pairs of count and getter, at 2 and 3 and at 4 and 5.
template <>
inline constexpr auto kOperations<IDisplayState> =
    std::make_tuple(&IDisplayState::GetName, &IDisplayState::GetId, &IDisplayState::GetItemCount,
                    &IDisplayState::GetItem, &IDisplayState::GetNamedItemCount, &IDisplayState::GetNamedItem);

// HasDisplayStateNumbers, at 2, stands right before the getter of such a number, and the links
// follow as a pair of their own.
template <>
inline constexpr auto kOperations<IDisplayStateMgr> =
    std::make_tuple(&IDisplayStateMgr::GetDisplayStateCount, &IDisplayStateMgr::GetDisplayState,
                    &IDisplayStateMgr::HasDisplayStateNumbers, &IDisplayStateMgr::GetDisplayStateNumber,
                    &IDisplayStateMgr::GetLinkCount, &IDisplayStateMgr::GetLink);

// GetText3 is at 12, but GetText2 closes the list at 15, behind the pair for the properties. No
// GetText1 belongs between them; GetName is at 11.
template <>
inline constexpr auto kOperations<IMaterialProperty> =
    std::make_tuple(&IMaterialProperty::GetEX, &IMaterialProperty::GetNUXY, &IMaterialProperty::GetGXY,
                    &IMaterialProperty::GetALPX, &IMaterialProperty::GetDENS, &IMaterialProperty::GetKX,
                    &IMaterialProperty::GetC, &IMaterialProperty::GetSIGXT, &IMaterialProperty::GetSIGYLD,
                    &IMaterialProperty::GetRK, &IMaterialProperty::GetSIGXC, &IMaterialProperty::GetName,
                    &IMaterialProperty::GetText3, &IMaterialProperty::GetPropertyCount,
                    &IMaterialProperty::GetProperty, &IMaterialProperty::GetText2);

// Three numbered values at 0 to 2 and three numbered flags at 5 to 7 enclose the vector and the
// matrix.
template <>
inline constexpr auto kOperations<IMassProperty> =
    std::make_tuple(&IMassProperty::GetValue1, &IMassProperty::GetValue2, &IMassProperty::GetValue3,
                    &IMassProperty::GetVector, &IMassProperty::GetMatrix, &IMassProperty::GetFlag1,
                    &IMassProperty::GetFlag2, &IMassProperty::GetFlag3);

// GetOwnAppearance, at 11, comes before HasOwnAppearance, at 12, the other way round than in
// IFace. GetAttributeAtomId, GetAtomIds and GetAtomId are three operations, at 4 to 6.
template <>
inline constexpr auto kOperations<IBody> =
    std::make_tuple(&IBody::GetTag, &IBody::GetTransmitData, &IBody::GetTransmitChunks, &IBody::GetBodyType,
                    &IBody::GetAttributeAtomId, &IBody::GetAtomIds, &IBody::GetAtomId, &IBody::GetName,
                    &IBody::IsHidden, &IBody::GetAppearance, &IBody::GetMaterialProperty,
                    &IBody::GetOwnAppearance, &IBody::HasOwnAppearance, &IBody::GetFaceCount, &IBody::GetFace,
                    &IBody::GetEdgeCount, &IBody::GetEdge, &IBody::GetVertexCount, &IBody::GetVertex);

// Here HasOwnAppearance, at 4, comes before GetOwnAppearance, at 5. Whoever copies lines between
// this list and the one of IBody has to turn the two round.
template <>
inline constexpr auto kOperations<IFace> = std::make_tuple(&IFace::GetIdentifier, &IFace::GetPersistentIds,
                                                           &IFace::GetAdjacencyIds, &IFace::GetAppearance,
                                                           &IFace::HasOwnAppearance, &IFace::GetOwnAppearance,
                                                           &IFace::GetTessellation, &IFace::GetEdgeCount,
                                                           &IFace::GetEdge, &IFace::GetName);

// The first three entries are named as those of IFace and in the same order, but they are members
// of IEdge, so their pointers have other types.
template <>
inline constexpr auto kOperations<IEdge> = std::make_tuple(&IEdge::GetIdentifier, &IEdge::GetPersistentIds,
                                                           &IEdge::GetAdjacencyIds, &IEdge::GetStartVertex,
                                                           &IEdge::GetEndVertex, &IEdge::GetFaceCount,
                                                           &IEdge::GetFace, &IEdge::FacesShareSurface);

// GetAdjacencyIds is the last here, at 3, and not at 2 as for faces and edges; a vertex has no
// GetPersistentIds in this list.
template <>
inline constexpr auto kOperations<IVertex> = std::make_tuple(&IVertex::GetIdentifier, &IVertex::GetFaceCount,
                                                             &IVertex::GetFace, &IVertex::GetAdjacencyIds);
