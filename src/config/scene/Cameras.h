#pragma once

#include "archive/DataParser.h"
#include "document/Listed.h"
#include "document/geometry/Geometry.h"

class CSolidWorksDoc;

// Angles are radians, lengths metres. What has a number for a name is not understood.
struct Camera {
  std::u16string name;
  std::uint32_t index = 0;
  std::uint32_t kind1 = 0, kind2 = 0;
  std::uint8_t option1 = 0, option2 = 0, option3 = 0;
  Vector target{}, position{};
  double yaw = 0, pitch = 0, roll = 0;
  // A rectangle of that height and at that distance fills the view.
  double viewAngle = 0, viewDistance = 0, viewHeight = 0, aspectRatio = 0;
  double focalDistance = 0, parameter2 = 0;
};

// From the name of the feature on.
Camera ReadCamera(CDataParser in, bool inAssembly);

Listed<Camera> ReadCameras(CSolidWorksDoc& root, std::int32_t configId);
