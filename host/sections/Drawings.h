#pragma once

#include "host/Sections.h"

Json ReadSheets(const Document& document);
Lines TellSheets(const Json& sheets);

Json ReadViewModels(const Document& document);

Json ReadLayers(const Document& document);
Lines TellLayers(const Json& layers);
