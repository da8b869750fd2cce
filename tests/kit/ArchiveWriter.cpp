/*
 * Builds test streams with the object tags, counts and text lengths of MFC's CArchive. The writing
 * methods append to one buffer and return the writer, so that calls can be chained in stream
 * order. Classes and objects draw their numbers from one counter, so the order of the calls
 * decides what a later reference means. Fill follows a layout text instead and writes what it
 * calls for at the writer's version.
 */
#include "kit/ArchiveWriter.h"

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
  // Lengths are in UTF-16 units. 254 fits the single byte and 255 takes the 16-bit form; 0xFFFE is
  // the marker above and 0xFFFF the escape, so from 65534 on the length takes 32 bits.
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
  // 65535 itself needs the long form, because 0xFFFF announces it.
  return count < 0xFFFF ? U16(count) : U16(0xFFFF).U32(count);
}

ArchiveWriter& ArchiveWriter::Object(std::string_view className, std::uint16_t schema) {
  const auto known = classes_.find(className);
  if (known != classes_.end()) {
    Tag(known->second, true);
  } else {
    // A new class takes a number of its own before its object does. With next_ at 1 the class
    // becomes 1 and the object 2; a second object of that class is written with the tag of class 1
    // and becomes 3.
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
    // Class 5 becomes 0x8005 and object 5 stays 5. As the number is below 0x7FFF, no class tag can
    // turn into 0xFFFF, which announces a new class.
    U16(isClass ? number | 0x8000 : number);
  } else {
    U16(0x7FFF).U32(isClass ? number | 0x80000000 : number);
  }
}

ArchiveWriter& ArchiveWriter::Feature(std::u16string_view name, std::uint32_t id) {
  Object("moNodeName_c").String(name);
  return U32(0, 0, id).Fill(
      "[>5000 u32] [>9000 str] [>3100 u32 obj] arr obj arr [<=3100 obj] [>2500 [<3800 u32 u16]]"
      "u32*3 u8 u32*4 skip8 u32 u16 [>1950 str skip14] [>2200 u32*2] [>2500 obj u16 obj u16]"
      "[>3100 u32*2] [>9000 u32] [>10000 u32]");
}

ArchiveWriter& ArchiveWriter::Fill(Layout layout, std::uint32_t value) {
  FillGroup(layout, 1, value);
  return *this;
}

void ArchiveWriter::FillGroup(Layout& at, std::int64_t times, std::uint32_t value) {
  // The layout is shared with the caller, so a group that is not written must still be passed
  // over, or the caller would go on inside it.
  if (times <= 0) return at.Leave();
  const Layout group = at;
  for (; times > 0; --times) {
    // Each round starts again at the head of the group, and the last one leaves the layout behind
    // its end.
    at = group;
    for (LayoutStep step = at.Next(); step.kind != LayoutStep::End; step = at.Next()) {
      // What a reader will find as the count or condition: objects are written as null and so
      // count as 0, and a constant brings its own number.
      const std::int64_t number = step.type == LayoutStep::Object     ? 0
                                  : step.type == LayoutStep::Constant ? step.size
                                                                      : value;
      switch (step.kind) {
        case LayoutStep::End:
          break;
        case LayoutStep::Field:
          for (int i = 0; i < step.times; ++i) FillValue(step, value);
          break;
        case LayoutStep::Gate:
          // The condition counts as 1 or 0 rounds.
          FillGroup(at, step.Holds(version_), value);
          break;
        case LayoutStep::Repeat:
          FillValue(step, value);
          FillGroup(at, number, value);
          break;
        case LayoutStep::When:
          FillValue(step, value);
          FillGroup(at, step.Holds(number), value);
          break;
      }
    }
  }
}

void ArchiveWriter::FillValue(const LayoutStep& step, std::uint32_t value) {
  switch (step.type) {
    case LayoutStep::Bytes:
      // Low byte first: 0x0102 in two bytes gives 02 01. Fields wider than four bytes are zero
      // whatever the value.
      for (int i = 0; i < step.size; ++i) U8(i < 4 && step.size <= 4 ? value >> 8 * i : 0);
      break;
    case LayoutStep::Back:
      // Takes back bytes already written; the steps that follow write them anew.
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
      if (kLayoutBlocks[step.size].text != nullptr) {
        Fill(Layout(kLayoutBlocks[step.size]), value);
      } else {
        Feature(u"");
      }
      break;
    case LayoutStep::Kept:
    case LayoutStep::Constant:
      break;
  }
}
