#include "archive/RecordClasses.h"

namespace {

constexpr RecordClass kRows[] = {
    {"moNodeName_c", "str"},
    {"moUnitComponent_c", "u16 u8"},
    {"moFeatComment_c", "str"},
    {"moUnitsTable_c", "arr"},
    {"gcXhatch_c", "str skip24 u32 [>10000 skip12]"},
    {"moMaterial_c", "obj<moDensityParameter_c>"},
    {"moAtom_c",
     "obj u32*4 [>9000 str] u32 [>2500 u32 [<4700 u16]] u32*6 u16 a:u16 ?a(u16 {a: u8} u16) !a(u32) [>2200 "
     "u32*4]"},
    {"uoPart_c", "u32 [<3400 u32] u16"},
    {"uoModelData_c", "u32 [<3400 u32] u16"},
    {"gcCurvatureObject_c", "skip48"},
    {"moPMarkRecord_c", "u32"},
    {"dmConfigHeader_c", "u32 str u32*2 str u32*2 [>2500 str*2 [>3800 u32]]"},
    {"moXAssembly_c", ""},
};

}  // namespace

constinit const std::span<const RecordClass> kHeaderClasses = kRows;
