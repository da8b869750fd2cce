#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Features/looks/Colour.h"
#include "archive/Coordinates.h"
#include "archive/DataParser.h"

// What a sheet or a view draws is a list of entries: shapes, and between them the styles and text formats of
// the shapes that follow. The position of an entry in its list is its key.

// Points, as a view of the bytes that hold them.
class Vertices {
 public:
  Vertices() = default;
  explicit Vertices(std::span<const Vector> points);
  // A count below 0 is none.
  static Vertices Read(CDataParser& in, std::int32_t count, bool areFloats = false);

  std::size_t size() const { return count_; }
  Vector operator[](std::size_t index) const;

 private:
  const std::uint8_t* data_ = nullptr;
  std::uint32_t count_ = 0;
  bool areFloats_ = false;
};

// The records of one kind, in the order of their keys.
template <class Record>
class Keyed {
 public:
  struct Entry {
    std::int32_t key;
    Record record;
  };

  // What a symbol is made of has the symbol's key: of each kind, the first is kept.
  void Add(std::int32_t key, Record record) {
    if (entries_.empty() || entries_.back().key != key) entries_.push_back({key, std::move(record)});
  }

  const std::vector<Entry>& All() const { return entries_; }
  std::size_t CountBefore(std::int32_t key) const {
    return std::ranges::lower_bound(entries_, key, {}, &Entry::key) - entries_.begin();
  }
  const Entry* LastBefore(std::int32_t key) const {
    const std::size_t count = CountBefore(key);
    return count == 0 ? nullptr : &entries_[count - 1];
  }

 private:
  std::vector<Entry> entries_;
};

enum class EntityType : std::uint8_t {
  Point,
  Line,
  Arc,
  Ellipse,
  Parabola,
  Conic,
  Text,
  Tessellated,
  PolyLine,
  Arrow,
  CrossHatch,
  SolidHatch,
};

struct DrawingShape {
  Vertices vertices{};     // those of a conic in the order C, D, A, B
  std::int32_t bill = -1;  // of materials, that it belongs to
  EntityType type = EntityType::Point;
  bool flag = false;  // of a line; of an arc or an arrow, that it is filled
  bool inRevisionTable = false;
};

struct DrawingEllipseRecord {
  DrawingShape shape;
  std::array<Vector, 5> points;  // start, end, centre, the ends of its two axes
};

struct DrawingTextRecord {
  DrawingShape shape;
  std::u16string text{};
  Bytes widths{};  // a float for each character
  std::int32_t objectId = -1;
  std::optional<double> symbolValue{};
};

struct DrawingTextFormatRecord {
  std::u16string faceName;
  double angle, height, lineSpacing, widthFactor;
  std::uint32_t effects, points;
};

struct LineWeight {
  std::int16_t kind = -1;
  float thickness = 0;
};
LineWeight ReadLineWeight(CDataParser& in);
std::optional<Colour> ReadDrawingColour(CDataParser& in);  // nothing: all bits are set

struct LineFont {
  std::u16string lineStyle{};
  LineWeight weight{};
};
LineFont ReadLineFont(CDataParser& in);

struct DrawingStyleRecord {
  Colour colour;
  LineFont font;
  std::uint32_t styleId;  // of its layer
};

// A style of the application's own, such as that of dimensions.
struct DrawingLayerRecord {
  std::array<std::int32_t, 3> codes;  // what it is for
  Colour colour;
  std::optional<std::u16string_view> lineStyle;
  LineWeight weight;
};

struct DrawingHatchRecord {
  std::int32_t key = 0;
  std::map<std::uint32_t, std::vector<Vector>> loops;  // the start and the end of each line
};

struct DrawingHyperlinkRecord {
  std::u16string address;
  std::size_t firstText, endText;  // in the list of texts
};

struct DrawingEntitySet {
  Keyed<DrawingShape> points, lines, arcs, conics, polylines, arrows;
  Keyed<DrawingEllipseRecord> ellipses;
  Keyed<DrawingTextRecord> texts;
  Keyed<DrawingTextFormatRecord> textFormats;
  Keyed<DrawingStyleRecord> styles;
  Keyed<DrawingLayerRecord> layers;
  std::map<std::int32_t, DrawingHatchRecord> hatches;  // by their numbers
  std::vector<DrawingHyperlinkRecord> hyperlinks;
  std::int32_t revisionTableMode = -1;
  std::vector<std::uint32_t> billModes;
};

// Reads the lists of one stream. What one list has begun goes on in the next, until an entry ends it.
class DrawingEntityReader {
 public:
  explicit DrawingEntityReader(CDataParser& in) : in_(in) {}

  DrawingEntitySet ReadList();
  void NumberBillsAnew() { bill_ = -1; }
  // Nobody knows how long these are: what follows is read as if they had no data.
  int UnknownEntries() const { return unknownEntries_; }

 private:
  void ReadEntry(int depth);
  bool ReadSetting(std::uint32_t code);

  DrawingShape Shape(EntityType type, std::int32_t vertexCount);
  void ReadLine(bool isNested);
  void ReadEllipse();
  void ReadConic();
  void ReadText();
  void ReadSymbol(int depth);
  void ReadLayer();
  void ReadStyle();
  void ReadTextFormat();
  void BeginGroup();
  void EndGroup();

  CDataParser& in_;
  int unknownEntries_ = 0;
  // What the list at hand has given so far.
  DrawingEntitySet set_;
  std::int32_t key_ = 0;
  std::int32_t linkStart_ = -1;
  // What has begun.
  bool inHatch_ = false, inBill_ = false, inRevisionTable_ = false;
  std::int32_t hatch_ = -1, loop_ = -1, bill_ = -1, objectId_ = -1;
  std::uint32_t handle_ = 0;
};
