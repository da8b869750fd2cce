/*
 * Gives the host access to sketches by index and, within a sketch, to its entities by kind.
 * SketchObjects makes a CSketch and keeps it for later requests. The CSketch holds one container
 * for each kind of entity, whose size answers the count and whose elements answer the index. Name,
 * id and suppression come from the feature that the sketch refers to, the transforms from the
 * sketch itself.
 */
#pragma once

#include <map>

#include "objects/sketches/Entities.h"
#include "schema/sketches/Sketches.h"

class CSketch final : public BlockObject<ISketch, Sketch> {
 public:
  CSketch(CSolidWorksDoc& root, std::int32_t configId, const Sketch& sketch);

  READER_RES GetName(WideChar** name) override { return Give(name, block_.feature->name); }
  READER_RES GetFeatureId(std::uint32_t* id) override { return Give(id, block_.feature->id); }
  // The answer is isInSpace; the matrices themselves are not looked at.
  READER_RES HasStoredTransform(std::uint8_t* flag) override { return Give(flag, block_.isInSpace); }
  READER_RES GetKindFlag(std::uint8_t* flag) override;
  READER_RES GetFeatureFlag(std::uint8_t* flag) override { return Give(flag, block_.feature->isSuppressed); }
  READER_RES GetAppearance(IAppearance** appearance) override;
  // This matrix leads into the sketch, and the inverse below leads back to the model.
  READER_RES GetTransform(double** matrix) override { return Give(matrix, block_.toSketch); }
  READER_RES GetInverseTransform(double** matrix) override { return Give(matrix, block_.toModel); }

  READER_RES GetPointCount(std::uint32_t* count) override { return Give(count, points_.size()); }
  READER_RES GetPoint(std::int32_t index, IPoint** it) override { return Item(points_, index, it); }
  READER_RES GetLineCount(std::uint32_t* count) override { return Give(count, lines_.size()); }
  READER_RES GetLine(std::int32_t index, ILine** it) override { return Item(lines_, index, it); }
  READER_RES GetArcCount(std::uint32_t* count) override { return Give(count, arcs_.size()); }
  READER_RES GetArc(std::int32_t index, IArc** it) override { return Item(arcs_, index, it); }
  READER_RES GetEllipseCount(std::uint32_t* count) override { return Give(count, ellipses_.size()); }
  READER_RES GetEllipse(std::int32_t index, IEllipse** it) override { return Item(ellipses_, index, it); }
  READER_RES GetParabolaCount(std::uint32_t* count) override { return Give(count, parabolas_.size()); }
  READER_RES GetParabola(std::int32_t index, IParabola** it) override { return Item(parabolas_, index, it); }
  READER_RES GetTextCount(std::uint32_t* count) override { return Give(count, texts_.size()); }
  READER_RES GetText(std::int32_t index, IText** it) override { return Item(texts_, index, it); }
  READER_RES GetSplineCount(std::uint32_t* count) override { return Give(count, splines_.size()); }
  READER_RES GetSpline(std::int32_t index, ISpline** it) override { return Item(splines_, index, it); }
  READER_RES GetConicCount(std::uint32_t* count) override { return Give(count, conics_.size()); }
  READER_RES GetConic(std::int32_t index, IConic** it) override { return Item(conics_, index, it); }

 private:
  // Used again by later calls, not just by the constructor, so the document must outlive the
  // sketch.
  CSolidWorksDoc& root_;
  std::int32_t configId_;
  // The constructor alone fills these lists. Adding at the end of a deque does not move the
  // elements already there, so the entity types need be neither copied nor moved.
  std::deque<CPoint> points_;
  std::deque<CLine> lines_;
  std::deque<CArc> arcs_;
  std::deque<CEllipse> ellipses_;
  std::deque<CParabola> parabolas_;
  std::deque<CConic> conics_;
  std::deque<CSpline> splines_;
  std::deque<CText> texts_;
};

// The host's objects for the sketches of a configuration; each is made when it is first asked for.
class SketchObjects {
 public:
  SketchObjects(CSolidWorksDoc& root, std::int32_t configId);

  READER_RES GetCount(std::uint32_t* count) const;
  READER_RES Get(std::int32_t index, ISketch** sketch);

 private:
  CSolidWorksDoc& root_;
  std::int32_t configId_;
  // This refers to the list that the root keeps for the configuration and is no copy, so that list
  // must stay in place as long as this object.
  const Listed<Sketch>& sketches_;
  // A map leaves its elements where they are when others are added, so the pointers given out stay
  // good in whatever order the indexes are asked for.
  std::map<std::int32_t, CSketch> made_;
};
