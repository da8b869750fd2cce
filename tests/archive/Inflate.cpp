#include "archive/formats/Inflate.h"

#include <gtest/gtest.h>

#include <functional>

#include "archive/formats/Implode.h"
#include "kit/writers/Bytes.h"
#include "kit/writers/Packing.h"

namespace {

std::optional<Buffer> Exploded(Bytes imploded, std::uint64_t most = 1000) {
  Buffer data;
  return Explode(imploded, most, data) ? std::optional(data) : std::nullopt;
}

}  // namespace

TEST(Inflate, GivesTheStatedSizeOrNothing) {
  const Buffer data(1000, 'x');
  const Buffer packed = DeflateRaw(data);
  EXPECT_EQ(Unpacker().InflateRaw(packed, 1000), data);
  EXPECT_EQ(Unpacker().InflateRaw(packed, 999), std::nullopt);
  EXPECT_EQ(Unpacker().InflateRaw(packed, 1001), std::nullopt);
  EXPECT_EQ(Unpacker().InflateRaw(Bytes(packed).first(packed.size() - 1), 1000), std::nullopt);
  EXPECT_EQ(Unpacker().InflateRaw(packed, std::uint64_t{1} << 40), std::nullopt);
  EXPECT_EQ(Unpacker().InflateRaw({}, 0), Buffer());
}

TEST(Inflate, JoinsChunks) {
  const Buffer data = ToBuffer("What a body stream holds");
  Buffer stream = PackInChunks(data, 10);
  stream.insert(stream.begin(), {1, 2, 3, 4});
  EXPECT_EQ(Unpacker().InflateStreamData(stream), data);
  EXPECT_EQ(Unpacker().InflateStreamData(PackInChunks({})), Buffer());
}

TEST(Inflate, RefusesDamagedChunks) {
  const struct {
    const char* what;
    std::function<void(Buffer&)> damage;
  } cases[] = {
      {"the first chunk", [](Buffer& stream) { stream[30] ^= 1; }},
      {"an inflated size that cannot be", [](Buffer& stream) { stream[19] = 0xFF; }},
      {"a packed size beyond the end", [](Buffer& stream) { stream[23] = 0xFF; }},
      {"no end", [](Buffer& stream) { stream.erase(stream.end() - 8, stream.end()); }},
      {"no marker", [](Buffer& stream) { stream[0] = 0; }},
  };
  for (const auto& [what, damage] : cases) {
    Buffer stream = PackInChunks(ToBuffer("What a body stream holds"), 10);
    damage(stream);
    EXPECT_EQ(Unpacker().InflateStreamData(stream), std::nullopt) << what;
  }
}

TEST(Inflate, GivesNoMoreThanAFileOfThatSizeCanMean) {
  const Buffer first = PackInChunks(Buffer(14 << 20));
  const Buffer second = first;
  Unpacker small(100'000);
  EXPECT_TRUE(small.InflateStreamData(first));
  EXPECT_FALSE(small.InflateStreamData(second));
  EXPECT_TRUE(small.InflateStreamData(first));  // it counts once

  Unpacker large(500'000);
  EXPECT_TRUE(large.InflateStreamData(first));
  EXPECT_TRUE(large.InflateStreamData(second));

  Buffer damaged = first;
  damaged.end()[-9] ^= 1;  // the last checksum
  Unpacker cheated;
  EXPECT_FALSE(cheated.InflateStreamData(damaged));
  EXPECT_FALSE(cheated.InflateStreamData(first));
}

TEST(Implode, DecodesLiteralsAndCopies) {
  EXPECT_EQ(Exploded(Buffer{0x00, 0x04, 0x82, 0x24, 0x25, 0x8F, 0x80, 0x7F}), ToBuffer("AIAIAIAIAIAIA"));

  const Buffer coded = {0x01, 0x06, 0x48, 0x6C, 0x68, 0x7E, 0x07, 0x50, 0x06, 0xF8, 0x6F, 0x04, 0xFC, 0x03};
  Buffer expected = ToBuffer("PS:   \xE9");  // and 518 bytes more, each the one 7 places before it
  while (expected.size() < 7 + 518) expected.push_back(expected[expected.size() - 7]);
  EXPECT_EQ(Exploded(coded), expected);
  EXPECT_EQ(Exploded(coded, 500), std::nullopt);
  EXPECT_EQ(Unpacker().InflateStreamData(coded), expected);
}

TEST(Implode, RefusesDamagedData) {
  const struct {
    const char* what;
    Buffer data;
  } cases[] = {
      {"nothing", {}},
      {"another coding", {0x02, 0x04, 0x82, 0x24, 0x25, 0x8F, 0x80, 0x7F}},
      {"a dictionary of another size", {0x00, 0x07, 0x82, 0x24, 0x25, 0x8F, 0x80, 0x7F}},
      {"no end", {0x00, 0x04, 0x82, 0x24, 0x25, 0x8F, 0x80}},
      {"a copy from before the start", {0x00, 0x04, 0x82, 0x7E, 0x04, 0xFC, 0x03}},
  };
  for (const auto& [what, data] : cases) EXPECT_EQ(Exploded(data), std::nullopt) << what;
}
