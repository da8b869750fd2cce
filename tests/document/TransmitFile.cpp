#include "document/kernel/TransmitFile.h"

#include <gtest/gtest.h>
#include "kit/TestKernel.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"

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
