/*
 * Turns a list of drawing entries into a DrawingEntitySet. ReadList gives entries their position
 * as key, and ReadEntry sends shapes to their readers and the rest to ReadSetting. Settings are
 * stored under their own keys or change the reader's state, which later shapes copy: the open
 * hatch, bill, revision table and object. That state outlives a list, so the lists of a stream
 * must go through one reader in their stored order. Codes that neither method knows are tried as
 * display items and counted if that fails too.
 */
#include "Features/drawing/Entities.h"

#include <utility>

#include "Features/drawing/DisplayItems.h"
#include "archive/LayoutText.h"
#include "platform/Lookup.h"

namespace {

enum EntryCode : std::uint32_t {
  kPoint = 1,
  kArc = 2,
  kEllipse = 3,
  kLine = 4,
  kPolyline = 5,
  kArrow = 6,
  kLayer = 9,
  kTextFormat = 10,
  kHyperlink = 11,
  kStyle = 12,
  kConic = 13,
  kHatchBegins = 16,
  kHatchEnds = 17,
  kText = 18,
  kSymbol = 19,
  kLoopBegins = 20,
  kGroupBegins = 23,
  kNoteBegins = 24,
  kHandle = 25,
  kGroupEnds = 26,
  kObjectBegins = 32,
};

constexpr std::u16string_view kLayerLineStyles[] = {u"CONTINUOUS", u"CONTINUOUS", u"CENTER",
                                                    u"HIDDEN",     u"PHANTOM",    u"HIDDEN",
                                                    u"CHAIN",      u"STITCH",     u"CHAIN_THICK"};

// An entry calls a colour of the application's own by its number, and stores black. The others that real
// documents call are black.
constexpr struct OwnColour {
  std::int32_t number;
  Colour colour;
} kOwnColours[] = {{5, {0, 0, 255}}, {38, {128, 128, 128}}};

constexpr int kDeepestSymbol = 8;  // those of real documents hold no symbols
constexpr std::uint8_t kFlaggedLine = 6;
constexpr std::int32_t kLinkCode = 5;
enum GroupKind : std::uint32_t { kBillOfMaterials = 1, kRevisionTable = 3 };

}  // namespace

// Only the address is kept, so the points must outlive this object.
Vertices::Vertices(std::span<const Vector> points)
    : data_(AsBytes(points).data()), count_(static_cast<std::uint32_t>(points.size())) {}

// Four points take 96 bytes as doubles and 48 as floats. After a failed read the count is 0,
// whatever was asked for, so that loops up to size() never touch the data.
Vertices Vertices::Read(CDataParser& in, std::int32_t count, bool areFloats) {
  const std::int64_t size = 3 * (areFloats ? sizeof(float) : sizeof(double));
  Vertices vertices;
  vertices.data_ = in.ReadBytes(size * std::max(count, 0)).data();
  vertices.count_ = in ? std::max(count, 0) : 0;
  vertices.areFloats_ = areFloats;
  return vertices;
}

// The bytes may lie at any address, so a point is copied out rather than accessed in place. The
// argument of the lambda only picks the stored type and serves as the buffer. The index must be
// below size().
Vector Vertices::operator[](std::size_t index) const {
  const auto at = [&](auto point) {
    std::memcpy(&point, data_ + index * sizeof point, sizeof point);
    return Vector{point[0], point[1], point[2]};
  };
  return areFloats_ ? at(std::array<float, 3>()) : at(Vector());
}

// Braces fix the order of the two reads, kind before thickness; the arguments of an ordinary call
// would not.
LineWeight ReadLineWeight(CDataParser& in) { return {in.Read<std::int16_t>(), in.Read<float>()}; }

LineFont ReadLineFont(CDataParser& in) { return {in.ReadCString(), ReadLineWeight(in)}; }

// The word is looked at first and then read in either case, so the position moves on by the same
// amount with or without a colour.
std::optional<Colour> ReadDrawingColour(CDataParser& in) {
  const bool isThere = in.Peek<std::int32_t>() != -1;
  const Colour colour = ReadColour(in);
  return isThere ? std::optional(colour) : std::nullopt;
}

// Only the key and the start of a link begin anew here; hatches, bills and the object at hand
// carry over. The exchange leaves an empty set for the next list.
DrawingEntitySet DrawingEntityReader::ReadList() {
  key_ = 0;
  linkStart_ = -1;
  in_.Times(in_.ReadCount(), [&] {
    ReadEntry(0);
    ++key_;
  });
  return std::exchange(set_, {});
}

void DrawingEntityReader::ReadEntry(int depth) {
  in_.Skip(4);
  const auto code = in_.Read<std::uint32_t>();
  // After a failed read the shape is dropped, as its fields cannot be relied on.
  const auto add = [&](Keyed<DrawingShape>& shapes, const DrawingShape& shape) {
    if (in_) shapes.Add(key_, shape);
  };
  switch (code) {
    case kPoint:
      add(set_.points, Shape(EntityType::Point, 1));
      return in_.Skip(8);
    case kArc: {
      DrawingShape arc = Shape(EntityType::Arc, 4);
      arc.flag = in_.Read<std::uint32_t>() != 0;
      return add(set_.arcs, arc);
    }
    case kEllipse:
      return ReadEllipse();
    case kLine:
      return ReadLine(depth > 0);
    case kPolyline:
      add(set_.polylines, Shape(EntityType::PolyLine, in_.Read<std::int32_t>()));
      return in_.Pass("[>4700 u32]");
    // The flag is stored ahead of the vertex count, so it has to be read before Shape consumes the
    // vertices.
    case kArrow: {
      const bool flag = in_.Read<std::uint32_t>() != 0;
      DrawingShape arrow = Shape(EntityType::Arrow, in_.Read<std::int32_t>());
      arrow.flag = flag;
      return add(set_.arrows, arrow);
    }
    case kConic:
      return ReadConic();
    case kText:
      return ReadText();
    case kSymbol:
      return ReadSymbol(depth);
    default:
      // A failed read gives a meaningless code, which must not count as an unknown entry.
      if (!ReadSetting(code) && in_) ++unknownEntries_;
  }
}

// The entries that are no shapes; whether it is one that is known.
bool DrawingEntityReader::ReadSetting(std::uint32_t code) {
  switch (code) {
    case kLayer:
      ReadLayer();
      return true;
    case kStyle:
      ReadStyle();
      return true;
    case kTextFormat:
      ReadTextFormat();
      return true;
    case kHyperlink:
      // The link covers the texts between the layer that began it and this entry. With that layer
      // at key 4, texts at keys 3, 5 and 7 and this entry at key 8, the range is 1 to 3, the end
      // excluded. Without such a layer linkStart_ is -1 and the range begins at text 0.
      set_.hyperlinks.push_back({in_.ReadCString(), set_.texts.CountBefore(std::min(linkStart_ + 1, key_)),
                                 set_.texts.CountBefore(key_)});
      return true;
    case kHatchBegins:
      inHatch_ = true;
      // Numbers go on from list to list, while the key is the position in the present one.
      set_.hatches[++hatch_].key = key_;
      return true;
    case kLoopBegins:
      ++loop_;
      return true;
    case kHatchEnds:
      inHatch_ = false;
      // Back to -1, so that the first loop of the next hatch gets number 0.
      loop_ = -1;
      return true;
    case kGroupBegins:
      BeginGroup();
      return true;
    case kNoteBegins:
    case kObjectBegins:
      in_.Read(&objectId_);
      in_.Skip(32);
      return true;
    case kHandle:
      in_.Read(&handle_);
      return true;
    case kGroupEnds:
      EndGroup();
      return true;
  }
  return PassDisplayItem(in_, code);
}

// Reads the vertices at the present position and stamps the shape with the table that is open.
// Callers must first read whatever is stored ahead of the vertices.
DrawingShape DrawingEntityReader::Shape(EntityType type, std::int32_t vertexCount) {
  return {.vertices = Vertices::Read(in_, vertexCount),
          .bill = inBill_ ? bill_ : -1,
          .type = type,
          .inRevisionTable = inRevisionTable_};
}

// Inside a hatch a line becomes two more points of the current loop, even when it belongs to a
// symbol. Elsewhere a line of a symbol is read, to get past it, but not kept.
void DrawingEntityReader::ReadLine(bool isNested) {
  DrawingShape line = Shape(EntityType::Line, 2);
  line.flag = in_.Read<std::uint8_t>() == kFlaggedLine;
  // Must come before the vertices are used: after a failed read there may be none.
  if (!in_) return;
  if (inHatch_) {
    std::vector<Vector>& loop = set_.hatches[hatch_].loops[loop_];
    loop.insert(loop.end(), {line.vertices[0], line.vertices[1]});
  } else if (!isNested) {
    set_.lines.Add(key_, line);
  }
}

// Its axes are stored as directions and lengths.
void DrawingEntityReader::ReadEllipse() {
  // The shape gets no vertices of its own; the five points follow as one block, and after them the
  // two lengths.
  DrawingEllipseRecord ellipse{Shape(EntityType::Ellipse, 0), in_.Read<std::array<Vector, 5>>()};
  const Vector& centre = ellipse.points[2];
  for (Vector& axis : std::span(ellipse.points).last<2>()) {
    const auto length = in_.Read<double>();
    // Turns a direction into an end point: centre (1, 2, 0), direction (0, 1, 0) and length 3 give
    // (1, 5, 0).
    for (int i = 0; i < 3; ++i) axis[i] = centre[i] + length * axis[i];
  }
  if (in_) set_.ellipses.Add(key_, ellipse);
}

void DrawingEntityReader::ReadConic() {
  DrawingShape conic = Shape(EntityType::Parabola, 5);
  // The word exists only in newer documents, so the version is tested first; otherwise the type
  // stays a parabola.
  if (in_.Version() > 4400 && in_.Read<std::uint32_t>() != 0) conic.type = EntityType::Conic;
  in_.Skip(16);
  if (in_) set_.conics.Add(key_, conic);
}

void DrawingEntityReader::ReadText() {
  DrawingTextRecord text{.shape = Shape(EntityType::Text, 1), .objectId = objectId_};
  in_.Skip(16);
  text.text = in_.ReadCString();
  if (in_.Read<std::uint16_t>() != 0) {
    // The number of widths comes first, then four bytes for each: 10 widths take 40 bytes.
    text.widths = in_.ReadBytes(std::int64_t{sizeof(float)} * std::max(in_.Read<std::int32_t>(), 0));
  }
  in_.Pass("[>7000 u32] [>9000 f64]");
  if (in_) set_.texts.Add(key_, std::move(text));
}

// It is called by its library and its name. Newer documents add what it is drawn with.
void DrawingEntityReader::ReadSymbol(int depth) {
  DrawingTextRecord symbol{.shape = Shape(EntityType::Text, 1), .objectId = objectId_};
  in_.Skip(12);
  symbol.symbolValue = in_.Read<double>();
  // Read in a statement of its own, because the operands of + may be evaluated in either order and
  // the name must come second.
  const std::u16string library = in_.ReadCString();
  symbol.text = u'<' + library + u'-' + in_.ReadCString() + u'>';
  // Added before its parts are read. They share its key, so a text among them is not kept and the
  // symbol's own text stands.
  if (in_) set_.texts.Add(key_, std::move(symbol));
  const std::int32_t count = in_.Version() > 14000 ? in_.Read<std::int32_t>() : 0;
  // Bounds the recursion. A symbol at depth 8 that still has parts is not entered, only counted as
  // unknown.
  if (depth < kDeepestSymbol) {
    in_.Times(count, [&] { ReadEntry(depth + 1); });
  } else if (count > 0) {
    ++unknownEntries_;
  }
}

void DrawingEntityReader::ReadLayer() {
  DrawingLayerRecord layer{};
  in_.Read(&layer.codes[0]);
  in_.Read(&layer.codes[1]);
  layer.colour = ReadColour(in_);
  const auto* own = FindItem(kOwnColours, layer.codes[0], &OwnColour::number);
  // A colour that is stored and not black wins over the table. Number 5 with black becomes blue.
  if (own && layer.colour == Colour()) layer.colour = own->colour;
  const auto lineStyle = in_.Read<std::uint32_t>();
  // A number of 9 or more leaves the style empty, which differs from a continuous line.
  if (lineStyle < std::size(kLayerLineStyles)) layer.lineStyle = kLayerLineStyles[lineStyle];
  layer.weight = ReadLineWeight(in_);
  in_.Read(&layer.codes[2]);
  in_.Skip(in_.Version() > 6000 ? 8 : 4);
  // Remembers where a link begins, for the hyperlink entry that follows its texts.
  if (layer.codes[0] == kLinkCode && layer.codes[1] == kLinkCode) linkStart_ = key_;
  set_.layers.Add(key_, layer);
}

void DrawingEntityReader::ReadStyle() {
  DrawingStyleRecord style{};
  style.colour = ReadColour(in_);
  style.font.weight = ReadLineWeight(in_);
  in_.Read(&style.styleId);
  in_.Skip(4);
  style.font.lineStyle = in_.ReadCString();
  set_.styles.Add(key_, std::move(style));
}

void DrawingEntityReader::ReadTextFormat() {
  DrawingTextFormatRecord format{};
  in_.Read(&format.height);
  in_.Read(&format.points);
  in_.Read(&format.angle);
  in_.Read(&format.lineSpacing);
  in_.Read(&format.effects);
  format.faceName = in_.ReadCString();
  // Keeps the name up to its first comma: "Arial,Bold" becomes "Arial". Without a comma, find
  // returns the largest value and the size is the smaller one.
  format.faceName.resize(std::min(format.faceName.size(), format.faceName.find(u',')));
  in_.Read(&format.widthFactor);
  in_.Skip(8);
  set_.textFormats.Add(key_, std::move(format));
}

void DrawingEntityReader::BeginGroup() {
  if (in_.Version() > 4100) {
    const auto kind = in_.Read<std::uint32_t>();
    const auto mode = in_.Read<std::int32_t>();
    in_.Skip(4);
    if (kind == kBillOfMaterials) {
      inBill_ = true;
      // Counts from -1, so the first bill has number 0; shapes carry this number until the group
      // ends.
      ++bill_;
      set_.billModes.push_back(mode);
    } else if (kind == kRevisionTable) {
      inRevisionTable_ = true;
      set_.revisionTableMode = mode;
    }
  }
  in_.Pass("str [>7000 u32] [>9000 u32] [>13000 str]");
}

void DrawingEntityReader::EndGroup() {
  // Only an end that names the last handle read closes something, and then just one thing: the
  // revision table before the bill, and the object only when neither is open.
  if (in_.Read<std::uint32_t>() != handle_) return;
  if (inRevisionTable_) {
    inRevisionTable_ = false;
  } else if (inBill_) {
    inBill_ = false;
  } else {
    objectId_ = -1;
  }
}
