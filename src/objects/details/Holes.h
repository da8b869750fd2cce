#pragma once

#include "api/Holes.h"
#include "featuredetail/SimpleHoles.h"
#include "featuredetail/WizardHoles.h"
#include "objects/details/DetailObject.h"

class CSWWizHoleDimTol final : public BlockObject<IWizHoleDimTol, ToleranceBlock> {
 public:
  using BlockObject::BlockObject;

  READER_RES GetKind(std::uint32_t* kind) override { return Give(kind, block_.kind); }
  READER_RES GetMaxVariation(double* max) override {
    return GiveIf(HasBoth() || block_.kind == Symmetric, max, block_.max);
  }
  READER_RES GetMinVariation(double* min) override { return GiveIf(HasBoth(), min, block_.min); }
  READER_RES GetFirstText(WideChar** fit) override {
    return GiveIf(IsFit(), fit, block_.first.text.value_or(u""));
  }
  READER_RES GetSecondText(WideChar** fit) override {
    return GiveIf(IsFit(), fit, block_.second.text.value_or(u""));
  }
  READER_RES GetCode(std::uint32_t* code) override { return GiveIf(IsFit(), code, block_.word); }

 private:
  enum Kind : std::uint32_t { Bilateral = 2, Limits, Symmetric, Fit = 7, FitWithVariations, VariationsOfFit };

  bool IsFit() const { return block_.kind >= Fit && block_.kind <= VariationsOfFit; }
  bool HasBoth() const {
    return block_.kind == Bilateral || block_.kind == Limits || (IsFit() && block_.kind != Fit);
  }
};

// Hands out sizes, and keeps the objects for their tolerances.
class SizeTeller {
 protected:
  explicit SizeTeller(std::recursive_mutex& lock) : toleranceLock_(lock) {}
  READER_RES TellSize(const Size* size, double* value, IWizHoleDimTol** tolerance);  // -1018 for null

 private:
  std::recursive_mutex& toleranceLock_;
  std::map<const Size*, CSWWizHoleDimTol> tolerances_;
};

class CSWHoleWizard final : public DetailObject<IHoleWizard, WizardHole>, private SizeTeller {
 public:
  CSWHoleWizard(FeatureGeometry& geometry, const WizardHole& hole)
      : DetailObject(geometry, hole), SizeTeller(geometry.Lock()) {}

  READER_RES GetCategoryCode(std::uint32_t* category) override {
    return GiveAnyway(category, block_.category);
  }
  READER_RES GetPositionCount(std::uint32_t* count) override {
    HandOut(count, 0);
    return block_.positions ? Give(count, block_.positions->size()) : READER_RES_READ_FAILED;
  }
  READER_RES GetPositions(double** points) override;
  READER_RES GetHoleType(std::uint32_t* type) override { return GiveAnyway(type, block_.type); }
  READER_RES GetStandardIndex(std::uint32_t* standard) override {
    return GiveAnyway(standard, block_.standard);
  }
  READER_RES GetTypeCode3(std::uint32_t* fastener) override { return GiveAnyway(fastener, block_.fastener); }
  READER_RES GetText1(WideChar** size) override { return GiveAnyway(size, block_.size); }
  READER_RES GetText2(WideChar** threadClass) override { return GiveAnyway(threadClass, block_.threadClass); }
  READER_RES GetTypeCode4(std::uint32_t* code) override { return GiveAnyway(code, block_.clearanceCode); }
  READER_RES GetOffsetValue(double* clearance) override {
    return GiveAnyway(clearance, block_.headClearance);
  }

  READER_RES GetHoleDimension01(double* value, IWizHoleDimTol** tol) override { return Tell(1, value, tol); }
  READER_RES GetHoleDimension02(double* value, IWizHoleDimTol** tol) override { return Tell(2, value, tol); }
  READER_RES GetHoleDimension03(double* value, IWizHoleDimTol** tol) override { return Tell(3, value, tol); }
  READER_RES GetHoleDimension04(double* value, IWizHoleDimTol** tol) override { return Tell(4, value, tol); }
  READER_RES GetHoleDimension05(double* value, IWizHoleDimTol** tol) override { return Tell(5, value, tol); }
  READER_RES GetHoleDimension06(double* value, IWizHoleDimTol** tol) override { return Tell(6, value, tol); }
  READER_RES GetHoleDimension07(double* value, IWizHoleDimTol** tol) override { return Tell(7, value, tol); }
  READER_RES GetHoleDimension08(double* value, IWizHoleDimTol** tol) override { return Tell(8, value, tol); }
  READER_RES GetHoleDimension09(double* value, IWizHoleDimTol** tol) override { return Tell(9, value, tol); }
  READER_RES GetHoleDimension10(double* value, IWizHoleDimTol** tol) override { return Tell(10, value, tol); }
  READER_RES GetHoleDimension11(double* value, IWizHoleDimTol** tol) override { return Tell(11, value, tol); }
  READER_RES GetHoleDimension12(double* value, IWizHoleDimTol** tol) override { return Tell(12, value, tol); }
  READER_RES GetHoleDimension13(double* value, IWizHoleDimTol** tol) override { return Tell(13, value, tol); }
  READER_RES GetHoleDimension14(double* value, IWizHoleDimTol** tol) override { return Tell(14, value, tol); }
  READER_RES GetHoleDimension15(double* value, IWizHoleDimTol** tol) override { return Tell(15, value, tol); }
  READER_RES GetHoleDimension16(double* value, IWizHoleDimTol** tol) override { return Tell(16, value, tol); }
  READER_RES GetHoleDimension17(double* value, IWizHoleDimTol** tol) override { return Tell(17, value, tol); }
  READER_RES GetHoleDimension18(double* value, IWizHoleDimTol** tol) override { return Tell(18, value, tol); }
  READER_RES GetHoleDimension19(double* value, IWizHoleDimTol** tol) override { return Tell(19, value, tol); }
  READER_RES GetHoleDimension20(double* value, IWizHoleDimTol** tol) override { return Tell(20, value, tol); }
  READER_RES GetHoleDimension21(double* value, IWizHoleDimTol** tol) override { return Tell(21, value, tol); }
  READER_RES GetHoleDimension22(double* value, IWizHoleDimTol** tol) override { return Tell(22, value, tol); }
  READER_RES GetHoleDimension23(double* value, IWizHoleDimTol** tol) override { return Tell(23, value, tol); }
  READER_RES GetHoleDimension24(double* value, IWizHoleDimTol** tol) override { return Tell(24, value, tol); }
  READER_RES GetHoleDimension25(double* value, IWizHoleDimTol** tol) override { return Tell(25, value, tol); }
  READER_RES GetHoleDimension26(double* value, IWizHoleDimTol** tol) override { return Tell(26, value, tol); }
  READER_RES GetHoleDimension27(double* value, IWizHoleDimTol** tol) override { return Tell(27, value, tol); }
  READER_RES GetHoleDimension28(double* value, IWizHoleDimTol** tol) override { return Tell(28, value, tol); }
  READER_RES GetHoleDimension29(double* value, IWizHoleDimTol** tol) override { return Tell(29, value, tol); }

  READER_RES GetVector(double** direction) override { return GiveVector(direction, block_.axis); }
  READER_RES GetBlockText1(WideChar** text) override {
    return block_.block ? Give(text, block_.block->first) : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetCategoryValueA(std::uint32_t* fit) override;
  READER_RES GetCategoryValueB(std::uint32_t* value) override;
  READER_RES GetBlockCode(std::uint32_t* code) override {
    return block_.block ? Give(code, block_.block->code) : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetBlockText2(WideChar** text) override {
    return block_.block ? Give(text, block_.block->second) : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetCategoryDouble(double* slotLength) override;
  READER_RES GetPoint(double** slotDirection) override {
    return GiveVector(slotDirection, block_.slotDirection);
  }
  READER_RES GetFlagA(std::uint8_t* suppressed) override {
    return block_.isRead ? Give(suppressed, block_.isSuppressed) : READER_RES_READ_FAILED;
  }
  READER_RES GetFlagB(std::uint8_t* flag) override;

 private:
  // A hole that was not read gives its preset, with -1018.
  template <class Out, class Value>
  READER_RES GiveAnyway(Out* out, const Value& value) const {
    const READER_RES result = Give(out, value);
    return result == READER_RES_OK && !block_.isRead ? READER_RES_READ_FAILED : result;
  }
  READER_RES GiveVector(double** out, const std::optional<Vector>& vector) const;
  READER_RES GiveOfCategory(bool has, std::uint32_t* out, std::int32_t value) const;
  READER_RES Tell(int number, double* value, IWizHoleDimTol** tolerance);
};

class CSWSimpleHole final : public DetailObject<ISimpleHole, SimpleHole>, private SizeTeller {
 public:
  CSWSimpleHole(FeatureGeometry& geometry, const SimpleHole& hole)
      : DetailObject(geometry, hole), SizeTeller(geometry.Lock()) {}

  READER_RES GetHoleEntryCount(std::uint32_t* count) override {
    return block_.circles.empty() ? READER_RES_READ_FAILED : Give(count, block_.circles.size());
  }
  READER_RES GetHoleEntry(std::int32_t index, double** centre, double* diameter,
                          IWizHoleDimTol** tolerance) override;
  READER_RES GetDimension1(double* depth, IWizHoleDimTol** tolerance) override {
    return TellSize(block_.depth ? &*block_.depth : nullptr, depth, tolerance);
  }
  READER_RES GetDimension2(double* draftAngle, IWizHoleDimTol** tolerance) override {
    return TellSize(block_.draft ? &*block_.draft : nullptr, draftAngle, tolerance);
  }
  READER_RES GetTransform(double** matrix) override { return GiveFound(matrix, block_.toModel); }
};

// As one block of doubles; null without any.
READER_RES HandOutPoints(double** out, const std::vector<Vector>& points);
