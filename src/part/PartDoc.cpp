/*
 * Gives the host the bodies of a part and tells whether they can be relied on. The first call that
 * needs bodies loads them through PartBodies, and the later ones share that list. Counting also
 * judges the state of the load and the age of the bodies, whereas access by index does not.
 */
#include "part/PartDoc.h"

#include "config/CMgr.h"
#include "config/CMgrHdr.h"
#include "document/Kept.h"
#include "part/PartBodies.h"
#include "part/SourceCheck.h"
#include "streams/properties/Information.h"

namespace {

constexpr Holds kAtomIdGroups{.since = {4700}};

}  // namespace

CConfig& CPartDoc::Config() const { return OfConfig<CConfig>(); }

// They go to the host's kernel when it first asks for one.
PartBodies& CPartDoc::Bodies() {
  if (!bodies_) {
    auto bodies = std::make_shared<PartBodies>(*root_, ConfigId());
    // Relocated sources are passed on only while the host has not accepted the stored bodies. An
    // empty list leaves those in place.
    bodies->Load(HasNewSources() ? relocated_ : std::vector<RelocatedReference>());
    // Set only after the load, so that an exception in it does not leave a half-filled list behind
    // for the next call.
    bodies_ = std::move(bodies);
  }
  return *bodies_;
}

// The path is ignored: the answer is the whole list of this part.
std::vector<CBody*> CPartDoc::BodiesAt(const std::u16string&) { return Bodies().All(); }

READER_RES CPartDoc::GetBodyCount(std::uint32_t* count) {
  return Guarded([&] {
    // The count is handed out before the checks, so a host that gets an error still learns how
    // many bodies it can fetch.
    HandOut(count, Bodies().All().size());
    const READER_RES state = Bodies().State();
    if (state != READER_RES_OK) return state;
    const bool isOld = IsOutdated() || OfConfig<Kept<CheckMirrorSource>>().value == SourceState::Changed;
    return isOld ? READER_RES_DATA_UNAVAILABLE : READER_RES_OK;
  });
}

READER_RES CPartDoc::GetBody(std::int32_t index, IBody** body) {
  return Guarded([&] { return Item(Bodies().All(), index, body); });
}

READER_RES CPartDoc::GetBodyInTreeOrder(std::int32_t index, IBody** body) {
  return Guarded([&] { return Item(Bodies().InTreeOrder(), index, body); });
}

READER_RES CPartDoc::GetToolboxPartType(std::uint32_t* type) {
  return Guarded([&] { return HandOut(type, ReadToolboxPartType(*root_)); });
}

READER_RES CPartDoc::GetAtomIdGroup(std::int32_t key, std::uint32_t* count, std::uint32_t** ids) {
  HandOut(count, 0);
  HandOut(ids, nullptr);
  return Guarded(kAtomIdGroups, [&] {
    const IdList sources = Bodies().SourcesOf(key);
    return HandOut(count, ids, std::vector<std::uint32_t>(sources.begin(), sources.end()));
  });
}

// The bodies are outdated where the configuration was changed later than they were.
bool CPartDoc::IsOutdated() const {
  // The active configuration is never outdated; any other is as soon as its record is listed.
  if (configuration_ == &root_->Get<CMgrHdr>().Active()) return false;
  const ConfigurationRecord* record = root_->Get<CMgr>().Find(configuration_->id);
  return record && record->isListed;
}
