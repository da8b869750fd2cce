#pragma once

#include "archive/formats/PropertySet.h"

// Documents in the single-file form have their property sets as XML, with the identifiers and links of the
// binary ones. These give nothing for a malformed text.

// Names stand at the properties, and in a dictionary behind them: they are taken from the elements that are
// asked for.
std::optional<PropertySet> ReadXmlSet(Bytes data, std::string_view namingElement);
std::optional<PropertySet> ReadXmlSummary(Bytes data);
