#include "schema/language/Interpreter.h"

#include <algorithm>
#include <utility>

#include "archive/LayoutText.h"
#include "schema/language/Hooks.h"
#include "schema/language/Words.h"

namespace {

constexpr int kDeepest = 50;
// Counts in a document could repeat what reads nothing, or what steps back.
constexpr std::int64_t kStepsPerByte = 16;

// The number that a layout begins with, if it does.
void PeekValue(const CDataParser& in, Layout layout, std::int64_t& value) {
  const std::span<const LayoutStep> steps = layout.Steps();
  if (steps.empty() || steps[0].kind == LayoutStep::Gate || steps[0].type != LayoutStep::Bytes) return;
  const int size = steps[0].size;
  value = size == 1 ? in.Peek<std::uint8_t>() : size == 2 ? in.Peek<std::int16_t>() : in.Peek<std::int32_t>();
}

}  // namespace

Interpreter::Interpreter(su_CArchive& in, const FeatureSchema& schema)
    : in_(in), schema_(schema), stepsLeft_(kStepsPerByte * (in.Left() + 100)) {
  for (const Word& word : AllWords()) registers_.push_back(word.first);
  in_.ReadByDefinitions(this);
}

const Definition* Interpreter::Named(std::string_view name) {
  if (name.empty()) return nullptr;
  const auto [known, isNew] = named_.try_emplace(name.data());
  if (isNew) known->second = schema_.Find(name);
  return known->second;
}

bool Interpreter::Is(const StoredTag& tag, const Definition* type) {
  const Definition* own = Named(in_.ClassOf(tag));
  return type && (own == type || type->members.contains(own));
}

std::int64_t& Interpreter::Register(const Word& word) { return registers_[RegisterOf(word)]; }

void Interpreter::Skip(std::int64_t count, std::int64_t size) {
  if (count > 0 && size > 0) count > in_.Left() / size ? in_.Fail() : in_.Skip(count * size);
}

void Interpreter::Run(const Definition* definition) {
  if (!definition || definition->form != Definition::Lines || depth_ == kDeepest || --stepsLeft_ < 0)
    return in_.Fail();
  Frame frame{*definition, 0, frame_};
  frame_ = &frame;
  ++depth_;
  const auto goesOn = [&] { return frame.line < definition->statements.size() && in_; };
  for (; goesOn(); ++frame.line) {
    if (Hook* hook = CurrentStatement().before) hook(*this);
    if (goesOn()) Execute(CurrentStatement());
  }
  if (definition->role == Definition::Fillet) PassFilletBody(*this);
  --depth_;
  frame_ = frame.outer;
}

void Interpreter::Execute(const Statement& statement) {
  const Amount& amount = statement.amount;
  if (amount.source == Amount::Number) argument_ = amount.value;
  if (amount.source == Amount::Register) argument_ = registers_[amount.value];
  if (--stepsLeft_ < 0) in_.Fail();
  if (!statement.word) return;
  const Word& word = *statement.word;
  std::int64_t& value = Register(word);
  if (word.asks.empty()) PeekValue(in_, word.layout, value);
  const int passed = word.passed.For(value);  // the layout may meet the same word again
  Pass(word.layout);
  if (word.run) word.run(*this, value);
  PassLines(passed);
}

// The following lines, as far as they are there.
void Interpreter::RunUnlessObjects(std::size_t lines) {
  const std::size_t last = std::min(frame_->line + lines, frame_->definition.statements.size() - 1);
  while (frame_->line < last && in_) {
    ++frame_->line;
    const Statement& statement = CurrentStatement();
    if (statement.word != &kWordOfObjects && statement.word != &kWordOfCondition) Execute(statement);
  }
}

void Interpreter::ReadObjects() {
  const Statement& statement = CurrentStatement();
  const Amount::Source source = statement.amount.source;
  const bool isFamily = statement.named->form == Definition::Family;
  std::int64_t count = argument_;
  if (source == Amount::Stored32) count = in_.Read<std::int32_t>();
  if (source == Amount::Stored16 || source == Amount::Stored16ButLast)
    count = isFamily ? in_.ReadCount() : in_.Read<std::uint16_t>();
  if (source == Amount::Stored16ButLast && count > 1) --count;
  if (count < 0 && !isFamily) in_.Fail();
  in_.Times(count, [&] {
    if (!PassObject(statement.named) && statement.behindReference) statement.behindReference(*this);
  });
}

// A class that is named for the first time is accepted whatever the family.
bool Interpreter::PassObject(const Definition* expected) {
  const StoredTag tag = PeekTag();
  if (tag && expected) {
    if (expected->form == Definition::Lines) expected_ = expected;
    if (expected->form == Definition::Family && tag.number != 0 && !Is(tag, expected)) in_.Fail();
  }
  if (tag && in_.ClassOf(tag).empty()) in_.Fail();
  in_.Pass("obj");
  expected_ = nullptr;
  return tag && in_;
}

const RecordClass* Interpreter::Find(std::string_view className) {
  const Definition* definition = expected_ ? std::exchange(expected_, nullptr) : Named(className);
  return definition && definition->form == Definition::Lines ? definition : nullptr;
}

void Interpreter::Serialize(const RecordClass& type) { Run(static_cast<const Definition*>(&type)); }

bool Interpreter::ReadObject(CDataParser&, std::string_view name) {
  if (name.empty()) return PassTag(in_);
  if (name.ends_with("_st")) {
    Run(Named(name));
    return true;
  }
  // Here a class that the tag names holds over the expected one.
  return PassObject(PeekTag().className.empty() ? Named(name) : nullptr);
}
