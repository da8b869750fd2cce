/*
 * Reads what an annotation says and what it is attached to, kept apart from the records that show
 * it. moXData_c::Serialize takes the attachments first, then the dimension it may stand on, and
 * then hands the stream to the reader that kKinds holds for its class. All of them work on one
 * archive in sequence, so fields that are not kept must still be passed over, or everything behind
 * them is misread. The version decides which fields are there.
 */
#include "Features/annotations/Contents.h"

#include <algorithm>
#include <bitset>

#include "Features/annotations/Texts.h"
#include "Features/dimensions/DisplayDimensions.h"
#include "Features/references/ComponentEntities.h"
#include "Features/tolerances/Frames.h"
#include "archive/LayoutText.h"

namespace {

// Plain up to version 2500.
OptionalText ReadText(su_CArchive& in) {
  // Without the object the result is nullopt, which callers can tell from a text that is empty.
  if (in.Version() <= 2500) return in.ReadCString();
  const auto* text = in.ReadIf<moGenericText_c>("moGenericText_c");
  return text ? OptionalText(text->shown.text) : std::nullopt;
}

void ReadNote(su_CArchive& in, Annotation& annotation) {
  // Set before anything is read, so that the return below still leaves a NoteBlock, only without
  // text.
  NoteBlock& note = annotation.content.emplace<NoteBlock>();
  PlacedText placed;
  if (in.Version() <= 2500) {
    in.Pass("[>1950 obj<moDimText_c>]");
    placed = ReadPlacedText(in);
  } else if (const auto* text = in.ReadIf<moGenericText_c>("moGenericText_c")) {
    placed = text->shown;
    note.listFlag = text->listFlag;
  } else {
    return;
  }
  note.text = std::move(placed.text);
  note.textWord = placed.word;
  annotation.position = placed.position;
  annotation.textFormat = std::move(placed.format);
}

void ReadBalloon(su_CArchive& in, Annotation& annotation) {
  annotation.content = NoteBlock();
  // Balloons call this only above version 2500, so ReadNote takes its object branch here; older
  // ones keep an empty block.
  if (in.Version() > 2500) ReadNote(in, annotation);
  in.Pass("[<=2500 {2: obj textstyle}] [>2500 obj] skip16 [>4100 str*2]");  // its lower text
}

void ReadDatumTag(su_CArchive& in, Annotation& annotation) {
  DatumTagBlock& tag = annotation.content.emplace<DatumTagBlock>();
  in.Skip(34);
  tag.label = ReadText(in);
  // The second text is only read behind a label, and only above version 3800.
  if (!tag.label || in.Version() <= 3800) return;
  tag.text2 = in.ReadCString();
  in.Pass("str skip128");
}

void ReadDatumTarget(su_CArchive& in, Annotation& annotation) {
  DatumTargetBlock& target = annotation.content.emplace<DatumTargetBlock>();
  in.Read(&target.shape);
  for (OptionalText& text : target.sizeTexts) text = ReadText(in);
  in.Skip(16);
  for (OptionalText& text : target.datumTexts) text = ReadText(in);
  const std::bitset<32> flags = in.Read<std::uint32_t>();
  // This bit overrules the shape read above, whatever it was.
  if (flags[3]) target.shape = 3;
  target.mode = flags[1] ? 1 : flags[4] ? 2 : 0;
  // Mode 2 comes before bit 0: with flags 0x11, bits 0 and 4 give mode 2 and codeB 0, while 0x01
  // gives mode 0 and codeB 3.
  annotation.codeB = target.mode == 2 ? 0 : flags[0] ? 3 : 1;
  annotation.displayFlag = flags[2];
  in.Pass("skip32 [>10000 skip24] [>12000 str skip8 ?u32=2({u32: obj})]");
}

void ReadSFSymbol(su_CArchive& in, Annotation& annotation) {
  SFSymbolBlock& symbol = annotation.content.emplace<SFSymbolBlock>();
  const auto kind = in.Read<std::int32_t>();
  in.Read(&symbol.word);
  // Up to version 2200 there are seven texts, and the last three stay unset.
  for (OptionalText& text : std::span(symbol.texts).first(in.Version() > 2200 ? 10 : 7))
    text = in.ReadCString();
  const std::bitset<32> flags = in.Read<std::uint32_t>();
  const bool isPlain = kind < 3 || kind == 7;
  // A kind of 7 stays 7 with a second kind of -1; a kind of 4 becomes 8, or 9 with bit 0 set, and
  // moves to secondKind.
  symbol.symbolKind = isPlain ? kind : flags[0] ? 9 : 8;
  symbol.secondKind = isPlain ? -1 : kind;
  symbol.flag = flags[2];
  if (in.Version() <= 1950) return in.Skip(14);
  annotation.textFormat = ReadPlacedText(in).format;
  in.Pass("[>2500 u32]");
}

void ReadWeld(su_CArchive& in, Annotation& annotation) {
  WeldSymbolBlock& weld = annotation.content.emplace<WeldSymbolBlock>();
  // The stream has its own order: its first text belongs in slot 1, its second in slot 5. Each of
  // the 18 slots is named once.
  for (const int i : {1, 5, 0, 2, 4, 6, 9, 10, 11, 12, 8, 3, 7, 13, 14, 16, 15, 17})
    weld.texts[i] = in.ReadCString();
  in.Skip(32);
  const std::bitset<16> flags = in.Read<std::uint16_t>();
  weld.flags = {flags[3], flags[4], flags[8 + 6], flags[8]};
  // Bit 13 counts only when bit 1 is set; in the next line bit 5 goes before bit 0.
  weld.codeA = !flags[1] ? 0 : flags[8 + 5] ? 2 : 1;
  weld.codeB = flags[5] ? 0 : flags[0] ? 1 : 2;
  in.Read(&weld.sideWords);
  in.Read(&weld.sideWords2);
  in.Pass("str*5 u16");
  weld.contourCode = in.Read<std::int16_t>();
  in.Pass("obj<moSFSymbol_c>*2");
  annotation.textFormat = ReadPlacedText(in).format;
}

void ReadGtol(su_CArchive& in, Annotation& annotation) {
  GtolBlock& gtol = annotation.content.emplace<GtolBlock>();
  // Stands unless the display record names another mode, which it does after this.
  gtol.frameMode = 4;
  annotation.textFormat = ReadPlacedText(in).format;
  in.Times(in.Read<std::int32_t>(), [&] {
    // A missing frame still adds an empty one, so that the others keep their place in the list.
    const auto* frame = in.ReadIf<moGtolFrame_c>("moGtolFrame_c");
    // Two bytes of the stream can stand for one, which takes hundreds.
    if (in.Repeat(sizeof(GtolFrameBlock))) gtol.frames.push_back(frame ? frame->frame : GtolFrameBlock());
  });
  const auto* projected = in.ReadIf<moGtolItemText_c>("moGtolItemProjTol_c");
  gtol.projectedText = projected ? projected->text : u"";
  gtol.projectedFlag = projected && projected->flag;
  in.Skip(2);
  gtol.flagB = in.Read<std::uint8_t>() != 0;
  gtol.flagA = in.Read<std::uint8_t>() != 0;
  for (OptionalText& text : gtol.pair) text = in.ReadCString();
  if (in.Version() > 3800) gtol.extraText2 = in.ReadCString();
  if (in.Version() > 5000) gtol.extraText1 = in.ReadCString();
  if (in.Version() > 14000) {
    in.Skip(1);
    for (OptionalText& text : gtol.secondPair) text = in.ReadCString();
    gtol.flagC = in.Read<std::uint8_t>() != 0;
  }
  in.Pass("[>4400 obj*2]");
  // Must come after the frames and after Serialize has set the kind, which this replaces. One
  // composite frame is enough.
  if (std::ranges::any_of(gtol.frames, &GtolFrameBlock::hasComposite))
    annotation.kind = AnnotationKind::Gtol2;
}

// In the order of moXData_c::Kind.
const struct {
  AnnotationKind kind;
  void (*read)(su_CArchive& in, Annotation& annotation);
  // What Empty hands out. The kinds other than notes need their block here, since
  // moDisplayX_c::Serialize takes it with std::get, which throws if the variant holds another
  // type.
  decltype(Annotation::content) empty;
} kKinds[] = {
    {AnnotationKind::Note, ReadNote, {}},
    {AnnotationKind::Gtol, ReadGtol, GtolBlock()},
    {AnnotationKind::WeldSymbol, ReadWeld, WeldSymbolBlock()},
    {AnnotationKind::SFSymbol, ReadSFSymbol, SFSymbolBlock()},
    {AnnotationKind::DatumTag, ReadDatumTag, DatumTagBlock()},
    {AnnotationKind::DatumTarget, ReadDatumTarget, DatumTargetBlock()},
    {AnnotationKind::Note, ReadBalloon, {}},
};

}  // namespace

void moXpoint_c::Serialize(su_CArchive& in) {
  in.Skip(24);
  in.Read(&location);
  in.Skip(55);
  if (Class().kind == Parametric) in.Skip(16);
  // Free points have no reference in the stream, so none may be read for them. Their entity stays
  // as it was made.
  if (const auto* wrapper = Class().kind == Free ? nullptr : in.ReadIf<moXRef_w>())
    entity = wrapper->Entity();
  in.Pass(Class().layout);
}

// The kind indexes the table directly, so it must be one of moXData_c::Kind, and a new kind needs
// a row at the same place.
Annotation moXData_c::Empty(std::int32_t kind) {
  Annotation annotation;
  annotation.kind = kKinds[kind].kind;
  annotation.content = kKinds[kind].empty;
  return annotation;
}

void moXData_c::Serialize(su_CArchive& in) {
  annotation.kind = kKinds[Class().kind].kind;
  in.Pass("obj<moNodeName_c> skip12 nodeend u16 obj<moDetailFolder_c>");
  ReadAttachments(in);
  if (in.Version() > 3800) ReadDimension(in);
  kKinds[Class().kind].read(in, annotation);
  in.Pass(Class().layout);
}

void moXData_c::ReadAttachments(su_CArchive& in) {
  std::int64_t onDimensions = 0;
  in.Times(in.ReadCount(), [&] {
    const auto* point = in.ReadIf<moXpoint_c>();
    // Anchors and attachments grow together, so that the same index means the same point in both;
    // a missing point adds a zero location and a blank reference.
    annotation.anchors.push_back({.point = point ? point->location : Vector()});
    annotation.attachments.push_back(point ? point->entity : EntityReferenceRecord());
    onDimensions += IsOf(point, "moDimPoint_c");
  });
  // The extra bytes of dimension points stand together behind the whole list, so two such points
  // make 72 bytes to skip.
  in.Skip(36 * onDimensions);
  const auto count = in.Read<std::int32_t>();
  // Only the anchors go; the attachments of such a balloon are kept.
  if (count == 0 && Class().kind == Balloon) annotation.anchors.clear();
  std::size_t next = 0;
  in.Times(count, [&] {
    const auto kind = in.Read<std::uint32_t>();
    // The two counts may differ: kinds beyond the last anchor are read and dropped, and anchors
    // beyond the last kind keep their default.
    if (next < annotation.anchors.size()) annotation.anchors[next++].kind = kind;
  });
}

void moXData_c::ReadDimension(su_CArchive& in) {
  in.Skip(4);
  const su_CObject* anchor = in.PassObject();
  // The object read first decides what follows it. Here, as with an anchor of another class,
  // dimension stays null.
  if (IsOf(anchor, "moDimPoint_c")) return in.Pass("u32 [>4100 skip32]");
  if (!IsOf(anchor, "moSwiftDispAnchor_c")) return;
  const su_CObject* point = in.PassObject();
  if (point && !point->Is("moGtolPoint_c")) in.Pass("u32 [>4100 skip32]");
  // An object of another class is read all the same, but leaves dimension null.
  dimension = dynamic_cast<const DisplayDim_c*>(in.PassObject());
}

void moCompAnnotX_c::Serialize(su_CArchive& in) {
  in.Pass("context");
  data = in.ReadIf<moXData_c>();
}
