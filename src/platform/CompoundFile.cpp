#include "platform/CompoundFile.h"

#include <algorithm>
#include <cstring>
#include <limits>
#include <utility>

#include "platform/CompoundFormat.h"
#include "platform/Text.h"

namespace {

using Extents = std::vector<CompoundFile::Extent>;

constexpr std::int64_t kToTheEnd = std::numeric_limits<std::int64_t>::max();
constexpr int kDeepestStorage = 16;

void Append(Extents& extents, std::int64_t offset, std::int64_t size) {
  if (!extents.empty() && extents.back().offset + extents.back().size == offset) {
    extents.back().size += size;
  } else {
    extents.push_back({offset, size});
  }
}

// The first bytes of a chain of sectors. What it passes is taken out of the table: no sector belongs to
// two streams, and a chain that runs in a circle ends.
template <class OffsetOf>
Extents Take(std::vector<std::uint32_t>& table, std::int64_t sectorSize, OffsetOf offsetOf,
             std::uint32_t sector, std::int64_t size) {
  Extents extents;
  while (size > 0 && sector < table.size()) {
    const std::uint32_t next = std::exchange(table[sector], kFreeSector);
    if (next == kFreeSector) break;
    Append(extents, offsetOf(sector), std::min(size, sectorSize));
    size -= sectorSize;
    sector = next;
  }
  return extents;
}

// The places of the mini sectors that fill them.
std::vector<std::int64_t> PlacesIn(const Extents& extents) {
  std::vector<std::int64_t> places;
  for (const CompoundFile::Extent& extent : extents) {
    for (std::int64_t at = 0; at < extent.size; at += kMiniSectorSize) places.push_back(extent.offset + at);
  }
  return places;
}

template <class T>
std::vector<T> RecordsIn(const std::optional<Buffer>& data) {
  std::vector<T> records(data ? data->size() / sizeof(T) : 0);
  if (!records.empty()) std::memcpy(records.data(), data->data(), records.size() * sizeof(T));
  return records;
}

std::u16string_view NameOf(const CompoundNode& node) {
  const std::size_t length = std::min<std::size_t>(node.nameSize / 2, node.name.size());
  return {node.name.data(), length - (length > 0)};
}

}  // namespace

// Lists the directory. It claims the sectors of every stream on the way, which costs a pass over the
// allocation table and leaves nothing to be looked up later.
struct CompoundFile::Reader {
  explicit Reader(CompoundFile& target) : file(target) {}

  CompoundFile& file;
  std::int64_t sectorSize = 0;
  std::vector<std::uint32_t> table;
  std::vector<std::uint32_t> miniTable;
  std::vector<std::int64_t> miniSectors;  // where they lie in the file
  std::vector<CompoundNode> nodes;

  std::int64_t OffsetOf(std::uint32_t sector) const { return (std::int64_t{sector} + 1) * sectorSize; }

  Extents TakeSectors(std::uint32_t first, std::int64_t size) {
    return Take(
        table, sectorSize, [&](std::uint32_t sector) { return OffsetOf(sector); }, first, size);
  }
  Extents TakeMiniSectors(std::uint32_t first, std::int64_t size) {
    return Take(
        miniTable, kMiniSectorSize, [&](std::uint32_t sector) { return miniSectors[sector]; }, first, size);
  }

  bool ReadTable(const CompoundHeader& header) {
    const std::int64_t sectors = (file.Size() + sectorSize - 1) / sectorSize - 1;
    const std::int64_t perSector = sectorSize / sizeof(std::uint32_t);
    const std::size_t wanted = std::min<std::int64_t>(header.allocationSectors, sectors / perSector + 1);

    std::vector<std::uint32_t> list(header.allocation.begin(), header.allocation.end());
    for (std::uint32_t next = header.allocationList; list.size() < wanted; list.pop_back()) {
      const auto more = RecordsIn<std::uint32_t>(file.ReadExtents({{OffsetOf(next), sectorSize}}));
      if (more.empty()) return false;
      list.insert(list.end(), more.begin(), more.end());
      next = list.back();
    }
    list.resize(wanted);

    Extents extents;
    for (const std::uint32_t sector : list) Append(extents, OffsetOf(sector), sectorSize);
    table = RecordsIn<std::uint32_t>(file.ReadExtents(extents));
    table.resize(std::min<std::size_t>(table.size(), sectors));
    return !table.empty();
  }

  std::int64_t SizeOf(const CompoundNode& node) const {
    // With small sectors the upper half means nothing, and old writers left anything there.
    return sectorSize == 512 ? static_cast<std::uint32_t>(node.size)
                             : static_cast<std::int64_t>(node.size & kToTheEnd);
  }

  bool Read() {
    CompoundHeader header;
    if (!file.ReadAt(0, {reinterpret_cast<std::uint8_t*>(&header), sizeof header}) ||
        header.signature != kCompoundSignature || (header.sectorShift != 9 && header.sectorShift != 12) ||
        header.miniStreamLimit != kMiniStreamLimit) {
      return false;
    }
    sectorSize = std::int64_t{1} << header.sectorShift;
    if (!ReadTable(header)) return false;

    nodes = RecordsIn<CompoundNode>(file.ReadExtents(TakeSectors(header.directory, kToTheEnd)));
    if (nodes.empty() || nodes[0].type != NodeType::Root) return false;
    miniSectors = PlacesIn(TakeSectors(nodes[0].sector, SizeOf(nodes[0])));
    miniTable = RecordsIn<std::uint32_t>(
        file.ReadExtents(TakeSectors(header.miniAllocation, header.miniAllocationSectors * sectorSize)));
    miniTable.resize(std::min(miniTable.size(), miniSectors.size()));

    const CompoundNode root = std::exchange(nodes[0], {});
    file.entries_.push_back({{}, {}, true, root.classId, 0, {}});
    List(root.child, {}, 1);
    return true;
  }

  Entry EntryOf(const CompoundNode& node, const std::u16string& folder) {
    Entry entry{std::u16string(NameOf(node)), folder, true, node.classId, 0, {}};
    if (node.type == NodeType::Stream) {
      entry.isStorage = false;
      entry.size = SizeOf(node);
      entry.extents = entry.size < kMiniStreamLimit ? TakeMiniSectors(node.sector, entry.size)
                                                    : TakeSectors(node.sector, entry.size);
    }
    return entry;
  }

  // Lists a storage's contents, a tree, from left to right. What it passes is taken out of the directory,
  // so a damaged one ends too.
  void List(std::uint32_t at, const std::u16string& folder, int depth) {
    std::vector<CompoundNode> pending;
    while (true) {
      while (at < nodes.size() && nodes[at].type != NodeType::Unused) {
        pending.push_back(std::exchange(nodes[at], {}));
        at = pending.back().left;
      }
      if (pending.empty()) return;
      const CompoundNode node = pending.back();
      pending.pop_back();
      file.entries_.push_back(EntryOf(node, folder));
      if (node.type != NodeType::Stream && depth < kDeepestStorage) {
        List(node.child, file.entries_.back().Path(), depth + 1);
      }
      at = node.right;
    }
  }
};

std::optional<CompoundFile> CompoundFile::Open(const File* file, Bytes data) {
  CompoundFile compound;
  compound.file_ = file;
  compound.data_ = data;
  if (!Reader(compound).Read()) return {};
  return compound;
}

const CompoundFile::Entry* CompoundFile::Find(std::u16string_view path) const {
  const auto found =
      std::ranges::find_if(entries_, [&](const Entry& it) { return EqualNoCaseAscii(it.Path(), path); });
  return found == entries_.end() ? nullptr : &*found;
}

std::optional<Buffer> CompoundFile::Read(const Entry& stream) const {
  std::optional<Buffer> data = ReadExtents(stream.extents);
  if (data && static_cast<std::int64_t>(data->size()) != stream.size) data.reset();
  return data;
}

std::optional<Buffer> CompoundFile::Read(const File& file, const Entry& stream) {
  CompoundFile unlisted;
  unlisted.file_ = &file;
  return unlisted.Read(stream);
}

std::int64_t CompoundFile::Size() const {
  return file_ ? file_->Size() : static_cast<std::int64_t>(data_.size());
}

bool CompoundFile::ReadAt(std::int64_t offset, std::span<std::uint8_t> into) const {
  if (file_) return file_->ReadAt(offset, into);
  if (offset > Size() || static_cast<std::int64_t>(into.size()) > Size() - offset) return false;
  std::copy_n(data_.begin() + offset, into.size(), into.begin());
  return true;
}

std::optional<Buffer> CompoundFile::ReadExtents(const std::vector<Extent>& extents) const {
  std::int64_t size = 0;
  for (const Extent& extent : extents) size += extent.size;
  Buffer data(size);
  std::int64_t at = 0;
  for (const Extent& extent : extents) {
    if (!ReadAt(extent.offset, std::span(data).subspan(at, extent.size))) return {};
    at += extent.size;
  }
  return data;
}
