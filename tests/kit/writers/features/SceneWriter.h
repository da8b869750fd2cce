#pragma once

#include <initializer_list>

#include "archive/LayoutText.h"
#include "config/scene/Selection.h"
#include "kit/writers/ArchiveWriter.h"

// Writes the records of a scene. Features begin with the tag of their name.
class SceneWriter : public ArchiveWriter {
 public:
  using ArchiveWriter::ArchiveWriter;

  SceneWriter& Point(const Vector& v) {
    F64(v[0], v[1], v[2]);
    return *this;
  }
  SceneWriter& Class(std::string_view className) {
    Object(className);
    return *this;
  }

  SceneWriter& Head(std::u16string_view name, int id) {
    Feature(name, id).Fill("[>4400 skip6 [<=9000 u32]]");
    return *this;
  }

  SceneWriter& ReferenceFeature(std::u16string_view name, int id, const Vector& position = {},
                                int visibility = 2) {
    Head(name, id).Fill("skip58 [>4100 skip8] [>9000 u32] u32 skip10", 1);
    Fill("[>3100 u32] [>3400 u32] [>4100 skip16] [>6000 u32] f64 [>3800 f64]");
    Point(position).U32(visibility).Fill("u32 [>5000 u16] [>12000 u32]");
    return *this;
  }

  // Parallel to the front plane.
  SceneWriter& Plane(std::u16string_view name, int id, double z, bool isStandard, int visibility = 2) {
    Class("moRefPlane_c").ReferenceFeature(name, id, {}, visibility).Class("moRefPlnData_c");
    F64(0, 0, z, 0, 0, 1).U8(0).F64(0, 0, 0, 1).U8(0).F64(-1, 1, 2, -2).Zeros(15);
    if (isStandard) F64(10, 20, 0);
    Fill("[>3400 u32] [>4100 u32] [>6000 u16] [>11000 skip6]");
    return *this;
  }

  SceneWriter& Light(std::string_view className, std::u16string_view name, int id, double falloff = 0) {
    Class(className).Head(name, id).Fill("[>3800 skip8] [>4400 u32] [>9000 u32]").F64(0.1, 0.2, 0.3);
    U8(255, 51, 0, 0)
        .U32(0, 1, 0, 1)
        .Fill("str skip12 [>4400 skip24]")
        .F64(1, 2, 3, 4, 5, 6, 45, falloff, 0, 0, 0);
    return *this;
  }

  // Some reference, and the way to the geometry.
  SceneWriter& Selection() {
    Zeros(100).Append(kSelectionMarker).Fill("[>2800 u32] [>3400 u32] stamp");
    return *this;
  }

  SceneWriter& SelectedPlane(const Vector& origin, const Vector& normal) {
    const int version = Parser().Version();
    Selection();
    if (version > 3800) F64(-2, 2, 2, -2);
    Point(origin).Point(normal).Fill("[=3800 skip32]");
    if (version >= 3800) U8(0).F64(0, 0, 0, 1).U8(0).Fill("[>3800 skip24]");
    return *this;
  }

  // Up to the count of its sections.
  SceneWriter& ViewStart(std::u16string_view name) {
    Class("moView_c").String(name).U8(1).F64(0, 1, 0, -1, 0, 0, 0, 0, 1, 0, 0, 0, 1);
    U8(0, 0).F64(4, 5, 6, 2).Zeros(15);
    return *this;
  }

  // Cut at those distances. Above version 14000 the sections may end with what they leave out.
  SceneWriter& View(std::u16string_view name, int kind, std::initializer_list<double> cuts = {},
                    bool leavesOut = false) {
    ViewStart(name).U32(cuts.size());
    for (const double distance : cuts) {
      Class("moSectionModelData_c").Class("moPlaneRef_w").Class("moCompRefPlane_c");
      SelectedPlane({1, 2, 3}, {0, 1, 0}).F64(distance, 0.5, 0.25).U32(0).Zeros(28).U8(255, 51, 0, 0);
      Fill("[>4700 skip8] [>5000 skip52] [>6000 u32] [>7000 skip8] [>8000 skip52]");
      if (leavesOut) Class("suObList").String(u"a body").Zeros(99);
      Fill("[>14000 obj*2]");
    }
    if (Parser().Version() > 2800) U32(kind);
    Fill("[>6000 skip8] [>9000 skip20] [>14000 u32]");
    return *this;
  }

  SceneWriter& StandardViews() {
    for (int kind = 0; kind <= 9; ++kind) View(u"*", kind);
    Class("moFeatColorTab_c");
    return *this;
  }
};
