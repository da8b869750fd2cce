#pragma once

#include "host/Sections.h"

Json ReadAnnotations(const Document& document);
Json ReadAnnotationViews(const Document& document);
Json ReadSelectionSets(const Document& document);
std::vector<std::string> TellAnnotations(const Json& annotations);
