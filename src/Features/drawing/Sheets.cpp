/*
 * Reads the display list of a drawing and the line styles, fonts and pictures that go with it.
 * uiLayerMgr_c drives the work: it reads the sheets, then the views, then the pictures, with one
 * DrawingEntityReader for the entity lists of sheets and views. The fields have no markers between
 * them, so a wrong width or order in one record shifts whatever follows. Other objects are reached
 * through ReadObject and kept as pointers, which are tested for null before use.
 */
#include "Features/drawing/Sheets.h"

#include "archive/LayoutText.h"

namespace {

Vertices ReadVertexList(CDataParser& in) { return Vertices::Read(in, in.Read<std::int32_t>()); }

void ReadSheet(su_CArchive& in, DrawingEntityReader& entities, DrawingSheetRecord& sheet) {
  sheet.entities = entities.ReadList();
  // Bills of the next list count from 0 again. This comes after the list, since its shapes already
  // carry their numbers.
  entities.NumberBillsAnew();
  in.Read(&sheet.height);
  in.Read(&sheet.width);
  sheet.name = in.ReadCString();
  in.Skip(42);
}

// The first word tells whether the view has entity lists. The second list closes the record and
// exists only in documents above version 12000, so the flag is kept until then.
void ReadView(su_CArchive& in, DrawingEntityReader& entities, DrawingViewRecord& view) {
  const bool hasEntities = in.Read<std::uint32_t>() != 0;
  if (hasEntities) view.entities[0] = entities.ReadList();
  view.ofModel = ReadTransform(in);
  view.onSheet = ReadTransform(in);
  in.Skip(68);
  for (auto* word :
       {&view.sheet, &view.kind, &view.hidesTangents, &view.tangentFont, &view.quality, &view.hasEdges}) {
    in.Read(word);
  }
  in.Times(in.ReadCount(), [&] {
    const auto* holder = in.ReadObject<moComponentPropertyHolder>("moComponentPropertyHolder");
    if (!holder) return;
    // One holder may serve several components. If two holders name the same component, emplace
    // keeps the first.
    for (const std::int32_t component : holder->components) view.propertiesById.emplace(component, holder);
  });
  in.Pass("skip88 {u32: skip24}");
  view.cropProfile = ReadVertexList(in);
  in.Times(in.Read<std::int32_t>(), [&] { view.breakProfiles.push_back(ReadVertexList(in)); });
  view.breakDirections = ReadVertexList(in);
  in.Skip(45);
  in.Read(&view.nameId);
  in.Skip(120);
  in.Times(in.Version() > 4100 ? in.Read<std::int32_t>() : 0, [&] {
    const auto key = in.Read<std::int32_t>();
    if (const auto* holder = in.ReadObject<moComponentPropertyHolder>("moComponentPropertyHolder"))
      view.propertiesByKey.emplace(key, holder);
  });
  in.Pass("[>4400 {u32: u32*2} {u32: str} u32] [>8000 u32*2]");
  if (hasEntities && in.Version() > 12000) view.entities[1] = entities.ReadList();
}

constexpr RecordClass kDrawingRows[] = {
    {"moLineStyle_c", "", Create<moLineStyle_c>},
    {"uiLFConfig_c", "", Create<uiLFConfig_c>},
    {"uiLineFontMgr_c", "", Create<uiLineFontMgr_c>},
    {"moComponentProperty", "", Create<moComponentProperty>},
    {"moComponentPropertyHolder", "", Create<moComponentPropertyHolder>},
    {"moSketchBitmapData_c", "", Create<moSketchBitmapData_c>},
    {"moSketchBitmap_c", "", Create<moSketchBitmap_c>},
    {"uiLayerMgr_c", "", Create<uiLayerMgr_c>},
    {"moLayerData_c", "str*2 skip14"},
};
const RecordFamily kDrawingFamily(kDrawingRows);

}  // namespace

void moLineStyle_c::Serialize(su_CArchive& in) {
  name = in.ReadCString();
  description = in.ReadCString();
  segments = in.ReadSeveral<double>(in.Read<std::int16_t>());
  flag = in.Read<std::uint8_t>() != 0;
}

void uiLFConfig_c::Serialize(su_CArchive& in) {
  font = ReadLineFont(in);
  in.Read(&value);
}

void uiLineFontMgr_c::Serialize(su_CArchive& in) {
  in.Times(in.Read<std::int16_t>(), [&] {
    std::u16string name = in.ReadCString();
    // The name has been read by now, so an entry without a config can be left out without losing
    // the position.
    if (const auto* config = in.ReadObject<uiLFConfig_c>("uiLFConfig_c"))
      fonts.push_back({std::move(name), config});
  });
}

// Each font has the fields of a uiLFConfig_c.
void moComponentProperty::Serialize(su_CArchive& in) {
  for (LineFont& font : fonts) {
    font = ReadLineFont(in);
    in.Skip(2);
  }
  const std::int32_t version = in.Version();
  const std::size_t count = version > 9000 ? 31 : version > 6000 ? 30 : version > 4700 ? 26 : 24;
  // Only the first nine fonts are kept, and the rest are passed over to reach the end. At version
  // 9500 that is 31 - 9 = 22 more.
  in.Times(count - fonts.size(), [&] { in.Pass("str skip8"); });
}

void moComponentPropertyHolder::Serialize(su_CArchive& in) {
  in.Pass("u16 str");
  property = in.ReadObject<moComponentProperty>("moComponentProperty");
  in.Read(&layer);
  in.Pass("skip20 [>14000 u32]");
  components = in.ReadSeveral<std::int32_t>(in.Read<std::int16_t>());
  in.Pass("u32 [>5000 u32]");
}

// When the flag before it is set, a block of one byte per pixel is skipped. The product is formed
// in 64 bits, since 70,000 by 70,000 pixels would overflow 32.
void moSketchBitmapData_c::Serialize(su_CArchive& in) {
  in.Read(&corner);
  in.Skip(8);
  in.Read(&pixelSize);
  in.Read(&angle);
  in.Read(&pixels);
  in.Read(&flag);
  stream = in.ReadCString();
  in.Pass("[>6000 u32] u32");
  in.Read(&transparency);
  // A byte for each pixel.
  if (in.Read<std::uint8_t>() != 0) in.Skip(static_cast<std::int64_t>(std::uint64_t{pixels[0]} * pixels[1]));
  in.Pass("[>11000 u32]");
}

void moSketchBitmap_c::Serialize(su_CArchive& in) {
  in.Pass("feature featuretail [>3800 u32]");
  data = in.ReadObject<moSketchBitmapData_c>("moSketchBitmapData_c");
  // Without the inner placement its default stays; the outer one is read in either case.
  if (in.Read<std::uint32_t>() != 0) inner = ReadPlacement(in);
  in.Skip(1);
  outer = ReadTransform(in);
}

void uiLayerMgr_c::Serialize(su_CArchive& in) {
  in.Pass("[<=7000 {u16: u32 str} {u16: u32*2}] [>7000 {u32: u32 str} {u32: u32*2}]");
  oleSheetIds = in.ReadSeveral<std::uint32_t>(in.Read<std::int32_t>());
  // Shared by sheets and views, because what one list leaves open holds for the next, and because
  // it sums up the unknown entries.
  DrawingEntityReader entities(in);
  in.Times(in.Read<std::int32_t>(), [&] { ReadSheet(in, entities, sheets.emplace_back()); });
  in.Times(in.Read<std::int32_t>(), [&] { ReadView(in, entities, views.emplace_back()); });
  unknownEntries = entities.UnknownEntries();
  // Taken before the pictures are read, so that a failure among them does not discredit the sheets
  // and views.
  areViewsRead = in.Result() == READER_RES_OK;
  in.Pass("[>4400 u32] [>4700 u32] [>5000 u32]");
  in.Times(in.Read<std::int32_t>(), [&] {
    auto* picture = in.ReadObject<moSketchBitmap_c>("moSketchBitmap_c");
    if (!picture) return;
    // The number stands in this list, not in the picture's own record, so it is written into the
    // object afterwards. It is read before the test for data, as it has to be consumed even for a
    // picture that is not listed.
    in.Read(&picture->sheetNumber);
    if (picture->data) pictures.push_back(picture);
  });
}
