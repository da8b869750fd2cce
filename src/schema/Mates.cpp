#include "schema/Mates.h"

#include <algorithm>

#include "Features/Feature.h"
#include "Features/annotations/Measures.h"
#include "document/SolidWorksDoc.h"
#include "schema/Numbering.h"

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

// A dimension of a mate.
struct Dimension {
  std::string_view className;
  std::int64_t tag = 0;
  double value = 0;
  ToleranceBlock tolerance{};
};

// The ends of wrappers and dimensions are not known, so the parts of a mate are found by the index, and its
// flags by what follows them.
class MateReader {
 public:
  MateReader(su_CArchive& in, const ObjectIndex& index, const IndexedObject& record, std::int64_t end)
      : in_(in), index_(index), inside_(index.Between(record.data, end)), end_(end) {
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
  void ReadSlot();
  std::vector<Dimension> ReadDimensions(std::size_t least);

  template <class T>
  T Before(std::int64_t place, std::int64_t distance) {
    in_.Seek(place - distance);
    return in_.Read<T>();
  }
  int Above(std::int32_t version, int bytes) const { return in_.Version() > version ? bytes : 0; }

  su_CArchive& in_;
  const ObjectIndex& index_;
  std::span<const IndexedObject> inside_;
  std::int64_t end_;
  std::vector<const IndexedObject*> wrappers_;  // those that are left
  Mate mate_;
};

void MateReader::ReadHead() {
  FeatureHead head = ReadFeature(in_);
  mate_.name = std::move(head.name);
  mate_.isSuppressed = head.isSuppressed;
  in_.Pass("featuretail skip12 [>11000 u32] [>15000 u32]");
  in_.Read(&mate_.alignment);
  in_.Pass("u16 ?u8(skip24)");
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
    wrappers_.erase(wrappers_.begin(), wrappers_.begin() + first + count);
    return;
  }
  in_.Refuse("no list of entities");
}

// Each holds a parameter, behind which stands its tolerance.
std::vector<Dimension> MateReader::ReadDimensions(std::size_t least) {
  std::vector<Dimension> dimensions;
  const IndexedObject* shown = nullptr;
  for (const IndexedObject& object : inside_) {
    if (!shown && object.className.starts_with("moDisplay") && object.className.ends_with("Dim_c"))
      shown = &object;
    if (!object.className.ends_with("Parameter_c")) continue;
    in_.Seek(object.tag);
    const auto* parameter = in_.ReadObject<moXParameter_c>();
    const auto* tolerance = in_.ReadObject<moDimTolerance_c>();
    if (!shown || !parameter) break;
    dimensions.push_back(
        {shown->className, shown->tag, parameter->value, tolerance ? tolerance->block : ToleranceBlock()});
    shown = nullptr;
  }
  if (dimensions.size() < least) {
    in_.Refuse("a dimension is missing");
    dimensions.resize(least);
  }
  return dimensions;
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
      mate_.kind = pitch.className != "moDisplayDim_c";
      if (mate_.kind == 0 || pitch.className == "moDisplayDistanceDim_c") mate_.values[0] = pitch.value;
      mate_.isReversed = Before<std::uint16_t>(end_, 4) == 0;
      break;
    }
    case MateType::Gear: {
      const std::vector<Dimension> sizes = ReadDimensions(2);
      mate_.values = {sizes[1].value, sizes[0].value};
      mate_.isReversed = Before<std::uint16_t>(sizes[1].tag, 2) != 0;
      break;
    }
    case MateType::Hinge:
      if (const std::vector<Dimension> limited = ReadDimensions(0); !limited.empty()) {
        const Dimension& angle = limited[0];
        mate_.values = {angle.value, angle.value + angle.tolerance.min, angle.value + angle.tolerance.max};
      }
      break;
    case MateType::Slot:
      return ReadSlot();
    case MateType::RackPinion: {
      const std::vector<Dimension> sizes = ReadDimensions(1);
      mate_.values[0] = sizes[0].value;
      mate_.isReversed = Before<std::uint16_t>(sizes.size() > 1 ? sizes[1].tag : end_ - 10, 2) != 0;
      mate_.kind = Before<std::uint32_t>(end_, 4) == 1;
      break;
    }
    default:
      break;
  }
}

// Its constraint, value and flip; a dimension, perhaps the lock, a word, and two wrappers. All three objects
// may be null.
void MateReader::ReadSlot() {
  const std::vector<Dimension> dimensions = ReadDimensions(0);
  const std::int64_t wrappers = wrappers_.empty() ? end_ - 4 : wrappers_[0]->tag;
  mate_.locksRotation = in_.Version() > 13000 && Before<std::uint32_t>(wrappers, 8) != 0;
  const std::int64_t dimension = dimensions.empty() ? wrappers - 6 - Above(13000, 4) : dimensions[0].tag;
  const auto constraint = Before<std::uint32_t>(dimension, 16);
  if (constraint <= Mate::AtPercent) mate_.kind = constraint;
  in_.Read(&mate_.values[0]);
  mate_.isReversed = in_.Read<std::uint32_t>() != 0;
}

// Mates of all classes and their folders, which are features with a name. A mate in place holds three others.
std::vector<const IndexedObject*> FindRecords(const NumberedStreams& streams, const ObjectIndex& index) {
  std::vector<const IndexedObject*> records;
  int held = 0;
  const CDataParser list = streams.Mates();
  for (const IndexedObject& object : index.Between(list.Position(), list.Size())) {
    const std::string_view name = object.className;
    if (name.find("Mate") == name.npos && name != "moFtrFolder_c") continue;
    CDataParser in = streams.At(object.data);
    if (index.ClassOf(ReadStoredTag(in)) != "moNodeName_c" || !in.StartsWith(kTextMarker)) continue;
    if (held > 0 && name == "moMateCoincident") {
      --held;
      continue;
    }
    records.push_back(&object);
    held = name == "moMateInPlace" ? 3 : 0;
  }
  return records;
}

Mates ReadWith(const ObjectIndex& index, const NumberedStreams& streams) {
  const std::vector<const IndexedObject*> records = FindRecords(streams, index);
  if (records.size() != streams.Mates().ReadCount()) return {};
  su_CArchive in(streams.At(), index);
  std::vector<Mate> mates;
  for (std::size_t i = 0; i < records.size() && in; ++i) {
    const auto known = std::ranges::find(kMateClasses, records[i]->className, &MateClass::name);
    if (known == std::end(kMateClasses)) continue;
    const std::int64_t end = i + 1 < records.size() ? records[i + 1]->tag : in.Size();
    mates.push_back(MateReader(in, index, *records[i], end).Read(known->type));
  }
  return in ? Mates(std::move(mates)) : std::nullopt;
}

}  // namespace

Mates ReadMates(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() < 4700 || root.Streams().OfConfig(StreamKind::Config, configId).Data().empty())
    return {};
  return ReadMateList(NumberedStreams(root, configId));
}

// A few counts are quick, and mostly enough.
Mates ReadMateList(const NumberedStreams& streams) {
  if (streams.Mates().ReadCount() == 0) return std::vector<Mate>();
  Mates mates = ReadWith(streams.Index(NumberedStreams::kFewCounts), streams);
  return mates ? std::move(mates) : ReadWith(streams.Index(), streams);
}
