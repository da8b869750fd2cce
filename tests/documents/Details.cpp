#include "api/Details.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <numbers>
#include <set>

#include "Features/ComponentPath.h"
#include "api/Display.h"
#include "api/Topology.h"
#include "assembly/AssemblyDoc.h"
#include "config/CMgrHdr.h"
#include "config/FeatureHead.h"
#include "config/FeatureSearch.h"
#include "featuredetail/HoleTypes.h"
#include "featuredetail/Patterns.h"
#include "featuredetail/WizardHoles.h"
#include "kit/Answer.h"
#include "kit/RealModels.h"
#include "platform/Text.h"
#include "streams/Keywords.h"

namespace {

using Names = std::multiset<std::string>;

void ForEachConfiguration(const std::function<void(CSolidWorksDoc&, std::int32_t)>& check) {
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type == DocumentType::Drawing || root.Version() < 3800 || root.Version() > 16000) return;
    check(root, root.Get<CMgrHdr>().Active().id);
  });
}

template <class Detail>
Names NamesOf(const Listed<Detail>& details) {
  Names names;
  for (const Detail& detail : details.items) names.insert(WideToUtf8(detail.name));
  return names;
}

// By the search that the scene uses.
Names NamesOfClass(CSolidWorksDoc& root, std::int32_t id, std::string_view className,
                   bool withSuppressed = true) {
  Names names;
  for (FeatureRecord record : FeatureSearch(root, id).OfClass(className).value_or(FeatureRecords())) {
    const FeatureHead head = ReadFeatureHead(record);
    if (withSuppressed || !head.isSuppressed) names.insert(WideToUtf8(head.name));
  }
  return names;
}

// The KeyWords round it, and give it in degrees or in the document's unit.
bool IsShownAs(double value, const std::u16string& text) {
  const std::size_t first = text.find_first_of(u"0123456789."), last = text.find_last_of(u"0123456789");
  const std::size_t point = text.find(u'.', first);
  const double shown = ParseDouble(std::u16string_view(text).substr(first));
  const double error = 0.501 * std::pow(0.1, point < last ? last - point : 0);
  const auto isIn = [&](double unit) { return std::abs(value / unit - shown) <= error; };
  if (text.ends_with(u'°')) return isIn(std::numbers::pi / 180);
  return isIn(1) || isIn(0.01) || isIn(0.001) || isIn(0.0254);
}

void ExpectShown(const std::vector<double>& values, const KeywordRecord& record) {
  for (const double value : values) {
    const auto shows = [&](const KeywordRecord& it) { return IsShownAs(value, it.text); };
    EXPECT_TRUE(std::ranges::any_of(record.children, shows)) << WideToUtf8(record.name()) << ": " << value;
  }
}

Vector operator-(const Vector& a, const Vector& b) { return {a[0] - b[0], a[1] - b[1], a[2] - b[2]}; }
double Dot(const Vector& a, const Vector& b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }

// The corners of the triangles of each face that the feature has made.
template <class Feature>
std::vector<std::vector<Vector>> FacesOf(Feature& feature, IPartDoc& part) {
  std::vector<std::vector<Vector>> faces;
  std::uint32_t bodies = 0;
  part.GetBodyCount(&bodies);
  for (std::int32_t i = 0; std::cmp_less(i, bodies); ++i) {
    IBody* body = Answer(&part, &IPartDoc::GetBody, i);
    std::uint32_t atom = 0, count = 0, *block = nullptr;
    body->GetAttributeAtomId(&atom);
    if (feature.GetFaceIds(atom, &count, &block) != READER_RES_OK) continue;
    const std::set<std::uint32_t> ids(block, block + count);
    DeleteMemory(block);
    for (std::int32_t k = 0; std::cmp_less(k, Answer(body, &IBody::GetFaceCount)); ++k) {
      IFace* face = Answer(body, &IBody::GetFace, k);
      if (!ids.contains(Answer(face, &IFace::GetIdentifier))) continue;
      std::vector<Vector>& corners = faces.emplace_back();
      ITessellation* triangles = nullptr;
      float* at = nullptr;
      face->GetTessellation(&triangles);
      if (!triangles || triangles->GetVertices(&at) != READER_RES_OK) continue;
      for (std::uint32_t n = Answer(triangles, &ITessellation::GetVertexCount); n-- > 0;)
        corners.push_back({at[3 * n], at[3 * n + 1], at[3 * n + 2]});
      DeleteMemory(at);
    }
  }
  return faces;
}

// Whether a face lies in the direction of the axis, all at that radius.
bool HasWall(const std::vector<std::vector<Vector>>& faces, const Vector& position, const Vector& axis,
             double radius) {
  return std::ranges::any_of(faces, [&](const std::vector<Vector>& corners) {
    return !corners.empty() && std::ranges::all_of(corners, [&](const Vector& corner) {
      return std::abs(Length(Cross(corner - position, axis)) - radius) < 0.03 * radius &&
             Dot(corner - position, axis) > -radius;
    });
  });
}

bool IsInBox(const Vector& point, const double* box) {
  constexpr double kSlack = 1e-3;
  const double *high = box + 3, *low = box + 6;
  return std::ranges::all_of(
      std::array{0, 1, 2}, [&](int i) { return point[i] > low[i] - kSlack && point[i] < high[i] + kSlack; });
}

double DiameterOf(const WizardHole& hole) {
  for (const int number : {1, 13, 15, 23, 25}) {
    if (const auto place = PlaceOfHoleDimension(number, hole.type)) return hole.profile.at(*place).value;
  }
  return 0;
}

}  // namespace

TEST(RealDetails, HolesAreThoseOfTheKeyWords) {
  ForEachConfiguration([](CSolidWorksDoc& root, std::int32_t id) {
    const Keywords& keywords = root.Get<Keywords>();
    Names listed;
    for (const KeywordRecord& record : keywords.Records()) {
      if (record.element == "HoleWizard") listed.insert(WideToUtf8(record.name()));
    }
    const Listed<WizardHole> holes = ReadWizardHoles(root, id);
    EXPECT_EQ(NamesOf(holes), listed);
    for (const WizardHole& hole : holes.items) {
      SCOPED_TRACE(WideToUtf8(hole.name));
      ASSERT_TRUE(hole.isRead);
      EXPECT_FALSE(hole.positions.empty());
      EXPECT_TRUE(!hole.axis || IsUnitVector(*hole.axis));
      EXPECT_EQ(hole.slotDirection.has_value(), IsSlot(hole.category));
      std::size_t ofType = 0;
      for (int number = 1; number <= 29; ++number)
        ofType += PlaceOfHoleDimension(number, hole.type).has_value();
      EXPECT_EQ(hole.profile.size(), ofType) << hole.type;
      if (hole.threadDiameter) {
        EXPECT_NEAR(hole.threadDiameter->value / DiameterOf(hole), 1.25, 0.15);
      }

      if (hole.isSuppressed) continue;  // then the KeyWords have no dimensions
      KeywordRecord sketches;
      const auto children = keywords.Find(hole.id)->Value("DissectableChildren").value_or(u"");
      for (const std::u16string_view child : Split(children, u',')) {
        if (const KeywordRecord* sketch = keywords.Find(ParseInt(child)))
          std::ranges::copy(sketch->children, std::back_inserter(sketches.children));
      }
      for (const Size& size : hole.profile) ExpectShown({size.value}, sketches);
    }
  });
}

TEST(RealDetails, PatternsAndMirrorsAreThoseOfTheKeyWords) {
  ForEachConfiguration([](CSolidWorksDoc& root, std::int32_t id) {
    const auto expectShown = [&](const auto& pattern) {
      const KeywordRecord& record = *root.Get<Keywords>().Find(pattern.id);
      for (std::size_t i = 0; i < (record.children.size() < 4 ? 1 : 2); ++i)
        ExpectShown({double(pattern.steps[i].count), pattern.steps[i].spacing}, record);
    };
    const auto linear = ReadLinearPatterns(root, id);
    EXPECT_EQ(NamesOf(linear), NamesOfClass(root, id, "moLPattern_c"));
    for (const LinearPattern& pattern : linear.items) {
      expectShown(pattern);
      EXPECT_TRUE(pattern.steps[0].direction && pattern.flag) << WideToUtf8(pattern.name);
      EXPECT_EQ(pattern.steps[1].direction.has_value(), pattern.hasSecondDirection);
    }
    const auto circular = ReadCircularPatterns(root, id);
    EXPECT_EQ(NamesOf(circular), NamesOfClass(root, id, "moCirPattern_c"));
    for (const CircularPattern& pattern : circular.items) {
      expectShown(pattern);
      ASSERT_TRUE(pattern.axis) << WideToUtf8(pattern.name);
      EXPECT_TRUE(pattern.isTotalAngle || pattern.steps[0].spacing < 4) << WideToUtf8(pattern.name);
    }
    const auto bySketches = ReadSketchPatterns(root, id);
    EXPECT_EQ(NamesOf(bySketches), NamesOfClass(root, id, "moSketchPattern_c", false));
    for (const SketchPattern& pattern : bySketches.items)
      EXPECT_TRUE(!pattern.points.empty() && pattern.base);

    const auto mirrors = ReadMirrorFeatures(root, id);
    const Names ofFeatures = NamesOfClass(root, id, "moMirrorPattern_c");
    EXPECT_EQ(NamesOf(mirrors), ofFeatures.empty() ? NamesOfClass(root, id, "moMirrorSolid_c") : ofFeatures);
    for (const Mirror& mirror : mirrors.items) EXPECT_TRUE(mirror.plane) << WideToUtf8(mirror.name);
    for (const bool isOfBodies : {false, true}) {
      EXPECT_EQ(std::ranges::count(mirrors.items, isOfBodies, &Mirror::isOfBodies) != 0,
                FeatureSearch(root, id).HasClass(isOfBodies ? "moMirrorSolid_c" : "moMirrorPattern_c"));
    }
  });
}

// Later features take a few away, or the faces that they begin on; and a few points lie beside their parts.
TEST(RealDetails, HolesLieWhereTheirFacesAre) {
  std::atomic<std::size_t> features = 0, faceless = 0, outside = 0, positions = 0, astray = 0;
  ForEachModel(DocumentType::Part, [&](IModelDoc& model, CSolidWorksDoc& root) {
    IModelDetails* details = nullptr;
    if (model.GetModelDetails(&details) != READER_RES_OK) return;
    const Listed<WizardHole> holes = ReadWizardHoles(root, root.Get<CMgrHdr>().Active().id);
    for (std::int32_t i = 0; i < std::ssize(holes.items); ++i) {
      const WizardHole& hole = holes.items[i];
      const auto faces =
          FacesOf(*Answer(details, &IModelDetails::GetHoleWizard, i), static_cast<IPartDoc&>(model));
      SCOPED_TRACE(WideToUtf8(hole.name));
      if (hole.isSuppressed) {
        EXPECT_TRUE(faces.empty());
        continue;
      }
      ++features;
      faceless += faces.empty();
      if (faces.empty() || faces[0].empty()) continue;  // the display list may be out of date
      double* box = nullptr;
      ASSERT_EQ(model.GetBoundingBox(&box), READER_RES_OK);
      outside += std::ranges::none_of(hole.positions, [&](const Vector& it) { return IsInBox(it, box); });
      DeleteMemory(box);
      if (!hole.axis || IsSlot(hole.category)) continue;
      const auto hasWall = [&](const Vector& it) {
        return HasWall(faces, it, *hole.axis, DiameterOf(hole) / 2);
      };
      EXPECT_TRUE(std::ranges::any_of(hole.positions, hasWall));
      positions += hole.positions.size();
      astray += hole.positions.size() - std::ranges::count_if(hole.positions, hasWall);
    }
  });
  EXPECT_LE(faceless, (features + 24) / 25);
  EXPECT_LE(outside, (features + 24) / 25);
  EXPECT_LE(astray, positions / 50 + 2);
}

TEST(RealDetails, PatternsNameTheFeaturesThatTheyRepeat) {
  ForEachModel(DocumentType::Part, [&](IModelDoc& model, CSolidWorksDoc& root) {
    IModelDetails* details = nullptr;
    if (model.GetModelDetails(&details) != READER_RES_OK) return;
    for (std::int32_t i = 0; std::cmp_less(i, Answer(details, &IModelDetails::GetCircularPatternCount));
         ++i) {
      ICircularPattern* pattern = Answer(details, &IModelDetails::GetCircularPattern, i);
      std::uint32_t count = 0, *ids = nullptr;
      const bool hasFaces = !FacesOf(*pattern, static_cast<IPartDoc&>(model)).empty();
      EXPECT_EQ(pattern->GetInstanceIds(&count, &ids) == READER_RES_OK, hasFaces);
      for (const std::uint32_t id : std::span(ids, count)) EXPECT_TRUE(root.Get<Keywords>().Find(id)) << id;
      DeleteMemory(ids);
    }
  });
}

TEST(RealDetails, ChangedBodiesAreThoseOfTheComponents) {
  ForEachModel(DocumentType::Assembly, [&](IModelDoc& model, CSolidWorksDoc&) {
    auto& assembly = static_cast<CAssemblyDoc&>(model);
    for (const ChangedComponentBody& changed : assembly.ChangedComponentBodies()) {
      const auto path =
          assembly.BuildComponentPath(IdList(changed.components.begin(), changed.components.end()));
      EXPECT_EQ(std::ranges::count(assembly.BodiesAt(path.value_or(u"")), changed.body), 1);
    }
  });
}
