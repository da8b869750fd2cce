#include "objects/properties/Property.h"

#include <gtest/gtest.h>

#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"

namespace {

READER_RES ReadTwo(CSolidWorksDoc&, PropertyList& list) {
  list = {{u"Date", DocumentProperty::Date, u"03/20/2023", u"03/20/2023", 0x100000002},
          {u"Empty", DocumentProperty::Text, {}, {}}};
  return READER_RES_OK;
}
READER_RES ReadNothing(CSolidWorksDoc&, PropertyList&) { return READER_RES_FAILED; }

}  // namespace

TEST(Property, IsHandedOutWithWhatItHas) {
  TestDocument document(DocumentWriter(9000));
  auto& properties = document->Get<PropertiesFrom<ReadTwo>>();
  ICustomProp* date = nullptr;
  ICustomProp* empty = nullptr;
  ASSERT_EQ(properties.Get(0, &date), READER_RES_OK);
  ASSERT_EQ(properties.Get(1, &empty), READER_RES_OK);
  EXPECT_EQ(properties.Get(2, &empty), READER_RES_BAD_INDEX);
  EXPECT_EQ(properties.Get(-1, &empty), READER_RES_BAD_INDEX);

  std::uint32_t low = 0, high = 0;
  EXPECT_EQ(date->GetDateValue(&low, &high), READER_RES_OK);
  EXPECT_EQ(low, 2);
  EXPECT_EQ(high, 1);
  EXPECT_EQ(empty->GetDateValue(&low, &high), READER_RES_NOT_AVAILABLE);

  EXPECT_EQ(Answer(date, &ICustomProp::GetResolvedValue), u"03/20/2023");
  EXPECT_EQ(Answer(empty, &ICustomProp::GetValue), u"(none)");
}

TEST(Property, CountsFailWhereTheListCannotBeRead) {
  TestDocument document(DocumentWriter(9000));
  auto& properties = document->Get<PropertiesFrom<ReadNothing>>();
  std::uint32_t count = 7;
  EXPECT_EQ(properties.GetCount(&count), READER_RES_FAILED);
  EXPECT_EQ(properties.GetCount(&count), READER_RES_FAILED);
  EXPECT_EQ(count, 7);
}
