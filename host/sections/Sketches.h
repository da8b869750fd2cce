#pragma once

#include "host/Sections.h"

Json ReadSketches(const Document& document);
