#include "config/scene/DraftingStandard.h"

#include "Features/Model.h"
#include "archive/StoredTag.h"
#include "config/Config.h"

namespace {

// A term of an equation. How many bytes stand before its text depends on its class, whose name is not known
// here.
void PassTerm(CDataParser& in) {
  if (!in.StartsWith(kTextMarker)) in.Skip(2);
  if (!in.StartsWith(kTextMarker)) in.Skip(4);
  in.Pass("equationterm");
}

void PassEquation(CDataParser& in) {
  if (!PassTag(in)) return;
  in.Pass("str skip6");
  if (PassTag(in)) {
    in.Skip(2);  // the left side has one term
    if (PassTag(in)) PassTerm(in);
    in.Pass("str");
    const std::uint16_t terms = PassTag(in) ? in.Read<std::uint16_t>() : 0;
    in.Times(terms, [&] {
      PassTag(in);
      if (in.StartsWith(kTextMarker) || in.StartsWith(kNewClass) || PeekStoredTag(in)) {
        in.Pass("equationterm");
      } else {
        PassTerm(in);
      }
    });
    if (terms > 0) in.Pass("str");
  } else {
    in.Skip(2);
  }
  in.Pass("skip8 [>5000 str] [>6000 skip8]");
}

}  // namespace

bool FindStyle(CDataParser& in, DocumentType type) {
  if (in.Version() <= 1950) return false;
  if (in.Version() <= 4700) {
    if (!in.FindBytes(kBeforeOldStyle)) return false;
    in.Skip(sizeof kBeforeOldStyle);
    return true;
  }
  if (!in.FindClassHeader("moRelMgr_c")) return false;
  const auto equations = in.Read<std::uint16_t>();
  if (equations > 0 && (type != DocumentType::Drawing || in.Version() > 7000)) return false;
  in.Times(equations, [&] { PassEquation(in); });
  in.Pass("{u16: str f64} str u32*4 [>9000 u16] [>13000 u32]");
  if (in.Version() > 13000 && in.Read<std::uint32_t>() != 0) return false;
  PassWithTags(in, "?u16(!obj(u16))");
  return !in.Spent();
}

std::optional<AnnotationStyle> ReadDraftingStandard(CSolidWorksDoc& root, std::int32_t configId) {
  CDataParser in = root.Info().type == DocumentType::Drawing
                       ? root.Streams().First(StreamKind::Definition).Parser()
                       : root.Get<CConfig>(configId).Data(StreamKind::Config);
  return FindStyle(in, root.Info().type) ? std::optional(ReadStyle(in)) : std::nullopt;
}
