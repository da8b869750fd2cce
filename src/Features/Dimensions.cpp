#include "Features/annotations/DisplayDimensions.h"

namespace {

// What distances, ordinates and angles of sketches end with: perhaps a third entity that gives the direction.
constexpr Layout kBetweenTwo = "skip8 [>4100 obj] [>7000 skip24]";

constexpr RecordClass kDimensionsRows[] = {
    {"moHwCalloutData_c", "", Create<moHwCalloutData_c>},
    {"moDimTolerance_c", "", Create<moDimTolerance_c>},
    {"moRefDim1E_c", "skip2 [>12000 obj]", Create<moRefDimXE_c>, 1},
    {"moRefDim2E_c", "skip10 [>14000 skip2]", Create<moRefDimXE_c>, 2},
    {"moDispObjRef_c", "skip16"},
    {"moDimAttachInfo_c", "skip120"},
    {"moRedundantDimList_c", "arr skip8"},
    {"moRedundantItemList_c", "arr skip4"},
    {"moLinkToDispDim_c", "skip6 obj str"},
    {"moLinkToDispObj_c", "skip4 obj*2 obj<moLinkToDispDim_c>"},
    {"moLinkedDispObjArray_c", "arr"},
    {"moDimText_c", ""},
    {"ParallelPlaneDistanceDim_c", "spacedimension"},
    {"AngleDim_c", R"(
        u32 obj*2 [>2200 u32] skip8 [>3800 skip6] [>9000 u16]
        skip74 ?u16(transform) u32)"},
    {"ThreeDRadiusDim_c", R"(
        u32 obj*2 [<3400 skip90]
        [>=3400 skip84 [>3400 skip6] [>9000 u16] ?u16(skip48) ?u16(transform) ?u16(skip48)])"},
    {"ThreeDdiameterDim_c", R"(
        [<=4100 spacedimension]
        [>4100 u32 obj*2 skip90 [>9000 u16] ?u16(skip48) ?u16(transform) ?u16(skip48)])"},
    {"moDisplayDim_c", R"(
        skip77 [>=2800 skip28]
        [>=3100 skip34 ?u32(skip4) skip13] [>=3400 skip4]
        str skip28 obj<utCharFormat_c> skip76 [>2200 skip6] obj skip2
        [>=3400 skip2] skip4 str skip234 str obj<moLengthUserUnits_c> skip38 str
        obj<moFavoriteHandle_c> skip14 [>=2800 skip28] u16
        [<3100 obj ?obj(skip2)]
        [>=3100 ?u16([>=3400 skip4] skip72) ?u16(skip54 str*2 obj ?obj(skip2))])"},
    {"moDimPlaneEntTag_c", "a:u16 ?a=2(skip48) ?a<2(obj) ?a>2(obj)"},
    {"moFavoriteHandle_c", "skip12"},
    {"moScalerDim_c", "skip112 [>9000 skip2]", Create<sgXXDist>},
    {"sgAnglDim", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgArcLenDist", "u16", Create<sgXXDist>, 3},
    {"sgBeltTractionDim", "obj<sgArcHandle>*3 u16", Create<sgXXDist>},
    {"sgBsOrdDim", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgBsOrdHDim", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgBsOrdVDim", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgPntLineHorDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgPntLineVertDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgCircleDim", "[>6000 skip32]", Create<sgXXDist>, 2},
    {"sgSameCircleDim", "[>6000 skip32]", Create<sgXXDist>, 2},
    {"sgConicRhoDim", "skip32", Create<sgXXDist>, 2},
    {"sgLLDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgPntLineDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgPntPntHorDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgPntPntVertDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgPoint3DPlaneDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgOffsetDim", "u16*2", Create<sgXXDist>},
    {"sgSkOffsetDim", "u16*2", Create<sgXXDist>},
    {"sgPntPntDist", kBetweenTwo, Create<sgXXDist>, 2},
    {"sgSplineLengthDim", "[>6000 skip32]", Create<sgXXDist>, 2},
    {"sgSplineTanMagnitudeDim", "[>6000 skip32]", Create<sgXXDist>, 2},
    {"sgValG3Dim", "obj*3 u16", Create<sgXXDist>},
    {"sgCircularPattCntDim", "u32 obj skip38"},
    {"sgLinearPattCntDim", "u32 obj skip38"},
    {"moFeatureDimHandle_c", "", Create<moXXDimHandle_c>},
    {"moRefDimHandle_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfModel},
    {"moRefSwiftDimHandle_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfModel},
    {"moSkDimHandleOffset_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleRadial_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleValG1_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleValG2_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleValG3ArcLength_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleLinearPattCnt_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleCircularPattCnt_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleSpline_c", "", Create<moXXDimHandle_c>, moXXDimHandle_c::OfSketch},
    {"moSkDimHandleValG3_c", "u32", Create<moXXDimHandle_c>},
    {"moDisplayDistanceDim_c", "u16*2 [>2800 skip46] [>14000 u32]", Create<DisplayDim_c>,
     KindOf(DisplayDimKind::Distance)},
    {"moDisplayGearDim_c", "", Create<DisplayDim_c>},
    {"moDisplayConicRhoDim_c", "", Create<DisplayDim_c>},
    {"moDisplaySplineDim_c", "skip8", Create<DisplayDim_c>},
    {"moDisplayCircularPattCntDim_c", "", Create<DisplayDim_c>},
    {"moDisplayLinearPattCntDim_c", "", Create<DisplayDim_c>},
    {"moDisplayArcLengthDim_c", "u16 ?u16(skip89 [>8000 u16])", Create<DisplayDim_c>,
     KindOf(DisplayDimKind::ArcLength)},
    {"moDisplayOrdDim_c", "obj obj<suObList> skip25 [>=2800 skip8] [>3800 skip10] [>10000 f64]",
     Create<DisplayDim_c>, KindOf(DisplayDimKind::Ordinate)},
    {"moDisplayRevolveDim_c", R"(
        skip106 [>2200 str skip6] [>9000 u32] skip84 [>4400 u16] [>13000 u16] [>15000 u32]
        transform u32)",
     Create<DisplayDim_c>, KindOf(DisplayDimKind::Revolve)},
    {"moDisplayAngularDim_c", "", Create<DisplayDim_c>, KindOf(DisplayDimKind::Angular)},
    {"moDisplayRadialDim_c", "[>4400 u16] [>9000 u32] [>13000 u16] [>15000 u32]", Create<DisplayDim_c>,
     KindOf(DisplayDimKind::Radial)},
};

}  // namespace

constinit const std::span<const RecordClass> kDimensionsClasses = kDimensionsRows;
