#include "archive/Layout.h"

#include "archive/DataParser.h"

namespace {

// Those of the records are checked where they stand.
consteval bool AreBlocksSound() {
  for (const LayoutBlock& block : kLayoutBlocks) {
    if (block.text != nullptr) Layout{block.text};
  }
  return true;
}
static_assert(AreBlocksSound());

using Step = LayoutStep;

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

  // Runs the steps up to the End of the group, once.
  void Run(Layout& at) {
    while (!in_.Spent()) {
      const Step step = at.Next();
      switch (step.kind) {
        case Step::End:
          return;
        case Step::Field:
          RunField(step);
          break;
        case Step::Gate:
          RunGroup(at, step.Holds(in_.Version()));
          break;
        case Step::Repeat:
          RunGroup(at, ReadValue(step));
          break;
        case Step::When:
          RunGroup(at, step.Holds(ReadValue(step)));
          break;
      }
    }
  }

 private:
  void RunGroup(Layout& at, std::int64_t times) {
    const Layout group = at;
    if (times > 1) {
      if (const auto size = group.Size(in_.Version())) {
        in_.Skip(times * *size);
        times = 0;
      }
    }
    if (times <= 0) at.Leave();
    for (; times > 0 && !in_.Spent(); --times) {
      const std::int64_t before = in_.Position();
      at = group;
      Run(at);
      if (in_.Position() <= before) times = 1;  // else a count could keep us busy for ever
    }
  }

  void RunField(const Step& step) {
    if (step.type == Step::Bytes && step.letter == 0) return in_.Skip(std::int64_t{step.size} * step.times);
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
        value = objects_.ReadObject(in_, step.className);
        break;
      case Step::Array:
        in_.Times(in_.ReadCount(), [&] { objects_.ReadObject(in_, {}); });
        break;
      case Step::Block:
        RunBlock(kLayoutBlocks[step.size]);
        break;
    }
    if (step.letter != 0) kept_[step.letter - 'a'] = static_cast<std::int32_t>(value);
    return value;
  }

  void RunBlock(const LayoutBlock& block) {
    if (block.text == nullptr) return objects_.ReadBlock(in_, block.name);
    Layout layout(block);
    LayoutRun(in_, objects_).Run(layout);
  }

  CDataParser& in_;
  ObjectReader& objects_;
  std::int32_t kept_['e' - 'a' + 1] = {};
};

// Walks to the End of the group.
std::optional<std::int64_t> SizeOf(Layout& at, std::int32_t version) {
  std::int64_t size = 0;
  for (Step step = at.Next(); step.kind != Step::End; step = at.Next()) {
    const bool isField = step.kind == Step::Field;
    std::optional<std::int64_t> one;
    if (step.kind == Step::Gate && !step.Holds(version)) {
      at.Leave();
      continue;
    }
    if (step.kind == Step::Gate || step.type == Step::Constant) {
      one = SizeOf(at, version);
    } else if (isField && step.type == Step::Bytes) {
      one = step.size;
    } else if (isField && step.type == Step::Block && kLayoutBlocks[step.size].text != nullptr) {
      one = Layout(kLayoutBlocks[step.size]).Size(version);
    }
    if (!one) return {};
    size += *one * (isField ? step.times : step.kind == Step::Repeat ? step.size : 1);
  }
  return size;
}

}  // namespace

void CDataParser::Pass(Layout layout) {
  NoObjects none;
  Pass(layout, none);
}

void CDataParser::Pass(Layout layout, ObjectReader& objects) { LayoutRun(*this, objects).Run(layout); }

std::optional<std::int64_t> Layout::Size(std::int32_t version) const {
  Layout at = *this;
  return SizeOf(at, version);
}

void ObjectReader::ReadBlock(CDataParser& in, std::string_view) { in.Fail(); }
