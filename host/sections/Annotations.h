#pragma once

#include "host/Sections.h"

struct ApiEntityReference;

// What an operation has handed out with that result. Frees its path.
Json DescribeEntity(std::uint32_t kind, READER_RES result, const ApiEntityReference& entity);

Json ReadAnnotations(const Document& document);
Json ReadAnnotationViews(const Document& document);
Json ReadSelectionSets(const Document& document);
Lines TellAnnotations(const Json& annotations);
