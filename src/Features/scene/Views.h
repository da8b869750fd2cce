#pragma once

#include "archive/Coordinates.h"
#include "archive/DataParser.h"

struct SelectedPlane {
  Vector origin{};
  Vector normal{};
};

// Where a view cuts the model: at a distance from a selected plane, and turned by two angles.
struct SectionPlane {
  SelectedPlane from;
  double distance = 0, angleA = 0, angleB = 0;
  bool isFlipped = false;
  Vector colour{};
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

// The record "moView_c" before and behind its sections.
View ReadViewHead(CDataParser& in);
void ReadViewEnd(CDataParser& in, View& view);
// The record "moSectionModelData_c" behind the reference to its plane. Above version 14000 two objects
// follow.
void ReadSectionCut(CDataParser& in, SectionPlane& section);
