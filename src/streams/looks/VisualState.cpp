#include "streams/looks/VisualState.h"

#include <algorithm>

#include "Features/references/ComponentPath.h"
#include "Features/references/ExternalObjects.h"
#include "archive/LayoutText.h"
#include "archive/Names.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"

namespace {

VisualStateItem ReadItem(su_CArchive& in) {
  VisualStateItem item;
  in.Read(&item.displayState);
  const std::int64_t count = in.Read<std::int32_t>();
  if (count > 0) {
    const auto* attribute = in.ReadObject<visStateVisualPropertiesAttribute_c>();
    if (attribute && attribute->look) item.look = IfAvailable(attribute->look->properties);
  }
  if (count > 1) {
    const auto* attribute = in.ReadObject<visStateVisualStateAttribute_c>();
    item.isHidden = attribute && attribute->isHidden;
  }
  in.Times(count - 2, [&] {
    const auto* attribute = in.ReadObject<visStateDisplayStateAttribute_c>();
    if (!attribute || attribute->id == 0xFFFFFFFF) return;
    item.shownState = attribute->id;
    item.shownStateName = attribute->name;
  });
  return item;
}

std::vector<VisualStateItem> ReadItems(su_CArchive& in) {
  std::vector<VisualStateItem> items;
  in.Times(in.Read<std::int32_t>(), [&] { items.push_back(ReadItem(in)); });
  return items;
}

VisualStateGroup ReadComponent(su_CArchive& in) {
  VisualStateGroup group{.kind = VisualStateGroup::Component};
  const auto* context = in.ReadObject<moContextChainComponent_c>();
  ComponentPath path = PathOf(context ? context->chain : nullptr);
  group.path = CutName(std::move(path.names));
  group.componentIds = std::move(path.ids);
  group.items = ReadItems(in);
  return group;
}

VisualStateGroup ReadThing(su_CArchive& in) {
  VisualStateGroup group;
  const su_CObject* thing = in.ReadObject();
  if (const auto* body = dynamic_cast<const moCompBodyX_c*>(thing)) {
    group.kind = VisualStateGroup::Body;
    group.id = body->Key();
    group.ids = body->ids;
    if (body->reference) group.idLists = body->reference->idLists;
  } else if (const auto* feature = dynamic_cast<const moCompFeature_c*>(thing)) {
    group.kind = VisualStateGroup::Feature;
    group.id = feature->id;
  } else if (thing && thing->Is("moCompFace_c")) {
    group.kind = VisualStateGroup::Face;
  } else if (thing && thing->Is("moCompHolder_c")) {
    group.kind = VisualStateGroup::Part;
  }
  group.items = ReadItems(in);
  return group;
}

// Each release names faces and edges in new ways, but the records have one of these forms: a feature, perhaps
// the name of an older face or edge, and up to three numbers.
constexpr RecordClass kNewNames[] = {
    {"", "obj*2 u32*2", Create<moXXIdRep_c>}, {"", "obj*2 u32", Create<moXXIdRep_c>},
    {"", "obj*2 u32*3", Create<moXXIdRep_c>}, {"", "obj*2", Create<moXXIdRep_c>},
    {"", "obj*3 u32", Create<moXXIdRep_c>},   {"", "obj*3 u32*2", Create<moXXIdRep_c>},
    {"", "obj*3", Create<moXXIdRep_c>},       {"", "obj*3 u32*3", Create<moXXIdRep_c>},
};

// Passes over names of new classes as if they had that form.
class NewNames final : public ClassDefinitions {
 public:
  NewNames(su_CArchive& in, const RecordClass& form) : in_(in), form_(form) { in_.ReadByDefinitions(this); }
  ~NewNames() { in_.ReadByDefinitions(nullptr); }

  bool HasMetAny() const { return hasMetAny_; }

 private:
  const RecordClass* Find(std::string_view className) override {
    if (!className.ends_with("IdRep_c") || FindRecordClass(className)) return nullptr;
    hasMetAny_ = true;
    return &form_;
  }
  void Serialize(const RecordClass& form) override { in_.Pass(form.layout); }

  su_CArchive& in_;
  const RecordClass& form_;
  bool hasMetAny_ = false;
};

}  // namespace

const VisualStateItem* VisualStateGroup::In(std::uint32_t displayState) const {
  return FindItem(items, displayState, &VisualStateItem::displayState);
}

std::uint32_t VisualStates::DisplayStateOf(std::int32_t configId) const { return Lookup(links, configId); }

VisualStates ReadVisualStates(su_CArchive& in) {
  VisualStates states;
  in.Skip(8);
  if (const auto* key = in.ReadObject<visStateKeyData_c>()) {
    states.areLinked = key->linkFlag != 0;
    states.displayStates = key->displayStates;
    states.links = key->links;
  }
  const auto keep = [&](VisualStateGroup group) {
    if (in) states.groups.push_back(std::move(group));
  };
  in.Times(in.Read<std::int32_t>(), [&] { keep(ReadComponent(in)); });
  if (in.Version() <= 3800) return states;
  in.Times(in.Read<std::int32_t>(), [&] { keep(ReadThing(in)); });
  keep({.kind = VisualStateGroup::Assembly, .items = ReadItems(in)});
  return states;
}

CVisualState::CVisualState(const CSolidWorksDoc& root) {
  // Older documents keep what concerns display elsewhere.
  if (root.Version() < (root.Info().type == DocumentType::Assembly ? 3100 : 4100)) return;
  const Stream& stream = root.Streams().First(StreamKind::VisualStates);
  if (stream.Data().empty()) {
    result_ = READER_RES_FAILED;
    return;
  }
  su_CArchive in(stream.Parser());
  states_ = ReadVisualStates(in);
  result_ = in.Result();
  for (const RecordClass& form : kNewNames) {
    if (result_ == READER_RES_OK) return;
    su_CArchive again(stream.Parser());
    const NewNames names(again, form);
    VisualStates states = ReadVisualStates(again);
    if (!names.HasMetAny()) return;
    if (!again) continue;
    states_ = std::move(states);
    result_ = READER_RES_OK;
  }
}
