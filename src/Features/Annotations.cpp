#include "archive/Archive.h"

namespace {

// Nothing behind it is wanted.
void ReadCabinet(su_CArchive& in) {
  in.Pass("feature [>3400 u32] featuretail arr skip16 arr");
  in.Stop();
}

constexpr RecordClass kRows[] = {
    {"utCharFormat_c", "str skip64"},
    {"moTextDataChar_c", "skip34 [>6000 u16] u16"},
    {"moTextDataCustomProperty_c", "skip38 [>6000 u16] str*2 obj skip4 str [>8000 str]"},
    {"moTextDataFont_c", "skip8 str*5 skip32 [>12000 skip4]"},
    {"moTextDataLineHead_c", R"(
        skip52 str [>4100 u32*3] skip16
        [>7000 skip20] [>8000 skip8] [>3100 u32] [>5000 skip8]
        obj u32 [>6000 skip8]
        [>7000 u32])"},
    {"moTextDataOldLinkToValue_c", "skip38 [>6000 u16] str*2 obj [>3100 obj skip8]"},
    {"moTextDataParagraph_c", "skip52 str [>3100 u32] [>4100 skip12] [>7000 skip28] [>8000 skip12]"},
    {"moTextDataStacked_c", R"(
        skip34 [>7000 skip2] skip8
        [>3100 u32] skip12 str*2 obj*2 skip12
        [>11000 skip12])"},
    {"moTextDataSymbol_c", "skip26 [>6000 u16] skip8 str*2 skip36 [>11000 skip20]"},
    {"moTextDataBorder_c", "skip36 [>6000 u16] skip26 str obj skip8 [>5000 skip8] [>7000 skip12]"},
    {"moTextDataInsertAnno_c", "skip36 str obj skip8"},
    {"moGenTextDataList_c", "obj<suObArray> [>6000 u32] skip32"},
    {"moGenericText_c", R"(
        str skip28 obj<utCharFormat_c> skip78 [>3400 skip20] obj<moGenTextDataList_c> u32 obj
        skip30 str u32 [>3100 u32]
        [>4100 u32*3] [>5000 u32*2] [>7000 skip20] [>8000 skip8])"},
    {"moGtolFrame_c", R"(
        obj<moGtolItemCharSym_c> obj<moGtolItemTol_c>*2 obj<moGtolItemDatum_c>*3
        [>3400 u32] [>4400 u32*2] [>6000 u32*2]
        [>13000 {u32: u32 str*2}])"},
    {"moGtolItemDatum_c", "datumitem"},
    {"moGtolItemCharSym_c", "str"},
    {"moGtolItemProjTol_c", "str u8"},
    {"moGtolItemSquare_c", "str u8"},
    {"moGtolItemUButton_c", "str u8"},
    {"moDetailFolder_c", R"(
        feature featuretail arr*7 [>3400 arr]
        [>=3800 skip12 {u16: obj} skip6] [<3800 skip22]
        placement [<=2200 skip7 [>1950 u32*2]]
        [>2200 skip9 arr u32*2] [>2500 arr u16 arr] [>3400 u16]
        [>3800 u16] [>4700 u32 u16] [>5000 u32] [>6000 u32])"},
    {"moNoteData_c", R"(
        annotation
        [<=2500
          [>1950 obj<moDimText_c>] str skip28 obj<utCharFormat_c> skip72
          [>2200 skip6]]
        [>2500 obj<moGenericText_c>])"},
    {"moBalloonNoteData_c", R"(
        annotation [<=2500 oldtext*2 u32*4]
        [>2500 obj<moGenericText_c> obj<moGenTextDataList_c> u32*4]
        [>4100 str*2])"},
    {"moDatumTag_c", "annotation skip34 [<=2500 str] [>2500 obj<moGenericText_c> [>3800 str*2 skip128]]"},
    {"moDatumTarget_c", R"(
        annotation u32 [<=2500 str*2 skip16 str*3]
        [>2500 obj<moGenericText_c>*2 skip16 obj<moGenericText_c>*3] skip36
        [>10000 skip24]
        [>12000 str skip8 ?u32=2({u32: obj})])"},
    {"moSFSymbol_c", R"(
        annotation u32*2 str*7 [>2200 str*3] u32
        [>1950 str] skip14
        [>1950 skip10 a:u32 ?a=1(obj<utCharFormat_c>)
          ?a<1(u16)
          ?a>1(u16) skip72
          [>2200 u32] [>2500 u32] [>2200 u16] [>3400 skip20]])"},
    {"moWeldSymbol_c", "weld u32 [>2200 skip6 [>3400 skip20 [>5000 weldtext*2]]]"},
    {"moCosmeticWeldBeadSymbol_c", "weld skip30 [>5000 weldtext*2] skip40"},
    {"moXWeldSymbol", ""},
    {"moStackedNoteData_c", "obj<moStackedNoteMasterData_c>"},
    {"moStackedNoteMasterData_c", "{u16: obj<moDisplayBalloonNote_c>} obj u16*3"},
    {"moAlignGroup_c", "feature arr skip4 a:u8 ?a>1({a: u8} back1) u16"},
    {"moAttachPointData_c", "skip66"},
    {"moDetailCabinet_c", "", Create<ReadBy<ReadCabinet>>},
    {"moGtolData_c", R"(
        annotation textstyle {u32: obj<moGtolFrame_c>} obj<moGtolItemProjTol_c> u16 u8*2 str*2
        [>3800 str]
        [>4400 [>5000 str] [>14000 skip1 str*2 u8] obj*2])"},
    {"moDisplayDatumTag_c", R"(
        annotationdisplay skip84 transform skip8
        [>2800 placement [<3101 u8] [>3100 u32] [=3800 u32]]
        [>3800 skip52 str obj<moFavoriteHandle_c>] [>4400 u8])"},
    {"moDisplayTarget_c", "annotationdisplay skip34 [>10000 skip4] [>3800 str obj<moFavoriteHandle_c>]"},
    {"moDisplayGtol_c", R"(
        annotationdisplay [>13000 skip4] skip38
        {u32: skip48} skip56
        [>2500 skip6]
        [>2800 transform skip24]
        [>2200 str obj<moFavoriteHandle_c>] [>3400 skip8]
        [>3800 skip20] [>4100 skip5]
        [>4400 [>14000 skip8] u32] [>10000 u32*2]
        [>14000 {u32: skip28} skip8])"},
    {"moDisplayNote_c", R"(
        annotationdisplay skip46 obj<suHyperlink_c> str*3
        [<2500 ?u32(obj<su_CMapStringToString>)]
        [>=2500 obj<su_CMapStringToString>] u16
        [>7000 u32*2]
        [>2200 u32 [>3400 u16] [>4100 skip8] str obj<moFavoriteHandle_c>]
        [>2500 u16] [>4100 skip10]
        [>5000 skip8 [>6000 [<=10000 u32]] [=8000 skip40]]
        [>=8000 skip12] [>11000 u32] [>12000 skip8])"},
    {"moDisplayBalloonNote_c", R"(
        annotationdisplay skip46 obj<suHyperlink_c> str*3 obj obj<moStackedNoteData_c>
        [>7000 u32*2] [>3400 u16]
        [>2200 u32 [>4100 skip8] str] obj
        [>2500 u16] [>2800 u32*6]
        [>3800
          [>4100 skip10]
          [>5000 u32*2 [>6000 [<=10000 u32]] [=8000 skip40]]
          [>=8000 skip12] [>11000 u32] [>12000 skip8]
          str obj]
        [>4100 u32*5 str u32*6 str] [>6000 skip12] [>8000 skip10])"},
    {"moDisplaySFSymbol_c", R"(
        annotationdisplay u16 ?u32(skip24) skip8
        ?u32(skip72)
        [>2200 [>4100 skip25] str obj<moFavoriteHandle_c>])"},
    {"moDisplayWeld_c", "annotationdisplay skip32 [>2200 [>4400 u32] str obj<moFavoriteHandle_c>]"},
    {"moDatumFeatureFavorite_c", "style str u32"},
    {"moDatumTargetFavorite_c", "style str u32"},
    {"moGTolFavorite_c", "style str u32"},
    {"moSFFavorite_c", "style str u32"},
    {"moWeldFavorite_c", "style str u32"},
    {"moNoteFavorite_c", "style str u32 [>10000 u32]"},
    {"moDimFavorite_c", R"(
        style str skip28 obj skip102 str u32 str*4 skip12 obj skip58 obj
        [>6000 str skip12])"},
    {"moXDispData_c", ""},
    {"moGtolItemTol_c", R"(
        [>13000 a:u32
          ?a(
            {u32: u32 [>14000 u32] skip8 str} skip44
            {u32: skip16} skip28
            [>15000 skip12])
          !a(u8 str*2 skip12 obj<moGtolItemProjTol_c> obj*2)]
        [<=13000 u8 str*2 [>6000 skip12 obj<moGtolItemProjTol_c> obj*2]])"},
};

}  // namespace

constinit const std::span<const RecordClass> kAnnotationsClasses = kRows;
