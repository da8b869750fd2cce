#pragma once

#include <optional>
#include <string>

#include "archive/Archive.h"

// A text that a document may not have, which is not the same as an empty one.
using OptionalText = std::optional<std::u16string>;

// How a text is written.
struct TextFormatBlock {
  OptionalText faceName;
  std::uint32_t word1 = 0;
  double size1 = -1;        // the height, in metres
  std::int32_t word2 = -1;  // the height in points, where it is given so
  double size2 = 0;         // the angle
  double size3 = -1;
  double factor1 = 1;
  double factor2 = 1;
  std::uint8_t flag1 = 0;
  std::uint8_t flag2 = 0;
  std::uint32_t word3 = 0;
};

TextFormatBlock ReadCharFormat(CDataParser& in);

class utCharFormat_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override { block = ReadCharFormat(in); }

  TextFormatBlock block;
};
