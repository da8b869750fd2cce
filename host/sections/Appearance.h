#pragma once

#include "api/Appearance.h"
#include "api/Material.h"
#include "host/Ask.h"

// Red, green and blue, from 0 to 1, of the appearance that the operation gives; null without one.
template <class Ask>
Json ColourOf(Ask ask) {
  IAppearance* appearance = nullptr;
  if (ask(&appearance) != READER_RES_OK || !appearance) return nullptr;
  return Numbers(3, [&](double** colour) { return appearance->GetColor(colour); });
}

Json DescribeMaterial(IMaterialProperty* material);  // null for null

// Of a part.
Json ReadColour(const Document& document);
std::vector<std::string> TellColour(const Json& colour);
Json ReadMaterial(const Document& document);
std::vector<std::string> TellMaterial(const Json& material);
Json ReadDensity(const Document& document);
std::vector<std::string> TellDensity(const Json& density);

// Of a part or an assembly.
Json ReadBox(const Document& document);
std::vector<std::string> TellBox(const Json& box);
Json ReadMass(const Document& document);
std::vector<std::string> TellMass(const Json& mass);
Json ReadDisplayStates(const Document& document);
