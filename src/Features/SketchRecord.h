#pragma once

class su_CArchive;

// Passes over a sketch in step: its entities, relations and dimensions. One stands before the detail cabinet
// when an equation names one of its dimensions.
void PassSketch(su_CArchive& in);
