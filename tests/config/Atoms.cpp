#include "config/bodies/Atoms.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "config/Header.h"
#include "kit/Stopwatch.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/HeaderWriter.h"
#include "platform/File.h"

// Where no feature has its lists, a search for each would take a minute here.
TEST(Atoms, AreLookedForOnceForAllFeatures) {
  std::map<std::int32_t, std::int64_t> places;
  std::vector<Atom> atoms;
  for (int i = 1; i <= 10000; ++i) {
    places[i] = i;
    Atom& atom = atoms.emplace_back();
    atom.feature = i;
    atom.object = i;
  }
  const Buffer features(20'000'000);
  const Stopwatch watch;
  EXPECT_TRUE(ReadAtomChanges(CDataParser(features, 9000), places, atoms).empty());
  EXPECT_LT(watch.Seconds(), 5);
}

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

// The long form of a reference to the first atom is also the beginning of a list, and the second its count.
TEST(AtomChanges, AreNotReadFromEveryPlaceOfOneLongList) {
  std::vector<Atom> atoms(2);
  atoms[0].object = 1;
  atoms[1].object = 0x7FFE;
  ArchiveWriter out(9000);
  for (int i = 0; i < 100'000; ++i) out.U16(0x7FFF).U32(1).U16(0x7FFE);
  const Stopwatch watch;
  EXPECT_TRUE(ReadAtomChanges(out.Parser(), {}, atoms).empty());
  EXPECT_LT(watch.Seconds(), 5);
}
