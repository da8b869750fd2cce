/*
 * Tells the archive how to read the records around sketches: the profile features, blocks,
 * handles, spline lists and helper data. The table pairs a class name with a layout, and with a
 * creator where an object of a certain type or a reading function is needed. The two functions at
 * the top serve the features that own a sketch, and the sketch itself is read through its own row
 * when their layouts reach it.
 */
#include "Features/references/ComponentEntities.h"
#include "Features/sketches/SketchRecord.h"
#include "archive/Archive.h"
#include "archive/LayoutText.h"

namespace {

// The features behind it are not wanted.
void ReadOrigin(su_CArchive& in) {
  // This head, up to the sketch, is repeated in ReadProfile and in the row of moSketchBlockDef_c,
  // so a change to its widths belongs in all three.
  in.Pass(R"(
      feature featuretail u32 [>2200 u32] [>2500 u16] [>3800 u32]
      obj<sgSketch> u32 obj<suObArray> u16 [>2200 skip9] [>3100 skip6]
      skip8 obj<moCompRefPlane_c> transform ?u16(transform)
      skip24 [=2200 u32] [>11000 u32])");
  // Stopping comes last, after the sketch and the rest of this record have been read.
  in.Stop();
}

void ReadProfile(su_CArchive& in) {
  // The version conditions leave 2200 without the second word here; at exactly that version a word
  // stands at the end of the record instead.
  in.Pass("feature featuretail u32 [>2200 u32] [>2500 u16] [>3800 u32] obj<sgSketch>");
  PassSketchTail(in);
  // The two arrays follow only if the object before them is null.
  in.Pass("!obj(arr*2) [=2200 u32] [>11000 u32]");  // the contours that were chosen
}

// For handles the last value is the place of their list in EntityLists, counted from 0 for points
// to 6 for parabolas; conics have 7 although they are kept among the parabolas, and handles
// without a list there have -1. Widths can be checked by adding up: moGhostPolylineData_c with a
// count of 3 takes 4 + 4 + 72 = 80 bytes.
constexpr RecordClass kSketchesRows[] = {
    {"sgSketch", "", Create<sgSketch>},
    {"moOriginProfileFeature_c", "", Create<ReadBy<ReadOrigin>>},
    {"moProfileFeature_c", "", Create<ReadBy<ReadProfile>>},
    {"moSketchBlockDef_c", R"(
        feature featuretail u32 [>2200 u32] [>2500 u16] [>3800 u32]
        obj<sgSketch> u32 arr u16 [>2200 skip9] [>3100 skip6] skip6
        obj obj<moCompRefPlane_c> skip76
        obj<moSketchBlockMgr_c> skip8 obj<moSketchBlockExtLinkData_c> obj<moDetailFolder_c>
        [<3400 skip28] skip46)"},
    {"moSketchBlockMgr_c", R"(
        feature featuretail skip20 obj
        {u32: u32 {u32: skip16}}
        {u32: skip36 str})"},
    {"mo3DCylinderBackedUpData_c", "skip56"},
    {"moArcBackedUpData_c", "obj*2 skip12 obj*2 skip6"},
    {"moLineBackedUpData_c", "obj*2 skip8"},
    {"moSegmentBackedUpData_c", "obj*2 skip8"},
    {"moPointBackedUpData_c", "skip24"},
    {"moGhostArcData_c", "skip92"},
    {"moGhostLineData_c", "skip52"},
    {"moGhostPolylineData_c", "skip4 {u32: skip24}"},
    {"sgBlock", "entityhead skip12 entityend skip200 [>3800 u32]"},
    {"sgEntHandleData_c", "skip8"},
    {"sgPGMProfileData_c", "arr"},
    {"bentRefArr", "arr"},
    {"sgSlot_c", "entityhead skip12 entityend skip8 obj*6"},
    {"moExtensionLineIndicator_c", "obj u16"},
    {"moSketchChain_c", "{u16: u32} {u16: u32} skip24 str {u16: obj} skip12 [>3400 skip12]"},
    {"moOneContour_c", "{u16: obj<moEdgeRef_c>} {u16: obj<moBBoxCenterData_c>} skip16"},
    {"moSkIntersectInfo_c", "skip18"},
    {"sgExtEnt_c", "extension"},
    {"sgLineHandle", "", Create<sgXHandle>, 1},
    {"sgArcHandle", "", Create<sgXHandle>, 2},
    {"sgEllipseHandle", "", Create<sgXHandle>, 3},
    {"sgSplineHandle", "", Create<sgXHandle>, 4},
    {"sgTextHandle", "", Create<sgXHandle>, 5},
    {"sgParabolaHandle", "", Create<sgXHandle>, 6},
    {"sgPointHandle", "", Create<sgXHandle>, 0},
    {"sgEntHandle", "", Create<sgXHandle>, -1},
    {"sgSketchBlockHandle", "", Create<sgXHandle>, -1},
    {"sgSlotHandle", "", Create<sgXHandle>, -1},
    {"sgConicHandle", "", Create<sgXHandle>, 7},
    {"sg3DPlaneHandle", "", Create<sgXHandle>, -1},
    {"sg3DCylinderHandle", "", Create<sgXHandle>, -1},
    {"sg3DParametricSurfaceHandle", "", Create<sgXHandle>, -1},
    {"moSketchBlockInst_c", R"(
        feature obj<moSketchBlockDef_c> skip20
        {u16: obj<moDisplayNote_c>} arr skip58
        [>3100 skip6])"},
    {"moSkLoop_c", "{u16: u32} skip6"},
    {"sgDimEntityHelpData_c", "skip18"},
    {"sgPGMLoopOffsetData_c", "u32*2 arr"},
    {"sgPGMLoopOffsetEdgeData_c", "u32"},
    {"sgPGMSectionedOffsetEdgeData_c", "u32 arr"},
    {"sgPGMSectionHandles_c", "obj u32"},
    {"moSplineControlPolygonControl_c", "skip8 [>6000 u32]"},
    {"moSplineCurvatureControl_c", "skip94 [>6000 skip8]"},
    {"moSplineTangencyControl_c", "skip62 [>6000 skip8]"},
    {"cptsSplineList_c", "{u16: obj<sgPointHandle>}"},
    {"modifSplineList_c", "{u16: obj<sgPointHandle>}"},
    {"moXSplineList_c", ""},
    {"moSketchBlockExtLinkData_c", "skip8 obj<moSketchBlockFeatureRefWrapper_c>"},

    // No document has shown these yet: look here first for a wrong width.
    {"moSkIsoCurveInfo_c", "skip16 [<2500 u16]"},
    {"moSketchBlockFeatureRefWrapper_c", "obj<moCompFeature_c>"},
};
// The table and the two functions are private to this file, so this constructor is the one way by
// which they reach the rest of the program.
const RecordFamily kSketchesFamily(kSketchesRows);

}  // namespace
