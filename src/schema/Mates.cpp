#include "schema/Mates.h"

#include <algorithm>
#include <utility>

#include "Features/Mate.h"
#include "Features/annotations/Measures.h"
#include "document/SolidWorksDoc.h"
#include "schema/Numbering.h"
#include "schema/Signatures.h"

namespace {

struct MateClass {
  std::string_view name;
  MateType type;
};

// There are more, such as those of widths and limits; hosts know only these.
constexpr MateClass kMateClasses[] = {
    {"moMateParallel", MateType::Parallel},
    {"moMateCoincident", MateType::Coincident},
    {"moMateConcentric", MateType::Concentric},
    {"moMatePerpendicular", MateType::Perpendicular},
    {"moMateTangent", MateType::Tangent},
    {"moMateLock_c", MateType::Lock},
    {"moMateDistanceDim_c", MateType::Distance},
    {"moMatePlanarAngleDim_c", MateType::Angle},
    {"moMateScrew_c", MateType::Screw},
    {"moMateUniversalJoint_c", MateType::UniversalJoint},
    {"moMateCamCoincident", MateType::Cam},
    {"moMateCamTangent", MateType::Cam},
    {"moMateGearDim_c", MateType::Gear},
    {"moMateHinge", MateType::Hinge},
    {"moMateSlot", MateType::Slot},
    {"moMateRackPinionDim_c", MateType::RackPinion},
};

// A dimension of a mate: the record that shows it, its handle and its parameter. The index may miss any.
struct Dimension {
  IndexedObject shown, handle, parameter;
  double value = 0;
  std::int64_t tolerance = 0;  // the place of its tag
};

bool IsParameter(const IndexedObject& object) {
  return object.className == "moLengthParameter_c" || object.className == "moAngleParameter_c" ||
         object.className == "moScalerParameter_c";
}

// The ends of wrappers and dimensions are not known, so the parts of a mate are found by the index, and its
// flags by what follows them.
class MateReader {
 public:
  MateReader(su_CArchive& in, const ObjectIndex& index, const IndexedObject& record, std::int64_t end)
      : in_(in), index_(index), end_(end) {
    in.Seek(record.data);
  }

  Mate Read(MateType type) && {
    mate_.type = type;
    ReadHead();
    ReadEntities();
    ReadValues();
    return std::move(mate_);
  }

 private:
  void ReadHead();
  void ReadEntities();
  void ReadValues();
  void ReadHinge();
  void ReadSlot();
  std::vector<Dimension> FindDimensions();
  IndexedObject FindEarlierParameter(const IndexedObject& handle);
  std::vector<Dimension> ReadDimensions(std::size_t least);

  template <class T>
  T Before(std::int64_t place, std::int64_t distance) {
    in_.Seek(place - distance);
    return in_.Read<T>();
  }
  int Above(std::int32_t version, int bytes) const { return in_.Version() > version ? bytes : 0; }

  su_CArchive& in_;
  const ObjectIndex& index_;
  std::int64_t end_;
  std::int64_t behindEntities_ = 0;
  std::vector<const IndexedObject*> wrappers_;  // those that are left
  Mate mate_;
};

void MateReader::ReadHead() {
  MateHead head = ReadMateHead(in_);
  mate_.name = std::move(head.name);
  mate_.isSuppressed = head.isSuppressed;
  mate_.alignment = head.alignment;
  if (in_.Position() > end_) in_.Refuse("a head too long");
}

// Above version 10000 stand-ins for the entities come first, of which some may be null. The count of the
// entities stands before the first of them.
void MateReader::ReadEntities() {
  const std::int64_t standIns = in_.Version() > 10000 ? in_.Read<std::uint32_t>() : 0;
  for (const IndexedObject& object : index_.Between(in_.Position(), end_)) {
    if (object.className.ends_with("Ref_w") || object.className == "moCompXFormWrapper_c")
      wrappers_.push_back(&object);
  }
  for (auto first = std::min(standIns, std::ssize(wrappers_) - 1); first >= 0; --first) {
    const std::int64_t count = Before<std::uint32_t>(wrappers_[first]->tag, 4);
    if (count <= (first < standIns ? 1 : 0) || count > std::ssize(wrappers_) - first) continue;
    for (const IndexedObject* wrapper : std::span(wrappers_).subspan(first, count)) {
      in_.Seek(wrapper->data);
      mate_.entities.push_back(ReadWrappedEntity(in_, index_));
    }
    behindEntities_ = in_.Position();
    wrappers_.erase(wrappers_.begin(), wrappers_.begin() + first + count);
    return;
  }
  in_.Refuse("no list of entities");
}

// A mate may have none. One that has a name behind its entities has lost it.
std::vector<Dimension> MateReader::FindDimensions() {
  std::vector<Dimension> all;
  bool hasName = false;
  for (const IndexedObject& object : index_.Between(behindEntities_, end_)) {
    const std::string_view name = object.className;
    hasName |= name == "moNodeName_c";
    if (name.starts_with("moDisplay") && name.ends_with("Dim_c")) {
      all.emplace_back().shown = object;
    } else if (name.ends_with("DimHandle_c")) {
      (all.empty() || all.back().handle.tag || all.back().parameter.tag ? all.emplace_back() : all.back())
          .handle = object;
    } else if (IsParameter(object) &&
               (all.empty() || !all.back().parameter.tag)) {  // else it shares the value
      (all.empty() ? all.emplace_back() : all.back()).parameter = object;
    }
  }
  if (all.empty() && hasName) in_.Refuse("a dimension is lost");
  return all;
}

// One that an equation names is written there, and its handle has only its number.
IndexedObject MateReader::FindEarlierParameter(const IndexedObject& handle) {
  constexpr int kParameterAt = 4;
  in_.Seek(handle.data);
  const StoredTag tag = handle.tag && moXXDimHandle_c::PassHead(in_) ? ReadStoredTag(in_) : StoredTag();
  if (const IndexedObject* meant = tag.IsReference() ? index_.Find(tag.number) : nullptr) {
    const auto found = index_.Between(meant->data + kParameterAt, meant->data + kParameterAt + 1);
    if (!found.empty() && IsParameter(found[0])) return found[0];
  }
  in_.Refuse("a dimension without a value");
  return {};
}

// Those that are null have the value 0.
std::vector<Dimension> MateReader::ReadDimensions(std::size_t least) {
  std::vector<Dimension> all = FindDimensions();
  for (Dimension& it : all) {
    if (!it.parameter.tag) it.parameter = FindEarlierParameter(it.handle);
    in_.Seek(it.parameter.tag);
    if (const auto* parameter = in_.ReadObject<moXParameter_c>()) it.value = parameter->value;
    it.tolerance = in_.Position();
  }
  all.resize(std::max(all.size(), least));
  return all;
}

void MateReader::ReadValues() {
  switch (mate_.type) {
    case MateType::Concentric:
      mate_.locksRotation = in_.Version() > 6000 && Before<std::uint32_t>(end_, 4 + Above(9000, 4)) != 0;
      break;
    case MateType::Distance:
      mate_.values[0] = ReadDimensions(1)[0].value;
      mate_.isReversed = Before<std::uint16_t>(end_, 4 + Above(9000, 8) + Above(11000, 4)) == 0;
      break;
    case MateType::Angle:
      mate_.values[0] = ReadDimensions(1)[0].value;
      mate_.isReversed = Before<std::uint16_t>(end_, 34) == 0;
      break;
    case MateType::Screw: {
      const Dimension pitch = ReadDimensions(1)[0];
      if (pitch.parameter.tag && pitch.shown.className.empty()) in_.Refuse("a pitch of no kind");
      mate_.kind = pitch.shown.className != "moDisplayDim_c";
      if (mate_.kind == 0 || pitch.shown.className == "moDisplayDistanceDim_c") mate_.values[0] = pitch.value;
      mate_.isReversed = Before<std::uint16_t>(end_, 4) == 0;
      break;
    }
    case MateType::Gear: {
      const std::vector<Dimension> sizes = ReadDimensions(2);
      mate_.values = {sizes[1].value, sizes[0].value};
      mate_.isReversed = Before<std::uint16_t>(sizes[1].shown.tag, 2) != 0;
      break;
    }
    case MateType::Hinge:
      return ReadHinge();
    case MateType::Slot:
      return ReadSlot();
    case MateType::RackPinion: {
      const std::vector<Dimension> sizes = ReadDimensions(1);
      mate_.values[0] = sizes[0].value;
      mate_.isReversed = Before<std::uint16_t>(sizes.size() > 1 ? sizes[1].shown.tag : end_ - 10, 2) != 0;
      mate_.kind = Before<std::uint32_t>(end_, 4) == 1;
      break;
    }
    default:
      break;
  }
}

// One with limits has an angle, and they are its tolerance.
void MateReader::ReadHinge() {
  const std::vector<Dimension> dimensions = ReadDimensions(0);
  if (dimensions.empty()) return;
  mate_.values.fill(dimensions[0].value);
  in_.Seek(dimensions[0].tolerance);
  if (const auto* tolerance = in_.ReadObject<moDimTolerance_c>()) {
    mate_.values[1] += tolerance->block.min;
    mate_.values[2] += tolerance->block.max;
  }
}

// Its constraint, value and flip; a dimension, perhaps the lock, a word, and two wrappers. All three objects
// may be null.
void MateReader::ReadSlot() {
  const std::vector<Dimension> dimensions = ReadDimensions(0);
  const std::int64_t wrappers = wrappers_.empty() ? end_ - 4 : wrappers_[0]->tag;
  mate_.locksRotation = in_.Version() > 13000 && Before<std::uint32_t>(wrappers, 8) != 0;
  const std::int64_t dimension =
      dimensions.empty() ? wrappers - 6 - Above(13000, 4) : dimensions[0].shown.tag;
  const auto constraint = Before<std::uint32_t>(dimension, 16);
  if (constraint <= Mate::AtPercent) mate_.kind = constraint;
  in_.Read(&mate_.values[0]);
  mate_.isReversed = in_.Read<std::uint32_t>() != 0;
}

// Of any class, those that hosts don't know too.
bool IsMate(std::string_view className) {
  const auto has = [&](std::string_view part) { return className.find(part) != className.npos; };
  return (className.starts_with("moMate") || className.ends_with("Mate")) &&
         std::ranges::none_of(evidence::kNoMates, has);
}

// The mates between two places and, in their list, the folders: all have a name. A mate in place holds three
// others.
std::vector<IndexedObject> FindRecords(const NumberedStreams& streams, const ObjectIndex& index,
                                       std::int64_t from, std::int64_t to) {
  std::vector<IndexedObject> records;
  int held = 0;
  for (const IndexedObject& object : index.Between(from, to)) {
    const std::string_view name = object.className;
    if (!IsMate(name) && (from == 0 || name.find("Folder") == name.npos)) continue;
    CDataParser in = streams.At(object.data);
    if (index.ClassOf(ReadStoredTag(in)) != "moNodeName_c" || !in.StartsWith(kTextMarker)) continue;
    if (held > 0 && name == "moMateCoincident") {
      --held;
      continue;
    }
    records.push_back(object);
    held = name == "moMateInPlace" ? 3 : 0;
  }
  return records;
}

// Those of mates that were written before the list, which begins at that place.
void BackOverListedNumbers(CDataParser& in, const ObjectIndex& index, std::int64_t place) {
  while (in && in.Position() > place) {
    CDataParser before = in;
    before.Back(6);
    if (before.Peek<std::uint16_t>() != evidence::kLongTag) before.Skip(4);
    CDataParser number = before;
    const IndexedObject* meant = index.Find(ReadStoredTag(number).number);
    if (!before || !meant || meant->data >= place || !IsMate(meant->className)) return;
    in = before;
  }
}

}  // namespace

Mates ReadMateList(const NumberedStreams& streams, const ObjectIndex& index) {
  CDataParser list = streams.Mates();
  const std::size_t count = list.ReadCount();
  std::vector<IndexedObject> records = FindRecords(streams, index, list.Position(), list.Size());
  // One that an earlier record refers to is written there, and only its number here.
  if (records.size() < count) {
    const std::vector<IndexedObject> earlier = FindRecords(streams, index, 0, list.Position());
    records.insert(records.begin(), earlier.begin(), earlier.end());
  }
  if (records.size() != count) return {};

  su_CArchive in(streams.At(), index);
  std::vector<Mate> mates;
  for (std::size_t i = 0; i < records.size() && in; ++i) {
    const IndexedObject& record = records[i];
    const auto known = std::ranges::find(kMateClasses, record.className, &MateClass::name);
    if (known == std::end(kMateClasses)) continue;
    if (record.tag < list.Position()) {  // only its layout tells where it ends
      in.Seek(record.tag);
      in.PassObject();
    } else {
      in.Seek(i + 1 < records.size() ? records[i + 1].tag : in.Size());
      BackOverListedNumbers(in, index, list.Position());
    }
    mates.push_back(MateReader(in, index, record, in.Position()).Read(known->type));
  }
  return in ? Mates(std::move(mates)) : std::nullopt;
}

Mates ReadMates(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() < 4700 || root.Streams().OfConfig(StreamKind::Config, configId).Data().empty())
    return {};
  return ReadMateList(NumberedStreams(root, configId));
}

// A few counts are quick, and mostly enough. The last attempt does without layouts, of which one may be
// wrong.
Mates ReadMateList(const NumberedStreams& streams) {
  if (streams.Mates().ReadCount() == 0) return std::vector<Mate>();
  for (const auto& effort : {NumberedStreams::kQuick, NumberedStreams::kThorough, NumberedStreams::kWary}) {
    if (Mates mates = ReadMateList(streams, streams.Index(effort))) return mates;
  }
  return {};
}
