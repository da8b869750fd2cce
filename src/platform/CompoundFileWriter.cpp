#include "platform/CompoundFileWriter.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <type_traits>

#include "platform/CompoundFormat.h"

namespace {

char16_t Upper(char16_t c) { return c >= u'a' && c <= u'z' ? c - (u'a' - u'A') : c; }

template <class T>
Bytes AsBytes(const std::vector<T>& records) {
  return {reinterpret_cast<const std::uint8_t*>(records.data()), records.size() * sizeof(T)};
}

template <class Records>
void Pad(Records& records, std::size_t multiple, typename Records::value_type with = {}) {
  while (records.size() % multiple != 0) records.push_back(with);
}

std::size_t Parts(std::size_t size, std::size_t partSize) { return (size + partSize - 1) / partSize; }

// Sectors of one size, and the table that chains them up.
struct Sectors {
  std::size_t size;
  Buffer data;
  std::vector<std::uint32_t> table;

  // Appends a chain that holds the data; answers its first sector.
  std::uint32_t Put(Bytes chain) {
    if (chain.empty()) return kEndOfChain;
    const auto first = static_cast<std::uint32_t>(table.size());
    data.insert(data.end(), chain.begin(), chain.end());
    Pad(data, size);
    while (table.size() < data.size() / size) table.push_back(static_cast<std::uint32_t>(table.size() + 1));
    table.back() = kEndOfChain;
    return first;
  }
};

}  // namespace

struct CompoundFileWriter::Output {
  explicit Output(std::size_t sectorSize) : sectors{sectorSize, {}, {}} {}

  using Named = std::pair<const std::u16string, Item>;

  Sectors sectors;
  Sectors miniSectors{kMiniSectorSize, {}, {}};
  std::vector<CompoundNode> nodes;

  // Appends an item with all it holds; answers its number.
  std::uint32_t Put(const std::u16string& name, const Item& item, NodeType type) {
    const std::size_t index = nodes.size();
    nodes.emplace_back();
    CompoundNode node;
    node.type = type;
    node.black = 1;
    node.nameSize = 2 * (name.copy(node.name.data(), node.name.size() - 1) + 1);
    node.classId = item.classId;
    node.size = item.data.size();
    if (type == NodeType::Stream) {
      node.sector = (item.data.size() < kMiniStreamLimit ? miniSectors : sectors).Put(item.data);
    }

    std::vector<const Named*> items;
    for (const auto& entry : item.items) items.push_back(&entry);
    node.child = PutTree(items, std::bit_width(items.size() + 1) - 1);
    nodes[index] = node;
    return static_cast<std::uint32_t>(index);
  }

  // Appends a row of items as a balanced tree. It is a red-black tree when the last level, unless full, is
  // red.
  std::uint32_t PutTree(std::span<const Named* const> items, int levelsToRed) {
    if (items.empty()) return kNoNode;
    const std::size_t middle = items.size() / 2;
    const auto& [name, item] = *items[middle];
    const std::uint32_t top = Put(name, item, item.isStream ? NodeType::Stream : NodeType::Storage);
    const std::uint32_t left = PutTree(items.first(middle), levelsToRed - 1);
    const std::uint32_t right = PutTree(items.subspan(middle + 1), levelsToRed - 1);
    nodes[top].left = left;
    nodes[top].right = right;
    nodes[top].black = levelsToRed != 0;
    return top;
  }
};

bool CompoundFileWriter::NameOrder::operator()(const std::u16string& a, const std::u16string& b) const {
  if (a.size() != b.size()) return a.size() < b.size();
  return std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end(),
                                      [](char16_t x, char16_t y) { return Upper(x) < Upper(y); });
}

CompoundFileWriter::Item& CompoundFileWriter::At(std::u16string_view path) {
  Item* item = &root_;
  while (!path.empty()) {
    const std::size_t end = std::min(path.find(u'/'), path.size());
    item = &item->items[std::u16string(path.substr(0, end))];
    path.remove_prefix(std::min(end + 1, path.size()));
  }
  return *item;
}

void CompoundFileWriter::AddStream(std::u16string_view path, Buffer data) {
  Item& item = At(path);
  item.isStream = true;
  item.data = std::move(data);
}

Buffer CompoundFileWriter::Write(std::size_t sectorSize) const {
  Output output(sectorSize);
  output.Put(u"Root Entry", root_, NodeType::Root);
  auto& [sectors, miniSectors, nodes] = output;
  nodes[0].sector = sectors.Put(miniSectors.data);
  nodes[0].size = miniSectors.data.size();

  const std::size_t perSector = sectorSize / sizeof(std::uint32_t);
  Pad(nodes, sectorSize / sizeof(CompoundNode));
  Pad(miniSectors.table, perSector, kFreeSector);

  CompoundHeader header;
  header.sectorShift = std::countr_zero(sectorSize);
  header.directory = sectors.Put(AsBytes(nodes));
  header.miniAllocation = sectors.Put(AsBytes(miniSectors.table));
  header.miniAllocationSectors = miniSectors.table.size() / perSector;
  if (sectorSize != 512) {
    header.majorVersion = 4;
    header.directorySectors = AsBytes(nodes).size() / sectorSize;
  }

  // The allocation table and the list of its sectors lie in sectors that it describes too.
  const std::size_t first = sectors.table.size();
  std::size_t count = 0, listCount = 0;
  while (count != Parts(first + count + listCount, perSector)) {
    count = Parts(first + count + listCount, perSector);
    listCount =
        count <= header.allocation.size() ? 0 : Parts(count - header.allocation.size(), perSector - 1);
  }
  header.allocationSectors = count;
  header.allocationListSectors = listCount;
  sectors.table.insert(sectors.table.end(), count, kAllocationSector);
  sectors.table.insert(sectors.table.end(), listCount, kAllocationListSector);
  Pad(sectors.table, perSector, kFreeSector);

  header.allocation.fill(kFreeSector);
  std::vector<std::uint32_t> list;
  for (std::size_t i = 0; i < count; ++i) {
    if (i < header.allocation.size()) {
      header.allocation[i] = first + i;
    } else {
      if (list.size() % perSector == perSector - 1)
        list.push_back(first + count + list.size() / perSector + 1);
      list.push_back(first + i);
    }
  }
  Pad(list, perSector, kFreeSector);
  if (listCount > 0) {
    header.allocationList = first + count;
    list.back() = kEndOfChain;
  }

  Buffer file(sectorSize);
  std::memcpy(file.data(), &header, sizeof header);
  for (const Bytes part : {Bytes(sectors.data), AsBytes(sectors.table), AsBytes(list)}) {
    file.insert(file.end(), part.begin(), part.end());
  }
  return file;
}
