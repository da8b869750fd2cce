#include "host/kernel/StandInKernel.h"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <limits>
#include <map>
#include <mutex>
#include <sstream>

#include "host/kernel/Part.h"
#include "host/kernel/TransmitData.h"

namespace {

constexpr PsStatus kDone = 0;
constexpr PsStatus kRefused = 1;

// It never changes, so only finding it takes the lock.
struct Received {
  PsTag tag;  // those of its nodes follow
  Part part;
  std::vector<std::string> transmitData;

  PsTag TagOf(NodeIndex index) const { return index == 0 || index >= part.Size() ? 0 : tag + index; }
};

struct Store {
  std::map<PsTag, Received> parts;  // by the tag behind their last
  // Every part brings its own, but they are asked for by name. The first of a name stands for all.
  std::map<std::string, PsTag, std::less<>> definitions;
} store;
std::mutex lock;
std::atomic<std::size_t> outstanding;

std::int32_t FieldType(std::int32_t kind) { return kPsIntegerField - Node::kIntegerField + kind; }

template <class T>
PsStatus HandOut(std::span<const T> values, std::int32_t* count, T** array) {
  *count = static_cast<std::int32_t>(values.size());
  if (!array) return kDone;
  *array = static_cast<T*>(std::malloc(values.size_bytes() + 1));
  if (!*array) return kRefused;
  std::ranges::copy(values, *array);
  ++outstanding;
  return kDone;
}

PsStatus FreeMemory(void* array) {
  std::free(array);
  --outstanding;
  return kDone;
}

// What answer(received, index) says of the entity.
template <class Answer>
PsStatus About(PsTag tag, Answer answer) {
  std::unique_lock guard(lock);
  const auto found = store.parts.upper_bound(tag);
  if (tag == 0 || found == store.parts.end()) return kRefused;
  guard.unlock();
  return answer(found->second, tag - found->second.tag);
}

PsStatus HandOutTags(const Received& from, Part::Indexes indexes, std::int32_t* count, PsTag** tags) {
  for (NodeIndex& index : indexes) index = from.TagOf(index);
  return HandOut<PsTag>(indexes, count, tags);
}

template <Part::Indexes (Part::*List)(NodeIndex) const>
PsStatus AskList(PsTag of, std::int32_t* count, PsTag** tags) {
  return About(of, [&](const Received& it, NodeIndex index) {
    return HandOutTags(it, (it.part.*List)(index), count, tags);
  });
}

template <NodeIndex (Part::*Neighbour)(NodeIndex) const>
PsStatus AskTag(PsTag of, PsTag* tag) {
  return About(of, [&](const Received& it, NodeIndex index) {
    *tag = it.TagOf((it.part.*Neighbour)(index));
    return kDone;
  });
}

template <auto ValueOf, class T>
PsStatus AskValue(PsTag of, T* value) {
  return About(of, [&](const Received& it, NodeIndex index) {
    *value = ValueOf(it.part.At(index));
    return kDone;
  });
}

std::uint32_t IdOf(const Node& entity) { return entity.id; }
bool IsForward(const Node& finOrFace) { return finOrFace.kind == Node::kForward; }

std::int32_t BodyType(const Node& body) {
  if (body.kind == Node::kSolid) return kPsSolid;
  if (body.kind == Node::kSheet) return kPsSheet;
  return body.kind == Node::kWire ? kPsWire : 0;
}

// Transmit data don't tell it: it takes geometry to know the outer loop from the holes.
std::int32_t LoopType(const Node& loop) { return loop.kind != 0 ? loop.kind : kPsUnclearLoop; }

std::uint32_t ClassOf(const Node& entity) {
  return entity.type == Node::Face ? kPsFace : entity.type == Node::Mesh ? kPsMesh : 0;
}

PsStatus AskEdgeVertices(PsTag edge, PsTag ends[2]) {
  return About(edge, [&](const Received& it, NodeIndex index) {
    std::ranges::transform(it.part.EdgeVertices(index), ends, [&](NodeIndex end) { return it.TagOf(end); });
    return kDone;
  });
}

// Nobody reads the senses, but they have to be given back.
PsStatus AskVertexEdges(PsTag vertex, std::int32_t* count, PsTag** edges, void** senses) {
  std::uint8_t* none = nullptr;
  HandOut<std::uint8_t>({}, count, &none);
  *senses = none;
  return AskList<&Part::VertexEdges>(vertex, count, edges);
}

PsStatus AskFaceSurface(PsTag face, PsTag* surface, std::uint8_t* forward) {
  return About(face, [&](const Received& it, NodeIndex index) {
    *surface = it.TagOf(it.part.At(index).surface);
    *forward = IsForward(it.part.At(index));
    return kDone;
  });
}

PsStatus FindAttribDef(const char* name, PsTag* definition) {
  const std::lock_guard guard(lock);
  const auto found = store.definitions.find(std::string_view(name));
  *definition = found == store.definitions.end() ? 0 : found->second;
  return kDone;
}

PsStatus AskAttribDef(PsTag definition, void** name, std::int32_t* kind, std::int32_t* ownerCount,
                      void** owners, std::int32_t* fieldCount, std::int32_t** fieldTypes) {
  return About(definition, [&](const Received& it, NodeIndex index) {
    std::int32_t length = 0;
    char* text = nullptr;
    const std::string called = it.part.Name(index);
    HandOut<char>({called.c_str(), called.size() + 1}, &length, &text);
    *name = text;
    *owners = nullptr;
    *kind = *ownerCount = 0;
    std::vector<std::int32_t> types;
    for (const std::int32_t field : it.part.FieldKinds(index)) types.push_back(FieldType(field));
    return HandOut<std::int32_t>(types, fieldCount, fieldTypes);
  });
}

PsStatus AskEntityAttribs(PsTag entity, PsTag definition, std::int32_t* count, PsTag** attributes) {
  return About(definition, [&](const Received& defining, NodeIndex defined) {
    return About(entity, [&](const Received& it, NodeIndex index) {
      return HandOutTags(it, it.part.Attributes(index, defining.part.Name(defined)), count, attributes);
    });
  });
}

PsStatus AskAttribIntegers(PsTag attribute, std::int32_t field, std::int32_t* count, std::int32_t** values) {
  return About(attribute, [&](const Received& it, NodeIndex index) {
    return HandOut(it.part.Field(index, field, Node::Integers), count, values);
  });
}

PsStatus AskAttribString(PsTag attribute, std::int32_t field, char** text) {
  return About(attribute, [&](const Received& it, NodeIndex index) {
    const std::span letters = it.part.Field(index, field, Node::Text);
    const std::string value(letters.begin(), letters.end());
    std::int32_t length = 0;
    return HandOut<char>({value.c_str(), value.size() + 1}, &length, text);
  });
}

PsStatus Receive(std::string data, PsTag* part) {
  if (data.empty()) return kRefused;
  std::optional<Nodes> nodes = ReadTransmitData(data);
  if (!nodes) nodes = {{Node(), {.type = Node::Body, .kind = Node::kSolid}}, {1}, {}};
  std::vector<std::string> blocks;
  blocks.push_back(std::move(data));
  *part = StandInKernel::Add(std::move(*nodes), std::move(blocks));
  return *part == 0 ? kRefused : kDone;
}

PsStatus ReceiveFile(const char* path, std::int32_t, PsTag* part) {
  std::ostringstream data;
  data << std::ifstream(std::filesystem::path(reinterpret_cast<const char8_t*>(path)), std::ios::binary)
              .rdbuf();
  return Receive(std::move(data).str(), part);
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
  return ReceiveOne(source, schema, &part) == kDone ? AskList<&Part::Bodies>(part, count, bodies) : kRefused;
}

// The data that the body came with, which hold its fellows too. The links of the chain are one array.
PsStatus TransmitToMemory(std::int32_t, const PsTag* body, std::int32_t, std::int32_t, PsChunk* first) {
  return About(*body, [&](const Received& it, NodeIndex) {
    std::vector<PsChunk> chunks;
    for (const std::string& block : it.transmitData) {
      chunks.push_back({nullptr, block.size(), reinterpret_cast<const std::uint8_t*>(block.data())});
    }
    if (chunks.empty()) return kRefused;
    *first = chunks.front();
    std::int32_t more = 0;
    if (chunks.size() > 1) HandOut<PsChunk>(std::span(chunks).subspan(1), &more, &first->next);
    for (std::int32_t i = 1; i < more; ++i) first->next[i - 1].next = first->next + i;
    return kDone;
  });
}

}  // namespace

StandInKernel::~StandInKernel() {
  store = {};
  outstanding = 0;
}

PsFunctionTable StandInKernel::Table() {
  PsFunctionTable table = {};
  table.PsReceiveFileSingle = ReceiveFile;
  table.PsReceiveMemorySingle = ReceiveMemory;
  table.PsReceiveFile = ReceiveBodies<ReceiveFile, const char*>;
  table.PsReceiveMemory = ReceiveBodies<ReceiveMemory, PsChunk*>;
  table.PsTransmitToMemoryAlt = TransmitToMemory;
  table.PsFreeTransmitBuffer = [](PsChunk* first) { return first->next ? FreeMemory(first->next) : kDone; };
  table.PsFreeMemory = FreeMemory;
  table.PsRequired = [] {};
  table.PsDocumentOpened = [](std::int32_t) { return kDone; };

  table.PsAskPartBodies = AskList<&Part::Bodies>;
  table.PsAskBodyType = AskValue<BodyType>;
  table.PsAskBodyFaces = AskList<&Part::BodyFaces>;
  table.PsAskBodyEdges = AskList<&Part::BodyEdges>;
  table.PsAskBodyVertices = AskList<&Part::BodyVertices>;
  table.PsAskFaceLoops = AskList<&Part::FaceLoops>;
  table.PsAskFaceEdges = AskList<&Part::FaceEdges>;
  table.PsAskFaceSurface = AskFaceSurface;
  table.PsAskLoopType = AskValue<LoopType>;
  table.PsAskLoopEdges = AskList<&Part::LoopEdges>;
  table.PsAskLoopUses = AskList<&Part::LoopFins>;
  table.PsAskUseEdge = AskTag<&Part::FinEdge>;
  table.PsAskUseNext = AskTag<&Part::NextFin>;
  table.PsAskUsePrevious = AskTag<&Part::PreviousFin>;
  table.PsAskUseSense = AskValue<IsForward>;
  table.PsAskEdgeFaces = AskList<&Part::EdgeFaces>;
  table.PsAskEdgeFirstUse = AskTag<&Part::FirstFin>;
  table.PsAskEdgeVertices = AskEdgeVertices;
  table.PsAskVertexFaces = AskList<&Part::VertexFaces>;
  table.PsAskVertexEdges = AskVertexEdges;
  table.PsAskEntityClass = AskValue<ClassOf>;
  table.PsAskEntityIdentifier = AskValue<IdOf>;

  table.PsFindAttribDef = FindAttribDef;
  table.PsAskAttribDef = AskAttribDef;
  table.PsAskEntityAttribs = AskEntityAttribs;
  table.PsAskAttribIntegers = AskAttribIntegers;
  table.PsAskAttribString = AskAttribString;
  return table;
}

PsTag StandInKernel::Add(Nodes nodes, std::vector<std::string> transmitData) {
  Part part(std::move(nodes));
  const std::lock_guard guard(lock);
  const PsTag tag = store.parts.empty() ? 1 : store.parts.rbegin()->first;
  if (part.Size() > std::numeric_limits<PsTag>::max() - tag) return 0;
  for (NodeIndex index = 1; index < part.Size(); ++index) {
    if (part.At(index).type == Node::Definition) store.definitions.emplace(part.Name(index), tag + index);
  }
  const auto end = static_cast<PsTag>(tag + part.Size());
  store.parts.emplace(end, Received{tag, std::move(part), std::move(transmitData)});
  return tag;
}

std::size_t StandInKernel::Outstanding() { return outstanding; }
