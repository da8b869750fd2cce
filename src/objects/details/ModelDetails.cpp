#include "objects/details/ModelDetails.h"

#include "document/Kept.h"
#include "document/SolidWorksDoc.h"
#include "featuredetail/DetailScan.h"
#include "objects/details/AdvancedHoles.h"
#include "objects/details/Patterns.h"

namespace {

constexpr std::string_view kMoveCopyClass = "moMoveCopyBody_c";

class CSWFeatureInfo final : public IModelDetails, private HostObject {
 public:
  CSWFeatureInfo(CSolidWorksDoc& root, std::int32_t configId, BodyFinder& model)
      : HostObject(root.GetSession().lock),
        root_(root),
        configId_(configId),
        geometry_(root, configId, model) {}

  READER_RES GetHoleWizardCount(std::uint32_t* count) override { return Count(wizardHoles_, count); }
  READER_RES GetHoleWizard(std::int32_t index, IHoleWizard** hole) override {
    return Get(wizardHoles_, index, hole);
  }
  READER_RES GetMirrorCount(std::uint32_t* count) override { return Count(mirrors_, count); }
  READER_RES GetMirror(std::int32_t index, IMirror** mirror) override { return Get(mirrors_, index, mirror); }
  READER_RES GetLinearPatternCount(std::uint32_t* count) override { return Count(linear_, count); }
  READER_RES GetLinearPattern(std::int32_t index, ILinearPattern** pattern) override {
    return Get(linear_, index, pattern);
  }
  READER_RES GetCircularPatternCount(std::uint32_t* count) override { return Count(circular_, count); }
  READER_RES GetCircularPattern(std::int32_t index, ICircularPattern** pattern) override {
    return Get(circular_, index, pattern);
  }
  READER_RES GetSimpleHoleCount(std::uint32_t* count) override { return Count(simpleHoles_, count); }
  READER_RES GetSimpleHole(std::int32_t index, ISimpleHole** hole) override {
    return Get(simpleHoles_, index, hole);
  }
  READER_RES GetSketchPatternCount(std::uint32_t* count) override { return Count(bySketches_, count); }
  READER_RES GetSketchPattern(std::int32_t index, ISketchPattern** pattern) override {
    return Get(bySketches_, index, pattern);
  }
  READER_RES GetCurveDrivenPatternCount(std::uint32_t* count) override {
    return IsPart() ? Count(byCurves_, count) : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetCurveDrivenPattern(std::int32_t index, ICurveDrivenPattern** pattern) override {
    return Get(byCurves_, index, pattern, IsPart());
  }
  READER_RES GetAdvancedHoleCount(std::uint32_t* count) override {
    return HasAdvancedHoles() ? Count(advancedHoles_, count) : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetAdvancedHole(std::int32_t index, IAdvancedHole** hole) override {
    return Get(advancedHoles_, index, hole, HasAdvancedHoles());
  }

  READER_RES HasMoveCopyBody(std::uint8_t* has) override {
    if (!IsPart()) return READER_RES_NOT_AVAILABLE;
    return Guarded([&] {
      const DetailScan scan(root_, configId_);
      return scan.At().Size() == 0 ? READER_RES_READ_FAILED : HandOut(has, scan.HasClass(kMoveCopyClass));
    });
  }

  READER_RES GetMoveCopyBodyIds(std::int32_t* count, std::uint32_t** ids) override {
    return WithMoves(count, ids,
                     [&](const auto& moves) { return std::optional(geometry_.CopiedBodies(moves)); });
  }

  READER_RES GetMoveCopyTransformedBodyIds(std::uint32_t* count, std::uint32_t** ids) override {
    if (IsPart() && root_.Version() < 4700) return READER_RES_NOT_IN_VERSION;
    return WithMoves(count, ids, [&](const auto& moves) { return geometry_.MovedBodies(moves); });
  }

 private:
  // The host's objects for what a reader finds.
  template <class Object, auto kRead>
  struct List : Listed<std::unique_ptr<Object>> {
    bool isMade = false;
  };

  bool IsPart() const { return !geometry_.Model().IsAssembly(); }
  bool HasAdvancedHoles() const { return IsPart() && root_.Version() >= 10000; }

  template <class Object, auto kRead>
  const List<Object, kRead>& Made(List<Object, kRead>& list) {
    if (list.isMade) return list;
    const auto& found = root_.Get<Kept<kRead>>(configId_).value;
    List<Object, kRead> made{{found.result}, true};
    for (const auto& detail : found.items) made.items.push_back(std::make_unique<Object>(geometry_, detail));
    return list = std::move(made);
  }

  template <class AnyList>
  READER_RES Count(AnyList& list, std::uint32_t* count) {
    return Guarded([&] { return HandOutCount(count, Made(list)); });
  }

  template <class AnyList, class Interface>
  READER_RES Get(AnyList& list, std::int32_t index, Interface** out, bool isHeld = true) {
    HandOut(out, nullptr);
    if (!isHeld) return READER_RES_BAD_INDEX;
    return Guarded([&] { return Item(Made(list).items, index, out); });
  }

  // `find` gets the ids of the features that move or copy bodies.
  template <class Number, class Find>
  READER_RES WithMoves(Number* count, std::uint32_t** ids, Find find) {
    if (!IsPart()) return READER_RES_NOT_AVAILABLE;
    return Guarded([&] {
      HandOut(count, ids, std::vector<std::uint32_t>());
      const std::optional<ScannedFeatures> features = DetailScan(root_, configId_).OfClass(kMoveCopyClass);
      if (!features) return READER_RES_READ_FAILED;
      std::set<std::int32_t> moves;
      for (const ScannedFeature& feature : *features) moves.insert(feature.head->id);
      const auto bodies = find(moves);
      return bodies ? HandOut(count, ids, *bodies) : READER_RES_READ_FAILED;
    });
  }

  CSolidWorksDoc& root_;
  std::int32_t configId_;
  FeatureGeometry geometry_;
  List<CSWHoleWizard, ReadWizardHoles> wizardHoles_;
  List<CSWSimpleHole, ReadSimpleHoles> simpleHoles_;
  List<CAdvancedHole, ReadAdvancedHoles> advancedHoles_;
  List<CSWLinearPattern, ReadLinearPatterns> linear_;
  List<CSWCircularPattern, ReadCircularPatterns> circular_;
  List<CSWSketchPattern, ReadSketchPatterns> bySketches_;
  List<CSWCurveDrivenPattern, ReadCurvePatterns> byCurves_;
  List<CSWMirror, ReadMirrorFeatures> mirrors_;
};

}  // namespace

std::shared_ptr<IModelDetails> MakeModelDetails(CSolidWorksDoc& root, std::int32_t configId,
                                                BodyFinder& model) {
  return std::make_shared<CSWFeatureInfo>(root, configId, model);
}
