/*
 * Gives the host the points and style of an outline through one template, shared by uncropped
 * entities, crop profiles and break profiles. The value belongs to the caller; only the style's
 * wrapper is made and kept here.
 */
#pragma once

#include "objects/drawing/Styles.h"
#include "sheets/Contents.h"

// Something that has points and a style. Each operation here is that of the interface, where it has one of
// that name.
template <class Interface, class Value = DrawingOutline>
class CDrwOutline : public Interface, protected HostObject {
 public:
  CDrwOutline(std::recursive_mutex& lock, const Value& value) : HostObject(lock), value_(value) {
    // The wrapper refers to the style inside the value, so both rely on the value staying where it
    // is.
    if (value.style) style_.emplace(lock, *value.style);
  }

  // An outline without a style yields a null pointer. Otherwise the pointer leads into this object
  // and lasts no longer than it.
  READER_RES GetStyle(IDrwStyle** style) { return HandOut(style, style_ ? &*style_ : nullptr); }
  READER_RES GetPointCount(std::uint32_t* count) { return HandOut(count, value_.points.size()); }
  READER_RES GetPoint(std::int32_t index, double** point) {
    return Guarded(
        [&] { return At(value_.points, index, [&](const Vector& it) { return HandOut(point, it); }); });
  }

 protected:
  const Value& value_;

 private:
  std::optional<CDrwStyle> style_;
};

using CDrwUncroppedEntity = CDrwOutline<IDrwUncroppedEntity>;
using CDrwCropProfile = CDrwOutline<IDrwCropProfile>;

class CDrwBreakProfile final : public CDrwOutline<IDrwBreakProfile, DrawingContents::Break> {
 public:
  using CDrwOutline::CDrwOutline;

  READER_RES GetDirection(double** direction) override { return Give(direction, value_.direction); }
};
