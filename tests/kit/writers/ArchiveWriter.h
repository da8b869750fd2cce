#pragma once

#include <map>

#include "archive/DataParser.h"

// Writes the bytes of an archive as documents hold them, and numbers classes and objects meanwhile:
//
//   ArchiveWriter out(9000);
//   out.Object("moNodeName_c").String(u"Boss").U32(7, 0).Null();
//   CDataParser in = out.Parser();
class ArchiveWriter {
 public:
  // Some streams go on with the numbers of another one.
  explicit ArchiveWriter(std::int32_t version = 0, std::uint32_t next = 1) : version_(version), next_(next) {}

  template <class... T>
  ArchiveWriter& U8(T... values) {
    return (Raw(static_cast<std::uint8_t>(values)), ..., *this);
  }
  template <class... T>
  ArchiveWriter& U16(T... values) {
    return (Raw(static_cast<std::uint16_t>(values)), ..., *this);
  }
  template <class... T>
  ArchiveWriter& U32(T... values) {
    return (Raw(static_cast<std::uint32_t>(values)), ..., *this);
  }
  template <class... T>
  ArchiveWriter& F64(T... values) {
    return (Raw(static_cast<double>(values)), ..., *this);
  }
  ArchiveWriter& Zeros(std::size_t count);
  ArchiveWriter& Append(Bytes bytes);
  ArchiveWriter& String(std::u16string_view text);
  ArchiveWriter& Count(std::uint32_t count);  // of a list

  // The tag of a new object, whose data are to follow.
  ArchiveWriter& Object(std::string_view className, std::uint16_t schema = 1);
  std::uint32_t LastObject() const { return next_ - 1; }
  ArchiveWriter& Reference(std::uint32_t object);
  void LeaveOut(std::uint32_t numbers) { next_ += numbers; }
  ArchiveWriter& Null() { return U16(0); }

  // What all feature-like records begin with, of any feature but the root.
  ArchiveWriter& Feature(std::u16string_view name, std::uint32_t id = 1);
  // The fields of a layout. Its numbers have that value, so that with 1 every group that depends on one is
  // there; texts are empty and objects null.
  ArchiveWriter& Fill(Layout layout, std::uint32_t value = 0);

  const Buffer& Data() const { return data_; }
  CDataParser Parser() const& { return CDataParser(data_, version_); }
  CDataParser Parser() && = delete;  // the bytes would be gone

 private:
  template <class T>
  void Raw(T value) {
    Append({reinterpret_cast<const std::uint8_t*>(&value), sizeof value});
  }
  void Tag(std::uint32_t number, bool isClass);
  void FillSteps(std::span<const LayoutStep> steps, std::uint32_t value);
  void FillBlock(const LayoutBlock& block, std::uint32_t value);
  void FillValue(const LayoutStep& step, std::uint32_t value);

  Buffer data_;
  std::int32_t version_;
  std::uint32_t next_;
  std::map<std::string, std::uint32_t, std::less<>> classes_;
};
