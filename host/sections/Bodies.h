#pragma once

#include "host/Sections.h"

Json ReadBodies(const Document& document);
Lines TellBodies(const Json& bodies);

// The size of the data that holds the bodies together.
Json ReadPartition(const Document& document);
Lines TellPartition(const Json& bytes);
