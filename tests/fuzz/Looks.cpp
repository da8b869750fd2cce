/*
 * Feeds damaged bytes to the readers of looks, densities and materials. Old parts are read in
 * versions 2200 and 2800, and the lists of faces, bodies and materials and the material tree in
 * 9000, so each seed also reaches readers that were not meant for it.
 */
#include "archive/LayoutText.h"
#include "config/ModelData.h"
#include "config/looks/OldLooks.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/display/DisplayWriter.h"
#include "streams/looks/MaterialTree.h"

namespace {

Buffer OldPart() {
  ArchiveWriter out(2200);
  out.Object("moNodeName_c").Fill("appearance").U32(0xAAAAAAAA, 0xBBBBBBBB);
  out.Object("moMaterial_c").Object("moDensityParameter_c").Zeros(40);
  // The gap sets both paddings: uoPart_c has 10 zeros in front and 30 after each look,
  // moTransRefPlaneData_c has 28 and 31.
  for (const auto& [className, gap] : {std::pair{"uoPart_c", 0}, {"moTransRefPlaneData_c", 1}}) {
    out.Object(className).Zeros(gap ? 28 : 10).U32(2);
    for (int i = 0; i < 2; ++i) {
      out.Fill("u32 appearance obj obj skip7").U32(101).Zeros(30 + gap);
      out.Object("moEndFaceSurfIdRep_c")
          .Null()
          .Object("moFR_c")
          .Reference(2)
          .U32(16, 1'000'000'000, 0, 1, 0, 0);
    }
  }
  return out.Data();
}

Buffer Lists() {
  ArchiveWriter out(9000);
  // WriteLook adds to the same writer, so the numbers in the next line follow the look directly.
  WriteLook(out.U32(1, 101).Object("moVisualProperties_c"), {.material = u"a|b", .lastWord = 1});
  return out.U32(1, 0, 1, 102, 1).Data();
}

Buffer Materials() {
  const Bytes text =
      AsBytes(R"(<m><classification n="c"><material n="a|b"><shaders><pwshader2 name="s.p"/></shaders>
      <physicalproperties><EX n="" value="1"/></physicalproperties></material></classification></m>)");
  return {text.begin(), text.end()};
}

}  // namespace

FUZZ(Looks, (std::vector<Buffer>{OldPart(), Lists(), Materials()})) {
  for (const int version : {2200, 2800}) {
    const CDataParser in(data, version);
    FindOldPartLook(in);
    FindOldLooks(in);
    ReadOldFeatureLook(in);
    ReadDensity(in);
  }
  const CDataParser in(data, 9000);
  ReadMaterialTree(in);
  FindBodyMaterials(in);
  // Each list has its own archive over the same const parser, so the three readers all start at
  // the first byte and not where the one before stopped.
  su_CArchive faces(in), bodies(in), materials(in);
  ReadFaceLooks(faces);
  ReadBodyLooks(bodies);
  // Both 101 and 102 occur in the seed made by Lists(), so the search can meet entries that are
  // really there.
  ReadBodyMaterials(materials).Find(102, {{102, 101}});
}
