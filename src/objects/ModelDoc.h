/*
 * Answers the operations that parts, assemblies and drawings share, for a whole document or for
 * one configuration of it. The data comes from readers got through the shared root; those of the
 * model header are asked for by the configuration's id, or -1 without one. Operations limited to
 * certain kinds or versions first pass a Holds record, whose code goes back when the document
 * falls outside it. What a document may hold but nothing here reads is answered through Unread
 * with READER_RES_NOT_LOADED. Work on the readers runs under the session's lock.
 */
#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "api/Documents.h"
#include "config/CMgrHdr.h"
#include "document/ForeignData.h"
#include "document/SolidWorksDoc.h"
#include "objects/Host.h"
#include "objects/Property.h"
#include "platform/Clock.h"
#include "streams/Biography.h"
#include "streams/References.h"
#include "streams/Units.h"
#include "streams/VersionHistory.h"

// Which documents hold a thing, and the codes of those that don't.
struct Holds {
  // Any code but READER_RES_OK turns drawings away with that code, whatever their version.
  READER_RES inDrawings = READER_RES_OK;  // drawings hold it as well
  // Indexed with the document type, so the order must match the values of DocumentType. The first
  // version that holds the thing is given; an entry left out is 0 and sets no lower limit.
  std::int32_t since[3] = {};             // versions of parts, assemblies and drawings
  READER_RES before = READER_RES_NOT_IN_VERSION;
};

inline constexpr Holds kGeometry{READER_RES_NOT_SUPPORTED};
// Only parts have a limit here: a part of version 3799 gets READER_RES_NOT_IN_VERSION, one of 3800
// passes, and assemblies pass from 0 on.
inline constexpr Holds kScene{READER_RES_NOT_SUPPORTED, {3800}};  // cameras and lights
inline constexpr Holds kNamedViews{READER_RES_NOT_IN_VERSION};
inline constexpr Holds kMassProperty{READER_RES_NOT_AVAILABLE};
inline constexpr Holds kRelocation{READER_RES_NOT_IN_VERSION, {3400}};
// At version 4000 a part is below 4400 and gets READER_RES_NOT_AVAILABLE, while an assembly is
// past 3100 and gets through. A drawing gets READER_RES_NOT_IN_VERSION at any version.
inline constexpr Holds kDisplayStates{READER_RES_NOT_IN_VERSION, {4400, 3100}, READER_RES_NOT_AVAILABLE};
inline constexpr Holds kAnnotations{READER_RES_NOT_IN_VERSION, {2200, 2200}};
inline constexpr Holds kAnnotationViews{READER_RES_NOT_IN_VERSION, {3100, 3100}};
inline constexpr Holds kDetails{READER_RES_NOT_IN_VERSION, {3800, 3800}};
inline constexpr Holds kSketches{READER_RES_NOT_IN_VERSION, {4700, 4700}};
inline constexpr Holds kSelectionSets{READER_RES_NOT_AVAILABLE, {8000, 8000}, READER_RES_NOT_AVAILABLE};

// What parts, assemblies and drawings answer alike, in the order of the interface. An operation that is
// Unread waits for its reader; its answer goes here, for all three kinds at once.
template <class Interface>
class CModelDoc : public Interface, protected HostObject {
 public:
  // Settled at compile time. Any interface other than the two named counts as a drawing, so a new
  // kind of document needs its own branch here.
  static constexpr DocumentType kType = std::is_same_v<Interface, IPartDoc>       ? DocumentType::Part
                                        : std::is_same_v<Interface, IAssemblyDoc> ? DocumentType::Assembly
                                                                                  : DocumentType::Drawing;

  // The base is initialized before the members, so the lock is fetched from root before root is
  // moved away. The manager and the configuration are kept as plain pointers and must outlive this
  // object.
  explicit CModelDoc(std::shared_ptr<CSolidWorksDoc> root, IConfigMgr* manager = nullptr,
                     const Configuration* configuration = nullptr,
                     std::vector<RelocatedReference> relocated = {})
      : HostObject(root->GetSession().lock),
        root_(std::move(root)),
        manager_(manager),
        configuration_(configuration),
        relocated_(std::move(relocated)) {}

  READER_RES GetPathName(WideChar** path) override {
    return Guarded([&] { return HandOut(path, root_->Info().path); });
  }
  READER_RES GetReleaseNumber(std::uint32_t* release) override {
    return Guarded([&] { return HandOut(release, GetReleaseIndexOfVersion(root_->Version())); });
  }
  READER_RES GetDocumentType(std::uint32_t* type) override {
    return Guarded([&] { return HandOut(type, kType); });
  }
  READER_RES GetCreatedFileTime(std::uint32_t* low, std::uint32_t* high) override {
    return Guarded([&] { return HandOutStamp(low, high, Self().created); });
  }
  READER_RES GetCreatedTime(std::uint32_t* seconds) override {
    return Guarded([&] {
      // A stamp of 0 means that the time is missing; the host's variable then stays as it was.
      const std::uint32_t created = Self().created;
      return created != 0 ? HandOut(seconds, created) : READER_RES_FAILED;
    });
  }
  READER_RES GetModifiedFileTime(std::uint32_t* low, std::uint32_t* high) override {
    // Answered from the version alone, before the lock is taken or the header is read: 1950 is
    // still refused, 1951 goes on to the stamp.
    if (root_->Version() <= 1950) return READER_RES_NOT_AVAILABLE;
    return Guarded([&] { return HandOutStamp(low, high, Self().modified); });
  }
  // A drawing has a stamp of its display lists here.
  READER_RES GetConfigurationAuxValue(std::uint32_t* value) override {
    return Guarded([&] {
      // The stream is looked up in either case, but parsed only without a configuration; with one,
      // the configuration's own value is the answer.
      const Stream& stamp = root_->Streams().First(StreamKind::DisplayListUpdateStamp);
      return HandOut(value, configuration_ ? configuration_->auxValue : stamp.Parser().Read<std::uint32_t>());
    });
  }
  // Without a design table, nothing is written.
  READER_RES GetOlePackage(std::uint32_t* size, std::uint8_t** bytes) override {
    return Guarded([&] {
      // Both outcomes answer READER_RES_OK, so a host can notice a missing table only by setting
      // its variables beforehand.
      const std::optional<Buffer> table = ReadDesignTable(*root_);
      return table ? HandOut(size, bytes, *table) : READER_RES_OK;
    });
  }
  READER_RES GetUnitSystem(std::uint32_t* system) override {
    return WithUnits([&](const Units& units) { return HandOut(system, units.system); });
  }
  // The unit and its decimals go out as a pair: if either place is missing, neither is written.
  READER_RES GetLengthUnit(std::uint32_t* unit, std::uint32_t* decimals) override {
    return WithUnits([&](const Units& units) {
      return HandOut(unit, decimals, {units.length.code, units.length.decimals});
    });
  }
  READER_RES GetDualLengthUnit(std::uint32_t* unit, std::uint32_t* decimals) override {
    return WithUnits([&](const Units& units) {
      return HandOut(unit, decimals, {units.dualLength.code, units.dualLength.decimals});
    });
  }
  READER_RES GetAngleUnit(std::uint32_t* unit, std::uint32_t* decimals) override {
    return WithUnits([&](const Units& units) {
      return HandOut(unit, decimals, {units.angle.code, units.angle.decimals});
    });
  }
  READER_RES GetDensityUnit(std::uint32_t* massUnit, std::uint32_t* volumeUnit) override {
    return WithUnits([&](const Units& units) {
      return HandOut(massUnit, volumeUnit, {units.mass, units.volume});
    });
  }
  READER_RES GetForceUnit(std::uint32_t* unit) override {
    return WithUnits([&](const Units& units) { return HandOut(unit, units.force); });
  }
  READER_RES GetVersionHistory(std::uint32_t* count, WideChar*** entries) override {
    return Guarded([&] {
      const std::vector<std::u16string> texts = root_->template Get<CVersion>().Texts();
      // An empty history still writes a count of 0 and a null array where there are places for
      // them, and only then does the code turn into READER_RES_FAILED.
      const READER_RES result = HandOut(count, entries, texts);
      return texts.empty() ? READER_RES_FAILED : result;
    });
  }
  READER_RES GetSummaryInfoCount(std::uint32_t* count) override {
    return Guarded([&] { return root_->template Get<PropertiesFrom<ReadSummary>>().GetCountAnyhow(count); });
  }
  READER_RES GetSummaryInfo(std::int32_t index, IDocumentProp** property) override {
    return Guarded([&] { return root_->template Get<PropertiesFrom<ReadSummary>>().Get(index, property); });
  }
  READER_RES GetCustomPropertyCount(std::uint32_t* count) override {
    return Guarded(
        [&] { return root_->template Get<PropertiesFrom<ReadCustomProperties>>().GetCountAnyhow(count); });
  }
  READER_RES GetCustomProperty(std::int32_t index, ICustomProp** property) override {
    return Guarded(
        [&] { return root_->template Get<PropertiesFrom<ReadCustomProperties>>().Get(index, property); });
  }
  READER_RES GetConfigMgr(IConfigMgr** manager) override {
    // The check of the kind comes first, so a drawing is refused before its null manager could be
    // handed out as a success.
    return Guarded(kGeometry, [&] { return HandOut(manager, manager_); });
  }
  READER_RES GetDisplayStateMgr(IDisplayStateMgr** manager) override {
    // Null is written before the code is known, so the host never keeps a stale pointer next to a
    // refusal. The result of HandOut is dropped: a missing place does not change the answer.
    HandOut(manager, nullptr);
    return Unread(kDisplayStates);
  }
  // Here, as in the other operations that only call Unread, the out-parameters are left untouched.
  // With kGeometry a drawing gets READER_RES_NOT_SUPPORTED, a part or an assembly
  // READER_RES_NOT_LOADED.
  READER_RES GetBoundingBox(double**) override { return Unread(kGeometry); }
  READER_RES GetOrigin(OriginInfo*) override { return Unread(kGeometry); }
  READER_RES GetOriginPoint(double**) override { return Unread(kGeometry); }
  READER_RES GetRefPlaneCount(std::uint32_t*) override { return Unread(kGeometry); }
  READER_RES GetRefPlaneInfo(std::int32_t, RefPlaneInfo*) override { return Unread(kGeometry); }
  READER_RES GetRefPlaneGeometry(std::int32_t, double**, double**) override { return Unread(kGeometry); }
  READER_RES GetRefPlaneFlags(std::int32_t, std::uint8_t*, std::uint8_t*) override {
    return Unread(kGeometry);
  }
  READER_RES GetRefAxisCount(std::uint32_t*) override { return Unread(kGeometry); }
  READER_RES GetRefAxisInfo(std::int32_t, RefAxisInfo*) override { return Unread(kGeometry); }
  READER_RES GetRefAxisGeometry(std::int32_t, WideChar**, double**, double**) override {
    return Unread(kGeometry);
  }
  READER_RES GetRefAxisFlags(std::int32_t, std::uint8_t*, std::uint8_t*) override {
    return Unread(kGeometry);
  }
  READER_RES GetExternalReferences(std::int32_t* count, std::uint32_t** ids, std::uint8_t** flags,
                                   WideChar*** paths) override {
    return Guarded([&] {
      // The header has to be there before Get is asked for its record; this also tells a document
      // without a header from one that merely has no references, which answers READER_RES_OK with
      // a count of 0.
      if (!FindModelHeader(*root_, ConfigId())) return READER_RES_FAILED;
      std::vector<std::uint32_t> stamps;
      std::vector<std::uint8_t> isVirtual;
      std::vector<std::u16string> found;
      const auto& stored = root_->template Get<CHeader>(ConfigId()).Record().references;
      // The three lists grow in step, so the same index means the same reference in each of them.
      // The loop variable is not const, because the path is moved out of the located reference
      // instead of copied.
      for (ExternalObject& reference : LocateReferences(stored, kType, SearchFrom(*root_))) {
        // The ids that the host receives are the creation stamps of the references.
        stamps.push_back(reference.created);
        isVirtual.push_back(reference.isVirtual);
        found.push_back(std::move(reference.path));
      }
      // The codes of the three arrays are dropped, so the host may leave out those it does not
      // want. Only the count needs a place, and its code is the answer. Without references the
      // arrays are written as null.
      HandOut(ids, stamps);
      HandOut(flags, isVirtual);
      HandOut(paths, found);
      return HandOut(count, found.size());
    });
  }
  READER_RES GetRefPointCount(std::uint32_t*) override { return Unread(kGeometry); }
  READER_RES GetRefPointInfo(std::int32_t, RefPointInfo*) override { return Unread(kGeometry); }
  READER_RES GetRefPointGeometry(std::int32_t, WideChar**, double**) override { return Unread(kGeometry); }
  READER_RES GetRefPointFlags(std::int32_t, std::uint8_t*, std::uint8_t*) override {
    return Unread(kGeometry);
  }
  READER_RES GetCameraCount(std::uint32_t*) override { return Unread(kScene); }
  READER_RES GetCamera(std::int32_t, ICamera**) override { return Unread(kScene); }
  READER_RES GetMassProperty(IMassProperty** property) override {
    HandOut(property, nullptr);
    return Unread(kMassProperty);
  }
  READER_RES GetDraftingStandard(IDraftingStandard**) override { return Unread(); }
  READER_RES HasRelocatedReferences(std::uint8_t* relocated) override {
    // Tells only whether the list is empty, and does not change when the host accepts the
    // relocations.
    return Guarded(kRelocation, [&] { return HandOut(relocated, !relocated_.empty()); });
  }
  READER_RES SetRelocatedReferencesAccepted(std::uint32_t accepted) override {
    return Guarded(kRelocation, [&] {
      // Only 1 accepts; any other number takes an earlier acceptance back.
      relocationAccepted_ = accepted == 1;
      return READER_RES_OK;
    });
  }
  READER_RES GetCoordSystemCount(std::uint32_t*) override { return Unread(kGeometry); }
  READER_RES GetCoordSystemInfo(std::int32_t, CoordSysInfo*) override { return Unread(kGeometry); }
  READER_RES GetCoordSystemGeometry(std::int32_t, WideChar**, double**) override { return Unread(kGeometry); }
  READER_RES GetCoordSystemFlags(std::int32_t, std::uint8_t*, std::uint8_t*) override {
    return Unread(kGeometry);
  }
  READER_RES GetSectionViewCount(std::uint32_t*) override { return Unread(kGeometry); }
  READER_RES GetSectionView(std::int32_t, ISectionViewData**) override { return Unread(kGeometry); }
  READER_RES GetAmbientLight(WideChar**, double*, double*, double*, double**, std::uint8_t*,
                             std::uint8_t*) override {
    return Unread(kScene);
  }
  READER_RES GetDirectionalLightCount(std::uint32_t*) override { return Unread(kScene); }
  READER_RES GetDirectionalLight(std::int32_t, WideChar**, double*, double*, double*, double**, std::uint8_t*,
                                 std::uint8_t*, double*, double*, double*) override {
    return Unread(kScene);
  }
  READER_RES GetPointLightCount(std::uint32_t*) override { return Unread(kScene); }
  READER_RES GetPointLight(std::int32_t, WideChar**, double*, double*, double*, double**, std::uint8_t*,
                           std::uint8_t*, double*, double*, double*) override {
    return Unread(kScene);
  }
  READER_RES GetSpotLightCount(std::uint32_t*) override { return Unread(kScene); }
  READER_RES GetSpotLight(std::int32_t, WideChar**, double*, double*, double*, double**, std::uint8_t*,
                          std::uint8_t*, double*, double*, double*, double*, double*, double*,
                          double*) override {
    return Unread(kScene);
  }
  READER_RES FindLightByName(const WideChar*, double*, double*, double*, double*) override {
    return Unread(kScene);
  }
  READER_RES GetFirstBiographyEntry(std::uint32_t* low, std::uint32_t* high, WideChar** name) override {
    return Guarded([&] { return HandOutSave(low, high, name, root_->template Get<CBiography>().First()); });
  }
  READER_RES GetLastBiographyEntry(std::uint32_t* low, std::uint32_t* high, WideChar** name) override {
    return Guarded([&] { return HandOutSave(low, high, name, root_->template Get<CBiography>().Last()); });
  }
  READER_RES GetFirstAnnotation(IAnnotation** first) override {
    HandOut(first, nullptr);
    return Unread(kAnnotations);
  }
  READER_RES GetAnnotationViewCount(std::uint32_t* count) override {
    // The count is 0 even when a code other than READER_RES_OK follows, so a host that loops over
    // it does nothing.
    HandOut(count, 0);
    return Unread(kAnnotationViews);
  }
  READER_RES GetAnnotationView(std::int32_t, IAnnotationView**) override { return Unread(kAnnotationViews); }
  READER_RES GetViewCount(std::uint32_t*) override { return Unread(kNamedViews); }
  READER_RES GetViewInfo(std::int32_t, NamedViewRecord*) override { return Unread(kNamedViews); }
  READER_RES GetModelDetails(IModelDetails** details) override {
    HandOut(details, nullptr);
    return Unread(kDetails);
  }
  READER_RES GetSketchCount(std::uint32_t*) override { return Unread(kSketches); }
  READER_RES GetSketch(std::int32_t, ISketch**) override { return Unread(kSketches); }
  READER_RES GetSelectionSetFolder(ISelectionSetFolder**) override { return Unread(kSelectionSets); }
  READER_RES GetThirdPartyStream(const WideChar* path, std::uint32_t* size, std::uint8_t** bytes) override {
    return Guarded([&] {
      Buffer data;
      // A null path is replaced by a literal, so the reader is not handed a null pointer. The data
      // goes to the host only if the reader succeeded; otherwise the reader's own code is the
      // answer.
      const READER_RES result = ReadThirdPartyStream(*root_, path ? path : u"", data);
      return result == READER_RES_OK ? HandOut(size, bytes, data) : result;
    });
  }
  READER_RES ResolveEntityReference(std::uint32_t, std::uint8_t*, ResolvedEntityReference*,
                                    std::int32_t) override {
    return Unread(kGeometry);
  }
  READER_RES GetInformationPropertyCount(std::uint32_t* count) override {
    return Guarded([&] { return root_->template Get<PropertiesFrom<ReadInformation>>().GetCount(count); });
  }
  READER_RES GetInformationProperty(std::int32_t index, IDocumentProp** property) override {
    return Guarded(
        [&] { return root_->template Get<PropertiesFrom<ReadInformation>>().Get(index, property); });
  }

 protected:
  using HostObject::Guarded;
  // Only where documents of this kind and version hold the thing.
  template <class Operation>
  READER_RES Guarded(const Holds& holds, Operation operation) const {
    // The kind is checked before the version, so the code for drawings wins over the one for old
    // versions. Both checks run before the lock is taken and before the operation, which therefore
    // may rely on the thing being held.
    if (kType == DocumentType::Drawing && holds.inDrawings != READER_RES_OK) return holds.inDrawings;
    if (root_->Version() < holds.since[static_cast<int>(kType)]) return holds.before;
    return Guarded(operation);
  }
  // The default Holds lets every kind through and sets no version limit, so a plain Unread() comes
  // down to READER_RES_NOT_LOADED. To give such an operation a real answer, replace the call with
  // Guarded and the same Holds record, which keeps the refusals as they are.
  READER_RES Unread(const Holds& holds = {}) const {
    return Guarded(holds, [] { return READER_RES_NOT_LOADED; });
  }

  // Found by the configuration's id, so the stamps are those of the header that belongs to this
  // object's configuration.
  const ExternalObject& Self() const { return root_->template Get<CHeader>(ConfigId()).Record().document; }
  // A time that the document may not have, in seconds since 1970.
  static READER_RES HandOutStamp(std::uint32_t* low, std::uint32_t* high, std::uint32_t stamp) {
    // As seconds, 0 would be the first moment of 1970, so it has to be caught before the
    // conversion to a file time.
    return stamp != 0 ? HandOutTime(low, high, FileTimeOf(stamp)) : READER_RES_FAILED;
  }
  // A null save means that there is no such entry. The name is copied only once both halves of the
  // time have found a place.
  static READER_RES HandOutSave(std::uint32_t* low, std::uint32_t* high, WideChar** name, const Save* save) {
    if (!save) return READER_RES_FAILED;
    const READER_RES result = HandOutTime(low, high, save->time);
    return result == READER_RES_OK ? HandOut(name, save->savedAs) : result;
  }
  // Passes the units to `use` only if they were read successfully. Otherwise the reader's code
  // goes back and nothing is written, so the operations above need no check of their own.
  template <class Use>
  READER_RES WithUnits(Use use) const {
    return Guarded([&] {
      const CUnit& reader = root_->template Get<CUnit>();
      return reader.Result() == READER_RES_OK ? use(reader.Get()) : reader.Result();
    });
  }

  // The key under which the header is looked up; -1 stands for the lack of a configuration.
  std::int32_t ConfigId() const {
    return configuration_ ? static_cast<std::int32_t>(configuration_->id) : -1;
  }

  // Shared, so the document stays alive for as long as this object does.
  std::shared_ptr<CSolidWorksDoc> root_;
  // A drawing has neither of the two.
  IConfigMgr* manager_;
  // Not owned. When it is null, the header is asked for with -1 and the aux value comes from the
  // display list stamp.
  const Configuration* configuration_;
  // Bodies and data that depend on relocated documents are withheld until the host accepts these.
  std::vector<RelocatedReference> relocated_;
  bool relocationAccepted_ = false;
};
