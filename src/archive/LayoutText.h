#pragma once

#include <algorithm>
#include <limits>

#include "archive/Layout.h"
#include "archive/LayoutBlocks.h"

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

consteval Layout::Layout(const char* text) : text_(text) { LayoutParser(text).Check(); }
