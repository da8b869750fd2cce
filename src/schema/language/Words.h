#pragma once

#include <cstdint>
#include <limits>
#include <span>

#include "archive/Layout.h"

class Interpreter;

// So many of the following lines are passed over, if the value of the statement lies in the range, or
// outside.
struct LinesPassed {
  std::int32_t count = 0;
  std::int64_t low = std::numeric_limits<std::int64_t>::min();
  std::int64_t high = std::numeric_limits<std::int64_t>::max();
  bool outside = false;

  int For(std::int64_t value) const { return (low <= value && value <= high) != outside ? count : 0; }
};

// What a statement does. Each word has a register, which keeps the number that its layout begins with until
// the word is met again. That is its value, unless it asks for the register of another word.
//
// In these layouts, `obj<X>` is a tag and the data of class X, or of a member of family X; `obj<X_st>` is
// that structure, without a tag; a bare `obj` is only a tag.
struct Word {
  std::string_view name;
  Layout layout = {};
  LinesPassed passed = {};
  std::string_view asks = {};
  void (*run)(Interpreter& it, std::int64_t& value) = nullptr;  // behind the layout
  std::int64_t first = 0;                                       // in its register
};

std::span<const Word> AllWords();
const Word* FindWord(std::string_view name);  // null for what is none
std::int32_t RegisterOf(const Word& word);    // the one that has its value

// The words that other statements know.
extern const Word &kWordOfObjects, &kWordOfCondition, &kWordOfShortCount, &kWordOfCount, &kWordOfBaseFeature;
