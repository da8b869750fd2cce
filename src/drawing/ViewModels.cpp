/*
 * Finds out whether the models behind a drawing's views have changed since. The constructor reads
 * which configurations the views refer to, then has ModelCheck look up and open each referenced
 * document and compare stamps. For an assembly the check goes on through its components. The first
 * outdated model ends the search; failures to open are only noted, and count at the end if nothing
 * was outdated.
 */
#include "drawing/ViewModels.h"

#include <set>

#include "assembly/AssemblyDoc.h"
#include "config/CMgrHdr.h"
#include "sheets/ModelReferences.h"

namespace {

class ModelCheck {
 public:
  ModelCheck(CSolidWorksDoc& root, const std::vector<ModelReference>& references)
      : session_(root.GetSession()),
        search_(SearchFrom(root)),
        references_(references.begin(), references.end()) {}

  bool IsOutdated(const ExternalObject& document);
  bool HasFailedToOpen() const { return hasFailedToOpen_; }

 private:
  bool IsOutdated(IConfigMgr& manager, CSolidWorksDoc& model, ModelReference reference);
  bool IsOutdated(CAssemblyDoc& assembly);

  Session& session_;
  DocumentSearch search_;
  std::set<ModelReference> references_;
  std::set<const CAssemblyDoc*> met_;  // assemblies may hold each other
  bool hasFailedToOpen_ = false;
};

bool ModelCheck::IsOutdated(const ExternalObject& document) {
  // The set is ordered by document index first, so the references to document 3 are those from {3}
  // up to but not including {4}.
  const auto first = references_.lower_bound({document.index}),
             end = references_.lower_bound({document.index + 1});
  const auto path = first == end || document.path.empty() ? std::nullopt : search_.Locate(document.path);
  // A document that no view refers to, or that has no path or is not found, is neither outdated
  // nor a failure to open.
  if (!path) return false;
  IConfigMgr* manager = nullptr;
  CSolidWorksDoc* model = nullptr;
  if (session_.FindOrOpenDocument(*path, &manager, &model) != READER_RES_OK) {
    hasFailedToOpen_ = true;
    return false;
  }
  return std::any_of(first, end, [&](const ModelReference& it) { return IsOutdated(*manager, *model, it); });
}

// One view that has the stamp of the configuration is enough.
bool ModelCheck::IsOutdated(IConfigMgr& manager, CSolidWorksDoc& model, ModelReference reference) {
  const std::vector<Configuration>& all = model.Get<CMgrHdr>().All();
  const auto configuration = std::ranges::find(all, reference.configuration, &Configuration::id);
  IModelDoc* document = nullptr;
  // The manager counts configurations by their place in the list, not by id. One that has gone
  // leaves the document null and counts as outdated, so the iterator is not read past the end
  // below.
  if (configuration != all.end()) manager.GetModelDocument(configuration - all.begin(), &document);
  if (!document) return true;
  // The copy gets the present stamp and is looked up again. If views carry stamps 7 and 9 and the
  // configuration now has 9, it is found, and the view with 7 does not matter.
  reference.stamp = configuration->auxValue;
  if (!references_.contains(reference)) return true;
  return model.Info().type == DocumentType::Assembly && IsOutdated(static_cast<CAssemblyDoc&>(*document));
}

// In each assembly, the components behind one that does not open are not looked at.
bool ModelCheck::IsOutdated(CAssemblyDoc& assembly) {
  for (std::vector waiting{&assembly}; !waiting.empty();) {
    CAssemblyDoc* const next = waiting.back();
    waiting.pop_back();
    // The set is shared by all documents of the drawing. An assembly met before can be passed
    // over, as an outdated one would have ended the whole check.
    if (!met_.insert(next).second) continue;
    for (const auto& component : next->AllComponents()) {
      if (component->IsSuppressed()) continue;
      const ReferencedModel& model = component->Model();
      if (model.isSubstitute || component->IsOutdated()) return true;
      if (model.result != READER_RES_OK) {
        hasFailedToOpen_ = true;
        break;
      }
      if (model.assembly) waiting.push_back(model.assembly);
    }
  }
  return false;
}

}  // namespace

ViewModels::ViewModels(CSolidWorksDoc& root) {
  const auto references =
      ReadModelReferences(root.Streams().First(StreamKind::Definition).Parser(), root.Get<Keywords>());
  if (!references) {
    result = READER_RES_FAILED;
    return;
  }
  // The references number the documents as the header of their own stream does.
  ModelCheck check(root, *references);
  areOutdated =
      std::ranges::any_of(root.Get<CHeader>(-1).Record().references,
                          [&](const ExternalObject& document) { return check.IsOutdated(document); });
  // Being outdated outweighs a failure: if one model does not open and a later one is outdated,
  // the result stays OK.
  if (!areOutdated && check.HasFailedToOpen()) result = READER_RES_MISSING_REFERENCE;
}
