#pragma once

#include <array>
#include <vector>

#include "Features/annotations/TextFormat.h"

// The compartments of a frame in the first form.
struct GtolToleranceCell {
  bool flag = false;
  OptionalText text1, text2;
  bool projectedFlag = false;
  OptionalText projectedText;
};

struct GtolDatumCell {
  OptionalText datumText, modifierText;
};

// The tolerance of a frame in the second form.
struct GtolCompositeBlock {
  struct Item {
    std::uint32_t key = 0;
    std::uint32_t cell = 0;
    double value = 0;
    OptionalText text;
  };
  struct WordPair {
    std::uint32_t code, word;
  };

  std::vector<Item> items;
  std::array<WordPair, 3> wordPairs{};  // for the items of the keys 0 to 2
  std::vector<std::array<std::uint32_t, 4>> cells;
  std::uint32_t m1 = 0, m2 = 0, modifierMode = 0, p1 = 0, p2 = 0;
  std::uint32_t word5 = 0, word6 = 0, q1 = 0, q2 = 0, word7 = 0;
  std::uint32_t switch1 = 0, switch2 = 0, modifierFlag = 0;
};

struct GtolDatumEntry {
  std::u16string text1, text2;
  double value = 0;
  std::int16_t word = 0;
  std::uint8_t byte = 0;
};

// A compartment for datums in the second form.
struct GtolDatumGroupBlock {
  std::int16_t wordA = 0, wordB = 0;
  std::vector<std::vector<GtolDatumEntry>> groups;
};

struct GtolIndicator {
  std::uint32_t code = 0;
  std::u16string text1, text2;
};

struct GtolFrameBlock {
  OptionalText symbolText;
  std::array<GtolToleranceCell, 2> toleranceCells;
  std::array<GtolDatumCell, 3> datumCells;
  std::uint32_t markA = 0, markB = 0;

  bool hasComposite = false;  // it is of the second form, and only then has these:
  GtolCompositeBlock composite;
  std::vector<GtolDatumGroupBlock> datumGroups;
  std::vector<GtolIndicator> indicators;
};

struct GtolBlock {
  std::vector<GtolFrameBlock> frames;
  bool flagA = false, flagB = false, flagC = false;
  std::array<OptionalText, 2> pair, secondPair;
  bool projectedFlag = false;
  OptionalText projectedText;
  OptionalText extraText1, extraText2;

  bool frameFlag = false;
  std::uint32_t frameMode = 0;
  double displayValue = 0;
  std::uint32_t instances = 1;
};
