#include "platform/File.h"

#include <gtest/gtest.h>

#include "document/TempFile.h"

#ifdef _WIN32
#include "platform/windows/Native.h"
#endif

TEST(File, TellsWhyItDoesNotOpen) {
  const auto why = [](std::u16string_view path) {
    READER_RES failure = READER_RES_OK;
    EXPECT_FALSE(File::Open(path, &failure));
    return failure;
  };
  const std::optional<TempFile> file = TempFile::Create({}, u"file", u"tmp");
  ASSERT_TRUE(file);
  EXPECT_EQ(why(file->Path() + u"x"), READER_RES_FAILED);
#ifdef _WIN32
  EXPECT_EQ(why(u"a?.sldprt"), READER_RES_INVALID_PATH);
  const HANDLE held = CreateFileW(NativePath(file->Path()).c_str(), GENERIC_READ, 0, nullptr, OPEN_EXISTING,
                                  FILE_ATTRIBUTE_NORMAL, nullptr);
  EXPECT_EQ(why(file->Path()), READER_RES_FILE_IN_USE);
  CloseHandle(held);
#endif
}
