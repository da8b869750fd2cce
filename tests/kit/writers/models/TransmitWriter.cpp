#include "kit/writers/models/TransmitWriter.h"

#include <map>
#include <string_view>

#include "host/kernel/Nodes.h"

namespace {

class TransmitWriter {
 public:
  explicit TransmitWriter(bool hasOwnSchema) : hasOwnSchema_(hasOwnSchema) {
    data.assign("PS\0\0", 4);
    Text("a title", 2)
        .Text(hasOwnSchema ? "SCH_1_2_13006" : "SCH_1_13006", 4)
        .Number(0, hasOwnSchema ? 6 : 4);
  }

  TransmitWriter& Number(std::uint64_t value, int size) {
    while (size-- > 0) data += static_cast<char>(value >> 8 * size);
    return *this;
  }
  TransmitWriter& Index(std::uint32_t index) {
    return index < 32767 ? Number(index + 1, 2) : Number(0xFFFF - index % 32767, 2).Number(index / 32767, 2);
  }
  TransmitWriter& Text(std::string_view text, int sizeOfLength = 1) {
    Number(text.size(), sizeOfLength).data += text;
    return *this;
  }
  TransmitWriter& Edits(std::string_view letters) {
    data += letters;
    return *this;
  }
  TransmitWriter& Describe(std::string_view letter) {
    return Text("added").Number(0, 2).Index(0).Text(letter);
  }

  // The first use of a type whose layout is the base's.
  TransmitWriter& Type(std::uint32_t type) { return Number(type, 2).Number(255, hasOwnSchema_); }
  // The index of a node and its fields, which are 0 but for those with the given positions.
  void Fields(std::uint32_t index, std::string_view letters, std::map<std::size_t, std::uint32_t> values) {
    Index(index);
    for (std::size_t i = 0; i < letters.size(); ++i) {
      letters[i] == 'p' ? Index(values[i])
                        : Number(values[i], letters[i] == 'f'   ? 8
                                            : letters[i] == 'd' ? 4
                                                                : 1);
    }
  }

  std::string data;

 private:
  bool hasOwnSchema_;
};

}  // namespace

std::string SheetData(bool hasOwnSchema, const SheetDamage& damage) {
  enum : std::uint32_t {
    Body = 1,
    Region,
    Shell,
    Face,
    Loop,
    Fin,
    Free,
    Edge,
    Vertex,
    Attribute,
    Definition,
    Name,
    Surface,
    Membership
  };
  const std::string_view name = "FACE_ID_2001";
  TransmitWriter out(hasOwnSchema);
  out.Type(Node::Body)
      .Fields(Body, "dppppppffpppupuuppppppp", {{14, Node::kSheet}, {20, Region}, {21, Edge}, {22, Vertex}});
  out.Type(Node::Region).Fields(Region, "dpppppc", {{5, Shell}});
  out.Type(Node::Shell).Fields(Shell, "dpppppppp", {{4, Face}, {6, Vertex}});
  if (hasOwnSchema) {  // a byte in place of the third field, and none behind the sense
    out.Number(Node::Face, 2).Number(9, 1).Edits("CCDI").Describe("u").Edits("CCCCCCZ");
  } else {
    out.Type(Node::Face);
  }
  out.Fields(Face, hasOwnSchema ? "dpupppppc" : "dpfpppppcppppp",
             {{0, 7}, {1, Membership}, {3, damage.nextFace}, {5, Loop}, {7, Surface}});
  out.Type(Node::Membership).Fields(Membership, "dppppup", {{3, Attribute}});
  out.Type(Node::Loop).Fields(Loop, "dpppp", {{2, Fin}, {3, Face}});
  out.Type(Node::Fin).Fields(Free, "pppppppppc", {{4, Vertex}, {5, Fin}, {6, Edge}, {8, Fin}, {9, '+'}});
  out.Number(Node::Fin, 2)
      .Fields(Fin, "pppppppppc", {{1, Loop}, {2, Fin}, {3, Fin}, {4, Vertex}, {5, Free}, {6, Edge}});
  out.Type(Node::Edge).Fields(Edge, "dpfppppppp", {{3, Free}});
  out.Type(Node::Vertex).Fields(Vertex, "dpppppfp", {{2, Free}});
  out.Type(Node::Attribute)
      .Number(2, 4)
      .Fields(Attribute, "dpppppppp", {{1, Definition}, {3, damage.nextAttribute}, {8, damage.lastIndex}});
  out.Type(Node::Definition)
      .Number(2, 4)
      .Fields(Definition, "ppd" + std::string(8, 'u') + 'p' + std::string(16, 'u'),
              {{1, Name}, {26, 9}, {27, 1}});
  out.Type(Node::Name).Number(name.size(), 4).Index(Name).Edits(name);
  if (hasOwnSchema)
    out.Number(Node::Mesh, 2).Number(1, 1).Text("MESH").Text("A mesh").Describe("d").Fields(Surface, "d", {});
  // Reals, for which the stand-in has no use: the data must be large to have large indexes.
  out.Type(83)
      .Number(damage.lastIndex / 2, 4)
      .Index(Membership + 1)
      .Edits(std::string(damage.lastIndex / 2 * 8, 0));
  out.Type(Node::Integers)
      .Number(5, 4)
      .Fields(damage.lastIndex, "ddddd", {{0, 74}, {1, 37}, {2, 5}, {4, 26}});
  return out.Number(1, 2).Index(0).data;
}
