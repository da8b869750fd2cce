#include "host/Sections.h"

#include <algorithm>

#include "host/Ask.h"
#include "host/sections/Annotations.h"
#include "host/sections/Appearance.h"
#include "host/sections/Bodies.h"
#include "host/sections/Components.h"
#include "host/sections/Details.h"
#include "host/sections/Drawings.h"
#include "host/sections/Mates.h"
#include "host/sections/Meshes.h"
#include "host/sections/Previews.h"
#include "host/sections/Properties.h"
#include "host/sections/Scene.h"
#include "host/sections/Sketches.h"
#include "host/sections/Triangles.h"

namespace {

using Lines = std::vector<std::string>;

Json ReadConfigurations(const Document& document) {
  if (!document.manager) return nullptr;
  IConfigMgr& manager = *document.manager;
  std::uint32_t count = 0;
  std::uint32_t active = 0;
  manager.GetConfigurationCount(&count);
  manager.GetActiveConfigurationIndex(&active);
  Json configurations = Json::array();
  for (std::uint32_t i = 0; i < count; ++i) {
    const auto ask = [&](auto operation) {
      return [&manager, operation, i](auto* value) { return (manager.*operation)(i, value); };
    };
    Json& it = configurations.emplace_back();
    Add(it, "name", Text(ask(&IConfigMgr::GetConfigurationName)));
    Add(it, "comment", Text(ask(&IConfigMgr::GetConfigurationComment)));
    Add(it, "alternateName", Text(ask(&IConfigMgr::GetConfigurationAlternateName)));
    Add(it, "description", Text(ask(&IConfigMgr::GetConfigurationDescription)));
    Add(it, "type", Number<std::uint32_t>(ask(&IConfigMgr::GetConfigurationType)));
    Add(it, "flag", Number<std::uint8_t>(ask(&IConfigMgr::GetConfigurationFlag)));
    Add(it, "id", Number<std::uint32_t>(ask(&IConfigMgr::GetConfigurationId)));
    it["active"] = i == active;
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
  return Texts([&](std::uint32_t* count, WideChar*** names) {
    return reader.GetReferredDocumentNames(document.path.c_str(), count, names, false);
  });
}

// The library tells every entry of the document's list, people want to know each document once.
Lines TellReferences(const Json& references) {
  Lines lines;
  for (const Json& it : references) {
    const auto name = it.is_string() ? it.get<std::string>() : std::string();
    if (!name.empty() && std::find(lines.begin(), lines.end(), name) == lines.end()) lines.push_back(name);
  }
  return lines;
}

}  // namespace

const std::vector<Section> kSections = {
    {"summary", ReadSummary, TellSummary},
    {"created", ReadCreated, TellTime},
    {"modified", ReadModified, TellTime},
    {"custom", ReadCustom, TellCustom},
    {"configurations", ReadConfigurations, TellConfigurations},
    {"references", ReadReferences, TellReferences},
    {"units", ReadUnits, TellUnits},
    {"history", ReadHistory, TellHistory},
    {"preview", ReadPreview, TellPreview},
    {"planes", ReadPlanes, TellNames},
    {"axes", ReadAxes, TellNames},
    {"points", ReadPoints, TellNames},
    {"coordinateSystems", ReadCoordinateSystems, TellNames},
    {"views", ReadViews, TellNames},
    {"sectionViews", ReadSectionViews, TellNames},
    {"cameras", ReadCameras, TellCameras},
    {"lights", ReadLights, TellNames},
    {"draftingStandard", ReadDraftingStandard, TellDraftingStandard},
    {"annotations", ReadAnnotations, TellAnnotations},
    {"annotationViews", ReadAnnotationViews, TellNames},
    {"selectionSets", ReadSelectionSets, TellNames},
    {"mates", ReadMates, TellNames},
    {"sketches", ReadSketches, TellNames},
    {"holes", ReadHoles, TellNames},
    {"patterns", ReadPatterns, TellNames},
    {"mirrors", ReadMirrors, TellNames},
    {"bodies", ReadBodies, TellBodies},
    {"facetedBodies", ReadFacetedBodies, TellMeshes},
    {"meshes", ReadMeshes, TellMeshes},
    {"pointClouds", ReadPointClouds, TellMeshes},
    {"meshEntities", ReadMeshEntities, TellMeshes},
    {"components", ReadComponents, TellComponents},
    {"missing", ReadMissing, TellMissing},
    {"partition", ReadPartition, TellPartition},
    {"box", ReadBox, TellBox},
    {"mass", ReadMass, TellMass},
    {"material", ReadMaterial, TellMaterial},
    {"density", ReadDensity, TellDensity},
    {"colour", ReadColour, TellColour},
    {"displayStates", ReadDisplayStates, TellNames},
    {"sheets", ReadSheets, TellSheets},
    {"models", ReadViewModels, TellViewModels},
    {"layers", ReadLayers, TellLayers},
    {"faces", ReadFaceCount, TellCount},
    {"triangles", ReadTriangleCount, TellCount},
    {"tessellations", ReadTessellations, TellTessellations},
};
