#include "sheets/Sheets.h"

#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"

namespace {

const uiLayerMgr_c kNoLayers;

}  // namespace

DrawingDisplayList::DrawingDisplayList(const CSolidWorksDoc& root)
    : DrawingDisplayList(root.Streams().First(StreamKind::DisplayLists).Parser()) {}

DrawingDisplayList::DrawingDisplayList(const CDataParser& stream) {
  su_CArchive& in = archives_.emplace_back(stream);
  in.Pass("skip72 [>5000 {u32: str u32 {u32: str}}]");
  in.Times(in.Version() > 6000 ? in.ReadCount() : 0, [&] { in.Pass("str"); });
  in.Times(in.Read<std::int32_t>(), [&] {
    if (const auto* style = in.ReadObject<moLineStyle_c>()) lineStyles_.push_back(style);
  });
  lineStylesResult_ = in.Result();
  if (const auto* manager = Read<uiLineFontMgr_c>("uiLineFontMgr_c")) lineFonts_ = manager->fonts;
  lineFontsResult_ = archives_.back().Result();
  layers_ = Read<uiLayerMgr_c>("uiLayerMgr_c");
  if (!layers_) layers_ = &kNoLayers;
}

// Behind a record that nobody knows, it is found by the name of its class.
template <class T>
const T* DrawingDisplayList::Read(std::string_view className) {
  if (archives_.back().Result() != READER_RES_OK) {
    CDataParser found(archives_.back().Data(), archives_.back().Version());
    if (!found.FindClassTag(className)) return nullptr;
    archives_.emplace_back(found).Names() = ClassNames::InMidStream();
  }
  return archives_.back().ReadObject<T>(className);
}

READER_RES DrawingDisplayList::Result() const {
  return layers_ == &kNoLayers ? PicturesResult() : READER_RES_OK;
}

READER_RES DrawingDisplayList::PicturesResult() const {
  const su_CArchive& in = archives_.back();
  return in.Size() > 0 && in.Result() == READER_RES_OK ? READER_RES_OK : READER_RES_FAILED;
}
