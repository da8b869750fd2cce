#include "kit/TestKernel.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <map>
#include <mutex>

#include "document/kernel/Kernel.h"
#include "platform/Text.h"

// Whatever a tag stands for.
struct TestKernel::Entity {
  std::int32_t type = 0;
  std::uint32_t code = 0;
  Tags bodies, faces, edges, vertices, loops, uses, attributes;
  PsTag surface = 0, next = 0, previous = 0;
  std::uint8_t forward = 0;
  KernelAttribute attribute;
  std::vector<Buffer> transmitData;
};

namespace {

using Entity = TestKernel::Entity;

constexpr PsStatus kDone = 0;
constexpr PsStatus kRefused = 1;
constexpr std::int32_t kTextField = 5904;

TestKernel* kernel = nullptr;
std::recursive_mutex lock;

Entity& At(PsTag tag) { return *kernel->entities.at(tag - 1); }

PsTag Make(const std::vector<KernelAttribute>& attributes = {}) {
  kernel->entities.push_back(std::make_unique<Entity>());
  const auto tag = static_cast<PsTag>(kernel->entities.size());
  for (const KernelAttribute& attribute : attributes) {
    const PsTag made = Make();
    At(made).attribute = attribute;
    At(tag).attributes.push_back(made);
  }
  return tag;
}

void AddOnce(Tags& tags, PsTag tag) {
  if (std::find(tags.begin(), tags.end(), tag) == tags.end()) tags.push_back(tag);
}

void AddLoop(PsTag body, PsTag face, const KernelBody::Loop& from) {
  const PsTag tag = Make();
  Entity& loop = At(tag);
  loop.type = from.type;
  At(face).loops.push_back(tag);
  for (const int number : from.edges) {
    const PsTag edge = At(body).edges.at(std::abs(number) - 1);
    const PsTag use = Make();
    At(use).edges = {edge};
    At(use).forward = number > 0;
    loop.edges.push_back(edge);
    loop.uses.push_back(use);
    At(edge).uses.push_back(use);
    AddOnce(At(edge).faces, face);
    AddOnce(At(face).edges, edge);
    for (const PsTag vertex : At(edge).vertices) {
      if (vertex != 0) AddOnce(At(vertex).faces, face);
    }
  }
  for (std::size_t i = 0, count = loop.uses.size(); i < count; ++i) {
    At(loop.uses[i]).next = loop.uses[(i + 1) % count];
    At(loop.uses[i]).previous = loop.uses[(i + count - 1) % count];
  }
}

void* NewBlock(const void* data, std::size_t size) {
  void* block = std::malloc(size + 1);
  if (size != 0) std::memcpy(block, data, size);
  kernel->blocks.insert(block);
  return block;
}

template <class T>
PsStatus Give(const std::vector<T>& values, std::int32_t* count, T** array) {
  *count = static_cast<std::int32_t>(values.size());
  if (array) *array = static_cast<T*>(NewBlock(values.data(), values.size() * sizeof(T)));
  return kDone;
}

template <Tags Entity::*Member>
PsStatus AskList(PsTag of, std::int32_t* count, PsTag** tags) {
  const std::lock_guard guard(lock);
  return Give(At(of).*Member, count, tags);
}

template <auto Member, class Out>
PsStatus AskValue(PsTag of, Out* out) {
  const std::lock_guard guard(lock);
  *out = At(of).*Member;
  return kDone;
}

// Definitions are the names that attributes bear, in the order in which they were asked for.
std::vector<std::string> definitions;

PsStatus FindAttribDef(const char* name, PsTag* definition) {
  const std::lock_guard guard(lock);
  const auto bears = [&](const auto& entity) { return entity->attribute.definition == name; };
  *definition = 0;
  if (std::none_of(kernel->entities.begin(), kernel->entities.end(), bears)) return kDone;
  auto found = std::find(definitions.begin(), definitions.end(), name);
  if (found == definitions.end()) found = definitions.insert(found, name);
  *definition = static_cast<PsTag>(found - definitions.begin() + 1);
  return kDone;
}

PsStatus AskAttribDef(PsTag, void** name, std::int32_t* kind, std::int32_t* ownerCount, void** owners,
                      std::int32_t* fieldCount, std::int32_t** fieldTypes) {
  const std::lock_guard guard(lock);
  *name = NewBlock("", 1);
  *owners = NewBlock("", 1);
  *kind = *ownerCount = 1;
  return Give<std::int32_t>({kTextField, kPsIntegerField, kPsIntegerField, kPsIntegerField}, fieldCount,
                            fieldTypes);
}

PsStatus AskEntityAttribs(PsTag entity, PsTag definition, std::int32_t* count, PsTag** attributes) {
  const std::lock_guard guard(lock);
  Tags found;
  for (const PsTag tag : At(entity).attributes) {
    if (At(tag).attribute.definition == definitions.at(definition - 1)) found.push_back(tag);
  }
  return Give(found, count, attributes);
}

PsStatus AskAttribIntegers(PsTag attribute, std::int32_t field, std::int32_t* count, std::int32_t** values) {
  const std::lock_guard guard(lock);
  const auto& fields = At(attribute).attribute.fields;
  return Give(field <= std::ssize(fields) ? fields.at(field - 1) : std::vector<std::int32_t>(), count,
              values);
}

PsStatus AskAttribString(PsTag attribute, std::int32_t, char** text) {
  const std::lock_guard guard(lock);
  const std::string& value = At(attribute).attribute.text;
  *text = static_cast<char*>(NewBlock(value.c_str(), value.size() + 1));
  return kDone;
}

PsStatus AskEdgeVertices(PsTag edge, PsTag ends[2]) {
  const std::lock_guard guard(lock);
  std::copy(At(edge).vertices.begin(), At(edge).vertices.end(), ends);
  return kDone;
}

PsStatus AskEdgeFirstUse(PsTag edge, PsTag* use) {
  const std::lock_guard guard(lock);
  *use = At(edge).uses.empty() ? 0 : At(edge).uses.front();
  return kDone;
}

PsStatus AskUseEdge(PsTag use, PsTag* edge) {
  const std::lock_guard guard(lock);
  *edge = At(use).edges.front();
  return kDone;
}

PsStatus AskFaceSurface(PsTag face, PsTag* surface, std::uint8_t* forward) {
  *forward = 1;
  return AskValue<&Entity::surface>(face, surface);
}

PsStatus AskIdentifier(PsTag entity, std::uint32_t* id) {
  *id = entity;
  return kDone;
}

PsStatus AskVertexEdges(PsTag vertex, std::int32_t* count, PsTag** edges, void** senses) {
  const std::lock_guard guard(lock);
  *senses = NewBlock("", 1);
  return AskList<&Entity::edges>(vertex, count, edges);
}

PsStatus FreeMemory(void* block) {
  const std::lock_guard guard(lock);
  if (kernel->blocks.erase(block) == 0) std::abort();  // not ours, or given back twice
  std::free(block);
  return kDone;
}

PsStatus Receive(TestKernel::Received received, Tags& bodies) {
  const std::lock_guard guard(lock);
  kernel->received.push_back(std::move(received));
  if (kernel->coming.empty()) {
    if (!kernel->unpack) return kRefused;
    kernel->coming.push_back(kernel->unpack(kernel->received.back().data));
  }
  for (const KernelBody& body : kernel->coming.front()) bodies.push_back(kernel->Add(body));
  kernel->coming.erase(kernel->coming.begin());
  return kDone;
}

TestKernel::Received From(const char* path) {
  return {path, ReadWholeFile(Utf8ToWide(path)).value_or(Buffer())};
}

TestKernel::Received From(const PsChunk* chunk) {
  TestKernel::Received received;
  for (; chunk; chunk = chunk->next) {
    received.data.insert(received.data.end(), chunk->data, chunk->data + chunk->size);
  }
  return received;
}

// Parts that are received together are bodies; one that is received alone holds them.
template <class Source>
PsStatus ReceiveParts(Source source, std::int32_t schema, std::int32_t* count, PsTag** parts) {
  Tags bodies;
  if (schema != kPsSchema || Receive(From(source), bodies) != kDone) return kRefused;
  const std::lock_guard guard(lock);
  return Give(bodies, count, parts);
}

template <class Source>
PsStatus ReceivePart(Source source, std::int32_t schema, PsTag* part) {
  Tags bodies;
  if (schema != kPsSchema || Receive(From(source), bodies) != kDone) return kRefused;
  const std::lock_guard guard(lock);
  *part = Make();
  At(*part).bodies = bodies;
  return kDone;
}

// The entries that take options.
template <auto Entry, class Source, class... Out>
PsStatus WithOptions(Source source, std::int32_t schema, std::int32_t options, Out... out) {
  return options == kPsOptions ? Entry(source, schema, out...) : kRefused;
}

PsStatus TransmitToMemory(std::int32_t, const PsTag* body, std::int32_t, std::int32_t, PsChunk* chunks) {
  const std::lock_guard guard(lock);
  const std::vector<Buffer>& data = At(*body).transmitData;
  if (data.empty()) return kRefused;
  *chunks = {};
  for (auto block = data.rbegin(); block != data.rend(); ++block) {
    if (chunks->data) chunks->next = static_cast<PsChunk*>(NewBlock(chunks, sizeof *chunks));
    chunks->size = block->size();
    chunks->data = static_cast<std::uint8_t*>(NewBlock(block->data(), block->size()));
  }
  return kDone;
}

PsStatus TransmitToFile(std::int32_t, const PsTag* body, std::int32_t, std::int32_t, const char* path) {
  const std::lock_guard guard(lock);
  Buffer file;
  for (const Buffer& block : At(*body).transmitData) file.insert(file.end(), block.begin(), block.end());
  const std::u16string name = Utf8ToWide(path);
  const bool isNew = CreateNewFile(name) == Created::Yes &&
                     CreateNewFile(name.substr(0, name.rfind(u'.')) + u".xmm_bin") == Created::Yes;
  return isNew && WriteWholeFile(name, file) ? kDone : kRefused;
}

PsStatus FreeTransmitBuffer(PsChunk* chunks) {
  FreeMemory(const_cast<std::uint8_t*>(chunks->data));
  if (chunks->next) {
    FreeTransmitBuffer(chunks->next);
    FreeMemory(chunks->next);
  }
  return kDone;
}

PsStatus DocumentOpened(std::int32_t what) {
  const std::lock_guard guard(lock);
  if (what == kPsDocumentOpened) ++kernel->opened;
  return kDone;
}

}  // namespace

KernelBody Cube(std::int32_t id) {
  KernelBody cube;
  cube.vertices = 8;
  cube.attributes = {{"ATOM_ID_2001", {{id}}, ""}};
  constexpr int kEdges[][2] = {{1, 2}, {2, 3}, {3, 4}, {4, 1}, {5, 6}, {6, 7},
                               {7, 8}, {8, 5}, {1, 5}, {2, 6}, {3, 7}, {4, 8}};
  for (const auto [start, end] : kEdges) {
    const auto number = static_cast<std::int32_t>(cube.edges.size() + 1);
    cube.edges.push_back({start, end, {{"EDGE_PERM_ID_2001", {{1, id, number, 0}}, ""}}});
  }
  const std::vector<int> loops[] = {{-4, -3, -2, -1}, {5, 6, 7, 8},     {1, 10, -5, -9},
                                    {2, 11, -6, -10}, {3, 12, -7, -11}, {4, 9, -8, -12}};
  for (const std::vector<int>& loop : loops) {
    const auto number = static_cast<std::int32_t>(cube.faces.size() + 1);
    cube.faces.push_back({{{loop}}, 0, {{"FACE_ID_2001", {{1, id, number, 0}}, ""}}});
  }
  return cube;
}

TestKernel::TestKernel() {
  kernel = this;
  Kernel::Register(Table());
}

TestKernel::~TestKernel() {
  Kernel::Register({});
  for (void* block : blocks) std::free(block);
  kernel = nullptr;
}

PsFunctionTable TestKernel::Table() {
  PsFunctionTable table{};
  table.PsAskAttribDef = AskAttribDef;
  table.PsFindAttribDef = FindAttribDef;
  table.PsAskAttribIntegers = AskAttribIntegers;
  table.PsAskBodyEdges = AskList<&Entity::edges>;
  table.PsAskBodyFaces = AskList<&Entity::faces>;
  table.PsAskBodyType = AskValue<&Entity::type>;
  table.PsAskBodyVertices = AskList<&Entity::vertices>;
  table.PsAskEdgeFaces = AskList<&Entity::faces>;
  table.PsAskEdgeFirstUse = AskEdgeFirstUse;
  table.PsAskEdgeVertices = AskEdgeVertices;
  table.PsAskEntityAttribs = AskEntityAttribs;
  table.PsAskEntityClass = AskValue<&Entity::code>;
  table.PsAskEntityIdentifier = AskIdentifier;
  table.PsAskFaceEdges = AskList<&Entity::edges>;
  table.PsAskFaceLoops = AskList<&Entity::loops>;
  table.PsAskFaceSurface = AskFaceSurface;
  table.PsAskUseEdge = AskUseEdge;
  table.PsAskUseNext = AskValue<&Entity::next>;
  table.PsAskUsePrevious = AskValue<&Entity::previous>;
  table.PsAskUseSense = AskValue<&Entity::forward>;
  table.PsAskLoopType = AskValue<&Entity::type>;
  table.PsAskLoopEdges = AskList<&Entity::edges>;
  table.PsAskLoopUses = AskList<&Entity::uses>;
  table.PsFreeTransmitBuffer = FreeTransmitBuffer;
  table.PsFreeMemory = FreeMemory;
  table.PsRequired = [] {};
  table.PsReceiveFile = ReceiveParts<const char*>;
  table.PsReceiveFileEx = WithOptions<ReceiveParts<const char*>>;
  table.PsReceiveMemory = ReceiveParts<PsChunk*>;
  table.PsReceiveMemoryEx = WithOptions<ReceiveParts<PsChunk*>>;
  table.PsTransmitToFile = TransmitToFile;
  table.PsTransmitToMemoryAlt = TransmitToMemory;
  table.PsAskPartBodies = AskList<&Entity::bodies>;
  table.PsReceiveFileSingle = ReceivePart<const char*>;
  table.PsReceiveFileSingleEx = WithOptions<ReceivePart<const char*>>;
  table.PsReceiveMemorySingle = ReceivePart<PsChunk*>;
  table.PsReceiveMemorySingleEx = WithOptions<ReceivePart<PsChunk*>>;
  table.PsAskVertexFaces = AskList<&Entity::faces>;
  table.PsAskVertexEdges = AskVertexEdges;
  table.PsAskAttribString = AskAttribString;
  table.PsDocumentOpened = DocumentOpened;
  return table;
}

PsTag TestKernel::Add(const KernelBody& from) {
  const PsTag body = Make(from.attributes);
  At(body).type = from.type;
  At(body).transmitData = from.transmitData;
  for (int i = 0; i < from.vertices; ++i) At(body).vertices.push_back(Make());
  for (const KernelBody::Edge& edge : from.edges) {
    const PsTag tag = Make(edge.attributes);
    At(body).edges.push_back(tag);
    for (const int end : {edge.start, edge.end}) {
      const PsTag vertex = end == 0 ? 0 : At(body).vertices.at(end - 1);
      At(tag).vertices.push_back(vertex);
      if (vertex != 0) AddOnce(At(vertex).edges, tag);
    }
  }
  std::map<int, PsTag> surfaces;
  for (const KernelBody::Face& face : from.faces) {
    const PsTag tag = Make(face.attributes);
    At(body).faces.push_back(tag);
    At(tag).code = 5004;
    PsTag& surface = surfaces[face.surface];
    if (surface == 0 || face.surface == 0) surface = Make();
    At(surface).code = surfaceClass;
    At(tag).surface = surface;
    for (const KernelBody::Loop& loop : face.loops) AddLoop(body, tag, loop);
  }
  return body;
}
