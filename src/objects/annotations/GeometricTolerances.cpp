/*
 * Serves geometric tolerances in two forms, both built from the same GtolBlock. The first form
 * answers questions about a frame directly, by frame index, and hands out its texts and flags as
 * arrays. The second form gives out an object for each frame, which in turn leads to indicators,
 * datums and datum groups; that whole tree is built in the constructors and shares the annotation
 * owner's lock. What both forms answer alike sits in a common template. In the frame objects,
 * values and texts are found by numeric keys in one item list, and each getter knows the keys it
 * needs.
 */
#include <algorithm>

#include "objects/annotations/Kinds.h"
#include "platform/Lookup.h"

namespace {

// An absent text becomes a null pointer; a present one is copied by CopyForHost.
WideChar* Copy(const OptionalText& text) { return text ? CopyForHost(*text) : nullptr; }

// Hands out one array with an entry for each text, in the order given. An absent text keeps its
// place as a null entry, so callers can rely on fixed positions.
READER_RES HandOutTexts(WideChar*** out, std::span<const OptionalText> texts) {
  // Tested before the loop, because copies made for a null out would have no one to take them.
  if (!out) return READER_RES_FAILED;
  std::vector<WideChar*> copies;
  for (const OptionalText& text : texts) copies.push_back(Copy(text));
  return HandOut(out, copies);
}

// What both forms answer alike.
template <class Interface>
class GtolObject : public KindObject<Interface, GtolBlock> {
  using Base = KindObject<Interface, GtolBlock>;

 public:
  using Base::Base;

  READER_RES GetFrameCount(std::uint32_t* count) override { return Give(count, block_.frames.size()); }
  READER_RES GetTextPair(WideChar*** texts) override { return GiveTexts(texts, block_.pair); }
  READER_RES GetText4(WideChar** text) override { return Give(text, block_.extraText1); }
  READER_RES GetText5(WideChar** text) override { return Give(text, block_.extraText2); }
  READER_RES GetValue(double* value) override { return Give(value, block_.displayValue); }
  READER_RES GetWordB(std::uint32_t* word) override { return Give(word, block_.frameMode); }

 protected:
  using Base::block_, Base::Give;
  // HandOutTexts is a free function and knows nothing of this object, so the call is wrapped in
  // Guarded here. The prefix this-> is needed because the base class depends on the template
  // parameter.
  READER_RES GiveTexts(WideChar*** out, std::span<const OptionalText> texts) const {
    return this->Guarded([&] { return HandOutTexts(out, texts); });
  }
};

// The form without frame objects: each frame getter takes the frame index and goes through
// OfFrame.
class CSWGTol final : public GtolObject<IGtol> {
 public:
  using GtolObject::GtolObject;

  // The six places are fixed: the symbol, text2 of the two tolerance cells, then the modifier
  // texts of the three datum cells. Callers tell the texts apart by position alone, so the order
  // must not change.
  READER_RES GetFrameTexts(std::int32_t frame, WideChar*** texts) override {
    return OfFrame(frame, [&](const GtolFrameBlock& it) {
      // The structured binding compiles only while datumCells has exactly three elements.
      const auto& [a, b, c] = it.datumCells;
      return HandOutTexts(texts,
                          std::array{it.symbolText, it.toleranceCells[0].text2, it.toleranceCells[1].text2,
                                     a.modifierText, b.modifierText, c.modifierText});
    });
  }
  // Complements GetFrameTexts with five places: text1 of the two tolerance cells, then the three
  // datum texts.
  READER_RES GetFrameTexts2(std::int32_t frame, WideChar*** texts) override {
    return OfFrame(frame, [&](const GtolFrameBlock& it) {
      const auto& [a, b, c] = it.datumCells;
      return HandOutTexts(texts, std::array{it.toleranceCells[0].text1, it.toleranceCells[1].text1,
                                            a.datumText, b.datumText, c.datumText});
    });
  }
  READER_RES GetFrameFlags(std::int32_t frame, std::uint8_t** flags) override {
    return OfFrame(frame, [&](const GtolFrameBlock& it) {
      return HandOut(flags,
                     std::array<std::uint8_t, 2>{it.toleranceCells[0].flag, it.toleranceCells[1].flag});
    });
  }
  // Two indexes are resolved in turn, first the frame and then its tolerance cell.
  READER_RES GetFrameCell(std::int32_t frame, std::int32_t cell, std::uint8_t* isProjected,
                          WideChar** projected) override {
    return OfFrame(frame, [&](const GtolFrameBlock& it) {
      return At(it.toleranceCells, cell, [&](const GtolToleranceCell& tolerance) {
        // A null isProjected is refused before the text is given, so the caller never receives a
        // text from a call that fails for want of the flag pointer. The flag is written only once
        // the text has gone out.
        const READER_RES result = isProjected ? Give(projected, tolerance.projectedText) : READER_RES_FAILED;
        return result == READER_RES_OK ? HandOut(isProjected, tolerance.projectedFlag) : result;
      });
    });
  }
  // Only a stored 1 counts as set; a mark of 0 or 2 answers false.
  READER_RES IsFrameMarkA(std::int32_t frame, std::uint8_t* is) override {
    return OfFrame(frame, [&](const GtolFrameBlock& it) { return HandOut(is, it.markA == 1); });
  }
  READER_RES IsFrameMarkB(std::int32_t frame, std::uint8_t* is) override {
    return OfFrame(frame, [&](const GtolFrameBlock& it) { return HandOut(is, it.markB == 1); });
  }
  READER_RES GetFlagA(std::uint8_t* flag) override { return Give(flag, block_.flagA); }
  READER_RES GetFlagB(std::uint8_t* isProjected) override { return Give(isProjected, block_.projectedFlag); }
  READER_RES GetFlagC(std::uint8_t* flag) override { return Give(flag, block_.frameFlag); }
  READER_RES GetFlagD(std::uint8_t* flag) override { return Give(flag, block_.flagB); }
  READER_RES GetText3(WideChar** projected) override { return Give(projected, block_.projectedText); }
  READER_RES GetWordA(std::uint32_t* instances) override { return Give(instances, block_.instances); }
  READER_RES GetLinked(IAnnotation** dimension) override { return annotation_.GetLinked(dimension); }

 private:
  // The common way to a frame: it enters Guarded, finds the frame with At and returns what the
  // given function returns. The function therefore runs inside Guarded and can use the plain
  // HandOut.
  template <class Use>
  READER_RES OfFrame(std::int32_t index, Use use) const {
    return Guarded([&] { return At(block_.frames, index, use); });
  }
};

// Its block is the vector of entries itself, so the count and the lookup work on block_ directly.
class CGtolDatumGroup final : public BlockObject<IGtolDatumGroup, std::vector<GtolDatumEntry>> {
 public:
  using BlockObject::BlockObject;

  READER_RES GetDatumCount(std::uint32_t* count) override { return Give(count, block_.size()); }
  READER_RES GetDatum(std::int32_t index, GtolDatumInfo* datum) override {
    return At(block_, index, [&](const GtolDatumEntry& it) {
      // The copies of the two texts are made inside the function passed to Fill, together with the
      // write to *datum that hands them over.
      return Fill(datum, [&] {
        *datum = {it.word, it.byte, CopyForHost(it.text1), it.value, CopyForHost(it.text2)};
      });
    });
  }
};

class CGtolDatum final : public BlockObject<IGtolDatum, GtolDatumGroupBlock> {
 public:
  // Builds one group object for each stored group, with the lock of this datum.
  CGtolDatum(std::recursive_mutex& lock, const GtolDatumGroupBlock& block)
      : BlockObject(lock, block), groups_(ObjectsFor<CGtolDatumGroup>(lock, block.groups)) {}

  READER_RES GetWord(std::uint32_t* word) override { return Give(word, block_.wordA); }
  READER_RES IsKind1(std::uint8_t* is) override { return Give(is, block_.wordB == 1); }
  READER_RES GetGroupCount(std::uint32_t* count) override { return Give(count, groups_.size()); }
  READER_RES GetGroup(std::int32_t index, IGtolDatumGroup** group) override {
    return Item(groups_, index, group);
  }

 private:
  std::deque<CGtolDatumGroup> groups_;
};

class CGtolIndicator final : public BlockObject<IGtolIndicator, GtolIndicator> {
 public:
  using BlockObject::BlockObject;

  // Turns the stored code into its position in the table: 1, 2, 4 and 5 become 0, 1, 2 and 3. For
  // another code, such as 3, the call still returns READER_RES_OK but writes nothing, so the
  // caller should set *kind beforehand to notice it.
  READER_RES GetIndicatorKind(std::uint32_t* kind) override {
    static constexpr std::uint32_t kCodes[] = {1, 2, 4, 5};
    const auto found = std::ranges::find(kCodes, block_.code);
    return found == std::end(kCodes) ? READER_RES_OK : Give(kind, found - kCodes);
  }
  READER_RES GetText1(WideChar** text) override { return Give(text, block_.text1); }
  READER_RES GetText2(WideChar** text) override { return Give(text, block_.text2); }
};

// One frame of the second form. Most answers come from the composite part of the block, while the
// symbol text and the two marks come from the block itself.
class CGtolFrame final : public BlockObject<IGtolFrame, GtolFrameBlock> {
 public:
  CGtolFrame(std::recursive_mutex& lock, const GtolFrameBlock& block)
      : BlockObject(lock, block),
        indicators_(ObjectsFor<CGtolIndicator>(lock, block.indicators)),
        datums_(ObjectsFor<CGtolDatum>(lock, block.datumGroups)) {}

  READER_RES GetText(WideChar** symbol) override { return Give(symbol, block_.symbolText); }
  READER_RES GetToleranceItems(GtolToleranceItems* items) override;
  READER_RES GetModifierItems(GtolModifierItems* items) override;
  READER_RES GetCellCount(std::uint32_t* count) override { return Give(count, tolerance_.cells.size()); }
  READER_RES GetCell(std::int32_t index, GtolCell* cell) override;
  READER_RES GetWord5(std::uint32_t* word) override { return Give(word, tolerance_.word5); }
  READER_RES GetItemPair(GtolItemPair* pair) override;
  READER_RES GetWordPair(std::uint32_t* first, std::uint32_t* second) override {
    return HandOut(first, second, {tolerance_.q1, tolerance_.q2});
  }
  READER_RES GetWord7(std::uint32_t* word) override { return Give(word, tolerance_.word7); }
  READER_RES IsSwitch1(std::uint8_t* is) override { return Give(is, tolerance_.switch1 == 1); }
  READER_RES IsSwitch2(std::uint8_t* is) override { return Give(is, tolerance_.switch2 == 1); }
  READER_RES GetIndicatorCount(std::uint32_t* count) override { return Give(count, indicators_.size()); }
  READER_RES GetIndicator(std::int32_t index, IGtolIndicator** indicator) override {
    return Item(indicators_, index, indicator);
  }
  READER_RES GetDatumCount(std::uint32_t* count) override { return Give(count, datums_.size()); }
  READER_RES GetDatum(std::int32_t index, IGtolDatum** datum) override { return Item(datums_, index, datum); }
  READER_RES IsMarkA(std::uint8_t* is) override { return Give(is, block_.markA == 1); }
  READER_RES IsMarkB(std::uint8_t* is) override { return Give(is, block_.markB == 1); }

 private:
  using Entry = GtolCompositeBlock::Item;

  // Yields a null pointer if no item has the key, which Put accepts.
  const Entry* Find(std::uint32_t key) const { return FindItem(tolerance_.items, key, &Entry::key); }
  // Writes nothing without an item.
  static void Put(const Entry* item, double& value, WideChar*& text) {
    if (!item) return;
    value = item->value;
    text = Copy(item->text);
  }

  // The initializer reads block_, which works because the base class is constructed before the
  // members.
  const GtolCompositeBlock& tolerance_ = block_.composite;
  std::deque<CGtolIndicator> indicators_;
  std::deque<CGtolDatum> datums_;
};

// A place stands for its key, so there are as many as the highest key needs.
READER_RES CGtolFrame::GetToleranceItems(GtolToleranceItems* items) {
  return Fill(items, [&] {
    const auto& pairs = tolerance_.wordPairs;
    // The first place has the fixed code 0, and the third is shifted by 3, so a stored code of 1
    // there comes out as 4.
    const std::uint32_t codes[] = {0, pairs[1].code, pairs[2].code + 3};
    const std::uint32_t words[] = {pairs[0].word, pairs[1].word, pairs[2].word};
    // Zero and null are the defaults for places whose key has no item.
    double values[3] = {};
    WideChar* texts[3] = {};
    // The highest key present sets the count, not the number of items. If only key 2 exists, the
    // count is 3, and places 0 and 1 keep the value 0 and a null text.
    items->count = Find(2) ? 3 : Find(1) ? 2 : Find(0) ? 1 : 0;
    for (std::uint32_t key = 0; key < items->count; ++key) Put(Find(key), values[key], texts[key]);
    // The four arrays run in parallel with count entries each, so one index addresses the same
    // place in all of them.
    HandOut(&items->values, std::span(values, items->count));
    HandOut(&items->texts, std::span(texts, items->count));
    HandOut(&items->words, std::span(words, items->count));
    HandOut(&items->codes, std::span(codes, items->count));
  });
}

READER_RES CGtolFrame::GetModifierItems(GtolModifierItems* items) {
  return Fill(items, [&] {
    *items = {};
    // Both flags compare the same field, so at most one is set; a mode of 0 leaves both clear.
    items->isMode1 = tolerance_.modifierMode == 1;
    items->isMode2 = tolerance_.modifierMode == 2;
    items->flag = tolerance_.modifierFlag != 0;
    items->m1 = tolerance_.m1;
    items->m2 = tolerance_.m2;
    // Key 3 serves both modes but lands in different fields: the A pair in mode 1, the B pair in
    // mode 2.
    if (items->isMode1) Put(Find(3), items->valueA, items->textA);
    // Key 4, p1 and p2 count only in mode 2; otherwise their fields keep the zeros set at the top.
    if (!items->isMode2) return;
    Put(Find(3), items->valueB, items->textB);
    Put(Find(4), items->valueC, items->textC);
    items->p1 = tolerance_.p1;
    items->p2 = tolerance_.p2;
  });
}

READER_RES CGtolFrame::GetCell(std::int32_t index, GtolCell* cell) {
  // An index out of range is answered with READER_RES_OK and leaves the cell untouched, so callers
  // should take their bounds from GetCellCount.
  if (index < 0 || index >= std::ssize(tolerance_.cells)) return READER_RES_OK;
  // Finds the item with this key that belongs to the asked cell. The loop runs to the end on
  // purpose of the rule that the last match wins if several fit.
  const auto last = [&](std::uint32_t key) {
    const Entry* found = nullptr;
    for (const Entry& item : tolerance_.items) {
      // cmp_equal compares by value even if the two integer types differ in sign, so a negative
      // number cannot pass for a large unsigned one.
      if (item.key == key && std::cmp_equal(item.cell, index)) found = &item;
    }
    return found;
  };
  return Fill(cell, [&] {
    // Copies the whole stored row, so cell->words needs room for as many words as a row has.
    std::ranges::copy(tolerance_.cells[index], cell->words);
    Put(last(5), cell->value5, cell->text5);
    Put(last(6), cell->value6, cell->text6);
  });
}

READER_RES CGtolFrame::GetItemPair(GtolItemPair* pair) {
  return Fill(pair, [&] {
    *pair = {0, 0, nullptr, nullptr, tolerance_.word6};
    // Keys 7 and 8 overwrite the zeros and nulls set just before; a missing key leaves its half of
    // the pair at those defaults.
    Put(Find(7), pair->value7, pair->text7);
    Put(Find(8), pair->value8, pair->text8);
  });
}

// The form with frame objects, which are built once and then looked up by index.
class CSWGTol2 final : public GtolObject<IGtol2> {
 public:
  CSWGTol2(CSWAnnotation& annotation, const GtolBlock& block)
      : GtolObject(annotation, block),
        frames_(ObjectsFor<CGtolFrame>(annotation.Owner().lock, block.frames)) {}

  READER_RES GetFrame(std::int32_t index, IGtolFrame** frame) override { return Item(frames_, index, frame); }
  READER_RES GetTextPair2(WideChar*** texts) override { return GiveTexts(texts, block_.secondPair); }
  READER_RES GetFlagE(std::uint8_t* flag) override { return Give(flag, block_.flagC); }

 private:
  std::deque<CGtolFrame> frames_;
};

}  // namespace

std::shared_ptr<IGtol> MakeObject(CSWAnnotation& annotation, const GtolBlock& block) {
  return std::make_shared<CSWGTol>(annotation, block);
}

// Reads the same block type as the first form, so both forms can be made for one annotation.
std::shared_ptr<IGtol2> MakeSecondForm(CSWAnnotation& annotation, const GtolBlock& block) {
  return std::make_shared<CSWGTol2>(annotation, block);
}
