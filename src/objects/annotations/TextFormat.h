/*
 * Answers queries about a text format that may be absent. The block is an optional, and each
 * getter tests it first: without a format the call returns READER_RES_FAILED and writes nothing.
 */
#pragma once

#include "Features/annotations/TextFormat.h"
#include "api/Annotations.h"
#include "objects/BlockObject.h"

class CSWTextFormat final : public BlockObject<ITextFormat, std::optional<TextFormatBlock>> {
 public:
  using BlockObject::BlockObject;

  READER_RES GetSize2(double* angle) override { return Field(angle, &TextFormatBlock::size2); }
  /* Tests the block itself instead of using Field, because the name goes out through GiveIfAny and
     Field always uses Give. */
  READER_RES GetFaceName(WideChar** name) override {
    return block_ ? GiveIfAny(name, block_->faceName) : READER_RES_FAILED;
  }
  READER_RES GetWord1(std::uint32_t* word) override { return Field(word, &TextFormatBlock::word1); }
  READER_RES GetSize3(double* size) override { return Field(size, &TextFormatBlock::size3); }
  READER_RES GetSize1(double* height) override { return Field(height, &TextFormatBlock::size1); }
  READER_RES GetWord2(std::uint32_t* points) override { return Field(points, &TextFormatBlock::word2); }
  READER_RES GetFactor1(double* factor) override { return Field(factor, &TextFormatBlock::factor1); }
  READER_RES GetFactor2(double* factor) override { return Field(factor, &TextFormatBlock::factor2); }
  READER_RES GetWord3(std::uint32_t* word) override { return Field(word, &TextFormatBlock::word3); }
  READER_RES GetFlag1(std::uint8_t* flag) override { return Field(flag, &TextFormatBlock::flag1); }
  READER_RES GetFlag2(std::uint8_t* flag) override { return Field(flag, &TextFormatBlock::flag2); }

 private:
  /* Takes a pointer to member, so one test of the optional serves all the plain fields. */
  template <class Out, class Value>
  READER_RES Field(Out* out, Value TextFormatBlock::*field) const {
    /* The unary * binds tighter than .*, so the optional is opened first and the field is then
       picked from the block. */
    return block_ ? Give(out, *block_.*field) : READER_RES_FAILED;
  }
};
