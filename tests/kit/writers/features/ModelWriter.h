#pragma once

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

// A model of a version above 10000 without settings: the list of its features holds what is written next.
class ModelWriter : public ArchiveWriter {
 public:
  // So many numbers are left out behind the root.
  ModelWriter(std::int32_t version, std::uint32_t leftOut, std::uint32_t features,
              std::string_view className = "moPart_c")
      : ArchiveWriter(version) {
    Object(className).Zeros(12).LeaveOut(leftOut);
    Object("moNodeName_c").String(u"part").U32(0, 0, 1).Fill("nodeend u32 obj").Count(features);
  }

  ModelWriter& Cabinet() {
    Object("moDetailCabinet_c").Feature(u"Annotations").Fill("u32 featuretail arr skip16 arr");
    return *this;
  }
};
