#include <gmock/gmock.h>

#include "document/kernel/Kernel.h"
#include "kit/real/RealModels.h"
#include "kit/writers/models/TransmitWriter.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// Gives the first part. If nothing is received, value() or at() throws and the test fails there.
PsTag Receive(const std::string& data) {
  return Kernel::ReceiveParts(Bytes(reinterpret_cast<const std::uint8_t*>(data.data()), data.size()))
      .value()
      .at(0);
}

TEST(StandInKernel, FollowsLayoutsThatTheDataChange) {
  const RealHost host;
  for (const bool hasOwnSchema : {false, true}) {
    // The last index of 70000 is beyond what 16 bits hold.
    const PsTag body = Receive("**A\n**END_OF_HEADER**\n" + SheetData(hasOwnSchema, {.lastIndex = 70000}));
    EXPECT_EQ(Kernel::BodyType(body), kPsSheet);
    const Tags faces = Kernel::BodyFaces(body), edges = Kernel::BodyEdges(body);
    ASSERT_THAT(faces, SizeIs(1));
    ASSERT_THAT(edges, SizeIs(1));
    EXPECT_EQ(Kernel::Identifier(faces[0]), 7u);
    EXPECT_THAT(Kernel::IntegerAttributes(faces[0], "FACE_ID_2001"),
                ElementsAre(ElementsAre(ElementsAre(74, 37, 5, 0, 26))));
    EXPECT_EQ(Kernel::Class(Kernel::FaceSurface(faces[0])), hasOwnSchema ? kPsMesh : 0);
    // The edge's own fin lies outside the sheet, and the vertex hangs on the shell too.
    EXPECT_EQ(Kernel::EdgeFaces(edges[0]), faces);
    const PsTag use = Kernel::FirstUse(edges[0]);
    EXPECT_FALSE(Kernel::IsForward(use));
    // The edge has a single use, so the ring of uses closes on itself at once.
    EXPECT_EQ(Kernel::NextUse(use), use);
    const PsTag vertex = Kernel::EdgeVertices(edges[0]).start;
    EXPECT_THAT(Kernel::BodyVertices(body), ElementsAre(vertex));
    EXPECT_EQ(Kernel::VertexEdges(vertex), edges);
    EXPECT_EQ(Kernel::VertexFaces(vertex), faces);
  }
}

TEST(StandInKernel, EndsChainsThatLeadBackOrAstray) {
  constexpr std::uint32_t kFace = 4, kAttribute = 10;
  const RealHost host;
  // The links name the face itself, the attribute itself or a number far above both. Each time the
  // walk must stop with one face and one attribute.
  for (const std::uint32_t next : {kFace, kAttribute, 60000u}) {
    const Tags faces = Kernel::BodyFaces(Receive(SheetData(true, {next, next})));
    ASSERT_THAT(faces, SizeIs(1));
    EXPECT_THAT(Kernel::IntegerAttributes(faces[0], "FACE_ID_2001"), SizeIs(1));
  }
}

TEST(StandInKernel, MakesASolidWithoutFacesOfWhatItCannotRead) {
  const RealHost host;
  const std::string sound = SheetData(true);
  // In turn a byte too many in front, one too many behind, a sheet cut off after 200 bytes, and a
  // last index of 1.
  for (const std::string& data :
       {'B' + sound, sound + '\0', sound.substr(0, 200), SheetData(true, {.lastIndex = 1})}) {
    const PsTag body = Receive(data);
    EXPECT_EQ(Kernel::BodyType(body), kPsSolid);
    EXPECT_THAT(Kernel::BodyFaces(body), IsEmpty());
  }
  // A file that cannot be had gives no value, whereas unreadable data give a body without faces.
  EXPECT_EQ(Kernel::ReceiveParts(u"no such file.xmt_bin"), std::nullopt);
}

}  // namespace
