#pragma once

#include "featuredetail/AdvancedHoles.h"
#include "objects/details/Holes.h"

class CAdvancedHoleElement final : public BlockObject<IAdvancedHoleElement, HoleElement> {
 public:
  using BlockObject::BlockObject;

  READER_RES GetElementType(std::uint32_t* type) override { return Give(type, block_.type); }
  READER_RES GetCodeA(std::uint32_t* code) override { return Give(code, block_.codeA); }
  READER_RES GetCodeB(std::uint32_t* code) override { return Give(code, block_.codeB); }
  READER_RES GetTextA(WideChar** text) override { return GiveIfAny(text, block_.textA); }
  READER_RES GetValueB(double* value) override { return Give(value, block_.valueB); }
  READER_RES GetValueA(double* value) override { return Give(value, block_.valueA); }
  READER_RES GetValueD(double* value) override { return GiveIfSet(value, block_.valueD); }
  READER_RES GetValueC(double* value) override { return GiveIfSet(value, block_.valueC); }
  READER_RES GetValueE(double* value) override { return GiveIfSet(value, block_.valueE); }
  READER_RES GetTextB(WideChar** text) override { return GiveIfAny(text, block_.textB); }
  READER_RES GetCodeJ(std::uint32_t* code) override { return Give(code, block_.codeJ); }
  READER_RES GetCodeK(std::uint32_t* code) override { return Give(code, block_.codeK); }
  READER_RES GetCodeL(std::uint32_t* code) override { return Give(code, block_.isFarSide); }
  READER_RES GetTextC(WideChar** text) override { return GiveIfAny(text, block_.textC); }
  READER_RES GetTextD(WideChar** text) override { return GiveIfAny(text, block_.textD); }
  READER_RES GetCodeC(std::uint32_t* code) override { return Give(code, block_.codeC); }
  READER_RES GetCodeD(std::uint32_t* code) override { return Give(code, block_.codeD); }
  READER_RES GetCodeE(std::uint32_t* code) override { return Give(code, block_.codeE); }
  READER_RES GetCodeF(std::uint32_t* code) override { return Give(code, block_.codeF); }
  READER_RES GetCodeG(std::uint32_t* code) override { return Give(code, block_.codeG); }
  READER_RES GetCodeH(std::uint32_t* code) override { return Give(code, block_.codeH); }
  READER_RES GetCodeI(std::uint32_t* code) override { return Give(code, block_.codeI); }
  READER_RES GetValueG(double* value) override { return GiveIfSet(value, block_.valueG); }
  READER_RES GetValueF(double* value) override { return GiveIfSet(value, block_.valueF); }

 private:
  READER_RES GiveIfSet(double* out, double value) const { return GiveIf(value != -1, out, value); }
};

class CAdvancedHole final : public DetailObject<IAdvancedHole, AdvancedHole> {
 public:
  using DetailObject::DetailObject;

  READER_RES GetPositionCount(std::uint32_t* count) override { return Give(count, block_.positions.size()); }
  READER_RES GetPositions(double** points) override {
    return Guarded([&] { return HandOutPoints(points, block_.positions); });
  }
  READER_RES GetElementCount1(std::uint32_t* count) override { return Give(count, elements_.size()); }
  READER_RES GetElement1(std::int32_t index, IAdvancedHoleElement** element) override {
    return Item(elements_, index, element);
  }
  READER_RES GetElementCount2(std::uint32_t* count) override { return Give(count, nested_.size()); }
  READER_RES GetElement2(std::int32_t index, IAdvancedHoleElement** element) override {
    return Item(nested_, index, element);
  }

 private:
  using Elements = std::deque<CAdvancedHoleElement>;

  Elements elements_ = ObjectsFor<CAdvancedHoleElement>(geometry_.Lock(), block_.elements);
  Elements nested_ = ObjectsFor<CAdvancedHoleElement>(geometry_.Lock(), block_.nestedElements);
};
