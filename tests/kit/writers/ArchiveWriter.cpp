#include "kit/writers/ArchiveWriter.h"

#include "archive/LayoutText.h"

ArchiveWriter& ArchiveWriter::Zeros(std::size_t count) {
  data_.resize(data_.size() + count);
  return *this;
}

ArchiveWriter& ArchiveWriter::Append(Bytes bytes) {
  data_.insert(data_.end(), bytes.begin(), bytes.end());
  return *this;
}

ArchiveWriter& ArchiveWriter::String(std::u16string_view text) {
  U8(0xFF).U16(0xFFFE);  // the marker of Unicode texts
  if (text.size() < 0xFF) {
    U8(text.size());
  } else if (text.size() < 0xFFFE) {
    U8(0xFF).U16(text.size());
  } else {
    U8(0xFF).U16(0xFFFF).U32(text.size());
  }
  return Append(AsBytes(text));
}

ArchiveWriter& ArchiveWriter::Count(std::uint32_t count) {
  return count < 0xFFFF ? U16(count) : U16(0xFFFF).U32(count);
}

ArchiveWriter& ArchiveWriter::Object(std::string_view className, std::uint16_t schema) {
  const auto known = classes_.find(className);
  if (known != classes_.end()) {
    Tag(known->second, true);
  } else {
    classes_.emplace(className, next_++);
    U16(0xFFFF, schema, className.size());
    Append(AsBytes(className));
  }
  ++next_;
  return *this;
}

ArchiveWriter& ArchiveWriter::Reference(std::uint32_t object) {
  Tag(object, false);
  return *this;
}

void ArchiveWriter::Tag(std::uint32_t number, bool isClass) {
  if (number < 0x7FFF) {
    U16(isClass ? number | 0x8000 : number);
  } else {
    U16(0x7FFF).U32(isClass ? number | 0x80000000 : number);
  }
}

ArchiveWriter& ArchiveWriter::Feature(std::u16string_view name, std::uint32_t id) {
  Object("moNodeName_c").String(name);
  U32(0, 0x40000000, id)
      .Fill("nodeend [>3100 u32 obj] arr obj arr [<=3100 obj] [>2500 [<3800 skip6]] skip43");
  if (version_ > 1950) String({}).U8(0).U32(0xFFFF).U8(1).U32(-1, -1);
  return Fill("[>2200 skip8] [>2500 obj u16 obj u16] [>3100 skip8] [>9000 u32] [>10000 u32]");
}

ArchiveWriter& ArchiveWriter::Fill(Layout layout, std::uint32_t value) {
  FillSteps(layout.Steps(), value);
  return *this;
}

void ArchiveWriter::FillSteps(std::span<const LayoutStep> steps, std::uint32_t value) {
  for (std::size_t i = 0; i < steps.size(); i += 1 + steps[i].length) {
    const LayoutStep& step = steps[i];
    const bool isGate = step.kind == LayoutStep::Gate;
    for (int time = 0; time < step.times && !isGate; ++time) FillValue(step, value);
    std::int64_t number = isGate                              ? version_
                          : step.type == LayoutStep::Object   ? 0
                          : step.type == LayoutStep::Constant ? step.size
                                                              : std::int64_t{value};
    if (step.kind != LayoutStep::Repeat) number = step.Holds(number);
    for (; number > 0; --number) FillSteps(steps.subspan(i + 1, step.length), value);
  }
}

void ArchiveWriter::FillBlock(const LayoutBlock& block, std::uint32_t value) {
  if (block.name == "feature") {
    Feature(u"");
  } else if (block.name == "placement") {
    U8(value).Zeros(value == 0 ? 24 : 96).F64(1);
  } else if (block.name == "appearance") {  // without texture and file
    Fill(R"(
        skip12 str*2 skip48 [>2200 skip24] [>2500 str] [>3400 u32] [>3800 u32] [>13000 str] [>14000 u32] u32
        [>2800 str skip8 str] [>3400 skip8] [>5000 u32] [>9000 u32] [>10000 u32])");
  } else {
    Fill(block.layout, value);
  }
}

void ArchiveWriter::FillValue(const LayoutStep& step, std::uint32_t value) {
  switch (step.type) {
    case LayoutStep::Bytes:
      for (int i = 0; i < step.size; ++i) U8(i < 4 && step.size <= 4 ? value >> 8 * i : 0);
      break;
    case LayoutStep::Back:
      data_.resize(data_.size() - step.size);
      break;
    case LayoutStep::String:
      String({});
      break;
    case LayoutStep::Object:
      Null();
      break;
    case LayoutStep::Array:
      Count(0);
      break;
    case LayoutStep::Block:
      FillBlock(*step.block, value);
      break;
    case LayoutStep::Kept:
    case LayoutStep::Constant:
      break;
  }
}
