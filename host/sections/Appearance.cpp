#include "host/sections/Appearance.h"

#include <iomanip>
#include <sstream>

#include "api/Display.h"

namespace {

std::string Rounded(double value) { return (std::ostringstream() << std::setprecision(4) << value).str(); }

Json DescribeOverride(const DisplayOverride& item) {
  Json it{{"hidden", item.hidden != 0}};
  Add(it, "colour", DescribeColour(item.appearance));
  return it;
}

Json ReadOverrides(IDisplayState& state) {
  Json all = Json::array();
  DisplayOverride item{};
  std::uint32_t kind = 0, id = 0;
  for (std::int32_t i = 0; state.GetItem(i, &kind, &id, &item) == READER_RES_OK; ++i) {
    all.emplace_back(DescribeOverride(item)).update({{"kind", kind}, {"id", static_cast<std::int32_t>(id)}});
  }
  WideChar* path = nullptr;
  for (std::int32_t i = 0; state.GetNamedItem(i, &path, &item) == READER_RES_OK; ++i) {
    all.emplace_back(DescribeOverride(item))["path"] = Take(path);
  }
  return all;
}

}  // namespace

Json DescribeColour(IAppearance* appearance) {
  return appearance ? Block(3, *appearance, &IAppearance::GetColor) : Json();
}

Json DescribeMaterial(IMaterialProperty* material) {
  static constexpr std::pair<const char*, decltype(&IMaterialProperty::GetEX)> kValues[] = {
      {"density", &IMaterialProperty::GetDENS},
      {"elasticModulus", &IMaterialProperty::GetEX},
      {"poissonsRatio", &IMaterialProperty::GetNUXY},
      {"yieldStrength", &IMaterialProperty::GetSIGYLD},
      {"tensileStrength", &IMaterialProperty::GetSIGXT}};
  if (!material) return nullptr;
  Json it = Json::object();
  Add(it, "name", Get(*material, &IMaterialProperty::GetName));
  Add(it, "classification", Get(*material, &IMaterialProperty::GetText3));
  for (const auto& [name, get] : kValues) Add(it, name, Get(*material, get));
  return it;
}

Json ReadColour(const Document& document) { return document.part ? ColourOf(*document.part) : Json(); }

Lines TellColour(const Json& colour) {
  std::string line = "#";
  for (const double share : colour) {
    const auto value = static_cast<int>(255 * share + 0.5);
    for (const int digit : {value / 16, value % 16}) line += "0123456789ABCDEF"[digit];
  }
  return {line};
}

Json ReadMaterial(const Document& document) {
  return document.part ? DescribeMaterial(Ask(*document.part, &IPartDoc::GetMaterialProperty)) : Json();
}

Lines TellMaterial(const Json& material) { return {material.value("name", "")}; }

Json ReadDensity(const Document& document) {
  IPartDoc* part = document.part;
  MaterialInfo material{};
  return part && part->GetMaterial(&material) == READER_RES_OK ? Json(material.density) : Json();
}

Lines TellDensity(const Json& density) { return {Rounded(density) + " kg/m³"}; }

Json ReadBox(const Document& document) { return Block(10, *document.model, &IModelDoc::GetBoundingBox); }

Lines TellBox(const Json& box) {
  const auto edge = [&](int axis) {
    return Rounded(1000 * (box[3 + axis].get<double>() - box[6 + axis].get<double>()));
  };
  return {edge(0) + " × " + edge(1) + " × " + edge(2) + " mm"};
}

Json ReadMass(const Document& document) {
  IMassProperty* property = nullptr;
  if (document.model->GetMassProperty(&property) != READER_RES_OK) return nullptr;
  return {{"mass", Get(*property, &IMassProperty::GetValue1)},
          {"volume", Get(*property, &IMassProperty::GetValue2)},
          {"area", Get(*property, &IMassProperty::GetValue3)},
          {"centre", Block(3, *property, &IMassProperty::GetVector)}};
}

Lines TellMass(const Json& it) {
  return {Rounded(it["mass"]) + " kg, " + Rounded(it["volume"]) + " m³, " + Rounded(it["area"]) + " m²"};
}

Json ReadDisplayStates(const Document& document) {
  IDisplayStateMgr* manager = nullptr;
  if (document.model->GetDisplayStateMgr(&manager) != READER_RES_OK) return nullptr;
  Json states;
  IDisplayState* state = nullptr;
  for (std::int32_t i = 0; manager->GetDisplayState(i, &state) == READER_RES_OK; ++i) {
    Json& it = states.emplace_back(Json::object());
    Add(it, "name", Get(*state, &IDisplayState::GetName));
    Add(it, "id", Get(*state, &IDisplayState::GetId));
    if (document.withBulk) it["items"] = ReadOverrides(*state);
  }
  return states;
}
