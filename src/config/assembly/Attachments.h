#pragma once

#include <optional>

#include "Features/references/ComponentPath.h"
#include "archive/DataParser.h"

// Which body of a component is meant: one of its part, or one that an assembly further in has made.
struct BodyPosition {
  std::int32_t level = -1;  // of that assembly: 1 is the one that the part stands in
  std::int32_t index = -1;  // among the bodies that it has made of the component
  std::int32_t atomId = -1;
};

// What the features of an assembly have done to the bodies of one component.
struct AttachmentRecord {
  ComponentPath path;
  // The bodies that they have made are known by the names of their streams, or else by their atoms.
  std::vector<std::u16string> streams;
  std::vector<std::int32_t> atomIds;
  std::vector<std::uint32_t> placesInPartition;
  std::vector<BodyPosition> replaced;  // one for each of them
  std::vector<BodyPosition> removed;
  bool isExcluded = false;
};

// Reads the attachments of a configuration, whose bodies lie in partitions or each in a stream of its own.
// Nothing where the data hold no list that can be read.
std::optional<std::vector<AttachmentRecord>> ReadAttachments(CDataParser in, bool hasPartitions);
