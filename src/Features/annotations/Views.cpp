#include "Features/annotations/Views.h"

void MarkViews(std::span<AnnotationView> views, std::uint32_t active, std::span<const std::uint32_t> shown) {
  for (AnnotationView& view : views) {
    view.isActive = view.index == active;
    view.isHidden = !view.isActive;
    for (; !shown.empty() && shown.front() == view.index; shown = shown.subspan(1)) view.isHidden = false;
  }
}
