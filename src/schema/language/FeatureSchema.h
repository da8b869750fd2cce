#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string_view>
#include <vector>

#include "archive/RecordClasses.h"

class Interpreter;
struct Definition;
struct Word;

// How many: a number, or where it comes from.
struct Amount {
  enum Source : std::uint8_t { Unchanged, Number, Register, Stored16, Stored16ButLast, Stored32 };
  Source source = Unchanged;
  std::int32_t value = 0;  // the number, or the index of the register
};

// What the interpreter does besides, at some lines of a few classes.
using Hook = void(Interpreter& it);

// One line of a definition, resolved when the schema is loaded.
struct Statement {
  const Word* word = nullptr;  // null for a line that reads nothing, such as the end of a block
  Amount amount;
  const Definition* named = nullptr;  // the structure, or the class or family of the objects
  std::int32_t extent = 0;            // the lines of a case or a condition; the size that the next line names
  Hook* before = nullptr;
  Hook* behindReference = nullptr;  // in place of the data of an object that is null or was written sooner
};

// What a name stands for: a class or a structure with its lines, a family, or a class that has only a row.
struct Definition : RecordClass {
  enum Kind : std::uint8_t { Undefined, Lines, Family };
  // Some statements ask in what they stand.
  enum Role : std::uint8_t { None, Profile, CurveReference, Thread, Fillet, SketchHolder };

  Kind form = Undefined;
  Role role = None;
  std::vector<Statement> statements;
  std::set<const Definition*> members;
};

// The definitions that hold for documents of one version. resources/Schema.txt tells the language.
class FeatureSchema {
 public:
  // The text must outlive it.
  FeatureSchema(std::string_view text, std::int32_t version);
  FeatureSchema(const FeatureSchema&) = delete;
  // Ours; an empty one for a version that has none.
  static const FeatureSchema& Of(std::int32_t version);

  // Null for a name that stands neither in the text nor in a row.
  const Definition* Find(std::string_view name) const;

 private:
  Definition& Entry(std::string_view name);
  Statement Resolve(std::span<const std::string_view> lines);

  std::map<std::string_view, Definition> definitions_;
};

// In the pattern, a '*' stands for any letters.
bool Matches(std::string_view name, std::string_view pattern);
