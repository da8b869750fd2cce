#include "host/sections/Bodies.h"

#include "api/Topology.h"
#include "host/sections/Appearance.h"

namespace {

std::size_t SizeOf(IBody& body) {
  std::int32_t count = 0;
  std::uint32_t* sizes = nullptr;
  std::uint8_t** blocks = nullptr;
  std::uint32_t companionSize = 0;
  std::uint8_t* companion = nullptr;
  body.GetTransmitData(&count, &sizes, &blocks, &companionSize, &companion);
  std::size_t size = companionSize;
  for (std::int32_t i = 0; i < count; ++i) {
    size += sizes[i];
    reader.DeleteMemory(blocks[i]);
  }
  for (void* block : {static_cast<void*>(sizes), static_cast<void*>(blocks), static_cast<void*>(companion)}) {
    reader.DeleteMemory(block);
  }
  return size;
}

Json DescribeBody(IBody& body, bool withBulk) {
  Json it = Json::object();
  Add(it, "name", Get(body, &IBody::GetName));
  Add(it, "type", Get(body, &IBody::GetBodyType));
  Add(it, "faces", Get(body, &IBody::GetFaceCount));
  Add(it, "edges", Get(body, &IBody::GetEdgeCount));
  Add(it, "vertices", Get(body, &IBody::GetVertexCount));
  Add(it, "hidden", Get(body, &IBody::IsHidden));
  Add(it, "colour", ColourOf(body));
  Add(it, "material", DescribeMaterial(Ask(body, &IBody::GetMaterialProperty)));
  // Null for a face that looks as its body does.
  if (withBulk) it["faceColours"] = List(body, &IBody::GetFaceCount, &IBody::GetFace, ColourOf<IFace>);
  it["bytes"] = SizeOf(body);
  return it;
}

const char* Explain(int bodyType) {
  switch (bodyType) {
    case 1:
    case 5:
      return "solid";
    case 2:
    case 6:
      return "surface";
    default:
      return "curve";
  }
}

}  // namespace

Json ReadBodies(const Document& document) {
  const auto describe = [&](IBody& body) { return DescribeBody(body, document.withBulk); };
  if (document.part) return List(*document.part, &IPartDoc::GetBodyCount, &IPartDoc::GetBody, describe);
  if (!document.assembly) return nullptr;
  return UnlessEmpty(List(*document.assembly, &IAssemblyDoc::GetBodyCount, &IAssemblyDoc::GetBody, describe));
}

Lines TellBodies(const Json& bodies) {
  Lines lines;
  for (const Json& it : bodies) {
    const int faces = it.value("faces", 0);
    lines.push_back(it.value("name", "a body") + ", " + Explain(it["type"]));
    if (faces != 0) lines.back() += ", " + std::to_string(faces) + (faces == 1 ? " face" : " faces");
  }
  return lines;
}

Json ReadPartition(const Document& document) {
  IPartDoc* part = document.part;
  std::uint32_t size = 0;
  std::uint8_t* bytes = nullptr;
  if (!part || part->GetPartitionTransmitData(&size, &bytes) != READER_RES_OK) return nullptr;
  reader.DeleteMemory(bytes);
  return size;
}

Lines TellPartition(const Json& bytes) { return {bytes.dump() + " bytes"}; }
