#pragma once

#include "api/PsFunctionTable.h"

// A geometric kernel that is just enough for the library: it accepts whatever begins like transmit data and
// finds bodies without faces in it.
PsFunctionTable SmallKernel();
