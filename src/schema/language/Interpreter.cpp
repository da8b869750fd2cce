#include "schema/language/Interpreter.h"

#include <algorithm>
#include <utility>

#include "schema/language/Words.h"

namespace {

constexpr int kDeepest = 50;
// Counts in a document could repeat what reads nothing, or what steps back.
constexpr std::int64_t kStepsPerByte = 16;

// What follows the data of a fillet.
constexpr Layout kFilletBody = R"(
    u8 obj<suObList> skip6 obj<virtual-CompX_c> skip32 {u32: obj<virtual-Ref_w>} skip8 obj<virtual-CompX_c>
    {u32: u8 {u32: u8}} {u32: obj<virtual-CompX_c>*2} {u16: obj<virtual-CompX_c>} skip24
    {u32: skip16 obj<virtual-CompX_c>} {u16: u32}
    [>6000 obj<virtual-Dimension_c>*2 skip5] [>9000 u32] [>11000 skip3])";

// The number that a layout begins with, if it does.
void PeekValue(const CDataParser& in, Layout layout, std::int64_t& value) {
  const std::span<const LayoutStep> steps = layout.Steps();
  if (steps.empty() || steps[0].kind == LayoutStep::Gate || steps[0].type != LayoutStep::Bytes) return;
  const int size = steps[0].size;
  value = size == 1 ? in.Peek<std::uint8_t>() : size == 2 ? in.Peek<std::int16_t>() : in.Peek<std::int32_t>();
}

}  // namespace

Interpreter::Interpreter(const CDataParser& at, const ObjectIndex& index, const FeatureSchema& schema)
    : in_(at, index),
      index_(index),
      schema_(schema),
      registers_(AllWords().size()),
      stepsLeft_(kStepsPerByte * (at.Left() + 100)) {
  Kept("iAdvHoleWzdElmt") = Kept("iCtxFeatHldr") = 1;
}

std::int64_t& Interpreter::Kept(std::string_view word) { return registers_[IndexOf(*FindWord(word))]; }

void Interpreter::Skip(std::int64_t count, std::int64_t size) {
  if (count > 0 && size > 0) count > in_.Left() / size ? in_.Fail() : in_.Skip(count * size);
}

void Interpreter::Run(std::string_view name) {
  const Definition* definition = schema_.Find(name);
  if (!definition || depth_ == kDeepest || --stepsLeft_ < 0) return in_.Fail();
  Frame frame{*definition, 0, frame_};
  frame_ = &frame;
  ++depth_;
  if (definition->hook == Hook::Element) elements[elementSide].push_back(definition->name);
  for (; frame.line < definition->statements.size() && in_; ++frame.line) {
    RunHook();
    Execute(CurrentStatement());
  }
  --depth_;
  frame_ = frame.outer;
}

void Interpreter::RunHook() {
  const Hook hook = frame_->definition.hook;
  const std::size_t line = frame_->line;
  const bool isTagSet = in_.Peek<std::uint16_t>() != 0;
  if (hook == Hook::Radius) hasRadii = true;
  if (hook == Hook::ExtrudedSurface && (line == 0 || (line == 3 && !isTagSet)))
    hasExtrudedReference = line == 0;
  if (hook == Hook::EdgeFlange && line == 2 && isTagSet) hasFlangeEdge = true;
}

void Interpreter::Execute(const Statement& statement) {
  const Amount& amount = statement.amount;
  if (amount.source == Amount::Number) argument_ = amount.value;
  if (amount.source == Amount::Register) argument_ = registers_[amount.value];
  if (--stepsLeft_ < 0) in_.Fail();
  if (!statement.word) return;
  const Word& word = *statement.word;
  std::int64_t& value = registers_[RegisterOf(word)];
  if (word.asks.empty()) PeekValue(in_, word.layout, value);
  const int passed = word.passed.For(value);  // the layout may meet the same word again
  Pass(word.layout);
  if (word.run) word.run(*this, value);
  PassLines(passed);
}

// The following lines, as far as they are there.
void Interpreter::RunUnlessObjects(std::size_t lines) {
  const std::size_t last = std::min(frame_->line + lines, frame_->definition.statements.size() - 1);
  static const Word* const kObjects = FindWord("obj");
  static const Word* const kCondition = FindWord("start");
  while (frame_->line < last && in_) {
    ++frame_->line;
    const Statement& statement = CurrentStatement();
    if (statement.word != kObjects && statement.word != kCondition) Execute(statement);
  }
}

void Interpreter::ReadObjects() {
  const Statement& statement = CurrentStatement();
  const bool isFamily = IsFamily(statement.objects);
  std::int64_t count = argument_;
  if (statement.amount.source == Amount::Stored32) count = in_.Read<std::int32_t>();
  if (statement.amount.source == Amount::Stored16) {
    count = isFamily ? in_.ReadCount() : in_.Read<std::uint16_t>();
    // Of the contours of a chooser, the last one is read by the next statement.
    if (!isFamily && frame_->definition.hook == Hook::ContourChooser && frame_->line == 4 && count > 1)
      --count;
  }
  if (count < 0 && !isFamily) in_.Fail();
  in_.Times(count, [&] { PassObject(statement.objects); });
}

std::string_view Interpreter::ClassOf(const StoredTag& tag) const {
  const IndexedObject* meant = tag.IsReference() ? index_.Find(tag.number) : nullptr;
  return meant ? meant->className : index_.ClassOf(tag);
}

std::string_view Interpreter::ReadTag(std::string_view family) {
  const StoredTag tag = ReadStoredTag(in_);
  if (!tag || tag.number == 0) return tag.className;  // a new class is accepted whatever the family
  const std::string_view name = ClassOf(tag);
  if (name.empty() || (!family.empty() && !schema_.IsMember(name, family))) in_.Fail();
  return in_ ? name : std::string_view();
}

std::string_view Interpreter::PassObject(std::string_view expected) {
  const std::int64_t tag = in_.Position();
  const bool isOneClass = !expected.empty() && !IsFamily(expected);
  const std::string_view name = ReadTag(isOneClass ? "" : expected);
  if (name.empty()) return name;
  if (const RecordClass* row = FindRecordClass(name); row && row->isKnown) {
    in_.Seek(tag);
    in_.PassObject();
  } else {
    PassByDefinition(isOneClass ? expected : name);
  }
  return name;
}

void Interpreter::PassByDefinition(std::string_view className) {
  Run(className);
  if (className != "Fillet_c") return;
  if (!hasRadii) in_.Skip(2);
  Pass(kFilletBody);
  hasRadii = false;
}

bool Interpreter::ReadObject(CDataParser&, std::string_view name) {
  if (name.empty()) return ReadStoredTag(in_).isObject;
  if (!name.ends_with("_st")) return !PassObject(name).empty();
  Run(name);
  return true;
}
