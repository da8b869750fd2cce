#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

struct Word;

// How many: a number, or where it comes from.
struct Amount {
  enum Source : std::uint8_t { Unchanged, Number, Register, Stored16, Stored32 };
  Source source = Unchanged;
  std::int32_t value = 0;  // the number, or the index of the register
};

// One line of a definition, resolved when the schema is loaded.
struct Statement {
  const Word* word = nullptr;  // null for a line that reads nothing, such as the end of a block
  Amount amount;
  std::string_view objects;  // their class or family
  std::int32_t extent =
      0;  // the lines up to the end of a case or a condition; the size of the next line's element
};

// What the interpreter does besides, for the definitions of a few classes.
enum class Hook : std::uint8_t {
  None,
  Radius,
  ExtrudedSurface,
  EdgeFlange,
  Thread,
  ContourChooser,
  Profile,
  CurveReference,
  Element
};

struct Definition {
  std::string_view name;
  std::vector<Statement> statements;
  Hook hook = Hook::None;
};

// The definitions that hold for documents of one version. resources/Schema.txt tells the language.
class FeatureSchema {
 public:
  // The text must outlive it.
  FeatureSchema(std::string_view text, std::int32_t version);
  // Ours; an empty one for a version that has none.
  static const FeatureSchema& Of(std::int32_t version);

  const Definition* Find(std::string_view name) const;
  bool IsMember(std::string_view className, std::string_view family) const;

 private:
  std::map<std::string_view, Definition> definitions_;
  std::map<std::string_view, std::vector<std::string_view>> families_;
};

inline bool IsFamily(std::string_view name) { return name.starts_with("virtual-"); }
