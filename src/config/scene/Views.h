#pragma once

#include "config/scene/Selection.h"
#include "document/Listed.h"

class CSolidWorksDoc;

// Where a view cuts the model: at a distance from a selected plane, and turned by two angles.
struct SectionPlane {
  SelectedPlane from;
  double distance = 0, angleA = 0, angleB = 0;
  bool isFlipped = false;
  std::array<double, 3> colour{};
};

struct View {
  static constexpr std::uint32_t kStandardViews = 9;
  static constexpr std::int32_t kMostSections = 3;

  std::u16string name;
  Transform transform{};
  std::uint32_t kind = 0xFFFFFFFF;  // the standard views have 1 to 9, "normal to" has 0
  std::int32_t sectionCount = 0;
  std::array<SectionPlane, kMostSections> sections{};
};

// The list of the views that the author has saved, from its count on. Those before damage are given, with -1.
Listed<View> ReadSavedViews(CDataParser& in);

// The standard views and the saved ones that cut nothing, from the main stream and that of the
// configurations.
Listed<View> FindNamedViews(CDataParser main, CDataParser configurations);

Listed<View> ReadNamedViews(CSolidWorksDoc& root, std::int32_t configId);
Listed<View> ReadSectionViews(CSolidWorksDoc& root, std::int32_t configId);
