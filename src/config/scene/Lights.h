#pragma once

#include "Features/scene/Lights.h"
#include "document/Listed.h"

class CSolidWorksDoc;

// From the name of the feature on.
Light ReadLight(CDataParser in, LightKind kind);

// A model has one ambient light.
Listed<Light> ReadLights(CSolidWorksDoc& root, std::int32_t configId, LightKind kind);
