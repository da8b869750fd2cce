/*
 * Answers the host's questions about hyperlinks, pictures and OLE objects. Small values come
 * straight from the parsed records these objects refer to or hold. Image bytes, and OLE bytes the
 * item lacks, are fetched through the document at each call and not kept here.
 */
#include "objects/drawing/Insertions.h"

#include "document/SolidWorksDoc.h"
#include "sheets/Pictures.h"

READER_RES CDrwHyperlink::GetEntityId(std::int32_t index, std::uint32_t* id) {
  // Ids run from the back of the list: with three texts, indices 0, 1 and 2 give the keys of
  // elements 2, 1 and 0.
  return At(link_.texts, index, [&](auto&) { return HandOut(id, link_.texts.rbegin()[index].key); });
}

// The picture's data is dereferenced here, so a picture without data must not get this far.
CDrwPicture::CDrwPicture(const CSolidWorksDoc& root, const moSketchBitmap_c& picture)
    : HostObject(root.GetSession().lock), root_(root), picture_(picture), data_(*picture.data) {}

READER_RES CDrwPicture::GetScaledSize(double* width, double* height) {
  // Pixel count times pixel size, then both nested scales: 200 pixels of 0.001 with scales 2 and
  // 0.5 give 0.2.
  const auto size = [&](int i) {
    return data_.pixels[i] * data_.pixelSize[i] * picture_.inner.scale * picture_.outer.scale;
  };
  return HandOut(width, height, {size(0), size(1)});
}

READER_RES CDrwPicture::GetScaledValues(std::uint32_t* kind, double* fraction1, std::uint32_t* color,
                                        double* fraction2) {
  // All four are checked before anything is written, since the first HandOut below has its result
  // dropped.
  if (!kind || !fraction1 || !color || !fraction2) return READER_RES_FAILED;
  const auto& values = data_.transparency;
  HandOut(kind, color, {values.kind, values.colour});
  // Dividing by a double keeps the fraction: 51 becomes 0.2 of 255, and 25 becomes 0.25 of 100.
  return HandOut(fraction1, fraction2, {values.of255 / 255.0, values.of100 / 100.0});
}

READER_RES CDrwPicture::GetImageData(std::uint32_t* size, std::uint8_t** bitmapFile) {
  return Guarded([&] {
    const Stream& stream = root_.Streams().Find(u"Contents/" + data_.stream);
    const std::optional<Buffer> file = MakeBitmapFile(stream.Parser(), data_.pixels[0], data_.pixels[1]);
    return file ? HandOut(size, bitmapFile, *file) : READER_RES_FAILED;
  });
}

READER_RES CDrwPicture::GetMatrix(double** matrix) {
  return Guarded([&] { return HandOut(matrix, PictureTransform(picture_)); });
}

CDrwOLEObject::CDrwOLEObject(const CSolidWorksDoc& root, const OleItem& item, std::size_t position)
    : HostObject(root.GetSession().lock), root_(root), item_(item), position_(position) {}

READER_RES CDrwOLEObject::GetExtents(double extents[6]) {
  // The array parameter is only a pointer, so the caller must bring room for the extents.
  if (!extents) return READER_RES_FAILED;
  std::ranges::copy(item_.extents, extents);
  return READER_RES_OK;
}

READER_RES CDrwOLEObject::GetData(std::uint32_t* size, std::uint8_t** compoundFile) {
  return Guarded([&] {
    // Bytes held by the item win; the storage is read only when there are none, by the position in
    // the whole drawing.
    if (!item_.data.empty()) return HandOut(size, compoundFile, item_.data);
    const std::optional<Buffer> file = ReadOleStorage(root_, position_);
    return file ? HandOut(size, compoundFile, *file) : READER_RES_FAILED;
  });
}
