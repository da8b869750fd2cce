#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Bytes.h"

class CSolidWorksDoc;

// An element of the KeyWords: a feature, a component, a sheet, a note; or a detail of one, as a "Dimension".
struct KeywordRecord {
  struct Attribute {
    std::string name;
    std::u16string value;
  };

  std::string element;  // "Feature", "Sketch", "Extrusion", "Cut", "HoleWizard", "Reference" …
  std::u16string text;  // of a dimension as it is shown: "R0.5", "45°", "&lt;MOD-DIAM&gt;3"
  std::vector<Attribute> attributes;
  std::vector<KeywordRecord> children;

  // None up to version 3400; -1 for what is not in the feature tree.
  std::optional<std::int32_t> id() const;
  std::u16string_view name() const { return Value("Name").value_or(u""); }
  // In the author's language; of a component or a feature from another part, the name of that document.
  std::optional<std::u16string_view> type() const { return Value("Type"); }
  std::optional<std::u16string_view> Value(std::string_view attribute) const;
};

// The stream "KeyWords", in which a document lists what it is made of, suppressed features too. Documents
// have it since version 3400.
class Keywords {
 public:
  using List = std::span<const KeywordRecord* const>;  // in the order of the stream

  explicit Keywords(const CSolidWorksDoc& root);
  explicit Keywords(Bytes data);
  Keywords(const Keywords&) = delete;

  // False when the stream is missing or malformed; then there are no records.
  explicit operator bool() const { return isLoaded_; }
  const std::vector<KeywordRecord>& Records() const { return records_; }

  // The lookups compare exactly, and pass over the records "Configuration".
  const KeywordRecord* Find(std::int32_t id) const;  // the first; null when there is none
  const KeywordRecord* Find(std::u16string_view name) const;
  // The records that have the value in any attribute.
  List WithValue(std::u16string_view value) const;
  // The features that have the type of the one with that name, itself included.
  List OfSameType(std::u16string_view name) const;
  // The type of the first record that has one, and the value in any attribute.
  std::optional<std::u16string_view> TypeOf(std::u16string_view value) const;

 private:
  using Index = std::map<std::u16string_view, std::vector<const KeywordRecord*>>;

  void Enter(const KeywordRecord& record);

  bool isLoaded_ = false;
  std::vector<KeywordRecord> records_;
  std::map<std::int32_t, const KeywordRecord*> byId_;
  Index byName_, byType_, byValue_;
};
