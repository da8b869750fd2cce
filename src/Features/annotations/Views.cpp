#include "Features/annotations/Views.h"

#include "Features/Placement.h"

void MarkViews(std::span<AnnotationView> views, std::uint32_t active, std::span<const std::uint32_t> shown) {
  for (AnnotationView& view : views) {
    view.isActive = view.index == active;
    view.isHidden = !view.isActive;
    for (; !shown.empty() && shown.front() == view.index; shown = shown.subspan(1)) view.isHidden = false;
  }
}

void moAnnotationView_c::Serialize(su_CArchive& in) {
  view.name = in.ReadCString();
  view.orientation = ReadPlacement(in).rotation;
  in.Skip(49);
  Is("moSectionAnnotationView_c") ? in.Pass("{u32: obj}") : in.Skip(4);
  in.Read(&view.index);
  in.Pass(Class().layout);
}
