#pragma once

#include "host/Sections.h"

// Those that the configuration does not suppress.
Json ReadHoles(const Document& document);
Json ReadPatterns(const Document& document);
Json ReadMirrors(const Document& document);
