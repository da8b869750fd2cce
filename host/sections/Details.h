#pragma once

#include "host/Sections.h"

// The holes, patterns and mirrors of a configuration, without those that it suppresses.
Json ReadHoles(const Document& document);
Json ReadPatterns(const Document& document);
Json ReadMirrors(const Document& document);
