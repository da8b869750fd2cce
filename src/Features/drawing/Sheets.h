#pragma once

#include "Features/Placement.h"
#include "Features/drawing/Entities.h"
#include "archive/Archive.h"

// The records of the display list of a drawing.

class moLineStyle_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::u16string name;
  std::u16string description;
  std::vector<double> segments;
  bool flag = false;
};

class uiLFConfig_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  LineFont font;
  std::int16_t value = -1;
};

// How the drawing draws each kind of line.
class uiLineFontMgr_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  struct Entry {
    std::u16string name;
    const uiLFConfig_c* config;
  };
  std::vector<Entry> fonts;
};

// The same for the lines of one component.
class moComponentProperty : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  enum Slot { kVisible = 0, kHidden = 1, kHatch = 7, kTangent = 8 };
  std::array<LineFont, kTangent + 1> fonts;
};

class moComponentPropertyHolder : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moComponentProperty* property = nullptr;
  std::int16_t layer = -1;
  std::vector<std::int32_t> components;
};

class moSketchBitmapData_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::u16string stream;  // in "Contents"
  std::array<double, 2> corner{};
  std::array<double, 2> pixelSize{};
  double angle = 0;
  std::array<std::uint32_t, 2> pixels{};  // columns and rows
  std::uint32_t flag = 0;
  struct {
    std::int32_t of255, of100;
    std::uint32_t colour, kind;
  } transparency{};
};

// A picture in a sketch, or on a sheet.
class moSketchBitmap_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moSketchBitmapData_c* data = nullptr;
  Placement inner, outer;
  std::uint32_t sheetNumber = 0;  // from 1; the list of a drawing's pictures tells it
};

struct DrawingSheetRecord {
  DrawingEntitySet entities;
  double width = 0, height = 0;
  std::u16string name;  // that of the active one ends with "-Active"
};

struct DrawingViewRecord {
  static constexpr std::uint32_t kShaded = 3, kShadedWithEdges = 4;  // kinds
  static constexpr std::uint32_t kHigh = 0, kDraft = 1;              // qualities

  std::array<DrawingEntitySet, 2> entities;  // in sheet coordinates
  Placement ofModel, onSheet;
  std::uint32_t sheet = 0;
  std::uint32_t kind = 0, hasEdges = 0, quality = 0;
  std::uint32_t hidesTangents = 0, tangentFont = 0;  // 0: that of visible edges, 1: their own
  std::int32_t nameId = 0;
  // In the model's coordinates, but for the directions.
  Vertices cropProfile;
  std::vector<Vertices> breakProfiles;
  Vertices breakDirections;
  // By the keys that the lines of components have: how these are drawn, and where the author has changed it.
  std::map<std::int32_t, const moComponentPropertyHolder*> propertiesByKey, propertiesById;
};

// All that the sheets show, but for the lines of the models.
class uiLayerMgr_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<std::uint32_t> oleSheetIds;  // the sheet of each OLE item
  std::vector<DrawingSheetRecord> sheets;
  std::vector<DrawingViewRecord> views;
  bool areViewsRead = false;  // whatever went wrong in the pictures, which come last
  std::vector<const moSketchBitmap_c*> pictures;
  int unknownEntries = 0;
};
