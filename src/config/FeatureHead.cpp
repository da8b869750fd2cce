#include "config/FeatureHead.h"

#include "archive/ClassNames.h"
#include "streams/Header.h"
#include "streams/Keywords.h"

namespace {

constexpr std::int64_t kLongestName = 1000;  // a longer one could hold its own beginning too often

// The comments of a feature are the only objects in its state.
class CommentReader final : public ObjectReader {
  bool ReadObject(CDataParser& in, std::string_view) override {
    PassComments(in, names_);
    return true;
  }

  ClassNames names_ = ClassNames::InMidStream();
};

// Behind the name of a feature stand flags, of which one of the two highest is set, and its id.
bool IsBehindName(CDataParser in) {
  const auto flags = in.Peek<std::uint8_t>(7);
  const auto id = in.Peek<std::int32_t>(8);
  in.Skip(16);
  const bool hasText = in.Version() <= 9000 || in.StartsWith(kTextMarker);
  return flags != 0 && (flags & 0x3F) == 0 && id > 0 && id < 1 << 20 && hasText;
}

// Behind the description in a feature's state stand a byte, FF FF 00 00, a byte and 8 times FF.
bool IsBehindDescription(const CDataParser& in) {
  return in.Peek<std::uint32_t>(1) == 0xFFFF && in.Peek<std::int64_t>(6) == -1;
}

// Features without a name have the id -1 and empty lists, so that their flags lie this far before that place.
bool IsOfNamelessFeature(CDataParser in) {
  in.Back(in.Version() > 9000 ? 72 : in.Version() > 5000 ? 68 : 64);
  return (in.Read<std::uint8_t>() & 0x7F) == 0x40 && in.Read<std::int32_t>() == -1;
}

// What the lists of a head hold cannot be read here, but heads nest like brackets: a name opens one, a
// description closes it. Moves to the description that closes this one.
bool FindDescription(CDataParser& in, bool hasName) {
  for (int open = 1; in.FindBytes(kTextMarker); in.Skip(sizeof kTextMarker)) {
    CDataParser behind = in;
    const std::int64_t length = behind.ReadCStringLength();
    behind.Skip(2 * length);
    if (IsBehindDescription(behind)) {
      if ((!hasName || !IsOfNamelessFeature(behind)) && --open == 0) return true;
    } else if (length > 0 && length <= kLongestName && IsBehindName(behind)) {
      ++open;
    }
  }
  return false;
}

// Before the description stand 13 bytes, perhaps the text of an error, and 30 bytes.
void FindState(CDataParser& in, bool hasName) {
  const std::int64_t from = in.Position();
  if (!FindDescription(in, hasName)) return in.Fail();
  in.Back(30);
  CDataParser error = in;
  if (error.FindBytesBackward(kTextMarker, from)) {
    const std::int64_t start = error.Position();
    error.Pass("str");
    if (error.Position() == in.Position()) in.Seek(start);
  }
  in.Back(13);
}

}  // namespace

std::map<std::int32_t, std::int64_t> FindFeatures(CDataParser in, const CHeader& header,
                                                  const Keywords* keywords) {
  std::map<std::int32_t, std::int64_t> places;
  for (; in.FindBytes(kTextMarker); in.Skip(sizeof kTextMarker)) {
    CDataParser name = in;
    const std::int64_t length = name.ReadCStringLength();
    const Bytes text = name.ReadBytes(2 * length);
    name.Skip(8);
    const auto id = name.Read<std::int32_t>();
    if (!name || length > kLongestName) continue;
    const HeaderObject* object = header.Find(id);
    const KeywordRecord* record = keywords && id > 0 ? keywords->Find(id) : nullptr;
    const auto is = [&](std::u16string_view listed) { return AsChars(AsBytes(listed)) == AsChars(text); };
    if ((object && is(object->name)) || (record && is(record->name()))) places.emplace(id, in.Position());
  }
  return places;
}

FeatureHead ReadFeatureHead(CDataParser& in) {
  FeatureHead head{.name = in.ReadCString()};
  ReadFeatureId(in, head);
  if (in.Version() > 1950) {
    FindState(in, head.id != -1);
  } else {  // there is no description to look for
    ClassNames names = ClassNames::InMidStream();
    in.Pass("u16*3 ?obj(appearance)", names);
  }
  CommentReader comments;
  ReadFeatureState(in, comments, head);
  in.Pass("[<=1950 back4] [>4400 skip6 [<=9000 u32]]");
  return head;
}

void PassComments(CDataParser& in, ClassNames& names) {
  if (!names.Read(in)) return;
  if (in.StartsWith(kTextMarker)) return in.Pass("str");  // older documents have one text
  in.Times(in.Read<std::int16_t>(), [&] {
    if (!names.Read(in)) return;
    in.Pass("u32 str u32");
    in.StartsWith(kTextMarker) ? in.Pass("str*2") : in.Pass("u32 {u32: u8} u32*2");
  });
  in.Pass("[>15000 str skip16] u32");
}
