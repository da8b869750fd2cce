/*
 * Hands the host the mass, volume, area, centre, inertia and flags of one set of mass properties.
 */
#pragma once

#include "api/Material.h"
#include "config/MassProperties.h"
#include "objects/Host.h"

class CMassProperty final : public IMassProperty, private HostObject {
 public:
  CMassProperty(std::recursive_mutex& lock, const MassProperties& values)
      : HostObject(lock), values_(values) {}

  READER_RES GetValue1(double* mass) override { return HandOut(mass, values_.mass); }
  READER_RES GetValue2(double* volume) override { return HandOut(volume, values_.volume); }
  READER_RES GetValue3(double* area) override { return HandOut(area, values_.area); }
  READER_RES GetVector(double** centre) override { return Give(centre, values_.centre); }
  READER_RES GetMatrix(double** inertia) override { return Give(inertia, values_.inertia); }
  /* The methods count from 1 and the array from 0, so GetFlag1 reads flags[0]. */
  READER_RES GetFlag1(std::uint8_t* flag) override { return HandOut(flag, values_.flags[0]); }
  READER_RES GetFlag2(std::uint8_t* flag) override { return HandOut(flag, values_.flags[1]); }
  READER_RES GetFlag3(std::uint8_t* flag) override { return HandOut(flag, values_.flags[2]); }

 private:
  /* A copy, so the values given to the constructor need not outlive this object. */
  MassProperties values_;
};
