#pragma once

#include <array>
#include <span>
#include <vector>

#include "Features/annotations/TextFormat.h"

// An orientation of the model under which annotations are shown.
struct AnnotationView {
  // The index of the view that every model has for the annotations that belong to no other.
  static constexpr std::uint32_t kUnassigned = 199;

  OptionalText name;
  std::uint32_t index = 0;
  std::array<double, 9> orientation = {1, 0, 0, 0, 1, 0, 0, 0, 1};
  bool isHidden = true;
  bool isActive = false;
};

// What stands behind the list of the views, by their indices.
struct ViewMarks {
  std::uint32_t active = 0;
  std::vector<std::uint32_t> shown;
};
ViewMarks ReadViewMarks(CDataParser& in);
// The shown ones are named in the order of the views: behind one that is not met, none counts.
void MarkViews(std::span<AnnotationView> views, const ViewMarks& marks);

class moAnnotationView_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  AnnotationView view;
  bool isKnown = false;  // what follows its index need not be
};
