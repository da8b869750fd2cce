/*
 * Declares sheets and views over one shared base. The base fills a single Objects on demand by
 * calling Build, and both entities and hyperlinks are served from it. A sheet owns its views,
 * pictures and OLE objects, which are put there by CDrawingSheet::All. Records are held by
 * reference, so the document's display list has to outlive all of these.
 */
#pragma once

#include <deque>

#include "objects/drawing/Insertions.h"
#include "objects/drawing/Outline.h"

// What a sheet and a view have alike: entities and hyperlinks, which are put together when first asked for.
template <class Interface>
class CDrwContents : public Interface, protected HostObject {
 public:
  READER_RES GetEntityCount(std::uint32_t* count) override;
  READER_RES GetEntity(std::int32_t index, IDrwEntity** entity) override;
  READER_RES GetHyperlinkCount(std::uint32_t* count) override;
  READER_RES GetHyperlink(std::int32_t index, IDrwHyperlink** link) override;

 protected:
  explicit CDrwContents(CSolidWorksDoc& root);
  // Protected, so that nobody outside can destroy a sheet or view through this base.
  ~CDrwContents() = default;

  // The parsed contents together with the host's objects that refer into them. They live and die
  // as one.
  struct Objects {
    Objects(std::recursive_mutex& lock, DrawingContents contents);

    // Must stay the first member: the constructor fills the others from it, and being destroyed
    // last it outlives them.
    const DrawingContents values;
    std::vector<std::shared_ptr<IDrwEntity>> entities;  // null until the host asks for it
    // Filled in the constructor only. Later growth could move the elements and break pointers the
    // host already has.
    std::vector<CDrwHyperlink> hyperlinks;
    std::vector<CDrwUncroppedEntity> uncropped;
    std::optional<CDrwCropProfile> cropProfile;
    std::vector<CDrwBreakProfile> breakProfiles;
  };
  // The way to reach objects_, which is null until this has run.
  Objects& Contents();

  CSolidWorksDoc& root_;

 private:
  // Called from Contents and never from the constructor, where the derived class and its record
  // would not exist yet.
  virtual DrawingContents Build() const = 0;

  std::unique_ptr<Objects> objects_;
};

class CDrawingView final : public CDrwContents<IDrwView> {
 public:
  // By its position among all of the drawing.
  CDrawingView(CSolidWorksDoc& root, std::size_t position);

  READER_RES GetName(WideChar** name) override;
  READER_RES GetViewKind(std::uint32_t* kind) override;
  READER_RES GetModeA(std::uint32_t* mode) override;
  READER_RES GetUncroppedEntityCount(std::uint32_t* count) override;
  READER_RES GetUncroppedEntity(std::int32_t index, IDrwUncroppedEntity** entity) override;
  READER_RES GetModeB(std::uint32_t* mode) override;
  READER_RES GetCropProfile(IDrwCropProfile** profile) override;
  READER_RES GetBreakProfileCount(std::uint32_t* count) override;
  READER_RES GetBreakProfile(std::int32_t index, IDrwBreakProfile** profile) override;

 private:
  DrawingContents Build() const override;

  // Counts over the views of the whole drawing, as the lookup of the visibility node needs.
  std::size_t position_;
  const DrawingViewRecord& record_;
};

class CDrawingSheet final : public CDrwContents<IDrwSheet> {
 public:
  CDrawingSheet(CSolidWorksDoc& root, std::size_t position);

  // The sheets of a drawing, each with what lies on it.
  struct All {
    // Being nested, it may fill the private lists of the sheets it makes.
    explicit All(CSolidWorksDoc& root);
    // A deque, because adding a sheet at the end leaves those before it at their addresses.
    std::deque<CDrawingSheet> sheets;
  };

  READER_RES GetName(WideChar** name) override;
  READER_RES GetViewCount(std::uint32_t* count) override;
  // Does not look at viewsResult_; only GetViewCount reports it.
  READER_RES GetView(std::int32_t index, IDrwView** view) override { return Item(views_, index, view); }
  READER_RES GetValueA(double* width) override { return HandOut(width, record_.width); }
  READER_RES GetValueB(double* height) override { return HandOut(height, record_.height); }
  READER_RES IsActive(std::uint8_t* active) override;
  READER_RES GetPictureCount(std::uint32_t* count) override;
  READER_RES GetPicture(std::int32_t index, IDrwPicture** picture) override;
  READER_RES GetOLEObjectCount(std::uint32_t* count) override;
  READER_RES GetOLEObject(std::int32_t index, IDrwOLEObject** object) override;
  READER_RES GetModeFlags(std::uint8_t* hasRevisionTable, std::uint8_t* isZero) override;
  READER_RES GetPairCount(std::uint32_t* count) override;
  READER_RES IsPairSecondZero(std::int32_t bill, std::uint8_t* isZero) override;

 private:
  // A sheet needs only its own record, whereas a view also draws on visibility lists and line
  // fonts.
  DrawingContents Build() const override { return ContentsOf(record_); }

  const DrawingSheetRecord& record_;
  std::vector<std::unique_ptr<CDrawingView>> views_;
  std::vector<std::unique_ptr<CDrwPicture>> pictures_;
  std::vector<std::unique_ptr<CDrwOLEObject>> oleObjects_;
  // Initialised in the constructor and not changed by the methods here.
  READER_RES viewsResult_, picturesResult_, oleResult_;
};
