#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "api/ReaderResult.h"

enum class DocumentType : std::uint32_t { Part, Assembly, Drawing };

constexpr std::int32_t kOldestVersion = 1950;
constexpr std::int32_t kNewestVersion = 16000;

// What a first look at a file tells.
struct DocumentInfo {
  std::u16string path;  // spelt with '\'
  DocumentType type = DocumentType::Part;
  // Versions are -1 when the number in the document is not one that the library knows; the numbers
  // are those of the document.
  std::int32_t version = -1;
  std::int32_t displayListVersion = -1;
  std::int32_t versionNumber = -1;
  std::int32_t displayListVersionNumber = -1;
  bool isCompoundFile = true;
};

READER_RES ReadDocumentInfo(std::u16string_view path, DocumentInfo& info);

// The position of a version in the list of releases; 0xFFFFFFFF for any other number.
std::uint32_t GetReleaseIndexOfVersion(std::int32_t version);
