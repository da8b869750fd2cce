#pragma once

#include <deque>

#include "Features/drawing/Sheets.h"

class CSolidWorksDoc;

// The display list of a drawing: its line styles, and its sheets with their views and pictures.
class DrawingDisplayList {
 public:
  explicit DrawingDisplayList(const CSolidWorksDoc& root);
  explicit DrawingDisplayList(const CDataParser& in);

  // -1 without a stream, or where a record that nobody knows has cost all sheets. Of one that ends too early,
  // there is what it holds.
  READER_RES Result() const;
  // Whether such a record has cost some of them.
  READER_RES LineStylesResult() const { return lineStylesResult_; }
  READER_RES LineFontsResult() const { return lineFontsResult_; }
  READER_RES ViewsResult() const { return layers_->areViewsRead ? READER_RES_OK : READER_RES_READ_FAILED; }
  READER_RES PicturesResult() const;

  const std::vector<const moLineStyle_c*>& LineStyles() const { return lineStyles_; }
  std::span<const uiLineFontMgr_c::Entry> LineFonts() const { return lineFonts_; }
  const uiLayerMgr_c& Layers() const { return *layers_; }
  // It stands behind what was read.
  su_CArchive& Archive() { return archives_.back(); }

 private:
  template <class T>
  const T* Read(std::string_view className);

  std::deque<su_CArchive> archives_;  // each begins behind a record that nobody knows
  READER_RES lineStylesResult_, lineFontsResult_;
  std::vector<const moLineStyle_c*> lineStyles_;
  std::span<const uiLineFontMgr_c::Entry> lineFonts_;
  const uiLayerMgr_c* layers_;
};
