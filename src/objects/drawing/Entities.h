#pragma once

#include <memory>

#include "api/Drawing.h"

class CSolidWorksDoc;
struct DrawingEntity;

// The host's object for an entity, which must outlive it.
std::shared_ptr<IDrwEntity> MakeEntity(CSolidWorksDoc& root, const DrawingEntity& entity);
