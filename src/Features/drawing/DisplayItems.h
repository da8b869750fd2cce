#pragma once

#include <cstdint>

class CDataParser;
class su_CArchive;

// Passes over how an annotation that stands inside a text is drawn: lines, arcs, texts and the like.
void PassDisplayItems(su_CArchive& in);
// From their count on; whether all their kinds are known. Others are taken to have no data.
bool PassDisplayItemList(su_CArchive& in);
// One of them, or an entry of a drawing, from behind its kind; false when nobody knows that.
bool PassDisplayItem(CDataParser& in, std::uint32_t kind);
