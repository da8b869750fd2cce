// Annotations of a model, their views, and selection sets.

#include "config/annotations/ModelAnnotations.h"
#include "config/scene/AnnotationViews.h"
#include "objects/annotations/SelectionSets.h"
#include "objects/documents/ModelDoc.h"

namespace {

constexpr Holds kAnnotations{READER_RES_NOT_IN_VERSION, {2200, 2200}};
constexpr Holds kAnnotationViews{READER_RES_NOT_IN_VERSION, {3100, 3100}};
constexpr Holds kAnnotationViewAtIndex{
    READER_RES_NOT_IN_VERSION, {3100, 3100}, READER_RES_OK};  // as if empty
constexpr Holds kSelectionSets{READER_RES_NOT_AVAILABLE, {8000, 8000}, READER_RES_NOT_AVAILABLE};

// What refers to the entities of a model.
class AnnotationObjects {
 public:
  AnnotationObjects(CSolidWorksDoc& root, std::int32_t configId)
      : root_(root), values_(root.Get<ModelAnnotations>(configId)) {}

  READER_RES GetFirst(BodyFinder& model, IAnnotation** first) {
    if (values_.annotations.empty()) return values_.result;
    // From the last one on, so that each knows the next.
    for (std::size_t i = values_.annotations.size() - chain_.size(); i-- > 0;) {
      chain_.emplace_back(Owner(model), values_.annotations[i], chain_.empty() ? nullptr : &chain_.back());
    }
    return HandOutWith(values_.result, first, &chain_.back());
  }

  READER_RES GetFolder(BodyFinder& model, ISelectionSetFolder** folder) {
    if (!values_.selectionSets) return values_.modelResult;
    if (!folder_) folder_.emplace(Owner(model), *values_.selectionSets);
    return HandOut(folder, &*folder_);
  }

 private:
  AnnotationOwner Owner(BodyFinder& model) const { return {root_.GetSession().lock, root_.Version(), model}; }

  CSolidWorksDoc& root_;
  const ModelAnnotations& values_;
  std::deque<CSWAnnotation> chain_;
  std::optional<CSelectionSetFolder> folder_;
};

struct ViewObjects {
  ViewObjects(CSolidWorksDoc& root, std::int32_t configId) {
    if (root.Version() <= 4400) {
      views = FindAnnotationViews(root.Streams().OfConfig(StreamKind::Config, configId).Parser());
    } else {
      const ModelAnnotations& model = root.Get<ModelAnnotations>(configId);
      views = model.views;
      if (views.empty()) result = model.modelResult;
    }
    for (const StreamKind kind : {StreamKind::Config, StreamKind::ResolvedFeatures}) {
      if (result == READER_RES_OK) result = root.Streams().OfConfig(kind, configId).Result();
    }
    objects = ObjectsFor<CSWAnnotationView>(root.GetSession().lock, views);
  }

  READER_RES result = READER_RES_OK;
  std::vector<AnnotationView> views;
  std::deque<CSWAnnotationView> objects;
};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetFirstAnnotation(IAnnotation** first) {
  if (kType == DocumentType::Drawing) HandOut(first, nullptr);
  if (GetReleaseIndexOfVersion(root_->Version()) == kNoReleaseIndex) return READER_RES_NOT_IN_VERSION;
  return Guarded(kAnnotations, [&] { return OfConfig<AnnotationObjects>().GetFirst(*this, first); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAnnotationViewCount(std::uint32_t* count) {
  if (kType == DocumentType::Drawing) HandOut(count, 0);
  return Guarded(kAnnotationViews, [&] {
    const ViewObjects& views = OfConfig<ViewObjects>();
    return HandOutWith(views.result, count, views.objects.size());
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAnnotationView(std::int32_t index, IAnnotationView** view) {
  return Guarded(kAnnotationViewAtIndex, [&] {
    std::deque<CSWAnnotationView>& objects = OfConfig<ViewObjects>().objects;
    return objects.empty() ? READER_RES_OK : Item(objects, index, view, READER_RES_FAILED);
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSelectionSetFolder(ISelectionSetFolder** folder) {
  return Guarded(kSelectionSets, [&] { return OfConfig<AnnotationObjects>().GetFolder(*this, folder); });
}
