#pragma once

#include <optional>

#include "api/Appearance.h"
#include "objects/Host.h"
#include "streams/Appearance.h"

class CTexture final : public ITexture, private HostObject {
 public:
  CTexture(std::recursive_mutex& lock, Appearance::Image image, std::int32_t version)
      : HostObject(lock), image_(std::move(image)), version_(version) {}

  READER_RES GetAngle(double* angle) override;
  READER_RES GetFlag(std::uint8_t* flag) override;
  READER_RES GetScaleValue(double* scale) override;
  READER_RES GetFileName(WideChar** fileName) override;
  READER_RES GetMappingType(std::uint32_t* type) override;
  READER_RES GetMappingPair(double pair[2]) override;
  READER_RES GetRepeatCounts(double* first, double* second) override;
  READER_RES GetMappingPair5(double* first, double* second) override;
  READER_RES GetMappingPair6(double* first, double* second) override;
  READER_RES GetBlendMode(std::uint32_t* mode) override;
  READER_RES GetVector1(double vector[3]) override;
  READER_RES GetVector2(double vector[3]) override;

 private:
  // What depends on the mapping, for one of the given types.
  template <class Use>
  READER_RES WithMapping(std::initializer_list<std::uint32_t> types, Use use) const;

  Appearance::Image image_;
  std::int32_t version_;
};

class CAppearance final : public IAppearance, private HostObject {
 public:
  CAppearance(std::recursive_mutex& lock, Appearance appearance);

  const Appearance& Value() const { return value_; }

  READER_RES GetColor(double** color) override;
  READER_RES GetSecondaryColor(double** color) override;
  READER_RES GetLightingValue1(double* value) override { return Lighting(0, value); }
  READER_RES GetLightingValue2(double* value) override { return Lighting(1, value); }
  READER_RES GetLightingValue3(double* value) override { return Lighting(2, value); }
  READER_RES GetLightingValue4(double* value) override { return Lighting(3, value); }
  READER_RES GetLightingValue5(double* value) override { return Lighting(4, value); }
  READER_RES GetLightingValue6(double* value) override { return Lighting(5, value); }
  READER_RES GetOptionalValue1(double* value) override { return Optional(0, value); }
  READER_RES GetOptionalValue2(double* value) override { return Optional(1, value); }
  READER_RES GetOptionalValue3(double* value) override { return Optional(2, value); }
  READER_RES GetFileName(WideChar** fileName) override;
  READER_RES GetTexture(ITexture** texture) override;
  READER_RES GetName(WideChar** name) override;

 private:
  READER_RES Lighting(int index, double* value) const;
  READER_RES Optional(int index, double* value) const;

  Appearance value_;
  std::optional<CTexture> texture_;
};
