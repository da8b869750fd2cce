/*
 * Declares the host's objects for hyperlinks, pictures and OLE objects. Each wraps one parsed
 * record and turns its fields into results of the interface, with the document's lock passed to
 * the HostObject base. Pictures and OLE objects also keep the document, because their bytes may
 * have to be read from it later.
 */
#pragma once

#include "api/Drawing.h"
#include "document/OleItems.h"
#include "objects/Host.h"
#include "sheets/Contents.h"

// What an author puts on a sheet without drawing it.

class CDrwHyperlink final : public IDrwHyperlink, private HostObject {
 public:
  CDrwHyperlink(std::recursive_mutex& lock, const DrawingContents::Hyperlink& link)
      : HostObject(lock), link_(link) {}

  READER_RES GetText(WideChar** address) override { return Give(address, link_.address); }
  READER_RES GetEntityIdCount(std::uint32_t* count) override { return HandOut(count, link_.texts.size()); }
  READER_RES GetEntityId(std::int32_t index, std::uint32_t* id) override;

 private:
  // Refers into the contents of a sheet or view, which must therefore outlive this object.
  const DrawingContents::Hyperlink& link_;
};

class CDrwPicture final : public IDrwPicture, private HostObject {
 public:
  CDrwPicture(const CSolidWorksDoc& root, const moSketchBitmap_c& picture);

  READER_RES GetValueA(double* angle) override { return HandOut(angle, data_.angle); }
  READER_RES GetValuePair(double* x, double* y) override { return HandOut(x, y, data_.corner); }
  READER_RES GetScaledSize(double* width, double* height) override;
  READER_RES GetIntegerPair(std::uint32_t* columns, std::uint32_t* rows) override {
    return HandOut(columns, rows, data_.pixels);
  }
  // Reduces the stored value to a truth value, so that 4 is told as 1.
  READER_RES GetFlag(std::uint8_t* flag) override { return HandOut(flag, data_.flag != 0); }
  READER_RES GetScaledValues(std::uint32_t* kind, double* fraction1, std::uint32_t* color,
                             double* fraction2) override;
  READER_RES GetImageData(std::uint32_t* size, std::uint8_t** bitmapFile) override;
  READER_RES GetMatrix(double** matrix) override;

 private:
  // Kept for GetImageData, which finds the image's stream by the name in the picture's data.
  const CSolidWorksDoc& root_;
  const moSketchBitmap_c& picture_;
  // The same data that picture_ points to, bound once so that the methods need not follow the
  // pointer.
  const moSketchBitmapData_c& data_;
};

class CDrwOLEObject final : public IDrwOLEObject, private HostObject {
 public:
  CDrwOLEObject(const CSolidWorksDoc& root, const OleItem& item, std::size_t position);

  READER_RES GetExtents(double extents[6]) override;
  READER_RES GetValueA(std::uint32_t* aspect) override { return HandOut(aspect, item_.aspect); }
  READER_RES GetData(std::uint32_t* size, std::uint8_t** compoundFile) override;
  READER_RES GetFlag(std::uint8_t* isBillOfMaterials) override {
    return HandOut(isBillOfMaterials, item_.isBillOfMaterials);
  }

 private:
  const CSolidWorksDoc& root_;
  // A copy, unlike the references above: CDrawingSheet::All reads the items into a local list that
  // is gone when its constructor ends.
  OleItem item_;
  std::size_t position_;  // among all of the drawing
};
