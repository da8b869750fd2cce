#include "document/TempFile.h"

#include "platform/File.h"
#include "platform/Path.h"
#include "platform/Process.h"

namespace {

constexpr std::size_t kLongestName = 64;

}  // namespace

std::optional<TempFile> TempFile::Create(std::u16string_view folder, std::u16string_view name,
                                         std::u16string_view extension) {
  std::u16string start(folder);
  if (start.empty()) start = TempFolder();
  start += u'\\' + SafeFileName(name).substr(0, kLongestName) + u'_';
  for (;;) {
    std::u16string path = start + NextTempName() + std::u16string(extension);
    switch (CreateNewFile(path)) {
      case Created::Yes:
        return TempFile(std::move(path));
      case Created::Exists:
        continue;
      case Created::Failed:
        return {};
    }
  }
}

std::optional<TempFile> TempFile::CreateAs(std::u16string path) {
  if (CreateNewFile(path) != Created::Yes) return {};
  return TempFile(std::move(path));
}

TempFile::~TempFile() {
  if (!path_.empty()) RemoveFile(path_);
}
