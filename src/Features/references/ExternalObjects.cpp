#include "Features/references/ExternalObjects.h"

#include "Features/references/ComponentEntities.h"
#include "Features/references/References.h"
#include "archive/LayoutText.h"

namespace {

// Records of features share texts with the header, which may lie in another stream.
std::u16string ReadText(su_CArchive& in) {
  constexpr std::string_view kClass = "moCStringHandle_c";
  if (in.ClassOf(PeekStoredTag(in)) != kClass) {
    in.Pass("obj<moCStringHandle_c>");
    return {};
  }
  const auto* handle = in.ReadObject<moCStringHandle_c>(kClass);
  return handle ? handle->text : u"";
}

// The document that a reference means, in versions before 4100.
class moObjFileDef_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override {
    const bool hasHandles = in.Version() > 2500;
    name = hasHandles ? ReadText(in) : in.ReadCString();
    in.Read(&created);
    path = hasHandles ? ReadText(in) : in.ReadCString();
    if (in.Version() > 1950) in.Read(&modified);
  }

  std::u16string name, path;
  std::uint32_t created = 0, modified = 0;
};

}  // namespace

void moExtObject_c::Serialize(su_CArchive& in) {
  object.index = static_cast<std::uint32_t>(in.Names().Next() - 1);
  const std::int32_t version = in.Version();
  if (version >= 4100) {
    object.path = ReadText(in);
    object.name = ReadText(in);
    in.Read(&object.type);
    object.isVirtual = in.Read<std::uint8_t>() != 0;
    in.Read(&object.created);
    in.Pass("[>8000 str]");
    if (version > 9000) object.importedPath = in.ReadCString();
    in.Pass("[>12000 str] [>13000 u8] u8");
    in.Read(&object.modified);
  } else {
    if (const auto* file = in.ReadObject<moObjFileDef_c>()) {
      object.path = file->path;
      object.name = file->name;
      object.created = file->created;
      object.modified = file->modified;
    }
    in.Skip(4);
    in.Read(&object.type);
  }
  in.Read(&object.componentUses);
  in.Read(&object.featureUses);
  if (version > 2200) {
    in.Pass("u32 str");
    in.Read(&object.configurationId);
  }
  if (version > 2500) in.Read(&object.status);
  if (version > 3400) {
    const auto flags = in.Read<std::uint32_t>();
    if (version < 4100) object.isVirtual = flags & 0xFF;
  }
}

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
    {"moExtObject_c", "", Create<moExtObject_c>},
    {"moFR_c", "", Create<moFR_c>},
    {"moObjFileDef_c", "", Create<moObjFileDef_c>},
    {"moContextUnitComponent_c", "u16 obj u32 str u32"},
    {"moToolboxPartSpecArray_c", "arr str*8 [>4100 u16*2] [>4700 str u32]"},
    {"moToolboxPartSpec_c", "u32 str*2 skip16"},
    {"moReference_c", "componentreference"},
    {"moReferenceInternal_c", "componentreference"},
    {"moXReference_c", ""},

    // No document has shown these yet: look here first for a wrong width.
    {"moSmartFastenerData_c", "str [>3400 {u32: obj} u32] [>3800 u32] str*4 u32 obj"},
    {"moSmartFastenerDimensionsData_c", "skip8"},
    {"moSmartDiameterRelation_c", "obj skip8 obj"},
    {"moSplitReference_c", "componentreference [>3800 u16*2 [>7000 u16]]"},
};
const RecordFamily kExternalObjectsFamily(kExternalObjectsRows);

}  // namespace
