#pragma once

#include <map>

#include "Features/looks/VisualProperties.h"

class CSolidWorksDoc;

// How a part looks as a whole in a configuration: as its display state says, or else the configuration
// manager, or else the model. Null when none does.
Look ReadPartLook(CSolidWorksDoc& root, std::int32_t configId);

// The looks that the features of a part or an assembly give to what they make.
class FeatureLooks {
 public:
  FeatureLooks(CSolidWorksDoc& root, std::int32_t configId);

  bool IsEmpty() const { return looks_.empty(); }
  Look Find(std::int32_t featureId) const;  // null without one

 private:
  void ReadDisplayState(CSolidWorksDoc& root, std::int32_t configId);

  std::map<std::int32_t, Look> looks_;
};
