#include "objects/details/Holes.h"

#include "featuredetail/HoleTypes.h"
#include "objects/Lists.h"
#include "platform/Lookup.h"

READER_RES HandOutPoints(double** out, const std::vector<Vector>& points) {
  std::vector<double> coordinates;
  for (const Vector& point : points) coordinates.insert(coordinates.end(), point.begin(), point.end());
  return HandOut(out, coordinates);
}

READER_RES SizeTeller::TellSize(const Size* size, double* value, IWizHoleDimTol** tolerance) {
  if (!size) return READER_RES_READ_FAILED;
  const auto tell = [&] {
    IWizHoleDimTol* object = nullptr;
    if (size->tolerance)
      object = &tolerances_.try_emplace(size, toleranceLock_, *size->tolerance).first->second;
    return HandOutEach(value, size->value, tolerance, object);
  };
  return Guarded(tell, &toleranceLock_);
}

READER_RES CSWHoleWizard::GetPositions(double** points) {
  HandOut(points, nullptr);
  return block_.positions ? Guarded([&] { return HandOutPoints(points, *block_.positions); })
                          : READER_RES_READ_FAILED;
}

READER_RES CSWHoleWizard::Tell(int number, double* value, IWizHoleDimTol** tolerance) {
  HandOut(value, 0);
  if (!block_.isRead) return READER_RES_READ_FAILED;
  if (!HasHoleDimension(block_.type, number)) return READER_RES_WRONG_TYPE;
  const READER_RES result = TellSize(FindValue(block_.sizes, number), value, tolerance);
  if (result == READER_RES_OK && number == kCounterboreDepth) *value -= block_.headClearance;
  return result;
}

READER_RES CSWHoleWizard::GiveVector(double** out, const std::optional<Vector>& vector) const {
  HandOut(out, nullptr);
  return GiveFound(out, vector);
}

READER_RES CSWHoleWizard::GiveOfCategory(bool has, std::uint32_t* out, std::int32_t value) const {
  HandOut(out, -1);
  if (!block_.isRead) return READER_RES_READ_FAILED;
  return has ? Give(out, value) : READER_RES_WRONG_TYPE;
}

READER_RES CSWHoleWizard::GetCategoryValueA(std::uint32_t* fit) {
  return GiveOfCategory(block_.category == kCounterbore || block_.category == kCountersink, fit, block_.fit);
}

READER_RES CSWHoleWizard::GetCategoryValueB(std::uint32_t* value) {
  return GiveOfCategory(block_.category == kTapped, value, block_.tapValue);
}

READER_RES CSWHoleWizard::GetCategoryDouble(double* slotLength) {
  return GiveIf(IsSlot(block_.category), slotLength, block_.slotLength);
}

READER_RES CSWHoleWizard::GetFlagB(std::uint8_t* flag) {
  if (!block_.isRead) return READER_RES_READ_FAILED;
  return geometry_.Model().IsAssembly() ? GiveFound(flag, block_.assemblyFlag) : READER_RES_NOT_AVAILABLE;
}

READER_RES CSWSimpleHole::GetHoleEntry(std::int32_t index, double** centre, double* diameter,
                                       IWizHoleDimTol** tolerance) {
  return At(block_.circles, index, [&](const SimpleHole::Circle& circle) {
    const READER_RES result = centre ? TellSize(&circle.diameter, diameter, tolerance) : READER_RES_FAILED;
    return result == READER_RES_OK ? Give(centre, circle.centre) : result;
  });
}
