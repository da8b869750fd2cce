#include "streams/Biography.h"

#include <algorithm>

#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

// The folders of the system, of the work and of temporary files, then the document's own path.
std::u16string ReadPaths(CDataParser& in) {
  std::u16string path;
  in.Times(6, [&] {
    path = in.ReadCString();
    in.Skip(12);
  });
  return path;
}

bool IsDocument(std::u16string_view path) {
  const std::u16string_view extension = ExtensionOf(path);
  return !extension.empty() && !Contains(LowerAscii(extension), u"dot");  // ".prtdot" and the like
}

}  // namespace

std::vector<Save> ReadBiography(CDataParser in) {
  std::vector<Save> saves;
  if (!in.FindClassHeader("moBiography_c")) return saves;
  in.Times(in.Read<std::uint32_t>(), [&] {
    Save save;
    in.Read(&save.version);
    in.Pass("u32*8 str u16 f64 u32");  // the build and the operating system
    save.openedAs = ReadPaths(in);
    in.Read(&save.time);
    in.Skip(4);
    save.savedAs = ReadPaths(in);
    if (in) saves.push_back(std::move(save));
  });
  return saves;
}

CBiography::CBiography(const CSolidWorksDoc& root)
    : saves_(ReadBiography(root.Streams().First(StreamKind::Biography).Parser())) {
  const auto first = std::ranges::find_if(saves_, IsDocument, &Save::savedAs);
  if (first == saves_.end()) return;
  const std::u16string extension = LowerAscii(ExtensionOf(first->savedAs));
  first->savedAs.replace(first->savedAs.size() - extension.size(), extension.size(), extension);
}

const Save* CBiography::First() const {
  const auto first = std::ranges::find_if(saves_, IsDocument, &Save::savedAs);
  return first == saves_.end() ? nullptr : &*first;
}

const Save* CBiography::Last() const {
  const Save* first = First();
  if (!first) return nullptr;
  const auto last = std::find_if(saves_.rbegin(), saves_.rend(), [&](const Save& save) {
    return &save == first || (IsDocument(save.openedAs) && IsDocument(save.savedAs) &&
                              CompareNoCaseLocale(save.openedAs, save.savedAs) != 0);
  });
  return &*last == first ? nullptr : &*last;
}
