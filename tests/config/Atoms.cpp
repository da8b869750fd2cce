#include "config/bodies/Atoms.h"

#include <gtest/gtest.h>

#include "kit/Stopwatch.h"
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
