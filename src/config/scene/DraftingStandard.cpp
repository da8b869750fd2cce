#include "config/scene/DraftingStandard.h"

#include "archive/ClassNames.h"
#include "config/Config.h"

bool FindStyle(CDataParser& in) {
  constexpr std::uint8_t kMarker[] = {0xAA, 0xAA, 0xAA, 0xAA, 0xBB, 0xBB, 0xBB, 0xBB};
  if (in.Version() <= 1950) return false;
  if (in.Version() <= 4700) {
    if (!in.FindBytes(kMarker)) return false;
    in.Skip(sizeof kMarker);
    return true;
  }
  if (!in.FindClassHeader("moRelMgr_c") || in.Read<std::uint16_t>() != 0) return false;
  in.Pass("{u16: str f64} str u32*4 [>9000 u16] [>13000 u32]");
  if (in.Version() > 13000 && in.Read<std::uint32_t>() != 0) return false;
  ClassNames names = ClassNames::InMidStream();
  in.Pass("?u16(!obj(u16))", names);
  return !in.Spent();
}

std::optional<AnnotationStyle> ReadDraftingStandard(CSolidWorksDoc& root, std::int32_t configId) {
  CDataParser in = root.Info().type == DocumentType::Drawing
                       ? root.Streams().First(StreamKind::Definition).Parser()
                       : root.Get<CConfig>(configId).Data(StreamKind::Config);
  return FindStyle(in) ? std::optional(ReadStyle(in)) : std::nullopt;
}
