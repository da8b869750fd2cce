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
    {"moRelFeature_c", "[>5000 obj u32 [>7000 obj] str skip16]"},
    {"moGlobalVarRefWrapper_c", "wrapper skip8 str"},
    {"moFeatureRefWrapper_c", "[>7000 wrapper skip12]"},
    {"moParameterRefWrapper_c", "[>7000 wrapper skip16]"},
    {"moDimRefWrapper_c", "f64 [>7000 wrapper skip8]"},
    {"moSwiftSchemaRef_c", "str u32"},
};

}  // namespace

constinit const std::span<const RecordClass> kEquationsClasses = kRows;
