/*
 * Makes a fresh folder under the temporary one, notes each file added and removes just these at
 * the end.
 */
#include "kit/TestFolder.h"

#include <gtest/gtest.h>

#include "platform/Path.h"
#include "platform/Process.h"

TestFolder::TestFolder() : path_(TempFolder() + u"\\Test" + NextTempName()) {
  EXPECT_EQ(CreateNewFolder(path_), Created::Yes);
}

TestFolder::~TestFolder() {
  for (const std::u16string& file : files_) RemoveFile(file);
  RemoveFolder(path_);
  EXPECT_FALSE(Exists(path_)) << "something was left in it";
}

std::u16string TestFolder::Add(std::u16string_view name, const Buffer& data) {
  // Noted before it is written, so that a half-written file goes too.
  files_.push_back(path_ + u'\\' + std::u16string(name));
  EXPECT_TRUE(WriteWholeFile(files_.back(), data));
  return files_.back();
}

std::filesystem::path ToSystemPath(std::u16string_view path) {
  const std::string utf8 = ToNativePath(path);
  // As char8_t, the bytes are taken for UTF-8 on every platform.
  return std::u8string(utf8.begin(), utf8.end());
}
