#pragma once

#include "host/Sections.h"

// Title, author, dates and the like: name to text.
Json ReadSummary(const Document& document);
std::vector<std::string> TellSummary(const Json& summary);

// In ISO 8601, UTC.
Json ReadCreated(const Document& document);
Json ReadModified(const Document& document);
std::vector<std::string> TellTime(const Json& time);

// What users defined, for the document and for each configuration.
Json ReadCustom(const Document& document);
Json ReadCustom(IConfigMgr& manager, std::uint32_t configuration);
std::vector<std::string> TellCustom(const Json& properties);

Json ReadUnits(const Document& document);
std::vector<std::string> TellUnits(const Json& units);

// The versions that saved the document, each with its builds.
Json ReadHistory(const Document& document);
std::vector<std::string> TellHistory(const Json& history);
