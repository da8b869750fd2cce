#pragma once

#include <array>
#include <optional>
#include <vector>

#include "Features/annotations/TextFormat.h"
#include "archive/Coordinates.h"
#include "archive/StoredTag.h"

// The lists of entities with which the record of a sketch begins, as they are stored: curves name their
// points by their places in the first list, and what was deleted is still there.

// In place of a handle's number that needs more than 16 bits.
constexpr std::uint16_t kLongHandle = 0x777F;

// Names an entity of the same sketch: its class tells the list, its number the place there.
struct SketchHandle {
  StoredTag type;
  std::int32_t number = -1;
};

struct EntityRecord {
  static constexpr std::uint16_t kDrawn = 4;  // the kind of what is shown and is not for construction

  std::int32_t id = -1;  // one without is not shown
  std::uint16_t kind = 0;
  std::uint16_t role = 0;
};

struct PointRecord : EntityRecord {
  static constexpr std::uint16_t kPutByAuthor = 1;  // the use of one that stands by itself

  Vector at{};
  std::uint16_t use = 0;
  std::uint16_t secondUse = 0;
  bool isExcluded = false;             // from the holes and the pattern that the sketch drives
  std::array<SketchHandle, 2> curves;  // that end here
};

struct CurveRecord : EntityRecord {
  static constexpr std::int32_t kNoNormal = -2;

  std::array<std::uint16_t, 5> points{};  // start and end, then the centre and what else the curve needs
  bool isReversed = false;
  bool isConic = false;
  std::int32_t normal = kNoNormal;  // of an arc in space: a point on its axis
};

struct SplineRecord : EntityRecord {
  std::vector<std::int32_t> points;  // that it goes through, or that control it
  std::vector<double> knots;
  std::vector<Vector> controlPoints;
  std::optional<std::vector<double>> weights;
  std::optional<std::int64_t> order;
  bool isClosed = false;
};

struct TextRecord {
  std::u16string text;
  Vector position{};
  std::optional<TextFormatBlock> font;  // without one, that of the document's notes holds
  std::uint32_t word3 = 0;              // these three complete the font
  std::uint8_t flag1 = 0;
  std::uint8_t flag2 = 0;
  std::vector<std::vector<Vector>> outlines;
  bool followsCurves = false;
};

struct EntityLists {
  std::vector<PointRecord> points;
  std::vector<CurveRecord> lines, arcs, ellipses, parabolas;  // conics are among the last
  std::vector<SplineRecord> splines;
  std::vector<TextRecord> texts;
  std::vector<std::int32_t> usedPoints;  // by texts, splines and the axes of ellipses
  bool isInSpace = false;
  bool isOfBlock = false;
};

// Reads the lists. The objects in them are left to a class that is in step with the archive, or searches.
class EntityReader {
 public:
  EntityLists Read();

 protected:
  EntityReader(CDataParser& in, ObjectReader& objects) : in_(in), objects_(objects) {}
  ~EntityReader() = default;

  enum class SplineList { None, Fit, Control };

  virtual void PassExtension() = 0;  // what an entity refers to outside the sketch
  virtual SketchHandle ReadHandle() = 0;
  virtual SplineList ReadSplineList(SplineRecord& spline) = 0;
  virtual std::optional<TextFormatBlock> ReadFont() = 0;
  // These two stretches hold references to the model.
  virtual void PassCurvesOfText();
  virtual void PassFacesOfSpline();

  bool IsLastSpline() const { return splinesLeft_ == 0; }
  int SplineForm() const { return splineForm_; }

  CDataParser& in_;

 private:
  template <class Record>
  void ReadList(std::vector<Record>& list, void (EntityReader::*read)(Record&));
  std::uint16_t ReadHead(EntityRecord& entity);
  std::uint16_t ReadEnds(CurveRecord& curve);

  void ReadPoint(PointRecord& point);
  void ReadLine(CurveRecord& line);
  void ReadArc(CurveRecord& arc);
  void ReadEllipse(CurveRecord& ellipse);
  void ReadParabola(CurveRecord& parabola);

  void ReadText(TextRecord& text);
  std::vector<std::int32_t> ReadOutlines(TextRecord& text);
  void PlaceOutlines(TextRecord& text, const std::vector<std::int32_t>& letters);

  void ReadSpline(SplineRecord& spline);
  void ReadFit(SplineRecord& spline);
  void ReadFitWithoutControlPoints(SplineRecord& spline);
  void ReadControlPoints(SplineRecord& spline);
  void ReadSplineEnd(SplineRecord& spline);
  void PassFit(std::int64_t points, std::int64_t more);
  void PassOldSpline(SplineRecord& spline);

  ObjectReader& objects_;
  EntityLists lists_;
  std::int64_t splinesLeft_ = 0;
  int splineForm_ = 0;
};
