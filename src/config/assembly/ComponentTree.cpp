#include "config/assembly/ComponentTree.h"

#include <algorithm>

#include "archive/Names.h"
#include "archive/formats/Xml.h"
#include "config/Header.h"
#include "platform/Text.h"

namespace {

std::int32_t Integer(XmlElement element, std::string_view attribute) {
  const std::u16string text = element.Attribute(attribute);
  return text.empty() ? -1 : ParseInt(text);
}

template <std::size_t kCount>
std::array<double, kCount> Numbers(XmlElement element, std::string_view attribute) {
  std::array<double, kCount> numbers{};
  const std::u16string text = element.Attribute(attribute);
  const std::vector<std::u16string_view> pieces = Split(text, u' ');
  for (std::size_t i = 0; i < std::min(kCount, pieces.size()); ++i) numbers[i] = ParseDouble(pieces[i]);
  return numbers;
}

ComponentInstanceRecord ReadInstance(XmlElement element) {
  ComponentInstanceRecord instance;
  instance.name = CutName(element.Attribute("swName"));
  instance.fullName = instance.name + u'-' + ToWide(Integer(element, "swReferenceNumber"));
  instance.componentId = Integer(element, "swID");
  instance.modelRef = Integer(element, "swModelRef");
  instance.configurationId = Integer(element, "swConfigurationId");
  instance.transform = Numbers<16>(element, "swTransform");
  instance.isSuppressed = element.Attribute("swSuppressed") != u"NO";
  instance.isHidden = element.Attribute("swHidden") != u"NO";
  instance.isExcludedFromBom = element.Attribute("swExcludeFromBOM") == u"YES";
  instance.zone = element.Attribute("swZone") == u"YES";
  instance.isVirtual = element.Attribute("swIsVirtualComponent") == u"YES";
  return instance;
}

// Three colours, of which the first counts, and how it is lit.
ComponentPropertyRecord ReadProperty(XmlElement element) {
  const auto numbers = Numbers<9>(element, "swColor");
  auto look = std::make_shared<VisualProperties>();
  look->colour = static_cast<std::uint32_t>(ParseInt(element.Attribute("swColor")));
  std::copy(numbers.begin() + 3, numbers.end(), look->lighting.begin());
  return {PathOfFullName(element.Attribute("swReference")), std::move(look)};
}

// "( 1,0,101 )( -1,-1,-1 )"
std::vector<BodyPosition> ReadPositions(std::u16string_view text) {
  std::vector<BodyPosition> positions;
  for (const std::u16string_view group : Split(text, u')')) {
    if (!Contains(group, u"(")) continue;
    std::vector<std::u16string_view> numbers = Split(group.substr(group.find(u'(') + 1), u',');
    numbers.resize(3, u"-1");
    positions.push_back({ParseInt(numbers[0]), ParseInt(numbers[1]), ParseInt(numbers[2])});
  }
  return positions;
}

// "[atoms][][replaced][removed]"; false without all four.
bool ReadUserComponent(XmlElement element, std::vector<AttachmentRecord>& attachments) {
  const std::u16string value = element.Attribute("swValue");
  const std::vector<std::u16string_view> groups = Split(value, u']');
  if (groups.size() <= 4) return false;
  AttachmentRecord record;
  record.path.names = PathOfFullName(element.Attribute("swReference"));
  if (groups[0].size() > 1) {
    for (const auto id : Split(groups[0].substr(1), u',')) record.atomIds.push_back(ParseInt(id));
  }
  record.replaced = ReadPositions(groups[2]);
  record.removed = ReadPositions(groups[3]);
  if (!record.atomIds.empty() || !record.removed.empty()) attachments.push_back(std::move(record));
  return true;
}

bool ReadAssembly(XmlElement model, ComponentInstanceTree& tree) {
  tree.instances.reserve(std::ranges::distance(model.Children()));
  for (const XmlElement child : model.Children()) {
    if (child.Name() == "swReference") tree.instances.push_back(ReadInstance(child));
    for (const XmlElement item : child.Children()) {
      if (item.Name() == "swProperty") tree.properties.push_back(ReadProperty(item));
      if (item.Name() == "swUserComponent" && !ReadUserComponent(item, tree.attachments)) return false;
    }
  }
  return true;
}

XmlElement FindChild(XmlElement list, std::string_view attribute, std::u16string_view value) {
  for (const XmlElement child : list.Children()) {
    if (!value.empty() && child.Attribute(attribute) == value) return child;
  }
  return {};
}

}  // namespace

std::optional<ComponentInstanceTree> ReadComponentXml(Bytes text, std::int32_t configId) {
  const XmlDocument document(text);
  std::array<XmlElement, 3> lists;
  for (std::size_t i = 0; const XmlElement child : document.Root().Children()) {
    if (i < lists.size()) lists[i++] = child;
  }
  const auto& [files, models, configurations] = lists;
  const XmlElement configuration = FindChild(configurations, "swID", ToWide(configId));
  const XmlElement assembly = FindChild(models, "id", configuration.Attribute("swModelRef"));
  ComponentInstanceTree tree;
  tree.isFromXml = true;
  if (!assembly || !ReadAssembly(assembly, tree)) return {};
  for (const XmlElement file : files.Children()) {
    tree.files.insert({Integer(file, "id"),
                       {file.Attribute("swDocType") == u"ASSEMBLY", CutName(file.Attribute("swPath")),
                        file.Attribute("swImportedPath")}});
  }
  for (const XmlElement model : models.Children()) {
    const auto stamp = static_cast<std::uint32_t>(Integer(model, "swLastModifiedStamp"));
    tree.models.insert({Integer(model, "id"),
                        {model.Attribute("swConfigurationName"), Integer(model, "swFileRef"), stamp, stamp}});
  }
  return tree;
}

ComponentInstanceTree MakeComponentTree(const std::vector<ComponentReference>& references,
                                        const DocumentHeader& header) {
  constexpr std::uint16_t kAssembly = 3;
  constexpr std::size_t kLongestName = 255;  // of a file: every instance has a copy
  ComponentInstanceTree tree;
  std::map<std::pair<std::int32_t, std::int32_t>, std::int32_t> modelKeys;  // by file and configuration
  for (const ComponentReference& reference : references) {
    const ExternalObject& document = header.references[reference.document];
    const auto fileKey = static_cast<std::int32_t>(reference.document);
    if (!tree.files.contains(fileKey)) {
      tree.files[fileKey] = {document.type == kAssembly, document.path, document.importedPath};
    }
    ComponentInstanceRecord& instance = tree.instances.emplace_back();
    instance.fullName = reference.name;
    instance.name = document.name.substr(0, kLongestName);
    instance.componentId = reference.id;
    instance.modelRef =
        modelKeys.try_emplace({fileKey, reference.configurationId}, modelKeys.size()).first->second;
    instance.configurationId = reference.configurationId;
    instance.transform = reference.transform;
    instance.isVirtual = document.isVirtual;
    tree.models.insert({instance.modelRef, {reference.configurationName, fileKey, reference.stamp}});
  }
  return tree;
}
