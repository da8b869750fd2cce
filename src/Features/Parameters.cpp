/*
 * Maps class names of parameter and unit records to the field layouts by which they are read, and
 * hands the table on as one span.
 */
#include "archive/RecordClasses.h"

namespace {

// Nested version tests narrow a range: in moIntegerParameter_c the first skip4 is there only from
// version 2501 to 3799, while its string comes above 9000.
constexpr RecordClass kRows[] = {
    {"moAngleParameter_c", "parameter"},
    {"moLengthParameter_c", "parameter"},
    {"moDensityParameter_c", "parameter"},
    {"moScalerParameter_c", "parameter"},
    {"moIntegerParameter_c", "obj skip12 [>2500 [<3800 skip4]] obj skip2 [>9000 str] skip3 [>5000 skip4]"},
    {"moFeatureParameter_c", "str obj u32"},
    {"moAngleUserUnits_c", "units u16"},
    {"moLengthUserUnits_c", "units u16 [>2200 obj]"},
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
};

}  // namespace

// constinit has the span ready before dynamic initialisers run, so those in other files can use it
// in whatever order they come.
constinit const std::span<const RecordClass> kParametersClasses = kRows;
