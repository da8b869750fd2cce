#pragma once

#include <map>
#include <span>
#include <string>

class CBody;
class CFace;
struct NamedFace;

using FaceNames = std::map<const CFace*, std::u16string>;

// Finds the faces that the author has named; the others may bear a name in the kernel.
FaceNames AssignFaceNames(std::span<CBody* const> bodies, std::span<const NamedFace> named);
