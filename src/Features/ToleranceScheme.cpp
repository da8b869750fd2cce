/*
 * Describes the records of a tolerance scheme: the schema itself, its features, the references and
 * geometry behind them, the tolerances, and the callouts and dimensions that show them. It is data
 * only. Each row pairs a class name with a layout text, and rows refer to one another by name
 * through obj<...>, so a feature such as moSwiftCone_c leads to its reference moSwiftFConeRef_c,
 * which has a row further down. Words such as schemefeature, schemetolerance and schemegtol stand
 * for beginnings that many rows share, so a row spells out just what comes after them.
 */
#include "archive/RecordClasses.h"

namespace {

// Values go by position, so a row that names a related class in fifth place has to write nullptr
// and 0 first. The Ref rows name moSwiftFXRef_c there, the class that holes and slots ask for. In
// {a: X} ?a>-1(X) the list has one entry more than its count: 2 gives three references, 0 gives
// one, and -1 drops the extra one. Check each version limit by itself: moSwiftCounterBore_c gains
// a u16 above 13000 where moSwiftCounterSink_c gains an obj, and moRefSwiftDim_c tests >=4400,
// which includes 4400 itself, where its next test is a plain >.
constexpr RecordClass kRows[] = {
    {"moSwiftSchema_c", R"(
        obj<moNodeName_c> u32*4 [>9000 str] u16
        [>5000 u32] arr u32 u16 str*2 u32
        {u16: u32 obj})"},
    {"moSwiftX_c", "schemefeature"},
    {"moSwiftBoss_c", "schemefeature obj<moSwiftFCylinderRef_c> obj<moCalloutVarLength_c>*2 [>4100 u32]"},
    {"moSwiftChamfer_c", R"(
        schemefeature arr skip36 obj<moCompFeature_c> obj<moCalloutVarLength_c>*2
        obj<moCalloutVarAngle_c> skip26 [>4100 skip4])"},
    {"moSwiftCompoundHole_c", R"(
        schemefeature obj<moSwiftFXRef_c> obj*2 skip4 obj*3 a:u16
        {a: obj<moSwiftFXRef_c>}
        ?a>-1(obj<moSwiftFXRef_c>)
        {u16: obj} skip4)"},
    {"moSwiftCone_c", "schemefeature obj<moSwiftFConeRef_c>"},
    {"moSwiftCounterBore_c", R"(
        schemefeature obj<moSwiftFConeRef_c> u16 obj<moSwiftFPlaneRef_c> u16*2
        obj<moCalloutVarString_c> [>12000 obj]
        [>13000 u16] obj<moSwiftFPlaneRef_c> obj<moSwiftFCylinderRef_c>*2
        obj<moCalloutVarLength_c>*4)"},
    {"moSwiftCounterSink_c", R"(
        schemefeature obj<moSwiftFXRef_c> u16 obj<moSwiftFPlaneRef_c> u16*2 obj
        [>12000 obj] [>13000 obj]
        obj<moSwiftFConeRef_c> obj<moSwiftFCylinderRef_c> obj<moCalloutVarLength_c>*3
        obj<moCalloutVarAngle_c>)"},
    {"moSwiftCylinder_c", "schemefeature arr obj<moSwiftFCylinderRef_c>"},
    {"moSwiftFillet_c", "schemefeature arr skip86 obj<moCompFeature_c>"},
    {"moSwiftNotch_c", "schemefeature obj<moSwiftFXRef_c> obj<moSwiftFPlaneRef_c>*5 skip148"},
    {"moSwiftPattern_c", "schemefeature arr u32*2 {u32: obj} u32 obj {u16: obj} [>4100 u32*2]"},
    {"moSwiftPlane_c", "schemefeature a:u16 {a: obj<moSwiftFPlaneRef_c>} ?a>-1(obj<moSwiftFPlaneRef_c>)"},
    {"moSwiftPocket_c", "schemefeature arr*3 obj<moSwiftFPlaneRef_c>*2 skip116"},
    {"moSwiftRefCircle_c", "schemefeature skip50 obj<moSwiftFXRef_c> skip8 obj", nullptr, 0, "moSwiftX_c"},
    {"moSwiftRefLine_c", "schemefeature obj<moSwiftFXRef_c>*2 skip48 [>9000 obj skip4]"},
    {"moSwiftRefPlane_c", "schemefeature obj<moSwiftFXRef_c>*2 [>9000 obj]"},
    {"moSwiftRefPoint_c", "schemefeature skip54 obj"},
    {"moSwiftSimpleHole_c", R"(
        schemefeature obj<moSwiftFXRef_c>*3 u16 obj*2
        [>12000 obj] [>13000 obj]
        a:u16 {a: obj<moSwiftFXRef_c>}
        ?a>-1(obj<moSwiftFXRef_c>) obj<moCalloutVarLength_c>*2
        [>12000 skip4])"},
    {"moSwiftSlot_c", R"(
        schemefeature obj<moSwiftFXRef_c>*6 skip144 obj<moCalloutVarLength_c>*2
        [>4700 skip4])"},
    {"moSwiftSphere_c", "schemefeature obj<moSwiftFSphereRef_c>"},
    {"moSwiftSurface_c", "schemefeature obj<moSwiftFSurfaceRef_c>"},
    {"moSwiftTorus_c", "schemefeature obj<moSwiftFTorusRef_c>"},
    {"moSwiftWidth_c", "schemefeature u16 obj<moSwiftFPlaneRef_c>*2 skip146"},
    {"moSwiftFXRef_c", ""},
    {"moSwiftFConeRef_c", "u32*2", nullptr, 0, "moSwiftFXRef_c"},
    {"moSwiftFCylinderRef_c", "u32*2", nullptr, 0, "moSwiftFXRef_c"},
    {"moSwiftFPlaneRef_c", "u32*2", nullptr, 0, "moSwiftFXRef_c"},
    {"moSwiftFSphereRef_c", "u32*2", nullptr, 0, "moSwiftFXRef_c"},
    {"moSwiftFSurfaceRef_c", "u32*2", nullptr, 0, "moSwiftFXRef_c"},
    {"moSwiftFTorusRef_c", "u32*2", nullptr, 0, "moSwiftFXRef_c"},
    {"moSwiftFR_c", "u32*2"},
    {"moSwiftXGeom_c", ""},
    {"moSwiftConeGeom_c", "schemegeometry skip108"},
    {"moSwiftCylinderGeom_c", "schemegeometry skip108"},
    {"moSwiftPlaneGeom_c", "schemegeometry {u32: skip24} skip56"},
    {"moSwiftSphereGeom_c", "schemegeometry skip36"},
    {"moSwiftSurfaceGeom_c", "schemegeometry skip24"},
    {"moSwiftTorusGeom_c", "schemegeometry skip92"},
    {"moSwiftDatum_c", "schemetolerance obj<moSwiftFeatureRef_c> str [>12000 skip2]"},
    {"moSwiftSizeTol_c", R"(
        schemetolerance obj<moSwiftFeatureRef_c> u32*2 str
        [>9000 str] skip32
        [>4100 u32])",
     nullptr, 0, "su_CObList"},
    {"moSwiftLocationTol_c", "schemetolerance schemelocation"},
    {"moSwiftCompositeLocationTol_c", "schemetolerance schemelocation u32 str skip20 obj u32*2"},
    {"moSwiftPartFeature_c", "schemetolerance str*2 u32"},
    {"moSwiftGtol_c", "schemegtol"},
    {"moSwiftGtolX", ""},
    {"moSwiftGtolWithDatums_c", R"(
        schemegtol {6: {u16: str}} u16
        {u16: u32}
        [>8000 u32] [>12000 skip8]
        [>14000 valuedtext skip12 str valuedtext [>15000 valuedtext*3] datumtexts])"},
    {"moSwiftGtolComposite_c", R"(
        schemegtol {6: {u16: str}} skip8
        [>12000 skip12] [>14000 skip4]
        str u32 [>14000 skip8] str u32
        [>14000 skip4] str
        [>15000 valuedtext*3]
        [>14000 datumtexts {3: skip4 str}]
        {6: {u16: str}} skip20 str
        [>14000 skip88 [>15000 skip12] str skip4 valuedtext*2
          [>15000 valuedtext*3] datumtexts skip4])"},
    {"moSwiftFeatureRef_c", "schemereference"},
    {"moSwiftFeatEntRef_c", "schemereference obj u16*2 [>13000 u16]"},
    {"moRefSwiftCallout_c", "measured u16 obj<moSwiftFeatEntRef_c> u32 [>12000 skip2]"},
    {"moRefSwiftDim1E_c", "measured u16 obj<moSwiftFeatEntRef_c> u32 [>12000 skip2]"},
    {"moRefSwiftDim_c", R"(
        measured u16 obj<moSwiftFeatEntRef_c> u16 obj<moSwiftFeatEntRef_c> skip88
        [>=4400 skip4] [>14000 u16])"},
    {"moSwiftDispAnchor_c", "skip103 obj<moSwiftFeatEntRef_c>"},
    {"moCalloutVarLength_c", "callout skip16"},
    {"moCalloutVarAngle_c", "callout skip8 [>14000 skip4]"},
    {"moCalloutVarString_c", "callout str"},
};

}  // namespace

// The array is private to this file, and the span is how others reach it. The span takes its
// length from the array, so a new row needs no count changed. It stays valid for the whole run,
// since the array has static storage. A const at namespace scope is visible to other files only if
// an extern declaration comes before it, so the include above has to stay.
constinit const std::span<const RecordClass> kToleranceSchemeClasses = kRows;
