/*
 * Connects the records of annotations to the classes that hold them: pieces of text, frames of
 * geometric tolerances, attachment points, contents, displays, folders and styles. A row can have
 * a layout text, a class to create, and a number that tells apart the kinds sharing that class.
 * Note and balloon data, for example, both become moXData_c, and their displays both become
 * moDisplayX_c with the same kind numbers, so contents and displays can be matched by kind. Rows
 * without a class are described by their layout alone. The family object at the end receives the
 * table at startup.
 */
#include "Features/annotations/Displays.h"
#include "Features/annotations/Texts.h"
#include "Features/tolerances/Frames.h"
#include "archive/LayoutText.h"

namespace {

// Some layouts need care. In moAlignGroup_c the count includes its own byte: for a = 3 three bytes
// are read and one is given back, so two are used, and for 0 or 1 none. In moDetailFolder_c the
// tests for 3800 and 2200 come in opposite pairs, so one side of each applies, and the u32*2
// nested in the older side is there only from 1951 to 2200. In moDimPoint_c the value a is read in
// all versions but tested only above 3400. Keep the kind of a display row equal to that of its
// data row.
constexpr RecordClass kAnnotationsRows[] = {
    // The pieces of texts.
    {"utCharFormat_c", "", Create<utCharFormat_c>},
    {"moGenericText_c", "", Create<moGenericText_c>},
    {"moGenTextDataList_c", "", Create<moGenTextDataList_c>},
    {"moTextDataChar_c", "skip32 [>6000 u16]", Create<moTextData_c>, moTextData_c::Char},
    {"moTextDataStacked_c", "obj*2 skip12 [>11000 skip12]", Create<moTextData_c>, moTextData_c::Stacked},
    {"moTextDataSymbol_c", "skip36 [>11000 skip20]", Create<moTextData_c>, moTextData_c::Symbol},
    {"moTextDataOldLinkToValue_c", "obj [>3100 obj skip8]", Create<moTextData_c>, moTextData_c::Link},
    {"moTextDataCustomProperty_c", "obj skip4 str [>8000 str]", Create<moTextData_c>, moTextData_c::Link},
    {"moTextDataFont_c", "skip8 str*5 skip32 [>12000 skip4]"},
    {"moTextDataLineHead_c", R"(
        skip52 str [>4100 u32*3] skip16
        [>7000 skip20] [>8000 skip8] [>3100 u32] [>5000 skip8]
        obj u32 [>6000 skip8]
        [>7000 u32])"},
    {"moTextDataParagraph_c", "skip52 str [>3100 u32] [>4100 skip12] [>7000 skip28] [>8000 skip12]"},
    {"moTextDataBorder_c", "skip36 [>6000 u16] skip26 str obj skip8 [>5000 skip8] [>7000 skip12]"},
    {"moTextDataInsertAnno_c", "skip36 str obj skip8"},
    {"moXDispData_c", ""},

    // The frames of geometric tolerances.
    {"moGtolFrame_c", "", Create<moGtolFrame_c>},
    {"moGtolItemCharSym_c", "", Create<moGtolItemText_c>},
    {"moGtolItemProjTol_c", "", Create<moGtolItemText_c>},
    {"moGtolItemTol_c", "", Create<moGtolItemTol_c>},
    {"moGtolItemDatum_c", "", Create<moGtolItemDatum_c>},

    // Where annotations touch the model.
    {"moAbsolutePoint_c", "", Create<moXpoint_c>},
    {"moGtolPoint_c", "u16 u8", Create<moXpoint_c>},
    {"moCosmeticWeldBeadAttachPoint_c", "obj skip8", Create<moXpoint_c>},
    {"moCThreadParametricPoint_c", "skip16 obj u16 u32 [>3800 u32]", Create<moXpoint_c>},
    {"moDimPoint_c", "obj [<3800 obj*2 u32] u32*2 a:u32 [>3400 ?a(u32)] [>3800 u32*2] skip24",
     Create<moXpoint_c>},
    {"moSwiftAttachPoint_c", "obj*2", Create<moXpoint_c>},
    {"moPlanePoint_c", "", Create<moXpoint_c>, moXpoint_c::OnPlane},
    {"moParametricPoint_c", "[>2200 [<3800 u16]] [>3400 u16] [>3800 u32]", Create<moXpoint_c>,
     moXpoint_c::Parametric},
    {"moAttachPointData_c", "skip66"},

    // What they say.
    {"moCompGtol_c", "", Create<moCompAnnotX_c>},
    {"moCompNote_c", "", Create<moCompAnnotX_c>},
    {"moCompDetailItem_c", "", Create<moCompAnnotX_c>},
    {"moNoteData_c", "", Create<moXData_c>, moXData_c::Note},
    {"moBalloonNoteData_c", "", Create<moXData_c>, moXData_c::Balloon},
    {"moDatumTag_c", "", Create<moXData_c>, moXData_c::DatumTag},
    {"moDatumTarget_c", "", Create<moXData_c>, moXData_c::DatumTarget},
    {"moGtolData_c", "", Create<moXData_c>, moXData_c::Gtol},
    {"moSFSymbol_c", "", Create<moXData_c>, moXData_c::SFSymbol},
    {"moWeldSymbol_c", "[>5000 {2: str skip128}]", Create<moXData_c>, moXData_c::Weld},
    {"moCosmeticWeldBeadSymbol_c", "[>5000 {2: str skip128}] skip40", Create<moXData_c>, moXData_c::Weld},
    {"moXWeldSymbol", ""},
    {"moStackedNoteData_c", "", Create<moStackedNoteData_c>},
    {"moStackedNoteMasterData_c", "{u16: obj<moDisplayBalloonNote_c>} obj u16*3",
     Create<moStackedNoteMasterData_c>},

    // How they are shown.
    {"moDisplayNote_c", R"(
        u16 [>7000 u32*2]
        [>2200 u32 [>3400 u16] [>4100 skip8] favourite]
        [>2500 u16] noteend)",
     Create<moDisplayX_c>, moXData_c::Note},
    {"moDisplayBalloonNote_c", R"(
        [>7000 u32*2] [>3400 u16]
        [>2200 u32 [>4100 skip8] str] obj
        [>2500 u16] [>2800 u32*6] noteend
        [>3800 str obj] [>4100 u32*5 str u32*6 str] [>6000 skip12] [>8000 skip10])",
     Create<moDisplayX_c>, moXData_c::Balloon},
    {"moDisplayDatumTag_c", "[>3800 favourite] [>4400 u8]", Create<moDisplayX_c>, moXData_c::DatumTag},
    {"moDisplayGtol_c", "[>14000 {u32: skip28} skip8]", Create<moDisplayX_c>, moXData_c::Gtol},
    {"moDisplaySFSymbol_c", "skip8 ?u32(skip72) [>4100 skip25] [>2200 favourite]", Create<moDisplayX_c>,
     moXData_c::SFSymbol},
    {"moDisplayWeld_c", "[>4400 u32] [>2200 favourite]", Create<moDisplayX_c>, moXData_c::Weld},
    {"moAlignGroup_c", "feature featuretail arr skip4 a:u8 ?a>1({a: u8} back1) u16"},
    {"moDetailFolder_c", R"(
        [>=3800 skip12 {u16: obj} skip6] [<3800 skip22]
        placement [<=2200 skip7 [>1950 u32*2]]
        [>2200 skip9 arr u32*2] [>2500 arr u16 arr] [>3400 u16]
        [>3800 u16] [>4700 u32 u16] [>5000 u32] [>6000 u32])",
     Create<moDetailFolder_c>},
    {"moDetailCabinet_c", "", Create<moDetailCabinet_c>},

    // Styles that they can be made from.
    {"moDimFavorite_c", "str skip28 obj skip98 str u32 str*4 skip12 obj skip58 obj [>6000 str skip12]",
     Create<moFavorite_c>},

    // No document has shown these yet: look here first for a wrong width.
    {"moGtolItemSquare_c", "str u8"},
    {"moGtolItemUButton_c", "str u8"},
    {"moDatumTargetAttachPoint_c", "skip16 obj skip10", Create<moXpoint_c>},
    {"moDisplayTarget_c", "u16 [>10000 u32] [>3800 favourite]", Create<moDisplayX_c>, moXData_c::DatumTarget},
    {"moDatumFeatureFavorite_c", "str u32", Create<moFavorite_c>},
    {"moDatumTargetFavorite_c", "str u32", Create<moFavorite_c>},
    {"moGTolFavorite_c", "str u32", Create<moFavorite_c>},
    {"moSFFavorite_c", "str u32", Create<moFavorite_c>},
    {"moWeldFavorite_c", "str u32", Create<moFavorite_c>},
    {"moNoteFavorite_c", "str u32 [>10000 u32]", Create<moFavorite_c>},
};
// No other file can name this object, so its constructor is what makes the rows known. It keeps to
// the usual rule for globals: its order against those of other files isn't fixed, and nothing that
// runs before main should count on these rows. If this code goes into a static library, a linker
// may leave it out, as no symbol here is referred to from outside.
const RecordFamily kAnnotationsFamily(kAnnotationsRows);

}  // namespace
