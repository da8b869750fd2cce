#include "streams/looks/MaterialTree.h"

#include <algorithm>
#include <utility>

#include "archive/Names.h"
#include "archive/formats/Xml.h"
#include "document/SolidWorksDoc.h"
#include "platform/Text.h"

namespace {

// Hosts know them by their places.
constexpr std::string_view kKeywords[] = {
    "EX",          "EY",          "EZ",          "NUXY",        "NUYZ",        "NUXZ",        "GXZ",
    "GYZ",         "GXY",         "ALPX",        "ALPY",        "ALPZ",        "DENS",        "KX",
    "KY",          "KZ",          "C",           "SIGXT",       "SIGYT",       "SIGXC",       "SIGYC",
    "SIGYLD",      "SIGXY",       "MC11",        "MC12",        "MC13",        "MC14",        "MC15",
    "MC16",        "MC22",        "MC23",        "MC24",        "MC25",        "MC26",        "MC33",
    "MC34",        "MC35",        "MC36",        "MC44",        "MC45",        "MC46",        "MC55",
    "MC56",        "MC66",        "ETAN",        "COHESN",      "FRCANG",      "MOONEY_A",    "MOONEY_B",
    "MOONEY_C",    "MOONEY_D",    "MOONEY_E",    "MOONEY_F",    "ALPH1",       "ALPH2",       "ALPH3",
    "ALPH4",       "MU1",         "MU2",         "MU3",         "MU4",         "G1",          "G2",
    "G3",          "G4",          "G5",          "G6",          "G7",          "G8",          "TAUG1",
    "TAUG2",       "TAUG3",       "TAUG4",       "TAUG5",       "TAUG6",       "TAUG7",       "TAUG8",
    "K1",          "K2",          "K3",          "K4",          "K5",          "K6",          "K7",
    "K8",          "TAUK1",       "TAUK2",       "TAUK3",       "TAUK4",       "TAUK5",       "TAUK6",
    "TAUK7",       "TAUK8",       "REFTEMP",     "VC1",         "VC2",         "CREEPX",      "CREEPC",
    "CREEPCONST1", "CREEPCONST2", "CREEPCONST3", "CREEPCONST4", "CREEPCONST5", "CREEPCONST6", "CREEPCONST7",
    "CREEPTC",     "RK",          "SIGT_S1",     "SIGT_F1",     "SIGT_S2",     "SIGT_F2",     "SIGC_S1",
    "SIGC_F1",     "SIGC_S2",     "SIGC_F2",     "EUL",         "BETAT_1",     "BETAT_2",     "BETAC_1",
    "BETAC_2",     "MDAMP"};

std::u16string FirstAttribute(XmlElement element) {
  auto attributes = element.Attributes();
  return attributes.empty() ? std::u16string() : CutName(std::move(attributes.front().second));
}

// <DENS displayname="Mass density" value="2700"/>
void ReadProperty(XmlElement property, Material& material) {
  constexpr std::size_t kMostValues = 1000, kLongestKeyword = 100;  // each body may get a copy of them all
  if (property.Name().size() > kLongestKeyword) return;
  if (property.Name() == "materialmodel" || property.Name() == "materialcurve") return;
  const auto key = (std::ranges::find(kKeywords, property.Name()) - kKeywords) % std::size(kKeywords);
  for (bool isFirst = true; const auto& [name, text] : property.Attributes()) {
    if (material.values.size() + material.properties.size() >= kMostValues) return;
    if (name == "value") material.values[std::string(property.Name())] = ParseDouble(text);
    if (!std::exchange(isFirst, false)) material.properties.emplace_back(key, ParseDouble(text));
  }
}

std::optional<std::u16string> FindShader(XmlElement shaders, std::int32_t version) {
  for (const XmlElement shader : shaders.Children()) {
    const bool isUsed = shader.Name() == "pwshader2" || (shader.Name() == "pwshader" && version <= 3400);
    const std::u16string file = CutName(shader.Attribute("name"));
    if (isUsed && !file.empty()) return file.substr(0, file.rfind(u'.'));
  }
  return {};
}

Material ReadMaterial(XmlElement element, std::int32_t version) {
  Material material{FirstAttribute(element)};
  for (const XmlElement child : element.Children()) {
    if (child.Name() == "shaders" && !material.shader) material.shader = FindShader(child, version);
    if (child.Name() != "physicalproperties") continue;
    for (const XmlElement property : child.Children()) ReadProperty(property, material);
  }
  return material;
}

}  // namespace

std::optional<std::vector<Material>> ReadMaterialTree(const CDataParser& in) {
  // Each material repeats the name of its classification, and is compared with those of all bodies.
  constexpr std::size_t kLongestName = 1000, kMostMaterials = 1000;
  std::vector<Material> materials;
  if (in.Size() == 0) return materials;
  const XmlDocument tree(in.Data());
  if (!tree.Root()) return {};
  for (const XmlElement classification : tree.Root().Children()) {
    if (classification.Name() != "classification") continue;
    const std::u16string name = FirstAttribute(classification);
    for (const XmlElement element : classification.Children()) {
      if (name.size() > kLongestName || materials.size() == kMostMaterials) return {};
      materials.emplace_back(ReadMaterial(element, in.Version())).classification = name;
    }
  }
  return materials;
}

MaterialTree::MaterialTree(const CSolidWorksDoc& root) {
  const Stream& stream = root.Streams().First(StreamKind::MaterialTree);
  if (stream.Result() == READER_RES_OK) materials_ = ReadMaterialTree(stream.Parser());
}

std::optional<Material> MaterialTree::Find(std::u16string_view reference, bool withLibrary) const {
  const std::size_t bar = reference.find(u'|');
  const std::u16string_view named =
      reference.substr(0, bar == reference.npos ? bar : reference.find(u'|', bar + 1));
  const Material* found = nullptr;
  for (const Material& material : materials_ ? std::span(*materials_) : std::span<const Material>()) {
    // "Steel" is contained in "Steel 304" too.
    if (material.name == named) return material;
    const std::u16string_view name = material.name;
    const std::u16string_view wanted = withLibrary ? name : name.substr(name.find(u'|') + 1);
    if (!found && !wanted.empty() && Contains(reference, wanted)) found = &material;
  }
  if (found) return *found;
  if (bar == reference.npos) return {};
  return Material{.name = std::u16string(named), .isKnown = false, .result = Result()};
}
