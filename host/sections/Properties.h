#pragma once

#include "host/Sections.h"

// Title, author, dates and the like: name to text.
Json ReadSummary(const Document& document);
Lines TellSummary(const Json& summary);

// In ISO 8601, UTC.
Json ReadCreated(const Document& document);
Json ReadModified(const Document& document);

// What users defined, for the document and for each configuration.
Json ReadCustom(const Document& document);
Json ReadCustom(IConfigMgr& manager, std::uint32_t configuration);
Lines TellCustom(const Json& properties);

Json ReadUnits(const Document& document);
Lines TellUnits(const Json& units);

// The versions that saved the document, each with its builds.
Json ReadHistory(const Document& document);
Lines TellHistory(const Json& history);
