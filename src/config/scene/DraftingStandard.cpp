#include "config/scene/DraftingStandard.h"

#include "Features/Model.h"
#include "config/Config.h"

std::optional<AnnotationStyle> FindStyle(CDataParser in) {
  if (in.Version() <= 1950) return std::nullopt;
  if (in.Version() <= 4700) {
    if (!in.FindBytes(kBeforeOldStyle)) return std::nullopt;
    in.Skip(sizeof kBeforeOldStyle);
    return ReadStyle(in);
  }
  in.FindClassHeader("moRelMgr_c");    // it stands behind the equations
  constexpr int kMostTexts = 100'000;  // in real documents, up to 8,000 stand before it
  for (int i = 0; i < kMostTexts && in.FindBytes(kTextMarker); ++i, in.Skip(sizeof kTextMarker)) {
    CDataParser start = in;
    start.Back(sizeof AnnotationStyle::standard);
    if (auto style = ReadStyleIfThere(start)) return style;
  }
  return std::nullopt;
}

std::optional<AnnotationStyle> ReadDraftingStandard(CSolidWorksDoc& root, std::int32_t configId) {
  return FindStyle(root.Info().type == DocumentType::Drawing
                       ? root.Streams().First(StreamKind::Definition).Parser()
                       : root.Get<CConfig>(configId).Data(StreamKind::Config));
}
