#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "host/Sections.h"

// The size of the document's image in each form, in bytes.
Json ReadPreview(const Document& document);
Lines TellPreview(const Json& preview);

// Where the images of documents and of their other configurations go, as files.
class PreviewFolder {
 public:
  explicit PreviewFolder(std::filesystem::path folder) : folder_(std::move(folder)) {}

  void Save(const Document& document);  // throws where an image cannot be written

 private:
  std::filesystem::path folder_;
  std::map<std::string, int> documents_;  // so many had that name, whatever its case
};
