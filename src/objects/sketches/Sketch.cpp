/*
 * Builds the objects for a sketch and answers the questions that need more than its own data. The
 * constructor turns the whole geometry into entity objects at once, while the absorbed state and
 * the appearance are looked up through the root when asked for.
 */
#include "objects/sketches/Sketch.h"

#include "config/looks/ModelLooks.h"
#include "document/Kept.h"
#include "document/SolidWorksDoc.h"
#include "objects/appearance/Appearances.h"
#include "schema/AbsorbedFeatures.h"

CSketch::CSketch(CSolidWorksDoc& root, std::int32_t configId, const Sketch& sketch)
    : BlockObject(root.GetSession().lock, sketch), root_(root), configId_(configId) {
  std::recursive_mutex& lock = root.GetSession().lock;
  // The geometry must be there: it is dereferenced without a check.
  const SketchGeometry& geometry = *sketch.geometry;
  const auto make = [&](auto& objects, const auto& entities) {
    for (const auto& entity : entities) objects.emplace_back(lock, entity);
  };
  make(points_, geometry.points);
  make(lines_, geometry.lines);
  make(arcs_, geometry.arcs);
  make(ellipses_, geometry.ellipses);
  make(parabolas_, geometry.parabolas);
  make(conics_, geometry.conics);
  make(splines_, geometry.splines);
  // A text also needs its font, which is found with the document and the configuration, so it
  // cannot go through make.
  for (const SketchText& text : geometry.texts) texts_.emplace_back(lock, text, FontOf(text, root, configId));
}

READER_RES CSketch::GetKindFlag(std::uint8_t* flag) {
  return Guarded([&] {
    // A hidden sketch is answered at once, without a look at the absorbed features.
    if (block_.isHidden) return HandOut(flag, block_.isHidden);
    return HandOut(flag, root_.Get<AbsorbedFeatures>(configId_).IsAbsorbed(*block_.feature));
  });
}

READER_RES CSketch::GetAppearance(IAppearance** appearance) {
  return Guarded([&] {
    if (root_.Info().type != DocumentType::Part) return HandOut(appearance, nullptr);
    const Look look = root_.Get<FeatureLooks>(configId_).Find(block_.feature->id);
    return HandOut(appearance, root_.Get<Appearances>().Of(look));
  });
}

SketchObjects::SketchObjects(CSolidWorksDoc& root, std::int32_t configId)
    : root_(root), configId_(configId), sketches_(root.Get<Kept<ReadSketches>>(configId).value) {}

READER_RES SketchObjects::GetCount(std::uint32_t* count) const {
  return HandOutWith(sketches_.result, count, sketches_.items.size());
}

READER_RES SketchObjects::Get(std::int32_t index, ISketch** sketch) {
  return At(sketches_.items, index, [&](const Sketch& it) {
    // try_emplace builds a sketch only for a new index, so asking twice for index 3 gives the same
    // object.
    return HandOut(sketch, &made_.try_emplace(index, root_, configId_, it).first->second);
  });
}
