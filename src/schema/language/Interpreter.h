#pragma once

#include "archive/Archive.h"
#include "archive/ObjectIndex.h"
#include "schema/language/FeatureSchema.h"

// Reads records in the middle of the feature data: by its row where a class has one, else by its definition
// in the schema. What cannot be read spends the cursor.
class Interpreter final : private ObjectReader {
 public:
  Interpreter(const CDataParser& at, const ObjectIndex& index, const FeatureSchema& schema);
  Interpreter(const CDataParser& at, const ObjectIndex& index)
      : Interpreter(at, index, FeatureSchema::Of(at.Version())) {}

  su_CArchive& In() { return in_; }
  // With objects as Words.h tells.
  void Pass(Layout layout) { in_.CDataParser::Pass(layout, *this); }
  void Run(std::string_view definition);
  // The class of the object whose data follow; empty when none does. One outside the family fails.
  std::string_view ReadTag(std::string_view family = {});
  // The same with its data; in place of a family there may be the one class that is expected.
  std::string_view PassObject(std::string_view expected = {});
  // Of a new object or of the one that is meant; empty where it is not known.
  std::string_view ClassOf(const StoredTag& tag) const;

  // For the statements.
  struct Frame {
    const Definition& definition;
    std::size_t line;
    Frame* outer;
  };
  const Frame& Current() const { return *frame_; }
  const Statement& CurrentStatement() const { return frame_->definition.statements[frame_->line]; }
  void PassLines(std::size_t count) { frame_->line += count; }
  void Skip(std::int64_t count, std::int64_t size = 1);
  std::int64_t Argument() const { return argument_; }
  std::int64_t& Kept(std::string_view word);  // its register
  void ReadObjects();
  void RunUnlessObjects(std::size_t lines);

  // What the hooks leave for later statements.
  bool hasRadii = false;
  bool hasExtrudedReference = false;
  bool hasFlangeEdge = false;
  std::vector<std::string_view> elements[2];  // of an advanced hole: near side, far side
  int elementSide = 0;

 private:
  bool ReadObject(CDataParser&, std::string_view name) override;
  su_CArchive* Archive() override { return &in_; }
  void PassByDefinition(std::string_view className);
  void RunHook();
  void Execute(const Statement& statement);

  su_CArchive in_;
  const ObjectIndex& index_;
  const FeatureSchema& schema_;
  std::vector<std::int64_t> registers_;
  std::int64_t argument_ = 0;
  Frame* frame_ = nullptr;
  int depth_ = 0;
  std::int64_t stepsLeft_;
};
