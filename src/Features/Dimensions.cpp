#include "archive/RecordClasses.h"

namespace {

constexpr RecordClass kRows[] = {
    {"moHwCalloutData_c", "u16 arr [>4400 u32 [>6000 u32 [>8000 skip8 str*2 u16 [>9000 skip4]]]]"},
    {"moDimTolerance_c", "u32 [>2200 u32] skip41 str*2 skip32 [>9000 skip4 [>11000 str*3 skip4]]"},
    {"moRefDim1E_c", "measured skip2 obj skip2 [>12000 obj]"},
    {"moRefDim2E_c", "measured skip2 obj skip2 obj skip2 obj skip6 [>14000 skip2]"},
    {"moDispObjRef_c", "skip16"},
    {"moDimAttachInfo_c", "skip120"},
    {"moRedundantDimList_c", "arr skip8"},
    {"moRedundantItemList_c", "arr skip4"},
    {"moLinkToDispDim_c", "skip6 obj str"},
    {"moLinkToDispObj_c", "skip4 obj*2 obj<moLinkToDispDim_c>"},
    {"moLinkedDispObjArray_c", "arr"},
    {"moDimText_c", ""},
    {"ParallelPlaneDistanceDim_c", "spacedimension"},
    {"AngleDim_c", "u32 obj*2 [>2200 u32] u32*2 [>7000 skip6 [>9000 u16]] skip76 transform skip4"},
    {"ThreeDRadiusDim_c", R"(
        u32 obj [>7000 obj]
        [<=7000 u16] skip90
        [>9000 u16]
        [>7000 ?u16(skip48) a:u16 ?u8(skip72) ?a(skip34) u8])"},
    {"ThreeDdiameterDim_c", R"(
        [<=7000 spacedimension]
        [>7000 u32 obj*2 skip90 [>9000 u16] u16*2 transform skip2])"},
    {"moDisplayDim_c", R"(
        skip77 [>=2800 skip28]
        [>=3100 skip34 ?u32(skip4) skip13] [>=3400 skip4]
        str skip28 obj<utCharFormat_c> skip76 [>2200 skip6] obj skip2
        [>=3400 skip2] skip4 str skip234 str obj<moLengthUserUnits_c> skip38 str
        obj<moFavoriteHandle_c> skip14 [>=2800 skip28] u16
        [<3100 obj ?obj(skip2)]
        [>=3100 ?u16([>=3400 skip4] skip72) ?u16(skip54 str*2 obj ?obj(skip2))])"},
    {"moDimPlaneEntTag_c", "skip2 obj"},
    {"moFavoriteHandle_c", "skip12"},
    {"moScalerDim_c", "sketchdimension skip112 [>9000 skip2]"},
    {"sgAnglDim", "sketchdimension obj*2 u16*2 ?u32(u16) [>7000 skip24]"},
    {"sgArcLenDist", "sketchdimension obj*3 u16"},
    {"sgBeltTractionDim", "sketchdimension obj<sgArcHandle>*3 u16"},
    {"sgBsOrdDim", "sketchdimension obj*2 u16*2 u32"},
    {"sgBsOrdHDim", "sketchdimension obj*2 u16*2 u32"},
    {"sgBsOrdVDim", "sketchdimension obj*2 u16*2 u32"},
    {"sgPntLineHorDist", "sketchdimension obj*2 u16*2 u32"},
    {"sgPntLineVertDist", "sketchdimension obj*2 u16*2 u32"},
    {"sgCircleDim", "sketchdimension obj [>=3100 obj] [>6000 skip32]"},
    {"sgConicRhoDim", "sketchdimension obj*2 skip32"},
    {"sgLLDist", "sketchdimension obj*2 u16*2 u32 [>4700 u16] [>7000 skip24]"},
    {"sgPntLineDist", "sketchdimension obj*2 u16*2 u32 [>4700 u16] [>7000 skip24]"},
    {"sgPntPntHorDist", "sketchdimension obj*2 u16*2 u32 [>4700 u16] [>7000 skip24]"},
    {"sgPntPntVertDist", "sketchdimension obj*2 u16*2 u32 [>4700 u16] [>7000 skip24]"},
    {"sgPoint3DPlaneDist", "sketchdimension obj*2 u16*2 u32 [>4700 u16] [>7000 skip24]"},
    {"sgOffsetDim", "sketchdimension u16*2"},
    {"sgSkOffsetDim", "sketchdimension u16*2"},
    {"sgPntPntDist", "sketchdimension obj*2 u16*2 u32 [>4400 obj] [>7000 skip24]"},
    {"sgSplineLengthDim", "sketchdimension obj*2 [>6000 skip32]"},
    {"sgSplineTanMagnitudeDim", "sketchdimension obj*2 [>9000 skip32]"},
    {"sgValG3Dim", "sketchdimension obj*3 u16"},
    {"sgCircularPattCntDim", "u32 obj skip38"},
    {"sgLinearPattCntDim", "u32 obj skip38"},
    {"moFeatureDimHandle_c", "dimensionhandle"},
    {"moRefDimHandle_c", "dimensionhandle"},
    {"moRefSwiftDimHandle_c", "dimensionhandle"},
    {"moSkDimHandleOffset_c", "dimensionhandle u32"},
    {"moSkDimHandleRadial_c", "dimensionhandle u32"},
    {"moSkDimHandleValG1_c", "dimensionhandle u32"},
    {"moSkDimHandleValG2_c", "dimensionhandle u32"},
    {"moSkDimHandleValG3ArcLength_c", "dimensionhandle u32"},
    {"moSkDimHandleLinearPattCnt_c", "dimensionhandle u32"},
    {"moSkDimHandleCircularPattCnt_c", "dimensionhandle u32"},
    {"moSkDimHandleSpline_c", "dimensionhandle u32"},
    {"moSkDimHandleValG3_c", "dimensionhandle u32"},
    {"moDisplayDistanceDim_c", R"(
        dimension skip28 dimensionend u16*2
        [>2800 skip46] [>3400 u32] [>3800 skip26] [>4700 skip2]
        [>8000 skip2 str*2 skip12 str skip22]
        [>5000 skip18 [>10000 str] skip10]
        [>6000 skip36] [>9000 skip4] [>14000 skip4])"},
    {"moDisplayGearDim_c", "dimension skip28 dimensionend"},
    {"moDisplayConicRhoDim_c", "dimension dimensionend skip84 str*2 skip4"},
    {"moDisplaySplineDim_c", "dimension dimensionend skip84 str*2 skip12"},
    {"moDisplayCircularPattCntDim_c", "dimension dimensionend dimensiontexts"},
    {"moDisplayLinearPattCntDim_c", "dimension dimensionend dimensiontexts"},
    {"moDisplayArcLengthDim_c", R"(
        dimension skip28 dimensionend [>7000 dimensiontexts] u16
        ?u16(skip89 [>8000 skip2]))"},
    {"moDisplayOrdDim_c", "dimension skip28 dimensionend skip2 obj<suObList> skip25 [>=2800 skip8]"},
    {"moDisplayRevolveDim_c", R"(
        dimension skip28 dimensionend
        [>7000 skip84 str*2 u32*2 [>8000 u32 str skip40]
          [>10000 str] skip102
          [>9000 u32] str
          [>9000 u32] skip92
          [>13000 skip2] [>15000 skip4]
          transform skip4])"},
    {"moDisplayAngularDim_c", R"(
        dimension skip28 dimensionend u16 [>3400 u16*2]
        [>3800 skip26] [>4700 u16] [>5000 skip28]
        [>6000 skip22 str*2 [>8000 skip12 str skip32]
          [>9000 skip4] skip4
          [>10000 str] u16]
        ?u16(skip85))"},
    {"moDisplayRadialDim_c", R"(
        dimension skip28 dimensionend [>3400 u32]
        [>3800 skip26] [>4700 skip2] [>5000 skip28]
        [>8000 skip24 str*2 skip12 str] [>6000 skip36]
        [>9000 u32] [>10000 str]
        u32 skip96 {u32: str} obj<moHwCalloutData_c>
        [>2200 str]
        [>2800 skip2 ?u32(transform)] [>4400 skip2] [>9000 skip4]
        [>13000 skip2] [>15000 skip4])"},
};

}  // namespace

constinit const std::span<const RecordClass> kDimensionsClasses = kRows;
