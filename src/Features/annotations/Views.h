#pragma once

#include <array>
#include <span>
#include <vector>

#include "Features/annotations/TextFormat.h"

// An orientation of the model under which annotations are shown.
struct AnnotationView {
  // Of the view that every model has for the annotations that belong to no other.
  static constexpr std::uint32_t kUnassigned = 199;

  OptionalText name;
  std::uint32_t index = 0;
  std::array<double, 9> orientation = {1, 0, 0, 0, 1, 0, 0, 0, 1};
  bool isHidden = true;
  bool isActive = false;
};

// The shown ones are named in the order of the views: behind one that is not met, none counts.
void MarkViews(std::span<AnnotationView> views, std::uint32_t active, std::span<const std::uint32_t> shown);

class moAnnotationView_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  AnnotationView view;
};
