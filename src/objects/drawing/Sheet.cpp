/*
 * Builds the sheets of a drawing and answers for them and their views. CDrawingSheet::All makes
 * the sheets first and then deals out views, pictures and OLE objects to them by sheet index.
 * Entities and hyperlinks wait until the host first asks: Contents then calls the Build of the
 * sheet or view and keeps the result. Stored results of reading the streams decide whether counts
 * and items can be given.
 */
#include "objects/drawing/Sheet.h"

#include "config/Header.h"
#include "document/SolidWorksDoc.h"
#include "objects/drawing/Entities.h"
#include "platform/Text.h"
#include "sheets/Sheets.h"

namespace {

constexpr std::u16string_view kActiveMark = u"-Active";
// Told to the host in place of a stored mode outside the known range.
constexpr std::uint32_t kUnknownMode = 0xFFFFFFFF;

const uiLayerMgr_c& Records(CSolidWorksDoc& root) { return root.Get<DrawingDisplayList>().Layers(); }

}  // namespace

template <class Interface>
CDrwContents<Interface>::CDrwContents(CSolidWorksDoc& root)
    : HostObject(root.GetSession().lock), root_(root) {}

template <class Interface>
CDrwContents<Interface>::Objects::Objects(std::recursive_mutex& lock, DrawingContents contents)
    : values(std::move(contents)), entities(values.entities.size()) {
  // The wrappers refer to elements of values, not copies, which is why values is never changed
  // after this.
  for (const auto& link : values.hyperlinks) hyperlinks.emplace_back(lock, link);
  for (const auto& line : values.uncropped) uncropped.emplace_back(lock, line);
  if (values.cropProfile) cropProfile.emplace(lock, *values.cropProfile);
  for (const auto& line : values.breaks) breakProfiles.emplace_back(lock, line);
}

template <class Interface>
auto CDrwContents<Interface>::Contents() -> Objects& {
  // Built once and then kept, so pointers already given to the host stay good on later calls.
  if (!objects_) objects_ = std::make_unique<Objects>(root_.GetSession().lock, Build());
  return *objects_;
}

template <class Interface>
READER_RES CDrwContents<Interface>::GetEntityCount(std::uint32_t* count) {
  return Guarded([&] {
    const DrawingContents& values = Contents().values;
    // Contents that are not whole give no count at all. Otherwise the result of reading the lines
    // goes along with the count.
    return values.isWhole ? HandOutWith(values.linesResult, count, values.entities.size())
                          : READER_RES_READ_FAILED;
  });
}

template <class Interface>
READER_RES CDrwContents<Interface>::GetEntity(std::int32_t index, IDrwEntity** entity) {
  return Guarded([&] {
    // This call also makes sure that objects_ is set, which the next lines rely on.
    if (!Contents().values.isWhole) return READER_RES_READ_FAILED;
    return At(objects_->entities, index, [&](std::shared_ptr<IDrwEntity>& it) {
      // Made at the first request and kept, so asking twice for an index gives the same object. It
      // refers to the record in values.
      if (!it) it = MakeEntity(root_, objects_->values.entities[index]);
      return HandOut(entity, it.get());
    });
  });
}

template <class Interface>
READER_RES CDrwContents<Interface>::GetHyperlinkCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Contents().hyperlinks.size()); });
}

template <class Interface>
READER_RES CDrwContents<Interface>::GetHyperlink(std::int32_t index, IDrwHyperlink** link) {
  return Guarded([&] { return Item(Contents().hyperlinks, index, link); });
}

// The bodies of the template stand in this file only, so it is instantiated here for both
// interfaces. Another interface would need a line of its own.
template class CDrwContents<IDrwView>;
template class CDrwContents<IDrwSheet>;

CDrawingView::CDrawingView(CSolidWorksDoc& root, std::size_t position)
    : CDrwContents(root), position_(position), record_(Records(root).views[position]) {}

DrawingContents CDrawingView::Build() const {
  DrawingContents contents =
      ContentsOf(record_, root_.Get<CVBLists>().Node(position_), root_.Get<DrawingDisplayList>().LineFonts());
  // Set after the contents are put together, for GetEntityCount to pass on. It tells how reading
  // the visibility lists went.
  contents.linesResult = root_.Streams().First(StreamKind::VisibilityLists).Result();
  return contents;
}

// The header may have it only among what was deleted.
READER_RES CDrawingView::GetName(WideChar** name) {
  return Guarded([&] {
    // Null is handed out first, so a view whose name is found nowhere does not leave the host with
    // an old pointer.
    if (HandOut(name, nullptr) != READER_RES_OK) return READER_RES_FAILED;
    const CHeader& header = root_.Get<CHeader>();
    if (const HeaderObject* view = header.Find(record_.nameId)) return HandOut(name, view->name);
    const auto& all = header.Record().objects;
    // The fallback searches the full list of records by id, in order, and takes the first that
    // matches.
    const auto deleted = std::ranges::find(all, record_.nameId, &HeaderObject::id);
    return deleted == all.end() ? READER_RES_FAILED : HandOut(name, deleted->name);
  });
}

READER_RES CDrawingView::GetViewKind(std::uint32_t* kind) {
  if (record_.kind > record_.kShaded) return HandOut(kind, kUnknownMode);
  // The edge flag counts only for a shaded view; for the other kinds it is ignored and the kind is
  // told as stored.
  const bool hasEdges = record_.kind == record_.kShaded && record_.hasEdges != 0;
  return HandOut(kind, hasEdges ? record_.kShadedWithEdges : record_.kind);
}

READER_RES CDrawingView::GetModeA(std::uint32_t* mode) {
  // Qualities up to kDraft pass unchanged, and anything above becomes kUnknownMode.
  return HandOut(mode, record_.quality <= record_.kDraft ? record_.quality : kUnknownMode);
}

READER_RES CDrawingView::GetModeB(std::uint32_t* mode) {
  constexpr std::uint32_t kOwnFont = 1, kNotDrawn = 2;
  // Hidden tangents win over the font: the answer is then 2, whatever tangentFont holds. Otherwise
  // 0 and 1 pass through, and a font of 5 gives kUnknownMode.
  if (record_.hidesTangents != 0) return HandOut(mode, kNotDrawn);
  return HandOut(mode, record_.tangentFont <= kOwnFont ? record_.tangentFont : kUnknownMode);
}

READER_RES CDrawingView::GetUncroppedEntityCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Contents().uncropped.size()); });
}

READER_RES CDrawingView::GetUncroppedEntity(std::int32_t index, IDrwUncroppedEntity** entity) {
  return Guarded([&] { return Item(Contents().uncropped, index, entity); });
}

READER_RES CDrawingView::GetCropProfile(IDrwCropProfile** profile) {
  // Without a crop the profile is null. Asking for the contents twice costs nothing more, since
  // they are built once.
  return Guarded(
      [&] { return HandOut(profile, Contents().cropProfile ? &*Contents().cropProfile : nullptr); });
}

READER_RES CDrawingView::GetBreakProfileCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Contents().breakProfiles.size()); });
}

READER_RES CDrawingView::GetBreakProfile(std::int32_t index, IDrwBreakProfile** profile) {
  return Guarded([&] { return Item(Contents().breakProfiles, index, profile); });
}

CDrawingSheet::CDrawingSheet(CSolidWorksDoc& root, std::size_t position)
    : CDrwContents(root),
      record_(Records(root).sheets[position]),
      viewsResult_(root.Get<DrawingDisplayList>().ViewsResult()),
      picturesResult_(root.Get<DrawingDisplayList>().PicturesResult()),
      oleResult_(root.Streams().First(StreamKind::OleItems).Result(READER_RES_FAILED)) {}

// What names no sheet is left out.
CDrawingSheet::All::All(CSolidWorksDoc& root) {
  const uiLayerMgr_c& records = Records(root);
  // All sheets must exist before anything is dealt out, as the loops below test each index against
  // their number.
  for (std::size_t i = 0; i < records.sheets.size(); ++i) sheets.emplace_back(root, i);
  for (std::size_t i = 0; i < records.views.size(); ++i) {
    const std::uint32_t sheet = records.views[i].sheet;
    // A view keeps its position in the drawing but is listed by order on its sheet: if views 0, 1
    // and 2 name sheets 1, 0 and 1, sheet 1 lists views 0 and 2.
    if (sheet < sheets.size()) sheets[sheet].views_.push_back(std::make_unique<CDrawingView>(root, i));
  }
  for (const moSketchBitmap_c* picture : records.pictures) {
    // Pictures count sheets from 1, so 3 means index 2. A number of 0 wraps to the largest value
    // and fails the test below.
    const std::uint32_t sheet = picture->sheetNumber - 1;
    if (sheet < sheets.size())
      sheets[sheet].pictures_.push_back(std::make_unique<CDrwPicture>(root, *picture));
  }
  // With no sheet ids no OLE object could be placed, so the stream is not parsed.
  if (records.oleSheetIds.empty()) return;
  const std::vector<OleItem> items = ReadOleItems(root.Streams().First(StreamKind::OleItems).Parser());
  // Items and sheet ids are paired by position up to the shorter list: three items with two ids
  // give two objects. The index goes along because CDrwOLEObject may need it to find its storage.
  for (std::size_t i = 0; i < std::min(items.size(), records.oleSheetIds.size()); ++i) {
    const std::uint32_t sheet = records.oleSheetIds[i];
    if (sheet < sheets.size())
      sheets[sheet].oleObjects_.push_back(std::make_unique<CDrwOLEObject>(root, items[i], i));
  }
}

READER_RES CDrawingSheet::GetName(WideChar** name) {
  std::u16string_view text = record_.name;
  if (text.empty()) return READER_RES_FAILED;
  // The mark is part of the stored name but not of what the host sees: "Sheet1-Active" is told as
  // "Sheet1".
  if (text.ends_with(kActiveMark)) text.remove_suffix(kActiveMark.size());
  return Give(name, text);
}

READER_RES CDrawingSheet::GetViewCount(std::uint32_t* count) {
  // Unlike pictures and OLE objects below, the views' result is handed on together with the count.
  return HandOutWith(viewsResult_, count, views_.size());
}

READER_RES CDrawingSheet::IsActive(std::uint8_t* active) {
  // Looks at the stored name, since GetName has the mark cut off.
  return HandOut(active, Contains(record_.name, kActiveMark));
}

READER_RES CDrawingSheet::GetPictureCount(std::uint32_t* count) {
  // When the pictures could not be read, the host gets that result and no count, rather than a
  // misleading zero.
  return picturesResult_ == READER_RES_OK ? HandOut(count, pictures_.size()) : picturesResult_;
}

READER_RES CDrawingSheet::GetPicture(std::int32_t index, IDrwPicture** picture) {
  return picturesResult_ == READER_RES_OK ? Item(pictures_, index, picture) : picturesResult_;
}

READER_RES CDrawingSheet::GetOLEObjectCount(std::uint32_t* count) {
  return oleResult_ == READER_RES_OK ? HandOut(count, oleObjects_.size()) : oleResult_;
}

READER_RES CDrawingSheet::GetOLEObject(std::int32_t index, IDrwOLEObject** object) {
  return oleResult_ == READER_RES_OK ? Item(oleObjects_, index, object) : oleResult_;
}

READER_RES CDrawingSheet::GetModeFlags(std::uint8_t* hasRevisionTable, std::uint8_t* isZero) {
  const std::int32_t mode = record_.entities.revisionTableMode;
  // Mode 0 gives true and true, mode 1 true and false, and any other value, negative ones
  // included, false and false.
  return HandOut(hasRevisionTable, isZero, {mode == 0 || mode == 1, mode == 0});
}

READER_RES CDrawingSheet::GetPairCount(std::uint32_t* count) {
  return HandOut(count, record_.entities.billModes.size());
}

READER_RES CDrawingSheet::IsPairSecondZero(std::int32_t bill, std::uint8_t* isZero) {
  return At(record_.entities.billModes, bill,
            [&](std::uint32_t value) { return HandOut(isZero, value == 0); });
}
