/*
 * Reads the ids and flags of a mesh container and its bodies. The bodies come first and the
 * container's own flags last, all through one cursor, so each field must be passed in its order.
 * The flags of both go into one map, under their feature ids.
 */
#include "display/meshes/MeshContainer.h"

#include "Features/Feature.h"
#include "Features/looks/VisualProperties.h"
#include "archive/ClassNames.h"
#include "archive/LayoutText.h"

namespace {

bool ReadIsSuppressed(CDataParser& in) {
  const bool isSuppressed = in.Read<std::uint32_t>() == 1;
  in.Pass("skip39 str skip60 {u32: u32}");
  return isSuppressed;
}

void ReadBody(CDataParser& in, MeshContainer& container) {
  // This fails the shared cursor, so neither this body nor the container itself gets flags, while
  // bodies before it keep theirs.
  if (!PassTag(in)) in.Fail();
  if (PassTag(in)) in.Pass("str");
  FeatureHead head;
  ReadFeatureId(in, head);
  in.Skip(4);
  if (PassTag(in)) ReadVisualProperties(in);
  in.Skip(6);
  const bool isSuppressed = ReadIsSuppressed(in);
  in.Pass("skip122 f64*10");  // its box comes last
  const auto number = in.Read<std::uint32_t>();
  // The sense is turned round: a word of 0 sets the flag.
  const bool flag = in.Read<std::uint32_t>() == 0;
  if (!in) return;
  container.flags.emplace(head.id, MeshFlags{flag, isSuppressed});
  // A body with number 0 has flags but can't be found by number.
  if (number != 0) container.bodyIds.emplace(number, head.id);
}

}  // namespace

MeshContainer ReadMeshContainer(CDataParser in) {
  MeshContainer container;
  FeatureHead head;
  in.Pass("str");
  ReadFeatureId(in, head);
  container.id = head.id;
  in.Skip(6);
  in.Times(in.Read<std::int16_t>(), [&] { ReadBody(in, container); });
  in.Skip(4);
  const bool isSuppressed = ReadIsSuppressed(in);
  in.Pass("f64*10");  // its box
  const bool flag = in.Read<std::uint32_t>() == 0;
  if (in) container.flags.emplace(head.id, MeshFlags{flag, isSuppressed});
  return container;
}
