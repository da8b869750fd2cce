/*
 * Describes the records of the tolerance scheme, from the schema and its features to geometry,
 * tolerances, callouts and dimensions. Many classes share one C++ type: moSwiftX_c for features,
 * moSwiftXGeom_c for geometry, moSwiftXRef_c for references and moSwiftGtolX for geometric
 * tolerances. The Serialize of such a type reads the common beginning and then fetches the layout
 * of the actual class through Class(), so that these rows hold only what differs. The kind in a
 * row steers that shared code as well. Rows without a creator are described by their layout alone.
 */
#include "Features/dimensions/Measures.h"
#include "Features/tolerances/Scheme.h"
#include "archive/LayoutText.h"

namespace {

// A layout starts where the shared Serialize leaves off: moSwiftPlaneGeom_c, after the face and 20
// bytes, takes 4 + 48 + 56 = 108 bytes if its count is 2. Pattern and Pocket make moSwiftX_c read
// a number of instances and their members before the layout, so a missing kind would shift the
// whole rest. In the layouts of features, obj<moSwiftF...> adds to the feature's faces while a
// plain obj is only passed over; swapping them reads the same bytes but changes the result. In
// ?a>-1(...) the object is there even with a at 0, when the list {a: ...} is empty.
constexpr RecordClass kToleranceSchemeRows[] = {
    {"moSwiftSchema_c", "", Create<moSwiftSchema_c>},
    {"moSwiftX_c", "", Create<moSwiftX_c>},
    {"moSwiftCounterBore_c", R"(
        obj<moSwiftFConeRef_c> u16 obj u16*2
        obj<moCalloutVarString_c> [>12000 obj]
        [>13000 u16] obj<moSwiftFPlaneRef_c> obj<moSwiftFCylinderRef_c>*2
        obj<moCalloutVarLength_c>*4)",
     Create<moSwiftX_c>},
    {"moSwiftCounterSink_c", R"(
        obj<moSwiftFXRef_c> u16 obj u16*2 obj
        [>12000 obj] [>13000 obj]
        obj<moSwiftFConeRef_c> obj<moSwiftFCylinderRef_c> obj<moCalloutVarLength_c>*3
        obj<moCalloutVarAngle_c>)",
     Create<moSwiftX_c>},
    {"moSwiftCylinder_c", "{u16: obj<moSwiftFXRef_c>} obj<moSwiftFCylinderRef_c>", Create<moSwiftX_c>},
    {"moSwiftFillet_c", "{u16: obj<moSwiftFXRef_c>} skip86 obj<moCompFeature_c>", Create<moSwiftX_c>},
    {"moSwiftPattern_c", "u32*2 {u32: obj} u32 obj {u16: obj} [>4100 u32*2]", Create<moSwiftX_c>,
     moSwiftX_c::Pattern},
    {"moSwiftPlane_c", "a:u16 ?a>-1(obj<moSwiftFPlaneRef_c>) {a: obj}", Create<moSwiftX_c>},
    {"moSwiftSimpleHole_c", R"(
        obj<moSwiftFXRef_c>*2 obj u16 obj*2
        [>12000 obj] [>13000 obj]
        a:u16 {a: obj<moSwiftFXRef_c>}
        ?a>-1(obj<moSwiftFXRef_c>) obj<moCalloutVarLength_c>*2
        [>12000 skip4])",
     Create<moSwiftX_c>},
    {"moSwiftSlot_c", R"(
        obj<moSwiftFXRef_c> obj obj<moSwiftFXRef_c>*4 skip144 obj<moCalloutVarLength_c>*2
        [>4700 skip4])",
     Create<moSwiftX_c>},
    {"moSwiftWidth_c", "u16 obj<moSwiftFPlaneRef_c>*2 skip146", Create<moSwiftX_c>},
    {"moSwiftFXRef_c", ""},
    {"moSwiftFConeRef_c", "", Create<SchemeItem>, 0, "moSwiftFXRef_c"},
    {"moSwiftFCylinderRef_c", "", Create<SchemeItem>, 0, "moSwiftFXRef_c"},
    {"moSwiftFPlaneRef_c", "", Create<SchemeItem>, 0, "moSwiftFXRef_c"},
    {"moSwiftFSphereRef_c", "", Create<SchemeItem>, 0, "moSwiftFXRef_c"},
    {"moSwiftFSurfaceRef_c", "", Create<SchemeItem>, 0, "moSwiftFXRef_c"},
    {"moSwiftFTorusRef_c", "", Create<SchemeItem>, 0, "moSwiftFXRef_c"},
    {"moSwiftFR_c", "", Create<SchemeItem>},
    {"moSwiftXGeom_c", ""},
    {"moSwiftConeGeom_c", "skip108", Create<moSwiftXGeom_c>},
    {"moSwiftCylinderGeom_c", "skip108", Create<moSwiftXGeom_c>},
    {"moSwiftPlaneGeom_c", "{u32: skip24} skip56", Create<moSwiftXGeom_c>},
    {"moSwiftSphereGeom_c", "skip36", Create<moSwiftXGeom_c>},
    {"moSwiftSurfaceGeom_c", "skip24", Create<moSwiftXGeom_c>},
    {"moSwiftTorusGeom_c", "skip92", Create<moSwiftXGeom_c>},
    {"moSwiftDatum_c", "schemetolerance obj<moSwiftFeatureRef_c> str [>12000 skip2]"},
    {"moSwiftSizeTol_c", R"(
        schemetolerance obj<moSwiftFeatureRef_c> u32*2 str
        [>9000 str] skip32
        [>4100 u32])",
     nullptr, 0, "su_CObList"},
    {"moSwiftLocationTol_c", "schemetolerance schemelocation"},
    {"moSwiftCompositeLocationTol_c", "schemetolerance schemelocation u32 str skip20 obj u32*2"},
    {"moSwiftGtol_c", "", Create<moSwiftGtolX>},
    {"moSwiftGtolX", ""},
    {"moSwiftGtolWithDatums_c", R"(
        {6: {u16: str}} u16
        {u16: u32}
        [>8000 u32] [>12000 skip8]
        [>14000 valuedtext skip12 str valuedtext [>15000 valuedtext*3] datumtexts])",
     Create<moSwiftGtolX>},
    {"moSwiftFeatureRef_c", "u32", Create<moSwiftXRef_c>},
    {"moSwiftFeatEntRef_c", "u32 obj u16*2 [>13000 u16]", Create<moSwiftXRef_c>},
    {"moRefSwiftCallout_c", "u32 [>12000 skip2]", Create<moRefDimXE_c>, 1},
    {"moRefSwiftDim1E_c", "u32 [>12000 skip2]", Create<moRefDimXE_c>, 1},
    {"moRefSwiftDim_c", "skip88 [>=4400 u32] [>14000 u16]", Create<moRefDimXE_c>, 2},
    {"moSwiftDispAnchor_c", "skip103 obj<moSwiftFeatEntRef_c>"},
    {"moCalloutVarLength_c", "skip8", Create<moCalloutVariable>, CalloutVariable::Length},
    {"moCalloutVarAngle_c", "[>14000 u32]", Create<moCalloutVariable>, CalloutVariable::Angle},
    {"moCalloutVarString_c", "", Create<moCalloutVariable>, CalloutVariable::String},

    // No document has shown these yet: look here first for a wrong width.
    {"moSwiftBoss_c", "obj<moSwiftFCylinderRef_c> obj<moCalloutVarLength_c>*2 [>4100 u32]",
     Create<moSwiftX_c>},
    {"moSwiftChamfer_c", R"(
        {u16: obj<moSwiftFXRef_c>} skip36 obj<moCompFeature_c> obj<moCalloutVarLength_c>*2
        obj<moCalloutVarAngle_c> skip26 [>4100 skip4])",
     Create<moSwiftX_c>},
    {"moSwiftCompoundHole_c", R"(
        obj<moSwiftFXRef_c> obj*2 skip4 obj*3 a:u16
        {a: obj<moSwiftFXRef_c>}
        ?a>-1(obj<moSwiftFXRef_c>)
        {u16: obj} skip4)",
     Create<moSwiftX_c>},
    {"moSwiftCone_c", "obj<moSwiftFConeRef_c>", Create<moSwiftX_c>},
    {"moSwiftNotch_c", "obj*2 obj<moSwiftFPlaneRef_c>*3 obj skip148", Create<moSwiftX_c>},
    {"moSwiftPocket_c", "arr*2 obj<moSwiftFPlaneRef_c>*2 skip116", Create<moSwiftX_c>, moSwiftX_c::Pocket},
    {"moSwiftRefCircle_c", "skip50 obj skip8 obj", Create<moSwiftX_c>},
    {"moSwiftRefLine_c", "obj*2 skip48 [>9000 obj skip4]", Create<moSwiftX_c>},
    {"moSwiftRefPlane_c", "obj<moSwiftFXRef_c>*2 [>9000 obj]", Create<moSwiftX_c>},
    {"moSwiftRefPoint_c", "skip54 obj", Create<moSwiftX_c>},
    {"moSwiftSphere_c", "obj<moSwiftFSphereRef_c>", Create<moSwiftX_c>},
    {"moSwiftSurface_c", "obj<moSwiftFSurfaceRef_c>", Create<moSwiftX_c>},
    {"moSwiftTorus_c", "obj<moSwiftFTorusRef_c>", Create<moSwiftX_c>},
    {"moSwiftPartFeature_c", "schemetolerance str*2 u32"},
    {"moSwiftGtolComposite_c", R"(
        {6: {u16: str}} skip8
        [>12000 skip12] [>14000 skip4]
        str u32 [>14000 skip8] str u32
        [>14000 skip4] str
        [>15000 valuedtext*3]
        [>14000 datumtexts {3: skip4 str}]
        {6: {u16: str}} skip20 str
        [>14000 skip88 [>15000 skip12] str skip4 valuedtext*2
          [>15000 valuedtext*3] datumtexts skip4])",
     Create<moSwiftGtolX>},
};
// The rows are constexpr and so complete before this constructor runs, whatever the order in which
// files are initialised. A further class whose beginning one of the shared types already reads
// needs a row above and no type of its own. Its layout must then leave out that common beginning,
// or those bytes would be taken twice. The fifth value matters for the faces: cone, cylinder,
// plane, sphere, surface and torus name moSwiftFXRef_c there, the class that layouts such as that
// of moSwiftFillet_c ask for.
const RecordFamily kToleranceSchemeFamily(kToleranceSchemeRows);

}  // namespace
