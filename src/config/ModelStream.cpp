#include "config/ModelStream.h"

#include "document/SolidWorksDoc.h"

namespace {

// A stream begins with its model. Where nobody knows the class of that, its name tells parts from assemblies.
class ModelClass final : public ClassDefinitions {
 public:
  explicit ModelClass(su_CArchive& in) : in_(in) { in_.ReadByDefinitions(this); }
  ~ModelClass() { in_.ReadByDefinitions(nullptr); }

 private:
  const RecordClass* Find(std::string_view className) override {
    if (in_.Root() || FindRecordClass(className)) return nullptr;
    const bool isAssembly = className.find("Assembly") != className.npos;
    return FindRecordClass(isAssembly ? "moAssembly_c" : "moPart_c");
  }
  void Serialize(const RecordClass&) override { in_.Root()->Serialize(in_); }

  su_CArchive& in_;
};

}  // namespace

void ReadModel(su_CArchive& in) {
  const ModelClass ofModel(in);
  in.ReadObject<moModel_c>();
}

ModelStream::ModelStream(CSolidWorksDoc& root, std::int32_t configId)
    : ModelStream(root.Get<JoinedStreams>(configId)) {}

ModelStream::ModelStream(const JoinedStreams& streams) : streams_(streams), in_(streams.Model()) {
  ReadModel(in_);
  if (in_.Spent()) in_.Refuse("the data end before the cabinet");  // unless it has stopped as planned
}
