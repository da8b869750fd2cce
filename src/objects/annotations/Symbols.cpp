// Notes, datums, and the symbols for finishes and welds.

#include "objects/annotations/Kinds.h"

namespace {

// Answers from its block alone, except for GetLinked, which the annotation resolves.
class CSWDatumTag final : public KindObject<IDatumTag, DatumTagBlock> {
 public:
  using KindObject::KindObject;

  READER_RES GetLabel(WideChar** label) override { return GiveIfAny(label, block_.label); }
  READER_RES GetWord1(std::uint32_t* word) override { return Give(word, block_.word1); }
  READER_RES GetFlag1(std::uint8_t* flag) override { return Give(flag, block_.flag1); }
  READER_RES GetFlag2(std::uint8_t* flag) override { return Give(flag, block_.flag2); }
  READER_RES GetWord2(std::uint32_t* word) override { return Give(word, block_.word2); }
  READER_RES GetText2(WideChar** text) override { return Give(text, block_.text2); }
  READER_RES GetLinked(IAnnotation** dimension) override { return annotation_.GetLinked(dimension); }
};

class CSWDatumTargetSym final : public KindObject<IDatumTargetSym, DatumTargetBlock> {
 public:
  using KindObject::KindObject;

  // The index is unsigned here, so a caller's -1 arrives as 4294967295 and not as a negative
  // number.
  READER_RES GetDatumText(std::uint32_t index, WideChar** text) override {
    return At(block_.datumTexts, index, [&](const OptionalText& it) { return GiveIfAny(text, it); });
  }
  READER_RES GetShape(std::uint32_t* shape) override { return Give(shape, block_.shape); }
  // True for each shape other than 3, including values with no meaning to the caller.
  READER_RES IsShapeNot3(std::uint8_t* is) override { return Give(is, block_.shape != 3); }
  READER_RES GetSizeText(std::uint32_t index, WideChar** text) override {
    return At(block_.sizeTexts, index, [&](const OptionalText& it) { return GiveIfAny(text, it); });
  }
  // Together with IsModeNot2 this separates three cases: mode 1 answers true and true, mode 2
  // false and false, and another mode, such as 0, false and true.
  READER_RES IsMode1(std::uint8_t* is) override { return Give(is, block_.mode == 1); }
  READER_RES IsModeNot2(std::uint8_t* is) override { return Give(is, block_.mode != 2); }
};

class CSWNote final : public KindObject<INote, NoteBlock> {
 public:
  using KindObject::KindObject;

  READER_RES GetSecondText(WideChar** hyperlink) override { return Give(hyperlink, block_.hyperlinkText); }
  READER_RES GetText(WideChar** text) override { return Give(text, block_.text); }
  READER_RES GetWord1(std::uint32_t* word) override { return Give(word, block_.code1); }
  READER_RES GetWord2(std::uint32_t* word) override { return Give(word, block_.code2); }
  READER_RES GetWord3(std::uint32_t* word) override { return Give(word, block_.textWord); }
  READER_RES GetFlag(std::uint8_t* flag) override { return Give(flag, block_.listFlag); }
  // The second text is passed on only if code1 is 7; for other codes Give receives a null pointer.
  // Callers can read code1 through GetWord1 to tell the cases apart.
  READER_RES GetLinkedText(WideChar** text) override {
    return block_.code1 == 7 ? Give(text, block_.secondText) : Give(text, nullptr);
  }
  READER_RES IsBalloon(std::uint8_t* is) override { return Give(is, block_.isBalloon); }
  // Needs both conditions: the note is a balloon and itemNumber tests as false. A note that is no
  // balloon answers false whatever its item number.
  READER_RES IsBalloonSelfOwned(std::uint8_t* is) override {
    return Give(is, block_.isBalloon && !block_.itemNumber);
  }
  READER_RES GetBalloonItemNumber(std::uint32_t* number) override { return Give(number, block_.itemNumber); }
};

class CSWSFSym final : public KindObject<ISFSymbol, SFSymbolBlock> {
 public:
  using KindObject::KindObject;

  // The lookup by index is left to At, and the lambda sees only the text that was found.
  READER_RES GetText(std::int32_t index, WideChar** text) override {
    return At(block_.texts, index, [&](const OptionalText& it) { return Give(text, it); });
  }
  READER_RES GetWord1(std::uint32_t* symbol) override { return Give(symbol, block_.symbolKind); }
  READER_RES GetFlag(std::uint8_t* flag) override { return Give(flag, block_.flag); }
  READER_RES GetWord2(std::uint32_t* symbol) override { return Give(symbol, block_.secondKind); }
  READER_RES GetWord3(std::uint32_t* word) override { return Give(word, block_.word); }
};

class CSWWeldSym final : public KindObject<IWeldSymbol, WeldSymbolBlock> {
 public:
  using KindObject::KindObject;

  READER_RES GetText(std::int32_t index, WideChar** text) override {
    return At(block_.texts, index, [&](const OptionalText& it) { return Give(text, it); });
  }
  READER_RES GetWord2(std::uint32_t* word) override { return Give(word, block_.codeB); }
  // The getters count from 1 and the array from 0, so GetFlag4 reads flags[3].
  READER_RES GetFlag4(std::uint8_t* flag) override { return Give(flag, block_.flags[3]); }
  READER_RES GetFlag3(std::uint8_t* flag) override { return Give(flag, block_.flags[2]); }
  READER_RES GetFlag2(std::uint8_t* flag) override { return Give(flag, block_.flags[1]); }
  READER_RES GetFlag1(std::uint8_t* flag) override { return Give(flag, block_.flags[0]); }
  // Side 1 selects the first entry, and any other value, be it 0, 2 or -1, selects the second. No
  // side is rejected. GetSideWord2 follows the same rule and must keep to it, so that both words
  // describe the same side.
  READER_RES GetSideWord(std::int8_t side, std::uint32_t* word) override {
    return Give(word, block_.sideWords[side == 1 ? 0 : 1]);
  }
  READER_RES GetSideWord2(std::int8_t side, std::uint32_t* word) override {
    return Give(word, block_.sideWords2[side == 1 ? 0 : 1]);
  }
  READER_RES GetWord1(std::uint32_t* word) override { return Give(word, block_.codeA); }
  // Accepts two runs of codes, 0 to 3 and 36 to 39, and maps both to 0 to 3. For example, 2 stays
  // 2 and 38 also becomes 2.
  READER_RES GetContourKind(std::uint32_t* kind) override {
    const std::int32_t code = block_.contourCode >= 36 ? block_.contourCode - 36 : block_.contourCode;
    // Codes outside both runs, such as 35 or 40 (which becomes 4), return READER_RES_OK without
    // writing, so *kind keeps what the caller put there.
    return code >= 0 && code <= 3 ? Give(kind, code) : READER_RES_OK;
  }
};

}  // namespace

// The factories below differ only in block type and class. Each object keeps a reference to the
// annotation through KindObject, so the annotation has to live longer than the result.
std::shared_ptr<IDatumTag> MakeObject(CSWAnnotation& annotation, const DatumTagBlock& block) {
  return std::make_shared<CSWDatumTag>(annotation, block);
}

std::shared_ptr<IDatumTargetSym> MakeObject(CSWAnnotation& annotation, const DatumTargetBlock& block) {
  return std::make_shared<CSWDatumTargetSym>(annotation, block);
}

std::shared_ptr<INote> MakeObject(CSWAnnotation& annotation, const NoteBlock& block) {
  return std::make_shared<CSWNote>(annotation, block);
}

std::shared_ptr<ISFSymbol> MakeObject(CSWAnnotation& annotation, const SFSymbolBlock& block) {
  return std::make_shared<CSWSFSym>(annotation, block);
}

std::shared_ptr<IWeldSymbol> MakeObject(CSWAnnotation& annotation, const WeldSymbolBlock& block) {
  return std::make_shared<CSWWeldSym>(annotation, block);
}
