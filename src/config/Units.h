#pragma once

#include "archive/DataParser.h"

class CSolidWorksDoc;

// Units have one numbering across all kinds: length from 0, angle from 11, mass from 15, volume from 19,
// force from 40.
struct Units {
  static constexpr std::uint32_t kNotSet = 0xFFFFFFFF;

  struct Unit {
    std::uint32_t code = kNotSet;
    std::uint32_t decimals = 0;
  };

  std::uint32_t system = kNotSet;
  Unit length;
  Unit dualLength;
  Unit angle;
  std::uint32_t mass = kNotSet;
  std::uint32_t volume = kNotSet;
  std::uint32_t force = kNotSet;
};

// Reads the first table of units in the data.
Units ReadUnits(CDataParser in);

// The units of a document: in parts and assemblies, those of the active configuration.
class CUnit {
 public:
  explicit CUnit(CSolidWorksDoc& root);

  READER_RES Result() const { return result_; }
  const Units& Get() const { return units_; }

 private:
  READER_RES result_ = READER_RES_OK;
  Units units_;
};
