#pragma once

#include "host/Sections.h"

// Lists of things that have a name; null where the model has none.
Json ReadPlanes(const Document& document);
Json ReadAxes(const Document& document);
Json ReadPoints(const Document& document);
Json ReadCoordinateSystems(const Document& document);
Json ReadViews(const Document& document);
Json ReadSectionViews(const Document& document);
Json ReadLights(const Document& document);
std::vector<std::string> TellNames(const Json& list);

Json ReadCameras(const Document& document);
std::vector<std::string> TellCameras(const Json& cameras);

Json ReadDraftingStandard(const Document& document);
std::vector<std::string> TellDraftingStandard(const Json& standard);
