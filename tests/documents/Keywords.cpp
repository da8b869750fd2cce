#include "streams/Keywords.h"

#include <gtest/gtest.h>

#include "kit/RealDocuments.h"
#include "streams/Header.h"

TEST(RealKeywords, NameTheFeaturesAsTheHeaderDoes) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    const Keywords& keywords = root.Get<Keywords>();
    ASSERT_EQ(bool(keywords), document.version >= 3400);
    if (!keywords || root.Version() < 0) return;
    EXPECT_FALSE(keywords.Records().empty());
    int known = 0;
    for (const HeaderObject& object : root.Get<CHeader>().Record().objects) {
      const KeywordRecord* record = keywords.Find(object.name);
      known += record && record->id().value_or(object.id) == object.id;
    }
    EXPECT_GT(known, 0);
  });
}
