#pragma once

#include "Features/Model.h"
#include "config/JoinedStreams.h"

// Reads the record that holds all others, also where it is of a new class.
void ReadModel(su_CArchive& in);

// The records of a configuration's model, read in step from its root to the end of the detail cabinet, which
// holds the annotations. The features lie behind it and are not read. Take out what is wanted and let it go.
class ModelStream {
 public:
  ModelStream(CSolidWorksDoc& root, std::int32_t configId);
  explicit ModelStream(const CDataParser& data, Bytes resolvedFeatures = {})
      : ModelStream(JoinedStreams(data, resolvedFeatures)) {}
  explicit ModelStream(const JoinedStreams& streams);

  // -1 without the stream, -1018 when a record cannot be read; those before it are there all the same.
  READER_RES Result() const { return in_.Size() == 0 ? READER_RES_FAILED : in_.Result(); }
  const moModel_c* Model() { return dynamic_cast<const moModel_c*>(in_.Root()); }
  su_CArchive& Records() { return in_; }

 private:
  JoinedStreams streams_;
  su_CArchive in_;
};
