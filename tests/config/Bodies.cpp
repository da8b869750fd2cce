#include <gtest/gtest.h>

#include <ctime>

#include "config/bodies/Atoms.h"
#include "config/bodies/EmbeddedBodies.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/HeaderWriter.h"
#include "kit/writers/Packing.h"
#include "streams/Header.h"

// Up to version 4400 the records of features hold them, with other data between.
TEST(Atoms, AreFoundInOldVersionsByTheirValues) {
  for (const int version : {2200, 2500, 2800, 3400, 3800, 4400}) {
    HeaderWriter out(version);
    out.Object("suObList").Count(2);
    out.Named(1, u"F1", {{0, 1}});
    out.Named(2, u"F2", {{0, 2}});
    for (const int id : {11, 12}) {
      out.U32(-1, -1, 5, 1, 1).Object("moAtom_c");
      if (id == 11) out.Object("moCStringHandle_c").String(u"mine");
      if (id == 12) out.Null();
      out.Zeros(8).U32(-1).Zeros(8).Fill("[>2500 skip4 [<3800 skip2] [=3400 skip4]]");
      out.U32(id, id == 11, 2, 1).Zeros(8).U32(id == 12, 1);
      if (version >= 2500) out.U32(-1, 44, 0, 0);
    }
    TestDocument document(DocumentWriter(version).Add(u"Contents/Config-0", out.Data()));
    const std::vector<Atom> atoms = ReadAtoms(out.Parser(), document->Get<CHeader>(0));
    ASSERT_EQ(atoms.size(), 2u) << version;
    EXPECT_EQ(atoms[0].name, u"mine") << version;
    EXPECT_EQ(atoms[0].lastFeature, 2) << version;
    EXPECT_TRUE(atoms[0].isPast && !atoms[0].isHidden) << version;
    EXPECT_EQ(atoms[1].name, u"") << version;
    EXPECT_TRUE(!atoms[1].isPast && atoms[1].isHidden) << version;
    EXPECT_EQ(atoms[1].group, version < 2500 ? 0 : 44) << version;
  }
}

// Of curves that tell it neither way before their data, lists behind them do.
TEST(EmbeddedBodies, MayTellBehindTheirDataThatTheyAreHidden) {
  for (const int version : {4100, 10000}) {
    for (const int hidden : {0, 1}) {
      ArchiveWriter out(version);
      const Buffer packed = PackInChunks(Buffer(9, 'x'));
      out.Zeros(30).U32(packed.size()).Append(packed).Fill("[>4100 skip2] skip16");
      out.U16(3).U32(7, 7, 7).U16(3).Zeros(50).U16(3).U32(1, 2, 3).Zeros(6).U16(hidden);
      const std::vector<EmbeddedBody> bodies = FindEmbeddedBodies(out.Parser());
      ASSERT_EQ(bodies.size(), 1u);
      EXPECT_EQ(IsCurveHidden(out.Parser(), bodies[0]), hidden) << version;
    }
  }
}

// The long form of a reference to the first atom is also the beginning of a list, and the second its count.
TEST(AtomChanges, AreNotReadFromEveryPlaceOfOneLongList) {
  std::vector<Atom> atoms(2);
  atoms[0].object = 1;
  atoms[1].object = 0x7FFE;
  ArchiveWriter out(9000);
  for (int i = 0; i < 100'000; ++i) out.U16(0x7FFF).U32(1).U16(0x7FFE);
  const std::clock_t start = std::clock();
  EXPECT_TRUE(ReadAtomChanges(out.Parser(), {}, atoms).empty());
  EXPECT_LT(std::clock() - start, 5 * CLOCKS_PER_SEC);
}
