#pragma once

class su_CArchive;

// Passes over how an annotation that stands inside a text is drawn: lines, arcs, texts and the like.
void PassDisplayItems(su_CArchive& in);
void PassDisplayItemList(su_CArchive& in);  // from their count on
