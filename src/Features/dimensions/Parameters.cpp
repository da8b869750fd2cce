/*
 * The table here gives, for classes of parameters and units, how their records are read. Rows with
 * a Create entry lead to a C++ class whose Serialize keeps what it reads. The others have only
 * layout text, which describes the fields to pass over. Both sorts sit in one family, built from
 * the table.
 */
#include "Features/dimensions/Measures.h"
#include "archive/LayoutText.h"

namespace {

// Four parameter classes share moXParameter_c, so the row found by name is what tells an angle
// from a length.
constexpr RecordClass kParametersRows[] = {
    {"moAngleParameter_c", "", Create<moXParameter_c>},
    {"moLengthParameter_c", "", Create<moXParameter_c>},
    {"moDensityParameter_c", "", Create<moXParameter_c>},
    {"moScalerParameter_c", "", Create<moXParameter_c>},
    {"moIntegerParameter_c", "obj<moNodeName_c> parameterhead obj u32 u8"},
    {"moAngleUserUnits_c", "", Create<moUserUnits_c>, 11},
    {"moLengthUserUnits_c", "[>2200 obj]", Create<moUserUnits_c>},
    {"moDensityUnits_c", "units [>2200 u16*2] [>2500 ?u8(obj<moLengthUserUnits_c>)] [>8000 u32 u16]"},
    {"moEnergyUnits_c", "units u16"},
    {"moForceUnits_c", "units u16"},
    {"moPowerUnits_c", "units u16"},
    {"moTimeUnits_c", "units u16"},
    {"moUnitSysUnits_c", "units u16"},
    {"moPercentUserUnits_c", "units u32"},
    {"moFloatNumberUserUnits_c", "units"},
    {"moFrequencyUserUnits_c", "units"},
    {"moGravityUnits_c", "units"},
    {"moLinearMotorUnits_c", "units"},
    {"moNumberUserUnits_c", "units"},
    {"moRotaryMotorUnits_c", "units"},
    {"moSpringConstantUnits_c", "units"},
    {"moStressUnits_c", "units"},

    // No document has shown these yet: look here first for a wrong width.
    {"moFeatureParameter_c", "str obj u32"},
};
const RecordFamily kParametersFamily(kParametersRows);

}  // namespace
