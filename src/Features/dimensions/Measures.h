#pragma once

#include "Features/dimensions/DimensionBlocks.h"
#include "Features/references/EntityReference.h"

// The records behind a dimension that is shown: what it measures, its value, tolerance and unit.

ToleranceBlock ReadTolerance(CDataParser& in);

class moDimTolerance_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override { block = ReadTolerance(in); }

  ToleranceBlock block;
};

class moXParameter_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  OptionalText name;
  double value = 0;
};

// The units of a length or an angle; the kind of its class is the first code.
class moUserUnits_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::uint32_t code = 0;
};

// A dimension of the model or of a sketch.
class Measure : public su_CObject {
 public:
  const moXParameter_c* parameter = nullptr;
  const moDimTolerance_c* tolerance = nullptr;
  std::vector<EntityReferenceRecord> entities;
  std::vector<std::int32_t> features;  // of the tolerance scheme
  Transform placement = kIdentity;
  Vector direction{};

 protected:
  void ReadValue(su_CArchive& in);
};

// One that only reports: of as many entities as the kind of its class says.
class moRefDimXE_c : public Measure {
 public:
  void Serialize(su_CArchive& in) override;
};

// One that drives a sketch, with as many entities as the kind of its class says.
class sgXXDist : public Measure {
 public:
  void Serialize(su_CArchive& in) override;
};

class moXXDimHandle_c : public su_CObject {
 public:
  enum Kind { OfFeature, OfModel, OfSketch };
  // Up to the tag of the dimension, or of its sketch; false where it has none.
  static bool PassHead(su_CArchive& in);
  void Serialize(su_CArchive& in) override;

  const Measure* measure = nullptr;
};

class moCalloutVariable : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  CalloutVariable variable;
};

class moHwCalloutData_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<CalloutVariable> variables;
};
