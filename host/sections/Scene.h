#pragma once

#include "host/Sections.h"

// Lists of what belongs to a model; null where it has none.
Json ReadPlanes(const Document& document);
Json ReadAxes(const Document& document);
Json ReadPoints(const Document& document);
Json ReadCoordinateSystems(const Document& document);
Json ReadViews(const Document& document);
Json ReadSectionViews(const Document& document);
Json ReadLights(const Document& document);
Json ReadCameras(const Document& document);

Json ReadDraftingStandard(const Document& document);
Lines TellDraftingStandard(const Json& standard);
