#include "Features/references/ComponentPath.h"

#include "Features/references/ExternalObjects.h"

ComponentPath PathOf(const moReferenceChain_c* chain) {
  ComponentPath path;
  if (!chain || !chain->list) return path;
  for (const moExtFeature_c* step : chain->list->features) {
    if (!path.ids.empty()) path.names += kPathSeparator;
    if (step) path.names += step->name;
    path.ids.push_back(step ? step->id : 0xFFFFFFFF);
  }
  return path;
}

std::vector<std::u16string_view> Split(std::u16string_view text, char16_t separator) {
  std::vector<std::u16string_view> pieces;
  for (std::size_t end = 0; end != text.npos; text.remove_prefix(end + 1)) {
    end = text.find(separator);
    pieces.push_back(text.substr(0, end));
  }
  return pieces;
}

std::u16string JoinPath(std::u16string_view outer, std::u16string_view inner) {
  return std::u16string(outer).append(1, kPathSeparator).append(inner);
}

std::u16string PathOfFullName(std::u16string_view name) {
  std::u16string path;
  for (const std::u16string_view level : Split(name, u'/')) {
    path.append(level.substr(0, level.rfind(kPathSeparator))) += kPathSeparator;
  }
  path.pop_back();
  return path;
}
