#include "config/annotations/Build.h"

#include <map>

namespace {

const AnnotationStyle::OfKind& StyleOf(const moDisplayX_c& record, const AnnotationStyle& style) {
  // In the order of moXData_c::Kind.
  return *std::array{&style.note,     &style.gtol,        &style.weld,   &style.finish,
                     &style.datumTag, &style.datumTarget, &style.balloon}[record.Class().kind];
}

void Complete(LineSet& lines, const std::optional<LineSet>& ofDocument) {
  if (!ofDocument) return;
  if (lines.style == LineSet::kUnset) lines.style = ofDocument->style;
  if (lines.weight != LineSet::kUnset) return;
  lines.weight = ofDocument->weight;
  lines.customWeight = ofDocument->customWeight;
}

Annotation BuildAnnotation(const moDisplayX_c& record, const AnnotationDefaults& defaults) {
  Annotation annotation = record.annotation;
  auto* note = std::get_if<NoteBlock>(&annotation.content);
  if (note && record.StackOwner()) note->itemNumber = record.StackOwner()->annotation.ownerIndex;
  if (!defaults.style) return annotation;
  const AnnotationStyle::OfKind& style = StyleOf(record, *defaults.style);
  if (!annotation.textFormat) annotation.textFormat = style.font;
  if (annotation.size == -1 || defaults.version <= 3800) annotation.size = style.size;
  Complete(annotation.a, style.a);
  Complete(annotation.b, style.b);
  return annotation;
}

}  // namespace

std::vector<Annotation> BuildAnnotations(const su_CArchive& records, const AnnotationDefaults& defaults,
                                         bool areFoldersBroken) {
  std::vector<Annotation> annotations;
  std::set<const moDisplayX_c*> built;
  std::map<const DisplayDim_c*, std::shared_ptr<const Annotation>> linked;
  const auto build = [&](const moDisplayX_c* record) {
    if (!record->isAnnotation || !built.insert(record).second) return;
    annotations.push_back(BuildAnnotation(*record, defaults));
    if (!record->dimension) return;
    auto& dimension = linked[record->dimension];
    if (!dimension)
      dimension = std::make_shared<Annotation>(BuildDisplayDimension(*record->dimension, defaults));
    annotations.back().linked = dimension;
  };
  for (const auto* folder : records.All<moDetailFolder_c>())
    std::ranges::for_each(folder->annotations, build);
  if (areFoldersBroken) std::ranges::for_each(records.All<moDisplayX_c>(), build);
  return annotations;
}
