#pragma once

#include "Features/annotations/TextFormat.h"
#include "archive/Coordinates.h"

// A text as records of all kinds hold it. Layouts call it `textstyle`.
struct PlacedText {
  std::u16string text;
  Vector position{};
  std::optional<TextFormatBlock> format;
  std::uint32_t word = 0;
};

PlacedText ReadPlacedText(su_CArchive& in);

// One piece of a text that is shown: a character of the stored text, or something that stands between them.
class moTextData_c : public su_CObject {
 public:
  enum Kind { Char, Stacked, Symbol, Link };
  void Serialize(su_CArchive& in) override;

  std::optional<std::uint32_t> index;  // of the character
  std::u16string text;
};

class moGenTextDataList_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;
  std::u16string Assemble(std::u16string_view stored) const;

  bool flag = false;

 private:
  std::vector<su_CObject*> pieces_;
};

// A text with symbols, fractions and several lines.
class moGenericText_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  PlacedText shown;
  bool listFlag = false;
};
