#include "config/annotations/ModelAnnotations.h"

#include "Features/references/References.h"
#include "config/ModelStream.h"
#include "config/annotations/ToleranceScheme.h"
#include "config/scene/DraftingStandard.h"
#include "document/Kept.h"
#include "document/SolidWorksDoc.h"

namespace {

std::vector<NamedFace> NamedFaces(const moModel_c& model) {
  std::vector<NamedFace> faces;
  for (const auto& [name, reference] : model.names) {
    if (!IsOf(reference, "moFaceRef_c")) continue;
    NamedFace face{name, static_cast<const moXRef_c*>(reference)->idLists};
    std::erase(face.idLists, IdList());
    if (!face.idLists.empty()) faces.push_back(std::move(face));
  }
  return faces;
}

AnnotationDefaults DefaultsOf(CSolidWorksDoc& root, std::int32_t configId) {
  AnnotationDefaults defaults{.version = root.Version(), .style = {}, .units = root.Get<CUnit>().Get()};
  if (root.Version() <= 4400) defaults.style = root.Get<Kept<ReadDraftingStandard>>(configId).value;
  return defaults;
}

CDataParser SchemeOf(CSolidWorksDoc& root, std::int32_t configId) {
  const bool mayHaveOne = root.Version() > (root.Info().type == DocumentType::Part ? 3400 : 8000);
  return mayHaveOne ? FindToleranceScheme(root.Streams(), configId).Parser() : CDataParser();
}

}  // namespace

ModelAnnotations::ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId)
    : ModelAnnotations(ModelStream(root, configId), SchemeOf(root, configId), DefaultsOf(root, configId)) {}

ModelAnnotations::ModelAnnotations(ModelStream&& stream, CDataParser scheme, AnnotationDefaults defaults) {
  const su_CArchive& records = stream.Records();
  // Whoever runs out of data before the cabinet has lost step, and cannot tell that there are no annotations.
  const bool isLost = stream.Result() == READER_RES_OK && !records.IsStopped();
  result = modelResult = isLost ? READER_RES_READ_FAILED : stream.Result();
  if (const moModel_c* model = stream.Model()) {
    views = model->annotationViews;
    namedFaces = NamedFaces(*model);
    if (model->style) defaults.style = model->style;
  }
  for (auto* folder : records.All<moSelectionSetFolder_c>()) {
    if (folder->sets) selectionSets = std::move(folder->sets);
  }
  if (result != READER_RES_OK) return;

  if (defaults.style) defaults.standard = defaults.style->Standard();
  if (const auto favourites = records.All<moFavorite_c>(); !favourites.empty() && defaults.version > 4400) {
    defaults.style = favourites.back()->style;
  }
  annotations = BuildAnnotations(records, defaults);
  for (const auto* cabinet : records.All<moDetailCabinet_c>()) {
    for (const DisplayDim_c* dimension : Distinct(cabinet->dimensions)) {
      annotations.push_back(BuildDisplayDimension(*dimension, defaults));
    }
  }
  if (scheme.Size() == 0) return;
  su_CArchive schemeRecords(scheme);
  result = ReadToleranceScheme(schemeRecords, defaults, annotations);
}
