#pragma once

#include "api/Scene.h"
#include "config/scene/Cameras.h"
#include "objects/Host.h"

class CCamera final : public ICamera, private HostObject {
 public:
  CCamera(std::recursive_mutex& lock, Camera camera) : HostObject(lock), camera_(std::move(camera)) {}

  READER_RES GetParameter1(double* aspectRatio) override { return Get(aspectRatio, camera_.aspectRatio); }
  READER_RES GetOption1(std::uint8_t* option) override { return Get(option, camera_.option1); }
  READER_RES GetParameter2(double* value) override { return Get(value, camera_.parameter2); }
  READER_RES GetParameter3(double* viewAngle) override { return Get(viewAngle, camera_.viewAngle); }
  READER_RES GetParameter4(double* distance) override { return Get(distance, camera_.viewDistance); }
  READER_RES GetParameter5(double* height) override { return Get(height, camera_.viewHeight); }
  READER_RES GetIndex(std::uint32_t* index) override { return Get(index, camera_.index); }
  READER_RES GetOption2(std::uint8_t* option) override { return Get(option, camera_.option2); }
  READER_RES GetOption3(std::uint8_t* option) override { return Get(option, camera_.option3); }
  READER_RES GetKind2(std::uint32_t* kind) override { return Get(kind, camera_.kind2); }
  READER_RES GetKind1(std::uint32_t* kind) override { return Get(kind, camera_.kind1); }
  READER_RES GetParameter6(double* focalDistance) override {
    return Get(focalDistance, camera_.focalDistance);
  }
  READER_RES GetVector1(double** target) override { return Get(target, camera_.target); }
  READER_RES GetVector2(double** position) override { return Get(position, camera_.position); }
  READER_RES GetParameter7(double* roll) override { return Get(roll, camera_.roll); }
  READER_RES GetParameter9(double* yaw) override { return Get(yaw, camera_.yaw); }
  READER_RES GetParameter8(double* pitch) override { return Get(pitch, camera_.pitch); }

 private:
  template <class Out, class Value>
  READER_RES Get(Out* out, const Value& value) const {
    return Guarded([&] { return HandOut(out, value); });
  }

  Camera camera_;
};
