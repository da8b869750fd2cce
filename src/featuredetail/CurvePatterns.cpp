#include "featuredetail/CurvePatterns.h"

#include <algorithm>
#include <functional>

#include "archive/LayoutText.h"
#include "featuredetail/DetailScan.h"
#include "schema/OwnEntity.h"
#include "schema/Wrappers.h"
#include "schema/language/Interpreter.h"

namespace {

// Counts and spacings are found by their names, and curves by their marks: only what a curve refers to
// depends on the numbering, which is no more than likely.
class PatternReader {
 public:
  PatternReader(DetailScan& scan, const ScannedFeature& feature, CurvePattern& pattern)
      : scan_(scan), feature_(feature), index_(scan.Objects()), pattern_(pattern) {}

  bool Read() {
    CDataParser in = feature_.data;
    if (!PassSeeds(scan_, in, pattern_)) return false;
    ReadLeftOut(in);
    const Dimensions dimensions = scan_.DimensionsOf(feature_);
    PassToDimensions(in, dimensions);
    const bool hasCurve = FindWrapper(in);
    ReadSteps(dimensions, hasCurve ? in.Position() : in.Size());
    if (hasCurve) ReadCurves(in);
    return true;
  }

 private:
  // The instances of other patterns have grown since version 5000, and these may have too: what is right is
  // followed by the next list.
  void ReadLeftOut(CDataParser& in) {
    for (const Layout end : {Layout(""), Layout("[>5000 skip9]")}) {
      CDataParser at = in;
      std::vector<Pattern::Place> places;
      at.Times(PassTag(at) ? at.ReadCount() : 0, [&] {
        Pattern::Place& place = places.emplace_back();
        if (!PassTag(at)) return;
        at.Read(&place);
        at.Pass(end);
      });
      CDataParser next = at;
      next.Skip(5);
      if (!at || (!places.empty() && ReadStoredTag(next) != scan_.ListTag())) continue;
      pattern_.leftOut = std::move(places);
      in = at;
      return;
    }
  }

  // The lists before them may hold wrappers too, and objects that nobody knows.
  void PassToDimensions(CDataParser& in, const Dimensions& dimensions) {
    su_CArchive archive(in, index_);
    Interpreter it(archive);
    it.Run(it.Named("patternLists_st"));
    const auto first = std::ranges::find(dimensions, false, &Dimension::isInEquation);
    if (archive) {
      in = archive;
    } else if (first != dimensions.end()) {
      in = first->rest;
    }
  }

  // Moves to the tag of the next one. Its entity follows, and then the part as the component of that.
  bool FindWrapper(CDataParser& in) const {
    for (CDataParser at = in; const std::optional<OwnEntity> entity = FindOwnEntity(at);) {
      CDataParser wrapper = entity->tag;
      if (index_.ClassOf(entity->component) != "moUnitComponent_c" || !ReadStoredTagBackward(wrapper))
        continue;
      in = wrapper;
      return true;
    }
    return false;
  }

  // A count and a spacing for each direction; any may be missing.
  void ReadSteps(const Dimensions& dimensions, std::int64_t end) {
    std::size_t slot = 0;
    for (const Dimension& dimension : dimensions) {
      if (!dimension.isInEquation && dimension.rest.Position() > end) continue;
      if (dimension.isCount == (slot % 2 != 0)) ++slot;
      if (slot >= 2 * pattern_.directions.size()) return;
      CurvePattern::Direction& direction = pattern_.directions[slot++ / 2];
      dimension.isCount ? void(direction.count = WholePart(dimension.value))
                        : void(direction.spacing = dimension.value);
    }
  }

  void ReadCurves(CDataParser in) {
    in.Back(2);
    pattern_.flagC = in.Read<std::uint8_t>();
    pattern_.flagD = in.Read<std::uint8_t>();
    for (CurvePattern::Direction& direction : pattern_.directions) ReadCurve(in, direction);
    const auto flag = in.Read<std::uint8_t>();
    if (!in || flag > 1) return;
    pattern_.flagE = flag;

    su_CArchive rest(in, index_);
    rest.Pass("obj u16");
    const auto codes = rest.Read<std::array<std::uint8_t, 2>>();
    if (!rest) return;
    pattern_.codeB = codes[0] != 1;
    pattern_.codeA = codes[1] != 1;
  }

  void ReadCurve(CDataParser& in, CurvePattern::Direction& direction) const {
    const StoredTag tag = ReadStoredTag(in);
    if (!tag) return;
    direction.hasCurve = true;
    su_CArchive entity(scan_.At(in.Position()), index_);
    direction.curve = ReadWrappedEntity(entity, index_).reference;
    if (!entity) direction.curve.reset();

    // Behind the marker follows only what the class adds.
    const std::string_view className = index_.ClassOf(tag);
    const RecordClass* row =
        FindRecordClass(className.ends_with("Ref_w") ? className : "moGeneralCurveRef_w");
    if (!row || !in.FindBytes(kSelectionMarker)) return in.Fail();
    in.Pass("u32*2 stamp");
    in.Pass(row->layout);
  }

  DetailScan& scan_;
  const ScannedFeature& feature_;
  const ObjectIndex& index_;
  CurvePattern& pattern_;
};

}  // namespace

bool ReadCurvePattern(DetailScan& scan, const ScannedFeature& feature, CurvePattern& pattern) {
  return PatternReader(scan, feature, pattern).Read();
}

Listed<CurvePattern> ReadCurvePatterns(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  return ReadEach<CurvePattern>(scan.Records("moCurvePattern_c"),
                                std::bind_front(ReadCurvePattern, std::ref(scan)));
}
