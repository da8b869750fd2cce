/*
 * Shows the host up to three section planes of one view. The interface has its own getter for each
 * plane and quantity, and these come down to three private helpers that take an index from zero:
 * section 1 in a name is sections[0] in the data. The getters of a plane's values do not look at
 * whether it is in use, so a caller who needs to know must ask IsSection2Used or IsSection3Used.
 */
#pragma once

#include "api/Scene.h"
#include "config/scene/Views.h"
#include "objects/Host.h"

class CSectionViewData final : public ISectionViewData, private HostObject {
 public:
  CSectionViewData(std::recursive_mutex& lock, View view) : HostObject(lock), view_(std::move(view)) {}

  READER_RES GetName(WideChar** name) override { return Give(name, view_.name); }
  READER_RES GetSection1Vector(double** colour) override { return Get(0, &Cut::colour, colour); }
  READER_RES GetSection1Distance(double* distance) override { return Get(0, &Cut::distance, distance); }
  READER_RES GetSection1Flip(std::uint8_t* flip) override { return Get(0, &Cut::isFlipped, flip); }
  READER_RES GetSection1AngleA(double* angle) override { return Get(0, &Cut::angleA, angle); }
  READER_RES GetSection1AngleB(double* angle) override { return Get(0, &Cut::angleB, angle); }
  READER_RES GetSection1Points(double** origin, double** normal) override {
    return GetPlane(0, origin, normal);
  }
  READER_RES IsSection2Used(std::uint8_t* isUsed) override { return IsUsed(1, isUsed); }
  READER_RES GetSection2Vector(double** colour) override { return Get(1, &Cut::colour, colour); }
  READER_RES GetSection2Distance(double* distance) override { return Get(1, &Cut::distance, distance); }
  READER_RES GetSection2Flip(std::uint8_t* flip) override { return Get(1, &Cut::isFlipped, flip); }
  READER_RES GetSection2AngleA(double* angle) override { return Get(1, &Cut::angleA, angle); }
  READER_RES GetSection2AngleB(double* angle) override { return Get(1, &Cut::angleB, angle); }
  READER_RES GetSection2Points(double** origin, double** normal) override {
    return GetPlane(1, origin, normal);
  }
  READER_RES IsSection3Used(std::uint8_t* isUsed) override { return IsUsed(2, isUsed); }
  READER_RES GetSection3Vector(double** colour) override { return Get(2, &Cut::colour, colour); }
  READER_RES GetSection3Distance(double* distance) override { return Get(2, &Cut::distance, distance); }
  READER_RES GetSection3Flip(std::uint8_t* flip) override { return Get(2, &Cut::isFlipped, flip); }
  READER_RES GetSection3AngleA(double* angle) override { return Get(2, &Cut::angleA, angle); }
  READER_RES GetSection3AngleB(double* angle) override { return Get(2, &Cut::angleB, angle); }
  READER_RES GetSection3Points(double** origin, double** normal) override {
    return GetPlane(2, origin, normal);
  }

 private:
  using Cut = SectionPlane;

  /* The member pointer picks the field, so Get(1, &Cut::angleA, angle) gives
     view_.sections[1].angleA. The index is not checked: sections needs three entries, even when
     sectionCount is smaller. */
  template <class Value, class Out>
  READER_RES Get(int index, Value Cut::*member, Out* out) const {
    return Give(out, view_.sections[index].*member);
  }
  READER_RES GetPlane(int index, double** origin, double** normal) const {
    const SelectedPlane& plane = view_.sections[index].from;
    /* HandOutEach checks the places on its way down and writes on its way back, so a null normal
       fails before origin is written. */
    return Guarded([&] { return HandOutEach(origin, plane.origin, normal, plane.normal); });
  }
  READER_RES IsUsed(int index, std::uint8_t* isUsed) const {
    /* The planes in use come first in the list: with a sectionCount of 2, index 1 is used and
       index 2 is not. */
    return Give(isUsed, index < view_.sectionCount);
  }

  View view_;
};
