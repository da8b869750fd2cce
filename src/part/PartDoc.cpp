#include "part/PartDoc.h"

#include "config/CMgr.h"
#include "config/CMgrHdr.h"
#include "document/Kept.h"
#include "document/kernel/TransmitFile.h"
#include "part/PartBodies.h"
#include "part/SourceCheck.h"
#include "streams/Information.h"

namespace {

template <class Size>
READER_RES HandOutData(Size* size, std::uint8_t** bytes, const std::optional<Buffer>& data) {
  const READER_RES result = HandOut(size, bytes, data.value_or(Buffer()));
  return data ? result : READER_RES_DATA_UNAVAILABLE;
}

}  // namespace

CConfig& CPartDoc::Config() const { return OfConfig<CConfig>(); }

// They go to the host's kernel when it first asks for one.
PartBodies& CPartDoc::Bodies() {
  if (!bodies_) {
    auto bodies = std::make_shared<PartBodies>(*root_, ConfigId());
    bodies->Load(relocationAccepted_ ? std::vector<RelocatedReference>() : relocated_);
    bodies_ = std::move(bodies);
  }
  return *bodies_;
}

std::vector<CBody*> CPartDoc::BodiesAt(const std::u16string&) { return Bodies().All(); }

READER_RES CPartDoc::GetPartitionData(std::uint32_t* size, std::uint8_t** bytes, std::uint32_t* companionSize,
                                      std::uint8_t** companion) {
  return Guarded(kPartition, [&] {
    if (!relocated_.empty() && !relocationAccepted_) return READER_RES_READ_FAILED;
    HandOut(companionSize, companion, Buffer());
    const Bytes partition = Config().Partition();
    READER_RES result = HandOutData(size, bytes, TransmitFileData(*root_, partition));
    if (result == READER_RES_OK && IsOutdated()) result = READER_RES_DATA_UNAVAILABLE;
    if (result == READER_RES_OK && Config().PartitionHasMeshes()) {
      result = HandOutData(companionSize, companion, MeshFileData(*root_, partition));
    }
    return result;
  });
}

READER_RES CPartDoc::GetPartitionTransmitData(std::uint32_t* size, std::uint8_t** bytes) {
  return Guarded(kPartition, [&] {
    if (!relocated_.empty() && !relocationAccepted_) return READER_RES_READ_FAILED;
    const READER_RES result = HandOutData(size, bytes, TransmitFileData(*root_, Config().Partition()));
    return result == READER_RES_OK && IsOutdated() ? READER_RES_DATA_UNAVAILABLE : result;
  });
}

READER_RES CPartDoc::GetBodyFileCount(std::uint32_t* count) {
  return Guarded(kPartition, [&] { return HandOut(count, Config().FeatureBodies().size()); });
}

READER_RES CPartDoc::GetBodyFileCompanionData(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes,
                                              std::uint32_t* companionSize, std::uint8_t** companion,
                                              std::uint8_t* flag) {
  return Guarded([&] {
    HandOut(companionSize, companion, Buffer());
    const READER_RES result = GetBodyFileDataEx(index, size, bytes, flag);
    if (result != READER_RES_OK) return result;
    const Bytes packed = Config().FeatureBodies()[index].companion;
    if (!packed.empty()) HandOutData(companionSize, companion, TransmitFileData(*root_, packed));
    return READER_RES_OK;
  });
}

READER_RES CPartDoc::GetBodyFileDataEx(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes,
                                       std::uint8_t* flag) {
  return Guarded(kPartition, [&] {
    HandOut(flag, false);
    HandOut(size, bytes, Buffer());
    return At(Config().FeatureBodies(), index, [&](const FeatureBody& body) {
      HandOut(flag, body.isExcluded);
      return HandOutData(size, bytes, TransmitFileData(*root_, body.data));
    });
  });
}

READER_RES CPartDoc::GetBodyFileData(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes) {
  std::uint8_t flag = 0;
  return GetBodyFileDataEx(index, size, bytes, &flag);
}

READER_RES CPartDoc::GetLegacyBodyFileCount(std::uint32_t* count) {
  return Guarded([&] {
    if (root_->Version() > 2200) return READER_RES_NOT_AVAILABLE;
    return HandOut(count, Config().BodyStreams().size());
  });
}

READER_RES CPartDoc::GetLegacyBodyFileData(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes) {
  return Guarded([&] {
    if (root_->Version() > 2200) return READER_RES_NOT_AVAILABLE;
    return At(Config().BodyStreams(), index,
              [&](Bytes packed) { return HandOutData(size, bytes, TransmitFileData(*root_, packed)); });
  });
}

READER_RES CPartDoc::GetBodyCount(std::uint32_t* count) {
  return Guarded([&] {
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

// Of a configuration that was changed later than its bodies, those that are there are old.
bool CPartDoc::IsOutdated() const {
  if (configuration_ == &root_->Get<CMgrHdr>().Active()) return false;
  const ConfigurationRecord* record = root_->Get<CMgr>().Find(configuration_->id);
  return record && record->isListed;
}
