#pragma once

#include "host/Sections.h"

// Of an assembly: its tree, and the documents of its own components that were not found.
IAssemblyDoc* AssemblyOf(const Document& document);  // null for others

Json ReadComponents(const Document& document);
Json ReadMissing(const Document& document);
std::vector<std::string> TellComponents(const Json& components);
std::vector<std::string> TellMissing(const Json& paths);
