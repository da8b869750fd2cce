// The bodies that an assembly holds: those that its features have made of its components', and its own.

#include <algorithm>

#include "assembly/AssemblyDoc.h"
#include "assembly/ComponentBodies.h"
#include "part/PartBodies.h"
#include "part/PartDoc.h"
#include "platform/Path.h"
#include "platform/Text.h"

// A body that the assembly has changed or removed.
struct AssemblyBodyEntry {
  // With everything handed out, a host is told what is wrong with it.
  READER_RES State(READER_RES result, bool isUnresolved = false) const {
    if (result != READER_RES_OK) return result;
    if (isOutdated) return READER_RES_DATA_UNAVAILABLE;
    if (isUnresolved) return READER_RES_READ_FAILED;
    return record.isExcluded ? READER_RES_ENTRY_FLAGGED : READER_RES_OK;
  }

  const AttachmentRecord& record;
  CComponent* component;       // null where the path leads to none
  const ChangedBody* changed;  // null for one that was removed
  BodyPosition source;         // what it was; the atom is its own
  std::uint32_t position;      // among those of its component, from 1; 0 for one that was removed
  bool isOutdated;
};

struct AssemblyBodyList {
  explicit AssemblyBodyList(CAssemblyDoc& document);

  std::vector<AssemblyBodyEntry> all;
  // Not for each of them: one that was changed and has no new faces is left out.
  std::vector<std::vector<IFace*>> newFaces;
};

namespace {

BodyPosition SourceOf(const AttachmentRecord& record, std::size_t index, const CBody& body) {
  const std::size_t place = index < record.placesInPartition.size() ? record.placesInPartition[index] : index;
  BodyPosition source = place < record.replaced.size() ? record.replaced[place] : BodyPosition();
  source.atomId = body.atomId.value_or(-1);
  return source;
}

// `tell` gets where the path leads, and the atom.
template <class Tell>
READER_RES Describe(CAssemblyDoc& document, const AssemblyBodyEntry& entry, std::uint32_t* level,
                    std::uint32_t* index, std::uint32_t* position, bool resolve, Tell tell) {
  if (!level || !index || !position) return READER_RES_FAILED;
  std::int32_t atomId = entry.source.atomId;
  if (resolve) {
    CPartDoc* part = entry.component ? entry.component->Model().part : nullptr;
    std::uint32_t count = 0;
    const bool isOld = part && part->GetBodyCount(&count) == READER_RES_DATA_UNAVAILABLE;
    atomId = isOld ? -1 : part ? entry.component->ResolveAtom(atomId) : 0;
  }
  const ResolvedPath resolved = document.ResolveComponentPath(entry.record.path.names);
  if (tell(resolved, atomId) != READER_RES_OK) return READER_RES_FAILED;
  *level = entry.source.level == -1 ? 0 : entry.source.level;
  *index = entry.source.index == -1 ? entry.source.atomId : entry.source.index + 1u;
  *position = entry.position;
  return resolved.lacksDocument ? READER_RES_NO_COMPONENT_DATA
                                : entry.State(READER_RES_OK, resolve && atomId == -1);
}

}  // namespace

AssemblyBodyList::AssemblyBodyList(CAssemblyDoc& document) {
  for (const AttachmentRecord& record : document.Tree().attachments) {
    const ComponentWalk walk = document.Walk(Split(record.path.names));
    const bool isOutdated = std::ranges::any_of(walk.components, &CComponent::IsOutdated);
    CComponent* component = document.ComponentAt(record.path.names);
    const std::vector<ChangedBody>& made = document.Changes().Of(record);
    for (std::uint32_t i = 0; i < made.size(); ++i) {
      if (!made[i].body) continue;
      all.push_back({record, component, &made[i], SourceOf(record, i, *made[i].body), i + 1, isOutdated});
      if (auto faces = document.Changes().NewFacesOf(*made[i].body); !faces.empty())
        newFaces.push_back(faces);
    }
    for (const BodyPosition& removed : record.removed) {
      all.push_back({record, component, nullptr, removed, 0, isOutdated});
      newFaces.emplace_back();
    }
  }
}

ChangedBodies& CAssemblyDoc::Changes() {
  if (!changes_) changes_ = std::make_shared<ChangedBodies>(*root_, ConfigId(), Tree());
  return *changes_;
}

bool CAssemblyDoc::MayHaveChanged(std::u16string_view componentPath) {
  return !Tree().attachmentsAt.Find(componentPath).empty() ||
         (Tree().attachments.empty() && Changes().Result() != READER_RES_OK);
}

AssemblyBodyList& CAssemblyDoc::Entries() {
  if (!entries_) entries_ = std::make_shared<AssemblyBodyList>(*this);
  return *entries_;
}

template <class Use>
READER_RES CAssemblyDoc::WithEntry(std::int32_t index, Use use) {
  return Guarded([&] { return At(Entries().all, index, use); });
}

std::vector<CBody*> CAssemblyDoc::BodiesAt(const std::u16string& componentPath) {
  CComponent* component = ComponentAt(componentPath);
  if (!component || !component->Bodies()) return {};
  std::vector<CBody*> bodies;
  for (const ComponentBodies::Entry& entry : component->Bodies()->All()) bodies.push_back(entry.body);
  return bodies;
}

// A host is given the body that its component shows. One that was changed again further out has none.
std::vector<ChangedComponentBody> CAssemblyDoc::ChangedComponentBodies() {
  std::multimap<std::u16string_view, ChangedComponentBody> byPath;
  for (const AttachmentRecord& record : Tree().attachments) {
    std::vector<std::uint32_t> ids;
    for (const CComponent* it : Walk(Split(record.path.names)).components) ids.push_back(it->NameId());
    const std::vector<CBody*> shown = BodiesAt(record.path.names);
    for (const ChangedBody& changed : Changes().Of(record)) {
      const auto body =
          changed.body ? std::ranges::find(shown, changed.body->Tag(), &CBody::Tag) : shown.end();
      if (body != shown.end()) byPath.insert({record.path.names, {*body, ids}});
    }
  }
  std::vector<ChangedComponentBody> all;
  for (auto& [path, body] : byPath) all.push_back(std::move(body));
  return all;
}

READER_RES CAssemblyDoc::GetAssemblyBodyCount(std::uint32_t* count) {
  return Guarded([&] { return HandOutWith(Changes().Result(), count, Entries().all.size()); });
}

READER_RES CAssemblyDoc::GetAssemblyBodyComponents(std::int32_t index, std::int32_t* count,
                                                   std::uint32_t** ids, std::uint32_t* firstValue,
                                                   std::uint32_t* secondValue, std::uint32_t* position,
                                                   std::uint8_t resolveAtomId) {
  return WithEntry(index, [&](const AssemblyBodyEntry& entry) {
    const auto tell = [&](const ResolvedPath& resolved, std::int32_t atomId) {
      std::vector<std::uint32_t> all = resolved.IdsOr(entry.record.path);
      all.push_back(atomId);
      return HandOut(count, ids, all);
    };
    return Describe(*this, entry, firstValue, secondValue, position, resolveAtomId, tell);
  });
}

READER_RES CAssemblyDoc::GetAssemblyBodyInfo(std::int32_t index, WideChar** name, std::uint32_t* firstValue,
                                             std::uint32_t* secondValue, std::uint32_t* position,
                                             std::uint8_t resolveAtomId) {
  return WithEntry(index, [&](const AssemblyBodyEntry& entry) {
    const auto tell = [&](const ResolvedPath&, std::int32_t atomId) {
      return HandOut(name,
                     JoinPath(JoinPath(StemOf(root_->Info().path), entry.record.path.names), ToWide(atomId)));
    };
    return Describe(*this, entry, firstValue, secondValue, position, resolveAtomId, tell);
  });
}

READER_RES CAssemblyDoc::GetAssemblyBodyTag(std::int32_t index, std::uint32_t* tag) {
  return WithEntry(index, [&](const AssemblyBodyEntry& entry) {
    return entry.State(HandOut(tag, entry.changed ? entry.changed->body->Tag() : -1));
  });
}

READER_RES CAssemblyDoc::GetAssemblyBodyData(std::int32_t index, std::int32_t* size, std::uint8_t** bytes) {
  return WithEntry(index, [&](const AssemblyBodyEntry& entry) {
    Buffer data;
    const READER_RES result = entry.changed ? Changes().ReadData(*entry.changed, data) : READER_RES_FAILED;
    return result == READER_RES_OK ? entry.State(HandOut(size, bytes, data)) : result;
  });
}

READER_RES CAssemblyDoc::GetAssemblyBodyFaces(std::int32_t index, std::uint32_t* count, IFace*** faces) {
  return Guarded([&] {
    return At(Entries().newFaces, index, [&](std::vector<IFace*>& all) {
      const READER_RES result = faces ? HandOut(count, all.size()) : READER_RES_FAILED;
      if (result == READER_RES_OK) *faces = all.empty() ? nullptr : all.data();
      return result;
    });
  });
}

// Hands out the body of its component where there is one: it knows more.
READER_RES CAssemblyDoc::GetAssemblyBody(std::int32_t index, IBody** body) {
  return WithEntry(index, [&](const AssemblyBodyEntry& entry) {
    if (!entry.changed) return entry.State(HandOut(body, nullptr));
    const std::vector<CBody*> ofComponent = BodiesAt(entry.record.path.names);
    const auto found = std::ranges::find(ofComponent, entry.changed->body->Tag(), &CBody::Tag);
    return entry.State(HandOut(body, found == ofComponent.end() ? entry.changed->body.get() : *found));
  });
}

PartBodies& CAssemblyDoc::OwnBodies() {
  if (!ownBodies_) {
    auto bodies = std::make_shared<PartBodies>(*root_, ConfigId());
    bodies->LoadOfAssembly();
    ownBodies_ = std::move(bodies);
  }
  return *ownBodies_;
}

READER_RES CAssemblyDoc::GetBodyCount(std::uint32_t* count) {
  return Guarded([&] { return HandOutWith(OwnBodies().State(), count, OwnBodies().All().size()); });
}

READER_RES CAssemblyDoc::GetBody(std::int32_t index, IBody** body) {
  return Guarded([&] { return Item(OwnBodies().All(), index, body); });
}
