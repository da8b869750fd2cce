#pragma once

#include "archive/ObjectIndex.h"
#include "config/JoinedStreams.h"

// The model of a configuration, its resolved features and its mates, joined: they share one numbering of
// classes and objects, and their records have no lengths.
class NumberedStreams {
 public:
  NumberedStreams(CSolidWorksDoc& root, std::int32_t configId);
  NumberedStreams(const CDataParser& model, Bytes resolvedFeatures, Bytes mates)
      : NumberedStreams(JoinedStreams(model, resolvedFeatures, mates)) {}
  explicit NumberedStreams(const JoinedStreams& streams);
  NumberedStreams(const NumberedStreams&) = delete;

  CDataParser At(std::int64_t place = 0) const;
  CDataParser Mates() const;  // at their count

  // What can be read in step is numbered exactly. Behind that nobody knows all layouts, so whatever may be a
  // tag is weighed. One wrong decision shifts all later numbers: so many counts go on side by side, and the
  // one that explains most is the index. It is only likely; whoever reads by it checks what he gets.
  struct Effort {
    int counts;
    int slack;           // by which a reference may miss its object
    bool trustsLayouts;  // else only those that lead to the first name
  };
  static constexpr Effort kQuick{6, 0, true}, kThorough{60, 2, true}, kWary{60, 2, false};
  ObjectIndex Index(Effort effort = kThorough) const;

 private:
  JoinedStreams streams_;
  std::vector<IndexedObject> inStep_;
};
