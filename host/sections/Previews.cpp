#include "host/sections/Previews.h"

#include <fstream>

#include "host/Ask.h"

namespace {

template <class Ask>
std::string Image(Ask ask) {
  std::int32_t size = 0;
  std::uint8_t* bytes = nullptr;
  if (ask(&size, &bytes) != READER_RES_OK) return {};
  std::string image(bytes, bytes + size);
  reader.DeleteMemory(bytes);
  return image;
}

std::string Bitmap(const Document& document) {
  return Image([&](auto... out) { return reader.GetPreview(document.path.c_str(), out...); });
}

std::string Png(const Document& document) {
  return Image([&](auto... out) { return reader.GetPreviewPNG(document.path.c_str(), out...); });
}

void Save(const std::string& image, const std::filesystem::path& path) {
  if (!image.empty()) std::ofstream(path, std::ios::binary) << image;
}

}  // namespace

Json ReadPreview(const Document& document) {
  Json preview;
  if (const std::string image = Bitmap(document); !image.empty()) preview["bmp"] = image.size();
  if (const std::string image = Png(document); !image.empty()) preview["png"] = image.size();
  return preview;
}

Lines TellPreview(const Json& preview) {
  std::string line;
  for (const auto& [form, size] : preview.items()) {
    line += (line.empty() ? "" : ", ") + form + " of " + size.dump() + " bytes";
  }
  return {line};
}

void SavePreviews(const Document& document, const std::filesystem::path& folder) {
  std::filesystem::create_directories(folder);
  const std::filesystem::path name = folder / std::filesystem::path(document.path).filename();
  const auto withEnding = [&](const std::string& ending) { return std::filesystem::path(name) += ending; };
  Save(Bitmap(document), withEnding(".bmp"));
  Save(Png(document), withEnding(".png"));
  std::uint32_t count = 0;
  std::uint32_t active = 0;
  if (!document.manager) return;
  document.manager->GetConfigurationCount(&count);
  document.manager->GetActiveConfigurationIndex(&active);
  for (std::uint32_t i = 0; i < count; ++i) {
    if (i == active) continue;
    const std::string number = "." + std::to_string(i);
    Save(Image([&](auto... out) { return document.manager->GetConfigurationPreview(i, out...); }),
         withEnding(number + ".bmp"));
    Save(Image([&](auto... out) { return document.manager->GetConfigurationPreviewPNG(i, out...); }),
         withEnding(number + ".png"));
  }
}
