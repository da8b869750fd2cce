#pragma once

#include "api/Material.h"
#include "objects/Host.h"
#include "streams/looks/MaterialTree.h"

class CMaterialProperty final : public IMaterialProperty, private HostObject {
 public:
  CMaterialProperty(std::recursive_mutex& lock, Material material)
      : HostObject(lock), material_(std::move(material)) {}

  READER_RES GetEX(double* value) override { return Value("EX", value); }
  READER_RES GetNUXY(double* value) override { return Value("NUXY", value); }
  READER_RES GetGXY(double* value) override { return Value("GXY", value); }
  READER_RES GetALPX(double* value) override { return Value("ALPX", value); }
  READER_RES GetDENS(double* value) override { return Value("DENS", value); }
  READER_RES GetKX(double* value) override { return Value("KX", value); }
  READER_RES GetC(double* value) override { return Value("C", value); }
  READER_RES GetSIGXT(double* value) override { return Value("SIGXT", value); }
  READER_RES GetSIGYLD(double* value) override { return Value("SIGYLD", value); }
  READER_RES GetRK(double* value) override { return Value("RK", value); }
  READER_RES GetSIGXC(double* value) override { return Value("SIGXC", value); }
  READER_RES GetName(WideChar** name) override { return Give(name, material_.name); }
  READER_RES GetText3(WideChar** classification) override {
    return Text(material_.classification, classification);
  }
  READER_RES GetPropertyCount(std::uint32_t* count) override;
  READER_RES GetProperty(std::int32_t index, std::uint32_t* key, double* value) override;
  READER_RES GetText2(WideChar** shader) override { return Text(material_.shader, shader); }

 private:
  READER_RES Value(std::string_view keyword, double* value) const;
  READER_RES Text(const std::optional<std::u16string>& text, WideChar** out) const;

  Material material_;
};
