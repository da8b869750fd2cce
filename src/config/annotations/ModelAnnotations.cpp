#include "config/annotations/ModelAnnotations.h"

#include "Features/references/References.h"
#include "archive/ObjectIndex.h"
#include "config/ModelStream.h"
#include "config/annotations/ToleranceScheme.h"
#include "config/numbering/Numbering.h"
#include "config/scene/AnnotationViews.h"
#include "config/scene/DraftingStandard.h"
#include "document/Kept.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"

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

// Reads the cabinet's dimensions behind one that cannot be read.
void FindDimensions(su_CArchive& in, const ObjectIndex& index, moDetailCabinet_c& cabinet) {
  const auto isDimension = [](const IndexedObject& object) {
    return object.className.starts_with("moDisplay") && object.className.ends_with("Dim_c");
  };
  while (cabinet.dimensionsLeft > 0) {
    const auto behind = index.Between(cabinet.lastDimension + 1, in.Size());
    const auto next = std::ranges::find_if(behind, isDimension);
    if (next == behind.end()) return;
    in.Recover();
    if (!in) return;  // too much was repeated
    in.Seek(next->tag);
    cabinet.ReadDimensions(in);
  }
}

// Reads the selection sets and the cabinet, with the favourites that annotations are made from. One that
// cannot be read costs no other; of the cabinet's annotations, those behind it are read one by one.
void FindAnnotations(su_CArchive& in, const ObjectIndex& index) {
  constexpr std::string_view kAnnotations[] = {
      "moDisplayNote_c",   "moDisplayBalloonNote_c", "moDisplayGtol_c", "moDisplayDatumTag_c",
      "moDisplayTarget_c", "moDisplaySFSymbol_c",    "moDisplayWeld_c"};
  bool isInCabinet = false;
  std::int64_t end = 0;
  for (const IndexedObject& object : index.Between(0, in.Size())) {
    const std::string_view name = object.className;
    const bool isCabinet = name == "moDetailCabinet_c";
    const bool isWanted = isInCabinet
                              ? IsAmong(name, kAnnotations)
                              : isCabinet || name == "moSelectionSetFolder_c" || name.ends_with("Favorite_c");
    if (!isWanted || object.tag < end) continue;
    in.Recover();
    in.Seek(object.tag);
    auto* cabinet = dynamic_cast<moDetailCabinet_c*>(in.PassObject());
    if (in.IsStopped()) return;
    if (cabinet) FindDimensions(in, index, *cabinet);
    end = in.Position();
    isInCabinet |= isCabinet;
  }
}

bool MayHaveScheme(const CSolidWorksDoc& root) {
  return root.Version() > (root.Info().type == DocumentType::Part ? 3400 : 8000);
}

}  // namespace

ModelAnnotations::ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId)
    : ModelAnnotations(root, configId, root.Get<NumberedStreams>(configId)) {}

ModelAnnotations::ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId,
                                   const NumberedStreams& streams) {
  AnnotationDefaults defaults{.version = root.Version(),
                              .style = root.Get<Kept<ReadDraftingStandard>>(configId).value,
                              .units = root.Get<CUnit>().Get()};
  if (defaults.style) defaults.standard = defaults.style->Standard();

  ModelStream stream(streams);
  if (const moModel_c* model = stream.Model()) {
    namedFaces = NamedFaces(*model);
    views = model->annotationViews;
  }
  modelResult = stream.Result();
  // Whoever runs out of data before the cabinet has lost step, and cannot tell that there are no annotations.
  if (modelResult == READER_RES_OK && !stream.Records().IsStopped()) modelResult = READER_RES_READ_FAILED;
  Keep(stream.Records(), defaults);

  // An equation or a table can draw any feature in front of them, also one whose layout nobody knows.
  if (modelResult == READER_RES_READ_FAILED) {
    const ObjectIndex& index = streams.Index();
    if (views.empty()) views = FindAnnotationViews(streams.At(), index);
    su_CArchive records(streams.At(), index);
    FindAnnotations(records, index);
    if (records.IsStopped()) modelResult = READER_RES_OK;
    Keep(records, defaults);
  }

  if (MayHaveScheme(root)) {
    const Stream& stream = FindToleranceScheme(root.Streams(), configId);
    result = stream.Result();
    su_CArchive scheme(stream.Parser());
    if (scheme.Size() > 0) result = ReadToleranceScheme(scheme, defaults, annotations);
  }
  if (modelResult != READER_RES_OK) result = modelResult;
}

void ModelAnnotations::Keep(const su_CArchive& records, AnnotationDefaults& defaults) {
  for (auto* folder : records.All<moSelectionSetFolder_c>()) {
    if (folder->sets) selectionSets = std::move(folder->sets);
  }
  if (const auto favourites = records.All<moFavorite_c>(); !favourites.empty() && defaults.version > 4400) {
    defaults.style = favourites.back()->style;
  }
  annotations = BuildAnnotations(records, defaults, modelResult != READER_RES_OK);
  for (const auto* cabinet : records.All<moDetailCabinet_c>()) {
    for (const DisplayDim_c* dimension : Distinct(cabinet->dimensions)) {
      annotations.push_back(BuildDisplayDimension(*dimension, defaults));
    }
  }
}
