#include "host/sections/Annotations.h"

#include <algorithm>

#include "api/Dimensions.h"
#include "api/GeometricTolerances.h"
#include "host/Ask.h"

namespace {

// The operation of that object, with its first arguments, for those of Ask.h.
template <class Object, class Operation, class... Arguments>
auto Of(Object& object, Operation operation, Arguments... arguments) {
  return [=, &object](auto*... out) { return (object.*operation)(arguments..., out...); };
}

template <class Ask>
std::int32_t Count(Ask ask) {
  std::uint32_t count = 0;
  ask(&count);
  return static_cast<std::int32_t>(count);
}

template <class Ask>
Json Numbers(int count, Ask ask) {
  double* block = nullptr;
  if (ask(&block) != READER_RES_OK) return nullptr;
  Json values = std::vector(block, block + count);
  reader.DeleteMemory(block);
  return values;
}

template <class Ask>
Json FixedTexts(std::uint32_t count, Ask ask) {
  return Texts([&](std::uint32_t* out, WideChar*** texts) {
    *out = count;
    return ask(texts);
  });
}

template <class Symbol, class Operation>
Json IndexedTexts(Symbol& symbol, Operation operation, int count) {
  Json texts = Json::array();
  for (int i = 0; i < count; ++i) texts.push_back(Text(Of(symbol, operation, i)));
  return texts;
}

Json Taken(WideChar* text) {
  return Text([&](WideChar** out) {
    *out = text;
    return READER_RES_OK;
  });
}

void Describe(Json& it, IDisplayDimension& shown) {
  IDimension* dimension = nullptr;
  IDimensionTolerance* tolerance = nullptr;
  shown.GetDimension(&dimension);
  dimension->GetTolerance(&tolerance);
  Add(it, "name", Text(Of(*dimension, &IDimension::GetName)));
  it["value"] = Number<double>(Of(*dimension, &IDimension::GetValue));
  it["dimensionKind"] = Number<std::uint32_t>(Of(shown, &IDisplayDimension::GetDimensionKind));
  it["texts"] = IndexedTexts(shown, &IDisplayDimension::GetTextPart, 4);
  it["position"] = Numbers(3, Of(shown, &IDisplayDimension::GetPoint));
  it["points"] = Numbers(9, Of(*dimension, &IDimension::GetPointTriple));
  if (!tolerance) return;
  it["tolerance"] = {{"kind", Number<std::uint32_t>(Of(*tolerance, &IDimensionTolerance::GetKind))},
                     {"upper", Number<double>(Of(*tolerance, &IDimensionTolerance::GetMaxVariation))},
                     {"lower", Number<double>(Of(*tolerance, &IDimensionTolerance::GetMinVariation))}};
}

void Describe(Json& it, IGtol& gtol) {
  for (std::int32_t i = 0; i < Count(Of(gtol, &IGtol::GetFrameCount)); ++i) {
    it["frames"].push_back({{"texts", FixedTexts(6, Of(gtol, &IGtol::GetFrameTexts, i))},
                            {"texts2", FixedTexts(5, Of(gtol, &IGtol::GetFrameTexts2, i))}});
  }
  it["instances"] = Number<std::uint32_t>(Of(gtol, &IGtol::GetWordA));
}

void Describe(Json& it, IGtol2& gtol) {
  for (std::int32_t i = 0; i < Count(Of(gtol, &IGtol2::GetFrameCount)); ++i) {
    IGtolFrame* frame = nullptr;
    GtolToleranceItems items{};
    gtol.GetFrame(i, &frame);
    frame->GetToleranceItems(&items);
    Json texts = Json::array({Text(Of(*frame, &IGtolFrame::GetText))});
    for (std::uint32_t k = 0; k < items.count; ++k) texts.push_back(Taken(items.texts[k]));
    for (void* block : std::initializer_list<void*>{items.values, items.texts, items.words, items.codes}) {
      reader.DeleteMemory(block);
    }
    it["frames"].push_back({{"texts", texts}});
  }
}

void Describe(Json& it, AnnotationKind kind, void* object) {
  switch (kind) {
    case AnnotationKind::DatumTag:
      return Add(it, "text", Text(Of(*static_cast<IDatumTag*>(object), &IDatumTag::GetLabel)));
    case AnnotationKind::DatumTarget:
      return Add(it, "texts",
                 IndexedTexts(*static_cast<IDatumTargetSym*>(object), &IDatumTargetSym::GetDatumText, 3));
    case AnnotationKind::Note:
      return Add(it, "text", Text(Of(*static_cast<INote*>(object), &INote::GetText)));
    case AnnotationKind::SFSymbol:
      return Add(it, "texts", IndexedTexts(*static_cast<ISFSymbol*>(object), &ISFSymbol::GetText, 10));
    case AnnotationKind::WeldSymbol:
      return Add(it, "texts", IndexedTexts(*static_cast<IWeldSymbol*>(object), &IWeldSymbol::GetText, 18));
    case AnnotationKind::DisplayDimension:
      return Describe(it, *static_cast<IDisplayDimension*>(object));
    case AnnotationKind::Gtol:
      return Describe(it, *static_cast<IGtol*>(object));
    case AnnotationKind::Gtol2:
      return Describe(it, *static_cast<IGtol2*>(object));
  }
}

Json Describe(IAnnotation& annotation) {
  std::uint32_t kind = 0;
  void* object = nullptr;
  annotation.GetType(&kind);
  annotation.GetSpecificObject(&object);
  Json it = {{"kind", kind}, {"position", Numbers(3, Of(annotation, &IAnnotation::GetPosition))}};
  if (object) Describe(it, static_cast<AnnotationKind>(kind), object);
  for (std::int32_t i = 0; i < Count(Of(annotation, &IAnnotation::GetAttachmentCount)); ++i) {
    ApiEntityReference entity{};
    annotation.GetAttachmentType(i, &kind);
    const READER_RES result = annotation.GetAttachedEntity(i, &entity);
    it["attachments"].push_back(DescribeEntity(kind, result, entity));
  }
  return it;
}

// The texts in a value, with spaces between.
std::string Words(const Json& value) {
  if (value.is_string()) return value.get<std::string>();
  std::string words;
  if (!value.is_structured()) return words;
  for (const Json& part : value) {
    if (const std::string more = Words(part); !more.empty()) words += (words.empty() ? "" : " ") + more;
  }
  return words;
}

}  // namespace

Json DescribeEntity(std::uint32_t kind, READER_RES result, const ApiEntityReference& entity) {
  Json it = {{"kind", kind}};
  if (result != READER_RES_OK) return it;
  it["body"] = static_cast<std::int32_t>(entity.bodyId);
  it["id"] = static_cast<std::int32_t>(entity.entityId);
  Add(it, "component", Taken(entity.componentPath));
  return it;
}

Json ReadAnnotations(const Document& document) {
  IAnnotation* annotation = nullptr;
  if (document.model->GetFirstAnnotation(&annotation) != READER_RES_OK) return nullptr;
  Json annotations = Json::array();
  for (; annotation; annotation->GetNext(&annotation)) annotations.push_back(Describe(*annotation));
  return annotations;
}

std::vector<std::string> TellAnnotations(const Json& annotations) {
  constexpr const char* kKinds[] = {"datum",  "datum target", "tolerance", "note",
                                    "finish", "weld",         "dimension", "tolerance"};
  std::vector<std::string> lines;
  for (Json it : annotations) {
    it.erase("attachments");
    std::string line = kKinds[it["kind"].get<int>()] + (": " + Words(it));
    if (it.contains("value")) line += " = " + it["value"].dump();
    std::ranges::replace_if(
        line, [](char c) { return c == '\r' || c == '\n'; }, ' ');
    lines.push_back(std::move(line));
  }
  return lines;
}

Json ReadAnnotationViews(const Document& document) {
  std::uint32_t count = 0;
  if (document.model->GetAnnotationViewCount(&count) != READER_RES_OK) return nullptr;
  Json views = Json::array();
  for (std::int32_t i = 0; i < static_cast<std::int32_t>(count); ++i) {
    IAnnotationView* view = nullptr;
    document.model->GetAnnotationView(i, &view);
    Json& it = views.emplace_back();
    Add(it, "name", Text(Of(*view, &IAnnotationView::GetName)));
    it["index"] = Number<std::uint32_t>(Of(*view, &IAnnotationView::GetIndex));
  }
  return views;
}

Json ReadSelectionSets(const Document& document) {
  ISelectionSetFolder* folder = nullptr;
  document.model->GetSelectionSetFolder(&folder);
  Json sets;
  ISelectionSet* set = nullptr;
  for (std::int32_t i = 0; folder && folder->GetSelectionSet(i, &set) == READER_RES_OK; ++i) {
    Json items = Json::array();
    for (std::int32_t k = 0; k < Count(Of(*set, &ISelectionSet::GetItemCount)); ++k) {
      std::uint32_t kind = 0;
      ApiEntityReference entity{};
      const READER_RES result = set->GetItem(k, &kind, &entity);
      if (result == READER_RES_BAD_INDEX) break;
      items.push_back(DescribeEntity(kind, result, entity));
    }
    sets.push_back({{"name", Text(Of(*set, &ISelectionSet::GetName))}, {"items", items}});
  }
  return sets;
}
