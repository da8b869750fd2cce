#include "host/Kernel.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

#include "host/TransmitData.h"

namespace {

constexpr PsStatus kDone = 0;
constexpr PsStatus kRefused = 1;
constexpr PsTag kAtomId = 1;  // the only definition of attributes

// What was received at one time. The tag of a body is that of its part, and its number in the lower half.
struct Part {
  std::string data;
  std::vector<TransmittedBody> bodies;
};
std::vector<Part> parts;

const Part& PartOf(PsTag tag) { return parts[(tag >> 16) - 1]; }
const TransmittedBody& BodyOf(PsTag tag) { return PartOf(tag).bodies[(tag & 0xFFFF) - 1]; }

template <class T>
PsStatus HandOut(const std::vector<T>& values, std::int32_t* count, T** array) {
  *count = static_cast<std::int32_t>(values.size());
  if (array) {
    *array = static_cast<T*>(std::malloc(values.size() * sizeof(T) + 1));
    std::copy(values.begin(), values.end(), *array);
  }
  return kDone;
}

PsStatus AskPartBodies(PsTag part, std::int32_t* count, PsTag** bodies) {
  std::vector<PsTag> tags(PartOf(part).bodies.size());
  for (PsTag& tag : tags) tag = ++part;
  return HandOut(tags, count, bodies);
}

// A file begins with a text header, data in memory with the kernel's own mark.
PsStatus Receive(std::string data, PsTag* part) {
  if (!data.starts_with("**") && !data.starts_with("PS")) return kRefused;
  std::vector<TransmittedBody> bodies = FindBodies(data);
  parts.push_back({std::move(data), std::move(bodies)});
  *part = static_cast<PsTag>(parts.size()) << 16;
  return kDone;
}

PsStatus ReceiveFile(const char* path, std::int32_t, PsTag* part) {
  std::ifstream file(std::filesystem::path(reinterpret_cast<const char8_t*>(path)), std::ios::binary);
  return Receive({std::istreambuf_iterator<char>(file), {}}, part);
}

PsStatus ReceiveMemory(PsChunk* chunk, std::int32_t, PsTag* part) {
  std::string data;
  for (; chunk; chunk = chunk->next) data.append(reinterpret_cast<const char*>(chunk->data), chunk->size);
  return Receive(std::move(data), part);
}

// Parts that are received together are bodies.
template <auto ReceiveOne, class Source>
PsStatus ReceiveBodies(Source source, std::int32_t schema, std::int32_t* count, PsTag** bodies) {
  PsTag part = 0;
  return ReceiveOne(source, schema, &part) == kDone ? AskPartBodies(part, count, bodies) : kRefused;
}

// The data that the body came with.
PsStatus TransmitToMemory(std::int32_t, const PsTag* body, std::int32_t, std::int32_t, PsChunk* chunk) {
  const std::string& data = PartOf(*body).data;
  *chunk = {nullptr, data.size(), reinterpret_cast<const std::uint8_t*>(data.data())};
  return kDone;
}

PsStatus NoTags(PsTag, std::int32_t* count, PsTag** tags) { return HandOut<PsTag>({}, count, tags); }

template <class... Arguments>
PsStatus Refuse(Arguments...) {
  return kRefused;
}

}  // namespace

PsFunctionTable SmallKernel() {
  parts.clear();
  PsFunctionTable table = {};
  table.PsReceiveFileSingle = ReceiveFile;
  table.PsReceiveMemorySingle = ReceiveMemory;
  table.PsReceiveFile = ReceiveBodies<ReceiveFile, const char*>;
  table.PsReceiveMemory = ReceiveBodies<ReceiveMemory, PsChunk*>;
  table.PsTransmitToMemoryAlt = TransmitToMemory;
  table.PsFreeTransmitBuffer = [](PsChunk*) { return kDone; };
  table.PsFreeMemory = [](void* array) {
    std::free(array);
    return kDone;
  };
  table.PsAskPartBodies = AskPartBodies;
  table.PsAskBodyType = [](PsTag body, std::int32_t* type) {
    const TransmittedBody::Kind kind = BodyOf(body).kind;
    *type = kind == TransmittedBody::Solid ? 5601 : kind == TransmittedBody::Sheet ? 5602 : 5604;
    return kDone;
  };

  // The only attribute of a body has the body's tag.
  table.PsFindAttribDef = [](const char* name, PsTag* definition) {
    *definition = std::string_view(name) == "ATOM_ID_2001" ? kAtomId : 0;
    return kDone;
  };
  table.PsAskAttribDef = [](PsTag, void**, std::int32_t*, std::int32_t*, void**, std::int32_t* fieldCount,
                            std::int32_t** fieldTypes) {
    return HandOut<std::int32_t>({kPsIntegerField}, fieldCount, fieldTypes);
  };
  table.PsAskEntityAttribs = [](PsTag body, PsTag, std::int32_t* count, PsTag** attributes) {
    return HandOut(BodyOf(body).atomId == 0 ? std::vector<PsTag>() : std::vector{body}, count, attributes);
  };
  table.PsAskAttribIntegers = [](PsTag body, std::int32_t, std::int32_t* count, std::int32_t** values) {
    return HandOut(std::vector{BodyOf(body).atomId}, count, values);
  };

  table.PsAskBodyFaces = table.PsAskBodyEdges = table.PsAskBodyVertices = NoTags;
  table.PsAskFaceEdges = table.PsAskEdgeFaces = table.PsAskVertexFaces = NoTags;
  table.PsRequired = [] {};
  // There are no entities that these could be asked about.
  table.PsAskEdgeVertices = Refuse;
  table.PsAskEntityClass = Refuse;
  table.PsAskEntityIdentifier = Refuse;
  table.PsAskFaceSurface = Refuse;
  table.PsDocumentOpened = Refuse;
  return table;
}
