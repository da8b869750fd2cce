#include "host/sections/Configurations.h"

#include <algorithm>

#include "host/Ask.h"
#include "host/sections/Properties.h"

Json ReadConfigurations(const Document& document) {
  if (!document.manager) return nullptr;
  IConfigMgr& manager = *document.manager;
  Json configurations = Json::array();
  for (std::uint32_t i = 0; i < Ask(manager, &IConfigMgr::GetConfigurationCount); ++i) {
    Json& it = configurations.emplace_back();
    Add(it, "name", Get(manager, &IConfigMgr::GetConfigurationName, i));
    Add(it, "comment", Get(manager, &IConfigMgr::GetConfigurationComment, i));
    Add(it, "alternateName", Get(manager, &IConfigMgr::GetConfigurationAlternateName, i));
    Add(it, "description", Get(manager, &IConfigMgr::GetConfigurationDescription, i));
    Add(it, "type", Get(manager, &IConfigMgr::GetConfigurationType, i));
    Add(it, "flag", Get(manager, &IConfigMgr::GetConfigurationFlag, i));
    Add(it, "id", Get(manager, &IConfigMgr::GetConfigurationId, i));
    it["active"] = i == Ask(manager, &IConfigMgr::GetActiveConfigurationIndex);
    it["properties"] = ReadCustom(manager, i);
  }
  return configurations;
}

Lines TellConfigurations(const Json& configurations) {
  Lines lines;
  for (const Json& it : configurations) {
    std::string line = it.value("name", "");
    const std::string description = it.value("description", "");
    if (!description.empty()) line += ": " + description;
    if (it["active"] && configurations.size() > 1) line += " (active)";
    lines.push_back(std::move(line));
  }
  return lines;
}

Json ReadReferences(const Document& document) {
  std::uint32_t count = 0;
  WideChar** names = nullptr;
  if (Noted(reader.GetReferredDocumentNames(document.path.c_str(), &count, &names, false))) return nullptr;
  return names ? Take(names, count) : Json::array();
}

// The library tells every entry of the document's list, people want to know each document once.
Lines TellReferences(const Json& references) {
  Lines lines;
  for (const Json& it : references) {
    const auto name = it.is_string() ? it.get<std::string>() : std::string();
    if (!name.empty() && std::ranges::count(lines, name) == 0) lines.push_back(name);
  }
  return lines;
}
