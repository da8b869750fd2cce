#include "config/assembly/ComponentLists.h"

#include <utility>

#include "Features/Placement.h"
#include "Features/references/ExternalObjects.h"
#include "Features/scene/RenderScene.h"
#include "config/CMgr.h"

namespace {

constexpr int kDeepest = 64;  // configurations in configurations, and components in components

struct WrapperClass {
  std::string_view name;
  Layout layout;
};
constexpr WrapperClass kWrappers[] = {
    {"moBodyFeatRef_w", "skip10"},
    {"moCircleRef_w", "u8 u16 [>2800 u16 u32] [>3100 u16] [>3400 u32] skip56"},
    {"moConeRef_w", "skip64"},
    {"moConstSurfRef_w", "u32"},
    {"moCylinderRef_w", "skip56"},
    {"moEndPointRef_w", "skip36"},
    {"moGeneralCurveRef_w", "u8 [>2800 u16 u32] [>3100 u16] [>3400 u32]"},
    {"moLineRef_w", "skip49 [>3400 skip16]"},
    {"moPlaneRef_w", "skip48"},
    {"moPointRef_w", "[>3400 u32] skip24"},
    {"moSingleFaceRef_w", "u32 u16 a:u16 ?a({a: u8} skip8) [>3100 u32]"},
    {"moSketchExtRef_w", "u16 [>2500 u16]"},
    {"moSolidRef_w", "u32"},
    {"moSphereRef_w", "skip32"},
    {"moTempAxisRef_w", "skip49"},
};

// In these layouts `obj` is only a tag, whatever class it names. An object whose class is given is read
// whole.
class ListReader final : private ObjectReader {
 public:
  explicit ListReader(const CDataParser& in) : in_(in) {}

  ComponentLists Read() {
    if (!entries_.ReadManager()) return {};
    ReadConfiguration(0);  // the active one
    Pass("obj u32");
    ReadConfigurations(0);
    Pass("{u32: obj<moExtObject_c>} u32");
    lists_.isInStep = in_ && (in_.Version() <= 4100 || in_.StartsWith(kTextMarker));
    return std::move(lists_);
  }

  // For a stream with something unknown behind the components of a configuration.
  ComponentLists Search() {
    if (!entries_.ReadManager()) return {};
    for (ReadUpToEnd(0); in_; ReadUpToEnd(0)) {
      CDataParser& cursor = in_;
      const std::int64_t end = cursor.Position();
      if (!entries_.FindConfiguration()) break;
      // What can be read of the bytes between keeps the numbers of later objects right.
      const CDataParser next = cursor;
      cursor = next.At(end).Until(next.Position());
      PassEnd();
      cursor = next;
    }
    return std::move(lists_);
  }

 private:
  bool ReadObject(CDataParser&, std::string_view className) override {
    return className.empty() ? ReadTag() : in_.ReadObject(className) != nullptr;
  }
  bool ReadTag() { return static_cast<bool>(in_.Names().Read(in_)); }
  void Pass(Layout layout) { in_.CDataParser::Pass(layout, *this); }
  void Expect(bool isSo) {
    if (!isSo) in_.Fail();
  }
  template <class Read>
  void List(Read read) {
    in_.Times(in_.Read<std::int16_t>(), read);
  }

  void ReadConfiguration(int depth) {
    ReadUpToEnd(depth);
    PassEnd();
  }

  // Its components are the last that we want of a configuration.
  void ReadUpToEnd(int depth) {
    Expect(depth < kDeepest);
    ConfigurationRecord record;
    entries_.ReadConfiguration(record);
    Pass(R"(
        skip100 [>1950 skip8] [>2500 skip8] [>4100 u32] [>4400 u32*2]  // with the mass properties
        [>5000 skip16 str*2 u32 skip96 u32] [>8000 u16] u32
        ?obj({u16: obj str u16}) [<3800 u16]                           // exploded views)");
    ReadConfigurations(depth + 1);  // those that are derived from it
    Pass("[>3400 u16] [<3800 u32] [>1950 u32 ?obj({u16: obj u32}) u32]");
    in_.Version() > 9000 ? PassSettings() : PassOldSettings();
    for (int i = 0; i < 2; ++i) {
      Expect(ReadTag());
      ReadState();
    }
    Pass("?obj(str u32) ?obj({u16: ?obj(str u32)})");
    const auto count = in_.Read<std::int16_t>();
    Expect(count >= 0);
    Pass("[>4400 u16]");
    ComponentList list;
    if (in_) list.reserve(count);
    in_.Times(count, [&] { Expect(ReadComponent(list.emplace_back(), 0)); });
    if (in_) lists_.ofConfiguration.emplace(record.id, std::move(list));
  }

  // One that stood before is only referred to.
  void ReadConfigurations(int depth) {
    List([&] { PeekStoredTag(in_) ? ReadConfiguration(depth) : Pass("obj"); });
  }

  void PassSettings() {
    in_.Skip(1);
    if (in_.Read<std::uint8_t>() != 0) {
      in_.Skip(8);
      PassViews();
    }
    Pass("u16 {u16: ?obj(str u32)} skip32");
    Expect(in_.Read<std::uint32_t>() == 0);
    Pass(R"(
        skip86 [>12000 u32] {u32: str*3 u32*2 str skip12}
        skip18 {u32: str ?obj({u32: str*3 u32*2 str skip12})}
        skip8 [>11000 skip8] [>12000 u16] [>14000 u32])");
  }

  void PassOldSettings() {
    const std::int32_t version = in_.Version();
    const bool hasViews = version > 2500 && in_.Read<std::uint8_t>() != 0;
    Pass("[>2800 u8]");
    const bool hasMore = version > 3100 && in_.Read<std::uint8_t>() != 0;
    if (version > 3400) {
      if (hasViews) {
        Pass("a:u32 [>3800 {a: u32}]");
        PassViews();
        in_.Skip(2);
      }
      if (hasMore) Pass("[=3800 skip6] [>=4100 u16] [>4400 skip12]");
      in_.Skip(4);
      if (in_.Read<std::uint16_t>() != 0) PassScene();
    } else if (hasMore) {
      PassViews();
    }
    if (version > 3800) {
      in_.Skip(26);
      Expect(in_.Read<std::uint32_t>() == 0);
      in_.Skip(2);
    }
    List([&] { PassReferenceItem(); });
    Pass("[>4100 skip20] [>4400 u32] [>4700 skip6] [>5000 skip8] [>6000 u32] [>7000 skip42] [>8000 skip12]");
  }

  void PassViews() {
    List([&] {
      if (ReadTag()) PassView();
    });
  }

  void PassView() {
    Pass("[<=3400 skip112] [>3400 skip148]");
    Expect(in_.StartsWith(kTextMarker));
    Pass("str*2 u32 skip48 u32 skip96 u32 skip48");
    List([&] {
      const ObjectTag tag = in_.Names().Read(in_);
      if (tag) tag.className == "moUnitComponent_c" ? in_.Skip(3) : Pass("u16 obj<moReferenceChain_c> u32");
    });
    Pass("skip134 str skip44 [>3400 skip24 str skip8] [>3800 str skip24] [>9000 skip8]");
  }

  // For rendering.
  void PassScene() {
    Pass("u16 ?obj(str) skip24 [>5000 u32] obj");
    Expect(in_.StartsWith(kTextMarker));
    Pass(kRenderSceneHead);
    Pass("[>=4100 u32] [>4400 skip40] [>4700 u32] [>6000 u32]");
    in_.Times(in_.Read<std::int32_t>(), [&] {
      Pass("skip8 obj");
      PassView();
      Pass("skip76 [>4100 skip12]");
    });
    Pass(R"(
        [>4400 ?obj(appearance) {5: skip92 ?obj(appearance)} skip76]  // the walls
        skip84 transform
        ?obj(?obj(skip3) skip32 [>3800 u32] [>4400 u32] ?u32=-1(back4) u32 u32 obj [<3800 u32])
        skip44 [>3800 u32] u16 [>4400 u32 [>6000 skip26 ?u8(skip72) skip31]])");
  }

  void PassReferenceItem() {
    Pass("obj skip12 {u16: obj str skip16} skip6");
    if (in_.Version() <= 2200) return;
    in_.Times(in_.Read<std::uint16_t>(), [&] { PassWrapper(); });
    Pass("?obj({2: obj skip24} skip12 obj skip34) u16 [>2500 u16]");
  }

  void PassWrapper() {
    Pass("obj u32");
    Expect(in_.StartsWith(kTextMarker));
    Pass("str u32");
    const ObjectTag tag = in_.Names().Read(in_);
    if (!tag) return;
    Pass("skip14 {2: ?u16(transform)} skip16 [>8000 u32*2] [>2800 u32]");
    for (const WrapperClass& known : kWrappers) {
      if (known.name == tag.className) Pass(known.layout);
    }
  }

  // Mostly pairs of components.
  void PassEnd() {
    if (in_.Version() > 1950 && in_.Version() < 2800) return in_.Skip(16);
    Pass(R"(
        ?obj({u16: obj obj<moContextChainComponent_c>*2 skip42 {u16: u32}})
        [=2800 str] [>3800 u16] [>5000 u32*2 ?obj({u16: obj})])");
  }

  ComponentRecord ReadState() {
    const std::int32_t version = in_.Version();
    std::array<std::uint32_t, 7> words{};
    for (int i = 0; i < (version > 2500 ? 7 : 5); ++i) in_.Read(&words[i]);
    Pass(R"(
        [>2200 u32] [>2800 u32] [>3100 u32] [>11000 u32]
        [>3800 str u32]  // its display state
        [>4100 skip12] [>5000 u32] [>11000 u32] [>12000 skip8])");
    ComponentRecord record;
    record.isHidden = words[2] == 0;
    record.isFlexible = words[version > 3100 ? 6 : 5] == 1;
    record.isExcludedFromBom = version > 2200 && words[3] == 1;
    record.isSuppressed = words[version < 2500 ? 3 : 4] == 0;
    return record;
  }

  // False where it is not as it should be. Its parent goes on all the same.
  bool ReadComponent(ComponentRecord& record, int depth) {
    Expect(depth < kDeepest);
    ReadTag();
    if (ReadTag()) record = ReadState();
    const auto* context = in_.ReadObject<moContextChainComponent_c>();
    if (!context) record = {};
    if (context) record.path = PathOf(context->chain);
    if (record.path.ids.size() != 1) record.isSuppressed.reset();
    if (!in_.StartsWith(kTextMarker)) return false;
    Pass("str u32");  // its configuration
    if (ReadTag()) {
      VisualProperties look = ReadVisualProperties(in_);
      if (look.IsAvailable()) record.look = std::make_shared<VisualProperties>(std::move(look));
    }
    record.transform = ReadTransform();
    if (in_.Version() <= 2500) return true;
    List([&] { ReadComponent(record.children.emplace_back(), depth + 1); });
    const auto overrides = in_.Read<std::uint8_t>();
    if (in_.Version() > 2800) record.overrides = overrides;
    Pass("skip3 [=2800 u32] [>3400 u32] [>4100 u32]");
    if (in_.Version() > 4400) PassCaches();
    return in_.Version() <= 12000 || in_.Read<std::uint16_t>() == 0;
  }

  // One without a rotation has that of the last of the placements before it.
  std::optional<Transform> ReadTransform() {
    Placement placement;
    const auto read = [&] {
      const bool hasRotation = in_.Peek<std::uint8_t>() != 0;
      const Placement last = std::exchange(placement, ReadPlacement(in_));
      if (!hasRotation) placement.rotation = last.rotation;
    };
    List([&] {
      if (!ReadTag()) return;
      Pass("str");
      read();
      Pass(R"(
          skip81 ?obj(appearance) str u32*3 str*2 u32
          [>1950 u32] [>2500 u32] [>2800 skip8] [>3400 skip24] [>4100 skip8]
          [>4700 u32*2 str*3 u32*3] [>6000 skip12])");
    });
    in_.Skip(4);
    if (in_.Read<std::uint32_t>() == 0) return {};
    read();
    in_.Skip(1);
    const Transform matrix = placement.Matrix();
    return Inverse(matrix) ? std::optional(matrix) : std::nullopt;
  }

  // What a flexible sub-assembly keeps of its components.
  void PassCaches() {
    Pass(R"(
        ?u32(transform) ?obj(u16 u32*2)
        ?obj(
          ?obj(u32 ?obj({u16: ?obj(  // the bodies that its features have cut
            ?obj(u16 obj<moReferenceChain_c> u32 obj<moExtObject_c> u32)
            ?obj({u16: obj<moExtObject_c>}) str u32
            ?obj(u32*3) ?obj({u16: ?obj(u32*3)}) u32*2)}))
          u32*2 ?obj({u16: ?obj(u32*2 u8 transform ?u8(transform))}))
        [>9000 str] [>4700 u16])");
  }

  su_CArchive in_;
  CMgrReader entries_{in_, in_.Names()};
  ComponentLists lists_;
};

}  // namespace

ComponentLists ReadComponentLists(const CDataParser& in) {
  ComponentLists lists = ListReader(in).Read();
  if (!lists.isInStep) lists.ofConfiguration.merge(ListReader(in).Search().ofConfiguration);
  return lists;
}
