#include "Features/looks/StoredLooks.h"

#include <gtest/gtest.h>
#include "kit/writers/display/DisplayWriter.h"

TEST(BodyMaterials, AreFoundByNumberOrByWhatTheBodyHasBeen) {
  ArchiveWriter out(9000);
  out.U32(2);
  WriteLook(out.U32(101).Object("moVisualProperties_c"), {.material = u"lib|Tin", .lastWord = 1});
  WriteLook(out.U32(102).Object("moVisualProperties_c"), {.material = u"lib|Oak", .lastWord = 2});
  out.U32(1, 0, 5, 110, 2, 111, 9, 112, -1, 113, 9, 114, 9);
  su_CArchive in(out.Parser());
  const BodyMaterials materials = ReadBodyMaterials(in);
  const std::map<std::int32_t, std::int32_t> before{
      {111, 105}, {105, 101}, {112, 101}, {113, 114}, {114, 113}};
  const std::pair<int, std::u16string_view> cases[] = {
      {110, u"lib|Oak"}, {111, u"lib|Tin"}, {112, u""}, {113, u""}, {120, u""}};
  for (const auto& [atom, material] : cases) EXPECT_EQ(materials.Find(atom, before), material) << atom;
}
