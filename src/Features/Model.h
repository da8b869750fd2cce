#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Features/annotations/Views.h"
#include "Features/looks/StoredLooks.h"

// A name that the author gave to a face or an edge, and the reference to it.
struct NamedReference {
  std::u16string name;
  const su_CObject* reference = nullptr;
};

// Its centre, its highest corner, its lowest corner and its radius.
using BoundingBox = std::array<double, 10>;
// What the record "moTransRefPlaneData_c" begins with. Assemblies have their box at its end.
std::optional<BoundingBox> ReadFirstBox(CDataParser& in);

// The record that a model stream begins with, of a part or an assembly. It is a feature that holds all
// others.
class moModel_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::optional<BoundingBox> box;
  StoredLooks looks;
  bool hasBoxAndLooks = false;  // the reading has passed them all
  std::vector<NamedReference> names;
  std::vector<AnnotationView> annotationViews;  // above version 4400, once the reading has come by
};

// Reads the box and the looks by themselves, where something that cannot be read stands before them.
void FindBoxAndLooks(const CDataParser& data, const ObjectIndex& index, bool isPart, moModel_c& model);

// The header has a stream of its own, but above version 10000 its numbers are left out in this one.
void LeaveOutHeaderNumbers(su_CArchive& in);

// Up to version 4700 this mark stands before the style; in old parts, their own look ends with it.
constexpr std::uint8_t kBeforeOldStyle[] = {0xAA, 0xAA, 0xAA, 0xAA, 0xBB, 0xBB, 0xBB, 0xBB};

// What the head of the feature with the id 0 holds besides: units, equations, styles, views and more.
void ReadModelData(su_CArchive& in);
