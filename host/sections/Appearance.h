#pragma once

#include "api/Appearance.h"
#include "api/Material.h"
#include "host/Ask.h"

// Red, green and blue, from 0 to 1; null for null.
Json DescribeColour(IAppearance* appearance);
template <class Object>
Json ColourOf(Object& object) {
  return DescribeColour(Ask(object, &Object::GetAppearance));
}

Json DescribeMaterial(IMaterialProperty* material);  // null for null

// How a part looks, and what it is made of.
Json ReadColour(const Document& document);
Lines TellColour(const Json& colour);
Json ReadMaterial(const Document& document);
Lines TellMaterial(const Json& material);
Json ReadDensity(const Document& document);
Lines TellDensity(const Json& density);

// These are there for parts and assemblies.
Json ReadBox(const Document& document);
Lines TellBox(const Json& box);
Json ReadMass(const Document& document);
Lines TellMass(const Json& mass);
Json ReadDisplayStates(const Document& document);
