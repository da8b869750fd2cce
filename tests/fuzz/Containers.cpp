#include "document/container/Streams.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"

namespace {

std::vector<Buffer> Documents() {
  std::vector<Buffer> documents;
  for (const DocumentForm form : {DocumentForm::Compound, DocumentForm::SingleFile}) {
    documents.push_back(DocumentWriter(9000, DocumentType::Part, form)
                            .Add(u"Contents/CMgr", Buffer(300, 1))
                            .Add(u"Contents/DisplayLists__ZLB", PackInChunks(Buffer(70, 2)))
                            .Write());
  }
  return documents;
}

}  // namespace

// Whatever the file holds, a document opens or does not, and its streams are there or are not.
FUZZ(Containers, Documents()) {
  static const TempFile file = TempFile::Create({}, u"Fuzz", u".SLDPRT").value();
  ASSERT_TRUE(WriteWholeFile(file.Path(), data));
  StreamDirectory streams;
  streams.Open(file.Path(), true);
  for (const Stream& stream : streams) ASSERT_EQ(stream.Parser().Size(), stream.Parser().Left());
}
