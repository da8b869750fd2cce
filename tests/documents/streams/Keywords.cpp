#include "streams/Keywords.h"

#include <gtest/gtest.h>

#include "config/Header.h"
#include "kit/real/RealDocuments.h"

TEST(RealKeywords, NameTheFeaturesAsTheHeaderDoes) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (IsFromConverter(root)) return;
    const Keywords& keywords = root.Get<Keywords>();
    ASSERT_EQ(bool(keywords), document.version >= 3400);
    if (!keywords || root.Version() < 0) return;
    EXPECT_FALSE(keywords.Records().empty());
    const CHeader& header = root.Get<CHeader>();
    int known = 0, alike = 0;
    for (const KeywordRecord& record : keywords.Records()) {
      if (record.element != "Feature") continue;
      const HeaderObject* object = record.id() ? header.Find(*record.id()) : header.Find(record.name());
      known += object != nullptr;
      alike += object && object->name == record.name();
    }
    EXPECT_GT(2 * alike, known);
  });
}
