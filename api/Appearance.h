#pragma once

#include "api/ReaderResult.h"

// An image on a surface, and how it lies there. Documents older than version 4700 don't tell most of it.
struct ITexture {
  virtual READER_RES GetAngle(double* angle) = 0;
  virtual READER_RES GetFlag(std::uint8_t* flag) = 0;
  virtual READER_RES GetScaleValue(double* scale) = 0;
  virtual READER_RES GetFileName(WideChar** fileName) = 0;
  // 2 and 4 have a pair of their own, 5 and 6 another one.
  virtual READER_RES GetMappingType(std::uint32_t* type) = 0;
  virtual READER_RES GetMappingPair(double pair[2]) = 0;
  virtual READER_RES GetRepeatCounts(double* first, double* second) = 0;
  virtual READER_RES GetMappingPair5(double* first, double* second) = 0;
  virtual READER_RES GetMappingPair6(double* first, double* second) = 0;
  virtual READER_RES GetBlendMode(std::uint32_t* mode) = 0;
  virtual READER_RES GetVector1(double vector[3]) = 0;
  virtual READER_RES GetVector2(double vector[3]) = 0;
};

// Colours are red, green and blue from 0 to 1, in a block of three.
struct IAppearance {
  virtual READER_RES GetColor(double** color) = 0;
  virtual READER_RES GetSecondaryColor(double** color) = 0;
  virtual READER_RES GetLightingValue1(double* value) = 0;
  virtual READER_RES GetLightingValue2(double* value) = 0;
  virtual READER_RES GetLightingValue3(double* value) = 0;
  virtual READER_RES GetLightingValue4(double* value) = 0;
  virtual READER_RES GetLightingValue5(double* value) = 0;
  virtual READER_RES GetLightingValue6(double* value) = 0;
  virtual READER_RES GetOptionalValue1(double* value) = 0;
  virtual READER_RES GetOptionalValue2(double* value) = 0;
  virtual READER_RES GetOptionalValue3(double* value) = 0;
  virtual READER_RES GetFileName(WideChar** fileName) = 0;
  virtual READER_RES GetTexture(ITexture** texture) = 0;  // null without one
  virtual READER_RES GetName(WideChar** name) = 0;
};
