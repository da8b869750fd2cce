#pragma once

#include <map>
#include <memory>

#include "api/Documents.h"
#include "objects/Host.h"

class CMgrHdr;
class CSolidWorksDoc;
struct Configuration;
enum class PreviewFormat;

// An open part or assembly with its configurations. Their model documents are made when they are asked for.
class CConfigMgr final : public IConfigMgr, private HostObject {
 public:
  explicit CConfigMgr(std::shared_ptr<CSolidWorksDoc> root);

  CSolidWorksDoc& Root() const { return *root_; }

  READER_RES GetConfigurationCount(std::uint32_t* count) override;
  READER_RES GetConfigurationName(std::uint32_t index, WideChar** name) override;
  READER_RES GetConfigurationComment(std::uint32_t index, WideChar** comment) override;
  READER_RES GetConfigurationAlternateName(std::uint32_t index, WideChar** name) override;
  READER_RES GetConfigurationType(std::uint32_t index, std::uint32_t* type) override;
  READER_RES GetConfigurationFlag(std::uint32_t index, std::uint8_t* flag) override;
  READER_RES GetConfigurationDescription(std::uint32_t index, WideChar** description) override;
  READER_RES GetConfigurationId(std::uint32_t index, std::uint32_t* id) override;
  READER_RES GetActiveConfigurationIndex(std::uint32_t* index) override;
  READER_RES GetConfigurationPreview(std::uint32_t index, std::int32_t* size, std::uint8_t** bitmap) override;
  READER_RES GetConfigurationPreviewPNG(std::uint32_t index, std::int32_t* size, std::uint8_t** png) override;
  READER_RES GetCustomPropertyCount(std::int32_t configuration, std::uint32_t* count) override;
  READER_RES GetCustomProperty(std::uint32_t configuration, std::int32_t index,
                               ICustomProp** property) override;
  READER_RES GetModelDocument(std::uint32_t index, IModelDoc** document) override;

 private:
  // What `use` makes of the configuration.
  template <class Use>
  READER_RES Of(std::uint32_t index, Use use) const;
  READER_RES GetPreview(std::uint32_t index, PreviewFormat format, std::int32_t* size,
                        std::uint8_t** image) const;
  READER_RES MakeDocument(const Configuration& configuration, std::shared_ptr<IModelDoc>& document);

  std::shared_ptr<CSolidWorksDoc> root_;
  const CMgrHdr& configurations_;
  std::map<std::uint32_t, std::shared_ptr<IModelDoc>> documents_;
};
