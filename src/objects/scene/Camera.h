/*
 * Shows one stored camera to the host. Each getter passes its out pointer and a single field of
 * the Camera to Give, so nothing is computed or changed here.
 */
#pragma once

#include "api/Scene.h"
#include "config/scene/Cameras.h"
#include "objects/Host.h"

class CCamera final : public ICamera, private HostObject {
 public:
  /* The camera is taken by value and moved in, so the object has its own. The mutex cannot be
     copied, so the base gets a reference to the caller's. */
  CCamera(std::recursive_mutex& lock, Camera camera) : HostObject(lock), camera_(std::move(camera)) {}

  READER_RES GetParameter1(double* aspectRatio) override { return Give(aspectRatio, camera_.aspectRatio); }
  READER_RES GetOption1(std::uint8_t* option) override { return Give(option, camera_.option1); }
  READER_RES GetParameter2(double* value) override { return Give(value, camera_.parameter2); }
  READER_RES GetParameter3(double* viewAngle) override { return Give(viewAngle, camera_.viewAngle); }
  READER_RES GetParameter4(double* distance) override { return Give(distance, camera_.viewDistance); }
  READER_RES GetParameter5(double* height) override { return Give(height, camera_.viewHeight); }
  READER_RES GetIndex(std::uint32_t* index) override { return Give(index, camera_.index); }
  READER_RES GetOption2(std::uint8_t* option) override { return Give(option, camera_.option2); }
  READER_RES GetOption3(std::uint8_t* option) override { return Give(option, camera_.option3); }
  READER_RES GetKind2(std::uint32_t* kind) override { return Give(kind, camera_.kind2); }
  READER_RES GetKind1(std::uint32_t* kind) override { return Give(kind, camera_.kind1); }
  READER_RES GetParameter6(double* focalDistance) override {
    return Give(focalDistance, camera_.focalDistance);
  }
  /* Vectors go out through a pointer to a pointer, unlike the numbers, for which the caller gives
     the variable itself. */
  READER_RES GetVector1(double** target) override { return Give(target, camera_.target); }
  READER_RES GetVector2(double** position) override { return Give(position, camera_.position); }
  READER_RES GetParameter7(double* roll) override { return Give(roll, camera_.roll); }
  /* The numbers do not follow the order of the lines: 9 is the yaw and 8 the pitch. */
  READER_RES GetParameter9(double* yaw) override { return Give(yaw, camera_.yaw); }
  READER_RES GetParameter8(double* pitch) override { return Give(pitch, camera_.pitch); }

 private:
  Camera camera_;
};
