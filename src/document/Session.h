#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <new>
#include <string>
#include <string_view>
#include <vector>

#include "api/ReaderResult.h"

class CSolidWorksDoc;
class Stream;
struct IConfigMgr;

// What the documents that are opened together share. They refer to each other in both directions, so one
// lock serves them all: every interface operation takes it.
class Session {
 public:
  virtual ~Session() = default;

  // The configuration manager of a document that another one refers to: opened once, whatever the case of
  // its path, or, for bodies that are to change hands, anew. A plain session has no other documents.
  virtual READER_RES FindOrOpenDocument(std::u16string_view, IConfigMgr**, CSolidWorksDoc**) {
    return READER_RES_NOT_SUPPORTED;
  }
  virtual READER_RES OpenDocumentAnew(std::u16string_view, IConfigMgr**) { return READER_RES_NOT_SUPPORTED; }

  // The same number for the same object, and one that nothing else has.
  std::uint32_t GetObjectId(const void* object) {
    const auto [known, isNew] = objectIds.emplace(object, nextNumber);
    nextNumber += isNew;
    return known->second;
  }

  // Where counts of the files multiply, as the instances of assemblies in assemblies do, small files could
  // take gigabytes and hours. So the products are paid for, in bytes that are kept or gone through, from an
  // allowance that grows with the files. Throws when it is used up.
  void Spend(std::int64_t bytes) {
    if (bytes > allowance) throw std::bad_alloc();
    allowance -= bytes;
  }
  void AllowFor(std::int64_t fileSize) { allowance += 300 * fileSize; }

  std::recursive_mutex lock;
  std::int64_t allowance = 256 << 20;
  std::uint32_t nextNumber = 0;
  std::map<const void*, std::uint32_t> objectIds;
  std::u16string temporaryFolder;             // without a trailing '\'; empty: the system's
  std::vector<std::u16string> searchFolders;  // each ends with '\'
  std::vector<std::u16string> loadingBodies;  // paths of parts that refer to each other
  int openedForBodies = 0;                    // parts, since the first of these began
  std::u16string assemblyFolder;              // of the assembly that was opened, ending with '\'
  // The holders of documents that lie inside others, in lower case: by the path of its temporary file the
  // outermost one that holds it, and by its name where an imported one lies.
  std::map<std::u16string, const CSolidWorksDoc*> holders;
  std::map<std::u16string, std::pair<CSolidWorksDoc*, const Stream*>> importedComponents;
};
