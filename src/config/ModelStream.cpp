#include "config/ModelStream.h"

#include "document/SolidWorksDoc.h"

ModelStream::ModelStream(CSolidWorksDoc& root, std::int32_t configId)
    : ModelStream(root.Get<JoinedStreams>(configId)) {}

ModelStream::ModelStream(const JoinedStreams& streams) : streams_(streams), in_(streams.Model()) {
  in_.ReadObject<moModel_c>();
  if (in_.Spent()) in_.Refuse("the data end before the cabinet");  // unless it has stopped as planned
}
