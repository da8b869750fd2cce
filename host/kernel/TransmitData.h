#pragma once

#include <optional>
#include <string_view>

#include "host/kernel/Nodes.h"

// Reads a kernel's transmit data, with or without the text that files begin with. Nothing when they are
// damaged or of another form. Where nodes lead is not checked.
std::optional<Nodes> ReadTransmitData(std::string_view data);
