#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "display/DisplayList.h"
#include "kit/real/FacetMeasure.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "kit/real/UnknownClasses.h"

namespace {

bool HasList(const CSolidWorksDoc& root) { return bool(root.Streams().First(StreamKind::DisplayLists)); }

void ExpectSound(const FacetRecord& face) {
  std::size_t used = 0;
  for (CDataParser in(face.facets); in.Left() > 0;) used += in.Read<std::uint32_t>();
  EXPECT_EQ(used, face.VertexCount());
  double worst = 0;
  for (CDataParser in(face.normals); in.Left() > 0;)
    worst = std::max(worst, std::abs(Length(ReadPoint(in)) - 1));
  EXPECT_LT(worst, 1e-3);
}

}  // namespace

TEST(RealDisplayLists, AreReadToTheirEnds) {
  ForEachDocument(kRealModels, [](const RealDocument& document, CSolidWorksDoc& root) {
    if (!HasList(root)) return;
    CDataParser in(root.Streams().First(StreamKind::DisplayLists).Data(), document.displayListVersion);
    const DisplayLists lists = ReadDisplayLists(in, document.type, true);
    ASSERT_TRUE(in);
    // But for old scenes and markups, which stand last.
    CDataParser rest = in;
    const bool hasScene = in.Version() < 7000 && rest.FindClassHeader("pwSceneData_c");
    EXPECT_TRUE(in.Left() == 0 || hasScene || (in.Version() > 12000 && rest.FindBytes(AsBytes(u"Markup"))));
    for (const DisplayBody& body : lists.configurations.front().part.bodies) {
      for (const DisplayFace& face : body.faces) ExpectSound(face.facets);
    }
  });
}

TEST(RealDisplayLists, HaveFacetsForThePartsOfAssemblies) {
  ForEachDocument(kRealAssemblies, [](const RealDocument& document, CSolidWorksDoc& root) {
    if (!HasList(root)) return;
    const bool areApart = document.displayListVersion > 15000;
    if (areApart && !root.Streams().First(StreamKind::FaceTessellationDirectory)) return;
    FacetMeasure all;
    bool hasBodies = false;  // not in a layout, nor where all parts were empty
    for (const DisplayComponent& component : root.Get<CDisplayList>().Lists().configurations[0].components) {
      if (!component.bodies) continue;
      all.Add(*component.bodies);
      hasBodies |= !component.bodies->bodies.empty();
    }
    EXPECT_EQ(all.volume > 0, hasBodies);
  });
}

// Such as a new kind of light.
TEST(RealDisplayLists, LoseNoFacesToAnUnknownClass) {
  const auto countFaces = [](CDataParser in, DocumentType type) {
    std::size_t count = 0;
    const auto add = [&](const BodyList& list) {
      for (const DisplayBody& body : list.bodies) count += body.faces.size();
    };
    for (const DrawnConfiguration& configuration : ReadDisplayLists(in, type, true).configurations) {
      add(configuration.part);
      for (const DisplayComponent& component : configuration.components) {
        if (component.bodies) add(*component.bodies);
      }
    }
    return count;
  };
  ForEachDocument(kRealModels, [&](const RealDocument& document, CSolidWorksDoc& root) {
    const CDataParser in(root.Streams().First(StreamKind::DisplayLists).Data(), document.displayListVersion);
    const std::size_t faces = countFaces(in, document.type);
    WithEachClassUnknown(in, [&](const std::string& name, const CDataParser& changed) {
      EXPECT_EQ(countFaces(changed, document.type), faces) << name;
    });
  });
}

TEST(RealDisplayLists, MeetWhatTheAuthorsMeasured) {
  Tally measured("measured parts");
  ForEachDocument(kRealParts, [&](const RealDocument& document, CSolidWorksDoc& root) {
    const Twin* twin = FindTwin(document);
    if (!twin) return;
    measured.Count();
    const BodyList* bodies = root.Get<CDisplayList>().Part(ActiveId(root));
    ASSERT_TRUE(bodies);
    FacetMeasure measure;
    measure.Add(*bodies);
    measure.Expect(*twin);
  });
}
