/*
 * Builds visual properties by hand, turns them into an appearance and checks what the appearance
 * and its texture report. Textured gives a complete record, which the tests then cut down or date
 * back to an older version. The answers depend on the version, on whether appearance data is
 * present and on the mapping type, and the result codes tell these cases apart.
 */
#include "objects/appearance/Appearance.h"

#include <gtest/gtest.h>

#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"

namespace {

// An appearance of the file "C:\steel.v2.p2m", on an image that is mapped in that way.
VisualProperties Textured(std::uint8_t mappingType) {
  VisualProperties look;
  look.version = 9000;
  look.colour = 0x0080FF;
  // Differs from the path of the appearance data below, so a name taken from the wrong place would
  // show.
  look.path = u"old";
  look.texture = Texture{.scale = {1, 0.5}, .path = u"C:\\image.png", .mode = 2, .mappingPair = {7, 8}};
  look.appearance = AppearanceData{.label = u"label", .mappingType = mappingType, .colour = 0x0080FF};
  look.appearance->path = u"C:\\steel.v2.p2m";
  look.appearance->blendCode = 70;
  look.appearance->mapping6 = {3, 4};
  // The texture has the pair 7 and 8; this one takes precedence, as the 6 read back later shows.
  look.appearance->mappingPair = {5, 6};
  look.appearance->optionalValues = {0.5, -1, 1};
  return look;
}

using Pair = std::array<double, 2>;

}  // namespace

TEST(Appearance, TellsWhatTheDocumentHolds) {
  std::recursive_mutex lock;
  CAppearance appearance(lock, MakeAppearance(Textured(4), *TestDocument(DocumentWriter(9000))));
  // The lowest byte of the colour comes first: 0x0080FF gives 255 / 255 = 1 and then 128 / 255.
  EXPECT_EQ(BlockOf(&appearance, 2, &IAppearance::GetColor), (std::vector{1.0, 128 / 255.0}));
  // The folder and the last extension are cut off, so the earlier dot in the name stays.
  EXPECT_EQ(Answer(&appearance, &IAppearance::GetName), u"steel.v2");
  double value = 0;
  EXPECT_EQ(appearance.GetOptionalValue1(&value), READER_RES_OK);
  EXPECT_EQ(value, 0.5);
  // The second value is stored as -1, which stands for not set.
  EXPECT_EQ(appearance.GetOptionalValue2(&value), READER_RES_NOT_AVAILABLE);

  ITexture* texture = nullptr;
  ASSERT_EQ(appearance.GetTexture(&texture), READER_RES_OK);
  // Starts as 1, so the 0 expected below must have been written by the call.
  std::uint8_t flag = 1;
  std::uint32_t mode = 0;
  double pair[2], second = 0;
  EXPECT_EQ(texture->GetFlag(&flag), READER_RES_OK);
  EXPECT_EQ(flag, 0);
  EXPECT_EQ(texture->GetBlendMode(&mode), READER_RES_OK);
  EXPECT_EQ(mode, 1);
  EXPECT_EQ(texture->GetMappingPair(pair), READER_RES_OK);
  EXPECT_EQ(pair[1], 6);
  EXPECT_EQ(texture->GetRepeatCounts(&value, &second), READER_RES_OK);
  // The counts are 1000 divided by the scale: 1 gives 1000 and 0.5 gives 2000.
  EXPECT_EQ((Pair{value, second}), (Pair{1000, 2000}));
  // The mapping type is 4, so a pair that belongs to another type is refused.
  EXPECT_EQ(texture->GetMappingPair5(&value, &second), READER_RES_NOT_AVAILABLE);
}

TEST(Appearance, IsNotTakenFromEveryRecord) {
  VisualProperties look{
      .materialName = u"steel", .texture = Texture{.mode = 1}, .appearance{}, .usesAppearance = 1};
  // Without appearance data a record counts as available up to 3800 and as of a material from some
  // version after 3100, so in between it is both.
  for (const std::int32_t version : {3100, 3400, 3800, 4100}) {
    look.version = version;
    EXPECT_EQ(look.IsOfMaterial(), version > 3100) << version;
    EXPECT_EQ(look.IsAvailable(), version <= 3800) << version;
  }
  // The version is still 4100 from the loop. Appearance data makes the record available again, and
  // it no longer counts as of a material.
  look.appearance = AppearanceData{.label = u"label"};
  EXPECT_FALSE(look.IsOfMaterial());
  EXPECT_TRUE(look.IsAvailable());
}

TEST(Appearance, SaysWhatOlderDocumentsLack) {
  std::recursive_mutex lock;
  // Missing data and an old version are different answers: at 4400 the data is there, yet name and
  // mapping are reported as not in that version, while the optional value is merely not available.
  const struct {
    std::int32_t version;
    bool hasData;
    READER_RES name, optional, mapping;
  } cases[] = {
      {3800, false, READER_RES_NOT_AVAILABLE, READER_RES_NOT_AVAILABLE, READER_RES_NOT_AVAILABLE},
      {4400, true, READER_RES_NOT_IN_VERSION, READER_RES_NOT_AVAILABLE, READER_RES_NOT_IN_VERSION},
      {5000, true, READER_RES_OK, READER_RES_OK, READER_RES_OK},
  };
  for (const auto& one : cases) {
    // Mapping type 6 matches the pair asked for below, so a refusal comes from the version or the
    // missing data and not from the type.
    VisualProperties look = Textured(6);
    if (!one.hasData) look.appearance.reset();
    look.version = one.version;
    CAppearance appearance(lock, MakeAppearance(look, *TestDocument(DocumentWriter(one.version))));
    WideChar* name = nullptr;
    double value = 0, second = 0;
    ITexture* texture = nullptr;
    EXPECT_EQ(appearance.GetName(&name), one.name) << one.version;
    EXPECT_EQ(appearance.GetOptionalValue1(&value), one.optional) << one.version;
    EXPECT_EQ(appearance.GetTexture(&texture), READER_RES_OK);
    EXPECT_EQ(texture->GetMappingPair6(&value, &second), one.mapping) << one.version;
    FreeHostBlock(name);
  }
}
