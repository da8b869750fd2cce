#include "archive/Layout.h"

#include "archive/DataParser.h"

namespace {

using Step = LayoutStep;

class LayoutRun {
 public:
  LayoutRun(CDataParser& in, ObjectReader* objects) : in_(in), objects_(objects) {}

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
      if (in_.Position() == before) times = 1;  // nothing there, however often
    }
  }

  void RunField(const Step& step) {
    if (step.type == Step::Bytes && step.letter == 0) return in_.Skip(std::int64_t{step.size} * step.number);
    in_.Times(step.number, [&] { ReadValue(step); });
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
        value = ReadObject(step.className);
        break;
      case Step::Array:
        in_.Times(in_.ReadCount(), [&] { ReadObject({}); });
        break;
      case Step::Part:
        RunPart(kLayoutParts[step.size]);
        break;
    }
    if (step.letter != 0) kept_[step.letter - 'a'] = static_cast<std::int32_t>(value);
    return value;
  }

  bool ReadObject(std::string_view className) {
    if (objects_ == nullptr) in_.Fail();
    return !in_.Spent() && objects_->ReadObject(in_, className);
  }

  void RunPart(const LayoutPart& part) {
    if (part.text != nullptr) {
      Layout layout(part);
      LayoutRun(in_, objects_).Run(layout);
    } else if (objects_ != nullptr) {
      objects_->ReadPart(in_, part.name);
    } else {
      in_.Fail();
    }
  }

  CDataParser& in_;
  ObjectReader* objects_;
  std::int32_t kept_['e' - 'a' + 1] = {};
};

// Walks to the End of the group.
std::optional<std::int64_t> SizeOf(Layout& at, std::int32_t version) {
  std::int64_t size = 0;
  for (Step step = at.Next(); step.kind != Step::End; step = at.Next()) {
    std::int64_t times = step.number;
    std::optional<std::int64_t> one = step.size;
    if (step.kind == Step::Gate) {
      times = step.Holds(version);
      one = SizeOf(at, version);
    } else if (step.kind == Step::Repeat && step.type == Step::Constant) {
      times = step.size;
      one = SizeOf(at, version);
    } else if (step.type == Step::Part && kLayoutParts[step.size].text != nullptr) {
      one = Layout(kLayoutParts[step.size]).Size(version);
    } else if (step.type == Step::Back) {
      one = -step.size;
    } else if (step.kind != Step::Field || step.type != Step::Bytes) {
      return {};
    }
    if (times > 0 && !one) return {};
    if (times > 0) size += times * *one;
  }
  return size;
}

}  // namespace

void CDataParser::Pass(Layout layout, ObjectReader* objects) { LayoutRun(*this, objects).Run(layout); }

std::optional<std::int64_t> Layout::Size(std::int32_t version) const {
  Layout at = *this;
  return SizeOf(at, version);
}
