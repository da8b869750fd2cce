#include "config/ModelStream.h"

#include "document/SolidWorksDoc.h"

namespace {

// Above version 4400 the features have a stream of their own, in which the archive goes on.
CDataParser Join(const CDataParser& data, Bytes resolvedFeatures, Buffer& joined) {
  if (data.Size() == 0 || resolvedFeatures.empty()) return data;
  joined = Joined({data.Data(), resolvedFeatures});
  return CDataParser(joined, data.Version());
}

}  // namespace

ModelStream::ModelStream(CSolidWorksDoc& root, std::int32_t configId)
    : ModelStream(root.Streams().OfConfig(StreamKind::Config, configId).Parser(),
                  root.Streams().OfConfig(StreamKind::ResolvedFeatures, configId).Data()) {}

ModelStream::ModelStream(const CDataParser& data, Bytes resolvedFeatures)
    : in_(Join(data, resolvedFeatures, joined_)) {
  in_.ReadObject<moModel_c>();
  if (in_.Spent()) in_.Refuse("the data end before the cabinet");  // unless it has stopped as planned
}
