#pragma once

#include "Features/drawing/Sheets.h"

class CSolidWorksDoc;

// The display list of a drawing: its line styles, and its sheets with their views and pictures.
class DrawingDisplayList {
 public:
  explicit DrawingDisplayList(const CSolidWorksDoc& root);
  explicit DrawingDisplayList(const CDataParser& in);

  // -1 without a stream, or for one with a record that nobody knows. Of one that ends too early, there is
  // what it holds.
  READER_RES Result() const { return layers_->areViewsRead ? READER_RES_OK : PicturesResult(); }
  READER_RES PicturesResult() const;

  const std::vector<const moLineStyle_c*>& LineStyles() const { return lineStyles_; }
  std::span<const uiLineFontMgr_c::Entry> LineFonts() const { return lineFonts_; }
  const uiLayerMgr_c& Layers() const { return *layers_; }
  // It stands behind what was read.
  su_CArchive& Archive() { return in_; }

 private:
  su_CArchive in_;
  std::vector<const moLineStyle_c*> lineStyles_;
  std::span<const uiLineFontMgr_c::Entry> lineFonts_;
  const uiLayerMgr_c* layers_;
};
