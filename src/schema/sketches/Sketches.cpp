#include "schema/sketches/Sketches.h"

#include <algorithm>
#include <set>

#include "config/scene/DraftingStandard.h"
#include "document/Kept.h"
#include "document/SolidWorksDoc.h"
#include "schema/sketches/FlatPatterns.h"

namespace {

constexpr std::string_view kInSpace = "mo3DProfileFeature_c";
constexpr std::string_view kSketchClasses[] = {"moProfileFeature_c", kInSpace, "moOriginProfileFeature_c"};

constexpr int kMostOwners = 100;  // of one record: each has objects of its own for all the entities

// The lines of an explosion are told by the feature that holds them: the KeyWords give a type only to the
// first.
std::set<StoredTag> ExploderClasses(const FoundFeatures& data) {
  std::set<StoredTag> classes;
  for (const std::string_view name : {"moAsmExploder_c", "moPrtExploder_c"}) {
    const std::vector<const FoundFeature*> exploders = data.OfClass(name);
    if (!exploders.empty()) classes.insert({exploders.front()->type, exploders.back()->type});
  }
  return classes;
}

// Features of other classes own sketches too: blocks, belts, the lines of explosions.
std::set<StoredTag> ForeignClasses(const std::vector<SketchOwner>& owners, const FoundFeatures& data) {
  constexpr std::size_t kMostClasses = 32;  // each costs a pass over the features
  const std::set<StoredTag> exploders = ExploderClasses(data);
  std::set<StoredTag> foreign;
  for (const SketchOwner& owner : owners) {
    const StoredTag& type = owner.feature->type;
    const FoundFeature* holder = owner.feature->holder;
    const bool isOfBlock = owner.record && owner.record->lists.isOfBlock;
    if (type.number != 0 && (isOfBlock || (holder && exploders.contains(holder->type)))) foreign.insert(type);
    if (type.number != 0 || std::ranges::count(kSketchClasses, type.className) != 0) continue;
    if (foreign.insert(type).second && foreign.size() < kMostClasses)
      foreign.insert(data.OfClass(type.className).back()->type);
  }
  return foreign;
}

// Where the class has only a number, its points tell: all are in space. Those of a flat pattern's bounding
// box are too, although its class is not.
std::set<StoredTag> ClassesInSpace(const std::vector<SketchOwner>& owners, const FoundFeatures& data) {
  const auto first = std::ranges::find(data.All(), kInSpace, [](auto& it) { return it.type.className; });
  if (first == data.All().end()) return {};
  std::set<StoredTag> inSpace, flat;
  for (const SketchOwner& owner : owners) {
    const EntityLists& lists = owner.record->lists;
    if (owner.feature->type.number != 0 && !lists.points.empty())
      (lists.isInSpace ? inSpace : flat).insert(owner.feature->type);
  }
  for (const StoredTag& type : flat) inSpace.erase(type);
  inSpace.insert(first->type);
  return inSpace;
}

// Null for a record that fails the checks. Several features may share one.
auto BuildAll(const std::vector<SketchOwner>& owners) {
  std::vector<const SketchRecord*> records;
  std::map<const SketchRecord*, std::shared_ptr<const SketchGeometry>> built;
  for (const SketchOwner& owner : owners) {
    if (owner.record && built.try_emplace(owner.record.get()).second) records.push_back(owner.record.get());
  }
  const HandleClasses handles(records);
  for (auto& [record, geometry] : built) {
    if (auto it = BuildGeometry(*record, handles))
      geometry = std::make_shared<SketchGeometry>(std::move(*it));
  }
  return built;
}

std::optional<bool> IsHidden(const SketchOwner& owner) {
  enum KindCode { Shown = 2, Hidden, AsUsual };
  if (owner.end->kindCode != AsUsual) return owner.end->kindCode == Hidden;
  if (owner.isRecordElsewhere || owner.feature->holder) return true;
  return std::nullopt;
}

}  // namespace

Listed<Sketch> ReadSketches(CSolidWorksDoc& root, std::int32_t configId) {
  const FoundFeatures& data = root.Get<FoundFeatures>(configId);
  std::vector<SketchOwner> owners = FindSketches(data);
  auto built = BuildAll(owners);
  const std::set<StoredTag> foreign = ForeignClasses(owners, data);
  const std::set<const FoundFeature*> flat = FindFlatLeftovers(root, configId);
  std::erase_if(owners, [&](const SketchOwner& it) {
    return foreign.contains(it.feature->type) || flat.contains(it.feature);
  });
  // A sketch that was written several times, such as one that is unfolded with each atom, is there once.
  std::set<std::pair<std::int32_t, std::u16string_view>> later;
  std::ranges::reverse(owners);
  std::erase_if(
      owners, [&](const SketchOwner& it) { return !later.emplace(it.feature->id, it.feature->name).second; });
  std::map<const SketchRecord*, int> uses;
  const auto isLost = [&](const SketchOwner& owner) {
    return !owner.end || !built[owner.record.get()] || ++uses[owner.record.get()] > kMostOwners;
  };
  Listed<Sketch> sketches{root.Streams().First(StreamKind::Keywords).Result()};
  if (std::erase_if(owners, isLost) != 0 || data.At().Size() == 0) sketches.result = READER_RES_READ_FAILED;
  std::ranges::sort(owners, {}, [](const SketchOwner& owner) { return owner.end->place; });
  const std::set<StoredTag> inSpace = ClassesInSpace(owners, data);
  for (const SketchOwner& owner : owners) {
    const Transform toSketch = owner.end->placement.Matrix();
    sketches.items.push_back({owner.feature, toSketch, Inverse(toSketch).value_or(kIdentity),
                              inSpace.contains(owner.feature->type), IsHidden(owner), owner.record,
                              built[owner.record.get()]});
  }
  return sketches;
}

TextFormatBlock FontOf(const SketchText& text, CSolidWorksDoc& root, std::int32_t configId) {
  constexpr std::uint32_t kWordMark = 128;
  TextFormatBlock font = text.font.value_or(TextFormatBlock());
  if (!text.font) {
    const auto& style = root.Get<Kept<ReadDraftingStandard>>(configId).value;
    if (style && style->note.font) font = *style->note.font;
  }
  if (font.word1 >= kWordMark) font.word1 -= kWordMark;
  font.word3 = text.word3;
  font.flag1 = text.flag1;
  font.flag2 = text.flag2;
  return font;
}
