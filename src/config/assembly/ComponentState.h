#pragma once

#include "Features/looks/VisualProperties.h"

// How an assembly has a component. Some of its sources tell less.
struct ComponentState {
  bool isHidden = false;
  bool isSuppressed = false;
  bool isExcludedFromBom = false;
  bool isFlexible = false;  // what it consists of may lie otherwise than in its own document
  Look look;
};
