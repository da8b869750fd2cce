#pragma once

#include <cstdint>
#include <span>
#include <string_view>

class CDataParser;
class su_CArchive;
struct LayoutBlock;

// One step of a layout: a field, or the beginning of a group, whose own steps follow it.
struct LayoutStep {
  enum Kind : std::uint8_t {
    End,     // of a group or of the text; only the parser knows it
    Field,   // so many times
    Gate,    // a group for the versions that the comparison holds for
    Repeat,  // a group as often as the value says
    When,    // a group if the comparison holds for the value
  };
  enum Type : std::uint8_t { Bytes, Back, String, Object, Array, Block, Kept, Constant };

  Kind kind = End;
  Type type = Bytes;
  char letter = 0;             // the value is kept under this letter, or comes from there
  char bracket = 0;            // End: what makes it
  std::int32_t size = 0;       // of Bytes and Back; the value of Constant
  std::int32_t times = 1;      // Field
  std::int32_t length = 0;     // of a group: how many steps follow inside it
  std::string_view name = {};  // of a Block; of an Object, the only class that may stand there
  const LayoutBlock* block = nullptr;

  // Gate, When: the comparison holds for the numbers from `low` to `high`, or for all others.
  std::int32_t low = 0;
  std::int32_t high = 0;
  bool others = false;
  constexpr bool Holds(std::int64_t value) const { return (low <= value && value <= high) != others; }
};

// What the data of a record consist of, field by field and for every version; Layout.md tells the notation.
// A mistyped one does not compile.
class Layout {
 public:
  constexpr Layout() = default;
  consteval Layout(const char* text);  // whoever writes one includes archive/LayoutText.h

  // The text is parsed when they are first asked for, once in a process.
  std::span<const LayoutStep> Steps() const;

 private:
  const char* text_ = "";
};

// A run of fields that layouts call by a name: a layout itself, or a function.
struct LayoutBlock {
  std::string_view name;
  Layout layout = {};
  void (*read)(CDataParser& in) = nullptr;
  void (*readRecords)(su_CArchive& in) = nullptr;  // only an archive can pass over this one
};

// One for each of kLayoutBlockNames. They stand in Features/Blocks.cpp.
extern const std::span<const LayoutBlock> kLayoutBlocks;

// Reads the objects that a layout meets.
class ObjectReader {
 public:
  // Reads the next object, which is null unless it is of that class (empty: any); whether there is one.
  virtual bool ReadObject(CDataParser& in, std::string_view className) = 0;
  virtual su_CArchive* Archive() { return nullptr; }

 protected:
  ~ObjectReader() = default;
};
