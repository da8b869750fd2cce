#pragma once

#include "document/SolidWorksDoc.h"
#include "kit/writers/Bytes.h"

enum class DocumentForm { Compound, SingleFile };
constexpr DocumentForm kDocumentForms[] = {DocumentForm::Compound, DocumentForm::SingleFile};

// Puts a document together from named streams:
//
//   TestDocument document(DocumentWriter(9000).Add(u"Contents/CMgr", bytes));
//   EXPECT_EQ(document->Get<CCMgr>().…)
class DocumentWriter {
 public:
  // In the form that documents of the version usually have.
  explicit DocumentWriter(std::int32_t version, DocumentType type = DocumentType::Part)
      : DocumentWriter(version, type, version < 8000 ? DocumentForm::Compound : DocumentForm::SingleFile) {}
  DocumentWriter(std::int32_t version, DocumentType type, DocumentForm form);

  DocumentWriter& Add(std::u16string path, Buffer data);

  DocumentType Type() const { return type_; }
  Buffer Write() const;

 private:
  DocumentType type_;
  DocumentForm form_;
  std::vector<std::pair<std::u16string, Buffer>> streams_;
};

// For a document object that shares its root, which lives longer.
inline std::shared_ptr<CSolidWorksDoc> Lend(CSolidWorksDoc& root) { return {std::shared_ptr<void>(), &root}; }

// A document on disk, opened in a session of its own.
class TestDocument {
 public:
  explicit TestDocument(const DocumentWriter& writer);
  CSolidWorksDoc& operator*() { return root_; }
  CSolidWorksDoc* operator->() { return &root_; }
  const std::u16string& Path() const { return file_.Path(); }

 private:
  TempFile file_;
  Session session_;
  CSolidWorksDoc root_{session_};
};
