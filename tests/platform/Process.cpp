/*
 * Checks that the temporary folder follows the environment and that names drawn in a row differ;
 * the Windows test changes variables of its own process, calls PrepareTempFolder and then looks at
 * TempFolder.
 */
#include "platform/Process.h"

#include <gtest/gtest.h>

#ifdef _WIN32
#include "kit/TestFolder.h"
#include "platform/windows/Native.h"

// TEMP, when it names no folder, is taken from the next variable that does.
TEST(Process, FindsAFolderForTemporaryFiles) {
  const std::u16string folder = TempFolder();
  ASSERT_NE(folder, u"");
  SetEnvironmentVariableW(L"TMP", nullptr);
  // With TMP gone, this is the variable left to fall back on, so each unusable TEMP below must
  // lead to this folder.
  SetEnvironmentVariableW(L"USERPROFILE", Native(folder).c_str());
  TestFolder other;
  const std::wstring file = Native(other.Add(u"file", Buffer()));
  for (const wchar_t* missing : {L"Q:\\missing", static_cast<const wchar_t*>(nullptr), file.c_str()}) {
    SetEnvironmentVariableW(L"TEMP", missing);
    EXPECT_TRUE(PrepareTempFolder());
    EXPECT_EQ(TempFolder(), folder);
  }
  {
    const CurrentFolder current(other.Path());
    SetEnvironmentVariableW(L"TEMP", L".");
    EXPECT_TRUE(PrepareTempFolder());
  }
  // The dot was resolved while the other folder was current, and the result has to outlast the
  // return from it.
  EXPECT_EQ(TempFolder(), other.Path());
  SetEnvironmentVariableW(L"TEMP", Native(folder).c_str());
}
#endif

TEST(Process, NamesTemporaryFilesApart) {
  // The number in front starts over here, which makes the 1_ below certain whatever ran before.
  RestartTempNames();
  const std::u16string first = NextTempName();
  EXPECT_TRUE(first.starts_with(u"1_"));
  EXPECT_NE(first, NextTempName());
}
