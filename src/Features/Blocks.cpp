#include <algorithm>

#include "Features/Feature.h"
#include "Features/Placement.h"
#include "Features/VisualProperties.h"
#include "Features/annotations/Style.h"
#include "archive/Archive.h"

// The runs of fields that layouts call by a name. Those that depend on the class of an object are functions.
namespace {

bool Is(const su_CObject* object, std::string_view className) { return object && object->Is(className); }

// What a reference dimension measures.
void ReadMeasured(su_CArchive& in) {
  in.Pass("u32 obj obj<moDimTolerance_c> u32*2 [>2200 u32 [>3400 u32]]");
  if (in.Version() > 3800 && Is(in.ReadObject(), "moSwiftDispAnchor_c")) in.Pass("[>4400 u32]");
  in.Pass(R"(
      [>9000 skip2] transform ?u8(skip24) a:u8 [>3400 ?a(skip24)]
      u32 obj<moDimPlaneEntTag_c> u32 obj u32
      [>2500 u32] [>3400 u32])");
}

// What refers to geometry begins with the entity of a component.
void ReadWrapper(su_CArchive& in) {
  const su_CObject* wrapped = in.ReadObject();
  in.Pass("u16 obj u32*2 ?u16(transform) ?u16(transform) u32*4 stamp");
  if (Is(wrapped, "moCoordSysRef_w")) in.Pass("[>4100 u32*2 ?u8=1(skip72) skip25]");
}

void ReadExtension(su_CArchive& in) {
  const su_CObject* reference = in.ReadObject();
  in.Pass("[>2200 u16] u32 [<4401 u32]");
  if (Is(reference, "moSingleFaceRef_w")) in.Pass("[<5000 u32 obj<moSkIsoCurveInfo_c> skip12]");
  in.Pass("[>3400 [<4401 u16]]");
  if (Is(reference, "moSketchExtRef_w")) {
    in.Pass("[>=4401 [>=12001 obj u16] [<12001 u32] [>=7001 obj u16] [<7001 u32]]");
  }
  in.Pass("str");
}

// The content of an annotation begins with the points that it is attached to.
void ReadAnnotation(su_CArchive& in) {
  in.Pass("obj<moNodeName_c> u32*3 u16 [>5000 u16 [>9000 str] u16] obj<moDetailFolder_c>");
  const auto points = in.ReadObjects();
  const auto isDimPoint = [](const su_CObject* point) { return Is(point, "moDimPoint_c"); };
  in.Skip(36 * std::count_if(points.begin(), points.end(), isDimPoint));
  in.Pass("{u32: u32}");
  if (in.Version() <= 3800) return;
  in.Skip(4);
  const su_CObject* anchor = in.ReadObject();
  if (isDimPoint(anchor)) return in.Pass("u32 [>4100 skip32]");
  if (!Is(anchor, "moSwiftDispAnchor_c")) return;
  const su_CObject* point = in.ReadObject();
  if (point && !point->Is("moGtolPoint_c")) in.Pass("[>4100 skip32] u32");
  in.Pass("obj");
}

// Where and how an annotation is shown.
void ReadAnnotationDisplay(su_CArchive& in) {
  in.Pass(R"(
      u16 obj<moDetailFolder_c> u16 obj skip29 [>3800 u32] skip6
      [>2500 ?obj(u16)] [>3400 u32] [>3800 u32]
      skip32 ?u32(arr) u32 [>2500 skip26]
      [>2800 transform {u32: u32} skip13]  // the layers
      [>3100 u32])");
  if (in.Version() <= 3400) return;
  const su_CObject* anchor = in.ReadObject();
  if (Is(anchor, "moSwiftDispAnchor_c") && Is(in.ReadObject(), "moDimPoint_c")) in.Pass("[=3800 skip8]");
  if (!anchor || anchor->Is("moGtolPoint_c")) in.Skip(8);
  in.Pass("?obj(skip10) u16 displayend");
}

void ReadNotesArea(su_CArchive& in) {
  if (Is(in.ReadObject(), "moFtrFolder_c")) return in.Skip(4);
  in.Pass("skip12 [>10000 skip4]");
}

void ReadSceneLights(su_CArchive& in) {
  const auto count = in.Read<std::int32_t>();
  for (std::int32_t i = 0; i < count && !in.Spent(); ++i) {
    in.Pass("u32*4 obj");
    in.Skip(i == 6 ? 32 : i == 7 ? 36 : 76);
  }
}

// A datum of a tolerance frame: letters and modifiers, or groups of them.
void ReadDatumItem(su_CArchive& in) {
  if (in.Version() <= 13000 || in.Read<std::uint32_t>() == 0) {
    return in.Pass("[<=2500 str*2] [>2500 {u16: str} {u16: str}] [>2200 u32]");
  }
  auto groups = in.Read<std::int32_t>();
  if (groups != 1) {
    in.Pass("[>14000 u16*2]");
    in.Read(&groups);
  }
  for (std::int32_t i = 0; i < groups && !in.Spent(); ++i) {
    if (i > 0 && in.Peek<double>() == 0) in.Skip(8);
    const std::int16_t count = in.Version() > 14000 ? in.Read<std::int16_t>() : 1;
    in.Pass("[>14000 u16]");
    in.Times(groups == 1 ? 1 : count, [&] { in.Pass("str skip12 str"); });
  }
  in.Pass("[>15000 valuedtext*3]");
}

constexpr LayoutBlock kBlocks[] = {
    // Of records of all kinds.
    {.name = "appearance", .read = [](CDataParser& in) { ReadVisualProperties(in); }},
    {.name = "placement", .read = [](CDataParser& in) { ReadPlacement(in); }},
    {"transform", "placement u8"},
    {"nodeend", "[>5000 u32] [>9000 str]"},  // behind the id of what has a name in the tree
    {"stamp", "[>12000 u32] [>8000 u32*2] [>11000 u32] [>15000 u32]"},
    {"property", "str skip8"},

    // Features.
    {.name = "feature", .readRecords = [](su_CArchive& in) { ReadFeature(in); }},
    {"featuretail", "[>3800 skip8] [>4400 skip10]"},
    {"folder", "[>2500 u32] featuretail [>10000 u32]"},
    {"folderitem", "skip18 [>9000 str] obj"},
    {"itemhead", "skip14 nodeend"},
    {"smartfolder", "feature skip12 [>4400 skip10] [>10000 u32] arr"},
    {"sectionfolder", "skip16 [>4400 skip10] [>10000 u32]"},
    {.name = "notesarea", .readRecords = ReadNotesArea},
    {"mate", "feature skip11 obj*2"},
    {"threadholder", "u32 obj*2 {u32: u32 {u32: u32 {u32: u32 obj}}}"},
    {"referencegeometry", R"(
        feature u16 featuretail skip44
        [>2200 skip26] [>3100 u32] [>3400 u32] [>4100 skip24] [>6000 u32]
        skip24 [>2500 f64] skip8  // a point; whether it is hidden
        [>5000 u16] [>12000 u32])"},
    {"planedata", R"(
        skip48 transform skip32  // origin and normal; rotation; extent
        skip15 [>3800 skip8] [>6000 u16] [>11000 skip6])"},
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
    {"headerend", R"(
        skip16 [>1950 u32] [>3100 u32]
        [>2200 obj u16] [>2500 u16] [>2800 u32] [>3400 u32]
        [>3800 obj<suObList>]
        [>4700 u32*2 ?u32(skip80)]  // the box around the model
        [>10000 u32*3] [>11000 u32] [>12000 skip24] [>13000 u32] [>15000 skip32])"},
    {.name = "scenelights", .readRecords = ReadSceneLights},
    {"configuration", "skip12 nodeend u32 obj<moVisualProperties_c> skip43 str skip18"},
    {"explodehead", "skip18 obj"},
    {"explodereference", "?obj(u16 ?u8(skip24) skip6)"},
    {"equationterm", "[>5000 str skip16]"},
    {"units", "skip24 [>1950 f64] u32*3 [>4100 u32] [>7000 skip14]"},
    {"parameter", R"(
        obj<moNodeName_c> skip12 [<3800 u32 [>2500 u32]] nodeend
        obj f64 u8  // tolerance, value)"},

    // References to geometry.
    {"context", "obj u32*2 contextend"},  // the component that it lies in
    {"contextend", "skip8 [>3400 skip16] [>3800 u32] [>4400 u32] instance"},
    {"instance", "[>10000 skip24] [>11000 skip8] [>12000 skip4]"},
    {"externalfeature", "obj*2 skip7 str [>8000 str] [>9000 str] [>12000 str] [>13000 str] skip9 obj"},
    {"point", "skip103"},
    {.name = "wrapper", .readRecords = ReadWrapper},
    {.name = "extension", .readRecords = ReadExtension},

    // Sketches.
    {"entityhead", "skip21 [>3800 u32] skip14 [<3800 u16] [>3800 u32]"},  // its id stands at 4
    {"entityend", "[>=2800 u8] [>3400 skip8] [>10000 skip8]"},
    {"entity", "entityhead obj<sgExtEnt_c> u16*2 skip6 entityend"},  // what it refers to; kind and form
    {"relation", "skip16 [>2200 u32] [>3400 u32] [>3800 u16] skip16"},
    {"handle", "a:u16 [>2500 ?a=30591(u32) u32] [>6000 u32]"},  // 777F: the number needs more bits

    // Annotations.
    {.name = "annotation", .readRecords = ReadAnnotation},
    {.name = "annotationdisplay", .readRecords = ReadAnnotationDisplay},
    {.name = "style", .readRecords = [](su_CArchive& in) { ReadStyleBlock(in); }},
    {"font", "str skip64"},
    {"displayend", R"(
        [>3800 skip44] [>4100 u32] [>6000 skip22]  // how leaders and frames are drawn
        [>7000 skip4] [>10000 skip4] [>13000 skip152])"},
    {"textstyle", R"(
        str skip28  // the text and its position
        obj<utCharFormat_c> skip72 [>2200 skip6] [>3400 skip20])"},
    {"oldtext", "obj str skip28 obj skip72 [>2200 skip6]"},
    {"weld", R"(
        annotation str*18 skip50 str*5 u16*2 obj<moSFSymbol_c>*2
        str skip28 obj<utCharFormat_c> skip68)"},
    {"weldtext", "str skip128"},
    {.name = "datumitem", .readRecords = ReadDatumItem},

    // Dimensions.
    {"dimension", R"(
        u16 obj skip21
        [>2500 u32 [>3800 skip4] skip8 [>3400 u32] u16 [>3800 u32] skip14] skip52
        [>2800 transform {u32: u32} skip13]  // the layers
        [>3100 u32] [>3400 obj skip12] displayend
        textstyle u32
        obj skip6 str*4  // the handle; the parts of the text
        skip176 ?u32(skip56) skip38)"},
    {"dimensionend", R"(
        skip8 ?u32(arr) ?u32(arr) str
        obj*2 skip24  // the units, the value
        {u32: skip8} str obj<moFavoriteHandle_c> skip16
        [>2500 skip16 [>4400 skip16] skip12]
        [>2800 u16 [>3100 u32] skip128 str*2]
        [>3100 [>4400 str*2] skip4] [>3400 skip4])"},
    {"dimensiontexts", "skip84 str*2 skip4 [>8000 skip8 str skip36] [>9000 skip4] [>10000 str]"},
    {"dimensionhandle", R"(
        [>7000 obj] u32*3 [<8000 u16] [>3400 u32*2] u32
        [>3400 u32*2 instance] skip11
        [>7000 u32*2 a:obj skip8 ?a(u16) [>=8000 u16 ?u16(u16)] [<8000 u32]]
        [<=7000 [>3100 u32] [>3800 u32*2] [>4400 u32 u16] [>4700 u32]]
        obj  // the parameter)"},
    {"sketchdimension", R"(
        u32 obj obj<moDimTolerance_c> skip12 [>=3100 u16] skip8
        [>2200 u32] [>4400 u32 ?u16(skip120)])"},
    {"spacedimension", R"(
        u32 obj obj<moDimTolerance_c> [>2200 u32] [>3400 u32] [>4400 u16] [>9000 u16]
        skip132 transform skip2)"},
    {.name = "measured", .readRecords = ReadMeasured},
    {"callout", "u32 obj<moDimTolerance_c> [>8000 u32] [>9000 u32*2]"},

    // The tolerance scheme.
    {"schemefeature", "feature featuretail u32*2 str*2 [>3800 u32]"},
    {"schemegeometry", "obj<moCompFace_c> skip20"},
    {"schemetolerance", "feature u32*2 featuretail"},
    {"schemelocation", "obj<moSwiftFeatureRef_c> u32*2 str [>9000 str] skip24 obj skip48 {u16: u32}"},
    {"schemereference", "context arr u32"},
    {"schemegtol", R"(
        schemetolerance obj<moSwiftFeatureRef_c> skip36
        {3: str u32} skip40
        [>4400 u32 str] [>14000 u32 str*5 skip84] [>15000 skip12])"},
    {"valuedtext", "f64 str"},
    {"datumtexts", "u32 valuedtext*2 [>15000 valuedtext*3] u32 valuedtext [>15000 valuedtext*3]"},
};

static_assert(std::ranges::all_of(kLayoutBlockNames, [](std::string_view name) {
  return std::ranges::count(kBlocks, name, &LayoutBlock::name) == 1;
}));

}  // namespace

constinit const std::span<const LayoutBlock> kLayoutBlocks = kBlocks;
