#include "document/TempFile.h"

#include <gtest/gtest.h>

#include "document/kernel/TransmitFile.h"
#include "kit/TestKernel.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"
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

TEST(TransmitFile, HoldsAHeaderAndTheBodiesWithTheMeshesBesideIt) {
  const Buffer bodies(3000, 'b');
  const Buffer meshes(200, 'm');
  Buffer partition = PackInChunks(bodies, 1000);
  partition.insert(partition.begin(), 4, 0);
  TestDocument document(DocumentWriter(9000));
  EXPECT_FALSE(MeshFileData(*document, partition));
  const Buffer second = PackInChunks(meshes);
  partition.insert(partition.end(), second.begin(), second.end());

  const auto file = WriteTempFile(*document, u"Config-0-Partition", u".xmp_bin",
                                  TransmitFileData(*document, partition).value());
  const auto meshFile = WriteMeshFile(file.value(), MeshFileData(*document, partition).value());
  const Buffer written = ReadWholeFile(file->Path()).value();
  EXPECT_EQ(std::string(written.begin() + 80, written.begin() + 93), "\n**PARASOLID ");
  EXPECT_EQ(Buffer(written.begin() + kTextHeaderSize, written.end()), bodies);
  EXPECT_EQ(meshFile->Path(), file->Path().substr(0, file->Path().size() - 8) + u".xmm_bin");
  EXPECT_EQ(ReadWholeFile(meshFile->Path()), meshes);

  partition[30] ^= 1;
  EXPECT_FALSE(TransmitFileData(*document, partition));
}
