#include "config/FeatureHead.h"

#include "archive/ClassNames.h"
#include "streams/Header.h"

namespace {

constexpr std::uint8_t kEndOfState[] = {0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF};

// Passes over the feature's attributes and its state. What attributes consist of differs from one to the
// next, so the state is found from its end: a flag, 12 bytes, perhaps the text of an error, 30 bytes, a text,
// 7 bytes and the end.
bool ReadSuppressed(CDataParser& in) {
  const std::int64_t from = in.Position();
  if (!in.FindBytes(kEndOfState)) in.Fail();
  CDataParser flag = in;
  flag.FindBytesBackward(kTextMarker, from);
  flag.Back(30);
  CDataParser error = flag;
  if (error.FindBytesBackward(kTextMarker, from)) {
    const std::int64_t start = error.Position();
    error.ReadCString();
    if (error.Position() == flag.Position()) flag.Seek(start);
  }
  flag.Back(13);
  in.Skip(sizeof kEndOfState);
  return flag.Read<std::uint8_t>() != 0;
}

}  // namespace

std::map<std::int32_t, std::int64_t> FindFeatures(CDataParser in, const CHeader& header) {
  constexpr std::int64_t kLongestName = 1000;  // a longer one could hold its own beginning too often
  std::map<std::int32_t, std::int64_t> places;
  for (; in.FindBytes(kTextMarker); in.Skip(sizeof kTextMarker)) {
    CDataParser name = in;
    const std::int64_t length = name.ReadCStringLength();
    CDataParser id = name;
    id.Skip(2 * length + 8);
    const HeaderObject* feature = header.Find(id.Read<std::int32_t>());
    if (!id || !feature || length > kLongestName || std::ssize(feature->name) != length) continue;
    if (name.ReadWideChars(length) == feature->name) places.emplace(feature->id, in.Position());
  }
  return places;
}

FeatureHead ReadFeatureHead(CDataParser& in) {
  ClassNames names = ClassNames::InMidStream();
  FeatureHead head;
  head.name = in.ReadCString();
  in.Skip(8);
  in.Read(&head.id);
  if (in.Version() <= 1950) return head;
  in.Pass("[>3100 u32 [>9000 str] [>5000 u32] obj]", names);
  head.isSuppressed = ReadSuppressed(in);
  in.Pass("[>2200 u32*2] [>4400 u32]");
  if (in.Version() > 9000) {
    PassComments(in, names);
  } else {
    in.Pass("[>2500 ?obj(str)]", names);
  }
  in.Pass("[>2500 u16 u32] [>3100 u32*2] [>4400 skip6] [>10000 skip4]");
  return head;
}

void PassComments(CDataParser& in, ClassNames& names) {
  if (!names.Read(in)) return;
  in.Times(in.Read<std::int16_t>(), [&] {
    if (!names.Read(in)) return;
    in.Pass("u32 str u32");
    in.StartsWith(kTextMarker) ? in.Pass("str*2") : in.Pass("u32 {u32: u8} u32*2");
  });
  in.Pass("[>15000 str skip16] u32");
}
