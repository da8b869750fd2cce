#pragma once

#include "host/Sections.h"

// What a part has imported as triangles or points. Only the entities have names.
Json ReadFacetedBodies(const Document& document);
Json ReadMeshes(const Document& document);
Json ReadPointClouds(const Document& document);
Json ReadMeshEntities(const Document& document);
Lines TellMeshes(const Json& list);
