#include "platform/Path.h"

#include <algorithm>

#include "platform/Text.h"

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

bool NamesDevice(std::u16string_view name) {
  constexpr std::u16string_view kDevices[] = {u"con", u"prn", u"aux", u"nul", u"conin$", u"conout$"};
  constexpr std::u16string_view kPorts = u"0123456789\u00B9\u00B2\u00B3";
  std::u16string stem = LowerAscii(name.substr(0, name.find_first_of(u".:")));
  stem.erase(stem.find_last_not_of(u' ') + 1);
  const bool isPort = stem.size() == 4 && (stem.starts_with(u"com") || stem.starts_with(u"lpt"));
  return isPort ? kPorts.find(stem[3]) != kPorts.npos : std::ranges::count(kDevices, stem) != 0;
}

std::u16string_view StemOf(std::u16string_view path) {
  const std::u16string_view name = FileNameOf(path);
  return name.substr(0, name.size() - ExtensionOf(name).size());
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
