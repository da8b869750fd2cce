#pragma once

#include "host/Sections.h"

IPartDoc* PartOf(const Document& document);  // null for other documents

Json ReadBodies(const Document& document);
std::vector<std::string> TellBodies(const Json& bodies);

// The size of the data that holds the bodies together.
Json ReadPartition(const Document& document);
std::vector<std::string> TellPartition(const Json& bytes);
