#include "config/scene/AnnotationViews.h"

#include "Features/Placement.h"
#include "archive/ClassNames.h"
#include "config/features/FeatureSearch.h"
#include "config/scene/Selection.h"

namespace {

// A view may be that of a selected plane.
void PassPlane(CDataParser& in) {
  if (!PassTag(in) || !PassTag(in)) return;
  in.Pass("u32*4 u16 u8 [>=3800 skip12] u32*3 [<3400 u32] [>=4400 u32]");
  if (!PassTag(in)) return in.Skip(4);
  FindSelectedGeometry(in);
  ReadSelectedPlane(in);
  PassTag(in);
  in.Pass("u32*4 [>=4400 u32]");
}

AnnotationView ReadAnnotationView(CDataParser& in) {
  PassTag(in);
  AnnotationView view{.name = in.ReadCString()};
  view.orientation = ReadPlacement(in).rotation;
  in.Pass("u16 skip32 u16 u8 u32 f64 u32");
  in.Read(&view.index);
  in.Skip(4);
  PassPlane(in);
  in.Pass("u16 skip16 u16 a:u32 [<3400 !a(u32 u16)]");
  return view;
}

}  // namespace

std::vector<AnnotationView> FindAnnotationViews(CDataParser in) {
  std::vector<AnnotationView> views(1);
  views.front().index = AnnotationView::kUnassigned;
  if (!FindList(in, "moAnnotationView_c")) return views;
  in.Times(in.Read<std::uint16_t>(), [&] {
    AnnotationView view = ReadAnnotationView(in);
    if (in) views.push_back(std::move(view));
  });
  in.Skip(4);
  const auto active = in.Read<std::uint32_t>();
  const auto shown = in.ReadSeveral<std::uint32_t>(in.Read<std::uint32_t>());
  if (in) MarkViews(views, active, shown);
  return views;
}
