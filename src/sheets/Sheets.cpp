#include "sheets/Sheets.h"

#include "document/SolidWorksDoc.h"

namespace {

const uiLayerMgr_c kNoLayers;

}  // namespace

DrawingDisplayList::DrawingDisplayList(const CSolidWorksDoc& root)
    : DrawingDisplayList(root.Streams().First(StreamKind::DisplayLists).Parser()) {}

DrawingDisplayList::DrawingDisplayList(const CDataParser& in) : in_(in) {
  in_.Pass("skip72 [>5000 {u32: str u32 {u32: str}}]");
  in_.Times(in_.Version() > 6000 ? in_.ReadCount() : 0, [&] { in_.Pass("str"); });
  in_.Times(in_.Read<std::int32_t>(), [&] {
    if (const auto* style = in_.ReadObject<moLineStyle_c>()) lineStyles_.push_back(style);
  });
  if (const auto* manager = in_.ReadObject<uiLineFontMgr_c>()) lineFonts_ = manager->fonts;
  layers_ = in_.ReadObject<uiLayerMgr_c>();
  if (!layers_) layers_ = &kNoLayers;
}

READER_RES DrawingDisplayList::PicturesResult() const {
  return in_.Size() > 0 && in_.Result() == READER_RES_OK ? READER_RES_OK : READER_RES_FAILED;
}
