#pragma once

#include <tuple>

#include "api/Appearance.h"
#include "api/Components.h"
#include "api/Details.h"
#include "api/Dimensions.h"
#include "api/Display.h"
#include "api/Documents.h"
#include "api/Drawing.h"
#include "api/GeometricTolerances.h"
#include "api/Material.h"
#include "api/Mates.h"
#include "api/Meshes.h"
#include "api/Properties.h"
#include "api/ReferenceGeometry.h"
#include "api/Scene.h"
#include "api/Sketches.h"
#include "api/Symbols.h"
#include "api/Topology.h"

// The operations of each interface, without those that it inherits, in the order of its slots.
template <class Interface>
constexpr auto kOperations = nullptr;

template <>
inline constexpr auto kOperations<IConfigMgr> =
    std::make_tuple(&IConfigMgr::GetConfigurationCount, &IConfigMgr::GetConfigurationName,
                    &IConfigMgr::GetConfigurationComment, &IConfigMgr::GetConfigurationAlternateName,
                    &IConfigMgr::GetConfigurationType, &IConfigMgr::GetConfigurationFlag,
                    &IConfigMgr::GetConfigurationDescription, &IConfigMgr::GetConfigurationId,
                    &IConfigMgr::GetActiveConfigurationIndex, &IConfigMgr::GetConfigurationPreview,
                    &IConfigMgr::GetConfigurationPreviewPNG, &IConfigMgr::GetCustomPropertyCount,
                    &IConfigMgr::GetCustomProperty, &IConfigMgr::GetModelDocument);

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

template <>
inline constexpr auto kOperations<IDrawingDoc> = std::make_tuple(
    &IDrawingDoc::GetSheetCount, &IDrawingDoc::GetSheet, &IDrawingDoc::GetLineStyleCount,
    &IDrawingDoc::GetLineStyle, &IDrawingDoc::GetLineFontCount, &IDrawingDoc::GetLineFont,
    &IDrawingDoc::GetRelationValue, &IDrawingDoc::GetLayerManager, &IDrawingDoc::GetTextElementCount,
    &IDrawingDoc::GetTextElement, &IDrawingDoc::ResolveViewModels);

template <>
inline constexpr auto kOperations<IDrwStyle> = std::make_tuple(&IDrwStyle::GetColor,
                                                               &IDrwStyle::GetLineStyleIndex,
                                                               &IDrwStyle::GetLineStyleName,
                                                               &IDrwStyle::GetLineWeight);

template <>
inline constexpr auto kOperations<IDrwTextFormat> =
    std::make_tuple(&IDrwTextFormat::GetSize2, &IDrwTextFormat::GetFaceName, &IDrwTextFormat::GetWord1,
                    &IDrwTextFormat::GetSize3, &IDrwTextFormat::GetSize1, &IDrwTextFormat::GetWord2,
                    &IDrwTextFormat::GetFactor1);

template <>
inline constexpr auto kOperations<IDrwEntity> = std::make_tuple(&IDrwEntity::GetEntityType,
                                                                &IDrwEntity::GetStyle,
                                                                &IDrwEntity::GetStyleId,
                                                                &IDrwEntity::GetRecordFlag,
                                                                &IDrwEntity::GetRecordValue);

template <>
inline constexpr auto kOperations<IDrwPoint> = std::make_tuple(&IDrwPoint::GetPosition,
                                                               &IDrwPoint::GetStyleFlag);

template <>
inline constexpr auto kOperations<IDrwLine> = std::make_tuple(&IDrwLine::GetStartPoint,
                                                              &IDrwLine::GetEndPoint, &IDrwLine::GetLineFlag,
                                                              &IDrwLine::GetStyleFlag);

template <>
inline constexpr auto kOperations<IDrwArc> = std::make_tuple(&IDrwArc::GetVectorC, &IDrwArc::GetVectorA,
                                                             &IDrwArc::GetVectorB, &IDrwArc::GetVectorD,
                                                             &IDrwArc::GetFlag);

template <>
inline constexpr auto kOperations<IDrwEllipse> = std::make_tuple(&IDrwEllipse::GetVectorA,
                                                                 &IDrwEllipse::GetVectorB,
                                                                 &IDrwEllipse::GetVectorC,
                                                                 &IDrwEllipse::GetVectorD,
                                                                 &IDrwEllipse::GetVectorE);

template <>
inline constexpr auto kOperations<IDrwParabola> = std::make_tuple(&IDrwParabola::GetVectorA,
                                                                  &IDrwParabola::GetVectorB,
                                                                  &IDrwParabola::GetVectorC,
                                                                  &IDrwParabola::GetVectorD);

template <>
inline constexpr auto kOperations<IDrwConic> = std::make_tuple(&IDrwConic::GetVectorA, &IDrwConic::GetVectorB,
                                                               &IDrwConic::GetVectorC,
                                                               &IDrwConic::GetVectorD);

template <>
inline constexpr auto kOperations<IDrwText> =
    std::make_tuple(&IDrwText::GetText, &IDrwText::GetPosition, &IDrwText::GetTextFormat,
                    &IDrwText::HasOptionalValue, &IDrwText::GetCodeList, &IDrwText::GetOptionalValue,
                    &IDrwText::GetTextValue, &IDrwText::GetLinkedObjectId, &IDrwText::GetResolvedText);

template <>
inline constexpr auto kOperations<IDrwTessEntity> =
    std::make_tuple(&IDrwTessEntity::GetElementCount, &IDrwTessEntity::GetElement, &IDrwTessEntity::GetValueC,
                    &IDrwTessEntity::GetArrayPair, &IDrwTessEntity::GetPointerA, &IDrwTessEntity::GetPointerB,
                    &IDrwTessEntity::GetFlag);

template <>
inline constexpr auto kOperations<IDrwPolyLine> = std::make_tuple(&IDrwPolyLine::GetPointCount,
                                                                  &IDrwPolyLine::GetPoint,
                                                                  &IDrwPolyLine::GetPolyValue,
                                                                  &IDrwPolyLine::GetPolyFlag);

template <>
inline constexpr auto kOperations<IDrwArrow> = std::make_tuple(&IDrwArrow::GetPointCount,
                                                               &IDrwArrow::GetPoint, &IDrwArrow::GetFlag,
                                                               &IDrwArrow::GetStyleFlag);

template <>
inline constexpr auto kOperations<IDrwCrossHatch> = std::make_tuple(&IDrwCrossHatch::GetPointCount,
                                                                    &IDrwCrossHatch::GetPoint,
                                                                    &IDrwCrossHatch::GetSecondStyle);

template <>
inline constexpr auto kOperations<IDrwSolidHatch> = std::make_tuple(&IDrwSolidHatch::GetLoopStyle,
                                                                    &IDrwSolidHatch::GetLoopCount,
                                                                    &IDrwSolidHatch::GetLoopPointCount,
                                                                    &IDrwSolidHatch::GetLoopPoint);

template <>
inline constexpr auto kOperations<IDrwUncroppedEntity> = std::make_tuple(&IDrwUncroppedEntity::GetPointCount,
                                                                         &IDrwUncroppedEntity::GetPoint,
                                                                         &IDrwUncroppedEntity::GetStyle);

template <>
inline constexpr auto kOperations<IDrwCropProfile> = std::make_tuple(&IDrwCropProfile::GetPointCount,
                                                                     &IDrwCropProfile::GetPoint);

template <>
inline constexpr auto kOperations<IDrwBreakProfile> = std::make_tuple(&IDrwBreakProfile::GetPointCount,
                                                                      &IDrwBreakProfile::GetPoint,
                                                                      &IDrwBreakProfile::GetDirection);

template <>
inline constexpr auto kOperations<IDrwHyperlink> = std::make_tuple(&IDrwHyperlink::GetText,
                                                                   &IDrwHyperlink::GetEntityIdCount,
                                                                   &IDrwHyperlink::GetEntityId);

template <>
inline constexpr auto kOperations<IDrwPicture> =
    std::make_tuple(&IDrwPicture::GetValueA, &IDrwPicture::GetValuePair, &IDrwPicture::GetScaledSize,
                    &IDrwPicture::GetIntegerPair, &IDrwPicture::GetFlag, &IDrwPicture::GetScaledValues,
                    &IDrwPicture::GetImageData, &IDrwPicture::GetMatrix);

template <>
inline constexpr auto kOperations<IDrwOLEObject> = std::make_tuple(&IDrwOLEObject::GetExtents,
                                                                   &IDrwOLEObject::GetValueA,
                                                                   &IDrwOLEObject::GetData,
                                                                   &IDrwOLEObject::GetFlag);

template <>
inline constexpr auto kOperations<IDrwView> = std::make_tuple(
    &IDrwView::GetName, &IDrwView::GetEntityCount, &IDrwView::GetEntity, &IDrwView::GetViewKind,
    &IDrwView::GetModeA, &IDrwView::GetUncroppedEntityCount, &IDrwView::GetUncroppedEntity,
    &IDrwView::GetModeB, &IDrwView::GetCropProfile, &IDrwView::GetHyperlinkCount, &IDrwView::GetHyperlink,
    &IDrwView::GetBreakProfileCount, &IDrwView::GetBreakProfile);

template <>
inline constexpr auto kOperations<IDrwSheet> = std::make_tuple(
    &IDrwSheet::GetName, &IDrwSheet::GetViewCount, &IDrwSheet::GetView, &IDrwSheet::GetEntityCount,
    &IDrwSheet::GetEntity, &IDrwSheet::GetValueA, &IDrwSheet::GetValueB, &IDrwSheet::IsActive,
    &IDrwSheet::GetPictureCount, &IDrwSheet::GetPicture, &IDrwSheet::GetOLEObjectCount,
    &IDrwSheet::GetOLEObject, &IDrwSheet::GetModeFlags, &IDrwSheet::GetPairCount,
    &IDrwSheet::IsPairSecondZero, &IDrwSheet::GetHyperlinkCount, &IDrwSheet::GetHyperlink);

template <>
inline constexpr auto kOperations<ILayer> = std::make_tuple(&ILayer::GetId, &ILayer::GetName,
                                                            &ILayer::GetDescription, &ILayer::GetLineStyle,
                                                            &ILayer::GetLineWidth, &ILayer::GetColor,
                                                            &ILayer::IsVisible, &ILayer::IsPrintable);

template <>
inline constexpr auto kOperations<ILayerManager> = std::make_tuple(&ILayerManager::GetLayerCount,
                                                                   &ILayerManager::GetLayer);

template <>
inline constexpr auto kOperations<IDocumentProp> = std::make_tuple(&IDocumentProp::GetName,
                                                                   &IDocumentProp::GetValueType,
                                                                   &IDocumentProp::GetValue,
                                                                   &IDocumentProp::GetDateValue);

template <>
inline constexpr auto kOperations<ICustomProp> = std::make_tuple(&ICustomProp::GetResolvedValue);

template <>
inline constexpr auto kOperations<ISymbol> = std::make_tuple(&ISymbol::GetLineCount, &ISymbol::GetLine,
                                                             &ISymbol::GetCircleCount, &ISymbol::GetCircle,
                                                             &ISymbol::GetArcCount, &ISymbol::GetArc,
                                                             &ISymbol::GetSACount, &ISymbol::GetSA,
                                                             &ISymbol::GetPolylineCount,
                                                             &ISymbol::GetPolyline, &ISymbol::GetTextCount,
                                                             &ISymbol::GetText, &ISymbol::GetBoxSize);

template <>
inline constexpr auto kOperations<IModelDetails> = std::make_tuple(
    &IModelDetails::GetHoleWizardCount, &IModelDetails::GetHoleWizard, &IModelDetails::GetMirrorCount,
    &IModelDetails::GetMirror, &IModelDetails::GetLinearPatternCount, &IModelDetails::GetLinearPattern,
    &IModelDetails::GetCircularPatternCount, &IModelDetails::GetCircularPattern,
    &IModelDetails::GetSimpleHoleCount, &IModelDetails::GetSimpleHole, &IModelDetails::GetSketchPatternCount,
    &IModelDetails::GetSketchPattern, &IModelDetails::GetCurveDrivenPatternCount,
    &IModelDetails::GetCurveDrivenPattern, &IModelDetails::HasMoveCopyBody,
    &IModelDetails::GetMoveCopyBodyIds, &IModelDetails::GetMoveCopyTransformedBodyIds,
    &IModelDetails::GetAdvancedHoleCount, &IModelDetails::GetAdvancedHole);

template <>
inline constexpr auto kOperations<IWizHoleDimTol> = std::make_tuple(
    &IWizHoleDimTol::GetKind, &IWizHoleDimTol::GetMaxVariation, &IWizHoleDimTol::GetMinVariation,
    &IWizHoleDimTol::GetFirstText, &IWizHoleDimTol::GetSecondText, &IWizHoleDimTol::GetCode);

template <>
inline constexpr auto kOperations<IHoleWizard> = std::make_tuple(
    &IHoleWizard::GetName, &IHoleWizard::GetCategoryCode, &IHoleWizard::GetPositionCount,
    &IHoleWizard::GetPositions, &IHoleWizard::GetHoleType, &IHoleWizard::GetStandardIndex,
    &IHoleWizard::GetTypeCode3, &IHoleWizard::GetText1, &IHoleWizard::GetText2, &IHoleWizard::GetTypeCode4,
    &IHoleWizard::GetOffsetValue, &IHoleWizard::GetHoleDimension01, &IHoleWizard::GetHoleDimension02,
    &IHoleWizard::GetHoleDimension03, &IHoleWizard::GetHoleDimension04, &IHoleWizard::GetHoleDimension05,
    &IHoleWizard::GetHoleDimension06, &IHoleWizard::GetHoleDimension07, &IHoleWizard::GetHoleDimension08,
    &IHoleWizard::GetHoleDimension09, &IHoleWizard::GetHoleDimension10, &IHoleWizard::GetHoleDimension11,
    &IHoleWizard::GetHoleDimension12, &IHoleWizard::GetHoleDimension13, &IHoleWizard::GetHoleDimension14,
    &IHoleWizard::GetHoleDimension15, &IHoleWizard::GetHoleDimension16, &IHoleWizard::GetHoleDimension17,
    &IHoleWizard::GetHoleDimension18, &IHoleWizard::GetHoleDimension19, &IHoleWizard::GetHoleDimension20,
    &IHoleWizard::GetHoleDimension21, &IHoleWizard::GetHoleDimension22, &IHoleWizard::GetHoleDimension23,
    &IHoleWizard::GetHoleDimension24, &IHoleWizard::GetHoleDimension25, &IHoleWizard::GetHoleDimension26,
    &IHoleWizard::GetHoleDimension27, &IHoleWizard::GetHoleDimension28, &IHoleWizard::GetHoleDimension29,
    &IHoleWizard::GetVector, &IHoleWizard::GetBlockText1, &IHoleWizard::GetCategoryValueA,
    &IHoleWizard::GetCategoryValueB, &IHoleWizard::GetBlockCode, &IHoleWizard::GetBlockText2,
    &IHoleWizard::GetCategoryDouble, &IHoleWizard::GetPoint, &IHoleWizard::GetFlagA, &IHoleWizard::GetFlagB,
    &IHoleWizard::GetFeatureId, &IHoleWizard::GetBodyIds, &IHoleWizard::GetFaceIds,
    &IHoleWizard::GetComponentBodyCount, &IHoleWizard::GetComponentBody);

template <>
inline constexpr auto kOperations<ISimpleHole> =
    std::make_tuple(&ISimpleHole::GetName, &ISimpleHole::GetFeatureId, &ISimpleHole::GetHoleEntryCount,
                    &ISimpleHole::GetHoleEntry, &ISimpleHole::GetDimension1, &ISimpleHole::GetDimension2,
                    &ISimpleHole::GetTransform, &ISimpleHole::GetBodyIds, &ISimpleHole::GetFaceIds,
                    &ISimpleHole::GetComponentBodyCount, &ISimpleHole::GetComponentBody);

template <>
inline constexpr auto kOperations<IAdvancedHoleElement> = std::make_tuple(
    &IAdvancedHoleElement::GetElementType, &IAdvancedHoleElement::GetCodeA, &IAdvancedHoleElement::GetCodeB,
    &IAdvancedHoleElement::GetTextA, &IAdvancedHoleElement::GetValueB, &IAdvancedHoleElement::GetValueA,
    &IAdvancedHoleElement::GetValueD, &IAdvancedHoleElement::GetValueC, &IAdvancedHoleElement::GetValueE,
    &IAdvancedHoleElement::GetTextB, &IAdvancedHoleElement::GetCodeJ, &IAdvancedHoleElement::GetCodeK,
    &IAdvancedHoleElement::GetCodeL, &IAdvancedHoleElement::GetTextC, &IAdvancedHoleElement::GetTextD,
    &IAdvancedHoleElement::GetCodeC, &IAdvancedHoleElement::GetCodeD, &IAdvancedHoleElement::GetCodeE,
    &IAdvancedHoleElement::GetCodeF, &IAdvancedHoleElement::GetCodeG, &IAdvancedHoleElement::GetCodeH,
    &IAdvancedHoleElement::GetCodeI, &IAdvancedHoleElement::GetValueG, &IAdvancedHoleElement::GetValueF);

template <>
inline constexpr auto kOperations<IAdvancedHole> =
    std::make_tuple(&IAdvancedHole::GetName, &IAdvancedHole::GetFeatureId, &IAdvancedHole::GetPositionCount,
                    &IAdvancedHole::GetPositions, &IAdvancedHole::GetElementCount1,
                    &IAdvancedHole::GetElement1, &IAdvancedHole::GetElementCount2,
                    &IAdvancedHole::GetElement2, &IAdvancedHole::GetBodyIds, &IAdvancedHole::GetFaceIds);

template <>
inline constexpr auto kOperations<ILinearPattern> = std::make_tuple(
    &ILinearPattern::GetName, &ILinearPattern::GetFeatureId, &ILinearPattern::GetInstanceCount1,
    &ILinearPattern::GetSpacing1, &ILinearPattern::GetDirection1, &ILinearPattern::GetOptionFlag,
    &ILinearPattern::GetInstanceCount2, &ILinearPattern::GetSpacing2, &ILinearPattern::GetDirection2,
    &ILinearPattern::GetFlagB, &ILinearPattern::GetInstanceListCount, &ILinearPattern::GetInstanceListEntry,
    &ILinearPattern::GetFlagA, &ILinearPattern::GetInstanceIds, &ILinearPattern::GetBodyIds,
    &ILinearPattern::GetFaceIds, &ILinearPattern::GetComponentBodyCount, &ILinearPattern::GetComponentBody);

template <>
inline constexpr auto kOperations<ICircularPattern> = std::make_tuple(
    &ICircularPattern::GetName, &ICircularPattern::GetFeatureId, &ICircularPattern::GetInstanceCount1,
    &ICircularPattern::GetSpacing1, &ICircularPattern::GetInstanceCount2, &ICircularPattern::GetSpacing2,
    &ICircularPattern::GetVector1, &ICircularPattern::GetAxisFlagA, &ICircularPattern::GetAxisFlagB,
    &ICircularPattern::GetInstanceListCount, &ICircularPattern::GetInstanceListEntry,
    &ICircularPattern::GetInstanceListEntry2, &ICircularPattern::GetVector2, &ICircularPattern::GetFlagA,
    &ICircularPattern::GetInstanceIds, &ICircularPattern::GetBodyIds, &ICircularPattern::GetFaceIds,
    &ICircularPattern::GetComponentBodyCount, &ICircularPattern::GetComponentBody);

template <>
inline constexpr auto kOperations<ISketchPattern> =
    std::make_tuple(&ISketchPattern::GetName, &ISketchPattern::GetFeatureId, &ISketchPattern::GetPointCount,
                    &ISketchPattern::GetPoint, &ISketchPattern::GetOptionFlag, &ISketchPattern::GetBasePoint,
                    &ISketchPattern::GetInstanceIds, &ISketchPattern::GetBodyIds, &ISketchPattern::GetFaceIds,
                    &ISketchPattern::GetComponentBodyCount, &ISketchPattern::GetComponentBody);

template <>
inline constexpr auto kOperations<ICurveDrivenPattern> = std::make_tuple(
    &ICurveDrivenPattern::GetName, &ICurveDrivenPattern::GetFeatureId,
    &ICurveDrivenPattern::GetInstanceCount1, &ICurveDrivenPattern::GetSpacing1,
    &ICurveDrivenPattern::GetCurveReference1, &ICurveDrivenPattern::GetFlagC,
    &ICurveDrivenPattern::HasDirection2, &ICurveDrivenPattern::GetInstanceCount2,
    &ICurveDrivenPattern::GetSpacing2, &ICurveDrivenPattern::GetCurveReference2,
    &ICurveDrivenPattern::GetFlagD, &ICurveDrivenPattern::GetFlagE, &ICurveDrivenPattern::GetCodeA,
    &ICurveDrivenPattern::GetCodeB, &ICurveDrivenPattern::GetInstanceListCount,
    &ICurveDrivenPattern::GetInstanceListEntry, &ICurveDrivenPattern::GetFlagF,
    &ICurveDrivenPattern::GetInstanceIds, &ICurveDrivenPattern::GetBodyIds, &ICurveDrivenPattern::GetFaceIds);

template <>
inline constexpr auto kOperations<IMirror> = std::make_tuple(&IMirror::GetName, &IMirror::GetFeatureId,
                                                             &IMirror::GetPlane, &IMirror::GetFlagA,
                                                             &IMirror::GetInstanceIds, &IMirror::GetBodyIds,
                                                             &IMirror::GetFaceIds,
                                                             &IMirror::GetComponentBodyCount,
                                                             &IMirror::GetComponentBody);

template <>
inline constexpr auto kOperations<ICamera> =
    std::make_tuple(&ICamera::GetParameter1, &ICamera::GetOption1, &ICamera::GetParameter2,
                    &ICamera::GetParameter3, &ICamera::GetParameter4, &ICamera::GetParameter5,
                    &ICamera::GetIndex, &ICamera::GetOption2, &ICamera::GetOption3, &ICamera::GetKind2,
                    &ICamera::GetKind1, &ICamera::GetParameter6, &ICamera::GetVector1, &ICamera::GetVector2,
                    &ICamera::GetParameter7, &ICamera::GetParameter9, &ICamera::GetParameter8);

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

template <>
inline constexpr auto kOperations<IDraftingStandard> = std::make_tuple(&IDraftingStandard::GetStandard,
                                                                       &IDraftingStandard::GetSetting);

template <>
inline constexpr auto kOperations<ITextFormat> = std::make_tuple(
    &ITextFormat::GetSize2, &ITextFormat::GetFaceName, &ITextFormat::GetWord1, &ITextFormat::GetSize3,
    &ITextFormat::GetSize1, &ITextFormat::GetWord2, &ITextFormat::GetFactor1, &ITextFormat::GetFactor2,
    &ITextFormat::GetWord3, &ITextFormat::GetFlag1, &ITextFormat::GetFlag2);

template <>
inline constexpr auto kOperations<IAnnotation> = std::make_tuple(
    &IAnnotation::GetAttachmentCount, &IAnnotation::GetAttachmentType, &IAnnotation::GetAttachedEntity,
    &IAnnotation::GetDisplayFlag, &IAnnotation::IsKind4, &IAnnotation::GetAnchorCount,
    &IAnnotation::GetAnchorPoint, &IAnnotation::GetAnchorKind, &IAnnotation::GetCodeA, &IAnnotation::GetCodeB,
    &IAnnotation::GetNext, &IAnnotation::GetType, &IAnnotation::GetPosition, &IAnnotation::GetSpecificObject,
    &IAnnotation::GetTextFormat, &IAnnotation::GetViewIndexCount, &IAnnotation::GetViewIndices,
    &IAnnotation::GetTransform, &IAnnotation::GetStyleB, &IAnnotation::GetCustomWeightB,
    &IAnnotation::GetWeightB, &IAnnotation::GetStyleA, &IAnnotation::GetCustomWeightA,
    &IAnnotation::GetWeightA, &IAnnotation::GetSizeValue, &IAnnotation::GetOwnerIndex);

template <>
inline constexpr auto kOperations<IAnnotationView> = std::make_tuple(&IAnnotationView::GetName,
                                                                     &IAnnotationView::GetIndex,
                                                                     &IAnnotationView::GetOrientation,
                                                                     &IAnnotationView::GetFlag1,
                                                                     &IAnnotationView::GetFlag2);

template <>
inline constexpr auto kOperations<IDatumTag> = std::make_tuple(&IDatumTag::GetAnnotation,
                                                               &IDatumTag::GetLabel, &IDatumTag::GetWord1,
                                                               &IDatumTag::GetFlag1, &IDatumTag::GetFlag2,
                                                               &IDatumTag::GetWord2, &IDatumTag::GetText2,
                                                               &IDatumTag::GetLinked);

template <>
inline constexpr auto kOperations<INote> = std::make_tuple(&INote::GetAnnotation, &INote::GetSecondText,
                                                           &INote::GetText, &INote::GetWord1,
                                                           &INote::GetWord2, &INote::GetWord3,
                                                           &INote::GetFlag, &INote::GetLinkedText,
                                                           &INote::IsBalloon, &INote::IsBalloonSelfOwned,
                                                           &INote::GetBalloonItemNumber);

template <>
inline constexpr auto kOperations<ISFSymbol> = std::make_tuple(&ISFSymbol::GetAnnotation, &ISFSymbol::GetText,
                                                               &ISFSymbol::GetWord1, &ISFSymbol::GetFlag,
                                                               &ISFSymbol::GetWord2, &ISFSymbol::GetWord3);

template <>
inline constexpr auto kOperations<IDatumTargetSym> =
    std::make_tuple(&IDatumTargetSym::GetAnnotation, &IDatumTargetSym::GetDatumText,
                    &IDatumTargetSym::GetShape, &IDatumTargetSym::IsShapeNot3, &IDatumTargetSym::GetSizeText,
                    &IDatumTargetSym::IsMode1, &IDatumTargetSym::IsModeNot2);

template <>
inline constexpr auto kOperations<IWeldSymbol> = std::make_tuple(
    &IWeldSymbol::GetAnnotation, &IWeldSymbol::GetText, &IWeldSymbol::GetWord2, &IWeldSymbol::GetFlag4,
    &IWeldSymbol::GetFlag3, &IWeldSymbol::GetFlag2, &IWeldSymbol::GetFlag1, &IWeldSymbol::GetSideWord,
    &IWeldSymbol::GetSideWord2, &IWeldSymbol::GetWord1, &IWeldSymbol::GetContourKind);

template <>
inline constexpr auto kOperations<ISelectionSet> = std::make_tuple(&ISelectionSet::GetName,
                                                                   &ISelectionSet::GetItemCount,
                                                                   &ISelectionSet::GetItem);

template <>
inline constexpr auto kOperations<ISelectionSetFolder> =
    std::make_tuple(&ISelectionSetFolder::GetSelectionSetCount, &ISelectionSetFolder::GetSelectionSet);

template <>
inline constexpr auto kOperations<IDimensionTolerance> = std::make_tuple(
    &IDimensionTolerance::GetSecondValueA, &IDimensionTolerance::GetSecondValueB,
    &IDimensionTolerance::GetSecondFlagA, &IDimensionTolerance::GetSecondFlagB,
    &IDimensionTolerance::GetFirstValueA, &IDimensionTolerance::GetFirstValueB,
    &IDimensionTolerance::GetFirstFlagA, &IDimensionTolerance::GetFirstFlagB,
    &IDimensionTolerance::GetFirstText, &IDimensionTolerance::GetMaxVariation,
    &IDimensionTolerance::GetMinVariation, &IDimensionTolerance::GetSecondText, &IDimensionTolerance::GetCode,
    &IDimensionTolerance::GetFlag, &IDimensionTolerance::GetKind);

template <>
inline constexpr auto kOperations<ICalloutVariable> = std::make_tuple(
    &ICalloutVariable::GetSecondValueA, &ICalloutVariable::GetSecondValueB, &ICalloutVariable::GetSecondFlagA,
    &ICalloutVariable::GetSecondFlagB, &ICalloutVariable::GetFirstValueA, &ICalloutVariable::GetFirstValueB,
    &ICalloutVariable::GetFirstFlagA, &ICalloutVariable::GetFirstFlagB, &ICalloutVariable::GetFirstText,
    &ICalloutVariable::GetSecondText, &ICalloutVariable::GetMaxVariation, &ICalloutVariable::GetMinVariation,
    &ICalloutVariable::GetCode, &ICalloutVariable::GetFlag, &ICalloutVariable::GetKind,
    &ICalloutVariable::GetValueKind, &ICalloutVariable::GetName, &ICalloutVariable::GetLengthValue,
    &ICalloutVariable::GetAngleValue, &ICalloutVariable::GetStringValue);

template <>
inline constexpr auto kOperations<IDimension> = std::make_tuple(
    &IDimension::GetValue, &IDimension::GetPointTriple, &IDimension::GetValue0, &IDimension::GetVector1,
    &IDimension::GetCode, &IDimension::GetVectorPair, &IDimension::GetName, &IDimension::GetFlag,
    &IDimension::GetTolerance, &IDimension::GetTripleA, &IDimension::GetTripleB);

template <>
inline constexpr auto kOperations<IDisplayDimension> = std::make_tuple(
    &IDisplayDimension::GetWord1, &IDisplayDimension::GetWord2, &IDisplayDimension::GetKind4Value,
    &IDisplayDimension::GetWordPair, &IDisplayDimension::GetWord5, &IDisplayDimension::GetTransformB,
    &IDisplayDimension::GetTransformA, &IDisplayDimension::GetWord3, &IDisplayDimension::GetWord4,
    &IDisplayDimension::GetTextPart, &IDisplayDimension::GetText, &IDisplayDimension::GetDimensionKind,
    &IDisplayDimension::GetWord6, &IDisplayDimension::GetFlag1, &IDisplayDimension::GetFlag2,
    &IDisplayDimension::GetFlag3, &IDisplayDimension::GetFlag4, &IDisplayDimension::GetWord7,
    &IDisplayDimension::GetFlag5, &IDisplayDimension::GetKind5Flag1, &IDisplayDimension::GetKind5Flag2,
    &IDisplayDimension::GetKind5Flag3, &IDisplayDimension::GetKind5Word, &IDisplayDimension::GetWord9,
    &IDisplayDimension::GetFlag6, &IDisplayDimension::GetFlag13, &IDisplayDimension::GetWord8,
    &IDisplayDimension::GetValue, &IDisplayDimension::GetPoint, &IDisplayDimension::GetFlag7,
    &IDisplayDimension::GetFlag8, &IDisplayDimension::GetFlag12, &IDisplayDimension::GetFlag9,
    &IDisplayDimension::GetWord10, &IDisplayDimension::GetWord11, &IDisplayDimension::GetFlag10,
    &IDisplayDimension::GetDimension, &IDisplayDimension::GetCalloutVariableCount,
    &IDisplayDimension::GetCalloutVariable, &IDisplayDimension::GetShortValue, &IDisplayDimension::GetFlag11);

template <>
inline constexpr auto kOperations<IGtol> =
    std::make_tuple(&IGtol::GetAnnotation, &IGtol::GetFrameCount, &IGtol::GetFrameTexts,
                    &IGtol::GetFrameTexts2, &IGtol::GetFrameFlags, &IGtol::GetFlagB, &IGtol::GetFrameCell,
                    &IGtol::GetText3, &IGtol::GetFlagA, &IGtol::GetFlagC, &IGtol::GetWordB, &IGtol::GetFlagD,
                    &IGtol::IsFrameMarkA, &IGtol::IsFrameMarkB, &IGtol::GetTextPair, &IGtol::GetText5,
                    &IGtol::GetText4, &IGtol::GetValue, &IGtol::GetWordA, &IGtol::GetLinked);

template <>
inline constexpr auto kOperations<IGtolDatumGroup> = std::make_tuple(&IGtolDatumGroup::GetDatumCount,
                                                                     &IGtolDatumGroup::GetDatum);

template <>
inline constexpr auto kOperations<IGtolDatum> = std::make_tuple(&IGtolDatum::GetWord, &IGtolDatum::IsKind1,
                                                                &IGtolDatum::GetGroupCount,
                                                                &IGtolDatum::GetGroup);

template <>
inline constexpr auto kOperations<IGtolIndicator> = std::make_tuple(&IGtolIndicator::GetIndicatorKind,
                                                                    &IGtolIndicator::GetText1,
                                                                    &IGtolIndicator::GetText2);

template <>
inline constexpr auto kOperations<IGtolFrame> = std::make_tuple(
    &IGtolFrame::GetText, &IGtolFrame::GetToleranceItems, &IGtolFrame::GetModifierItems,
    &IGtolFrame::GetCellCount, &IGtolFrame::GetCell, &IGtolFrame::GetWord5, &IGtolFrame::GetItemPair,
    &IGtolFrame::GetWordPair, &IGtolFrame::GetWord7, &IGtolFrame::IsSwitch1, &IGtolFrame::IsSwitch2,
    &IGtolFrame::GetIndicatorCount, &IGtolFrame::GetIndicator, &IGtolFrame::GetDatumCount,
    &IGtolFrame::GetDatum, &IGtolFrame::IsMarkA, &IGtolFrame::IsMarkB);

template <>
inline constexpr auto kOperations<IGtol2> = std::make_tuple(&IGtol2::GetAnnotation, &IGtol2::GetFrameCount,
                                                            &IGtol2::GetFrame, &IGtol2::GetText5,
                                                            &IGtol2::GetText4, &IGtol2::GetTextPair2,
                                                            &IGtol2::GetTextPair, &IGtol2::GetValue,
                                                            &IGtol2::GetFlagE, &IGtol2::GetWordB);

template <>
inline constexpr auto kOperations<IPoint> = std::make_tuple(&IPoint::GetCoordinates, &IPoint::IsReferenced,
                                                            &IPoint::GetId);

template <>
inline constexpr auto kOperations<ILine> = std::make_tuple(&ILine::GetStartPoint, &ILine::GetEndPoint,
                                                           &ILine::GetEntityFlag, &ILine::GetEntityFlag2,
                                                           &ILine::GetId);

template <>
inline constexpr auto kOperations<IArc> = std::make_tuple(&IArc::GetStartPoint, &IArc::GetEndPoint,
                                                          &IArc::GetCenterPoint, &IArc::IsReversed,
                                                          &IArc::GetNormal, &IArc::GetEntityFlag,
                                                          &IArc::GetId);

template <>
inline constexpr auto kOperations<IEllipse> = std::make_tuple(&IEllipse::GetPoint1, &IEllipse::GetPoint2,
                                                              &IEllipse::GetPoint3, &IEllipse::GetPoint4,
                                                              &IEllipse::GetPoint5, &IEllipse::IsReversed,
                                                              &IEllipse::GetEntityFlag, &IEllipse::GetId);

template <>
inline constexpr auto kOperations<IParabola> = std::make_tuple(&IParabola::GetPoint1, &IParabola::GetPoint2,
                                                               &IParabola::GetPoint3, &IParabola::GetPoint4,
                                                               &IParabola::GetEntityFlag, &IParabola::GetId);

template <>
inline constexpr auto kOperations<IConic> = std::make_tuple(&IConic::GetPoint1, &IConic::GetPoint2,
                                                            &IConic::GetPoint3, &IConic::GetPoint4,
                                                            &IConic::GetEntityFlag, &IConic::GetId);

template <>
inline constexpr auto kOperations<ISpline> = std::make_tuple(&ISpline::GetOrder, &ISpline::GetKnots,
                                                             &ISpline::GetControlPointCount,
                                                             &ISpline::GetControlPoint, &ISpline::IsRational,
                                                             &ISpline::GetWeights, &ISpline::GetSplineFlag,
                                                             &ISpline::GetEntityFlag, &ISpline::GetId);

template <>
inline constexpr auto kOperations<ITextPolyline> = std::make_tuple(&ITextPolyline::GetPointCount,
                                                                   &ITextPolyline::GetPoint);

template <>
inline constexpr auto kOperations<IText> = std::make_tuple(&IText::GetPosition, &IText::GetString,
                                                           &IText::GetTextFormat, &IText::GetPolylineCount,
                                                           &IText::GetPolyline, &IText::GetEntityFlag,
                                                           &IText::GetId);

template <>
inline constexpr auto kOperations<IMate> = std::make_tuple(
    &IMate::GetName, &IMate::GetMateType, &IMate::GetLeadingFlag, &IMate::GetLockRotation,
    &IMate::GetAlignment, &IMate::GetEntityCount, &IMate::GetEntity, &IMate::GetDistance, &IMate::GetAngle,
    &IMate::GetFlipDimension, &IMate::GetReverse, &IMate::GetScrewPitch, &IMate::GetGearRatio,
    &IMate::GetHingeLimits, &IMate::GetSlotConstraint, &IMate::GetSlotPercent, &IMate::GetSlotDistance,
    &IMate::GetRackPinionKind, &IMate::GetRackPinionValue);

template <>
inline constexpr auto kOperations<ISketch> = std::make_tuple(
    &ISketch::GetName, &ISketch::GetFeatureId, &ISketch::HasStoredTransform, &ISketch::GetKindFlag,
    &ISketch::GetFeatureFlag, &ISketch::GetAppearance, &ISketch::GetTransform, &ISketch::GetInverseTransform,
    &ISketch::GetPointCount, &ISketch::GetPoint, &ISketch::GetLineCount, &ISketch::GetLine,
    &ISketch::GetArcCount, &ISketch::GetArc, &ISketch::GetEllipseCount, &ISketch::GetEllipse,
    &ISketch::GetParabolaCount, &ISketch::GetParabola, &ISketch::GetTextCount, &ISketch::GetText,
    &ISketch::GetSplineCount, &ISketch::GetSpline, &ISketch::GetConicCount, &ISketch::GetConic);

template <>
inline constexpr auto kOperations<ITexture> =
    std::make_tuple(&ITexture::GetAngle, &ITexture::GetFlag, &ITexture::GetScaleValue, &ITexture::GetFileName,
                    &ITexture::GetMappingType, &ITexture::GetMappingPair, &ITexture::GetRepeatCounts,
                    &ITexture::GetMappingPair5, &ITexture::GetMappingPair6, &ITexture::GetBlendMode,
                    &ITexture::GetVector1, &ITexture::GetVector2);

template <>
inline constexpr auto kOperations<IAppearance> = std::make_tuple(
    &IAppearance::GetColor, &IAppearance::GetSecondaryColor, &IAppearance::GetLightingValue1,
    &IAppearance::GetLightingValue2, &IAppearance::GetLightingValue3, &IAppearance::GetLightingValue4,
    &IAppearance::GetLightingValue5, &IAppearance::GetLightingValue6, &IAppearance::GetOptionalValue1,
    &IAppearance::GetOptionalValue2, &IAppearance::GetOptionalValue3, &IAppearance::GetFileName,
    &IAppearance::GetTexture, &IAppearance::GetName);

template <>
inline constexpr auto kOperations<ITessellation> = std::make_tuple(
    &ITessellation::GetFacetCount, &ITessellation::GetFacetValue, &ITessellation::GetDataKind,
    &ITessellation::GetVertexCount, &ITessellation::GetVertices, &ITessellation::GetNormalCount,
    &ITessellation::GetNormals, &ITessellation::GetBoundingBox, &ITessellation::GetAppearance,
    &ITessellation::GetVertexAppearance, &ITessellation::GetFacetTriangles);

template <>
inline constexpr auto kOperations<IFacetedBody> = std::make_tuple(&IFacetedBody::GetTessellationCount,
                                                                  &IFacetedBody::GetTessellation,
                                                                  &IFacetedBody::GetTransform);

template <>
inline constexpr auto kOperations<IMesh> = std::make_tuple(&IMesh::GetTessellation, &IMesh::GetGroupCount,
                                                           &IMesh::GetGroupData, &IMesh::GetGroupAppearance);

template <>
inline constexpr auto kOperations<IPointCloud> = std::make_tuple(&IPointCloud::GetPointCount,
                                                                 &IPointCloud::GetPoints);

template <>
inline constexpr auto kOperations<IMeshEntity> =
    std::make_tuple(&IMeshEntity::GetEntityKind, &IMeshEntity::GetName, &IMeshEntity::GetId,
                    &IMeshEntity::GetAppearance, &IMeshEntity::GetFlag1, &IMeshEntity::GetFlag2,
                    &IMeshEntity::GetGroupId, &IMeshEntity::GetGroupIndices, &IMeshEntity::GetVertexCount,
                    &IMeshEntity::GetVertices, &IMeshEntity::GetNormalCount, &IMeshEntity::GetNormals,
                    &IMeshEntity::GetShape, &IMeshEntity::GetEntityDataCount, &IMeshEntity::GetEntityData);

template <>
inline constexpr auto kOperations<IMeshEntityData> = std::make_tuple(&IMeshEntityData::GetAppearance,
                                                                     &IMeshEntityData::GetBoundingBox,
                                                                     &IMeshEntityData::GetTransform,
                                                                     &IMeshEntityData::GetShapeCount,
                                                                     &IMeshEntityData::GetShape);

template <>
inline constexpr auto kOperations<IMeshEntityShape> = std::make_tuple(&IMeshEntityShape::GetVertexIndexCount,
                                                                      &IMeshEntityShape::GetVertexIndices,
                                                                      &IMeshEntityShape::GetNormalIndexCount,
                                                                      &IMeshEntityShape::GetNormalIndices,
                                                                      &IMeshEntityShape::GetShapeType,
                                                                      &IMeshEntityShape::GetAppearance);

template <>
inline constexpr auto kOperations<IDisplayState> =
    std::make_tuple(&IDisplayState::GetName, &IDisplayState::GetId, &IDisplayState::GetItemCount,
                    &IDisplayState::GetItem, &IDisplayState::GetNamedItemCount, &IDisplayState::GetNamedItem);

template <>
inline constexpr auto kOperations<IDisplayStateMgr> =
    std::make_tuple(&IDisplayStateMgr::GetDisplayStateCount, &IDisplayStateMgr::GetDisplayState,
                    &IDisplayStateMgr::HasDisplayStateNumbers, &IDisplayStateMgr::GetDisplayStateNumber,
                    &IDisplayStateMgr::GetLinkCount, &IDisplayStateMgr::GetLink);

template <>
inline constexpr auto kOperations<IMaterialProperty> =
    std::make_tuple(&IMaterialProperty::GetEX, &IMaterialProperty::GetNUXY, &IMaterialProperty::GetGXY,
                    &IMaterialProperty::GetALPX, &IMaterialProperty::GetDENS, &IMaterialProperty::GetKX,
                    &IMaterialProperty::GetC, &IMaterialProperty::GetSIGXT, &IMaterialProperty::GetSIGYLD,
                    &IMaterialProperty::GetRK, &IMaterialProperty::GetSIGXC, &IMaterialProperty::GetName,
                    &IMaterialProperty::GetText3, &IMaterialProperty::GetPropertyCount,
                    &IMaterialProperty::GetProperty, &IMaterialProperty::GetText2);

template <>
inline constexpr auto kOperations<IMassProperty> =
    std::make_tuple(&IMassProperty::GetValue1, &IMassProperty::GetValue2, &IMassProperty::GetValue3,
                    &IMassProperty::GetVector, &IMassProperty::GetMatrix, &IMassProperty::GetFlag1,
                    &IMassProperty::GetFlag2, &IMassProperty::GetFlag3);

template <>
inline constexpr auto kOperations<IComponent> = std::make_tuple(
    &IComponent::GetLoadedDocumentNumber, &IComponent::GetComponentId, &IComponent::GetInstanceNumber,
    &IComponent::GetNameId, &IComponent::GetSecondaryName, &IComponent::GetName, &IComponent::GetIdArray,
    &IComponent::GetPathName, &IComponent::GetComponentKind, &IComponent::HasAssemblyBodies,
    &IComponent::GetTertiaryName, &IComponent::GetTransform, &IComponent::GetChildCountCompat,
    &IComponent::GetChildCompat, &IComponent::GetChildCount, &IComponent::GetChild,
    &IComponent::GetAppearance, &IComponent::GetStateFlag1, &IComponent::GetStateFlag2,
    &IComponent::GetReferenceFlag, &IComponent::GetStateFlag3, &IComponent::GetStateFlag4,
    &IComponent::GetStateFlag5, &IComponent::GetStateFlag6, &IComponent::HasOptionalName,
    &IComponent::GetOptionalName, &IComponent::GetReferencedDocument, &IComponent::GetStateFlag7);

template <>
inline constexpr auto kOperations<IPartComponent> = std::make_tuple(
    &IPartComponent::GetPartLoadFlag, &IPartComponent::GetBodyDataCount, &IPartComponent::GetBodyData,
    &IPartComponent::GetBodyDataWithName, &IPartComponent::GetBodyDataCountAll,
    &IPartComponent::GetBodyDataEx, &IPartComponent::GetBodyDataNamed, &IPartComponent::GetBodyCount,
    &IPartComponent::GetBody, &IPartComponent::GetBodyOfReferencedDocument,
    &IPartComponent::GetBodyIdentifier, &IPartComponent::GetBodyAtomId, &IPartComponent::GetBodyIdPath,
    &IPartComponent::GetBodyName, &IPartComponent::GetDisplayItemCount, &IPartComponent::GetDisplayIds,
    &IPartComponent::GetDisplayIdsAndItems, &IPartComponent::GetDisplayItem,
    &IPartComponent::GetMeshEntityCount, &IPartComponent::GetMeshEntity);

template <>
inline constexpr auto kOperations<IBody> =
    std::make_tuple(&IBody::GetTag, &IBody::GetTransmitData, &IBody::GetTransmitChunks, &IBody::GetBodyType,
                    &IBody::GetAttributeAtomId, &IBody::GetAtomIds, &IBody::GetAtomId, &IBody::GetName,
                    &IBody::IsHidden, &IBody::GetAppearance, &IBody::GetMaterialProperty,
                    &IBody::GetOwnAppearance, &IBody::HasOwnAppearance, &IBody::GetFaceCount, &IBody::GetFace,
                    &IBody::GetEdgeCount, &IBody::GetEdge, &IBody::GetVertexCount, &IBody::GetVertex);

template <>
inline constexpr auto kOperations<IFace> = std::make_tuple(&IFace::GetIdentifier, &IFace::GetPersistentIds,
                                                           &IFace::GetAdjacencyIds, &IFace::GetAppearance,
                                                           &IFace::HasOwnAppearance, &IFace::GetOwnAppearance,
                                                           &IFace::GetTessellation, &IFace::GetEdgeCount,
                                                           &IFace::GetEdge, &IFace::GetName);

template <>
inline constexpr auto kOperations<IEdge> = std::make_tuple(&IEdge::GetIdentifier, &IEdge::GetPersistentIds,
                                                           &IEdge::GetAdjacencyIds, &IEdge::GetStartVertex,
                                                           &IEdge::GetEndVertex, &IEdge::GetFaceCount,
                                                           &IEdge::GetFace, &IEdge::FacesShareSurface);

template <>
inline constexpr auto kOperations<IVertex> = std::make_tuple(&IVertex::GetIdentifier, &IVertex::GetFaceCount,
                                                             &IVertex::GetFace, &IVertex::GetAdjacencyIds);

// The fields of the records that operations fill.
inline auto FieldsOf(DisplayOverride& it) { return std::tie(it.hidden, it.appearance); }
inline auto FieldsOf(DrwLineStyleInfo& it) {
  return std::tie(it.name, it.description, it.segmentCount, it.segments, it.flag);
}
inline auto FieldsOf(DrwLineFontInfo& it) {
  return std::tie(it.name, it.lineStyleName, it.thickness, it.weight, it.value);
}
inline auto FieldsOf(DrwTextElementInfo& it) {
  return std::tie(it.objectId, it.x, it.y, it.textCount, it.texts);
}
inline auto FieldsOf(DrwResolvedText& it) { return std::tie(it.count, it.ids, it.paths, it.text); }
inline auto FieldsOf(GtolToleranceItems& it) {
  return std::tie(it.count, it.values, it.texts, it.words, it.codes);
}
inline auto FieldsOf(GtolModifierItems& it) {
  return std::tie(it.isMode1, it.isMode2, it.flag, it.textA, it.valueA, it.textB, it.textC, it.valueB,
                  it.valueC, it.p1, it.p2, it.m1, it.m2);
}
inline auto FieldsOf(GtolCell& it) { return std::tie(it.text5, it.text6, it.value5, it.value6, it.words); }
inline auto FieldsOf(GtolItemPair& it) { return std::tie(it.value7, it.value8, it.text7, it.text8, it.word); }
inline auto FieldsOf(GtolDatumInfo& it) { return std::tie(it.wordA, it.wordB, it.text1, it.value, it.text2); }
inline auto FieldsOf(MaterialInfo& it) { return std::tie(it.density); }
inline auto FieldsOf(OriginInfo& it) { return std::tie(it.name, it.id, it.reserved, it.point); }
inline auto FieldsOf(RefPlaneInfo& it) {
  return std::tie(it.name, it.state, it.suppressed, it.id, it.transform, it.extent, it.offsetApplies,
                  it.offset);
}
inline auto FieldsOf(RefAxisInfo& it) {
  return std::tie(it.name, it.state, it.suppressed, it.id, it.point, it.direction);
}
inline auto FieldsOf(RefPointInfo& it) {
  return std::tie(it.name, it.state, it.suppressed, it.id, it.position);
}
inline auto FieldsOf(CoordSysInfo& it) { return std::tie(it.name, it.state, it.suppressed, it.id, it.frame); }
inline auto FieldsOf(NamedViewRecord& it) { return std::tie(it.name, it.matrix, it.kind); }
inline auto FieldsOf(SymbolPoint& it) { return std::tie(it.x, it.y, it.z); }
inline auto FieldsOf(SymbolLine& it) { return std::tie(it.start, it.end); }
inline auto FieldsOf(SymbolCircle& it) { return std::tie(it.radius, it.center); }
inline auto FieldsOf(SymbolArc& it) { return std::tie(it.radius, it.center, it.startAngle, it.endAngle); }
inline auto FieldsOf(SymbolPolyline& it) { return std::tie(it.points[0], it.points[1], it.points[2]); }
inline auto FieldsOf(SymbolText& it) { return std::tie(it.text, it.center); }
inline auto FieldsOf(PersistentIdGroup& it) { return std::tie(it.count, it.values); }
inline auto FieldsOf(ApiEntityReference& it) {
  return std::tie(it.bodyId, it.entityId, it.componentPath, it.handle, it.sketchEntityType);
}
inline auto FieldsOf(ResolvedEntityReference& it) {
  return std::tie(it.kind, it.components, it.entityId, it.secondId);
}
