/*
 * Reads the frame of a geometric tolerance with its symbol, two tolerance compartments and three
 * datum compartments. A compartment decides for itself between a first form, kept in its cell, and
 * a second one, kept in an optional block. The frame then copies what its compartments hold into
 * one GtolFrameBlock. Tolerances must come before datums, because hasComposite, which they set,
 * decides whether datum groups and indicators are kept.
 */
#include "Features/tolerances/Frames.h"

#include "archive/LayoutText.h"

namespace {

// Consumes four bytes above version 13000 and none below, so it may be called just once for a
// compartment, before anything else is read from it.
bool IsOfSecondForm(CDataParser& in) { return in.Version() > 13000 && in.Read<std::uint32_t>() != 0; }

GtolCompositeBlock ReadComposite(CDataParser& in) {
  GtolCompositeBlock block;
  in.Times(in.Read<std::int32_t>(), [&] {
    GtolCompositeBlock::Item& item = block.items.emplace_back();
    in.Read(&item.key);
    if (in.Version() > 14000) in.Read(&item.cell);
    in.Read(&item.value);
    item.text = in.ReadCString();
  });
  in.Read(&block.wordPairs);
  // The stored order differs from that of the declaration: m2 comes last here.
  for (std::uint32_t* word : {&block.m1, &block.modifierMode, &block.p1, &block.p2, &block.m2}) in.Read(word);
  in.Times(in.Read<std::int32_t>(), [&] {
    const auto words = in.Read<std::array<std::uint32_t, 4>>();
    // The second stored word moves to the end: 10, 20, 30, 40 is kept as 10, 30, 40, 20.
    block.cells.push_back({words[0], words[2], words[3], words[1]});
  });
  for (std::uint32_t* word :
       {&block.word5, &block.word6, &block.q1, &block.q2, &block.word7, &block.switch1, &block.switch2}) {
    in.Read(word);
  }
  if (in.Version() > 15000) in.Read(&block.modifierFlag);
  in.Pass("[>15000 skip8]");
  return block;
}

GtolDatumEntry ReadDatumEntry(CDataParser& in) {
  GtolDatumEntry entry;
  entry.text1 = in.ReadCString();
  in.Skip(1);
  in.Read(&entry.byte);
  in.Read(&entry.word);
  in.Read(&entry.value);
  entry.text2 = in.ReadCString();
  return entry;
}

GtolDatumGroupBlock ReadDatumGroups(CDataParser& in) {
  using Words = std::array<std::int16_t, 2>;
  const auto readWords = [&] { return in.Version() > 14000 ? in.Read<Words>() : Words{}; };
  GtolDatumGroupBlock block;
  Words words{};
  auto count = in.Read<std::int32_t>();
  // A first number of 1 is already the count. Any other is dropped, and the block's words and the
  // real count follow: at version 14500, the numbers 2, (5, 6), 2 give two groups and the block
  // words 5 and 6.
  if (count != 1) {
    words = readWords();
    in.Read(&count);
  }
  in.Times(count, [&] {
    if (!block.groups.empty() && in.Peek<double>() == 0) in.Skip(8);  // a mark between groups
    const Words own = readWords();
    if (count == 1) words = own;
    auto& group = block.groups.emplace_back();
    // With several groups above version 14000 the first of a group's own words is its number of
    // entries; otherwise a group has one entry.
    in.Times(count > 1 && in.Version() > 14000 ? own[0] : 1, [&] { group.push_back(ReadDatumEntry(in)); });
  });
  block.wordA = words[0];
  block.wordB = words[1];
  in.Pass("[>15000 valuedtext*3]");
  return block;
}

GtolDatumCell ReadDatumCell(CDataParser& in) {
  const auto count = [&] { return in.Version() > 2500 ? in.Read<std::int16_t>() : std::int16_t{1}; };
  std::u16string letters, modifiers;
  in.Times(count(), [&] {
    const std::u16string letter = in.ReadCString();
    // Empty letters add no dash: "A", "", "B" become "A-B".
    letters += letters.empty() || letter.empty() ? letter : u'-' + letter;
  });
  in.Times(count(), [&] {
    const std::u16string modifier = in.ReadCString();
    // An empty modifier is marked only behind another one: "", "M", "" become "M<>".
    modifiers += modifier.empty() && !modifiers.empty() ? u"<>" : modifier;
  });
  in.Pass("[>2200 u32]");
  return {letters, modifiers};
}

}  // namespace

void moGtolItemText_c::Serialize(su_CArchive& in) {
  text = in.ReadCString();
  if (Is("moGtolItemProjTol_c")) flag = in.Read<std::uint8_t>() == 1;
}

void moGtolItemTol_c::Serialize(su_CArchive& in) {
  if (IsOfSecondForm(in)) {
    composite = ReadComposite(in);
    return;
  }
  cell.flag = in.Read<std::uint8_t>() != 0;
  cell.text1 = in.ReadCString();
  cell.text2 = in.ReadCString();
  if (in.Version() <= 6000) return;
  in.Skip(12);
  if (const auto* projected = in.ReadIf<moGtolItemText_c>("moGtolItemProjTol_c")) {
    cell.projectedFlag = projected->flag;
    cell.projectedText = projected->text;
  }
  in.Pass("obj*2");
}

void moGtolItemDatum_c::Serialize(su_CArchive& in) {
  if (IsOfSecondForm(in)) {
    groups = ReadDatumGroups(in);
  } else {
    cell = ReadDatumCell(in);
  }
}

void moGtolFrame_c::Serialize(su_CArchive& in) {
  const auto* symbol = in.ReadIf<moGtolItemText_c>("moGtolItemCharSym_c");
  frame.symbolText = symbol ? symbol->text : u"";
  for (GtolToleranceCell& cell : frame.toleranceCells) {
    const auto* item = in.ReadIf<moGtolItemTol_c>("moGtolItemTol_c");
    if (!item) continue;
    cell = item->cell;
    // Gathered with |= so that a second compartment in the first form does not undo the first.
    frame.hasComposite |= item->composite.has_value();
    if (item->composite) frame.composite = *item->composite;
  }
  for (std::size_t i = 0; i < frame.datumCells.size(); ++i) {
    const auto* item = in.ReadIf<moGtolItemDatum_c>("moGtolItemDatum_c");
    if (!item) continue;
    frame.datumCells[i] = item->cell;
    if (!item->groups || !frame.hasComposite) continue;
    // If only the third compartment has groups, two empty blocks are put before it and it lands at
    // place 2. Compartments without groups at the end leave the list shorter.
    frame.datumGroups.resize(i);  // each keeps its place
    frame.datumGroups.push_back(*item->groups);
  }
  in.Pass("[>3400 u32] [>4400 u32*2]");
  if (in.Version() <= 6000) return;
  in.Read(&frame.markB);
  in.Read(&frame.markA);
  if (in.Version() <= 13000) return;
  in.Times(in.Read<std::int32_t>(), [&] {
    // The braces guarantee that the three reads run from left to right. They run even if the
    // indicator is dropped, as its bytes must be consumed.
    GtolIndicator indicator{in.Read<std::uint32_t>(), in.ReadCString(), in.ReadCString()};
    if (frame.hasComposite) frame.indicators.push_back(std::move(indicator));
  });
}
