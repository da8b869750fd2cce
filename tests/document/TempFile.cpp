#include "document/TempFile.h"

#include <gtest/gtest.h>

#include "platform/File.h"
#include "platform/Path.h"

TEST(TempFile, IsNewAndGoesWithItsOwner) {
  std::u16string path;
  {
    const auto first = TempFile::Create({}, u"..\\..\\Config-3", u".xmt_bin");
    const auto second = TempFile::Create({}, u"Config-3", u".xmt_bin");
    ASSERT_TRUE(first && second);
    EXPECT_NE(first->Path(), second->Path());
    EXPECT_EQ(FolderOf(first->Path()), FolderOf(second->Path()));
    EXPECT_EQ(ExtensionOf(first->Path()), u".xmt_bin");
    EXPECT_FALSE(first->NameBeside(ExtensionOf(first->Path())));
    path = first->Path();
    EXPECT_TRUE(Exists(path));
  }
  EXPECT_FALSE(Exists(path));
  EXPECT_FALSE(TempFile::Create(u"no\\such\\folder", u"x", u".tmp"));
}
