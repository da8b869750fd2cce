#include "part/ReferencedBodies.h"

#include <algorithm>

#include "api/Documents.h"
#include "archive/Xml.h"
#include "document/SolidWorksDoc.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

// A part whose bodies are being loaded. Parts can refer to each other in a circle.
class Loading {
 public:
  Loading(std::vector<std::u16string>& paths, std::u16string path) : paths_(paths) {
    paths.push_back(std::move(path));
  }
  ~Loading() { paths_.pop_back(); }

  bool Includes(std::u16string_view path) const {
    return std::ranges::find(paths_, LowerAscii(path)) != paths_.end();
  }

 private:
  std::vector<std::u16string>& paths_;
};

// What others call a document.
std::u16string BaseName(std::u16string_view path) {
  const std::u16string_view name = FileNameOf(path);
  return std::u16string(name.substr(0, name.find(u'.')));
}

// The features that have the part's name as their type.
std::vector<std::u16string> FeaturesFrom(const CSolidWorksDoc& root, const std::u16string& part) {
  std::vector<std::u16string> features;
  const XmlDocument keywords(root.Streams().First(StreamKind::Keywords).Data());
  for (const XmlElement feature : keywords.Root().Children()) {
    if (feature.Attribute("Type") == part) features.push_back(feature.Attribute("Name"));
  }
  return features;
}

std::vector<CBody*> OpenBodies(Session& session, std::u16string_view path) {
  IConfigMgr* manager = nullptr;
  IModelDoc* model = nullptr;
  std::uint32_t active = 0, type = 0, count = 0;
  if (session.OpenDocumentAnew(path, &manager) != READER_RES_OK ||
      manager->GetActiveConfigurationIndex(&active) != READER_RES_OK ||
      manager->GetModelDocument(active, &model) != READER_RES_OK ||
      model->GetDocumentType(&type) != READER_RES_OK || type != 0) {
    return {};
  }
  auto& part = static_cast<IPartDoc&>(*model);
  part.GetBodyCount(&count);
  std::vector<CBody*> bodies;
  for (std::uint32_t i = 0; i < count; ++i) {
    IBody* body = nullptr;
    part.GetBody(static_cast<std::int32_t>(i), &body);
    bodies.push_back(static_cast<CBody*>(body));
  }
  return bodies;
}

}  // namespace

std::map<std::u16string, std::vector<CBody*>> LoadReferencedBodies(
    const CSolidWorksDoc& root, const std::vector<RelocatedReference>& relocated) {
  std::map<std::u16string, std::vector<CBody*>> bodies;
  Session& session = root.GetSession();
  const Loading loading(session.loadingBodies, LowerAscii(root.Info().path));
  for (const RelocatedReference& reference : relocated) {
    const std::vector<std::u16string> features = FeaturesFrom(root, BaseName(reference.from));
    if (features.empty() || loading.Includes(reference.to)) continue;
    for (CBody* body : OpenBodies(session, reference.to)) {
      body->name = u'<' + BaseName(reference.to) + u">-<" + body->name + u'>';
      for (const std::u16string& feature : features) bodies[feature].push_back(body);
    }
  }
  return bodies;
}
