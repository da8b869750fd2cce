#include "fuzz/Fuzz.h"

#include <random>

namespace {

// Changes a few bytes, mostly to values at which a size or a tag turns over, cuts or repeats a piece.
void Damage(Buffer& data, std::mt19937& random) {
  constexpr std::uint8_t kTelling[] = {0, 1, 0x7F, 0x80, 0xFE, 0xFF};
  for (int changes = random() % 4 + 1; changes > 0 && !data.empty(); --changes) {
    const auto at = data.begin() + random() % data.size();
    switch (random() % 8) {
      case 0:
        data.erase(at, at + random() % (data.end() - at) + 1);
        break;
      case 1: {
        const Buffer piece(at, std::min(at + 64, data.end()));
        data.insert(data.begin() + random() % data.size(), piece.begin(), piece.end());
        break;
      }
      case 2:
        *at ^= 1 << random() % 8;
        break;
      default:
        *at = kTelling[random() % std::size(kTelling)];
    }
  }
}

}  // namespace

void FuzzBriefly(const std::vector<Buffer>& seeds, void (*read)(Bytes data)) {
  std::mt19937 random(1);
  for (const Buffer& seed : seeds) {
    read(seed);
    for (int run = 0; run < 500; ++run) {
      Buffer data = seed;
      Damage(data, random);
      read(data);
    }
  }
}
