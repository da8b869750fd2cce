#include "host/kernel/Part.h"

#include <algorithm>
#include <unordered_set>

namespace {

struct ChainOf {
  Node::Type owner;
  NodeIndex Node::*first;
  Node::Type items;
  NodeIndex Node::*link = &Node::next;

  bool Holds(Node::Type type) const {
    return type == items || (items == Node::Attribute && type == Node::Membership);
  }
};

constexpr ChainOf kChains[] = {
    {Node::Body, &Node::first, Node::Region},
    {Node::Region, &Node::first, Node::Shell},
    {Node::Shell, &Node::first, Node::Face},
    {Node::Face, &Node::first, Node::Loop},
    {Node::Loop, &Node::first, Node::Fin, &Node::forward},
    {Node::Vertex, &Node::first, Node::Fin},
    // The edges of a wire hang on its shell, a lone vertex on both.
    {Node::Body, &Node::edge, Node::Edge},
    {Node::Shell, &Node::edge, Node::Edge},
    {Node::Body, &Node::vertex, Node::Vertex},
    {Node::Shell, &Node::vertex, Node::Vertex},
    {Node::Body, &Node::attribute, Node::Attribute},
    {Node::Face, &Node::attribute, Node::Attribute},
    {Node::Edge, &Node::attribute, Node::Attribute},
    {Node::Vertex, &Node::attribute, Node::Attribute},
};

// Definitions are shared, so what they hold is looked at again and again.
constexpr std::size_t kLongestName = 256;
constexpr std::size_t kMostFields = 64;

std::span<const std::int32_t> AtMost(std::span<const std::int32_t> values, std::size_t count) {
  return values.first(std::min(values.size(), count));
}

void Append(Part::Indexes& all, const Part::Indexes& more) {
  all.insert(all.end(), more.begin(), more.end());
}

Part::Indexes EachOnce(Part::Indexes all) {
  std::unordered_set<NodeIndex> seen;
  std::erase_if(all, [&](NodeIndex index) { return !seen.insert(index).second; });
  return all;
}

}  // namespace

// A chain ends before a node that is of another type or was reached before.
Part::Part(Nodes nodes) : nodes_(std::move(nodes)) {
  std::vector<bool> isNext(Size()), isForward(Size());
  const auto claim = [&](std::vector<bool>& isClaimed, NodeIndex index) {
    if (At(index).type == Node::None || isClaimed[index]) return false;
    isClaimed[index] = true;
    return true;
  };
  for (const ChainOf& chain : kChains) {
    std::vector<bool>& isClaimed = chain.link == &Node::next ? isNext : isForward;
    for (Node& owner : nodes_.byIndex) {
      if (owner.type != chain.owner) continue;
      NodeIndex* link = &(owner.*chain.first);
      while (chain.Holds(At(*link).type) && claim(isClaimed, *link))
        link = &(nodes_.byIndex[*link].*chain.link);
      *link = 0;
    }
  }
  std::vector<bool> isField(Size());
  for (const Node& node : nodes_.byIndex) {
    if (node.type != Node::Attribute) continue;
    for (std::int32_t& field : std::span(nodes_.values).subspan(node.firstValue, node.valueCount)) {
      if (!claim(isField, field)) field = 0;
    }
  }
}

Part::Indexes Part::Chain(NodeIndex first, NodeIndex Node::*link) const {
  Indexes chain;
  for (NodeIndex at = first; at != 0; at = At(at).*link) chain.push_back(at);
  return chain;
}

// Fins at the border of a sheet and on a wire have no face, that of a loop of one vertex has no edge.
Part::Indexes Part::Map(Indexes fins, NodeIndex (Part::*to)(NodeIndex) const) const {
  for (NodeIndex& fin : fins) fin = (this->*to)(fin);
  std::erase(fins, 0u);
  return fins;
}

Part::Indexes Part::Shells(NodeIndex body) const {
  Indexes shells;
  for (const NodeIndex region : Chain(At(body, Node::Body).first)) Append(shells, Chain(At(region).first));
  return shells;
}

Part::Indexes Part::BodyFaces(NodeIndex body) const {
  Indexes faces;
  for (const NodeIndex shell : Shells(body)) Append(faces, Chain(At(shell).first));
  return faces;
}

Part::Indexes Part::OfBodyAndShells(NodeIndex body, NodeIndex Node::*first) const {
  Indexes all = Chain(At(body, Node::Body).*first);
  for (const NodeIndex shell : Shells(body)) Append(all, Chain(At(shell).*first));
  return all;
}

Part::Indexes Part::FaceEdges(NodeIndex face) const {
  Indexes edges;
  for (const NodeIndex loop : FaceLoops(face)) Append(edges, LoopEdges(loop));
  return EachOnce(std::move(edges));
}

// The one in its direction, and the one against it.
Part::Indexes Part::EdgeFins(NodeIndex edge) const {
  const NodeIndex fin = At(edge, Node::Edge).first;
  return {fin, At(fin, Node::Fin).other};
}

std::array<NodeIndex, 2> Part::EdgeVertices(NodeIndex edge) const {
  const Indexes fins = EdgeFins(edge);
  return {At(fins[1], Node::Fin).vertex, At(fins[0], Node::Fin).vertex};
}

Part::Indexes Part::VertexFaces(NodeIndex vertex) const {
  return EachOnce(Map(Chain(At(vertex, Node::Vertex).first), &Part::FinFace));
}

Part::Indexes Part::VertexEdges(NodeIndex vertex) const {
  return EachOnce(Map(Chain(At(vertex, Node::Vertex).first), &Part::FinEdge));
}

NodeIndex Part::FirstFin(NodeIndex edge) const {
  for (const NodeIndex fin : EdgeFins(edge)) {
    if (FinFace(fin) != 0) return fin;
  }
  return 0;
}

// The ring of a loop was cut before its first fin.
NodeIndex Part::NextFin(NodeIndex fin) const {
  const Node& node = At(fin, Node::Fin);
  return node.forward != 0 ? node.forward : At(node.owner, Node::Loop).first;
}

Part::Indexes Part::Attributes(NodeIndex entity, std::string_view definition) const {
  Indexes attributes;
  for (NodeIndex at = At(entity).attribute; at != 0; at = At(at).next) {
    if (std::ranges::equal(Letters(At(at).first), definition)) attributes.push_back(at);
  }
  return attributes;
}

std::span<const std::int32_t> Part::Letters(NodeIndex definition) const {
  return AtMost(nodes_.ValuesOf(At(At(definition, Node::Definition).first, Node::Name)), kLongestName);
}

std::string Part::Name(NodeIndex definition) const {
  const std::span letters = Letters(definition);
  return {letters.begin(), letters.end()};
}

std::span<const std::int32_t> Part::FieldKinds(NodeIndex definition) const {
  return AtMost(nodes_.ValuesOf(At(definition, Node::Definition)), kMostFields);
}

std::span<const std::int32_t> Part::Field(NodeIndex attribute, std::size_t field, Node::Type type) const {
  const std::span fields = nodes_.ValuesOf(At(attribute, Node::Attribute));
  return nodes_.ValuesOf(At(field < fields.size() ? fields[field] : 0, type));
}
