#pragma once

#include "platform/CompoundFile.h"

// The fixed records of compound files. Their numbers are little-endian, as is every system we build for.

constexpr std::array<std::uint8_t, 8> kCompoundSignature = {0xD0, 0xCF, 0x11, 0xE0, 0xA1, 0xB1, 0x1A, 0xE1};
constexpr std::int64_t kMiniSectorSize = 64;
constexpr std::int64_t kMiniStreamLimit = 4096;  // shorter streams lie in mini sectors

// Sector numbers with a meaning. Real sectors are numbered from the end of the header's sector.
enum SectorMark : std::uint32_t {
  kAllocationListSector = 0xFFFFFFFC,
  kAllocationSector = 0xFFFFFFFD,
  kEndOfChain = 0xFFFFFFFE,
  kFreeSector = 0xFFFFFFFF,
};
constexpr std::uint32_t kNoNode = 0xFFFFFFFF;

struct CompoundHeader {
  std::array<std::uint8_t, 8> signature = kCompoundSignature;
  ClassId classId{};
  std::uint16_t minorVersion = 0x3E;
  std::uint16_t majorVersion = 3;  // 4 with large sectors
  std::uint16_t byteOrder = 0xFFFE;
  std::uint16_t sectorShift = 9;
  std::uint16_t miniSectorShift = 6;
  std::uint8_t reserved[6] = {};
  std::uint32_t directorySectors = 0;  // counted with large sectors only
  std::uint32_t allocationSectors = 0;
  std::uint32_t directory = kEndOfChain;
  std::uint32_t transaction = 0;
  std::uint32_t miniStreamLimit = kMiniStreamLimit;
  std::uint32_t miniAllocation = kEndOfChain;
  std::uint32_t miniAllocationSectors = 0;
  // The sectors of the allocation table: the first ones here, the others in a chain of list sectors.
  std::uint32_t allocationList = kEndOfChain;
  std::uint32_t allocationListSectors = 0;
  std::array<std::uint32_t, 109> allocation;
};
static_assert(sizeof(CompoundHeader) == 512);

enum class NodeType : std::uint8_t { Unused = 0, Storage = 1, Stream = 2, Root = 5 };

// An entry of the directory. What a storage holds is a red-black tree that begins at its child.
struct CompoundNode {
  std::array<char16_t, 32> name{};
  std::uint16_t nameSize = 0;  // in bytes, with the 0 at its end
  NodeType type = NodeType::Unused;
  std::uint8_t black = 0;
  std::uint32_t left = kNoNode;
  std::uint32_t right = kNoNode;
  std::uint32_t child = kNoNode;
  ClassId classId{};
  std::uint32_t state = 0;
  std::uint32_t created[2] = {};
  std::uint32_t modified[2] = {};
  std::uint32_t sector = 0;
  std::uint64_t size = 0;
};
static_assert(sizeof(CompoundNode) == 128);
