#pragma once

#include "host/Sections.h"

Json ReadConfigurations(const Document& document);
Lines TellConfigurations(const Json& configurations);

// The other documents that it names.
Json ReadReferences(const Document& document);
Lines TellReferences(const Json& references);
