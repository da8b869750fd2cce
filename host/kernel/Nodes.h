#pragma once

#include <cstdint>
#include <span>
#include <vector>

// The number of a node among those that were transmitted together; 0 is none.
using NodeIndex = std::uint32_t;

// What a kernel knows of an entity, but for its geometry.
struct Node {
  enum Type : std::uint32_t {
    None = 0,
    Body = 12,
    Shell = 13,
    Face = 14,
    Loop = 15,
    Edge = 16,
    Fin = 17,  // an edge as one loop walks along it
    Vertex = 18,
    Region = 19,
    Name = 79,
    Definition = 80,
    Attribute = 81,
    Integers = 82,
    Text = 84,
    Membership = 90,  // of a group, between the attributes of an entity
    Mesh = 201,
  };
  // Kinds of bodies, of fins, and of the fields of a definition.
  static constexpr std::uint32_t kSolid = 1, kWire = 2, kSheet = 3;
  static constexpr std::uint32_t kForward = '+';
  static constexpr std::int32_t kIntegerField = 1, kTextField = 3;

  Type type = None;
  std::uint32_t id = 0;
  std::uint32_t kind = 0;
  NodeIndex attribute = 0;  // the first
  // A body's first region, a region's shell, a shell's face, a face's loop; a fin of a loop, an edge or a
  // vertex; an attribute's definition, a definition's name.
  NodeIndex first = 0;
  NodeIndex next = 0;   // of the same owner; of a fin, the next at its vertex
  NodeIndex owner = 0;  // a loop's face, a fin's loop
  // The first of a body or a shell; a fin's edge, and the vertex that it leads to.
  NodeIndex edge = 0;
  NodeIndex vertex = 0;
  NodeIndex surface = 0;
  // A fin's neighbours in its loop, and on its edge.
  NodeIndex forward = 0;
  NodeIndex backward = 0;
  NodeIndex other = 0;
  // Numbers or characters; the nodes with an attribute's fields; the kinds of a definition's fields.
  std::uint32_t firstValue = 0;
  std::uint32_t valueCount = 0;
};

struct Nodes {
  std::vector<Node> byIndex{Node()};
  std::vector<NodeIndex> bodies;
  std::vector<std::int32_t> values;

  std::span<const std::int32_t> ValuesOf(const Node& node) const {
    return std::span(values).subspan(node.firstValue, node.valueCount);
  }
};
