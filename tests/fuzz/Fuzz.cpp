/*
 * Keeps the fuzz targets by name and runs each on its seeds and on 500 damaged copies of every
 * seed.
 */
#include "fuzz/Fuzz.h"

#include "kit/Damage.h"

// A local static, because targets are added while the globals of other files are still being made,
// and the map must exist by then.
std::map<std::string, FuzzTarget>& FuzzTargets() {
  static std::map<std::string, FuzzTarget> targets;
  return targets;
}

bool AddFuzzTarget(const char* name, FuzzTarget target) { return FuzzTargets().emplace(name, target).second; }

void FuzzBriefly(const FuzzTarget& target) {
  // A fixed start makes the same damage in each run, so a failure can be repeated.
  Random random(1);
  for (const Buffer& seed : target.makeSeeds()) {
    target.read(seed);
    for (int run = 0; run < 500; ++run) {
      Buffer data = seed;
      Damage(data, random);
      target.read(data);
    }
  }
}
