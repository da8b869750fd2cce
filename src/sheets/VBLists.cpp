#include "sheets/VBLists.h"

#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"

namespace {

constexpr int kDeepestNode = 16;  // those of real documents have parts, but these have none
// Views share their lists of components, but each makes entities of its own of them.
constexpr std::size_t kMostShownModels = 1'000'000;
constexpr std::int32_t kWholeView = StyledItem::kWholeView;
constexpr std::int32_t kLastPart = -2;  // of a broken view: what it holds is not handed out

using enum StyledItem::Kind;
// What the ten lists of lines of a node hold.
constexpr StyledItem::Kind kLineKinds[] = {kVisible, kHidden,  kVisible,       kHidden, kHatch,
                                           kOutline, kTangent, kHiddenTangent, kOther,  kVisible};

std::unique_ptr<const StyledItem::Style> ReadOwnStyle(CDataParser& in) {
  auto style = std::make_unique<StyledItem::Style>();
  style->font = ReadLineFont(in);
  if (style->font.weight.kind == -1) style->font.weight.kind = StyledItem::Style::kWeightOfComponent;
  style->colour = ReadDrawingColour(in);
  return style;
}

// Nothing for one without vertices.
std::optional<StyledItem> ReadItem(CDataParser& in) {
  const std::int32_t version = in.Version();
  StyledItem item;
  in.Skip(4);
  in.Read(&item.component);
  in.Skip(4);
  const auto count = in.Read<std::int32_t>();
  if (count == 0) return {};
  item.vertices = Vertices::Read(in, count, version <= 12000);
  if (in.Read<std::uint8_t>() == 1) {
    item.style = ReadOwnStyle(in);
    item.flag = in.Read<std::uint32_t>() == 0;
  }
  if (in.Read<std::uint32_t>() != 0) in.Pass("{u32: skip8}");
  item.beginsHatch = in.Read<std::array<std::uint32_t, 4>>()[2] == 1;
  in.Skip(version > 9000 ? 8 : version > 4700 ? 4 : 0);
  if (version > 10000) {
    in.Read(&item.styleId);
    in.Skip(16);
  }
  if (version > 13000) {
    in.Pass("?u32(skip82 [>14000 u8]) skip36");
  } else if (version > 12000) {
    in.Pass("u32 ?u32(skip100) ?u32(skip8)");
  }
  return in ? std::optional(std::move(item)) : std::nullopt;
}

class NodeReader {
 public:
  NodeReader(CDataParser& in, ClassNames& names) : in_(in), names_(names) {}

  // Whether there is one.
  bool ReadTag() { return static_cast<bool>(names_.Read(in_)); }
  void Read(ViewNode& node, std::int32_t part = kWholeView, int depth = 0);
  int UnknownEntries() const { return entries_.UnknownEntries(); }

 private:
  // Where the lists of a node go; null: nowhere.
  struct Places {
    std::vector<StyledItem>* lines = nullptr;
    std::vector<StyledItem>* crossHatches = nullptr;
    std::vector<StyledItem>* hatchLoops = nullptr;
  };
  void ReadLists(const Places& places, std::int32_t part);
  void ReadItems(std::vector<StyledItem>* items, StyledItem::Kind kind, std::int32_t part);

  CDataParser& in_;
  ClassNames& names_;
  DrawingEntityReader entries_{in_};
};

void NodeReader::Read(ViewNode& node, std::int32_t part, int depth) {
  if (depth > kDeepestNode) return in_.Fail();
  ReadLists(part == kWholeView  ? Places{&node.own.lines, &node.own.crossHatches, &node.own.hatchLoops}
            : part == kLastPart ? Places{}
                                : Places{&node.ofParts.lines, &node.ofParts.lines, &node.ofParts.hatchLoops},
            part);
  std::optional<Placement> placement;
  if (in_.Read<std::uint32_t>() != 0) placement = ReadTransform(in_);
  if (part == kWholeView) node.placement = placement;
  if (part >= 0) node.partPlacements.emplace(part, placement);
  in_.Skip(32);
  const auto parts = in_.Read<std::int32_t>();
  for (std::int32_t i = 0; i < parts && in_; ++i) {
    if (ReadTag()) Read(node, i == parts - 1 ? kLastPart : i, depth + 1);
  }
  in_.Skip(2);
  in_.Times(in_.Version() > 13000 ? in_.Read<std::int32_t>() : 0, [&] {
    ReadLists({&node.uncropped, &node.uncropped, &node.uncropped}, part);
  });
  in_.Pass("[>14000 u32]");
}

void NodeReader::ReadLists(const Places& places, std::int32_t part) {
  const std::int32_t version = in_.Version();
  in_.Skip(48);  // its box
  for (const auto kind : kLineKinds) {
    ReadItems(kind == kHatch ? places.crossHatches : places.lines, kind, part);
  }
  in_.Pass("[>4400 skip8]");
  ReadItems(places.hatchLoops, kHatch, part);
  if (version <= 13000) {
    ReadItems(places.lines, kVisible, part);
  } else {
    entries_.ReadList();
    in_.Skip(2);
  }
  in_.Skip(4);
  in_.Times(in_.ReadCount(), [&] { in_.Pass("u16 [>9000 u16] str"); });
  in_.Pass("skip16 [>5000 u32]");
  if (version > 6000) ReadItems(nullptr, kOther, part);
  in_.Pass("[>7000 u32] [>10000 {u32: skip28}] [>12000 u32]");
  if (version > 12000) entries_.ReadList();
  in_.Pass("[>14000 u32]");
}

void NodeReader::ReadItems(std::vector<StyledItem>* items, StyledItem::Kind kind, std::int32_t part) {
  const auto count = in_.Read<std::int32_t>();
  for (std::int32_t i = 0; i < count && in_; ++i) {
    std::optional<StyledItem> item = ReadItem(in_);
    if (!item || !items) continue;
    item->kind = kind;
    item->part = part;
    item->beginsHatch |= i == 0;
    items->push_back(std::move(*item));
  }
}

// The look of a whole assembly, unless it is the plain colour that stands for none.
Look ReadOverallLook(ListReader& lists) {
  const Look look = IfAvailable(lists.ReadLook());
  return look && !look->IsOfMaterial() && (look->texture || look->appearance) ? look : nullptr;
}

// The instances of each part stand together, the parts in the order in which they were stored.
std::vector<ViewModel> Instances(const std::vector<DisplayComponent>& components, const Look& overall) {
  std::vector<ViewModel> models;
  std::map<const BodyList*, std::uint32_t> states;
  for (const DisplayComponent& component : components) {
    if (!component.bodies) continue;
    const std::uint32_t state = states.emplace(component.bodies.get(), component.state).first->second;
    models.push_back({component.bodies, component.placement, overall ? overall : component.look, state});
  }
  std::ranges::stable_sort(models, {}, [](const ViewModel& model) { return model.bodies->number; });
  return models;
}

std::vector<ViewModel> ReadModelList(CDataParser& in, ListReader& lists) {
  enum Kind : std::uint32_t { kAssembly, kPart };
  const auto kind = in.Read<std::uint32_t>();
  in.Pass("str u16 u32");
  lists.PassLights();
  const Look overall = ReadOverallLook(lists);
  if (kind == kAssembly) return Instances(lists.ReadComponents(), overall);
  if (kind == kPart) return {{std::make_shared<BodyList>(lists.ReadBodyList())}};
  return {};
}

}  // namespace

CVBLists::CVBLists(const CSolidWorksDoc& root)
    : CVBLists(
          root.Version() < 4100 ? CDataParser() : root.Streams().First(StreamKind::VisibilityLists).Parser(),
          root.Info().displayListVersion) {}

CVBLists::CVBLists(const CDataParser& stream, std::int32_t displayListVersion) {
  CDataParser& in = end_.place = stream;
  ClassNames names;
  NodeReader nodes(in, names);
  in.Read(&end_.nodes);
  for (std::uint32_t i = 0; i < end_.nodes && in; ++i) {
    if (nodes.ReadTag()) nodes.Read(nodes_[i]);
  }
  end_.unknownEntries = nodes.UnknownEntries();
  end_.hasModels = in.Read<std::uint32_t>() != 0;
  if (!end_.hasModels) return;
  in = CDataParser(in.Rest(), displayListVersion);
  ReadModels(in, names);
}

void CVBLists::ReadModels(CDataParser& in, ClassNames& names) {
  CDataParser listOfNode(in.ReadBytes(4 * std::int64_t{end_.nodes}));
  in.Skip(4 * std::int64_t{end_.nodes});
  in.Times(end_.nodes, [&] { in.Pass("{u32: str} {u32: str}"); });
  ListReader lists(in, names, ListReader::Drawing);
  const auto count = in.Read<std::int32_t>();
  for (std::int32_t list = 0; list < count && in; ++list) {
    std::vector<ViewModel> models = ReadModelList(in, lists);
    for (ViewModel& model : models) model.list = list;
    if (!models.empty()) lists_[list] = std::move(models);
  }
  for (std::size_t node = 0, shown = 0; listOfNode.Left() > 0; ++node) {
    const auto list = lists_.find(listOfNode.Read<std::uint32_t>());
    if (list == lists_.end()) continue;
    shown += list->second.size();
    nodes_[node].models = shown <= kMostShownModels ? std::optional(std::span(list->second)) : std::nullopt;
  }
}

const ViewNode& CVBLists::Node(std::size_t view) const { return Lookup(nodes_, view); }
