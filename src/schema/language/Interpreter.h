#pragma once

#include <unordered_map>

#include "archive/Archive.h"
#include "schema/language/FeatureSchema.h"

// While it lives, the archive reads a class by its definition in the schema, and by its row only where there
// is none: so definitions and rows may hold each other's objects. The archive numbers them all, in step or by
// its index. What cannot be read spends it.
class Interpreter final : private ObjectReader, private ClassDefinitions {
 public:
  Interpreter(su_CArchive& in, const FeatureSchema& schema);
  explicit Interpreter(su_CArchive& in) : Interpreter(in, FeatureSchema::Of(in.Version())) {}
  Interpreter(const Interpreter&) = delete;
  ~Interpreter() { in_.ReadByDefinitions(nullptr); }

  su_CArchive& In() { return in_; }
  // With objects as Words.h tells.
  void Pass(Layout layout) { in_.CDataParser::Pass(layout, *this); }
  void Run(const Definition* definition);
  // An object of the class, or of a member of the family; of any without either. Whether its data were there.
  bool PassObject(const Definition* expected = nullptr);

  // For names that stand in the code or in the stream: one is looked up once, and then known by its address.
  const Definition* Named(std::string_view name);
  // Whether the tag is that of an object of the class or family, or refers to one.
  bool Is(const StoredTag& tag, const Definition* type);
  bool Is(const StoredTag& tag, std::string_view name) { return Is(tag, Named(name)); }
  StoredTag PeekTag() const { return PeekStoredTag(in_); }

  // For statements and hooks.
  struct Frame {
    const Definition& definition;
    std::size_t line;
    Frame* outer;
  };
  const Frame& Current() const { return *frame_; }
  const Statement& CurrentStatement() const { return frame_->definition.statements[frame_->line]; }
  void PassLines(std::size_t count) { frame_->line += count; }
  void PassAllLines() { frame_->line = frame_->definition.statements.size(); }
  void Skip(std::int64_t count, std::int64_t size = 1);
  std::int64_t Argument() const { return argument_; }
  std::int64_t& Register(const Word& word);
  void ReadObjects();
  void RunUnlessObjects(std::size_t lines);

  // What is left for later statements, besides the registers of the words.
  bool hasRadii = false;
  bool hasExtrudedReference = false;
  bool hasFlangeEdge = false;
  bool hasThreads = false;
  std::vector<int> elements[2];  // the kinds of those of an advanced hole: near side, far side
  int elementSide = 0;

 private:
  bool ReadObject(CDataParser&, std::string_view name) override;
  su_CArchive* Archive() override { return &in_; }
  const RecordClass* Find(std::string_view className) override;
  void Serialize(const RecordClass& type) override;
  void Execute(const Statement& statement);

  su_CArchive& in_;
  const FeatureSchema& schema_;
  std::unordered_map<const char*, const Definition*> named_;
  std::vector<std::int64_t> registers_;
  std::int64_t argument_ = 0;
  const Definition* expected_ = nullptr;  // reads the next object, whatever its class
  Frame* frame_ = nullptr;
  int depth_ = 0;
  std::int64_t stepsLeft_;
};
