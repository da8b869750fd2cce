#include "config/JoinedStreams.h"

#include "document/SolidWorksDoc.h"

JoinedStreams::JoinedStreams(CSolidWorksDoc& root, std::int32_t configId)
    : JoinedStreams(root.Streams().OfConfig(StreamKind::Config, configId).Parser(),
                    root.Streams().OfConfig(StreamKind::ResolvedFeatures, configId).Data(),
                    root.Streams().OfConfig(StreamKind::MatesList, configId).Data()) {
  packedSize_ = root.Outermost().Info().fileSize;
}

JoinedStreams::JoinedStreams(const CDataParser& model, Bytes resolvedFeatures, Bytes mates)
    : all_(model),
      features_(model.Size()),
      mates_(features_ + std::ssize(resolvedFeatures)),
      packedSize_(mates_ + std::ssize(mates)) {
  if (resolvedFeatures.empty() && mates.empty()) return;
  joined_ = std::make_shared<Buffer>(Joined({model.Data(), resolvedFeatures, mates}));
  all_ = CDataParser(*joined_, model.Version());
}

CDataParser JoinedStreams::Model() const { return all_.Until(features_ == 0 ? 0 : mates_); }
