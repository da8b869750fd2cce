#pragma once

#include <string_view>

// Blocks that many records share, by the names that layouts call them.
struct LayoutBlock {
  std::string_view name;
  const char* text;  // null: whoever reads the objects reads this as well
};
inline constexpr LayoutBlock kLayoutBlocks[] = {
    {"annotation", nullptr},
    {"annotationdisplay", nullptr},
    {"appearance",
     "skip12 str*2 skip48 [>2200 ?u32(skip104 str skip6 [>3800 skip16] [>14000 skip4]) skip20] [>2500 str]"
     "[>3400 skip4] [>3800 ?u32(skip8 str skip45 [>4100 skip28 [>4400 skip8 str skip12 str skip68"
     " [>5000 skip8 str skip4] [>13000 str*3 skip92]]])]"
     "[>13000 str] [>14000 ?u32(skip104 str skip26)] {u32: a:u32 ?a<2(u32) ?a=2(str)}"
     "[>2800 str skip8 str] [>3400 skip8] [>5000 skip4] [>9000 skip4] [>10000 skip4]"},
    {"callout", "u32 obj<moDimTolerance_c> [>8000 u32 [>9000 u32*2]]"},
    {"componentreference",
     "feature [>3800 u32*2 [>4400 skip10]] u8 placement skip9 [>2800 ?u8(skip80)] obj skip8 str [<=2500 "
     "skip11 obj<moMateGroup_c> skip6 [>2200 u32]] [>2500 skip5 ?u8({u32: ?u8(placement skip9)}) skip8 obj "
     "u32 [>2800 obj skip6 [>3100 obj u32*2 [>3400 obj skip24 [>3800 u32 obj u32 [>4100 str [>4700 str] "
     "[>7000 u32 [>9000 skip12 [>11000 skip8 [>12000 obj skip14]]]]]]]]]]"},
    {"configuration", "skip12 [>5000 u32 [>9000 str]] u32 obj<moVisualProperties_c> skip41 u16 str skip18"},
    {"context", "obj u32*2 contextend"},
    {"contextend", "skip8 [>3400 skip16 [>3800 u32 [>4400 u32]]] instance"},
    {"dimension",
     "u16 obj skip21 [>=2501 u32 [>3800 skip4] skip8 [>3400 u32] u16 [>3800 u32] skip14] skip52 [>=2801 "
     "?u8(skip72) skip33 {u32: u32} skip13 [>3100 u32 [>3400 obj skip12 [>3800 skip44 [>4100 u32] [>6000 "
     "skip22] [>7000 skip4 [>10000 skip4 [>13000 skip152]]]]]]] str skip28 obj<utCharFormat_c> skip72 [>2200 "
     "skip6 [>3400 skip20]] u32 obj skip6 str*4 skip176 ?u32(skip56) skip38"},
    {"dimensionend",
     "skip8 ?u32(arr) ?u32(arr) str obj*2 skip24 {u32: skip8} str obj<moFavoriteHandle_c> skip16 [>2500 "
     "skip16 [>4400 skip16] skip12 [>2800 u16 [>3100 u32] skip128 str*2 [>3100 [>4400 str*2] skip4 [>3400 "
     "skip4]]]]"},
    {"dimensionhandle",
     "[>7000 obj] u32*3 [<8000 u16] [>3400 u32*2] u32 [>3400 u32*2 instance] skip11 [>7000 u32*2 a:obj u16 "
     "u32 u16 ?a(u16) [>=8000 u16 ?u16(u16)] [<8000 u32]] [<=7000 [>3100 u32 [>3800 u32*2]] [>4400 u32 u16 "
     "[>4700 u32]]] obj"},
    {"dimensiontexts", "skip84 str*2 skip4 [>8000 skip8 str skip36 [>9000 skip4 [>10000 str]]]"},
    {"documentdata", nullptr},
    {"equationterm", "[>5000 str skip16]"},
    {"explodehead", "skip18 obj"},
    {"explodereference", "a:obj ?a(u16 ?u8(skip24) skip6)"},
    {"extension", nullptr},
    {"feature",
     "obj<moNodeName_c> u32*2 a:u32 [>5000 u32] [>9000 str] [>3100 ?u32(arr u32) obj<moVisualProperties_c> "
     "!a(root)] arr obj arr [<=3100 obj<moVisualProperties_c>] [>2500 [<3800 skip6]] skip12 ?u8(str) skip30 "
     "[>1950 str skip14] [>2200 skip8] [>2500 obj<moFeatComment_c> u16 obj u16] [>3100 skip8] [>9000 u32] "
     "[>10000 u32]"},
    {"folder", "[>2500 u32 [>3800 u32*2 [>4400 skip10 [>10000 u32]]]]"},
    {"folderitem", "skip18 [>9000 str] obj"},
    {"handle", "a:u16 [>2500 ?a=30591(u32) u32] [>6000 u32]"},
    {"geometrydata", nullptr},
    {"geometryitem", "u32 appearance obj [<4400 u32*2] [>4100 a:u32 !a(u32) {a: u32}]"},
    {"headerend",
     "skip16 [>1950 skip8] [>2200 obj u16 [>2500 u16 [>2800 u32 [>3100 u32 [>3800 obj<suObList>]]]]] [>4700 "
     "u32*2 "
     "?u32(skip80)] [>10000 u32*3] [>11000 u32] [>12000 "
     "skip24] [>13000 u32] [>15000 skip32]"},
    {"instance", "[>10000 skip24 [>11000 skip8 [>12000 skip4]]]"},
    {"itemhead", "skip14 [>5000 u32 [>9000 str]]"},
    {"mate", "feature skip11 obj*2"},
    {"measured", nullptr},
    {"notesarea", nullptr},
    {"oldtext", "obj str skip28 obj skip72 [>2200 skip6]"},
    {"parameter",
     "obj<moNodeName_c> u32 u16 u8*2 u32 [<3800 u32 [>2500 u32]] [>5000 u32 [>9000 str]] obj skip9"},
    {"othernumbers", nullptr},
    {"placement", "?u8(skip72) skip24"},
    {"planedata", "skip48 ?u8(skip72) skip33 skip32 skip15 [>3800 skip8 [>6000 u16 [>11000 skip6]]]"},
    {"point", "skip103"},
    {"property", "str skip8"},
    {"referencegeometry",
     "feature u16 [>3800 skip8 [>4400 skip10]] skip44 [>3400 u32] [>4100 u32*2] [>2200 skip26] [>3100 u32 "
     "[>6000 u32]] [>4100 skip16] skip24 [>2500 skip8] skip8 [>5000 u16] [>12000 skip4]"},
    {"root",
     "[>3800 obj<moUnitsTable_c>] obj<moUnitComponent_c> {u32: u32 appearance obj [>4100 words] u32} skip5 "
     "obj obj<moTransRefPlaneData_c> [>4400 documentdata]"},
    {"scenelights", nullptr},
    {"rootbegin", "[>3100 u32] [<=10000 obj<moHeader_c> skip24]"},
    {"rootend",
     "[<=10000 [>2500 u16 [>2800 u32 [>3100 u32]]] [>3800 obj<suObList>] [>3400 u32] [>4700 u32 ?u32(skip80) "
     "u32]"
     " [>1950 u32]] [>10000 u32*2 othernumbers] feature"},
    {"schemefeature", "feature [>3800 u32*2 [>4400 u32*2 u16]] u32*2 str*2 [>3800 u32]"},
    {"schemegeometry", "obj<moCompFace_c> skip20"},
    {"schemegtol",
     "feature u32 [>3800 u32*2 [>4400 u32 u16 u32]] u32 obj<moSwiftFeatureRef_c> u32*2 skip24 u32 {3: str "
     "u32} skip40 [>4400 u32 str] [>14000 u32 str*5 skip84] [>15000 skip12]"},
    {"schemelocation", "obj<moSwiftFeatureRef_c> u32*2 str [>9000 str] skip24 obj skip48 {u16: u32}"},
    {"schemereference", "context arr u32"},
    {"schemetolerance", "feature u32*2 [>3800 u32*2 [>4400 u32 u16 u32]]"},
    {"sectionfolder", "u32*4 [>4400 skip10 [>10000 u32]]"},
    {"sketchdimension",
     "u32 obj obj<moDimTolerance_c> skip12 [>=3100 u16] u16*2 u32 [>2200 u32 [>4400 u32 ?u16(skip120)]]"},
    {"smartfolder", "feature u32*3 [>4400 skip10 [>10000 u32]] arr"},
    {"spacedimension",
     "u32 obj obj<moDimTolerance_c> [>2200 u32 [>3400 u32 [>4400 u16 [>9000 u16]]]] u32*2 skip72 u32*4 u16 "
     "skip16 u32*4 u16 ?u8(skip72) skip35"},
    {"stamp", "[>12000 u32] [>8000 u32*2 [>11000 u32 [>15000 u32]]]"},
    {"style", nullptr},
    {"threadholder", "u32 obj*2 {u32: u32 {u32: u32 {u32: u32 obj}}}"},
    {"transform", "?u8(skip72) skip33"},
    {"units", "skip24 [>1950 f64] u32*3 [>4100 u32] [>7000 skip14]"},
    {"valuedtext", "skip8 str"},
    {"weld",
     "annotation str*18 skip50 str*5 u16*2 obj<moSFSymbol_c>*2 str skip28 obj<utCharFormat_c> skip68"},
    {"weldtext", "str skip128"},
    {"words", nullptr},
    {"wrapper", nullptr},
};
