#pragma once

#include <optional>

#include "Features/scene/ReferenceFeatures.h"
#include "document/Listed.h"
#include "document/geometry/Geometry.h"

class CSolidWorksDoc;

// Where a record has no geometry, all of that is 0.
struct RefPlane : ReferenceFeature, PlaneData {};

struct RefAxis : ReferenceFeature {
  Vector start{};
  Vector end{};
};

struct Origin {
  std::u16string name;
  std::int32_t id = 0;
  Vector point{};
};

// These read from the name of the feature on. Only the records of standard planes have an offset.
ReferenceFeature ReadReferenceFeature(CDataParser& in);
RefPlane ReadRefPlane(CDataParser& in, bool isStandard);
RefAxis ReadRefAxis(CDataParser& in);

std::optional<Origin> ReadOrigin(CSolidWorksDoc& root, std::int32_t configId);
Listed<RefPlane> ReadRefPlanes(CSolidWorksDoc& root, std::int32_t configId);
Listed<RefAxis> ReadRefAxes(CSolidWorksDoc& root, std::int32_t configId);
Listed<ReferenceFeature> ReadRefPoints(CSolidWorksDoc& root, std::int32_t configId);
