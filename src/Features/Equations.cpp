#include "archive/RecordClasses.h"

namespace {

constexpr RecordClass kRows[] = {
    {"moRelation_c", R"(
        str skip6 [>4700 obj<moRelEquationSide_c> obj u32*2]
        [>5000 str] [>6000 skip8] [>9000 u32])"},
    {"moRelEquationSide_c", "{u16: obj} str [>7000 skip10]"},
    {"moRelValue_c", "equationterm"},
    {"moRelOperator_c", "equationterm"},
    {"moRelFunction_c", "equationterm"},
    {"moRelComment_c", "equationterm"},
    {"moRelGlobalVar_c", "[>5000 skip2 [>7000 obj] str skip16]"},
    {"moRelFileProperty_c", "[>5000 skip2 [>7000 obj] str skip16]"},
    {"moRelSharedParam_c", "[>7000 obj] equationterm"},
    {"moRelDimension_c", "u16 obj*2 equationterm"},
    {"moRelFeature_c", "[>5000 obj u32 [>7000 obj] [>8000 skip8 [>11000 u32]] str skip16]"},
    {"moGlobalVarRefWrapper_c", "obj"},
    {"moFeatureRefWrapper_c", "[>7000 obj skip44 [>12000 skip4 [>15000 skip4]]]"},
    {"moParameterRefWrapper_c", "[>7000 obj skip32 stamp skip16]"},
    {"moDimRefWrapper_c", R"(
        skip8
        [>7000 obj ?u32(u32) u32 a:u16 b:u8
          ?a=1(?b(skip72) skip32) u8 a:u16 b:u8
          ?a=1(?b(skip72) skip32)
          ?a<0(skip4)
          ?a>1(skip4) skip5
          ?u32(skip4) skip16 stamp])"},
    {"moSwiftSchemaRef_c", "str u32"},
};

}  // namespace

constinit const std::span<const RecordClass> kEquationsClasses = kRows;
