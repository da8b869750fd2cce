#include "schema/CurvePatterns.h"

#include <algorithm>
#include <utility>

#include "document/SolidWorksDoc.h"
#include "schema/FeatureIndex.h"
#include "schema/Signatures.h"
#include "schema/Wrappers.h"
#include "schema/language/Interpreter.h"

namespace {

using Objects = std::span<const IndexedObject>;

bool IsWrapper(const IndexedObject& object) { return object.className.ends_with("Ref_w"); }
bool IsDimension(const IndexedObject& object) {
  return object.className.starts_with("moDisplay") && object.className.ends_with("Dim_c");
}

std::uint32_t ReadListHeader(CDataParser& in) { return PassTag(in) ? in.ReadCount() : 0; }

// The bodies that a feature changes lie before the lists, and the dimensions have no sound layout: so each of
// the wanted stretches is read from the object that the index has for it.
class PatternReader {
 public:
  PatternReader(const FeatureData& data, const FeatureIndex& index, const FoundFeature& feature)
      : data_(data),
        index_(index.Objects()),
        inside_(index.Inside(feature)),
        end_(index.EndOf(feature)),
        it_(data.At(), index_),
        in_(it_.In()) {
    pattern_.id = feature.id;
    pattern_.name = feature.name;
  }

  std::optional<CurvePattern> Read() {
    const auto lists = std::ranges::find(inside_, "suObList", &IndexedObject::className);
    const auto dimension = std::find_if(lists, inside_.end(), IsDimension);
    const auto curve = std::find_if(dimension == inside_.end() ? lists : dimension, inside_.end(), IsWrapper);
    if (curve == inside_.end()) return std::nullopt;
    in_.Seek(lists->tag);
    ReadLists();
    ReadDimensions({lists, curve});
    ReadCurves({curve, inside_.end()});
    return in_ && ReadOptions({curve, inside_.end()}) ? std::optional(std::move(pattern_)) : std::nullopt;
  }

 private:
  void ReadLists() {
    pattern_.hasNoGeometry = true;
    in_.Times(2, [&] {
      in_.Times(ReadListHeader(in_), [&] {
        pattern_.hasNoGeometry = false;
        it_.Pass("obj<virtual-suObList>");  // mostly the reference to a feature
      });
    });
    in_.Skip(4);
    in_.Times(ReadListHeader(in_), [&] {
      auto& instance = pattern_.instances.emplace_back();
      if (PassTag(in_)) in_.Read(&instance);
    });
  }

  // A count and a spacing for each direction; any may be missing.
  void ReadDimensions(Objects objects) {
    std::size_t slot = 0;
    for (const IndexedObject& object : objects) {
      if (!object.className.ends_with("Parameter_c")) continue;
      const bool isCount = object.className == "moIntegerParameter_c";
      if (isCount == (slot % 2 != 0)) ++slot;
      if (slot >= 2 * pattern_.directions.size()) return;
      CurvePattern::Direction& direction = pattern_.directions[slot++ / 2];
      in_.Seek(object.data);
      it_.Run("parameterHead_st");
      isCount ? in_.Read(&direction.count) : in_.Read(&direction.spacing);
    }
  }

  void ReadCurves(Objects objects) {
    in_.Seek(objects.front().tag - 2);
    in_.Read(&pattern_.flagC);
    in_.Read(&pattern_.flagD);
    auto wrapper = objects.begin();
    for (CurvePattern::Direction& direction : pattern_.directions) {
      if (wrapper == objects.end()) return;
      in_.Seek(wrapper->data);
      direction.curve = ReadWrappedEntity(in_, index_).reference;
      wrapper = std::find_if(wrapper + 1, objects.end(), IsWrapper);
    }
  }

  // Behind the curves stand a flag, perhaps a dimension, and five bytes. Where their rows cannot pass over
  // the curves, the place is counted from the end of the record.
  bool ReadOptions(Objects objects) {
    Interpreter byRows(data_.At(objects.front().tag), index_);
    su_CArchive& in = byRows.In();
    byRows.Pass("obj<virtual-Ref_w>*2");
    CDataParser flag = in;
    byRows.Pass("u8 obj<virtual-Dimension_c>");
    if (in.Position() + kPatternEndSize <= end_ && ReadOptionsAt(flag, in)) return true;
    const auto dimension = std::ranges::find_if(objects, IsDimension);
    const CDataParser last = data_.At(end_ - kPatternEndSize);
    if (dimension != objects.end()) return ReadOptionsAt(data_.At(dimension->tag - 1), last);
    flag = data_.At(last.Position() - 3);
    return flag.Peek<std::uint16_t>(1) == 0 && ReadOptionsAt(flag, last);
  }

  bool ReadOptionsAt(CDataParser flag, CDataParser last) {
    flag.Read(&pattern_.flagE);
    last.Skip(2);
    pattern_.codeB = last.Read<std::uint8_t>() != 1;
    pattern_.codeA = last.Read<std::uint8_t>() != 1;
    return flag && last && pattern_.flagE <= 1;
  }

  const FeatureData& data_;
  const ObjectIndex& index_;
  Objects inside_;
  std::int64_t end_;
  Interpreter it_;
  su_CArchive& in_;
  CurvePattern pattern_;
};

}  // namespace

Listed<CurvePattern> ReadCurvePatterns(CSolidWorksDoc& root, std::int32_t configId) {
  return ReadEach<CurvePattern>(root, configId, "moCurvePattern_c",
                                [](const auto&... what) { return PatternReader(what...).Read(); });
}
