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
  std::int64_t fileSize = 0;
  DocumentType type = DocumentType::Part;
  // The numbers are those of the document; a version is -1 when the library does not know the number.
  std::int32_t version = -1;
  std::int32_t displayListVersion = -1;
  std::int32_t versionNumber = -1;
  std::int32_t displayListVersionNumber = -1;
  bool isCompoundFile = true;
};

READER_RES ReadDocumentInfo(std::u16string_view path, DocumentInfo& info);
// -1015 or -1019 where the library does not read documents of that version.
READER_RES CheckVersion(const DocumentInfo& info);

// By the extension, such as ".SLDPRT" or ".prt".
std::optional<DocumentType> DocumentTypeOf(std::u16string_view path);

constexpr std::uint32_t kNoReleaseIndex = 0xFFFFFFFF;
// The position of a version in the list of releases; kNoReleaseIndex for any other number.
std::uint32_t GetReleaseIndexOfVersion(std::int32_t version);
bool IsKnownVersion(std::int32_t version);
