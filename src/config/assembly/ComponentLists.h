#pragma once

#include <map>
#include <optional>

#include "Features/references/ComponentPath.h"
#include "config/assembly/ComponentState.h"
#include "document/geometry/Geometry.h"

// What a configuration of an assembly says of a component, its own or one of a sub-assembly.
struct ComponentRecord : ComponentState {
  // What it sets for a component of a sub-assembly; any other value sets neither.
  enum Overrides : std::uint8_t { Nothing = 0, Visibility = 1, Colour = 16, Both = 17 };
  bool SetsVisibility() const { return overrides == Visibility || overrides == Both; }
  bool SetsColour() const { return overrides == Colour || overrides == Both; }

  ComponentPath path;
  bool isSkipped = false;                 // a pattern leaves it out, so that it is not there
  std::optional<Transform> transform;     // where it has one that can be inverted
  std::vector<ComponentRecord> children;  // their paths begin inside this one
  std::uint8_t overrides = Both;
};

// The first record of a list stands for the assembly itself.
using ComponentList = std::vector<ComponentRecord>;

struct ComponentLists {
  std::map<std::uint32_t, ComponentList> ofConfiguration;  // by its id
  bool isInStep = false;  // all were read, and behind them stands what should
  bool areWhole = true;   // else one may end too early, or lack names
};

// Reads the stream of an assembly's configuration manager.
ComponentLists ReadComponentLists(const CDataParser& in);
