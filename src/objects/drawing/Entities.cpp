#include "objects/drawing/Entities.h"

#include "document/SolidWorksDoc.h"
#include "objects/appearance/Appearances.h"
#include "objects/display/Tessellation.h"
#include "objects/drawing/Outline.h"
#include "platform/Lookup.h"
#include "sheets/TextElements.h"

namespace {

// A value that some do not have: they tell its preset, and -1033.
template <class Out, class Value>
READER_RES HandOutIf(bool isThere, Out* out, Value value, std::type_identity_t<Value> preset) {
  const READER_RES result = HandOut(out, isThere ? value : preset);
  return result == READER_RES_OK && !isThere ? READER_RES_NOT_AVAILABLE : result;
}

// What the twelve kinds have alike, or some of them.
template <class Interface>
class CDrwEntity : public CDrwOutline<Interface, DrawingEntity> {
  using Outline = CDrwOutline<Interface, DrawingEntity>;

 public:
  CDrwEntity(CSolidWorksDoc& root, const DrawingEntity& entity) : Outline(root.GetSession().lock, entity) {}

  READER_RES GetEntityType(std::uint32_t* type) { return HandOut(type, value_.type); }
  READER_RES GetStyle(IDrwStyle** style) {
    return kIsAnyOf<IDrwTessEntity, IDrwSolidHatch> ? READER_RES_NOT_AVAILABLE : Outline::GetStyle(style);
  }
  READER_RES GetStyleId(std::uint32_t* id) {
    return HandOutIf(!kIsAnyOf<IDrwTessEntity>, id, value_.styleId, -1);
  }
  READER_RES GetRecordFlag(std::uint8_t* flag) {
    return HandOutIf(kMayBeInTable, flag, value_.inRevisionTable, false);
  }
  READER_RES GetRecordValue(std::uint32_t* bill) { return HandOutIf(kMayBeInTable, bill, value_.bill, -1); }
  READER_RES GetFlag(std::uint8_t* flag) { return HandOut(flag, value_.flag); }
  READER_RES GetStyleFlag(std::uint8_t* flag) { return HandOut(flag, value_.styleFlag); }

  READER_RES GetPosition(double** point) { return GetPoint(0, point); }
  READER_RES GetVectorA(double** point) { return GetPoint(kIsConic ? 2 : 0, point); }
  READER_RES GetVectorB(double** point) { return GetPoint(kIsConic ? 3 : 1, point); }
  READER_RES GetVectorC(double** point) { return GetPoint(kIsConic ? 0 : 2, point); }
  READER_RES GetVectorD(double** point) { return GetPoint(kIsConic ? 1 : 3, point); }
  READER_RES GetVectorE(double** point) { return GetPoint(4, point); }
  using Outline::GetPoint;

 protected:
  using Outline::value_;

 private:
  template <class... Interfaces>
  static constexpr bool kIsAnyOf = (std::is_same_v<Interface, Interfaces> || ...);
  static constexpr bool kIsConic = kIsAnyOf<IDrwParabola, IDrwConic>;
  static constexpr bool kMayBeInTable =
      !kIsAnyOf<IDrwTessEntity, IDrwPolyLine, IDrwCrossHatch, IDrwSolidHatch>;
};

class CDrwLine final : public CDrwEntity<IDrwLine> {
 public:
  using CDrwEntity::CDrwEntity;

  READER_RES GetStartPoint(double** point) override { return GetPoint(0, point); }
  READER_RES GetEndPoint(double** point) override { return GetPoint(1, point); }
  READER_RES GetLineFlag(std::uint8_t* flag) override { return GetFlag(flag); }
};

class CDrwPolyLine final : public CDrwEntity<IDrwPolyLine> {
 public:
  using CDrwEntity::CDrwEntity;

  READER_RES GetPolyValue(std::uint32_t* kind) override { return HandOut(kind, value_.lineKind); }
  READER_RES GetPolyFlag(std::uint8_t* flag) override { return GetFlag(flag); }
};

class CDrwCrossHatch final : public CDrwEntity<IDrwCrossHatch> {
 public:
  CDrwCrossHatch(CSolidWorksDoc& root, const DrawingEntity& entity) : CDrwEntity(root, entity) {
    const auto* font = std::get_if<DrawingEntity::SecondFont>(&entity.details);
    if (font) second_.emplace(root.GetSession().lock, ofComponent_ = StyleOfFont(**font));
  }

  READER_RES GetSecondStyle(IDrwStyle** style) override {
    return HandOut(style, second_ ? &*second_ : nullptr);
  }

 private:
  DrawingStyle ofComponent_;
  std::optional<CDrwStyle> second_;
};

class CDrwSolidHatch final : public CDrwEntity<IDrwSolidHatch> {
 public:
  CDrwSolidHatch(CSolidWorksDoc& root, const DrawingEntity& entity) : CDrwEntity(root, entity) {
    for (const DrawingOutline& loop : std::get<DrawingEntity::Loops>(entity.details)) {
      loops_.emplace_back(root.GetSession().lock, loop);
    }
  }

  READER_RES GetLoopStyle(std::int32_t loop, IDrwStyle** style) override {
    return At(loops_, loop, [&](Loop& it) { return it.GetStyle(style); });
  }
  READER_RES GetLoopCount(std::uint32_t* count) override { return HandOut(count, loops_.size()); }
  READER_RES GetLoopPointCount(std::int32_t loop, std::uint32_t* count) override {
    return At(loops_, loop, [&](Loop& it) { return it.GetPointCount(count); });
  }
  READER_RES GetLoopPoint(std::int32_t loop, std::int32_t index, double** point) override {
    return At(loops_, loop, [&](Loop& it) { return it.GetPoint(index, point); });
  }

 private:
  struct NoInterface {};
  using Loop = CDrwOutline<NoInterface>;
  std::vector<Loop> loops_;
};

class CDrwText final : public CDrwEntity<IDrwText> {
 public:
  CDrwText(CSolidWorksDoc& root, const DrawingEntity& entity)
      : CDrwEntity(root, entity), root_(root), text_(std::get<DrawingEntity::Text>(entity.details)) {
    if (text_.format) format_.emplace(root.GetSession().lock, *text_.format);
  }

  READER_RES GetText(WideChar** text) override { return Give(text, text_.record->text); }
  READER_RES GetTextFormat(IDrwTextFormat** format) override {
    return HandOut(format, format_ ? &*format_ : nullptr);
  }
  READER_RES HasOptionalValue(std::uint8_t* isSymbol) override {
    return HandOut(isSymbol, text_.record->symbolValue.has_value());
  }
  READER_RES GetCodeList(std::int32_t* count, std::uint32_t** widths) override;
  READER_RES GetOptionalValue(double* value) override {
    const std::optional<double>& stored = text_.record->symbolValue;
    return HandOutIf(stored.has_value(), value, stored.value_or(0), -1);
  }
  READER_RES GetTextValue(std::uint32_t* id) override { return HandOut(id, text_.key); }
  READER_RES GetLinkedObjectId(std::uint32_t* id) override {
    return Guarded([&] { return HandOutIf(Element() != nullptr, id, text_.record->objectId, -1); });
  }
  READER_RES GetResolvedText(DrwResolvedText* text) override;

 private:
  const TextElement* Element() const { return root_.Get<TextElements>().Of(*text_.record); }

  CSolidWorksDoc& root_;
  const DrawingEntity::Text& text_;
  std::optional<CDrwTextFormat> format_;
};

READER_RES CDrwText::GetCodeList(std::int32_t* count, std::uint32_t** widths) {
  return Guarded([&] {
    std::vector<std::uint32_t> codes;
    for (CDataParser in(text_.record->widths); in.Left() > 0;) codes.push_back(in.Read<std::uint32_t>());
    const READER_RES result = HandOut(count, widths, codes);
    return result == READER_RES_OK && codes.empty() ? READER_RES_NOT_LOADED : result;
  });
}

READER_RES CDrwText::GetResolvedText(DrwResolvedText* text) {
  return Guarded([&] {
    if (HandOut(text, DrwResolvedText()) != READER_RES_OK) return READER_RES_FAILED;
    const TextElement* element = Element();
    if (!element) return READER_RES_NOT_AVAILABLE;
    std::vector<std::uint32_t> ids;
    std::vector<std::u16string> paths;
    for (const TextElement::Link& link : element->links) {
      if (!link.ConfigurationId()) return READER_RES_FAILED;
      ids.push_back(*link.ConfigurationId());
      paths.push_back(Lookup(root_.Get<LinkedModels>().paths, link.model));
    }
    HandOut(&text->count, &text->ids, ids);
    HandOut(&text->paths, paths);
    return HandOut(&text->text, element->text);
  });
}

class CDrwTessEntity final : public CDrwEntity<IDrwTessEntity> {
 public:
  CDrwTessEntity(CSolidWorksDoc& root, const DrawingEntity& entity)
      : CDrwEntity(root, entity),
        root_(root),
        model_(*std::get<DrawingEntity::Model>(entity.details).record),
        transform_(*std::get<DrawingEntity::Model>(entity.details).transform) {}

  READER_RES GetElementCount(std::uint32_t* count) override {
    return Guarded([&] { return HandOut(count, Set().faces.size()); });
  }
  READER_RES GetElement(std::int32_t index, ITessellation** face) override {
    return Guarded([&] { return Item(Set().faces, index, face); });
  }
  READER_RES GetValueC(std::uint64_t* key) override {
    return HandOut(key, static_cast<std::uint64_t>(model_.bodies->number) << 32 | model_.list);
  }
  READER_RES GetArrayPair(std::int32_t* count, std::uint32_t** firstFaces, std::uint32_t** ids) override {
    if (!count || !firstFaces || !ids) return READER_RES_FAILED;
    return Guarded([&] {
      HandOut(firstFaces, Set().firstFaces);
      return HandOut(count, ids, Set().bodyIds);
    });
  }
  READER_RES GetPointerA(IAppearance** appearance) override {
    return Guarded([&] { return HandOut(appearance, root_.Get<Appearances>().Of(model_.look)); });
  }
  READER_RES GetPointerB(double** matrix) override { return HandOut(matrix, transform_.data()); }

 private:
  // The instances of a part share their faces.
  TessellationSet& Set() const {
    const BodyList& part = *model_.bodies;
    return root_.Get<TessellationSets>().Of(&part, DrawnLook(part.entries, part.displayState));
  }

  CSolidWorksDoc& root_;
  const ViewModel& model_;
  Transform transform_;
};

template <class Entity>
std::shared_ptr<IDrwEntity> Make(CSolidWorksDoc& root, const DrawingEntity& entity) {
  return std::make_shared<Entity>(root, entity);
}

// In the order of their types.
constexpr decltype(&MakeEntity) kMakers[] = {
    Make<CDrwEntity<IDrwPoint>>,
    Make<CDrwLine>,
    Make<CDrwEntity<IDrwArc>>,
    Make<CDrwEntity<IDrwEllipse>>,
    Make<CDrwEntity<IDrwParabola>>,
    Make<CDrwEntity<IDrwConic>>,
    Make<CDrwText>,
    Make<CDrwTessEntity>,
    Make<CDrwPolyLine>,
    Make<CDrwEntity<IDrwArrow>>,
    Make<CDrwCrossHatch>,
    Make<CDrwSolidHatch>,
};

}  // namespace

std::shared_ptr<IDrwEntity> MakeEntity(CSolidWorksDoc& root, const DrawingEntity& entity) {
  return kMakers[static_cast<int>(entity.type)](root, entity);
}
