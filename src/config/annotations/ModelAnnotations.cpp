#include "config/annotations/ModelAnnotations.h"

#include "Features/references/References.h"
#include "config/ModelStream.h"
#include "config/annotations/ToleranceScheme.h"
#include "config/numbering/Numbering.h"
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
    : ModelAnnotations(root, configId, root.Get<NumberedStreams>(configId)) {}

ModelAnnotations::ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId,
                                   const NumberedStreams& streams) {
  AnnotationDefaults defaults = DefaultsOf(root, configId);
  ModelStream stream(streams);
  if (stream.Model()) namedFaces = NamedFaces(*stream.Model());
  modelResult = stream.Result();
  // Whoever runs out of data before the cabinet has lost step, and cannot tell that there are no annotations.
  if (modelResult == READER_RES_OK && !stream.Records().IsStopped()) modelResult = READER_RES_READ_FAILED;
  Keep(stream.Records(), stream.Model(), defaults);

  // An equation or a table can draw any feature in front of them, also one whose layout nobody knows.
  if (modelResult == READER_RES_READ_FAILED && root.Version() > 4400) {
    const ObjectIndex& index = streams.Index();
    su_CArchive records(streams.At(), index);
    moModel_c model;
    FindAnnotations(records, index, root.Info().type == DocumentType::Part, model);
    if (records.IsStopped() && !records.All<moDetailCabinet_c>().empty()) modelResult = READER_RES_OK;
    Keep(records, &model, defaults);
  }

  result = modelResult;
  su_CArchive scheme(SchemeOf(root, configId));
  if (result == READER_RES_OK && scheme.Size() > 0)
    result = ReadToleranceScheme(scheme, defaults, annotations);
}

void ModelAnnotations::Keep(const su_CArchive& records, const moModel_c* model,
                            AnnotationDefaults& defaults) {
  if (model && views.empty()) views = model->annotationViews;
  if (model && model->style) defaults.style = model->style;
  for (auto* folder : records.All<moSelectionSetFolder_c>()) {
    if (folder->sets) selectionSets = std::move(folder->sets);
  }
  if (modelResult != READER_RES_OK) return;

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
}
