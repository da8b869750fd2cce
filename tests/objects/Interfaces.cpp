#include "kit/ask/Interfaces.h"

#include <gtest/gtest.h>

#include "kit/ask/Slots.h"

template <class Interface>
void ExpectSlotsFrom(int first) {
  std::apply([&](auto... operations) { ExpectSlots(first, operations...); }, kOperations<Interface>);
}

TEST(Interfaces, KeepEveryOperationInItsSlot) {
  ExpectSlotsFrom<IConfigMgr>(0);
  ExpectSlotsFrom<IModelDoc>(0);
  ExpectSlotsFrom<IPartDoc>(72);
  ExpectSlotsFrom<IAssemblyDoc>(72);
  ExpectSlotsFrom<IDrawingDoc>(72);
  ExpectSlotsFrom<IDrwStyle>(0);
  ExpectSlotsFrom<IDrwTextFormat>(0);
  ExpectSlotsFrom<IDrwEntity>(0);
  ExpectSlotsFrom<IDrwPoint>(5);
  ExpectSlotsFrom<IDrwLine>(5);
  ExpectSlotsFrom<IDrwArc>(5);
  ExpectSlotsFrom<IDrwEllipse>(5);
  ExpectSlotsFrom<IDrwParabola>(5);
  ExpectSlotsFrom<IDrwConic>(5);
  ExpectSlotsFrom<IDrwText>(5);
  ExpectSlotsFrom<IDrwTessEntity>(5);
  ExpectSlotsFrom<IDrwPolyLine>(5);
  ExpectSlotsFrom<IDrwArrow>(5);
  ExpectSlotsFrom<IDrwCrossHatch>(5);
  ExpectSlotsFrom<IDrwSolidHatch>(5);
  ExpectSlotsFrom<IDrwUncroppedEntity>(0);
  ExpectSlotsFrom<IDrwCropProfile>(0);
  ExpectSlotsFrom<IDrwBreakProfile>(0);
  ExpectSlotsFrom<IDrwHyperlink>(0);
  ExpectSlotsFrom<IDrwPicture>(0);
  ExpectSlotsFrom<IDrwOLEObject>(0);
  ExpectSlotsFrom<IDrwView>(0);
  ExpectSlotsFrom<IDrwSheet>(0);
  ExpectSlotsFrom<ILayer>(0);
  ExpectSlotsFrom<ILayerManager>(0);
  ExpectSlotsFrom<IDocumentProp>(0);
  ExpectSlotsFrom<ICustomProp>(4);
  ExpectSlotsFrom<ISymbol>(0);
  ExpectSlotsFrom<ICamera>(0);
  ExpectSlotsFrom<ISectionViewData>(0);
  ExpectSlotsFrom<IDraftingStandard>(0);
  ExpectSlotsFrom<ITextFormat>(0);
  ExpectSlotsFrom<IAnnotation>(0);
  ExpectSlotsFrom<IAnnotationView>(0);
  ExpectSlotsFrom<IDatumTag>(0);
  ExpectSlotsFrom<INote>(0);
  ExpectSlotsFrom<ISFSymbol>(0);
  ExpectSlotsFrom<IDatumTargetSym>(0);
  ExpectSlotsFrom<IWeldSymbol>(0);
  ExpectSlotsFrom<ISelectionSet>(0);
  ExpectSlotsFrom<ISelectionSetFolder>(0);
  ExpectSlotsFrom<IDimensionTolerance>(0);
  ExpectSlotsFrom<ICalloutVariable>(0);
  ExpectSlotsFrom<IDimension>(0);
  ExpectSlotsFrom<IDisplayDimension>(0);
  ExpectSlotsFrom<IGtol>(0);
  ExpectSlotsFrom<IGtolDatumGroup>(0);
  ExpectSlotsFrom<IGtolDatum>(0);
  ExpectSlotsFrom<IGtolIndicator>(0);
  ExpectSlotsFrom<IGtolFrame>(0);
  ExpectSlotsFrom<IGtol2>(0);
  ExpectSlotsFrom<IPoint>(0);
  ExpectSlotsFrom<ILine>(0);
  ExpectSlotsFrom<IArc>(0);
  ExpectSlotsFrom<IEllipse>(0);
  ExpectSlotsFrom<IParabola>(0);
  ExpectSlotsFrom<IConic>(0);
  ExpectSlotsFrom<ISpline>(0);
  ExpectSlotsFrom<ITextPolyline>(0);
  ExpectSlotsFrom<IText>(0);
  ExpectSlotsFrom<ISketch>(0);
  ExpectSlotsFrom<IMate>(0);
  ExpectSlotsFrom<IModelDetails>(0);
  ExpectSlotsFrom<IWizHoleDimTol>(0);
  ExpectSlotsFrom<IHoleWizard>(0);
  ExpectSlotsFrom<ISimpleHole>(0);
  ExpectSlotsFrom<IAdvancedHoleElement>(0);
  ExpectSlotsFrom<IAdvancedHole>(0);
  ExpectSlotsFrom<ILinearPattern>(0);
  ExpectSlotsFrom<ICircularPattern>(0);
  ExpectSlotsFrom<ISketchPattern>(0);
  ExpectSlotsFrom<ICurveDrivenPattern>(0);
  ExpectSlotsFrom<IMirror>(0);
  ExpectSlotsFrom<ITexture>(0);
  ExpectSlotsFrom<IAppearance>(0);
  ExpectSlotsFrom<ITessellation>(0);
  ExpectSlotsFrom<IFacetedBody>(0);
  ExpectSlotsFrom<IMesh>(0);
  ExpectSlotsFrom<IPointCloud>(0);
  ExpectSlotsFrom<IMeshEntity>(0);
  ExpectSlotsFrom<IMeshEntityData>(0);
  ExpectSlotsFrom<IMeshEntityShape>(0);
  ExpectSlotsFrom<IDisplayState>(0);
  ExpectSlotsFrom<IDisplayStateMgr>(0);
  ExpectSlotsFrom<IMaterialProperty>(0);
  ExpectSlotsFrom<IMassProperty>(0);
  ExpectSlotsFrom<IComponent>(0);
  ExpectSlotsFrom<IPartComponent>(28);
  ExpectSlotsFrom<IBody>(0);
  ExpectSlotsFrom<IFace>(0);
  ExpectSlotsFrom<IEdge>(0);
  ExpectSlotsFrom<IVertex>(0);
}
