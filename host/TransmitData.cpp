#include "host/TransmitData.h"

#include <map>
#include <set>

namespace {

// The data are a row of nodes: a type, FF where it is met first, the length of what varies, the number of the
// node, its fields. High bytes come first.
class Node {
 public:
  explicit Node(std::string_view data) : left_(data) {}

  std::uint32_t Number(int size) {
    std::uint32_t number = 0;
    for (; size > 0 && !left_.empty(); --size) {
      number = number << 8 | static_cast<std::uint8_t>(left_.front());
      left_.remove_prefix(1);
    }
    return number;
  }
  // The number of a node.
  std::uint32_t Reference() {
    const auto number = static_cast<std::int16_t>(Number(2));
    return number < 0 ? Number(2) * 32767 - number : number;
  }
  bool StartsWith(std::string_view text) const { return left_.starts_with(text); }

 private:
  std::string_view left_;
};

// What looks like a node of that type: the length and the rest.
template <class Use>
void ForEachNode(std::string_view data, char type, Use use) {
  const char start[] = {0, type};
  for (std::size_t at = 0; (at = data.find({start, 2}, at)) != data.npos; ++at) {
    const bool isFirst = at + 2 < data.size() && data[at + 2] == '\xFF';
    Node node(data.substr(at + (isFirst ? 3 : 2)));
    const std::uint32_t length = node.Number(4);
    if (length > 0 && length < 100) use(length, node);
  }
}

}  // namespace

std::vector<TransmittedBody> FindBodies(std::string_view data) {
  constexpr char kName = 79, kDefinition = 80, kAttribute = 81, kIntegers = 82;
  std::set<std::uint32_t> names, definitions;
  ForEachNode(data, kName, [&](std::uint32_t, Node node) {
    const std::uint32_t number = node.Reference();
    if (node.StartsWith("ATOM_ID_2001")) names.insert(number);
  });
  ForEachNode(data, kDefinition, [&](std::uint32_t, Node node) {
    const std::uint32_t number = node.Reference();
    node.Reference();
    if (names.count(node.Reference())) definitions.insert(number);
  });
  std::map<std::uint32_t, std::int32_t> integers;
  ForEachNode(data, kIntegers, [&](std::uint32_t length, Node node) {
    const std::uint32_t number = node.Reference();
    if (length == 1 && number > 1) integers.emplace(number, node.Number(4));
  });
  std::map<std::uint32_t, std::int32_t> atomIds;  // by the number of the body
  ForEachNode(data, kAttribute, [&](std::uint32_t length, Node node) {
    node.Reference();
    node.Number(4);
    if (!definitions.count(node.Reference())) return;
    const std::uint32_t body = node.Reference();
    for (int i = 0; i < 4; ++i) node.Reference();
    for (; length > 0; --length) {
      const auto found = integers.find(node.Reference());
      if (found != integers.end()) atomIds[body] = found->second;
    }
  });

  // Each body tells the size of its space, which is a thousand, and its precision. They are numbered in their
  // order.
  constexpr std::string_view kSize("\x40\x8F\x40");
  constexpr std::string_view kPrecision("\x3E\x45\x79\x8E\xE2\x30\x8C\x3A");
  std::vector<TransmittedBody> bodies;
  auto atomId = atomIds.begin();
  for (std::size_t at = 0; (at = data.find(kPrecision, at)) != data.npos; ++at) {
    if (at < 8 || !data.substr(at - 8).starts_with(kSize)) continue;
    Node node(data.substr(at + kPrecision.size()));
    for (int i = 0; i < 3; ++i) node.Reference();
    node.Number(1);
    node.Reference();
    bodies.push_back({static_cast<TransmittedBody::Kind>(node.Number(1))});
    if (atomId != atomIds.end()) bodies.back().atomId = atomId++->second;
  }
  return bodies;
}
