#pragma once

#include <array>
#include <string>

#include "host/kernel/Nodes.h"

// The bodies that were transmitted together, and how their entities hang together. Asked about a node that is
// not there or of another type, it answers with nothing.
class Part {
 public:
  using Indexes = std::vector<NodeIndex>;

  // Whatever the nodes say, no chain has a circle afterwards and no two chains meet.
  explicit Part(Nodes nodes);

  std::size_t Size() const { return nodes_.byIndex.size(); }
  const Node& At(NodeIndex index) const { return nodes_.byIndex[index < Size() ? index : 0]; }
  const Node& At(NodeIndex index, Node::Type type) const { return At(At(index).type == type ? index : 0); }

  Indexes Bodies(NodeIndex) const { return nodes_.bodies; }
  Indexes BodyFaces(NodeIndex body) const;
  Indexes BodyEdges(NodeIndex body) const { return OfBodyAndShells(body, &Node::edge); }
  Indexes BodyVertices(NodeIndex body) const { return OfBodyAndShells(body, &Node::vertex); }
  Indexes FaceLoops(NodeIndex face) const { return Chain(At(face, Node::Face).first); }
  Indexes FaceEdges(NodeIndex face) const;
  Indexes LoopFins(NodeIndex loop) const { return Chain(At(loop, Node::Loop).first, &Node::forward); }
  Indexes LoopEdges(NodeIndex loop) const { return Map(LoopFins(loop), &Part::FinEdge); }
  Indexes EdgeFaces(NodeIndex edge) const { return Map(EdgeFins(edge), &Part::FinFace); }
  Indexes VertexFaces(NodeIndex vertex) const;
  Indexes VertexEdges(NodeIndex vertex) const;
  // Its start and its end; a ring has neither.
  std::array<NodeIndex, 2> EdgeVertices(NodeIndex edge) const;

  NodeIndex FirstFin(NodeIndex edge) const;
  NodeIndex FinEdge(NodeIndex fin) const { return At(fin, Node::Fin).edge; }
  NodeIndex NextFin(NodeIndex fin) const;
  NodeIndex PreviousFin(NodeIndex fin) const { return At(fin, Node::Fin).backward; }

  Indexes Attributes(NodeIndex entity, std::string_view definition) const;
  // What the definition of an attribute is called, and of which kinds its fields are.
  std::string Name(NodeIndex definition) const;
  std::span<const std::int32_t> FieldKinds(NodeIndex definition) const;
  // Nothing unless the attribute has such a field, with values of that type.
  std::span<const std::int32_t> Field(NodeIndex attribute, std::size_t field, Node::Type type) const;

 private:
  Indexes Chain(NodeIndex first, NodeIndex Node::*link = &Node::next) const;
  Indexes Map(Indexes fins, NodeIndex (Part::*to)(NodeIndex) const) const;
  Indexes Shells(NodeIndex body) const;
  Indexes OfBodyAndShells(NodeIndex body, NodeIndex Node::*first) const;
  Indexes EdgeFins(NodeIndex edge) const;
  NodeIndex FinFace(NodeIndex fin) const { return At(At(fin, Node::Fin).owner, Node::Loop).owner; }
  std::span<const std::int32_t> Letters(NodeIndex definition) const;

  Nodes nodes_;
};
