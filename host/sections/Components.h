#pragma once

#include "host/Sections.h"

// Of an assembly: its tree, and the documents of its own components that were not found.
Json ReadComponents(const Document& document);
Json ReadMissing(const Document& document);
Lines TellComponents(const Json& components);
