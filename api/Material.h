#pragma once

#include "api/ReaderResult.h"

struct MaterialInfo {
  double density;  // kg/m³; a part that has no material has one all the same
};

// All values are in SI units. One that is not set is written as -1, with the code -1033; -1038 for the
// density, and for all values of a material of which the document knows only the name.
struct IMaterialProperty {
  virtual READER_RES GetEX(double* elasticModulus) = 0;
  virtual READER_RES GetNUXY(double* poissonsRatio) = 0;
  virtual READER_RES GetGXY(double* shearModulus) = 0;
  virtual READER_RES GetALPX(double* thermalExpansion) = 0;
  virtual READER_RES GetDENS(double* density) = 0;
  virtual READER_RES GetKX(double* thermalConductivity) = 0;
  virtual READER_RES GetC(double* specificHeat) = 0;
  virtual READER_RES GetSIGXT(double* tensileStrength) = 0;
  virtual READER_RES GetSIGYLD(double* yieldStrength) = 0;
  virtual READER_RES GetRK(double* hardeningFactor) = 0;
  virtual READER_RES GetSIGXC(double* compressiveStrength) = 0;
  virtual READER_RES GetName(WideChar** name) = 0;  // its library, '|' and its own name
  virtual READER_RES GetText3(WideChar** classification) = 0;
  // All that the document lists, the above among them; the count is not written when it is 0. Keys: 0 EX,
  // 3 NUXY, 8 GXY, 9 ALPX, 12 DENS, 13 KX, 16 C, 17 SIGXT, 19 SIGXC, 21 SIGYLD, 106 RK, and others to 120.
  // What has no key has 0 as well.
  virtual READER_RES GetPropertyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetProperty(std::int32_t index, std::uint32_t* key, double* value) = 0;
  virtual READER_RES GetText2(WideChar** shader) = 0;
};

// What was last computed for a configuration, in SI units. The model may have been changed since.
struct IMassProperty {
  virtual READER_RES GetValue1(double* mass) = 0;
  virtual READER_RES GetValue2(double* volume) = 0;
  virtual READER_RES GetValue3(double* area) = 0;
  virtual READER_RES GetVector(double** centre) = 0;
  // The tensor about the centre of mass, 3 by 3 in the model's axes: the products have their minus sign.
  virtual READER_RES GetMatrix(double** inertia) = 0;
  // The author has put a value in place of the computed one. Up to version 5000 the three are one flag.
  virtual READER_RES GetFlag1(std::uint8_t* ofMass) = 0;
  virtual READER_RES GetFlag2(std::uint8_t* ofCentre) = 0;
  virtual READER_RES GetFlag3(std::uint8_t* flag) = 0;
};
