#include <gtest/gtest.h>

#include "kit/writers/display/DrawingWriter.h"
#include "sheets/Layers.h"
#include "sheets/ModelReferences.h"

TEST(Layers, HaveTheStateThatFollowsThem) {
  const struct {
    int version, state;
    bool isHidden, isPrintable;
  } cases[] = {
      {7000, 0, true, false},  {7000, 1, false, true}, {7000, 2, false, true}, {9000, 0, true, false},
      {9000, 1, false, false}, {9000, 2, true, false}, {9000, 3, false, true}, {9000, 4, false, true},
  };
  for (const auto& [version, state, isHidden, isPrintable] : cases) {
    ArchiveWriter out(version, 50);
    out.Object("moLayerMgr_c").U32(2).Object("moLayer_c").String(u"Cut").String(u"By the laser");
    out.U8(255, 128, 0, 0, 4).U16(-1).U32(0, 7).Reference(out.LastObject());
    out.Null().U16(2).Object("moLayerMask_c").U32(3, 0, 1, state, 0);
    const std::vector<Layer> layers = ReadLayers(out.Parser());
    ASSERT_EQ(layers.size(), 2);
    EXPECT_EQ(std::tuple(layers[0].name, layers[0].description, layers[0].colour, layers[0].id),
              std::tuple(u"Cut", u"By the laser", Colour{255, 128, 0}, 7));
    EXPECT_FALSE(layers[1].name);
    EXPECT_EQ(std::pair(layers[1].isHidden, layers[1].isPrintable), std::pair(isHidden, isPrintable))
        << state;
  }
}

// Large drawings number their classes beyond what two bytes hold.
TEST(ModelReferences, AreFoundWhateverTheSizeOfTheirTags) {
  const std::string_view xml = R"(<Keywords><Reference id="-1" Name=""/><Reference id="1" Name="pin-1"/>
                                  <Reference id="2" Name="pin-2"/></Keywords>)";
  const Keywords keywords(AsBytes(xml));
  for (const std::uint32_t next : {10, 0x7FFD, 0x10000}) {
    ArchiveWriter out(9000, next);
    out.Object("moNodeName_c").String(u"pin-2").U32(0, 0, 9);
    std::vector<ModelReference> expected;
    for (const std::u16string name : {u"pin-1", u"pin-2", u"plain", u"nut-3"}) {
      const std::uint32_t id = name.back() - u'0';
      WriteModelReference(out, name, next - id % 8, id, 100 + id);
      if (name != u"plain") expected.push_back({next - id, id, 100 + id});
    }
    EXPECT_EQ(ReadModelReferences(out.Parser(), keywords), expected) << next;
    EXPECT_FALSE(ReadModelReferences(out.Parser(), Keywords(Bytes())));
  }
}
