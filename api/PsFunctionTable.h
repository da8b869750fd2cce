#pragma once

#include <cstdint>

// The entry points of the host's geometric kernel that the library may call.
//
// Parts, bodies, faces, edges, vertices, loops, uses (an edge as one loop walks along it), attributes and
// their definitions are tags. Every entry returns 0 for success. The arrays that it returns belong to the
// kernel and are given back through PsFreeMemory.
using PsTag = std::uint32_t;
using PsStatus = std::int32_t;

// Transmit data in memory: a chain of blocks.
struct PsChunk {
  PsChunk* next;  // null for the last
  std::uint64_t size;
  const std::uint8_t* data;
};

// What the library passes for `schema`, and for `options` to the entries that take it.
constexpr std::int32_t kPsSchema = 18222;
constexpr std::int32_t kPsOptions = 25101;
constexpr std::int32_t kPsDocumentOpened = 25831;

// What the library tells apart in the answers: a type of fields, types of bodies and of loops, classes.
constexpr std::int32_t kPsIntegerField = 5901;
constexpr std::int32_t kPsSolid = 5601, kPsSheet = 5602, kPsWire = 5604;
constexpr std::int32_t kPsInnerLoops[] = {5413, 5415, 5417}, kPsUnclearLoop = 5419;
constexpr std::uint32_t kPsFace = 5004, kPsMesh = 100001;

// 68 slots. Those without a remark are required; of the two entries named in "or", one is. Slots that are
// not used may hold anything.
//
// A group that lacks an entry stays off for the life of the process. A gives the neighbours of faces, A and B
// those of edges and vertices and the entities that mates, annotations and selections refer to (else -1013).
// C gives the bodies that come with meshes, above version 10000 (else -1037).
// Data that a host can't receive from memory are written to a temporary file. When the kernel refuses its
// path, it is offered once more without the extension.
struct PsFunctionTable {
  using List = PsStatus (*)(PsTag of, std::int32_t* count, PsTag** tags);
  using Unused = void*;

  PsStatus (*PsAskAttribDef)(PsTag definition, void** name, std::int32_t* kind, std::int32_t* ownerCount,
                             void** owners, std::int32_t* fieldCount, std::int32_t** fieldTypes);
  Unused slot1;
  PsStatus (*PsFindAttribDef)(const char* name, PsTag* definition);  // 0 when there is none
  Unused slot3;
  PsStatus (*PsAskAttribIntegers)(PsTag attribute, std::int32_t field, std::int32_t* count,
                                  std::int32_t** values);
  Unused slot5[5];
  List PsAskBodyEdges;  // 10
  List PsAskBodyFaces;
  PsStatus (*PsAskBodyType)(PsTag body, std::int32_t* type);
  List PsAskBodyVertices;
  Unused slot14;
  List PsAskEdgeFaces;
  PsStatus (*PsAskEdgeFirstUse)(PsTag edge, PsTag* use);  // group B
  Unused slot17;
  PsStatus (*PsAskEdgeVertices)(PsTag edge, PsTag startAndEnd[2]);
  PsStatus (*PsAskEntityAttribs)(PsTag entity, PsTag definition, std::int32_t* count, PsTag** attributes);
  PsStatus (*PsAskEntityClass)(PsTag entity, std::uint32_t* code);  // 20; groups A and C
  PsStatus (*PsAskEntityIdentifier)(PsTag entity, std::uint32_t* id);
  Unused slot22;
  List PsAskFaceEdges;
  List PsAskFaceLoops;                                                              // groups A and B
  PsStatus (*PsAskFaceSurface)(PsTag face, PsTag* surface, std::uint8_t* forward);  // group C
  PsStatus (*PsAskUseEdge)(PsTag use, PsTag* edge);                                 // group B
  PsStatus (*PsAskUseNext)(PsTag use, PsTag* next);                                 // group B
  PsStatus (*PsAskUsePrevious)(PsTag use, PsTag* previous);                         // group B
  PsStatus (*PsAskUseSense)(PsTag use, std::uint8_t* forward);                      // group B
  Unused slot30[2];
  PsStatus (*PsAskLoopType)(PsTag loop, std::int32_t* type);  // group A
  List PsAskLoopEdges;                                        // group A
  List PsAskLoopUses;                                         // group B
  PsStatus (*PsFreeTransmitBuffer)(PsChunk* chunks);          // 35; optional
  PsStatus (*PsFreeMemory)(void* array);
  Unused slot37;
  void (*PsRequired)();  // required, but never called
  Unused slot39[2];
  // 41 or 42
  PsStatus (*PsReceiveFile)(const char* utf8Path, std::int32_t schema, std::int32_t* count, PsTag** parts);
  PsStatus (*PsReceiveFileEx)(const char* utf8Path, std::int32_t schema, std::int32_t options,
                              std::int32_t* count, PsTag** parts);
  // optional
  PsStatus (*PsReceiveMemory)(PsChunk* data, std::int32_t schema, std::int32_t* count, PsTag** parts);
  PsStatus (*PsReceiveMemoryEx)(PsChunk* data, std::int32_t schema, std::int32_t options, std::int32_t* count,
                                PsTag** parts);
  // 45 and 46, optional. The file is not there yet; the kernel writes it and its companion, ".xmm_bin". In
  // memory it fills the first chunk, which is the library's, and appends its own.
  PsStatus (*PsTransmitToFile)(std::int32_t count, const PsTag* entities, std::int32_t schema,
                               std::int32_t zero, const char* utf8Path);
  PsStatus (*PsTransmitToMemoryAlt)(std::int32_t count, const PsTag* entities, std::int32_t schema,
                                    std::int32_t zero, PsChunk* chunks);
  List PsAskPartBodies;
  // 48 or 49
  PsStatus (*PsReceiveFileSingle)(const char* utf8Path, std::int32_t schema, PsTag* part);
  PsStatus (*PsReceiveFileSingleEx)(const char* utf8Path, std::int32_t schema, std::int32_t options,
                                    PsTag* part);
  // 50 and 51, optional
  PsStatus (*PsReceiveMemorySingle)(PsChunk* data, std::int32_t schema, PsTag* part);
  PsStatus (*PsReceiveMemorySingleEx)(PsChunk* data, std::int32_t schema, std::int32_t options, PsTag* part);
  Unused slot52;
  List PsAskVertexFaces;
  PsStatus (*PsAskVertexEdges)(PsTag vertex, std::int32_t* count, PsTag** edges, void** senses);  // group B
  Unused slot55;
  PsStatus (*PsAskAttribString)(PsTag attribute, std::int32_t field, char** text);  // optional
  Unused slot57[9];
  PsStatus (*PsDocumentOpened)(std::int32_t what);  // 66; group C
  Unused slot67;
};
static_assert(sizeof(PsFunctionTable) == 68 * sizeof(void*));
