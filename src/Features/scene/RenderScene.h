#pragma once

#include <functional>

#include "archive/Archive.h"

// The record "pwSceneData_c", which tells how a model is rendered and which nobody asks for.

// What it begins with in all versions.
constexpr Layout kRenderSceneHead = "str*3 skip16 {u32: u32 str*2 skip16} skip96 str skip64 str skip84";

// Its looks are left to the caller.
void PassRenderScene(su_CArchive& in, const std::function<void()>& passLook);
