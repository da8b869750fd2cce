/*
 * Wraps the table of Parasolid functions that the host registers, so that callers get vectors and
 * optionals instead of raw arrays and status codes. Register checks the table and stores it in a
 * variable that the methods here share; until that succeeds the entries are null and calls through
 * Call fail quietly. Call turns a missing entry and a failing one into the same false, and
 * Returned gives arrays back to the kernel once they are copied. Entries beyond the required ones
 * are optional, so callers should ask the Has and Receives methods first.
 */
#include "document/kernel/Kernel.h"

#include <algorithm>

#include "platform/Path.h"

namespace {

PsFunctionTable kernel;
// Register only ever lowers these three. Once a table lacks one of the entries, the flag stays
// false for later tables too.
bool loopCalls = true;
bool useCalls = true;
bool partitionCalls = true;

// False when the host has no such entry, or when it fails.
template <class... Parameters, class... Arguments>
bool Call(PsStatus (*entry)(Parameters...), Arguments... arguments) {
  // Many callers ignore the result and depend on the values they set beforehand, such as a count
  // or tag of 0, to stand for failure.
  return entry && entry(arguments...) == 0;
}

// An array that the kernel returns: given back when it has been read.
template <class T>
class Returned {
 public:
  Returned() = default;
  // Two owners of one pointer would free it twice.
  Returned(const Returned&) = delete;
  ~Returned() {
    if (data_) kernel.PsFreeMemory(data_);
  }

  // For one successful call only: a second array written here would replace the first pointer,
  // which then could not be freed.
  T** Out() { return &data_; }
  const T* Get() const { return data_; }
  std::vector<T> Copy(std::int32_t count) const {
    // A null pointer gives an empty vector whatever the count, and a negative count is taken as 0.
    return data_ ? std::vector<T>(data_, data_ + std::max(count, 0)) : std::vector<T>();
  }

 private:
  T* data_ = nullptr;
};

// Gives 0 when the kernel does not know the name; Attributes takes that as "no attributes" and
// does not ask further.
PsTag FindDefinition(const char* name) {
  PsTag definition = 0;
  Call(kernel.PsFindAttribDef, name, &definition);
  return definition;
}

Tags Attributes(PsTag entity, PsTag definition) {
  std::int32_t count = 0;
  Returned<PsTag> attributes;
  if (definition != 0) Call(kernel.PsAskEntityAttribs, entity, definition, &count, attributes.Out());
  return attributes.Copy(count);
}

std::vector<std::int32_t> FieldTypes(PsTag definition) {
  // The name and owners are of no interest, but the kernel allocates them, so they are received in
  // order to be freed.
  Returned<void> name, owners;
  Returned<std::int32_t> types;
  // Only fieldCount is read afterwards and needs a value for the case of failure.
  std::int32_t kind, ownerCount, fieldCount = 0;
  Call(kernel.PsAskAttribDef, definition, name.Out(), &kind, &ownerCount, owners.Out(), &fieldCount,
       types.Out());
  return types.Copy(fieldCount);
}

// Receives a file by its full name, or by its name without the extension, as some kernels want it.
template <class Receive>
bool ReceiveFile(std::u16string_view path, Receive receive) {
  std::string name = ToNativePath(path);
  if (receive(name.c_str())) return true;
  // The second try cuts at the last dot: "part.x_t" is asked for again as "part". Without a dot
  // there is no second try.
  const std::size_t dot = name.rfind('.');
  return dot != name.npos && receive(name.substr(0, dot).c_str());
}

}  // namespace

READER_RES Kernel::Register(const PsFunctionTable& table) {
  // The entries that the readers cannot do without. For receiving files, either the plain entry or
  // its Ex form is enough.
  const bool complete = table.PsAskAttribDef && table.PsFindAttribDef && table.PsAskAttribIntegers &&
                        table.PsAskBodyEdges && table.PsAskBodyFaces && table.PsAskBodyType &&
                        table.PsAskBodyVertices && table.PsAskEdgeFaces && table.PsAskEdgeVertices &&
                        table.PsAskEntityAttribs && table.PsAskEntityIdentifier && table.PsAskFaceEdges &&
                        table.PsFreeMemory && table.PsRequired && table.PsAskPartBodies &&
                        table.PsAskVertexFaces && (table.PsReceiveFile || table.PsReceiveFileEx) &&
                        (table.PsReceiveFileSingle || table.PsReceiveFileSingleEx);
  // An incomplete table also drops the one registered before, so IsRegistered turns false.
  kernel = complete ? table : PsFunctionTable();
  if (!complete) return READER_RES_PARASOLID_NOT_REGISTERED;

  loopCalls &= table.PsAskEntityClass && table.PsAskFaceLoops && table.PsAskLoopType && table.PsAskLoopEdges;
  useCalls &= table.PsAskEdgeFirstUse && table.PsAskFaceLoops && table.PsAskUseEdge && table.PsAskUseNext &&
              table.PsAskUsePrevious && table.PsAskUseSense && table.PsAskLoopUses && table.PsAskVertexEdges;
  partitionCalls &= table.PsAskEntityClass && table.PsAskFaceSurface && table.PsDocumentOpened;
  return READER_RES_OK;
}

// PsFreeMemory is among the required entries, so its presence shows that a complete table was
// accepted.
bool Kernel::IsRegistered() { return kernel.PsFreeMemory; }
bool Kernel::HasLoopCalls() { return loopCalls; }
bool Kernel::HasUseCalls() { return useCalls; }
bool Kernel::HasPartitionCalls() { return partitionCalls; }

void Kernel::DocumentOpened() { Call(kernel.PsDocumentOpened, kPsDocumentOpened); }

bool Kernel::ReceivesPartsFromMemory() { return kernel.PsReceiveMemory || kernel.PsReceiveMemoryEx; }
bool Kernel::ReceivesPartFromMemory() {
  return kernel.PsReceiveMemorySingle || kernel.PsReceiveMemorySingleEx;
}

std::optional<Tags> Kernel::ReceiveParts(std::u16string_view path) {
  std::int32_t count = 0;
  Returned<PsTag> parts;
  const bool received = ReceiveFile(path, [&](const char* name) {
    return kernel.PsReceiveFile
               ? Call(kernel.PsReceiveFile, name, kPsSchema, &count, parts.Out())
               : Call(kernel.PsReceiveFileEx, name, kPsSchema, kPsOptions, &count, parts.Out());
  });
  // Nothing means that the kernel failed; an empty list means that it succeeded and found no
  // parts.
  if (!received) return {};
  return parts.Copy(count);
}

std::optional<Tags> Kernel::ReceiveParts(Bytes data) {
  // The chunk points at the caller's bytes without copying them, so they must last through the
  // call. It has no successor.
  PsChunk chunk{nullptr, data.size(), data.data()};
  std::int32_t count = 0;
  Returned<PsTag> parts;
  const bool received =
      kernel.PsReceiveMemory
          ? Call(kernel.PsReceiveMemory, &chunk, kPsSchema, &count, parts.Out())
          : Call(kernel.PsReceiveMemoryEx, &chunk, kPsSchema, kPsOptions, &count, parts.Out());
  if (!received) return {};
  return parts.Copy(count);
}

std::optional<PsTag> Kernel::ReceivePart(std::u16string_view path) {
  PsTag part = 0;
  const bool received = ReceiveFile(path, [&](const char* name) {
    // Prefers the plain entry and passes options only to the Ex form. Register has made sure that
    // one of the two exists.
    return kernel.PsReceiveFileSingle
               ? Call(kernel.PsReceiveFileSingle, name, kPsSchema, &part)
               : Call(kernel.PsReceiveFileSingleEx, name, kPsSchema, kPsOptions, &part);
  });
  return received ? std::optional(part) : std::nullopt;
}

std::optional<PsTag> Kernel::ReceivePart(Bytes data) {
  PsChunk chunk{nullptr, data.size(), data.data()};
  PsTag part = 0;
  const bool received = kernel.PsReceiveMemorySingle
                            ? Call(kernel.PsReceiveMemorySingle, &chunk, kPsSchema, &part)
                            : Call(kernel.PsReceiveMemorySingleEx, &chunk, kPsSchema, kPsOptions, &part);
  return received ? std::optional(part) : std::nullopt;
}

READER_RES Kernel::TransmitBody(PsTag body, std::vector<Buffer>& chunks) {
  // A missing entry gets a code of its own, apart from READER_RES_FAILED for a call that the
  // kernel refused.
  if (!kernel.PsTransmitToMemoryAlt) return READER_RES_PARASOLID_FAILED;
  PsChunk first{};
  if (!Call(kernel.PsTransmitToMemoryAlt, 1, &body, kPsSchema, 0, &first)) return READER_RES_FAILED;
  // Cleared only after success, so a failure leaves the caller's chunks as they were.
  chunks.clear();
  // The first chunk lies on the stack and the others hang on it through next. All are copied
  // before the kernel is told to free them.
  for (const PsChunk* chunk = &first; chunk; chunk = chunk->next) {
    Buffer& copy = chunks.emplace_back(chunk->size);
    std::copy_n(chunk->data, chunk->size, copy.begin());
  }
  Call(kernel.PsFreeTransmitBuffer, &first);
  return READER_RES_OK;
}

READER_RES Kernel::TransmitBody(PsTag body, std::u16string_view path) {
  if (!kernel.PsTransmitToFile) return READER_RES_PARASOLID_FAILED;
  const std::string name = ToNativePath(path);
  return Call(kernel.PsTransmitToFile, 1, &body, kPsSchema, 0, name.c_str()) ? READER_RES_OK
                                                                             : READER_RES_FAILED;
}

// The entry is optional and counted by HasUseCalls; without it the list is empty, just as for a
// vertex without edges.
Tags Kernel::VertexEdges(PsTag vertex) {
  std::int32_t count = 0;
  Returned<PsTag> edges;
  Returned<void> senses;
  Call(kernel.PsAskVertexEdges, vertex, &count, edges.Out(), senses.Out());
  return edges.Copy(count);
}

PsTag Kernel::FaceSurface(PsTag face) {
  PsTag surface = 0;
  // Demanded by the call but not used, so it needs no starting value.
  std::uint8_t forward;
  Call(kernel.PsAskFaceSurface, face, &surface, &forward);
  return surface;
}

Kernel::Ends Kernel::EdgeVertices(PsTag edge) {
  // Zeros stay in place when the call fails.
  PsTag ends[2] = {};
  Call(kernel.PsAskEdgeVertices, edge, ends);
  return {ends[0], ends[1]};
}

std::vector<Kernel::IntegerFields> Kernel::IntegerAttributes(PsTag entity, const char* definition) {
  const PsTag tag = FindDefinition(definition);
  const Tags attributes = Attributes(entity, tag);
  // Also covers an unknown definition, so FieldTypes is not asked about the tag 0.
  if (attributes.empty()) return {};
  const std::vector<std::int32_t> types = FieldTypes(tag);
  std::vector<IntegerFields> result;
  for (const PsTag attribute : attributes) {
    IntegerFields& fields = result.emplace_back();
    for (std::int32_t field = 0; field < std::ssize(types); ++field) {
      // Fields of other types leave no gap: if fields 0 and 2 are integers and field 1 is not, the
      // results stand at 0 and 1.
      if (types[field] != kPsIntegerField) continue;
      std::int32_t count = 0;
      Returned<std::int32_t> values;
      Call(kernel.PsAskAttribIntegers, attribute, field, &count, values.Out());
      // A failed call adds an empty list, so the fields after it keep their places.
      fields.push_back(values.Copy(count));
    }
  }
  return result;
}

std::optional<std::string> Kernel::TextAttribute(PsTag entity, const char* definition) {
  const Tags attributes = Attributes(entity, FindDefinition(definition));
  Returned<char> text;
  // Takes the first attribute and its field 0 only.
  if (!attributes.empty()) Call(kernel.PsAskAttribString, attributes.front(), 0, text.Out());
  // The string is copied before text goes out of scope and frees the kernel's memory.
  return text.Get() ? std::optional<std::string>(text.Get()) : std::nullopt;
}

// A reference to the shared table itself, so a later Register changes what its holder sees.
const PsFunctionTable& Kernel::Table() { return kernel; }

// Serves the queries of one shape, an entity in and a counted array of tags out. The caller names
// the entry by a pointer to member, and a missing or failing one gives an empty list.
Tags Kernel::List(PsFunctionTable::List PsFunctionTable::*entry, PsTag of) {
  std::int32_t count = 0;
  Returned<PsTag> tags;
  Call(kernel.*entry, of, &count, tags.Out());
  return tags.Copy(count);
}
