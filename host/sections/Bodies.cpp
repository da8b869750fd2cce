#include "host/sections/Bodies.h"

#include "api/Topology.h"
#include "host/sections/Appearance.h"
#include "host/sections/Components.h"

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

// Null for a face that looks as its body does.
Json ReadFaceColours(IBody& body) {
  Json colours = Json::array();
  IFace* face = nullptr;
  for (std::int32_t i = 0; body.GetFace(i, &face) == READER_RES_OK; ++i) {
    colours.push_back(ColourOf([&](IAppearance** appearance) { return face->GetAppearance(appearance); }));
  }
  return colours;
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

IPartDoc* PartOf(const Document& document) {
  std::uint32_t type = 9;
  document.model->GetDocumentType(&type);
  return type == 0 ? static_cast<IPartDoc*>(document.model) : nullptr;
}

Json ReadBodies(const Document& document) {
  IPartDoc* part = PartOf(document);
  IAssemblyDoc* assembly = AssemblyOf(document);
  std::uint32_t count = 0;
  if (assembly) assembly->GetBodyCount(&count);
  if ((!part || part->GetBodyCount(&count) != READER_RES_OK) && count == 0) return nullptr;
  Json bodies = Json::array();
  for (std::uint32_t i = 0; i < count; ++i) {
    IBody* body = nullptr;
    const auto index = static_cast<std::int32_t>(i);
    part ? part->GetBody(index, &body) : assembly->GetBody(index, &body);
    Json& it = bodies.emplace_back(Json::object());
    Add(it, "name", Text([&](WideChar** name) { return body->GetName(name); }));
    Add(it, "type", Number<std::uint32_t>([&](std::uint32_t* type) { return body->GetBodyType(type); }));
    Add(it, "faces", Number<std::uint32_t>([&](std::uint32_t* n) { return body->GetFaceCount(n); }));
    Add(it, "edges", Number<std::uint32_t>([&](std::uint32_t* n) { return body->GetEdgeCount(n); }));
    Add(it, "vertices", Number<std::uint32_t>([&](std::uint32_t* n) { return body->GetVertexCount(n); }));
    Add(it, "hidden", Number<std::uint8_t>([&](std::uint8_t* hidden) { return body->IsHidden(hidden); }));
    Add(it, "colour", ColourOf([&](IAppearance** appearance) { return body->GetAppearance(appearance); }));
    IMaterialProperty* material = nullptr;
    body->GetMaterialProperty(&material);
    Add(it, "material", DescribeMaterial(material));
    if (document.withBulk) it["faceColours"] = ReadFaceColours(*body);
    it["bytes"] = SizeOf(*body);
  }
  return bodies;
}

std::vector<std::string> TellBodies(const Json& bodies) {
  std::vector<std::string> lines;
  for (const Json& it : bodies) {
    const int faces = it.value("faces", 0);
    lines.push_back(it.value("name", "a body") + ", " + Explain(it["type"]));
    if (faces != 0) lines.back() += ", " + std::to_string(faces) + (faces == 1 ? " face" : " faces");
  }
  return lines;
}

Json ReadPartition(const Document& document) {
  IPartDoc* part = PartOf(document);
  std::uint32_t size = 0;
  std::uint8_t* bytes = nullptr;
  if (!part || part->GetPartitionTransmitData(&size, &bytes) != READER_RES_OK) return nullptr;
  reader.DeleteMemory(bytes);
  return size;
}

std::vector<std::string> TellPartition(const Json& bytes) { return {bytes.dump() + " bytes"}; }
