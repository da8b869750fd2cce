#include "archive/ClassNames.h"

#include <gtest/gtest.h>

#include "kit/writers/ArchiveWriter.h"

TEST(ClassNames, KnowsTheClassOfEveryObject) {
  ArchiveWriter out;
  out.Null().Object("moNodeName_c");
  const std::uint32_t first = out.LastObject();
  out.Object("su_CObList", 0).Object("moNodeName_c").Reference(first).Reference(out.LastObject());
  out.Reference(first - 1).Reference(99).U16(0x7FFF).U32(0x80000001).U16(0x7FFF).U32(first).U16(0x8000);
  CDataParser in = out.Parser();
  ClassNames names;
  EXPECT_EQ(names.Read(in).kind, ObjectTag::Null);
  const ObjectTag name = names.Read(in);
  EXPECT_TRUE(name);
  EXPECT_EQ(name.className, "moNodeName_c");
  EXPECT_EQ(name.schema, 1);
  const ObjectTag list = names.Read(in);
  EXPECT_EQ(list.className, "su_CObList");
  EXPECT_EQ(list.schema, 0);
  const ObjectTag second = names.Read(in);
  EXPECT_TRUE(second);
  EXPECT_EQ(second.classPlace, name.classPlace);
  for (const ObjectTag& object : {name, second}) {
    const ObjectTag reference = names.Read(in);
    EXPECT_EQ(reference.kind, ObjectTag::Reference);
    EXPECT_EQ(reference.place, object.place);
    EXPECT_EQ(reference.className, "moNodeName_c");
  }
  for (const char* what : {"a class", "a number beyond the last"}) {
    const ObjectTag reference = names.Read(in);
    EXPECT_EQ(reference.kind, ObjectTag::Reference) << what;
    EXPECT_EQ(reference.place, -1) << what;
  }
  EXPECT_EQ(names.Read(in).className, "moNodeName_c");  // the long forms
  EXPECT_EQ(names.Read(in).place, name.place);
  EXPECT_EQ(names.Read(in).kind, ObjectTag::Null);
  EXPECT_EQ(in.Left(), 0);
}

TEST(ClassNames, LearnsTheNumbersInMidStream) {
  ArchiveWriter out(0, 70);
  out.Object("moExtObject_c").Object("moCStringHandle_c");
  const std::uint32_t first = out.LastObject();
  out.Object("moCStringHandle_c").Reference(first).Reference(12);
  CDataParser in = out.Parser();
  ClassNames names = ClassNames::InMidStream();
  names.Read(in);
  const ObjectTag handle = names.Read(in, "moCStringHandle_c");
  EXPECT_EQ(names.Next(), 0);
  EXPECT_EQ(names.Read(in, "moCStringHandle_c").classPlace, handle.classPlace);
  EXPECT_EQ(names.Next(), 75);
  EXPECT_EQ(names.Read(in).place, handle.place);
  EXPECT_EQ(names.Read(in).place, -1);  // from before we began
}

TEST(ClassNames, LeavesOutNumbersOfAnotherStream) {
  ArchiveWriter out(0, 1);
  out.Object("moPart_c");
  ArchiveWriter rest(0, 8);
  rest.Object("moNodeName_c").Reference(9).Reference(2).Reference(5).Object("moNodeName_c").Reference(10);
  out.Append(rest.Data());
  CDataParser in = out.Parser();
  ClassNames names;
  names.Read(in);
  names.Advance(5);
  EXPECT_EQ(names.Next(), 8);
  const ObjectTag name = names.Read(in);
  EXPECT_EQ(names.Read(in).place, name.place);
  EXPECT_EQ(names.Read(in).className, "moPart_c");
  EXPECT_EQ(names.Read(in).place, -1);
  const ObjectTag second = names.Read(in);
  EXPECT_EQ(names.Read(in).place, second.place);
}

TEST(ClassNames, RefusesNamesThatAreNone) {
  for (const std::uint16_t length : {0, 64}) {
    ArchiveWriter out;
    out.U16(0xFFFF, 1, length).Zeros(100);
    CDataParser in = out.Parser();
    EXPECT_FALSE(ClassNames().Read(in));
    EXPECT_TRUE(in.Spent());
  }
}
