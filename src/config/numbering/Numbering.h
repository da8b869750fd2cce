#pragma once

#include <optional>

#include "archive/ObjectIndex.h"
#include "config/JoinedStreams.h"

// The model of a configuration, its resolved features and its mates, joined: they share one numbering of
// classes and objects, and their records have no lengths.
class NumberedStreams : public JoinedStreams {
 public:
  using JoinedStreams::JoinedStreams;
  NumberedStreams(CSolidWorksDoc& root, std::int32_t configId);

  CDataParser At(std::int64_t place = 0) const { return All().At(place); }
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
  ObjectIndex Number(Effort effort) const;
  const ObjectIndex& Index() const;  // the thorough one, made once for all readers

 private:
  mutable std::optional<ObjectIndex> index_;
};
