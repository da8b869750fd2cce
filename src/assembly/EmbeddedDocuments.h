#pragma once

#include <map>
#include <optional>
#include <vector>

#include "document/SolidWorksDoc.h"

// The documents that lie inside an assembly. Each is written once, into a folder that goes with the assembly.
// The answers are paths that may be opened; nothing where there is no such document, or it can't be written.
class EmbeddedDocuments {
 public:
  explicit EmbeddedDocuments(CSolidWorksDoc& root);
  EmbeddedDocuments(const EmbeddedDocuments&) = delete;
  ~EmbeddedDocuments();

  // One that was made inside this assembly, by the name of its component: "wheel^car".
  std::optional<std::u16string> Virtual(std::u16string_view name, bool isAssembly);
  // One that was made from another system's file, by the name of its own. Any assembly of the session may
  // hold it.
  std::optional<std::u16string> Imported(std::u16string_view fileName, bool isAssembly);

 private:
  std::optional<std::u16string> Write(const Stream& stream, std::u16string_view name, bool isAssembly);
  std::optional<std::u16string> MakeFile(std::u16string_view name, std::u16string_view extension);
  bool MakeFolder();

  CSolidWorksDoc& root_;
  std::map<std::u16string, const Stream*> virtual_;  // by name, in lower case
  std::map<const Stream*, std::optional<std::u16string>> written_;
  std::u16string folder_;
};
