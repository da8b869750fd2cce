#include "objects/Host.h"

#include <gtest/gtest.h>

#include <array>
#include <stdexcept>

#include "platform/Bytes.h"

namespace {

struct IThing {
  virtual READER_RES GetName(WideChar** name) = 0;
};

class CThing final : public IThing {
 public:
  explicit CThing(std::u16string name) : name_(std::move(name)) {}
  READER_RES GetName(WideChar** name) override { return HandOut(name, name_); }

 private:
  std::u16string name_;
};

TEST(Host, GuardStopsWhateverEscapes) {
  std::recursive_mutex lock;
  const auto run = [&](auto operation) { return Guarded(operation, &lock); };
  EXPECT_EQ(run([] { return READER_RES_NOT_LOADED; }), READER_RES_NOT_LOADED);
  EXPECT_EQ(run([]() -> READER_RES { throw std::bad_alloc(); }), READER_RES_FAILED);
  EXPECT_EQ(run([]() -> READER_RES { throw 7; }), READER_RES_FAILED);
  EXPECT_TRUE(lock.try_lock());
  lock.unlock();
}

TEST(Host, HandsOutBlocksOfTheHostsOwn) {
  std::uint32_t count = 9;
  WideChar** texts = nullptr;
  ASSERT_EQ(HandOut(&count, &texts, std::vector<std::u16string>{u"a", u"", u"\u00FC"}), READER_RES_OK);
  ASSERT_EQ(count, 3u);
  EXPECT_EQ(std::u16string(texts[1]), u"");
  EXPECT_EQ(std::u16string(texts[2]), u"\u00FC");
  for (std::uint32_t i = 0; i < count; ++i) FreeHostBlock(texts[i]);
  FreeHostBlock(texts);

  double* point = nullptr;
  ASSERT_EQ(HandOut(&point, std::array{1.0, 2.0, 3.0}), READER_RES_OK);
  EXPECT_EQ(point[2], 3.0);
  FreeHostBlock(point);

  std::int32_t size = 9;
  auto* bytes = reinterpret_cast<std::uint8_t*>(&size);
  EXPECT_EQ(HandOut(&size, &bytes, Buffer()), READER_RES_OK);
  EXPECT_EQ(size, 0);
  EXPECT_EQ(bytes, nullptr);
}

TEST(Host, RefusesAnOperationWithoutAPlaceForItsResult) {
  EXPECT_EQ(HandOut(static_cast<WideChar**>(nullptr), u"text"), READER_RES_FAILED);
  std::int32_t size = 9;
  std::uint8_t** nowhere = nullptr;
  EXPECT_EQ(HandOut(&size, nowhere, Buffer{1}), READER_RES_FAILED);
  EXPECT_EQ(size, 9);
}

TEST(Host, LeavesAloneWhatTheObjectDoesNotHave) {
  double value = 2.5;
  EXPECT_EQ(HandOut(&value, std::optional<double>()), READER_RES_NOT_AVAILABLE);
  EXPECT_EQ(value, 2.5);
  EXPECT_EQ(HandOut(&value, std::optional(4.0)), READER_RES_OK);
  EXPECT_EQ(value, 4.0);
}

TEST(Host, GivesAnItemOnlyInsideItsList) {
  std::vector<std::unique_ptr<CThing>> things;
  things.push_back(std::make_unique<CThing>(u"first"));
  things.push_back(std::make_unique<CThing>(u"second"));
  IThing* thing = nullptr;
  EXPECT_EQ(Item(things, -1, &thing), READER_RES_BAD_INDEX);
  EXPECT_EQ(Item(things, 2u, &thing), READER_RES_BAD_INDEX);
  EXPECT_EQ(thing, nullptr);
  EXPECT_EQ(Item(things, 1, &thing), READER_RES_OK);
  EXPECT_EQ(thing, things[1].get());
}

}  // namespace
