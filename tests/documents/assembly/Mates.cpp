#include "api/Mates.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "api/Display.h"
#include "config/CMgrHdr.h"
#include "config/Header.h"
#include "config/numbering/Numbering.h"
#include "document/geometry/Geometry.h"
#include "kit/TestAssemblies.h"
#include "kit/ask/Answer.h"
#include "kit/real/RealModels.h"
#include "kit/real/Tally.h"
#include "objects/topology/Body.h"
#include "platform/Text.h"
#include "schema/Mates.h"

namespace {

// A face of a component, where it lies in the assembly.
struct PlacedFace {
  std::vector<Vector> points, normals;
};

Vector Turned(const float* v, const Transform& t, double weight) {
  Vector turned;
  for (int i = 0; i < 3; ++i)
    turned[i] = v[0] * t[i] + v[1] * t[4 + i] + v[2] * t[8 + i] + weight * t[12 + i];
  return turned;
}

PlacedFace Place(CAssemblyDoc& assembly, const std::u16string& path, const ApiEntityReference& entity) {
  const Transform& world = assembly.Walk(Split(path)).Last()->World();
  PlacedFace placed;
  for (IBody* body : assembly.BodiesAt(path)) {
    if (std::uint32_t atom = 0; body->GetAttributeAtomId(&atom) == READER_RES_OK && atom != entity.bodyId)
      continue;
    for (std::uint32_t i = 0; i < Answer(body, &IBody::GetFaceCount); ++i) {
      IFace* face = Answer(body, &IBody::GetFace, i);
      ITessellation* triangles = nullptr;
      if (Answer(face, &IFace::GetIdentifier) != entity.entityId || face->GetTessellation(&triangles) ||
          !triangles)
        continue;
      std::uint32_t count = 0;
      if (triangles->GetNormalCount(&count) || Answer(triangles, &ITessellation::GetVertexCount) != count)
        continue;
      float *vertices = nullptr, *normals = nullptr;
      triangles->GetVertices(&vertices);
      triangles->GetNormals(&normals);
      for (std::uint32_t j = 0; j < count; ++j) {
        placed.points.push_back(Turned(vertices + 3 * j, world, 1));
        placed.normals.push_back(Turned(normals + 3 * j, world, 0));
      }
      DeleteMemory(vertices);
      DeleteMemory(normals);
    }
  }
  return placed;
}

Vector Plus(const Vector& a, double times, const Vector& b) {
  return {a[0] + times * b[0], a[1] + times * b[1], a[2] + times * b[2]};
}

struct Cylinder {
  double DistanceFromAxis(const Vector& from) const {
    return Length(Cross(Plus(from, -1, point), direction));
  }
  // Whether all its vertices have one distance from the axis, within a twentieth of a millimetre.
  bool IsAxisOf(const PlacedFace& face) const {
    const auto distance = [&](const Vector& it) { return DistanceFromAxis(it); };
    const auto [nearest, farthest] = std::ranges::minmax(face.points, {}, distance);
    return distance(farthest) - distance(nearest) < 5e-5;
  }

  Vector point, direction;
};

// From the first normal and the one that is most across it.
std::optional<Cylinder> CylinderOf(const PlacedFace& face) {
  if (face.points.empty()) return {};
  const Vector& first = face.normals[0];
  const auto second =
      std::ranges::min_element(face.normals, {}, [&](const Vector& it) { return std::abs(Dot(it, first)); });
  const Vector along = Cross(first, *second);
  const double sine = Length(along);
  if (sine < 0.5) return {};
  const Vector between = Plus(face.points[second - face.normals.begin()], -1, face.points[0]);
  const Cylinder cylinder{Plus(face.points[0], Dot(Cross(between, *second), along) / sine / sine, first),
                          Plus({}, 1 / sine, along)};
  const auto isAcross = [&](const Vector& it) { return std::abs(Dot(it, cylinder.direction)) < 1e-3; };
  return std::ranges::all_of(face.normals, isAcross) && cylinder.IsAxisOf(face) ? std::optional(cylinder)
                                                                                : std::nullopt;
}

// The ids of its components say where each entity must be found.
void Resolve(CAssemblyDoc& assembly, IMate& mate, const Mate& stored, Tally& found, Tally& coaxial) {
  std::vector<PlacedFace> faces;
  for (std::int32_t i = 0; i < std::ssize(stored.entities.items); ++i) {
    const auto expected = assembly.BuildComponentPath(stored.entities.items[i].value().componentIds);
    std::uint32_t kind = 0;
    ApiEntityReference entity{};
    const bool isFound = mate.GetEntity(i, &kind, &entity) == READER_RES_OK;
    const std::u16string path = Take(entity.componentPath);
    if (kind > 2 || !expected || assembly.BodiesAt(*expected).empty()) continue;
    if (!found.Count(isFound)) continue;
    EXPECT_EQ(assembly.Walk(Split(path)).Last()->Path(), *expected);
    if (kind == 0 && stored.type == MateType::Concentric) faces.push_back(Place(assembly, path, entity));
  }
  if (faces.size() != 2 || !CylinderOf(faces[0]) || !CylinderOf(faces[1])) return;
  coaxial.Count(CylinderOf(faces[0])->IsAxisOf(faces[1]));
}

}  // namespace

TEST(RealMates, HaveNamesThatTheHeaderKnowsAndThatAgreeWithTheirTypes) {
  constexpr std::pair<std::u16string_view, MateType> kDefaultNames[] = {
      {u"Parallel", MateType::Parallel},     {u"Coincident", MateType::Coincident},
      {u"Concentric", MateType::Concentric}, {u"Perpendicular", MateType::Perpendicular},
      {u"Tangent", MateType::Tangent},       {u"Distance", MateType::Distance},
      {u"Angle", MateType::Angle},           {u"Screw", MateType::Screw},
      {u"GearMate", MateType::Gear}};
  Tally logged("mates that the header knows", 0.98);
  ForEachDocument(kRealAssemblies.Since(4700), [&](const RealDocument&, CSolidWorksDoc& root) {
    for (const Configuration& configuration : root.Get<CMgrHdr>().All()) {
      if (root.Streams().OfConfig(StreamKind::Config, configuration.id).Data().empty()) continue;
      const Mates mates = ReadMates(root, configuration.id);
      EXPECT_EQ(mates.result, READER_RES_OK);
      for (const Mate& mate : mates.items) {
        SCOPED_TRACE(WideToUtf8(mate.name));
        logged.Count(root.Get<CHeader>(configuration.id).Find(mate.name));
        EXPECT_LE(mate.alignment, 2);
        for (const auto& [name, type] : kDefaultNames)
          EXPECT_TRUE(!mate.name.starts_with(name) || mate.type == type);
      }
    }
  });
}

// The two ways to number the model share nothing, so each is a check of the other.
TEST(RealMates, AreTheSameWithoutTheLayouts) {
  const auto values = [](const Mate& it) {
    return std::tie(it.name, it.type, it.values.value().numbers,
                    it.entities.items.at(1).value().componentIds);
  };
  ForEachDocument(kRealAssemblies.Since(4700), [&](const RealDocument&, CSolidWorksDoc& root) {
    const NumberedStreams streams(root, ActiveId(root));
    if (streams.Mates().ReadCount() == 0) return;
    const Mates wary = ReadMateList(streams, streams.Number(NumberedStreams::kWary));
    EXPECT_EQ(wary.result, READER_RES_OK);
    EXPECT_TRUE(std::ranges::equal(wary.items, ReadMateList(streams).items, {}, values, values));
  });
}

// A few parts were changed after their assembly was saved, and a few mates are broken in it.
TEST(RealMates, ResolveToFacesAndThoseOfConcentricOnesLieAroundOneAxis) {
  Tally found("entities that are found", 0.98), coaxial("pairs of cylinders around one axis", 0.98);
  ForEachModel(kRealAssemblies, [&](IModelDoc& model, CSolidWorksDoc& root) {
    auto& assembly = static_cast<CAssemblyDoc&>(model);
    std::uint32_t count = 0;
    EXPECT_EQ(assembly.GetMateCount(&count),
              root.Version() < 4700 ? READER_RES_NOT_IN_VERSION : READER_RES_OK);
    const Mates stored = ReadMates(root, assembly.ConfigId());
    for (std::uint32_t i = 0; i < count; ++i) {
      if (!stored.items[i].isSuppressed)
        Resolve(assembly, *Answer(&assembly, &IAssemblyDoc::GetMate, i), stored.items[i], found, coaxial);
    }
  });
  EXPECT_GE(coaxial.All(), found.All() / 50);
}
