#pragma once

#include <functional>

#include "archive/Archive.h"

// The record "pwSceneData_c", which tells how a model is rendered and which nobody asks for. Its looks are
// left to the caller.
void PassRenderScene(su_CArchive& in, const std::function<void()>& passLook);
