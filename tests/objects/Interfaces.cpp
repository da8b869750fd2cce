#include "api/Documents.h"
#include "api/Properties.h"
#include "api/Topology.h"
#include "kit/Slots.h"

TEST(Slots, ConfigMgr) {
  using I = IConfigMgr;
  ExpectSlots(0, &I::GetConfigurationCount, &I::GetConfigurationName, &I::GetConfigurationComment,
              &I::GetConfigurationAlternateName, &I::GetConfigurationType, &I::GetConfigurationFlag,
              &I::GetConfigurationDescription, &I::GetConfigurationId, &I::GetActiveConfigurationIndex,
              &I::GetConfigurationPreview, &I::GetConfigurationPreviewPNG, &I::GetCustomPropertyCount,
              &I::GetCustomProperty, &I::GetModelDocument);
}

TEST(Slots, ModelDoc) {
  using I = IModelDoc;
  ExpectSlots(0, &I::GetPathName, &I::GetReleaseNumber, &I::GetDocumentType, &I::GetCreatedFileTime,
              &I::GetCreatedTime, &I::GetModifiedFileTime, &I::GetConfigurationAuxValue, &I::GetOlePackage,
              &I::GetUnitSystem, &I::GetLengthUnit, &I::GetDualLengthUnit, &I::GetAngleUnit,
              &I::GetDensityUnit, &I::GetForceUnit, &I::GetVersionHistory, &I::GetSummaryInfoCount,
              &I::GetSummaryInfo, &I::GetCustomPropertyCount, &I::GetCustomProperty, &I::GetConfigMgr,
              &I::GetDisplayStateMgr, &I::GetBoundingBox, &I::GetOrigin, &I::GetOriginPoint,
              &I::GetRefPlaneCount, &I::GetRefPlaneInfo, &I::GetRefPlaneGeometry, &I::GetRefPlaneFlags,
              &I::GetRefAxisCount, &I::GetRefAxisInfo, &I::GetRefAxisGeometry, &I::GetRefAxisFlags,
              &I::GetExternalReferences, &I::GetRefPointCount, &I::GetRefPointInfo, &I::GetRefPointGeometry,
              &I::GetRefPointFlags, &I::GetCameraCount, &I::GetCamera, &I::GetMassProperty,
              &I::GetDraftingStandard, &I::HasRelocatedReferences, &I::SetRelocatedReferencesAccepted,
              &I::GetCoordSystemCount, &I::GetCoordSystemInfo, &I::GetCoordSystemGeometry,
              &I::GetCoordSystemFlags, &I::GetSectionViewCount, &I::GetSectionView, &I::GetAmbientLight,
              &I::GetDirectionalLightCount, &I::GetDirectionalLight, &I::GetPointLightCount,
              &I::GetPointLight, &I::GetSpotLightCount, &I::GetSpotLight, &I::FindLightByName,
              &I::GetFirstBiographyEntry, &I::GetLastBiographyEntry, &I::GetFirstAnnotation,
              &I::GetAnnotationViewCount, &I::GetAnnotationView, &I::GetViewCount, &I::GetViewInfo,
              &I::GetModelDetails, &I::GetSketchCount, &I::GetSketch, &I::GetSelectionSetFolder,
              &I::GetThirdPartyStream, &I::ResolveEntityReference, &I::GetInformationPropertyCount,
              &I::GetInformationProperty);
}

TEST(Slots, PartDoc) {
  using I = IPartDoc;
  ExpectSlots(72, &I::GetPartitionData, &I::GetPartitionTransmitData, &I::GetBodyFileCount,
              &I::GetBodyFileCompanionData, &I::GetBodyFileDataEx, &I::GetBodyFileData,
              &I::GetLegacyBodyFileCount, &I::GetLegacyBodyFileData, &I::GetAppearance,
              &I::GetMaterialProperty, &I::GetBodyCount, &I::GetBody, &I::GetBodyInTreeOrder,
              &I::GetFacetedBodyCount, &I::GetFacetedBody, &I::GetMeshCount, &I::GetMesh,
              &I::GetPointCloudCount, &I::GetPointCloud, &I::GetFaceCount, &I::GetFaceBodyOffsets,
              &I::GetFaceBodyTable, &I::GetFaceTessellation, &I::GetToolboxPartType, &I::GetMeshEntityCount,
              &I::GetMeshEntity, &I::GetAtomIdGroup, &I::GetMaterial);
}

TEST(Slots, AssemblyDoc) {
  using I = IAssemblyDoc;
  ExpectSlots(72, &I::GetAppearance, &I::GetMissingDocumentList, &I::GetComponentCount, &I::GetComponent,
              &I::GetAssemblyBodyCount, &I::GetAssemblyBodyComponents, &I::GetAssemblyBodyInfo,
              &I::GetAssemblyBodyTag, &I::GetAssemblyBodyData, &I::GetAssemblyBodyFaces, &I::GetAssemblyBody,
              &I::GetBodyCount, &I::GetBody, &I::GetComponentAppearanceCount,
              &I::GetComponentAppearanceTarget, &I::GetComponentAppearance, &I::GetComponentGroupCount,
              &I::GetComponentGroupTargets, &I::GetComponentGroup, &I::GetMateCount, &I::GetMate);
}

TEST(Slots, DrawingDoc) {
  using I = IDrawingDoc;
  ExpectSlots(72, &I::GetSheetCount, &I::GetSheet, &I::GetLineStyleCount, &I::GetLineStyle,
              &I::GetLineFontCount, &I::GetLineFont, &I::GetRelationValue, &I::GetLayerManager,
              &I::GetTextElementCount, &I::GetTextElement, &I::ResolveViewModels);
}

TEST(Slots, DocumentProp) {
  using I = IDocumentProp;
  ExpectSlots(0, &I::GetName, &I::GetValueType, &I::GetValue, &I::GetDateValue);
}

TEST(Slots, CustomProp) {
  using I = ICustomProp;
  ExpectSlots(4, &I::GetResolvedValue);
}

TEST(Slots, Body) {
  using I = IBody;
  ExpectSlots(0, &I::GetTag, &I::GetTransmitData, &I::GetTransmitChunks, &I::GetBodyType,
              &I::GetAttributeAtomId, &I::GetAtomIds, &I::GetAtomId, &I::GetName, &I::IsVisible,
              &I::GetAppearance, &I::GetMaterialProperty, &I::GetOwnAppearance, &I::HasOwnAppearance,
              &I::GetFaceCount, &I::GetFace, &I::GetEdgeCount, &I::GetEdge, &I::GetVertexCount,
              &I::GetVertex);
}

TEST(Slots, Face) {
  using I = IFace;
  ExpectSlots(0, &I::GetIdentifier, &I::GetPersistentIds, &I::GetAdjacencyIds, &I::GetAppearance,
              &I::HasOwnAppearance, &I::GetOwnAppearance, &I::GetTessellation, &I::GetEdgeCount, &I::GetEdge,
              &I::GetName);
}

TEST(Slots, Edge) {
  using I = IEdge;
  ExpectSlots(0, &I::GetIdentifier, &I::GetPersistentIds, &I::GetAdjacencyIds, &I::GetStartVertex,
              &I::GetEndVertex, &I::GetFaceCount, &I::GetFace, &I::FacesShareSurface);
}

TEST(Slots, Vertex) {
  using I = IVertex;
  ExpectSlots(0, &I::GetIdentifier, &I::GetFaceCount, &I::GetFace, &I::GetAdjacencyIds);
}
