#include <algorithm>

#include "Features/Mate.h"
#include "Features/Placement.h"
#include "Features/annotations/Texts.h"
#include "Features/looks/VisualProperties.h"
#include "Features/scene/ReferenceFeatures.h"
#include "archive/Archive.h"
#include "archive/LayoutText.h"

// The runs of fields that layouts call by a name. Those that depend on the class of an object are functions.
namespace {

void ReadExtension(su_CArchive& in) {
  const su_CObject* reference = in.ReadObject();
  in.Pass("[>2200 u16] u32");
  if (IsOf(reference, "moSketchExtRef_w")) {
    in.Pass("obj u16 [>3800 obj] [>3400 u16]");  // its last shape; where it is pierced
  } else if (IsOf(reference, "moSingleFaceRef_w")) {
    in.Pass("[<=4400 u32] [<5000 u32 obj<moSkIsoCurveInfo_c> skip12] [>3400 [<=4400 u16]]");
  } else {
    in.Pass("[<=3800 u32] [=3800 u16]");
  }
  in.Pass("str");
}

void ReadMate(su_CArchive& in) {
  ReadMateHead(in);
  in.Pass(R"(
      [>10000 {u32: u32 obj}]  // stand-ins for the entities
      obj<suObArray> {u32: obj} skip8 obj skip6 [>4700 str*2])");
}

constexpr LayoutBlock kBlocks[] = {
    // For records of all kinds.
    {.name = "appearance", .read = [](CDataParser& in) { ReadVisualProperties(in); }},
    {.name = "placement", .read = [](CDataParser& in) { ReadPlacement(in); }},
    {"transform", "placement u8"},
    {"nodeend", "[>5000 u32] [>9000 str]"},  // behind the id of what has a name in the tree
    {"parameterhead", "skip12 [<3800 u32 [>2500 u32]] nodeend"},  // behind its name
    {"stamp", "[>12000 u32] [>8000 u32*2] [>11000 u32] [>15000 u32]"},

    // Features.
    {.name = "feature", .readRecords = [](su_CArchive& in) { ReadFeature(in); }},
    {"featuretail", "[>3800 skip8] [>4400 skip10]"},
    {"folder", "[>2500 u32] featuretail [>10000 u32]"},
    {"folderitem", "skip18 [>9000 str] obj"},
    {"itemhead", "skip14 nodeend"},
    {"smartfolder", "feature folder arr"},
    {"sectionfolder", "folder u32"},
    {.name = "mate", .readRecords = ReadMate},
    {"threadholder", "u32 obj*2 {u32: u32 {u32: u32 {u32: u32 obj}}}"},
    {.name = "referencegeometry",
     .readRecords = [](su_CArchive& in) { ReadReferenceFeature(in, ReadFeature(in)); }},
    {.name = "planedata", .read = [](CDataParser& in) { ReadPlaneData(in, false); }},
    {"componentreference", R"(
        feature featuretail u8 transform
        [>2800 ?u8(skip80)]  // the box around it
        obj skip8 str
        [<=2500 skip11 obj<moMateGroup_c> skip6 [>2200 u32]]
        [>2500 skip5 ?u8({u32: ?u8(transform)}) skip8 obj u32]
        [>2800 obj skip6] [>3100 obj u32*2] [>3400 obj skip24]
        [>3800 u32 obj u32] [>4100 str] [>4700 str] [>7000 u32]
        [>9000 skip12] [>11000 skip8] [>12000 obj skip14])"},

    // The model as a whole.
    {"explodehead", "featuretail obj"},
    {"explodereference", "?obj(u16 ?u8(skip24) skip6)"},
    {"equationterm", "[>5000 str skip16]"},
    {"units", "skip24 [>1950 f64] u32*3 [>4100 u32] [>7000 skip14]"},

    // References to geometry.
    {"context", "obj u32*2 contextend"},  // the component that it lies in
    {"contextend", R"(
        skip8 [>3400 skip16] [>3800 u32] [>4400 u32]
        // This is `instance`, which only stand-ins for entities fill: their names, paths and place.
        [>10000 skip16 ?u32(obj<moFacetedData_c>) {u32: str}]
        [>11000 u32 ?u32(transform)] [>12000 {u32: str}])"},
    {"instance", "[>10000 skip24] [>11000 skip8] [>12000 skip4]"},
    {"externalfeature", "obj*2 skip7 str [>8000 str] [>9000 str] [>12000 str] [>13000 str] skip9 obj"},
    {.name = "extension", .readRecords = ReadExtension},

    // Sketches.
    {"entityhead", "skip21 [>3800 u32] skip14 [<3800 u16] [>3800 u32]"},  // its id stands at 4
    {"entityend", "[>=2800 ?u8(str)] [>3400 skip8] [>10000 skip8]"},
    {"relation", "skip16 [>2200 u32] [>3400 u32] [>3800 u16] skip16"},
    {"handle", "a:u16 [>2500 ?a=30591(u32) u32] [>6000 u32]"},  // 777F: the number needs more bits

    // Annotations.
    {.name = "textstyle", .readRecords = [](su_CArchive& in) { ReadPlacedText(in); }},
    {"favourite", "str obj<moFavoriteHandle_c>"},  // the style that it was made from
    {"noteend", R"(
        [>4100 skip10] [>5000 skip8] [>6000 [<=10000 u32]] [=8000 skip40]
        [>=8000 skip12] [>11000 u32] [>12000 skip8])"},
    {"font", "str skip64"},

    // Dimensions.
    {"spacedimension", R"(
        u32 obj obj<moDimTolerance_c> [>2200 u32] [>3400 u32] [>3800 u16] [>9000 u16]
        skip80 ?u16(skip48) ?u16(transform) ?u16(skip48))"},

    // The tolerance scheme.
    {"schemetolerance", "feature u32*2 featuretail"},
    {"schemelocation", "obj<moSwiftFeatureRef_c> u32*2 str [>9000 str] skip24 obj skip48 {u16: u32}"},
    {"valuedtext", "f64 str"},
    {"datumtexts", "u32 valuedtext*2 [>15000 valuedtext*3] u32 valuedtext [>15000 valuedtext*3]"},
};

static_assert(std::ranges::all_of(kLayoutBlockNames, [](std::string_view name) {
  return std::ranges::count(kBlocks, name, &LayoutBlock::name) == 1;
}));

}  // namespace

constinit const std::span<const LayoutBlock> kLayoutBlocks = kBlocks;
