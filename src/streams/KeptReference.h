#pragma once

#include "Features/references/EntityReference.h"
#include "api/ReaderResult.h"
#include "platform/Bytes.h"

// A reference to something in a model, as the CAD system gives it to other programs to keep.
struct KeptReference {
  enum Target : std::uint32_t { Feature = 1, Topology = 3, Body = 4, Component = 5, SketchPoint = 6 };

  bool isPacked = false;
  Target target = {};
  IdList components;  // in an assembly: the ids of their names, from the outside in
  // Without its path. The kind of a feature is not told; the id of a sketch point is that of its sketch.
  EntityReferenceRecord entity;
};

// -1 when it can't be unpacked, -1041 when it is no reference, -1044 for a target that we can't tell.
READER_RES ReadKeptReference(Bytes data, bool ofAssembly, KeptReference& reference);
