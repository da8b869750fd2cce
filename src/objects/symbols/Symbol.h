/*
 * Holds the drawing of a symbol as plain lists and shows it to the host by count and index. A
 * SymbolDrawing is filled first and then moved into a CSymbol, where it is const, so later calls
 * can only read it.
 */
#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "api/Symbols.h"

struct SymbolDrawing {
  // Keeps the characters as a string; GetText makes the host's SymbolText from it at each request.
  struct Text {
    std::string text;
    SymbolPoint center;
  };

  std::vector<SymbolLine> lines;
  std::vector<SymbolCircle> circles;
  std::vector<SymbolArc> arcs;
  std::vector<SymbolArc> solidArcs;
  std::vector<SymbolPolyline> polylines;
  std::vector<Text> texts;
  // Empty when the symbol has no box, which GetBoxSize reports apart from a real size.
  std::optional<std::array<float, 2>> box;
};

// It belongs to no session and never changes, so it takes no lock.
class CSymbol final : public ISymbol {
 public:
  explicit CSymbol(SymbolDrawing drawing) : drawing_(std::move(drawing)) {}

  READER_RES GetLineCount(std::uint32_t* count) override;
  READER_RES GetLine(std::int32_t index, SymbolLine* line) override;
  READER_RES GetCircleCount(std::uint32_t* count) override;
  READER_RES GetCircle(std::int32_t index, SymbolCircle* circle) override;
  READER_RES GetArcCount(std::uint32_t* count) override;
  READER_RES GetArc(std::int32_t index, SymbolArc* arc) override;
  READER_RES GetSACount(std::uint32_t* count) override;
  READER_RES GetSA(std::int32_t index, SymbolArc* arc) override;
  READER_RES GetPolylineCount(std::uint32_t* count) override;
  READER_RES GetPolyline(std::int32_t index, SymbolPolyline* polyline) override;
  READER_RES GetTextCount(std::uint32_t* count) override;
  READER_RES GetText(std::int32_t index, SymbolText* text) override;
  READER_RES GetBoxSize(float* first, float* second) override;

 private:
  const SymbolDrawing drawing_;
};
