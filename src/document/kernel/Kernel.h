#pragma once

#include <optional>
#include <string>
#include <vector>

#include "api/PsFunctionTable.h"
#include "api/ReaderResult.h"
#include "platform/File.h"

using Tags = std::vector<PsTag>;

// The host's geometric kernel. The host registers it before it opens documents; from then on it is only
// read. Every array that it returns is copied and given back within the call. A call that fails, or whose
// entry the host left out, answers with nothing.
class Kernel {
 public:
  // Refuses a table that lacks a required entry, and then keeps none.
  static READER_RES Register(const PsFunctionTable& table);
  static bool IsRegistered();

  // The optional groups. One that was missing once stays off, whatever is registered later.
  static bool HasLoopCalls();       // A: the loops of faces
  static bool HasUseCalls();        // B: the walk around edges and vertices
  static bool HasPartitionCalls();  // C

  static void DocumentOpened();

  // Parts out of transmit data, in a file or in memory; nothing when the kernel refuses it. The entries for
  // one part and those for several are different ones, and a host may have either in memory.
  static bool ReceivesPartsFromMemory();
  static bool ReceivesPartFromMemory();
  static std::optional<Tags> ReceiveParts(std::u16string_view path);
  static std::optional<Tags> ReceiveParts(Bytes data);
  static std::optional<PsTag> ReceivePart(std::u16string_view path);
  static std::optional<PsTag> ReceivePart(Bytes data);

  // -1013 without the entry, -1 when it fails.
  static READER_RES TransmitBody(PsTag body, std::vector<Buffer>& chunks);
  static READER_RES TransmitBody(PsTag body, std::u16string_view path);

  static Tags PartBodies(PsTag part) { return List(&PsFunctionTable::PsAskPartBodies, part); }
  static Tags BodyFaces(PsTag body) { return List(&PsFunctionTable::PsAskBodyFaces, body); }
  static Tags BodyEdges(PsTag body) { return List(&PsFunctionTable::PsAskBodyEdges, body); }
  static Tags BodyVertices(PsTag body) { return List(&PsFunctionTable::PsAskBodyVertices, body); }
  static Tags FaceEdges(PsTag face) { return List(&PsFunctionTable::PsAskFaceEdges, face); }
  static Tags FaceLoops(PsTag face) { return List(&PsFunctionTable::PsAskFaceLoops, face); }
  static Tags LoopEdges(PsTag loop) { return List(&PsFunctionTable::PsAskLoopEdges, loop); }
  static Tags LoopUses(PsTag loop) { return List(&PsFunctionTable::PsAskLoopUses, loop); }
  static Tags EdgeFaces(PsTag edge) { return List(&PsFunctionTable::PsAskEdgeFaces, edge); }
  static Tags VertexFaces(PsTag vertex) { return List(&PsFunctionTable::PsAskVertexFaces, vertex); }
  static Tags VertexEdges(PsTag vertex);

  static std::int32_t BodyType(PsTag body) { return Value(&PsFunctionTable::PsAskBodyType, body); }
  static std::int32_t LoopType(PsTag loop) { return Value(&PsFunctionTable::PsAskLoopType, loop, -1); }
  static std::uint32_t Class(PsTag entity) { return Value(&PsFunctionTable::PsAskEntityClass, entity); }
  static std::uint32_t Identifier(PsTag entity) {
    return Value(&PsFunctionTable::PsAskEntityIdentifier, entity);
  }
  static PsTag FaceSurface(PsTag face);
  struct Ends {
    PsTag start = 0;
    PsTag end = 0;
  };
  static Ends EdgeVertices(PsTag edge);
  static PsTag FirstUse(PsTag edge) { return Value(&PsFunctionTable::PsAskEdgeFirstUse, edge); }
  static PsTag UseEdge(PsTag use) { return Value(&PsFunctionTable::PsAskUseEdge, use); }
  static PsTag NextUse(PsTag use) { return Value(&PsFunctionTable::PsAskUseNext, use); }
  static PsTag PreviousUse(PsTag use) { return Value(&PsFunctionTable::PsAskUsePrevious, use); }
  static bool IsForward(PsTag use) { return Value(&PsFunctionTable::PsAskUseSense, use); }

  // What documents write on their entities: attributes of a named definition. The values of the integer
  // fields, for each attribute in the kernel's order.
  using IntegerFields = std::vector<std::vector<std::int32_t>>;
  static std::vector<IntegerFields> IntegerAttributes(PsTag entity, const char* definition);
  static std::optional<std::string> TextAttribute(PsTag entity, const char* definition);

 private:
  static const PsFunctionTable& Table();
  static Tags List(PsFunctionTable::List PsFunctionTable::*entry, PsTag of);

  template <class T>
  static T Value(PsStatus (*PsFunctionTable::*entry)(PsTag, T*), PsTag of, T preset = 0) {
    const auto ask = Table().*entry;
    if (ask) ask(of, &preset);
    return preset;
  }
};
