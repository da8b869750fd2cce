#pragma once

#include "host/Sections.h"

Json ReadSheets(const Document& document);
std::vector<std::string> TellSheets(const Json& sheets);

Json ReadViewModels(const Document& document);
std::vector<std::string> TellViewModels(const Json& state);

Json ReadLayers(const Document& document);
std::vector<std::string> TellLayers(const Json& layers);
