#include "archive/Layout.h"

#include <atomic>
#include <forward_list>
#include <mutex>
#include <vector>

#include "archive/DataParser.h"
#include "archive/LayoutText.h"

namespace {

using Step = LayoutStep;
using Steps = std::span<const Step>;

// Appends the steps up to the End of the group.
void Parse(LayoutParser& parser, std::vector<Step>& steps) {
  for (Step step = parser.Next(); step.kind != Step::End; step = parser.Next()) {
    if (step.type == Step::Block)
      step.block = &*std::ranges::find(kLayoutBlocks, step.name, &LayoutBlock::name);
    const std::size_t index = steps.size();
    steps.push_back(step);
    if (step.kind != Step::Field) Parse(parser, steps);
    steps[index].length = static_cast<std::int32_t>(steps.size() - index - 1);
  }
}

// The steps of every layout that has been used, by the address of its text. Entries are only ever added, so
// that sessions find them side by side without a lock.
class ParsedLayouts {
 public:
  Steps Of(const char* text) {
    std::atomic<const Entry*>& bucket = buckets_[reinterpret_cast<std::uintptr_t>(text) % kBuckets];
    for (const Entry* entry = bucket; entry; entry = entry->next) {
      if (entry->text == text) return entry->steps;
    }
    std::vector<Step> steps;
    LayoutParser parser(text);
    Parse(parser, steps);
    const std::lock_guard lock(adding_);
    const Entry& entry = entries_.emplace_front(Entry{text, std::move(steps), bucket});
    bucket = &entry;
    return entry.steps;
  }

 private:
  struct Entry {
    const char* text;
    std::vector<Step> steps;
    const Entry* next;
  };
  static constexpr std::size_t kBuckets = 1021;
  std::atomic<const Entry*> buckets_[kBuckets] = {};
  std::mutex adding_;
  std::forward_list<Entry> entries_;
};

// For layouts without objects.
class NoObjects final : public ObjectReader {
  bool ReadObject(CDataParser& in, std::string_view) override {
    in.Fail();
    return false;
  }
};

class LayoutRun {
 public:
  LayoutRun(CDataParser& in, ObjectReader& objects) : in_(in), objects_(objects) {}

  void Run(Steps steps) {
    for (std::size_t i = 0; i < steps.size() && !in_.Spent(); i += 1 + steps[i].length) {
      const Step& step = steps[i];
      const Steps group = steps.subspan(i + 1, step.length);
      if (step.kind == Step::Field) {
        RunField(step);
      } else if (step.kind == Step::Repeat) {
        Repeat(group, ReadValue(step));
      } else if (step.Holds(step.kind == Step::Gate ? in_.Version() : ReadValue(step))) {
        Run(group);
      }
    }
  }

 private:
  void Repeat(Steps group, std::int64_t times) {
    if (times > 0 && group.size() == 1 && IsSkipped(group[0])) return in_.Skip(times * SizeOf(group[0]));
    for (; times > 0 && !in_.Spent(); --times) {
      const std::int64_t before = in_.Position();
      Run(group);
      if (in_.Position() <= before) return;  // else a count could keep us busy for ever
    }
  }

  static bool IsSkipped(const Step& step) {
    return step.kind == Step::Field && step.type == Step::Bytes && step.letter == 0;
  }
  static std::int64_t SizeOf(const Step& step) { return std::int64_t{step.size} * step.times; }

  void RunField(const Step& step) {
    if (IsSkipped(step)) return in_.Skip(SizeOf(step));
    in_.Times(step.times, [&] { ReadValue(step); });
  }

  // Counts are signed: one with the highest bit set is an empty group.
  std::int64_t ReadValue(const Step& step) {
    std::int64_t value = 0;
    switch (step.type) {
      case Step::Kept:
        return kept_[step.letter - 'a'];
      case Step::Constant:
        return step.size;
      case Step::Bytes:
        value = step.size == 1   ? in_.Read<std::uint8_t>()
                : step.size == 2 ? in_.Read<std::int16_t>()
                                 : in_.Read<std::int32_t>();
        break;
      case Step::Back:
        in_.Back(step.size);
        break;
      case Step::String:
        in_.Skip(2 * in_.ReadCStringLength());
        break;
      case Step::Object:
        value = objects_.ReadObject(in_, step.name);
        break;
      case Step::Array:
        in_.Times(in_.ReadCount(), [&] { objects_.ReadObject(in_, {}); });
        break;
      case Step::Block:
        RunBlock(*step.block);
        break;
    }
    if (step.letter != 0) kept_[step.letter - 'a'] = static_cast<std::int32_t>(value);
    return value;
  }

  void RunBlock(const LayoutBlock& block) {
    if (block.read) return block.read(in_);
    if (!block.readRecords) return LayoutRun(in_, objects_).Run(block.layout.Steps());
    su_CArchive* archive = objects_.Archive();
    archive ? block.readRecords(*archive) : in_.Fail();
  }

  CDataParser& in_;
  ObjectReader& objects_;
  std::int32_t kept_['e' - 'a' + 1] = {};
};

}  // namespace

std::span<const LayoutStep> Layout::Steps() const {
  static ParsedLayouts parsed;
  return parsed.Of(text_);
}

void CDataParser::Pass(Layout layout) {
  NoObjects none;
  Pass(layout, none);
}

void CDataParser::Pass(Layout layout, ObjectReader& objects) {
  LayoutRun(*this, objects).Run(layout.Steps());
}
