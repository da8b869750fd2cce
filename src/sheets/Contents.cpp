#include "sheets/Contents.h"

#include <algorithm>

#include "platform/Lookup.h"

namespace {

// Puts together what sheets and views have alike: the shapes of their lists of entries.
class ShapeBuilder {
 public:
  // Only views flag styles, and know a font for auxiliary lines.
  explicit ShapeBuilder(DrawingContents& contents, bool isView = false, const LineFont* auxiliary = nullptr)
      : contents_(contents), isView_(isView), auxiliary_(auxiliary) {}

  void AddShapes(const DrawingEntitySet& set) {
    Add(set, set.arcs);
    for (const auto& [key, ellipse] : set.ellipses.All()) {
      Add(ellipse.shape, StyleOfShape(set, key)).points = {Vertices(ellipse.points)};
    }
    for (const auto* shapes : {&set.lines, &set.conics, &set.points, &set.polylines}) Add(set, *shapes);
    for (const auto& [key, text] : set.texts.All()) {
      Add(text.shape, StyleOfText(set, key)).details =
          DrawingEntity::Text{&text, FormatOfText(set, key), key};
    }
    Add(set, set.arrows);
  }

  void AddHatches(const DrawingEntitySet& set) {
    for (const auto& [number, hatch] : set.hatches) {
      if (hatch.loops.empty()) continue;
      DrawingEntity::Loops loops;
      for (const auto& [index, points] : hatch.loops) loops.push_back({{Vertices(points)}});
      Add({.type = EntityType::SolidHatch}, StyleOfShape(set, hatch.key)).details = std::move(loops);
    }
  }

  void AddHyperlinks(const DrawingEntitySet& set) {
    for (const DrawingHyperlinkRecord& link : set.hyperlinks) {
      const std::span texts(set.texts.All());
      contents_.hyperlinks.push_back({link.address, texts.first(link.endText).subspan(link.firstText)});
    }
  }

  DrawingEntity& Add(const DrawingShape& shape, const ResolvedStyle& resolved) {
    return contents_.entities.emplace_back(DrawingEntity{{{shape.vertices}, resolved.style},
                                                         shape.type,
                                                         shape.flag,
                                                         isView_ && resolved.isFlagged,
                                                         shape.inRevisionTable,
                                                         shape.bill,
                                                         resolved.id});
  }

 private:
  void Add(const DrawingEntitySet& set, const Keyed<DrawingShape>& shapes) {
    for (const auto& [key, shape] : shapes.All()) {
      const bool isViewPoint = isView_ && shape.type == EntityType::Point;
      ResolvedStyle resolved = isViewPoint ? StyleOfViewPoint(set, key) : StyleOfShape(set, key);
      if (shape.type == EntityType::Line && resolved.isAuxiliary && auxiliary_) {
        resolved.style->lineStyle = auxiliary_->lineStyle;
        resolved.style->weight = auxiliary_->weight;
      }
      Add(shape, resolved);
    }
  }

  DrawingContents& contents_;
  bool isView_;
  const LineFont* auxiliary_;
};

// Adds what a view shows of its model.
class ModelBuilder {
 public:
  ModelBuilder(DrawingContents& contents, const DrawingViewRecord& view, const ViewNode& node)
      : contents_(contents), view_(view), node_(node), ofView_(Keep(ToSheet(view.ofModel))) {
    transforms_[StyledItem::kWholeView] = node.placement ? Keep(ToSheet(*node.placement)) : ofView_;
    for (const auto& [part, placement] : node.partPlacements) {
      transforms_[part] = placement ? Keep(ToSheet(*placement)) : ofView_;
    }
  }

  void AddLines(const std::vector<StyledItem>& items) {
    for (const StyledItem& item : items) {
      const ResolvedStyle resolved = StyleOfModelLine(item, view_);
      DrawingEntity& line = Add(EntityType::PolyLine, {Placed(item), resolved.style}, resolved.id);
      const bool isOverridden =
          item.kind == StyledItem::kVisible && view_.propertiesById.contains(item.component);
      line.lineKind = isOverridden ? StyledItem::kOverridden : item.kind;
      line.flag = item.flag;
    }
  }

  void AddCrossHatches(const std::vector<StyledItem>& items) {
    for (const StyledItem& item : items) {
      const moComponentPropertyHolder* holder = Lookup(view_.propertiesByKey, item.component);
      if (!holder) holder = Lookup(view_.propertiesById, item.component);
      DrawingEntity& hatch = Add(EntityType::CrossHatch, {Placed(item), OwnStyle(item)},
                                 holder ? StyleId(item, holder) : DrawingStyle::kNone);
      if (holder && holder->property) hatch.details = &holder->property->fonts[moComponentProperty::kHatch];
    }
  }

  // Each has the first style id that one of its loops offers.
  void AddSolidHatches(const std::vector<StyledItem>& loops) {
    DrawingEntity* hatch = nullptr;
    for (const StyledItem& loop : loops) {
      if (loop.beginsHatch) {
        hatch = &Add(EntityType::SolidHatch, {}, DrawingStyle::kNone);
        hatch->details = DrawingEntity::Loops();
      }
      if (!hatch) continue;
      std::get<DrawingEntity::Loops>(hatch->details).push_back({Placed(loop), OwnStyle(loop)});
      if (hatch->styleId == DrawingStyle::kNone)
        hatch->styleId = StyleId(loop, Lookup(view_.propertiesByKey, loop.component));
    }
  }

  void AddTessellations() {
    contents_.isWhole = node_.models.has_value();
    for (const ViewModel& model : node_.models.value_or(std::span<const ViewModel>())) {
      const Transform* transform = Keep(*ofView_ * model.placement.Matrix());
      DrawingEntity& entity = Add(EntityType::Tessellated, {}, DrawingStyle::kNone);
      entity.details = DrawingEntity::Model{&model, transform};
      entity.flag = model.state == 0;
    }
  }

  void AddProfiles() {
    if (view_.cropProfile.size() > 0) contents_.cropProfile = {{{view_.cropProfile}, ofView_}};
    for (std::size_t i = 0; i < view_.breakProfiles.size(); ++i) {
      const Vector direction = i < view_.breakDirections.size() ? view_.breakDirections[i] : Vector();
      contents_.breaks.push_back({{{view_.breakProfiles[i], ofView_}}, direction});
    }
  }

  void AddUncropped() {
    for (const StyledItem& item : node_.uncropped) {
      contents_.uncropped.push_back({{item.vertices, ofView_}, OwnStyle(item)});
    }
  }

 private:
  static std::uint32_t StyleId(const StyledItem& item, const moComponentPropertyHolder* holder) {
    return item.styleId == DrawingStyle::kNone && holder ? holder->layer : item.styleId;
  }

  Transform ToSheet(const Placement& placement) const {
    return view_.onSheet.Matrix() * ScaledTransform(placement);
  }
  const Transform* Keep(const Transform& transform) { return &contents_.transforms.emplace_front(transform); }
  PlacedVertices Placed(const StyledItem& item) const { return {item.vertices, transforms_.at(item.part)}; }
  DrawingEntity& Add(EntityType type, const DrawingOutline& outline, std::uint32_t styleId) {
    DrawingEntity& entity = contents_.entities.emplace_back(DrawingEntity{outline, type});
    entity.styleId = styleId;
    return entity;
  }

  DrawingContents& contents_;
  const DrawingViewRecord& view_;
  const ViewNode& node_;
  const Transform* ofView_;
  std::map<std::int32_t, const Transform*> transforms_;  // of the parts of the view
};

std::size_t CountEntities(const DrawingEntitySet& set) {
  std::size_t count = set.ellipses.All().size() + set.texts.All().size() + set.hatches.size();
  for (const auto* shapes : {&set.points, &set.lines, &set.arcs, &set.conics, &set.polylines, &set.arrows}) {
    count += shapes->All().size();
  }
  return count;
}

const LineFont* AuxiliaryFont(std::span<const uiLineFontMgr_c::Entry> fonts) {
  const auto found = std::ranges::find(fonts, u"Auxilliary", &uiLineFontMgr_c::Entry::name);
  return found == fonts.end() ? nullptr : &found->config->font;
}

}  // namespace

DrawingContents ContentsOf(const DrawingSheetRecord& sheet) {
  DrawingContents contents;
  contents.entities.reserve(CountEntities(sheet.entities));
  ShapeBuilder shapes(contents);
  shapes.AddShapes(sheet.entities);
  shapes.AddHatches(sheet.entities);
  shapes.AddHyperlinks(sheet.entities);
  return contents;
}

DrawingContents ContentsOf(const DrawingViewRecord& view, const ViewNode& node,
                           std::span<const uiLineFontMgr_c::Entry> lineFonts) {
  const bool isShaded = view.kind == view.kShaded || view.kind == view.kShadedWithEdges;
  // In draft quality, the lines may be missing.
  const bool hasOnlyLines =
      !isShaded && (view.quality == view.kHigh || (view.quality == view.kDraft && !node.own.lines.empty()));
  const auto& [first, second] = view.entities;
  DrawingContents contents;
  contents.entities.reserve(node.own.lines.size() + node.own.crossHatches.size() + CountEntities(first) +
                            CountEntities(second));
  ModelBuilder model(contents, view, node);
  ShapeBuilder shapes(contents, true, AuxiliaryFont(lineFonts));

  if (!isShaded) model.AddLines(node.ofParts.lines);
  model.AddSolidHatches(node.ofParts.hatchLoops);
  if (!hasOnlyLines) model.AddTessellations();
  if (!isShaded) model.AddLines(node.own.lines);
  model.AddCrossHatches(node.own.crossHatches);
  model.AddSolidHatches(node.own.hatchLoops);
  shapes.AddShapes(first);
  // Lines are stored cropped and broken.
  if (!hasOnlyLines && !contents.entities.empty()) model.AddProfiles();
  shapes.AddShapes(second);
  shapes.AddHatches(second);
  shapes.AddHatches(first);

  shapes.AddHyperlinks(first);
  shapes.AddHyperlinks(second);
  model.AddUncropped();
  return contents;
}

Transform ScaledTransform(const Placement& placement) {
  Placement scaled = placement;
  for (double& element : scaled.rotation) element *= placement.scale;
  scaled.scale = 1;
  return scaled.Matrix();
}
