#include "Features/annotations/Views.h"

#include "Features/Placement.h"
#include "archive/LayoutText.h"

namespace {

constexpr RecordClass kAnnotationViewsRows[] = {
    {"moAnnotationView_c", R"(
        u32 [>6000 skip8] obj skip18 [>14000 u32] obj u32
        [>9000 skip22] [>11000 skip16])",
     Create<moAnnotationView_c>},

    // No document has shown these yet: look here first for a wrong width.
    {"moSectionAnnotationView_c", R"(
        u32 [>6000 ?u32({u16: obj} u32 [>9000 skip20] [>14000 skip4])]
        obj*2 skip26 [>8000 skip2]
        [>11000 skip16]
        {u32: skip2} u16 str obj obj<suObList> obj skip24
        [>14000 skip12])",
     Create<moAnnotationView_c>},
};
const RecordFamily kAnnotationViewsFamily(kAnnotationViewsRows);

}  // namespace

ViewMarks ReadViewMarks(CDataParser& in) {
  in.Skip(4);
  const auto active = in.Read<std::uint32_t>();
  return {active, in.ReadSeveral<std::uint32_t>(in.Read<std::int32_t>())};
}

void MarkViews(std::span<AnnotationView> views, const ViewMarks& marks) {
  std::span<const std::uint32_t> shown = marks.shown;
  for (AnnotationView& view : views) {
    view.isActive = view.index == marks.active;
    view.isHidden = !view.isActive;
    for (; !shown.empty() && shown.front() == view.index; shown = shown.subspan(1)) view.isHidden = false;
  }
}

void moAnnotationView_c::Serialize(su_CArchive& in) {
  view.name = in.ReadCString();
  view.orientation = ReadPlacement(in).rotation;
  in.Skip(49);
  Is("moSectionAnnotationView_c") ? in.Pass("{u32: obj}") : in.Skip(4);
  isKnown = in.Read(&view.index);
  in.Pass(Class().layout);
}
