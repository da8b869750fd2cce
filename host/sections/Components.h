#pragma once

#include "host/Sections.h"

// The components of an assembly as a tree, and the documents of its own components that were not found.
Json ReadComponents(const Document& document);
Json ReadMissing(const Document& document);
Lines TellComponents(const Json& components);
