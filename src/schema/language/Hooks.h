#pragma once

#include "schema/language/FeatureSchema.h"

// Some classes need more than their lines. This gives a definition the role and the hooks of its name.
void AttachHooks(Definition& definition);

// What follows the lines of a fillet.
void PassFilletBody(Interpreter& it);
