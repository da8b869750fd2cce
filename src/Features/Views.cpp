#include "Features/annotations/Views.h"
#include "Features/DisplayItems.h"

namespace {

constexpr RecordClass kRows[] = {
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
    {"moSectionModelData_c", R"(
        obj skip68 [>5000 skip52]
        [>6000 skip4] [>7000 skip8] [>8000 skip52] [>14000 obj*2])"},
    {"moView_c", R"(
        str transform transform skip14
        {u32: obj<moSectionModelData_c>} skip4
        [>6000 skip8] [>9000 skip20] [>14000 skip4])"},
    {"moZone_c", "feature skip18 {u16: obj}"},
    {"moTextInsObjDispData_c", "", Create<ReadBy<PassDisplayItems>>},
    {"moLayerData_c", "str*2 skip14"},
    {"moAmbientLight_c", "feature featuretail [>4400 u32] skip44 str [>3100 skip8] [>4400 skip24] u32"},
    {"moSunLight_c", "feature skip66 str skip140 obj skip20 [>7000 skip16]"},
    {"moDirectionLight_c", R"(
        feature featuretail [>4400 u32] skip44 str
        [>3100 skip8] u32
        [>4400 skip24] skip24
        [>4400 skip8])"},
    {"moPointLight_c", "feature [>4400 skip66 str skip88]"},
    {"moSpotLight_c", "feature [>4400 skip66 str skip168]"},
    {"moCameraFeature_c", R"(
        feature skip74 obj skip40 obj skip40 obj
        ?u32(skip40 [>4700 skip8])
        [>4700 str skip44] skip20 obj skip16)"},
    {"moEnvFolder_c", "feature folder [>4400 obj*2] [>7000 [<15000 {u32: str skip144}]]"},
};

}  // namespace

constinit const std::span<const RecordClass> kViewsClasses = kRows;
