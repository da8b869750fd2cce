#include "part/ReferencedBodies.h"

#include <algorithm>
#include <set>

#include "api/Documents.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"
#include "platform/Path.h"
#include "platform/Text.h"
#include "streams/Keywords.h"

namespace {

// A part whose bodies are being loaded. It may be made from others, and these again from others. They can
// refer to each other in a circle, or so often that there would be no end to it.
class Loading {
 public:
  Loading(Session& session, std::u16string path) : session_(session) {
    if (session.loadingBodies.empty()) session.openedForBodies = 0;
    session.loadingBodies.push_back(std::move(path));
  }
  ~Loading() { session_.loadingBodies.pop_back(); }

  bool MayOpen(std::u16string_view path) {
    return !IsAmong(LowerAscii(path), session_.loadingBodies) && session_.openedForBodies++ < kMost;
  }

 private:
  static constexpr int kMost = 100;

  Session& session_;
};

constexpr std::size_t kMostFeatures = 1000;  // from one part: each stands for all its bodies

std::vector<CBody*> OpenBodies(Session& session, std::u16string_view path) {
  IConfigMgr* manager = nullptr;
  IModelDoc* model = nullptr;
  std::uint32_t active = 0, type = 0, count = 0;
  if (session.OpenDocumentAnew(path, &manager) != READER_RES_OK ||
      manager->GetActiveConfigurationIndex(&active) != READER_RES_OK ||
      manager->GetModelDocument(active, &model) != READER_RES_OK ||
      model->GetDocumentType(&type) != READER_RES_OK || DocumentType{type} != DocumentType::Part) {
    return {};
  }
  auto& part = static_cast<IPartDoc&>(*model);
  part.GetBodyCount(&count);
  std::vector<CBody*> bodies;
  std::set<IBody*> seen;  // several features can stand for one body
  for (std::uint32_t i = 0; i < count; ++i) {
    IBody* body = nullptr;
    part.GetBody(static_cast<std::int32_t>(i), &body);
    if (seen.insert(body).second) bodies.push_back(static_cast<CBody*>(body));
  }
  return bodies;
}

}  // namespace

std::map<std::u16string, std::vector<CBody*>> LoadReferencedBodies(
    CSolidWorksDoc& root, const std::vector<RelocatedReference>& relocated) {
  std::map<std::u16string, std::vector<CBody*>> bodies;
  if (relocated.empty()) return bodies;
  Loading loading(root.GetSession(), LowerAscii(root.Info().path));
  for (const RelocatedReference& reference : relocated) {
    // Features that came from another part have its name as their type.
    const Keywords::List features = root.Get<Keywords>().WithValue(StemOf(reference.from));
    if (features.empty() || features.size() > kMostFeatures || !loading.MayOpen(reference.to)) continue;
    for (CBody* body : OpenBodies(root.GetSession(), reference.to)) {
      body->name = u'<' + std::u16string(StemOf(reference.to)) + u">-<" + body->name + u'>';
      for (const KeywordRecord* feature : features) bodies[std::u16string(feature->name())].push_back(body);
    }
  }
  return bodies;
}
