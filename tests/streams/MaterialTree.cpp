#include "streams/looks/MaterialTree.h"

#include <gmock/gmock.h>

#include "kit/writers/DocumentWriter.h"
#include "objects/appearance/Material.h"

namespace {

DocumentWriter WithTree(std::u16string_view text, int version = 9000) {
  const Bytes bytes = AsBytes(text);
  return DocumentWriter(version).Add(u"SwDocContentMgr/MATERIALTREE", {bytes.begin(), bytes.end()});
}

constexpr std::u16string_view kTree =
    u"\uFEFF"
    uR"(<materials><curves/>
  <classification name="Metals">
    <material name="lib|Steel">
      <shaders><pwshader name="old.v1.p2m"/><pwshader2 name="new"/></shaders>
      <physicalproperties>
        <EX displayname="E" value="2.1e11"/><MDAMP n="" value="3"/><OTHER n="" value="4"/><KX value="5"/>
        <materialmodel n="" value="6"/>
      </physicalproperties>
    </material>
    <material name="lib|Steel 304"/>
  </classification></materials>)";

}  // namespace

TEST(MaterialTree, FindsMaterialsByTheirNames) {
  TestDocument document(WithTree(kTree));
  const MaterialTree& tree = document->Get<MaterialTree>();
  const auto nameOf = [](const std::optional<Material>& it) {
    return it ? it->name + (it->isKnown ? u"" : u"?") : u"";
  };
  const struct {
    std::u16string reference, ofPart, ofBody;
  } cases[] = {
      {u"lib|Steel|7", u"lib|Steel", u"lib|Steel"},
      {u"lib|Steel 304|8", u"lib|Steel 304", u"lib|Steel 304"},
      {u"other|Steel|7", u"lib|Steel", u"other|Steel?"},
      {u"lib|Wood", u"lib|Wood?", u"lib|Wood?"},
      {u"Wood", u"", u""},
  };
  for (const auto& it : cases) {
    EXPECT_EQ(nameOf(tree.OfPart(it.reference)), it.ofPart);
    EXPECT_EQ(nameOf(tree.OfBody(it.reference)), it.ofBody);
  }
  EXPECT_EQ(TestDocument(WithTree(u"\uFEFF<a"))->Get<MaterialTree>().Result(), READER_RES_FAILED);
}

TEST(MaterialTree, TellsValuesThatAreNotSetFromMaterialsThatAreNotKnown) {
  TestDocument document(WithTree(kTree));
  const MaterialTree& tree = document->Get<MaterialTree>();
  const Material steel = *tree.OfPart(u"Steel");
  EXPECT_EQ(steel.classification, u"Metals");
  EXPECT_EQ(steel.shader, u"new");
  EXPECT_EQ(TestDocument(WithTree(kTree, 3400))->Get<MaterialTree>().OfPart(u"Steel")->shader, u"old.v1");
  using testing::Pair;
  EXPECT_THAT(steel.properties, testing::ElementsAre(Pair(0, 2.1e11), Pair(120, 3), Pair(0, 4)));

  CMaterialProperty known(document->GetSession().lock, steel);
  CMaterialProperty unknown(document->GetSession().lock, *tree.OfPart(u"lib|Wood"));
  double value = 0;
  EXPECT_EQ(known.GetKX(&value), READER_RES_OK);
  EXPECT_EQ(value, 5);
  EXPECT_EQ(known.GetGXY(&value), READER_RES_NOT_AVAILABLE);
  EXPECT_EQ(value, -1);
  EXPECT_EQ(known.GetDENS(&value), READER_RES_NOT_LOADED);
  EXPECT_EQ(unknown.GetGXY(&value), READER_RES_NOT_LOADED);
}
