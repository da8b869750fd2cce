#pragma once

#include "host/Sections.h"

Json ReadMates(const Document& document);
