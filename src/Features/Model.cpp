#include "Features/Feature.h"

namespace {

constexpr RecordClass kRows[] = {
    {"moPart_c", "rootbegin [>2200 [<=10000 obj u16]] rootend"},
    {"moAssembly_c", "rootbegin [>2200 [<=10000 u32]] rootend"},
    {"moRouteAssembly_c", "rootbegin [>2200 [<=10000 u32]] rootend"},
    {"moTransRefPlaneData_c", R"(
        skip24 ?u8(skip80) u32
        {u32: u32 obj<moVisualProperties_c>} u32
        [>3400 u32*3] [>3800 skip16]
        [>4700 u32 {u16: str obj} u32*2]
        [>10000 ?u32(?u32(u32*2 {u32: skip24}))] [>3800 u32]
        [>12000 ?u32(skip24)] [>3800 u32] [>6000 u32]
        [>8000 skip58]
        [>9000
          ?u32(u32 str skip28 str*2 u32 str [>10000 skip12] [>11000 skip4])]
        [>10000 u32] [>11000 u32 obj]
        geometrydata)"},
    {"moNodeName_c", "", Create<moNodeName_c>},
    {"moUnitComponent_c", "u16 u8"},
    {"moFeatComment_c", "str"},
    {"moUnitsTable_c", "arr"},
    {"gcXhatch_c", "str skip28 [>10000 skip12]"},
    {"moMaterial_c", "obj<moDensityParameter_c>"},
    {"moAtom_c", R"(
        obj u32*4 [>9000 str] u32
        [>2500 u32 [<4700 u16]] u32*6 u16 a:u16
        ?a(u16 {a: u8} u16)
        !a(u32)
        [>2200 u32*4])"},
    {"uoPart_c", "u32 [<3400 u32] u16"},
    {"uoModelData_c", "u32 [<3400 u32] u16"},
    {"gcCurvatureObject_c", "skip48"},
    {"moPMarkRecord_c", "u32"},
    {"dmConfigHeader_c", "u32 str u32*2 str u32*2 [>2500 str*2 [>3800 u32]]"},
    {"moXAssembly_c", ""},
};

}  // namespace

constinit const std::span<const RecordClass> kModelClasses = kRows;
