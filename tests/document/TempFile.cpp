#include "document/TempFile.h"

#include <gtest/gtest.h>

#include "document/TransmitFile.h"
#include "kit/DocumentWriter.h"
#include "kit/Packing.h"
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
    EXPECT_FALSE(TempFile::CreateAs(first->Path()));
    path = first->Path();
    EXPECT_TRUE(Exists(path));
  }
  EXPECT_FALSE(Exists(path));
  EXPECT_FALSE(TempFile::Create(u"no\\such\\folder", u"x", u".tmp"));
}

TEST(TransmitFile, HoldsAHeaderAndTheBodiesUntilTheDocumentGoes) {
  const Buffer bodies(3000, 'b');
  const Buffer meshes(200, 'm');
  Buffer partition = PackInChunks(bodies, 1000);
  partition.insert(partition.begin(), 4, 0);
  std::u16string path, meshPath;
  {
    TestDocument document(DocumentWriter(9000));
    EXPECT_FALSE(WriteMeshFile(*document, partition, u"x.xmp_bin"));
    const Buffer second = PackInChunks(meshes);
    partition.insert(partition.end(), second.begin(), second.end());
    path = WriteTransmitFile(*document, partition, u"Config-0-Partition", u".xmp_bin").value();
    meshPath = WriteMeshFile(*document, partition, path).value();

    const Buffer file = ReadWholeFile(path).value();
    EXPECT_EQ(std::string(file.begin() + 80, file.begin() + 93), "\n**PARASOLID ");
    EXPECT_EQ(Buffer(file.begin() + 492, file.end()), bodies);
    EXPECT_EQ(meshPath, path.substr(0, path.size() - 8) + u".xmm_bin");
    EXPECT_EQ(ReadWholeFile(meshPath), meshes);

    partition[30] ^= 1;
    EXPECT_FALSE(WriteTransmitFile(*document, partition, u"Config-0-Partition", u".xmp_bin"));
  }
  EXPECT_FALSE(Exists(path) || Exists(meshPath));
}
