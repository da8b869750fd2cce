/*
 * Reads the advanced holes of a part from their feature records. ReadHole takes the positions from
 * the first sketch that the feature holds and the dimension values from the second, then finds the
 * first element and leaves the rest to ElementReader. That one must go through the bytes strictly
 * in order: all heads, then the tails in reverse. Handles in the elements are numbers into the
 * dimension values, so these have to be read beforehand.
 */
#include "featuredetail/AdvancedHoles.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "Features/dimensions/Measures.h"
#include "Features/sketches/SketchRecord.h"
#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"
#include "featuredetail/DetailScan.h"
#include "schema/language/Interpreter.h"

namespace {

// Compared with the end of the class name, as the side may be named before it. No row is the end
// of another, so their order does not matter.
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
      : in_(at, index), it_(in_), dimensions_(std::move(dimensions)) {}

  bool Read(AdvancedHole& hole) {
    std::vector<Element> elements;
    in_.Times(in_.Read<std::uint32_t>(), [&] { ReadHead(elements); });
    in_.Skip(2);
    // Heads 1, 2, 3 are followed by tails 3, 2, 1. The elements themselves stay in the order of
    // their heads.
    for (auto it = elements.rbegin(); it != elements.rend(); ++it) ReadTail(*it, false);
    // Copies only the HoleElement part; hasDimensionA serves no purpose once the tails are read.
    hole.elements.assign(elements.begin(), elements.end());
    // An inner element is stored before the one that holds it. Reversed, an element B comes before
    // the C that it holds.
    hole.nestedElements.assign(nested_.rbegin(), nested_.rend());
    return !in_.Spent();
  }
  std::int64_t Position() const { return in_.Position(); }

 private:
  struct Element : HoleElement {
    // Carries over from head to tail whether valueA was given by a dimension.
    bool hasDimensionA = false;
  };

  // Whether there was one.
  bool ReadHead(std::vector<Element>& list, int depth = 0) {
    constexpr int kDeepest = 100;
    const StoredTag tag = ReadStoredTag(in_);
    if (!tag) return false;
    const std::string_view className = in_.ClassOf(tag);
    const auto type = std::ranges::find_if(kTypes, [&](auto& row) { return className.ends_with(row.first); });
    // An unknown class has an unknown length, so nothing behind it could be read. The limit on
    // depth keeps nested data from exhausting the stack.
    if (type == std::end(kTypes) || depth == kDeepest) {
      in_.Fail();
      return false;
    }
    Element element;
    element.type = type->second;
    // Near gives false and far gives true. Without "Side" in the name the value stays empty, and
    // later tests ask only whether it is there.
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
    it_.Pass("obj<advHoleSketch_st>");
    if (PassTag(in_)) ReadDrillPoint(element);
    // Goes before push_back, and the element is a local until then: `list` may be nested_ itself,
    // which grows in this call and would move its elements.
    ReadHead(nested_, depth + 1);
    list.push_back(std::move(element));
    return true;
  }

  void ReadDrillPoint(Element& element) {
    const auto code = in_.Read<std::int32_t>();
    const double angle = ValueOf(ReadHandle());
    it_.Pass("obj<advHoleDrillPoint_st>");
    // True for the near side too, since this asks whether there is a side. The fields have been
    // read by now, so the position is right either way.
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
    // The number stored here counts only where the head had no dimension handle. A handle that
    // leads to no value still leaves -1.
    if (!element.hasDimensionA) element.valueA = a;
    // Relies on the two threaded types being the last in the enum.
    if (element.type >= HoleElement::StraightThreaded) element.valueF = f;
    in_.Skip(isNested ? 8 : 6);
    if (!isNested && ReadHead(nested_)) {
      // Tails of nested elements do not read further heads, so the list does not grow under the
      // iterator.
      for (auto it = nested_.begin(); it != nested_.end() && in_; ++it) ReadTail(*it, true);
    }
    in_.Pass("skip32 [>10000 skip20]");
    ReadOwnFields(element);
    // Both sides have this text, near as well as far; straight elements do not.
    if (element.isFarSide) in_.Pass("str");
  }

  void ReadOwnFields(Element& element) {
    switch (element.type) {
      case HoleElement::Counterbore:
        return;
      case HoleElement::Countersink:
        element.valueD = ValueOf(ReadHandle());
        return it_.Pass("obj<advHoleAngle_st>");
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
        // "2B" becomes 1, "3B" becomes 2, and all else 0.
        element.codeF = threadClass == u"2B" ? 1 : threadClass == u"3B" ? 2 : 0;
        return in_.Pass("u32 str skip8");
      }
      case HoleElement::TaperThreaded:
        element.valueE = ValueOf(ReadHandle());
        it_.Pass("obj<advHoleAngle_st>");
        in_.Read(&element.codeC);
        element.codeE = in_.ReadCString() == u"2";
        in_.Skip(12);
        in_.Read(&element.valueG);
    }
  }

  // The number that the handles of a sketch's dimensions end with; -1 for all others.
  std::int32_t ReadHandle() {
    // Peeked before the handle is passed, because its class decides whether there is a number to
    // go back for.
    const StoredTag tag = it_.PeekTag();
    it_.Pass("obj<virtual-DimHandle_c>");
    if (!tag || !it_.Is(tag, "virtual-SkDimHandle_c")) return -1;
    // The number is the last four bytes of the handle, so this must directly follow the Pass
    // above.
    in_.Back(4);
    return in_.Read<std::int32_t>();
  }

  double ValueOf(std::int32_t dimension) const {
    // With values {0.01, 0.02}, handle 1 gives 0.02, while 2 and the -1 of a missing handle give
    // -1.
    return dimension >= 0 && dimension < std::ssize(dimensions_) ? dimensions_[dimension] : -1;
  }

  // Must be declared before it_, which is built on it. Both move the same position, so reads
  // through either can alternate.
  su_CArchive in_;
  Interpreter it_;
  std::vector<double> dimensions_;
  std::vector<Element> nested_;
};

// The values of a sketch's dimensions, as handles count them; -1 for one that is not between two entities.
// The place is the end of the sketch's lists. Where the numbering does not carry, they are searched for.
std::vector<double> ReadDimensionValues(const CDataParser& at, const ObjectIndex& index) {
  su_CArchive in(at, index);
  sgSketch sketch;
  sketch.ReadDimensions(in);
  std::vector<double> values;
  if (in) {
    for (const su_CObject* dimension : sketch.dimensions) {
      const auto* measure = dynamic_cast<const Measure*>(dimension);
      // An empty entry takes up no number, but a dimension without a usable value does, or the
      // later ones would shift: a measure of 0.5, an empty entry and another kind give {0.5, -1}.
      if (dimension) values.push_back(measure && measure->parameter ? measure->parameter->value : -1);
    }
    return values;
  }
  for (const SketchDimension& dimension : ReadSketchDimensions(at)) {
    if (dimension.isRadial) continue;
    // Fills the gaps, so that places 0 and 2 give a value, -1 and a value. It counts on rising
    // places, since a lower one would cut off values already stored.
    values.resize(dimension.place, -1);
    values.push_back(dimension.value);
  }
  return values;
}

// Its head holds the sketch of its positions, and then that of its dimensions.
bool ReadHole(Session& session, DetailScan& scan, const ScannedFeature& feature, AdvancedHole& hole) {
  constexpr std::int64_t kKeptPerByte = 8;
  const ObjectIndex& index = scan.Objects();
  std::vector<const Sketch*> own;
  for (const std::int32_t id : scan.HeldBy(feature)) {
    if (const Sketch* sketch = scan.SketchOf(id)) own.push_back(sketch);
  }
  if (!own.empty()) {
    // Points of a sketch in space are taken as they are; those of a flat one are first carried
    // over by toModel.
    for (const SketchPoint& point : own[0]->geometry->points)
      hole.positions.push_back(own[0]->isInSpace ? point.at : own[0]->toModel * point.at);
  }
  std::vector<double> dimensions;
  // Without a second sketch there are no values, and every handle in the elements gives -1.
  if (own.size() > 1) dimensions = ReadDimensionValues(scan.At(own[1]->record->end), index);

  // The bodies that it changes lie before the count of its elements.
  const std::span<const IndexedObject> inside = index.Between(feature.data.Position(), feature.data.Size());
  const auto first =
      std::ranges::find_if(inside, [](const IndexedObject& it) { return it.className.ends_with("Elmt_c"); });
  if (first == inside.end()) return false;
  // The count of the elements is the four bytes just before the tag of the first one.
  ElementReader reader(scan.At(first->tag - 4), index, std::move(dimensions));
  const bool isRead = reader.Read(hole);
  session.Spend(kKeptPerByte *
                (reader.Position() - first->tag));  // those of all holes could be the same bytes
  return isRead;
}

}  // namespace

Listed<AdvancedHole> ReadAdvancedHoles(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  // Bound by reference, so that all holes are read with the one scan and charged to the same
  // session.
  return ReadEach<AdvancedHole>(scan.Records("moAdvHoleWzd_c"),
                                std::bind_front(ReadHole, std::ref(root.GetSession()), std::ref(scan)));
}
