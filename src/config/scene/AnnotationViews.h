#pragma once

#include "Features/annotations/Views.h"

class ObjectIndex;

// The annotation views in the main stream of a model up to version 4400; later ones are read in step. The one
// for unassigned annotations comes first, and is there in any case.
std::vector<AnnotationView> FindAnnotationViews(CDataParser in);
// The views of a later model, where something that cannot be read stands before them. It comes last.
std::vector<AnnotationView> FindAnnotationViews(const CDataParser& in, const ObjectIndex& index);
