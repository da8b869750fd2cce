#pragma once

#include "api/ReaderResult.h"

// An image on a surface, and how it lies there. The arrays are the host's own.
struct ITexture {
  virtual READER_RES GetAngle(double* degrees) = 0;
  virtual READER_RES GetFlag(std::uint8_t* flag) = 0;   // 1: it came with a material
  virtual READER_RES GetScaleValue(double* scale) = 0;  // how often the image repeats in a metre
  // The path of the image, which is not in the document; mostly empty. "<SystemTexture>" in it is the folder
  // "data" of the CAD system.
  virtual READER_RES GetFileName(WideChar** path) = 0;
  // From here on: -1014 in the versions 4100 and 4400; -1033 in older ones, and without a mapping. The types
  // 2 and 4 have a pair of their own, 5 and 6 another one each; -1033 for the pair of another type.
  virtual READER_RES GetMappingType(std::uint32_t* type) = 0;
  virtual READER_RES GetMappingPair(double pair[2]) = 0;
  // Despite the name the width and the height of one image, in millimetres; not so for the type 6.
  virtual READER_RES GetRepeatCounts(double* first, double* second) = 0;
  virtual READER_RES GetMappingPair5(double* first, double* second) = 0;
  virtual READER_RES GetMappingPair6(double* first, double* second) = 0;
  virtual READER_RES GetBlendMode(std::uint32_t* mode) = 0;  // 0 to 3
  virtual READER_RES GetVector1(double vector[3]) = 0;       // the axes of the image
  virtual READER_RES GetVector2(double vector[3]) = 0;
};

// How a surface looks. One that an assembly gives, to a component with all in it or to the whole, hides those
// of the parts; there, that of a face hides that of its body, and this the part's. Lighting values go from 0
// to 1.
struct IAppearance {
  virtual READER_RES GetColor(double** color) = 0;           // may be white where a texture has the colour
  virtual READER_RES GetSecondaryColor(double** color) = 0;  // of highlights; -1033 without one
  virtual READER_RES GetLightingValue1(double* ambient) = 0;
  virtual READER_RES GetLightingValue2(double* diffuse) = 0;
  virtual READER_RES GetLightingValue3(double* specular) = 0;
  virtual READER_RES GetLightingValue4(double* shininess) = 0;
  virtual READER_RES GetLightingValue5(double* transparency) = 0;
  virtual READER_RES GetLightingValue6(double* emission) = 0;
  // For rendering; -1033 up to version 4400.
  virtual READER_RES GetOptionalValue1(double* reflection) = 0;
  virtual READER_RES GetOptionalValue2(double* specularSpread) = 0;
  virtual READER_RES GetOptionalValue3(double* luminousIntensity) = 0;
  // Despite the name the material that it came with, as "library|name|number". Without a '|' it tells
  // nothing: parts that have no material say "Steel".
  virtual READER_RES GetFileName(WideChar** material) = 0;
  virtual READER_RES GetTexture(ITexture** texture) = 0;  // null without one
  // Such as "polished brass"; -1033 without one, -1014 in the versions 4100 and 4400.
  virtual READER_RES GetName(WideChar** name) = 0;
};
