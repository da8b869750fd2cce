#include "library/SymbolLibrary.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <mutex>
#include <stdexcept>

#include "objects/symbols/Symbol.h"
#include "platform/Text.h"
#include "resources/Symbols.h"

namespace {

using Words = std::vector<std::string_view>;
// The commands of each keyword and each shape.
using Entries = std::map<std::string, std::string>;

Words Split(std::string_view text, std::string_view separators) {
  Words words;
  for (std::size_t start = 0; start < text.size();) {
    const std::size_t end = std::min(text.find_first_of(separators, start), text.size());
    if (end > start) words.push_back(text.substr(start, end - start));
    start = end + 1;
  }
  return words;
}

float Number(std::string_view word) {
  double number = 0;
  const char* end = word.data() + word.size();
  if (std::from_chars(word.data(), end, number).ptr != end) throw std::invalid_argument("not a number");
  return static_cast<float>(number);
}

// The n-th value of "1..99" or "A..Z"; nothing behind the last.
std::optional<std::string> ValueOfRange(std::string_view range, int n) {
  const Words ends = Split(range, ".");
  if (range.front() >= 'A') {
    const char letter = static_cast<char>(range.front() + n);
    return letter <= range.back() ? std::optional(std::string(1, letter)) : std::nullopt;
  }
  const int number = static_cast<int>(Number(ends.at(0))) + n;
  return number <= Number(ends.at(1)) ? std::optional(std::to_string(number)) : std::nullopt;
}

// The line of the n-th member of a family; nothing behind the last. A line without ranges is its only member.
std::optional<std::string> Member(std::string_view line, int n) {
  const Words pieces = Split(line, "{}");  // every second one is a range
  if (pieces.size() == 1 && n > 0) return std::nullopt;
  std::string member;
  for (std::size_t i = 0; i < pieces.size(); ++i) {
    const std::optional<std::string> piece = i % 2 ? ValueOfRange(pieces[i], n) : std::string(pieces[i]);
    if (!piece) return std::nullopt;
    member += *piece;
  }
  return member;
}

// A keyword may hold spaces. The origin is only for those who read the text.
void AddEntry(std::string_view line, Entries& entries) {
  const std::size_t nameEnd = line.starts_with('<') ? line.find('>') + 1 : line.find(' ');
  const std::size_t originEnd = line.find(' ', line.find_first_not_of(' ', nameEnd));
  entries.emplace(line.substr(0, nameEnd), line.substr(originEnd));
}

Entries ReadEntries() {
  Entries entries;
  for (const std::string_view line : Split(kSymbolsText, "\r\n")) {
    if (line.starts_with("//")) continue;
    for (int n = 0; const std::optional<std::string> member = Member(line, n); ++n) {
      AddEntry(*member, entries);
    }
  }
  return entries;
}

// Throws for what is mistyped.
void Draw(const Entries& entries, std::string_view name, SymbolDrawing& drawing) {
  for (const std::string_view command : Split(entries.at(std::string(name)), ";")) {
    const Words words = Split(command, ", ");
    const auto is = [&](std::string_view word, std::size_t operands) {
      return words[0] == word && words.size() == 1 + operands;
    };
    const auto number = [&](std::size_t i) { return Number(words.at(i)); };
    const auto point = [&](std::size_t i) { return SymbolPoint{number(i), number(i + 1), 0}; };
    const auto arc = [&] { return SymbolArc{number(3), point(1), number(4), number(5)}; };
    if (words.size() == 1) {
      Draw(entries, words[0], drawing);
    } else if (words.at(0) == "L") {
      for (std::size_t i = 3; i < words.size(); i += 2) drawing.lines.push_back({point(i - 2), point(i)});
    } else if (is("C", 3)) {
      drawing.circles.push_back({number(3), point(1)});
    } else if (is("A", 5)) {
      drawing.arcs.push_back(arc());
    } else if (is("SA", 5)) {
      drawing.solidArcs.push_back(arc());
    } else if (is("P", 6)) {
      drawing.polylines.push_back({{point(1), point(3), point(5)}});
    } else if (is("T", 3)) {
      drawing.texts.push_back({std::string(words[3]), point(1)});
    } else if (is("BO", 2)) {
      drawing.box = {number(1), number(2)};
    } else {
      throw std::invalid_argument("not a command");
    }
  }
}

struct {
  std::mutex lock;
  Entries entries;
  std::map<std::string, CSymbol> symbols;
} cache;

}  // namespace

ISymbol* FindSymbol(std::u16string_view keyword) {
  const std::string name = WideToUtf8(keyword);
  const std::lock_guard guard(cache.lock);
  if (const auto known = cache.symbols.find(name); known != cache.symbols.end()) return &known->second;
  if (cache.entries.empty()) cache.entries = ReadEntries();
  if (!name.starts_with('<') || !cache.entries.contains(name)) return nullptr;
  SymbolDrawing drawing;
  Draw(cache.entries, name, drawing);
  return &cache.symbols.emplace(name, std::move(drawing)).first->second;
}

void ForgetSymbols() {
  const std::lock_guard guard(cache.lock);
  cache.symbols.clear();
  cache.entries.clear();
}
