#include "objects/documents/ModelDoc.h"

// A class may be instantiated only once in a program, and all of its members must be known there.
#include "objects/documents/Annotations.inl"
#include "objects/documents/Display.inl"
#include "objects/documents/Features.inl"
#include "objects/documents/Identity.inl"
#include "objects/documents/KeptReferences.inl"
#include "objects/documents/Properties.inl"
#include "objects/documents/ReferenceGeometry.inl"
#include "objects/documents/References.inl"
#include "objects/documents/Scene.inl"
#include "objects/documents/Units.inl"

template class CModelDoc<IPartDoc>;
template class CModelDoc<IAssemblyDoc>;
template class CModelDoc<IDrawingDoc>;
