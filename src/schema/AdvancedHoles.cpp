#include "schema/AdvancedHoles.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "Features/annotations/Measures.h"
#include "Features/sketches/SketchRecord.h"
#include "document/Kept.h"
#include "schema/FeatureIndex.h"
#include "schema/Sketches.h"
#include "schema/language/Interpreter.h"

namespace {

constexpr std::string_view kElements = "virtual-AdvHoleWzdElmt";

constexpr std::pair<std::string_view, HoleElement::Type> kTypes[] = {
    {"CBoreElmt_c", HoleElement::Counterbore},
    {"CSinkElmt_c", HoleElement::Countersink},
    {"StraightElmt_c", HoleElement::Straight},
    {"StraightThreadedElmt_c", HoleElement::StraightThreaded},
    {"TaperThreadedElmt_c", HoleElement::TaperThreaded},
};

// The heads of all elements come first, each with those that it holds; then their tails, from the last on.
class ElementReader {
 public:
  ElementReader(const CDataParser& at, const ObjectIndex& index, std::vector<double> dimensions)
      : it_(at, index), in_(it_.In()), dimensions_(std::move(dimensions)) {}

  bool Read(AdvancedHole& hole) {
    std::vector<Element> elements;
    in_.Times(in_.Read<std::uint32_t>(), [&] { ReadHead(elements); });
    in_.Skip(2);
    for (Element& element : elements | std::views::reverse) ReadTail(element, false);
    hole.elements.assign(elements.begin(), elements.end());
    hole.nestedElements.assign(nested_.rbegin(), nested_.rend());
    return !in_.Spent();
  }

 private:
  struct Element : HoleElement {
    bool hasDimensionA = false;
  };

  // Whether there was one.
  bool ReadHead(std::vector<Element>& list, int depth = 0) {
    constexpr int kDeepest = 100;
    const std::string_view className = it_.ReadTag(kElements);
    if (className.empty()) return false;
    const auto type = std::ranges::find_if(kTypes, [&](auto& row) { return className.ends_with(row.first); });
    if (type == std::end(kTypes) || depth == kDeepest) {
      in_.Fail();
      return false;
    }
    Element element;
    element.type = type->second;
    if (className.find("Side") != className.npos)
      element.isFarSide = className.find("Near") == className.npos;
    in_.Pass("str*2");
    element.textA = in_.ReadCString();
    in_.Read(&element.codeA);
    in_.Read(&element.codeB);
    in_.Skip(4);
    const std::int32_t dimensionA = ReadHandle();
    element.hasDimensionA = dimensionA != -1;
    element.valueA = ValueOf(dimensionA);
    in_.Skip(4);
    in_.Read(&element.codeK);
    it_.Pass("obj<virtual-Ref_w>");
    element.valueB = ValueOf(ReadHandle());
    it_.Run("advHoleSketch_st");
    if (PassTag(in_)) ReadDrillPoint(element);
    ReadHead(nested_, depth + 1);
    list.push_back(std::move(element));
    return true;
  }

  void ReadDrillPoint(Element& element) {
    const auto code = in_.Read<std::int32_t>();
    const double angle = ValueOf(ReadHandle());
    it_.Run("advHoleDrillPoint_st");
    if (element.isFarSide) return;  // only straight ones tell of it
    element.codeJ = code;
    element.valueC = angle;
  }

  void ReadTail(Element& element, bool isNested) {
    if (isNested) PassTag(in_);
    in_.Skip(4);
    element.textB = in_.ReadCString();
    in_.Pass("u32 str");
    const auto a = in_.Read<double>(), f = in_.Read<double>();
    if (!element.hasDimensionA) element.valueA = a;
    if (element.type >= HoleElement::StraightThreaded) element.valueF = f;
    in_.Skip(isNested ? 8 : 6);
    if (!isNested && ReadHead(nested_)) {
      for (auto it = nested_.begin(); it != nested_.end() && in_; ++it) ReadTail(*it, true);
    }
    in_.Pass("skip32 [>10000 skip20]");
    ReadOwnFields(element);
    if (element.isFarSide) in_.Pass("str");
  }

  void ReadOwnFields(Element& element) {
    switch (element.type) {
      case HoleElement::Counterbore:
        return;
      case HoleElement::Countersink:
        element.valueD = ValueOf(ReadHandle());
        return it_.Run("advHoleAngle_st");
      case HoleElement::Straight:
        for (std::int32_t* code : {&element.codeG, &element.codeH, &element.codeI}) in_.Read(code);
        element.textC = in_.ReadCString();
        element.textD = in_.ReadCString();
        return;
      case HoleElement::StraightThreaded: {
        in_.Read(&element.codeD);
        in_.Skip(4);
        in_.Read(&element.valueG);
        const std::u16string threadClass = in_.ReadCString();
        element.codeF = threadClass == u"2B" ? 1 : threadClass == u"3B" ? 2 : 0;
        return in_.Pass("u32 str skip8");
      }
      case HoleElement::TaperThreaded:
        element.valueE = ValueOf(ReadHandle());
        it_.Run("advHoleAngle_st");
        in_.Read(&element.codeC);
        element.codeE = in_.ReadCString() == u"2";
        in_.Skip(12);
        in_.Read(&element.valueG);
    }
  }

  // Those of a sketch's dimensions end with a number; -1 for all others.
  std::int32_t ReadHandle() {
    if (!it_.PassObject("virtual-DimHandle_c").starts_with("moSkDimHandle")) return -1;
    in_.Back(4);
    return in_.Read<std::int32_t>();
  }

  double ValueOf(std::int32_t dimension) const {
    return dimension >= 0 && dimension < std::ssize(dimensions_) ? dimensions_[dimension] : -1;
  }

  Interpreter it_;
  su_CArchive& in_;
  std::vector<double> dimensions_;
  std::vector<Element> nested_;
};

// Its head holds the sketch of its positions, and then that of its dimensions.
std::optional<AdvancedHole> ReadHole(const FeatureData& data, const FeatureIndex& index,
                                     const FoundFeature& feature, const std::vector<Sketch>& sketches) {
  AdvancedHole hole{
      .id = feature.id, .name = feature.name, .positions = {}, .elements = {}, .nestedElements = {}};
  std::vector<const Sketch*> own;
  for (const Sketch& sketch : sketches) {
    if (sketch.feature->holder == &feature) own.push_back(&sketch);
  }
  if (!own.empty()) {
    for (const SketchPoint& point : own[0]->geometry->points)
      hole.positions.push_back(own[0]->isInSpace ? point.at : own[0]->toModel * point.at);
  }
  std::optional<std::vector<double>> dimensions = std::vector<double>();
  if (own.size() > 1) dimensions = ReadDimensionValues(data.At(own[1]->record->end), index.Objects());

  // The bodies that it changes lie before the count of its elements.
  const std::span<const IndexedObject> inside = index.Inside(feature);
  const auto first =
      std::ranges::find_if(inside, [](const IndexedObject& it) { return it.className.ends_with("Elmt_c"); });
  if (first == inside.end() || !dimensions) return std::nullopt;
  if (!ElementReader(data.At(first->tag - 4), index.Objects(), std::move(*dimensions)).Read(hole))
    return std::nullopt;
  return hole;
}

}  // namespace

Listed<AdvancedHole> ReadAdvancedHoles(CSolidWorksDoc& root, std::int32_t configId) {
  return ReadEach<AdvancedHole>(root, configId, "moAdvHoleWzd_c", [&](const auto&... what) {
    return ReadHole(what..., root.Get<Kept<ReadSketches>>(configId).value.items);
  });
}

std::optional<std::vector<double>> ReadDimensionValues(const CDataParser& at, const ObjectIndex& index) {
  su_CArchive in(at, index);
  sgSketch sketch;
  sketch.ReadDimensions(in);
  if (!in) return std::nullopt;
  std::vector<double> values;
  for (const su_CObject* dimension : sketch.dimensions) {
    const auto* measure = dynamic_cast<const Measure*>(dimension);
    if (dimension) values.push_back(measure && measure->parameter ? measure->parameter->value : -1);
  }
  return values;
}
