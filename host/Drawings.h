#pragma once

#include "host/Sections.h"

Json ReadSheets(const Document& document);
std::vector<std::string> TellSheets(const Json& sheets);

Json ReadLayers(const Document& document);
std::vector<std::string> TellLayers(const Json& layers);
