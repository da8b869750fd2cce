#pragma once

#include <cstdint>

class Interpreter;

// The statements that fit into no row of Words.cpp. Each gets the value of its word.
using StatementFunction = void(Interpreter& it, std::int64_t& value);

StatementFunction RunCase, PassThreadPlacements, PassDocumentProperties, PassFavourites, PassNoteFavourites,
    PassGreStream, PassReplayedTransforms, PassBodyChoices, PassRadiusObject, PassFilletEdges, PassContours,
    PassBaseFeatures, PassBodyChooser, PassContextHolder, PassHelixTable, PeekToroidalSketch, PassBendTables,
    PeekBendSketch, PassFixedFace, PassNearSideElements, PassFarSideElements, PassSketch;

// The entities that were chosen of a sketch.
void PassContourList(Interpreter& it);
