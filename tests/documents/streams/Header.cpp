#include "config/Header.h"

#include <gtest/gtest.h>

#include "config/CMgrHdr.h"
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
    const bool hasOne = bool(root.Streams().First(StreamKind::Header));  // some converters write none
    const DocumentHeader& header = (hasOne ? root.Get<CHeader>() : root.Get<CHeader>(0)).Record();
    EXPECT_EQ(header.document.type, static_cast<int>(document.type) + 2);
    constexpr std::uint32_t k1995 = 788918400;
    EXPECT_GT(header.document.created, k1995);
    // It need not be later: clocks are set back.
    EXPECT_TRUE(document.version == 1950 || header.document.modified > k1995);
    for (const Configuration& it : root.Get<CMgrHdr>().All())
      EXPECT_GT(root.Get<CHeader>(it.id).Record().document.created, k1995) << it.id;
    for (const ExternalObject& reference : header.references) {
      if (reference.path.empty()) continue;  // it was never saved
      EXPECT_EQ(FileNameOf(reference.path).substr(0, reference.name.size()), reference.name);
    }
  });
}
