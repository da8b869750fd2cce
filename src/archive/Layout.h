#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <span>
#include <string_view>

#include "archive/LayoutBlocks.h"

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

// Takes the text of a layout apart. It throws what is wrong with it, which stops the compiler.
class LayoutParser {
 public:
  explicit constexpr LayoutParser(const char* text) : at_(text) {}

  constexpr LayoutStep Next();
  // Walks to the End that the bracket makes. Only letters that were met can be used.
  constexpr void Check(char bracket = '\0', unsigned letters = 0);

 private:
  constexpr void SkipSpace();
  constexpr void ReadValue(LayoutStep& step);
  constexpr void ReadComparison(LayoutStep& step);
  constexpr std::int32_t ReadNumber();
  constexpr bool Take(char c) {
    if (*at_ != c) return false;
    ++at_;
    return true;
  }

  const char* at_;
};

constexpr LayoutStep LayoutParser::Next() {
  SkipSpace();
  LayoutStep step;
  if (*at_ == '\0') return step;
  if (*at_ == ']' || *at_ == ')' || *at_ == '}') {
    step.bracket = *at_++;
    return step;
  }
  if (Take('[')) {
    step.kind = LayoutStep::Gate;
    ReadComparison(step);
  } else if (Take('{')) {
    step.kind = LayoutStep::Repeat;
    ReadValue(step);
    if (!Take(':')) throw "a count ends with ':'";
  } else if (Take('?') || Take('!')) {
    step.kind = LayoutStep::When;
    step.others = at_[-1] == '?';  // than 0
    ReadValue(step);
    if (*at_ != '(') ReadComparison(step);
    if (!Take('(')) throw "what is present on a condition stands in '(' ')'";
  } else {
    step.kind = LayoutStep::Field;
    ReadValue(step);
    if (Take('*')) step.times = ReadNumber();
  }
  return step;
}

constexpr void LayoutParser::SkipSpace() {
  for (bool isComment = false; *at_ != '\0'; ++at_) {
    if (at_[0] == '/' && at_[1] == '/') isComment = true;
    if (*at_ == '\n') isComment = false;
    if (!isComment && *at_ != ' ' && *at_ != '\n') return;
  }
}

constexpr void LayoutParser::ReadValue(LayoutStep& step) {
  if (*at_ >= '0' && *at_ <= '9') {
    step.type = LayoutStep::Constant;
    step.size = ReadNumber();
    return;
  }
  const char* word = at_;
  while (*at_ >= 'a' && *at_ <= 'z') ++at_;
  const std::string_view name(word, at_ - word);
  if (name.size() == 1 && *word <= 'e') {
    step.letter = *word;
    if (*at_ == ':' && at_[1] != ' ' && at_[1] != '\n') {
      ++at_;
      return ReadValue(step);
    }
    step.type = LayoutStep::Kept;
  } else if (name == "u" || name == "f") {
    const std::int32_t bits = ReadNumber();
    if (name == "f" ? bits != 64 : bits != 8 && bits != 16 && bits != 32) throw "there is no such width";
    step.size = bits / 8;
  } else if (name == "skip" || name == "back") {
    step.type = name == "skip" ? LayoutStep::Bytes : LayoutStep::Back;
    step.size = ReadNumber();
  } else if (name == "str") {
    step.type = LayoutStep::String;
  } else if (name == "arr") {
    step.type = LayoutStep::Array;
  } else if (name == "obj") {
    step.type = LayoutStep::Object;
    if (Take('<')) {
      const char* from = at_;
      while (*at_ != '>') {
        if (*at_++ == '\0') throw "'>' is missing";
      }
      step.name = std::string_view(from, at_++ - from);
    }
  } else {
    step.type = LayoutStep::Block;
    step.name = name;
    if (std::ranges::count(kLayoutBlockNames, name) == 0) throw "there is no such field";
  }
}

constexpr void LayoutParser::ReadComparison(LayoutStep& step) {
  const char sign = *at_;
  if (!Take('<') && !Take('>') && !Take('=')) throw "a comparison is missing";
  const int apart = sign == '=' || Take('=') ? 0 : 1;
  const std::int32_t number = ReadNumber();
  step.low = sign == '<' ? std::numeric_limits<std::int32_t>::min() : number + apart;
  step.high = sign == '>' ? std::numeric_limits<std::int32_t>::max() : number - apart;
  step.others = false;
}

constexpr std::int32_t LayoutParser::ReadNumber() {
  const bool negative = Take('-');
  if (*at_ < '0' || *at_ > '9') throw "a number is missing";
  std::int32_t number = 0;
  while (*at_ >= '0' && *at_ <= '9') number = 10 * number + (*at_++ - '0');
  return negative ? -number : number;
}

constexpr void LayoutParser::Check(char bracket, unsigned letters) {
  for (LayoutStep step = Next();; step = Next()) {
    using enum LayoutStep::Kind;
    using enum LayoutStep::Type;
    if (step.kind == End) {
      if (step.bracket != bracket) throw "a bracket is missing";
      return;
    }
    const unsigned letter = step.letter == 0 ? 0 : 1u << (step.letter - 'a');
    if (step.type == Kept && !(letters & letter)) throw "nothing was kept under this letter";
    letters |= letter;
    const bool isNumber = step.type == Bytes && (step.size == 1 || step.size == 2 || step.size == 4);
    const bool hasValue = isNumber || step.type == Object || step.type == Kept || step.type == Constant;
    if (!hasValue && (step.kind == When || step.kind == Repeat || letter != 0)) throw "this has no value";
    if (step.kind == Field && step.type == Kept) throw "a letter is no field";
    if (step.kind != Repeat && step.type == Constant) throw "a number is only a count";
    if (step.kind == Gate) Check(']', letters);
    if (step.kind == Repeat) Check('}', letters);
    if (step.kind == When) Check(')', letters);
  }
}

// What the data of a record consist of, field by field and for every version; Layout.md tells the notation.
// A mistyped one does not compile.
class Layout {
 public:
  consteval Layout(const char* text) : text_(text) { LayoutParser(text).Check(); }

  // The text is parsed when they are first asked for, once in a process.
  std::span<const LayoutStep> Steps() const;

 private:
  const char* text_;
};

// A run of fields that layouts call by a name: a layout itself, or a function.
struct LayoutBlock {
  std::string_view name;
  Layout layout = "";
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
