#include "api/Details.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <set>
#include <utility>

#include "Features/references/ComponentPath.h"
#include "api/Display.h"
#include "api/Topology.h"
#include "assembly/AssemblyDoc.h"
#include "config/Config.h"
#include "config/features/FeatureHead.h"
#include "config/features/FeatureSearch.h"
#include "document/geometry/Geometry.h"
#include "featuredetail/DetailScan.h"
#include "featuredetail/HoleTypes.h"
#include "featuredetail/Patterns.h"
#include "featuredetail/SimpleHoles.h"
#include "featuredetail/WizardHoles.h"
#include "kit/ask/Answer.h"
#include "kit/real/RealModels.h"
#include "kit/real/Tally.h"
#include "platform/Text.h"
#include "streams/Keywords.h"

namespace {

using Names = std::multiset<std::string>;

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

using Faces = std::vector<std::vector<Vector>>;  // the corners of the triangles of each

void AddFaces(Faces& faces, IBody* body, const std::function<bool(std::uint32_t id)>& isWanted) {
  for (std::int32_t k = 0; std::cmp_less(k, Answer(body, &IBody::GetFaceCount)); ++k) {
    IFace* face = Answer(body, &IBody::GetFace, k);
    if (!isWanted(Answer(face, &IFace::GetIdentifier))) continue;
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

std::vector<IBody*> BodiesOf(IPartDoc& part) {
  std::uint32_t count = 0;
  part.GetBodyCount(&count);
  std::vector<IBody*> bodies;
  for (std::int32_t i = 0; std::cmp_less(i, count); ++i)
    bodies.push_back(Answer(&part, &IPartDoc::GetBody, i));
  return bodies;
}

Faces AllFaces(IPartDoc& part) {
  Faces faces;
  for (IBody* body : BodiesOf(part)) AddFaces(faces, body, [](std::uint32_t) { return true; });
  return faces;
}

// Those that the feature has made.
template <class Feature>
Faces FacesOf(Feature& feature, IPartDoc& part) {
  Faces faces;
  for (IBody* body : BodiesOf(part)) {
    std::uint32_t atom = 0, count = 0, *block = nullptr;
    body->GetAttributeAtomId(&atom);
    if (feature.GetFaceIds(atom, &count, &block) != READER_RES_OK) continue;
    const std::set<std::uint32_t> ids(block, block + count);
    DeleteMemory(block);
    AddFaces(faces, body, [&](std::uint32_t id) { return ids.contains(id); });
  }
  return faces;
}

// Whether a face lies in the direction of the axis, all at that radius.
bool HasWall(const Faces& faces, const Vector& position, const Vector& axis, double radius) {
  return std::ranges::any_of(faces, [&](const std::vector<Vector>& corners) {
    return !corners.empty() && std::ranges::all_of(corners, [&](const Vector& corner) {
      return std::abs(Length(Cross(corner - position, axis)) - radius) < 0.03 * radius &&
             Dot(corner - position, axis) > -radius;
    });
  });
}

bool IsInBox(const Vector& point, IModelDoc& model) {
  constexpr double kSlack = 1e-3;
  const std::vector<double> box = BlockOf(&model, 9, &IModelDoc::GetBoundingBox);
  const auto isInside = [&](int i) {
    return point[i] > box[6 + i] - kSlack && point[i] < box[3 + i] + kSlack;
  };
  return !box.empty() && std::ranges::all_of(std::array{0, 1, 2}, isInside);
}

double DiameterOf(const WizardHole& hole) {
  for (const int number : {1, 13, 15, 23, 25}) {
    if (const auto place = PlaceOfHoleDimension(number, hole.type)) return hole.profile.at(*place).value;
  }
  return 0;
}

// A wall stands at each position, unless that lies beside the part; and no face lies away from them all.
void ExpectAroundPositions(const Faces& faces, const WizardHole& hole, IModelDoc& model) {
  const double diameter = DiameterOf(hole);
  const auto hasWall = [&](const Vector& it) { return HasWall(faces, it, *hole.axis, diameter / 2); };
  EXPECT_TRUE(std::ranges::any_of(hole.positions, hasWall));
  for (const Vector& position : hole.positions) EXPECT_TRUE(hasWall(position) || !IsInBox(position, model));
  for (const std::vector<Vector>& corners : faces) {
    const auto isNear = [&](const Vector& it) {
      return Length(Cross(corners[0] - it, *hole.axis)) < 2 * diameter;
    };
    EXPECT_TRUE(corners.empty() || std::ranges::any_of(hole.positions, isNear));
  }
}

}  // namespace

TEST(RealDetails, HolesAreThoseOfTheKeyWords) {
  Tally met("holes");
  ForEachActiveConfiguration(kRealModels.Since(3800), [&](CSolidWorksDoc& root, std::int32_t id) {
    const Keywords& keywords = root.Get<Keywords>();
    Names listed;
    for (const KeywordRecord& record : keywords.Records()) {
      if (record.element == "HoleWizard") listed.insert(WideToUtf8(record.name()));
    }
    const Listed<WizardHole> holes = ReadWizardHoles(root, id);
    EXPECT_EQ(NamesOf(holes), listed);
    for (const WizardHole& hole : holes.items) {
      SCOPED_TRACE(WideToUtf8(hole.name));
      met.Count();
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

// No model has a simple hole, but those that have one list their cuts with it.
TEST(RealDetails, CutsHaveTheSizesOfTheKeyWordsAndOfTheirSketches) {
  Tally circles("circles of cuts");
  ForEachActiveConfiguration(kRealModels.Since(3800), [&](CSolidWorksDoc& root, std::int32_t id) {
    DetailScan scan(root, id);
    for (const SimpleHole& cut : ReadCuts(scan).items) {
      const ScannedFeature feature = *scan.WithId(cut.id);
      for (const std::optional<Size>& size : {cut.depth, cut.draft}) {
        if (size) ExpectShown({size->value}, *feature.keyword);
      }
      for (const SimpleHole::Circle& circle : cut.circles) {
        circles.Count();
        const Vector centre{circle.centre[0], circle.centre[1], 0};
        const auto liesOnIt = [&](const PointRecord& it) {
          return std::abs(2 * Distance(it.at, centre) - circle.diameter.value) < 1e-7;
        };
        const Sketch* sketch = scan.SketchOf(scan.ChildrenOf(feature).at(0));
        EXPECT_TRUE(std::ranges::any_of(sketch->record->lists.points, liesOnIt)) << WideToUtf8(cut.name);
      }
    }
  });
}

TEST(RealDetails, PatternsAndMirrorsAreThoseOfTheKeyWords) {
  ForEachActiveConfiguration(kRealModels.Since(3800), [](CSolidWorksDoc& root, std::int32_t id) {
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

// A later feature may fill a hole or cut it away, or cut off the face on which it begins.
TEST(RealDetails, HolesLieWhereTheirFacesAre) {
  Tally drawn("holes that were drawn");
  ForEachModel(kRealParts, [&](IModelDoc& model, CSolidWorksDoc& root) {
    IModelDetails* details = nullptr;
    if (model.GetModelDetails(&details) != READER_RES_OK) return;
    auto& part = static_cast<IPartDoc&>(model);
    const std::int32_t id = ActiveId(root);
    const Listed<WizardHole> holes = ReadWizardHoles(root, id);
    for (std::int32_t i = 0; i < std::ssize(holes.items); ++i) {
      const WizardHole& hole = holes.items[i];
      const Faces faces = FacesOf(*Answer(details, &IModelDetails::GetHoleWizard, i), part);
      SCOPED_TRACE(WideToUtf8(hole.name));
      if (hole.isSuppressed) {
        EXPECT_TRUE(faces.empty());
        continue;
      }
      const auto isReplaced = [&](const Atom& it) { return it.feature == hole.id && it.isPast; };
      if (std::ranges::none_of(root.Get<CConfig>(id).Atoms(), isReplaced)) {
        EXPECT_FALSE(faces.empty());
        EXPECT_TRUE(
            std::ranges::any_of(hole.positions, [&](const Vector& it) { return IsInBox(it, model); }));
      }
      if (!hole.axis || IsSlot(hole.category)) continue;
      if (faces.empty()) {
        const Faces others = AllFaces(part);
        for (const Vector& it : hole.positions)
          EXPECT_FALSE(HasWall(others, it, *hole.axis, DiameterOf(hole) / 2));
      } else if (!faces[0].empty()) {  // the display list may be out of date
        drawn.Count();
        ExpectAroundPositions(faces, hole, model);
      }
    }
  });
}

TEST(RealDetails, MovedBodiesAreToldWhileTheyLast) {
  struct Case {
    const char16_t *document, *configuration;  // null: the active one
    READER_RES result;
    bool isMoved;
  };
  constexpr Case kCases[] = {
      {u"Servo Cover", u"MirrorDefault", READER_RES_OK, true},
      {u"Servo Cover", nullptr, READER_RES_OK, false},                 // the moves are suppressed
      {u"Coupling Fork", nullptr, READER_RES_OK, false},               // they only place inserted parts
      {u"Hip Pitch.SLDPRT", nullptr, READER_RES_READ_FAILED, false}};  // another body has taken it in
  RealHost host;
  for (const Case& it : kCases) {
    SCOPED_TRACE(WideToUtf8(it.document));
    IModelDoc* model = host.Open(it.document);
    if (!model) GTEST_SKIP();
    IConfigMgr* manager = it.configuration ? Answer(model, &IModelDoc::GetConfigMgr) : nullptr;
    for (std::uint32_t i = 0; manager && i < Answer(manager, &IConfigMgr::GetConfigurationCount); ++i) {
      if (Answer(manager, &IConfigMgr::GetConfigurationName, i) == it.configuration)
        model = Answer(manager, &IConfigMgr::GetModelDocument, i);
    }
    std::vector<std::uint32_t> moved;
    if (it.isMoved)
      moved.push_back(Answer(BodiesOf(static_cast<IPartDoc&>(*model)).at(0), &IBody::GetAttributeAtomId));
    std::uint32_t count = 0, *ids = nullptr;
    EXPECT_EQ(Answer(model, &IModelDoc::GetModelDetails)->GetMoveCopyTransformedBodyIds(&count, &ids),
              it.result);
    EXPECT_EQ(Take(count, ids), moved);
  }
}

TEST(RealDetails, PatternsNameTheFeaturesThatTheyRepeat) {
  Tally patterns("circular patterns with faces");
  ForEachModel(kRealParts, [&](IModelDoc& model, CSolidWorksDoc& root) {
    IModelDetails* details = nullptr;
    if (model.GetModelDetails(&details) != READER_RES_OK) return;
    for (std::int32_t i = 0; std::cmp_less(i, Answer(details, &IModelDetails::GetCircularPatternCount));
         ++i) {
      ICircularPattern* pattern = Answer(details, &IModelDetails::GetCircularPattern, i);
      std::uint32_t count = 0, *ids = nullptr;
      const bool hasFaces = !FacesOf(*pattern, static_cast<IPartDoc&>(model)).empty();
      if (hasFaces) patterns.Count();
      EXPECT_EQ(pattern->GetInstanceIds(&count, &ids) == READER_RES_OK, hasFaces);
      for (const std::uint32_t id : Take(count, ids)) EXPECT_TRUE(root.Get<Keywords>().Find(id)) << id;
    }
  });
}

TEST(RealDetails, ChangedBodiesAreThoseOfTheComponents) {
  Tally bodies("changed bodies");
  ForEachModel(kRealAssemblies, [&](IModelDoc& model, CSolidWorksDoc&) {
    auto& assembly = static_cast<CAssemblyDoc&>(model);
    for (const ChangedComponentBody& changed : assembly.ChangedComponentBodies()) {
      bodies.Count();
      const auto path =
          assembly.BuildComponentPath(IdList(changed.components.begin(), changed.components.end()));
      EXPECT_EQ(std::ranges::count(assembly.BodiesAt(path.value_or(u"")), changed.body), 1);
    }
  });
}
