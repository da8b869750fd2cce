#include "library/ConfigMgr.h"

#include "assembly/AssemblyDoc.h"
#include "config/CMgrHdr.h"
#include "objects/properties/Property.h"
#include "part/PartDoc.h"
#include "streams/Preview.h"

CConfigMgr::CConfigMgr(std::shared_ptr<CSolidWorksDoc> root)
    : HostObject(root->GetSession().lock), root_(std::move(root)), configurations_(root_->Get<CMgrHdr>()) {}

template <class Use>
READER_RES CConfigMgr::Of(std::uint32_t index, Use use) const {
  return Guarded([&] { return At(configurations_.All(), index, use, READER_RES_FAILED); });
}

READER_RES CConfigMgr::GetConfigurationCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, configurations_.All().size()); });
}

READER_RES CConfigMgr::GetConfigurationName(std::uint32_t index, WideChar** name) {
  return Of(index, [&](const Configuration& it) { return HandOut(name, it.name); });
}

READER_RES CConfigMgr::GetConfigurationComment(std::uint32_t index, WideChar** comment) {
  return Of(index, [&](const Configuration& it) {
    return it.comment ? HandOut(comment, *it.comment) : READER_RES_FAILED;
  });
}

READER_RES CConfigMgr::GetConfigurationAlternateName(std::uint32_t index, WideChar** name) {
  if (root_->Version() < 2800) return READER_RES_NOT_AVAILABLE;
  return Of(index, [&](const Configuration& it) {
    return it.alternateName ? HandOut(name, *it.alternateName) : READER_RES_FAILED;
  });
}

READER_RES CConfigMgr::GetConfigurationType(std::uint32_t index, std::uint32_t* type) {
  return Of(index,
            [&](const Configuration& it) { return it.type ? HandOut(type, *it.type) : READER_RES_FAILED; });
}

READER_RES CConfigMgr::GetConfigurationFlag(std::uint32_t index, std::uint8_t* flag) {
  if (root_->Version() < 4100) return READER_RES_NOT_AVAILABLE;
  return Of(index, [&](const Configuration& it) { return HandOut(flag, it.flag); });
}

READER_RES CConfigMgr::GetConfigurationDescription(std::uint32_t index, WideChar** description) {
  return Of(index, [&](const Configuration& it) {
    return it.description.empty() ? READER_RES_NOT_LOADED : HandOut(description, it.description);
  });
}

READER_RES CConfigMgr::GetConfigurationId(std::uint32_t index, std::uint32_t* id) {
  return Guarded([&] {
    const auto& all = configurations_.All();
    return index < all.size() ? HandOut(id, all[index].id) : READER_RES_CONFIG_OUT_OF_RANGE;
  });
}

READER_RES CConfigMgr::GetActiveConfigurationIndex(std::uint32_t* index) {
  return Guarded([&] { return HandOut(index, configurations_.ActiveIndex()); });
}

// The active configuration is the one that the document shows of itself.
READER_RES CConfigMgr::GetPreview(std::uint32_t index, PreviewFormat format, std::int32_t* size,
                                  std::uint8_t** image) const {
  return Of(index, [&](const Configuration& it) {
    const auto id =
        index == configurations_.ActiveIndex() ? std::nullopt : std::optional<std::int32_t>(it.id);
    const std::optional<Buffer> preview = ReadPreview(root_->Streams(), format, id);
    return preview ? HandOut(size, image, *preview) : READER_RES_FAILED;
  });
}

READER_RES CConfigMgr::GetConfigurationPreview(std::uint32_t index, std::int32_t* size,
                                               std::uint8_t** bitmap) {
  return GetPreview(index, PreviewFormat::Bitmap, size, bitmap);
}

READER_RES CConfigMgr::GetConfigurationPreviewPNG(std::uint32_t index, std::int32_t* size,
                                                  std::uint8_t** png) {
  return GetPreview(index, PreviewFormat::Png, size, png);
}

READER_RES CConfigMgr::GetCustomPropertyCount(std::int32_t configuration, std::uint32_t* count) {
  return Of(configuration, [&](const Configuration& it) {
    return root_->Get<PropertiesFrom<ReadConfigProperties>>(it.id).GetCount(count);
  });
}

READER_RES CConfigMgr::GetCustomProperty(std::uint32_t configuration, std::int32_t index,
                                         ICustomProp** property) {
  return Of(configuration, [&](const Configuration& it) {
    return root_->Get<PropertiesFrom<ReadConfigProperties>>(it.id).Get(index, property);
  });
}

READER_RES CConfigMgr::GetModelDocument(std::uint32_t index, IModelDoc** document) {
  return Guarded([&] {
    return At(configurations_.All(), index, [&](const Configuration& configuration) {
      std::shared_ptr<IModelDoc>& kept = documents_[index];
      const READER_RES result = kept ? READER_RES_OK : MakeDocument(configuration, kept);
      if (kept && HandOut(document, kept.get()) != READER_RES_OK) return READER_RES_FAILED;
      return result;
    });
  });
}

READER_RES CConfigMgr::MakeDocument(const Configuration& configuration,
                                    std::shared_ptr<IModelDoc>& document) {
  const auto id = static_cast<std::int32_t>(configuration.id);
  const std::int32_t version = root_->Version();
  const bool isAssembly = root_->Info().type == DocumentType::Assembly;
  std::vector<RelocatedReference> relocated;
  if (isAssembly || version >= 3101) {
    if (!root_->Get<CHeader>().Record().references.empty() && !FindModelHeader(*root_, id)) {
      return READER_RES_FAILED;
    }
    relocated = FindRelocatedReferences(*root_, id);
  }
  if (!isAssembly) {
    document = std::make_shared<CPartDoc>(root_, this, &configuration, std::move(relocated));
    return READER_RES_OK;
  }
  auto assembly = std::make_shared<CAssemblyDoc>(root_, this, &configuration, std::move(relocated));
  document = assembly;
  return assembly->IsReduced() ? READER_RES_NO_MODEL : READER_RES_OK;
}
