/*
 * Answers the host's questions about the drawing of a symbol. Lists of plain records share two
 * templates, one for the size and one for copying out a record. Texts and the box have code of
 * their own, since a text needs its characters copied for the host and the box may be missing.
 */
#include "objects/symbols/Symbol.h"

#include "objects/Host.h"

namespace {

template <class Record>
READER_RES Count(const std::vector<Record>& records, std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, records.size()); });
}

template <class Record>
READER_RES Copy(const std::vector<Record>& records, std::int32_t index, Record* out) {
  return Guarded(
      [&] { return At(records, index, [&](const Record& record) { return HandOut(out, record); }); });
}

}  // namespace

READER_RES CSymbol::GetLineCount(std::uint32_t* count) { return Count(drawing_.lines, count); }
READER_RES CSymbol::GetLine(std::int32_t index, SymbolLine* line) {
  return Copy(drawing_.lines, index, line);
}

READER_RES CSymbol::GetCircleCount(std::uint32_t* count) { return Count(drawing_.circles, count); }
READER_RES CSymbol::GetCircle(std::int32_t index, SymbolCircle* circle) {
  return Copy(drawing_.circles, index, circle);
}

READER_RES CSymbol::GetArcCount(std::uint32_t* count) { return Count(drawing_.arcs, count); }
READER_RES CSymbol::GetArc(std::int32_t index, SymbolArc* arc) { return Copy(drawing_.arcs, index, arc); }

// Solid arcs use the same record as the other arcs, so only the list they come from tells them
// apart.
READER_RES CSymbol::GetSACount(std::uint32_t* count) { return Count(drawing_.solidArcs, count); }
READER_RES CSymbol::GetSA(std::int32_t index, SymbolArc* arc) { return Copy(drawing_.solidArcs, index, arc); }

READER_RES CSymbol::GetPolylineCount(std::uint32_t* count) { return Count(drawing_.polylines, count); }
READER_RES CSymbol::GetPolyline(std::int32_t index, SymbolPolyline* polyline) {
  return Copy(drawing_.polylines, index, polyline);
}

READER_RES CSymbol::GetTextCount(std::uint32_t* count) { return Count(drawing_.texts, count); }
READER_RES CSymbol::GetText(std::int32_t index, SymbolText* text) {
  return Guarded([&] {
    return At(drawing_.texts, index, [&](const SymbolDrawing::Text& it) {
      // Checked before the copy, which nobody would receive otherwise. The size passed on includes
      // the closing zero, so "abc" gives 4.
      if (!text) return READER_RES_FAILED;
      *text = {static_cast<char*>(CopyForHost(it.text.c_str(), it.text.size() + 1)), it.center};
      return READER_RES_OK;
    });
  });
}

READER_RES CSymbol::GetBoxSize(float* first, float* second) {
  return Guarded([&] {
    // Without a box both places get -1 and the result becomes NOT_LOADED, but a failure of HandOut
    // is returned as it is.
    const READER_RES result = HandOut(first, second, drawing_.box.value_or(std::array{-1.0f, -1.0f}));
    return result == READER_RES_OK && !drawing_.box ? READER_RES_NOT_LOADED : result;
  });
}
