#include "host/sections/Appearance.h"

#include <iomanip>
#include <sstream>

#include "api/Display.h"
#include "host/sections/Bodies.h"

namespace {

using Lines = std::vector<std::string>;

std::string Rounded(double value) { return (std::ostringstream() << std::setprecision(4) << value).str(); }

Json DescribeOverride(const DisplayOverride& item) {
  Json it{{"hidden", item.hidden != 0}};
  if (item.appearance)
    Add(it, "colour", Numbers(3, [&](double** out) { return item.appearance->GetColor(out); }));
  return it;
}

Json ReadOverrides(IDisplayState& state) {
  Json all = Json::array();
  DisplayOverride item{};
  std::uint32_t kind = 0, id = 0;
  for (std::int32_t i = 0; state.GetItem(i, &kind, &id, &item) == READER_RES_OK; ++i) {
    all.emplace_back(DescribeOverride(item)).update({{"kind", kind}, {"id", static_cast<std::int32_t>(id)}});
  }
  for (std::int32_t i = 0;; ++i) {
    const Json path = Text([&](WideChar** text) { return state.GetNamedItem(i, text, &item); });
    if (path.is_null()) return all;
    all.emplace_back(DescribeOverride(item))["path"] = path;
  }
}

}  // namespace

Json DescribeMaterial(IMaterialProperty* material) {
  static constexpr std::pair<const char*, decltype(&IMaterialProperty::GetEX)> kValues[] = {
      {"density", &IMaterialProperty::GetDENS},
      {"elasticModulus", &IMaterialProperty::GetEX},
      {"poissonsRatio", &IMaterialProperty::GetNUXY},
      {"yieldStrength", &IMaterialProperty::GetSIGYLD},
      {"tensileStrength", &IMaterialProperty::GetSIGXT}};
  if (!material) return nullptr;
  Json it = Json::object();
  Add(it, "name", Text([&](WideChar** text) { return material->GetName(text); }));
  Add(it, "classification", Text([&](WideChar** text) { return material->GetText3(text); }));
  for (const auto& row : kValues) {
    Add(it, row.first, Number<double>([&](double* value) { return (material->*row.second)(value); }));
  }
  return it;
}

Json ReadColour(const Document& document) {
  IPartDoc* part = PartOf(document);
  return part ? ColourOf([&](IAppearance** appearance) { return part->GetAppearance(appearance); }) : Json();
}

Lines TellColour(const Json& colour) {
  std::string line = "#";
  for (const double share : colour) {
    const auto value = static_cast<int>(255 * share + 0.5);
    for (const int digit : {value / 16, value % 16}) line += "0123456789ABCDEF"[digit];
  }
  return {line};
}

Json ReadMaterial(const Document& document) {
  IMaterialProperty* material = nullptr;
  if (IPartDoc* part = PartOf(document)) part->GetMaterialProperty(&material);
  return DescribeMaterial(material);
}

Lines TellMaterial(const Json& material) { return {material.value("name", "")}; }

Json ReadDensity(const Document& document) {
  IPartDoc* part = PartOf(document);
  MaterialInfo material{};
  return part && part->GetMaterial(&material) == READER_RES_OK ? Json(material.density) : Json();
}

Lines TellDensity(const Json& density) { return {Rounded(density) + " kg/m³"}; }

Json ReadBox(const Document& document) {
  return Numbers(10, [&](double** box) { return document.model->GetBoundingBox(box); });
}

Lines TellBox(const Json& box) {
  const auto edge = [&](int axis) {
    return Rounded(1000 * (box[3 + axis].get<double>() - box[6 + axis].get<double>()));
  };
  return {edge(0) + " × " + edge(1) + " × " + edge(2) + " mm"};
}

Json ReadMass(const Document& document) {
  IMassProperty* property = nullptr;
  if (document.model->GetMassProperty(&property) != READER_RES_OK) return nullptr;
  return {{"mass", Number<double>([&](double* value) { return property->GetValue1(value); })},
          {"volume", Number<double>([&](double* value) { return property->GetValue2(value); })},
          {"area", Number<double>([&](double* value) { return property->GetValue3(value); })},
          {"centre", Numbers(3, [&](double** centre) { return property->GetVector(centre); })}};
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
    Add(it, "name", Text([&](WideChar** name) { return state->GetName(name); }));
    Add(it, "id", Number<std::uint32_t>([&](std::uint32_t* id) { return state->GetId(id); }));
    if (document.withBulk) it["items"] = ReadOverrides(*state);
  }
  return states;
}
