#include "host/Kernel.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string_view>

namespace {

constexpr PsStatus kDone = 0;
constexpr PsStatus kRefused = 1;
constexpr PsTag kPart = 1;
constexpr PsTag kBody = 2;
constexpr std::int32_t kSolid = 5601;

// A file begins with a text header, data in memory with the kernel's own mark.
PsStatus Receive(std::string_view beginning, PsTag* part) {
  *part = kPart;
  return beginning == "**" || beginning == "PS" ? kDone : kRefused;
}

PsStatus ReceiveFile(const char* path, std::int32_t, PsTag* part) {
  char beginning[2] = {};
  std::ifstream file(std::filesystem::path(reinterpret_cast<const char8_t*>(path)), std::ios::binary);
  file.read(beginning, sizeof(beginning));
  return Receive({beginning, sizeof(beginning)}, part);
}

PsStatus ReceiveMemory(PsChunk* data, std::int32_t, PsTag* part) {
  return data->size < 2 ? kRefused : Receive({reinterpret_cast<const char*>(data->data), 2}, part);
}

PsStatus HandOut(PsTag tag, std::int32_t* count, PsTag** tags) {
  *count = 1;
  *tags = static_cast<PsTag*>(std::malloc(sizeof(PsTag)));
  **tags = tag;
  return kDone;
}

PsStatus NoTags(PsTag, std::int32_t* count, PsTag** tags) {
  *count = 0;
  if (tags) *tags = nullptr;
  return kDone;
}

template <class... Arguments>
PsStatus Refuse(Arguments...) {
  return kRefused;
}

}  // namespace

PsFunctionTable SmallKernel() {
  PsFunctionTable table = {};
  table.PsReceiveFileSingle = ReceiveFile;
  table.PsReceiveMemorySingle = ReceiveMemory;
  table.PsReceiveFile = [](const char* path, std::int32_t schema, std::int32_t* count, PsTag** parts) {
    PsTag part;
    return ReceiveFile(path, schema, &part) == kDone ? HandOut(part, count, parts) : kRefused;
  };
  table.PsReceiveMemory = [](PsChunk* data, std::int32_t schema, std::int32_t* count, PsTag** parts) {
    PsTag part;
    return ReceiveMemory(data, schema, &part) == kDone ? HandOut(part, count, parts) : kRefused;
  };
  table.PsFreeMemory = [](void* array) {
    std::free(array);
    return kDone;
  };
  table.PsAskPartBodies = [](PsTag, std::int32_t* count, PsTag** bodies) {
    return HandOut(kBody, count, bodies);
  };
  table.PsAskBodyType = [](PsTag, std::int32_t* type) {
    *type = kSolid;
    return kDone;
  };
  table.PsFindAttribDef = [](const char*, PsTag* definition) {
    *definition = 0;
    return kDone;
  };
  table.PsAskBodyFaces = table.PsAskBodyEdges = table.PsAskBodyVertices = NoTags;
  table.PsAskFaceEdges = table.PsAskEdgeFaces = table.PsAskVertexFaces = NoTags;
  table.PsAskEntityAttribs = [](PsTag entity, PsTag, std::int32_t* count, PsTag** attributes) {
    return NoTags(entity, count, attributes);
  };
  table.PsRequired = [] {};
  // There are no entities that these could be asked about.
  table.PsAskAttribDef = Refuse;
  table.PsAskAttribIntegers = Refuse;
  table.PsAskEdgeVertices = Refuse;
  table.PsAskEntityClass = Refuse;
  table.PsAskEntityIdentifier = Refuse;
  table.PsAskFaceSurface = Refuse;
  table.PsDocumentOpened = Refuse;
  return table;
}
