#include "streams/VersionHistory.h"

#include "archive/LayoutText.h"
#include "archive/StoredTag.h"
#include "document/SolidWorksDoc.h"
#include "platform/Text.h"

VersionHistory ReadVersionHistory(CDataParser in) {
  VersionHistory history;
  if (!in.FindClassHeader("moVersionHistory_c")) return history;
  const auto count = in.Read<std::uint32_t>();
  in.Skip(2);
  in.Times(count, [&] {
    in.Pass("u32*2 str");
    const auto version = in.Read<std::uint16_t>();
    in.Skip(2);
    if (version >= 380) {
      if (!PassTag(in)) return;
      in.Times(in.Read<std::uint32_t>(),
               [&] { history[version].push_back(in.Read<std::uint32_t>() & 0xFFFFFF); });
      in.Skip(2);
    } else {
      const std::uint32_t build = version >= 373 ? in.Read<std::uint32_t>() : 0;
      if (in.Read<std::uint16_t>() == 3) history[version].push_back(build);
    }
  });
  return history;
}

CVersion::CVersion(const CSolidWorksDoc& root)
    : history_(ReadVersionHistory(root.Streams().First(StreamKind::History).Parser())) {}

std::vector<std::u16string> CVersion::Texts() const {
  std::vector<std::u16string> texts;
  for (const auto& [version, builds] : history_) {
    std::u16string& text = texts.emplace_back(ToWide(version));
    char16_t separator = u'[';
    for (const std::uint32_t build : builds) {
      text += separator + ToWide(build / 1000) + u'/' + ToWide(build % 1000);
      separator = u',';
    }
    text += u']';
  }
  return texts;
}
