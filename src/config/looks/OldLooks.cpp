#include "config/looks/OldLooks.h"

#include "Features/Model.h"
#include "archive/LayoutText.h"
#include "archive/StoredTag.h"

namespace {

constexpr std::int64_t kBeforeTexts = 12;  // of a look
// Each list is compared with each face.
constexpr std::size_t kMostLists = 5000;

// The classes of a name are not known here, and so neither is the number of its ids. They go on until
// something looks like a tag: ids are mostly small, and the tags of classes are above 30000.
class NameReader {
 public:
  explicit NameReader(CDataParser& in) : in_(in), hasFourth_(in.Version() > 2500) {}

  std::vector<IdList> Read() {
    std::vector<IdList> lists;
    while (lists.size() < kMostLists && PassTag(in_)) {
      PassDocument();
      const bool isNew = lists.empty() || lists.back().size() > 4;
      IdList& ids = isNew ? lists.emplace_back(IdList{kAnyKind}) : lists.back();
      for (int i = 0; i < (hasFourth_ ? 4 : 3); ++i) {
        const auto id = in_.Read<std::int32_t>();
        if (i != 2 || !hasFourth_) ids.push_back(id);
      }
      if (!ReadRun(ids, isNew)) break;
    }
    return lists;
  }

 private:
  static constexpr std::int32_t kLowestTag = 30000;

  void PassDocument() {
    PassWithTags(in_, R"(
        u16 ?obj(?obj(?obj(
          [<2800 str u32 str] [>=2800 ?obj(str) u32 ?obj(str)] [>1950 u32] skip14
          [>=2500 u32 str u32] [>=2800 u32]))))");
  }

  // Whether the four bytes just passed, which make a large number, are an id: then one of the usual kind or
  // nothing follows.
  bool IsFollowedByAnId() {
    if (in_.Peek<std::uint16_t>() == 0 && in_.Peek<std::uint32_t>() != 0) in_.Skip(2);
    return in_.Peek<std::uint16_t>() == in_.Peek<std::uint32_t>();
  }

  // Whether another name follows.
  bool ReadRun(IdList& ids, bool isNew) {
    const int most = (hasFourth_ ? 3 : 2) + !isNew;
    int count = 0;
    const auto take = [&](std::int32_t id) {
      count += id != -1;
      if (count <= 2 || !isNew) ids.push_back(id);
    };
    while (in_ && count <= most) {
      const bool isTag = in_.Peek<std::uint16_t>() >= kLowestTag;
      if (in_.Version() >= 2500 && in_.StartsWith(kNewClass)) return true;
      const auto id = in_.Read<std::int32_t>();
      const bool isPlain = id == -1 || (id >= 0 && id < kLowestTag);
      if (id > kLowestTag && in_.StartsWith(kNewClass)) {
        take(id);
        return true;
      }
      if (isPlain || (id > kLowestTag && IsFollowedByAnId())) {
        take(id);
      } else {
        in_.Back(isTag ? 4 : 2);
        if (isTag) return true;
      }
    }
    in_.Back(8);
    return false;
  }

  CDataParser& in_;
  bool hasFourth_;  // a word that is no id stands among the first
};

// Both lists are made of these; they differ in what stands before the names.
std::vector<BodyLook> ReadList(CDataParser in, void (*passToNames)(CDataParser&)) {
  std::vector<BodyLook> all;
  std::size_t lists = 0;
  in.Times(in.Read<std::int32_t>(), [&] {
    if (!all.empty()) {
      if (lists > kMostLists || !in.FindBytes(kTextMarker)) return in.Fail();
      in.Back(4 + kBeforeTexts);
    }
    in.Skip(4);
    BodyLook read{ReadLook(in)};
    PassTag(in);
    PassTag(in);
    in.Skip(7);
    in.Read(&read.atomId);
    passToNames(in);
    read.idLists = ReadOldIdLists(in);
    lists += 1 + read.idLists.size();
    if (in) all.push_back(std::move(read));
  });
  return all;
}

void PassBody(CDataParser& in) {
  in.Skip(8);
  PassTag(in);
  in.Pass("skip20 [>=2500 skip14] [>=2800 u32] [=2800 u16]");
}

void PassFace(CDataParser& in) {
  in.Skip(9);
  PassTag(in);
  in.Pass("skip20 [>=2500 skip14] [>=2800 u16] [=2800 u16]");
  if (in.Version() < 2800 || !PassTag(in)) return;
  in.Skip(38);
  ReadOldIdLists(in);
  in.Skip(12);
}

}  // namespace

std::vector<IdList> ReadOldIdLists(CDataParser& in) { return NameReader(in).Read(); }

// The features that it has absorbed stand before it, and can be passed only where they are references.
Look ReadOldFeatureLook(CDataParser in) {
  in.Pass("str skip8 u32");
  in.Times(in.Read<std::uint16_t>(), [&] {
    if (PassTag(in)) in.Fail();
  });
  in.Skip(4);
  return PassTag(in) ? ReadLook(in) : nullptr;
}

// It ends with a mark, and begins with 12 bytes and two texts.
Look FindOldPartLook(CDataParser in) {
  CDataParser first = in;
  first.FindClassHeader("moNodeName_c");
  if (!in.FindBytes(kBeforeOldStyle)) return nullptr;
  const std::int32_t version = in.Version();
  const std::int64_t shortest = version <= 2200 ? 88 : version <= 2500 ? 112 : version <= 2800 ? 120 : 138;
  CDataParser at = in;
  for (at.Back(shortest - kBeforeTexts); at.FindBytesBackward(kTextMarker, first.Position()); at.Back(1)) {
    CDataParser second = at;
    second.Pass("str");
    if (!second.StartsWith(kTextMarker)) continue;
    at.Back(kBeforeTexts);
    return ReadLook(at);
  }
  return in.FindClassHeader("moVisualProperties_c") ? ReadLook(in) : nullptr;
}

StoredLooks FindOldLooks(const CDataParser& in) {
  StoredLooks looks;
  if (CDataParser at = in; at.FindClassHeader("uoPart_c")) {
    at.Skip(10);
    looks.ofBodies = ReadList(at, PassBody);
  }
  if (CDataParser at = in; in.Version() >= 2200 && at.FindClassHeader("moTransRefPlaneData_c")) {
    at.Skip(28);
    for (BodyLook& face : ReadList(at, PassFace)) {
      if (face.atomId < kFirstAtom) return {.ofBodies = std::move(looks.ofBodies)};  // this is no such list
      if (!face.idLists.empty())
        looks.ofFaces.push_back({face.look, face.atomId, std::move(face.idLists.front())});
    }
  }
  return looks;
}
