// The bodies of a part as the files that a kernel receives them from.

#include "config/Config.h"
#include "document/kernel/TransmitFile.h"
#include "part/PartDoc.h"

namespace {

constexpr Holds kPartition{.since = {2201}, .before = READER_RES_NOT_AVAILABLE};

template <class Size>
READER_RES HandOutData(Size* size, std::uint8_t** bytes, const std::optional<Buffer>& data) {
  const READER_RES result = HandOut(size, bytes, data ? Bytes(*data) : Bytes());
  return data ? result : READER_RES_DATA_UNAVAILABLE;
}

}  // namespace

READER_RES CPartDoc::GetPartitionData(std::uint32_t* size, std::uint8_t** bytes, std::uint32_t* companionSize,
                                      std::uint8_t** companion) {
  return Guarded(kPartition, [&] {
    if (HasNewSources()) return READER_RES_READ_FAILED;
    HandOut(companionSize, companion, Buffer());
    const Bytes partition = Config().Partition();
    READER_RES result = HandOutData(size, bytes, PartitionFileData(*root_, partition));
    if (result == READER_RES_OK && IsOutdated()) result = READER_RES_DATA_UNAVAILABLE;
    if (result == READER_RES_OK && Config().PartitionHasMeshes()) {
      result = HandOutData(companionSize, companion, MeshFileData(*root_, partition));
    }
    return result;
  });
}

READER_RES CPartDoc::GetPartitionTransmitData(std::uint32_t* size, std::uint8_t** bytes) {
  return Guarded(kPartition, [&] {
    if (HasNewSources()) return READER_RES_READ_FAILED;
    const READER_RES result = HandOutData(size, bytes, PartitionFileData(*root_, Config().Partition()));
    return result == READER_RES_OK && IsOutdated() ? READER_RES_DATA_UNAVAILABLE : result;
  });
}

READER_RES CPartDoc::GetBodyFileCount(std::uint32_t* count) {
  return Guarded(kPartition, [&] {
    return HandOutWith(Config().LocalBodies().Result(), count, Config().FeatureBodies().size());
  });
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
