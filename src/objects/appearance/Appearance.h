#pragma once

#include <optional>

#include "api/Appearance.h"
#include "objects/Host.h"
#include "streams/looks/Appearance.h"

class CTexture final : public ITexture, private HostObject {
 public:
  CTexture(std::recursive_mutex& lock, Appearance::Image image, std::int32_t version)
      : HostObject(lock), image_(std::move(image)), version_(version) {}

  READER_RES GetAngle(double* angle) override { return Give(angle, image_.angle); }
  READER_RES GetFlag(std::uint8_t* flag) override { return Give(flag, image_.flag); }
  READER_RES GetScaleValue(double* scale) override { return Give(scale, image_.scale[0]); }
  READER_RES GetFileName(WideChar** fileName) override { return Give(fileName, image_.path); }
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
  READER_RES GetLightingValue1(double* value) override { return Give(value, value_.lighting[0]); }
  READER_RES GetLightingValue2(double* value) override { return Give(value, value_.lighting[1]); }
  READER_RES GetLightingValue3(double* value) override { return Give(value, value_.lighting[2]); }
  READER_RES GetLightingValue4(double* value) override { return Give(value, value_.lighting[3]); }
  READER_RES GetLightingValue5(double* value) override { return Give(value, value_.lighting[4]); }
  READER_RES GetLightingValue6(double* value) override { return Give(value, value_.lighting[5]); }
  READER_RES GetOptionalValue1(double* value) override { return Optional(0, value); }
  READER_RES GetOptionalValue2(double* value) override { return Optional(1, value); }
  READER_RES GetOptionalValue3(double* value) override { return Optional(2, value); }
  READER_RES GetFileName(WideChar** fileName) override { return Give(fileName, value_.path); }
  READER_RES GetTexture(ITexture** texture) override {
    return Give(texture, texture_ ? &*texture_ : nullptr);
  }
  READER_RES GetName(WideChar** name) override;

 private:
  READER_RES Optional(int index, double* value) const;

  Appearance value_;
  std::optional<CTexture> texture_;
};
