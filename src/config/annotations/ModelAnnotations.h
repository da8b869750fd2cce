#pragma once

#include "Features/annotations/SelectionSets.h"
#include "Features/annotations/Views.h"
#include "config/annotations/Build.h"

class CSolidWorksDoc;
class ModelStream;

struct NamedFace {
  std::u16string name;
  std::vector<IdList> idLists;  // none is empty
};

// All that is kept of reading a model in step. What lies before a record that cannot be read is there all the
// same.
struct ModelAnnotations {
  // Of a configuration, with its tolerance scheme.
  ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId);
  // The defaults lack the style where the model has one of its own.
  ModelAnnotations(ModelStream&& stream, CDataParser scheme, AnnotationDefaults defaults);

  READER_RES modelResult = READER_RES_OK;
  READER_RES result = READER_RES_OK;  // with that of the scheme
  std::vector<Annotation> annotations;
  std::vector<AnnotationView> views;  // above version 4400
  std::optional<SelectionSets> selectionSets;
  std::vector<NamedFace> namedFaces;
};
