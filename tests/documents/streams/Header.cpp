#include "streams/Header.h"

#include <gtest/gtest.h>

#include "kit/real/RealDocuments.h"
#include "platform/Path.h"

namespace {

// The number of objects, as the list itself begins with it.
std::size_t StoredCount(CDataParser in) {
  return in.FindClassHeader("suObList") ? in.Read<std::uint16_t>() : 0;
}

}  // namespace

TEST(RealHeaders, ListEveryObject) {
  ForEachDocument(kServedDocuments, [](const RealDocument&, CSolidWorksDoc& root) {
    const DocumentHeader& header = root.Get<CHeader>().Record();
    EXPECT_EQ(header.objects.size(), StoredCount(root.Streams().First(StreamKind::Header).Parser()));
    // Ids tell nothing: the instances of a block share one, and so do all freeze bars that a part has had.
    for (const HeaderObject& object : header.objects) EXPECT_NE(object.created, 0);
  });
}

TEST(RealHeaders, EndWithTheDocumentItself) {
  ForEachDocument(kServedDocuments, [](const RealDocument& document, CSolidWorksDoc& root) {
    const DocumentHeader& header =
        (IsFromConverter(root) ? root.Get<CHeader>(0) : root.Get<CHeader>()).Record();
    EXPECT_EQ(header.document.type, static_cast<int>(document.type) + 2);
    EXPECT_GT(header.document.created, 788918400);  // 1995
    EXPECT_TRUE(document.version == 1950 || header.document.created <= header.document.modified);
    for (const ExternalObject& reference : header.references) {
      if (reference.path.empty()) continue;  // it was never saved
      EXPECT_EQ(FileNameOf(reference.path).substr(0, reference.name.size()), reference.name);
    }
  });
}
