/*
 * Plays the modelling kernel for tests. NodeWriter turns described bodies into linked nodes, and
 * StandInKernel keeps them as a part and answers questions about them. The functions in the table
 * replace those that receive, transmit and hear of opened documents. A receiving call notes the
 * data it got and hands out the next part in `coming`, or one that `unpack` makes from the data.
 * They reach the test's object by a global pointer, so one TestKernel can be in use at a time.
 */
#include "kit/TestKernel.h"

#include <cstdlib>
#include <map>
#include <mutex>

#include "document/kernel/Kernel.h"
#include "platform/Text.h"

namespace {

constexpr PsStatus kDone = 0;
constexpr PsStatus kRefused = 1;

// The table holds plain functions, which carry no object; they find it here.
TestKernel* kernel = nullptr;
std::mutex lock;

// Makes of written bodies what the kernel would have read.
class NodeWriter {
 public:
  Nodes nodes;

  // Gives each body one region with one shell, which holds all its faces. Vertices come first,
  // then edges, then faces, because each step looks up nodes of the one before by number.
  void Add(const KernelBody& from) {
    const NodeIndex body = Make(Node::Body, from.attributes), region = Make(Node::Region),
                    shell = Make(Node::Shell);
    nodes.bodies.push_back(body);
    At(body).kind = from.type == kPsSolid   ? Node::kSolid
                    : from.type == kPsSheet ? Node::kSheet
                    : from.type == kPsWire  ? Node::kWire
                                            : 0;
    At(body).first = region;
    At(region).first = shell;
    Indexes vertices, edges, faces;
    for (int i = 0; i < from.vertices; ++i) vertices.push_back(Make(Node::Vertex));
    for (const KernelBody::Edge& edge : from.edges) edges.push_back(AddEdge(edge, vertices));
    for (const KernelBody::Face& face : from.faces) faces.push_back(AddFace(face, edges));
    At(body).vertex = Chain(vertices);
    At(body).edge = Chain(edges);
    At(shell).first = Chain(faces);
  }

 private:
  using Indexes = std::vector<NodeIndex>;

  // Do not keep the reference across a Make, which appends to the same container. This is why
  // nodes are made first and linked afterwards.
  Node& At(NodeIndex index) { return nodes.byIndex[index]; }

  NodeIndex Make(Node::Type type, const std::vector<KernelAttribute>& attributes = {}) {
    Indexes made;
    for (const KernelAttribute& attribute : attributes) made.push_back(AddAttribute(attribute));
    // Taken after the attributes are made, for they add nodes too; earlier it would be the index
    // of the first of those.
    const auto index = static_cast<NodeIndex>(nodes.byIndex.size());
    nodes.byIndex.push_back({.type = type, .id = index, .attribute = Chain(made)});
    return index;
  }

  template <class Values>
  NodeIndex MakeValues(Node::Type type, const Values& values, NodeIndex first = 0) {
    const NodeIndex index = Make(type);
    At(index).first = first;
    // All values share one array, and a node knows its stretch of it. With 10 values there
    // already, three new ones give firstValue 10 and valueCount 3.
    At(index).firstValue = nodes.values.size();
    At(index).valueCount = values.size();
    nodes.values.insert(nodes.values.end(), values.begin(), values.end());
    return index;
  }

  // Returns the first.
  NodeIndex Chain(const Indexes& items) {
    // Indexes 4, 7 and 9 become 4 to 7 to 9, and 4 is returned; 0 stands for an empty chain. A
    // node has one `next`, so it can be in one chain only.
    for (std::size_t i = 1; i < items.size(); ++i) At(items[i - 1]).next = items[i];
    return items.empty() ? 0 : items.front();
  }

  // Every definition has a text and three lists of integers.
  NodeIndex AddAttribute(KernelAttribute from) {
    const std::vector kinds{Node::kTextField, Node::kIntegerField, Node::kIntegerField, Node::kIntegerField};
    // The definition holds the kinds of its fields as values and its name as first node. The
    // attribute is built alike: its values are the indexes of its field nodes, in the order of the
    // kinds, and its first node is the definition.
    const NodeIndex definition = MakeValues(Node::Definition, kinds, MakeValues(Node::Name, from.definition));
    Indexes fields{MakeValues(Node::Text, from.text)};
    for (const auto& integers : from.fields) fields.push_back(MakeValues(Node::Integers, integers));
    return MakeValues(Node::Attribute, fields, definition);
  }

  // An edge gets two fins, one for each direction, and each belongs to the vertex where it
  // arrives. For an edge from 1 to 2, `along` goes to vertex 2 and `against` to vertex 1. Vertices
  // are numbered from 1; with 0 the fin has none.
  NodeIndex AddEdge(const KernelBody::Edge& from, const Indexes& vertices) {
    const NodeIndex edge = Make(Node::Edge, from.attributes), along = Make(Node::Fin),
                    against = Make(Node::Fin);
    At(edge).first = along;
    At(along).kind = Node::kForward;
    At(along).other = against;
    for (const auto& [fin, end] : {std::pair(along, from.end), std::pair(against, from.start)}) {
      At(fin).edge = edge;
      if (end == 0) continue;
      At(fin).vertex = vertices.at(end - 1);
      // Walks by address to the link that is still 0, so an empty chain needs no case of its own.
      // Fins stay in the order in which their edges were added.
      NodeIndex* last = &At(At(fin).vertex).first;
      while (*last != 0) last = &At(*last).next;
      *last = fin;
    }
    return edge;
  }

  NodeIndex AddFace(const KernelBody::Face& from, const Indexes& edges) {
    const NodeIndex face = Make(Node::Face, from.attributes);
    NodeIndex& surface = surfaces_[from.surface];
    // Faces with the same number share one surface, also across the bodies of a part, and the
    // first of them decides whether it is a mesh. Number 0 gives each face a surface of its own.
    if (surface == 0 || from.surface == 0) surface = Make(from.isMesh ? Node::Mesh : Node::None);
    At(face).surface = surface;
    Indexes loops;
    for (const auto& [numbers, type] : from.loops) {
      const NodeIndex loop = loops.emplace_back(Make(Node::Loop));
      At(loop).kind = type;
      At(loop).owner = face;
      Indexes fins;
      for (const int number : numbers) {
        // Edges are numbered from 1, and the sign is the direction: -3 means the third edge run
        // backwards, thus the other fin of that edge.
        const NodeIndex along = At(edges.at(std::abs(number) - 1)).first;
        fins.push_back(number > 0 ? along : At(along).other);
      }
      for (std::size_t i = 0; i < fins.size(); ++i) {
        // The remainder closes the ring: of four fins, the one after index 3 is index 0. A single
        // fin follows itself.
        const NodeIndex next = fins[(i + 1) % fins.size()];
        At(fins[i]).owner = loop;
        At(fins[i]).forward = next;
        At(next).backward = fins[i];
      }
      if (!fins.empty()) At(loop).first = fins.front();
    }
    At(face).first = Chain(loops);
    return face;
  }

  std::map<int, NodeIndex> surfaces_;
};

PsTag AddPart(const std::vector<KernelBody>& bodies) {
  // One writer for all bodies, so that they lie in the same nodes and can share surfaces.
  NodeWriter writer;
  std::vector<std::string> transmitData;
  for (const KernelBody& body : bodies) {
    writer.Add(body);
    for (const Buffer& block : body.transmitData) transmitData.emplace_back(block.begin(), block.end());
  }
  return StandInKernel::Add(std::move(writer.nodes), std::move(transmitData));
}

TestKernel::Received From(const char* path) {
  const std::u16string file = Utf8ToWide(path);
  // The companion has the same name but for its ending: "a.b" goes with "a.xmm_bin". A file that
  // cannot be read counts as empty.
  const std::u16string companion = file.substr(0, file.rfind(u'.')) + u".xmm_bin";
  return {path, ReadWholeFile(file).value_or(Buffer()), ReadWholeFile(companion).value_or(Buffer())};
}

TestKernel::Received From(const PsChunk* chunk) {
  TestKernel::Received received;
  for (; chunk; chunk = chunk->next) {
    received.data.insert(received.data.end(), chunk->data, chunk->data + chunk->size);
  }
  return received;
}

template <class Source>
PsStatus ReceivePart(Source source, std::int32_t schema, PsTag* part) {
  // A wrong schema is refused before anything is noted, while data that finds no part to give is
  // noted and then refused. The lock is held while `unpack` runs, so that must not call back into
  // the functions here that take it.
  if (schema != kPsSchema) return kRefused;
  const std::lock_guard guard(lock);
  kernel->received.push_back(From(source));
  if (kernel->coming.empty()) {
    if (!kernel->unpack) return kRefused;
    kernel->coming.push_back(kernel->unpack(kernel->received.back().data));
  }
  *part = AddPart(kernel->coming.front());
  // Each part is handed out once, in the order in which the test put them there.
  kernel->coming.erase(kernel->coming.begin());
  return kDone;
}

// Parts that are received together are bodies; one that is received alone holds them.
template <class Source>
PsStatus ReceiveParts(Source source, std::int32_t schema, std::int32_t* count, PsTag** parts) {
  PsTag part = 0;
  if (ReceivePart(source, schema, &part) != kDone) return kRefused;
  return StandInKernel::Table().PsAskPartBodies(part, count, parts);
}

// The entries that take options.
template <auto Entry, class Source, class... Out>
PsStatus WithOptions(Source source, std::int32_t schema, std::int32_t options, Out... out) {
  // Other options are refused before the entry runs, so nothing is noted or taken from `coming`.
  return options == kPsOptions ? Entry(source, schema, out...) : kRefused;
}

PsStatus TransmitToFile(std::int32_t, const PsTag* body, std::int32_t, std::int32_t, const char* path) {
  std::vector<Buffer> blocks;
  Kernel::TransmitBody(*body, blocks);
  Buffer file;
  for (const Buffer& block : blocks) file.insert(file.end(), block.begin(), block.end());
  const std::u16string name = Utf8ToWide(path);
  // Both names have to be new, or the call is refused. The companion is created but stays empty.
  const bool isNew = CreateNewFile(name) == Created::Yes &&
                     CreateNewFile(name.substr(0, name.rfind(u'.')) + u".xmm_bin") == Created::Yes;
  return isNew && WriteWholeFile(name, file) ? kDone : kRefused;
}

PsStatus DocumentOpened(std::int32_t what) {
  const std::lock_guard guard(lock);
  // Other values are accepted as well but not counted.
  if (what == kPsDocumentOpened) ++kernel->opened;
  return kDone;
}

}  // namespace

KernelBody Cube(std::int32_t id) {
  KernelBody cube;
  cube.vertices = 8;
  cube.attributes = {{"ATOM_ID_2001", {{id}}, ""}};
  // Edges 1 to 4 and 5 to 8 are two rings of four, and 9 to 12 join vertex 1 to 5, 2 to 6 and so
  // on.
  constexpr int kEdges[][2] = {{1, 2}, {2, 3}, {3, 4}, {4, 1}, {5, 6}, {6, 7},
                               {7, 8}, {8, 5}, {1, 5}, {2, 6}, {3, 7}, {4, 8}};
  for (const auto [start, end] : kEdges) {
    const auto number = static_cast<std::int32_t>(cube.edges.size() + 1);
    cube.edges.push_back({start, end, {{"EDGE_PERM_ID_2001", {{1, id, number, 0}}, ""}}});
  }
  // Each edge occurs twice, once in each direction, as in a closed solid. The third loop, 1, 10,
  // -5, -9, goes from vertex 1 to 2, 6, 5 and back to 1.
  const std::vector<int> loops[] = {{-4, -3, -2, -1}, {5, 6, 7, 8},     {1, 10, -5, -9},
                                    {2, 11, -6, -10}, {3, 12, -7, -11}, {4, 9, -8, -12}};
  for (const std::vector<int>& loop : loops) {
    // Counted from 1: the third face of the cube with id 7 gets the integers 1, 7, 3, 0.
    const auto number = static_cast<std::int32_t>(cube.faces.size() + 1);
    cube.faces.push_back({{{loop}}, 0, {{"FACE_ID_2001", {{1, id, number, 0}}, ""}}});
  }
  return cube;
}

// Makes one face for each feature, without edges. Zero leaves the attribute out: features 7 and 0
// give two faces, of which only the first has a FACE_ID_2001.
KernelBody BodyOfFaces(std::int32_t atomId, const std::vector<std::int32_t>& features) {
  KernelBody body;
  if (atomId != 0) body.attributes = {{"ATOM_ID_2001", {{atomId}}, ""}};
  for (const std::int32_t feature : features) {
    KernelBody::Face& face = body.faces.emplace_back();
    if (feature != 0) face.attributes = {{"FACE_ID_2001", {{1, feature, 5, 0}}, ""}};
  }
  return body;
}

TestKernel::TestKernel() {
  // Set before the table is registered, so that no entry can be called without it; the destructor
  // goes the other way round.
  kernel = this;
  Kernel::Register(Table());
}

TestKernel::~TestKernel() {
  Kernel::Register({});
  kernel = nullptr;
}

PsFunctionTable TestKernel::Table() {
  // Ten entries are replaced; the rest stay those of StandInKernel, which holds the nodes that
  // they ask about.
  PsFunctionTable table = StandInKernel::Table();
  table.PsReceiveFile = ReceiveParts<const char*>;
  table.PsReceiveFileEx = WithOptions<ReceiveParts<const char*>>;
  table.PsReceiveMemory = ReceiveParts<PsChunk*>;
  table.PsReceiveMemoryEx = WithOptions<ReceiveParts<PsChunk*>>;
  table.PsReceiveFileSingle = ReceivePart<const char*>;
  table.PsReceiveFileSingleEx = WithOptions<ReceivePart<const char*>>;
  table.PsReceiveMemorySingle = ReceivePart<PsChunk*>;
  table.PsReceiveMemorySingleEx = WithOptions<ReceivePart<PsChunk*>>;
  table.PsTransmitToFile = TransmitToFile;
  table.PsDocumentOpened = DocumentOpened;
  return table;
}

// Puts the body straight into the kernel, past `received` and `coming`, and returns the tag of the
// body, not of its part.
PsTag TestKernel::Add(const KernelBody& body) { return Kernel::PartBodies(AddPart({body})).at(0); }
