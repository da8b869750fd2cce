#include "platform/Path.h"

#include <algorithm>

#include "platform/Text.h"

namespace {

// Windows takes these names for devices in every folder and with any extension, and waits for some.
bool NamesDevice(std::u16string_view name) {
  const std::u16string stem = LowerAscii(name.substr(0, name.find_first_of(u". ")));
  return stem == u"con" || stem == u"prn" || stem == u"aux" || stem == u"nul" ||
         (stem.size() == 4 && (stem.starts_with(u"com") || stem.starts_with(u"lpt")));
}

}  // namespace

std::u16string WithBackslashes(std::u16string_view path) {
  std::u16string result(path);
  std::replace(result.begin(), result.end(), u'/', u'\\');
  return result;
}

std::u16string_view FolderOf(std::u16string_view path) {
  return path.substr(0, path.size() - FileNameOf(path).size());
}

std::u16string_view FileNameOf(std::u16string_view path) {
  return path.substr(path.find_last_of(u"\\/") + 1);
}

std::u16string_view ExtensionOf(std::u16string_view path) {
  const std::u16string_view name = FileNameOf(path);
  const std::size_t dot = name.rfind(u'.');
  return dot == name.npos ? std::u16string_view() : name.substr(dot);
}

std::u16string SafeFileName(std::u16string_view name) {
  name = name.substr(name.find_last_of(u"\\/:") + 1);
  std::u16string result;
  for (const char16_t c : name) {
    if (c >= u' ' && std::u16string_view(u"<>\"|?*").find(c) == std::u16string_view::npos) result += c;
  }
  result.erase(0, result.find_first_not_of(u'.'));
  return NamesDevice(result) ? u'_' + result : result;
}
