#include "archive/Archive.h"
#include "archive/LayoutText.h"

// Records that hold little but a transform.

namespace {

constexpr RecordClass kTransformsRows[] = {
    {"moCompXform_c", "transform obj"},

    // No document has shown these yet: look here first for a wrong width.
    {"moBodyXform_c", "transform obj"},
    {"moRefXform_c", "transform obj transform"},
    {"replayCompXform_c", "skip8 {14: u32 transform {u32: skip8}}"},
    {"replayCompStamp_c", "obj skip4"},
};
const RecordFamily kTransformsFamily(kTransformsRows);

}  // namespace
