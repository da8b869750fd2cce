#include "document/TempFile.h"

#include "platform/File.h"
#include "platform/Path.h"
#include "platform/Process.h"

namespace {

constexpr std::size_t kLongestName = 64;

std::u16string NextPath(std::u16string_view folder, std::u16string_view name, std::u16string_view extension) {
  return (folder.empty() ? TempFolder() : std::u16string(folder)) + u'\\' +
         SafeFileName(name).substr(0, kLongestName) + u'_' + NextTempName() + std::u16string(extension);
}

}  // namespace

std::optional<TempFile> TempFile::Create(std::u16string_view folder, std::u16string_view name,
                                         std::u16string_view extension) {
  for (;;) {
    std::u16string path = NextPath(folder, name, extension);
    const Created created = CreateNewFile(path);
    if (created == Created::Yes) return TempFile(std::move(path));
    if (created == Created::Failed) return {};
  }
}

TempFile TempFile::Name(std::u16string_view folder, std::u16string_view name, std::u16string_view extension) {
  for (;;) {
    std::u16string path = NextPath(folder, name, extension);
    if (!Exists(path)) return TempFile(std::move(path));
  }
}

std::optional<TempFile> TempFile::NameBeside(std::u16string_view extension) const {
  std::u16string path = path_.substr(0, path_.size() - ExtensionOf(path_).size()).append(extension);
  if (Exists(path)) return {};
  return TempFile(std::move(path));
}

TempFile::~TempFile() {
  if (!path_.empty()) RemoveFile(path_);
}
