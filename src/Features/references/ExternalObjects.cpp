#include "Features/references/ExternalObjects.h"

#include "Features/references/ComponentEntities.h"
#include "Features/references/References.h"

void moExtFeature_c::Serialize(su_CArchive& in) {
  const moCStringHandle_c* handle = nullptr;
  if (in.Version() <= 3800) {
    in.Pass("obj<moExtObject_c>");
    id = in.Read<std::uint32_t>();
    if (in.Version() <= 2500) {
      name = in.ReadCString();
      return in.Pass("obj");
    }
    handle = in.ReadObject<moCStringHandle_c>("moCStringHandle_c");
    in.Pass("obj*2");
  } else {
    in.Pass("obj*2 u16 u8 u32 str [>8000 str] [>9000 str] [>12000 str] [>13000 str] u32 u8");
    id = in.Read<std::uint32_t>();
    handle = in.ReadObject<moCStringHandle_c>("moCStringHandle_c");
    in.Pass("obj [=4100 obj] [>4400 u32]");
  }
  if (handle) name = handle->text;
}

void moExtFeatureList_c::Serialize(su_CArchive& in) {
  const std::int32_t count = in.Version() < 4100 ? in.Read<std::int16_t>() : in.Read<std::int32_t>();
  in.Times(count, [&] { features.push_back(in.ReadObject<moExtFeature_c>("moExtFeature_c")); });
}

void moReferenceChain_c::Serialize(su_CArchive& in) {
  in.Skip(2);
  list = in.ReadObject<moExtFeatureList_c>("moExtFeatureList_c");
  in.Pass("[>1950 u32] [>2200 str u32]");
}

void moContextChainComponent_c::Serialize(su_CArchive& in) {
  in.Skip(2);
  chain = in.ReadObject<moReferenceChain_c>("moReferenceChain_c");
  in.Pass("u32 obj u32");
}

namespace {

constexpr RecordClass kExternalObjectsRows[] = {
    {"moCStringHandle_c", "", Create<moCStringHandle_c>},
    {"moReferenceChain_c", "", Create<moReferenceChain_c>},
    {"moContextChainComponent_c", "", Create<moContextChainComponent_c>},
    {"moExtFeature_c", "", Create<moExtFeature_c>},
    {"moExtFeatureList_c", "", Create<moExtFeatureList_c>},
    {"moExtFeatPatData_c", "str u32 obj*2"},
    {"moExtDimension_c", "externalfeature u32 str u32"},
    {"moGFR_c", "externalfeature"},
    {"moChainComponent_c", "", Create<moChainComponent_c>},
    {"moExtObject_c", R"(
        [>=4100 obj<moCStringHandle_c>*2 skip7 [>8000 str]
          [>9000 str] [>12000 str] [>13000 u8]
          u8 u32]
        [<4100 obj<moObjFileDef_c> u32 u16] u32*2
        [>2200 u32 str u32] [>2500 u32] [>3400 u32])"},
    {"moFR_c", "", Create<moFR_c>},
    {"moObjFileDef_c", R"(
        [<=2500 str u32 str [>1950 u32]]
        [>2500 obj<moCStringHandle_c> u32 obj<moCStringHandle_c> u32])"},
    {"moLogs_c", "arr u32 str"},
    {"moStamp_c", "u16 u32*2 str"},
    {"moExtObjectList_c", "arr"},
    {"moHeader_c", R"(
        [>14000 u32] obj<su_CStringArray>*2 obj<suObList> u32*2 obj<moExtObjectList_c> u32
        obj<moExtObject_c> u32)"},
    {"moContextUnitComponent_c", "u16 obj u32 str u32"},
    {"moSmartFastenerData_c", "str [>3400 {u32: obj} u32] [>3800 u32] str*4 u32 obj"},
    {"moSmartFastenerDimensionsData_c", "skip8"},
    {"moSmartDiameterRelation_c", "obj skip8 obj"},
    {"moToolboxPartSpecArray_c", "arr str*8 [>4100 u16*2] [>4700 str u32]"},
    {"moToolboxPartSpec_c", "u32 str*2 skip16"},
    {"moReference_c", "componentreference"},
    {"moReferenceInternal_c", "componentreference"},
    {"moSplitReference_c", "componentreference [>3800 u16*2 [>7000 u16]]"},
    {"moXReference_c", ""},
};
const RecordFamily kExternalObjectsFamily(kExternalObjectsRows);

}  // namespace
