#pragma once

#include <memory>

#include "api/Details.h"

class BodyFinder;
class CSolidWorksDoc;

// Each kind of features is read when it is first asked for.
std::shared_ptr<IModelDetails> MakeModelDetails(CSolidWorksDoc& root, std::int32_t configId,
                                                BodyFinder& model);
