#pragma once

#include <memory>

#include "archive/DataParser.h"

class CSolidWorksDoc;

// The main stream of a configuration, its resolved features and its mates as one: above version 4400 the
// archive goes on from each into the next. The root keeps them; copies share the bytes.
class JoinedStreams {
 public:
  JoinedStreams(CSolidWorksDoc& root, std::int32_t configId);
  JoinedStreams(const CDataParser& model, Bytes resolvedFeatures, Bytes mates = {});

  CDataParser All() const { return all_; }
  CDataParser Model() const;  // up to the mates; empty without the main stream
  std::int64_t FeaturesStart() const { return features_; }
  std::int64_t MatesStart() const { return mates_; }
  std::int64_t PackedSize() const { return packedSize_; }  // at most; what a reader may cost goes by it

 private:
  std::shared_ptr<const Buffer> joined_;  // none where the main stream is all
  CDataParser all_;
  std::int64_t features_;
  std::int64_t mates_;
  std::int64_t packedSize_;
};
