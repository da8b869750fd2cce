/*
 * Gives the layouts and readers for annotation views, sections, model views, lights, cameras and
 * their folders. Simple records are layout texts, while sections, views and lights go through
 * small functions that call shared readers and add the fields around them. The family object at
 * the end takes the whole table at startup.
 */
#include "Features/annotations/Views.h"
#include "Features/drawing/DisplayItems.h"
#include "Features/scene/Lights.h"
#include "Features/scene/Views.h"

namespace {

// The cut is read into a local that is then dropped; the call is there to move the archive past
// it.
void ReadSection(su_CArchive& in) {
  SectionPlane section;
  in.Pass("obj");
  ReadSectionCut(in, section);
  in.Pass("[>14000 obj*2]");
}

// The head supplies the number of section objects that stand between it and the end, and the end
// needs the same view, so the three steps can't be reordered.
void ReadView(su_CArchive& in) {
  View view = ReadViewHead(in);
  in.Times(view.sectionCount, [&] { in.Pass("obj<moSectionModelData_c>"); });
  ReadViewEnd(in, view);
}

// One template serves the light rows, as ReadBy needs a separate function for each kind. A sun has
// a further block behind the common part, starting with 13 doubles, or 104 bytes.
template <LightKind kKind>
void ReadLight(su_CArchive& in) {
  in.Pass("feature");
  ReadModelLight(in, kKind);
  if (kKind == LightKind::Sun) in.Pass("f64*13 obj skip20 [>7000 f64*2]");
}

// The two annotation views create the same class but differ in layout, so a change to one row
// doesn't carry over to the other.
constexpr RecordClass kViewsRows[] = {
    {"moAnnotationView_c", R"(
        u32 [>6000 skip8] obj skip18 [>14000 u32] obj u32
        [>9000 skip22] [>11000 skip16])",
     Create<moAnnotationView_c>},
    {"moSectionAnnotationView_c", R"(
        u32 [>6000 ?u32({u16: obj} u32 [>9000 skip20] [>14000 skip4])]
        obj*2 skip26 [>8000 skip2]
        [>11000 skip16]
        {u32: skip2} u16 str obj obj<suObList> obj skip24
        [>14000 skip12])",
     Create<moAnnotationView_c>},
    {"moBodyXform_c", "transform obj"},
    {"moCompXform_c", "transform obj"},
    {"moRefXform_c", "transform obj transform"},
    {"replayCompXform_c", "skip8 {14: u32 transform {u32: skip8}}"},
    {"replayCompStamp_c", "obj skip4"},
    {"moLiveSection_c", R"(
        feature u32*4 [>4400 skip10] skip54
        [>6000 skip4] skip82
        [>5000 skip2] [>12000 skip4]
        obj skip128 {u32: skip1 {u32: skip1}} skip60
        {u32: obj})"},
    {"moLiveSectionEdge_c", "obj {u32: skip1 {u32: skip1}}"},
    {"moLiveSectionFolder_c", "feature sectionfolder"},
    {"moPlaneSectionFolder_c", "feature sectionfolder"},
    {"moSectionModelData_c", "", Create<ReadBy<ReadSection>>},
    {"moView_c", "", Create<ReadBy<ReadView>>},
    {"moZone_c", "feature skip18 {u16: obj}"},
    {"moTextInsObjDispData_c", "", Create<ReadBy<PassDisplayItems>>},
    {"moLayerData_c", "str*2 skip14"},
    {"moAmbientLight_c", "", Create<ReadBy<ReadLight<LightKind::Ambient>>>},
    {"moDirectionLight_c", "", Create<ReadBy<ReadLight<LightKind::Directional>>>},
    {"moPointLight_c", "", Create<ReadBy<ReadLight<LightKind::Point>>>},
    {"moSpotLight_c", "", Create<ReadBy<ReadLight<LightKind::Spot>>>},
    {"moSunLight_c", "", Create<ReadBy<ReadLight<LightKind::Sun>>>},
    {"moCameraFeature_c", R"(
        feature skip74 obj skip40 obj skip40 obj
        ?u32(skip40 [>4700 skip8])
        [>4700 str skip44] skip20 obj skip16)"},
    {"moEnvFolder_c", "feature folder [>4400 obj*2] [>7000 [<15000 {u32: str skip144}]]"},
};
const RecordFamily kViewsFamily(kViewsRows);

}  // namespace
