/*
 * Reads the records that show annotations, and the folders that list them. A moDisplayX_c first
 * copies what its moXData_c says, or an empty content of its kind, then reads its place, and last
 * the fields of its kind, which fill in or replace parts of that copy. The order matters, as later
 * steps use the transform, codeA and anchors left by earlier ones. Stacked balloons find each
 * other through the master they share, and the cabinet counts its dimensions down in a member, so
 * that reading can go on after a break.
 */
#include "Features/annotations/Displays.h"

#include <map>

#include "Features/Placement.h"
#include "Features/dimensions/DisplayDimensions.h"
#include "archive/Collections.h"
#include "archive/LayoutText.h"

namespace {

constexpr std::uint32_t kNoLeader = 0, kStraightLeader = 1, kUnderline = 2, kBentLeader = 3;

LineSet OwnLines(const StoredLine& line) {
  // An empty set leaves the choice of lines to the document.
  if (line.isOfDocument) return {};
  return {line.style, line.weight, line.weight == LineSet::kCustomWeight ? line.customWeight : 0};
}

// Some kinds tell their position from their first anchor.
void PlaceAtOffset(Annotation& annotation, const Vector& offset, double distance) {
  // Without an anchor there is nothing to measure from, and the position stays as it is.
  if (annotation.anchors.empty()) return;
  for (int row = 0; row < 3; ++row) {
    // Only the rotation turns the offset; the elements from 12 on play no part. With no rotation,
    // an anchor at (1, 1, 1), an offset of (0, 1, 0) and a distance of 0.02 give (1, 1.02, 1).
    const double* m = &annotation.transform[4 * row];
    const double direction = m[0] * offset[0] + m[1] * offset[1] + m[2] * offset[2];
    annotation.position[row] = annotation.anchors.front().point[row] + distance * direction;
  }
}

void ReadOffset(CDataParser& in, Annotation& annotation) {
  // Read in a statement of its own, because C++ does not fix the order in which arguments are
  // evaluated, and the distance comes second in the stream.
  const auto offset = in.Read<Vector>();
  PlaceAtOffset(annotation, offset, in.Read<double>());
}

// Puts the values of properties in the place of $PRP:"name".
std::u16string Expand(std::u16string_view text, const su_CMapStringToString& properties) {
  constexpr std::u16string_view kMarker = u"$PRP:";
  const std::map<std::u16string_view, std::u16string_view> values(properties.pairs.begin(),
                                                                  properties.pairs.end());
  // No real text names its properties so often.
  std::size_t longest = text.size();
  // Bounds the loop below: a text of 20 characters with one value of 5 may grow to about 100. Once
  // that is reached, the rest is added as it stands.
  for (const auto& [name, value] : values) longest += 16 * value.size();

  // Counts the characters after the last quote. Without a quote, rfind gives npos, adding 1 wraps
  // to 0, and the count is the whole text.
  const std::size_t behindQuotes = text.size() - (text.rfind(u'"') + 1);
  std::u16string expanded;
  // Values go straight into the result and are not searched again, so a marker inside a value
  // stays as it is.
  for (std::size_t at; (at = text.find(kMarker)) != text.npos && expanded.size() < longest;) {
    expanded += text.substr(0, at);
    // Takes the marker and one more character, the opening quote; the minimum matters when the
    // text ends with the marker.
    text.remove_prefix(std::min(at + kMarker.size() + 1, text.size()));
    // No closing quote is left, so only the marker goes. This also makes sure that the search
    // below finds one. In $PRP:"A" mm the count behind the quotes is 3, and A" mm has 5
    // characters, so A is looked up.
    if (text.size() <= behindQuotes) continue;
    const std::size_t end = text.find(u'"');
    const auto found = values.find(text.substr(0, end));
    // A name that is empty or unknown is replaced by nothing.
    if (end > 0 && found != values.end()) expanded += found->second;
    text.remove_prefix(end + 1);
  }
  return expanded += text;
}

// What notes and balloons begin with.
void ReadNoteHead(su_CArchive& in, Annotation& annotation, NoteBlock& note) {
  // Zero means that there is a leader.
  const bool hasLeader = in.Read<std::uint16_t>() == 0;
  const auto bend = in.Read<std::uint32_t>();
  in.Skip(32);
  in.Read(&note.code1);
  in.Read(&note.code2);
  // A bend above 1 leaves codeB alone, as does a note without a leader. The underline is tested
  // afterwards, so it wins over both shapes.
  if (hasLeader && bend <= 1) annotation.codeB = bend == 0 ? kStraightLeader : kBentLeader;
  if (hasLeader && note.code1 >= 10) annotation.codeB = kUnderline;
  const auto* hyperlink = in.ReadIf<suHyperlink_c>("suHyperlink_c");
  note.hyperlinkText = hyperlink ? hyperlink->text : u"";
}

void ReadNote(su_CArchive& in, Annotation& annotation, NoteBlock& note) {
  ReadNoteHead(in, annotation, note);
  const std::u16string shown = in.ReadCString();
  in.Pass("str*2");
  // The count of versions includes 2500 here. Older ones say with a number whether the map
  // follows, and the short circuit keeps that number from being read in the newer.
  const bool hasProperties = in.Version() >= 2500 || in.Read<std::uint32_t>() != 0;
  const auto* properties =
      hasProperties ? in.ReadIf<su_CMapStringToString>("su_CMapStringToString") : nullptr;
  // Texts with markers are expanded and replace what the data says. Others replace it only if they
  // are shorter and not empty, and a note without text gets none from here.
  if (properties && shown.find(u"$PRP:") != shown.npos) {
    note.text = Expand(shown, *properties);
  } else if (!shown.empty() && note.text && shown.size() < note.text->size()) {
    note.text = shown;
  }
}

void ReadDatumTag(su_CArchive& in, Annotation& annotation, DatumTagBlock& tag, bool isOnDimension) {
  in.Skip(50);
  const auto distance = in.Read<double>();
  tag.flag1 = in.Read<std::uint8_t>() == 1;
  tag.flag2 = in.Read<std::uint8_t>() == 1;
  const auto offset = in.Read<Vector>();
  // PlaceAtOffset turns the offset with this, so it has to be set first.
  annotation.transform = ReadTransform(in).Matrix();
  PlaceAtOffset(annotation, offset, distance);
  in.Read(&tag.word1);
  in.Read(&tag.word2);
  in.Pass("[>2800 placement [<=3100 u8] [>3100 u32]] [>=3800 u32]");
  if (in.Version() <= 3800) return;
  in.Skip(24);
  // The position is read in either case to keep the stream in step, but replaces the one computed
  // above only on a dimension.
  if (const auto position = in.Read<Vector>(); isOnDimension) annotation.position = position;
}

void ReadGtolLeaders(CDataParser& in, Annotation& annotation, GtolBlock& gtol) {
  in.Pass("[>13000 u32]");
  in.Read(&annotation.position);
  const bool hasLeader = in.Read<std::uint32_t>() != 0;
  const bool isBent = in.Read<std::uint32_t>() != 0;
  annotation.codeA = in.Read<std::uint8_t>();
  gtol.frameFlag = in.Read<std::uint8_t>() != 0;
  if (gtol.frameFlag) gtol.frameMode = 0;
  in.Pass("u32 {u32: skip48}");
  const bool isOfKind4 = in.Read<std::uint32_t>() != 0;
  // The first that applies wins: a leader marked both bent and of kind 4 gives 4.
  annotation.codeB = !hasLeader ? kNoLeader : isOfKind4 ? 4 : isBent ? kBentLeader : kStraightLeader;
  in.Pass("skip52 [>2500 skip6]");
}

void ReadGtol(su_CArchive& in, Annotation& annotation, GtolBlock& gtol) {
  ReadGtolLeaders(in, annotation, gtol);
  if (in.Version() > 2800) {
    // Looks at the first byte without taking it, as ReadPlacement still has to read it.
    const bool isTurned = in.Peek<std::uint8_t>() != 0;
    const Transform own = ReadPlacement(in).Matrix();
    const int from = isTurned ? 0 : 12;  // or the rotation stays
    std::copy(own.begin() + from, own.end(), annotation.transform.begin() + from);
    in.Skip(25);
  }
  in.Pass("[>2200 favourite]");
  if (in.Version() > 3400) in.Read(&gtol.displayValue);
  in.Pass("[>3800 skip20] [>4100 skip5] [>14000 skip8]");
  // Each of these may overrule the one before, so if all three are set the mode ends as 3; if none
  // is, the earlier one stays.
  if (in.Version() > 4400 && in.Read<std::uint32_t>() != 0) gtol.frameMode = 2;
  if (in.Version() > 10000 && in.Read<std::uint32_t>() != 0) gtol.frameMode = 1;
  if (in.Version() > 10000 && in.Read<std::uint32_t>() != 0) gtol.frameMode = 3;
}

void ReadSFLeader(CDataParser& in, Annotation& annotation) {
  const auto leader = in.Read<std::int16_t>();
  annotation.codeB = leader == 1 ? kStraightLeader : leader == 2 ? kBentLeader : kNoLeader;
  // The position is in the stream only if this number is not zero.
  if (in.Read<std::uint32_t>() != 0) in.Read(&annotation.position);
}

// The objects of a list that are of that type.
template <class T>
void ReadInto(su_CArchive& in, std::vector<const T*>& list) {
  in.Times(in.ReadCount(), [&] {
    // Missing objects and those of other types are read but not listed.
    if (const auto* one = dynamic_cast<const T*>(in.PassObject())) list.push_back(one);
  });
}

}  // namespace

void moDisplayX_c::Serialize(su_CArchive& in) {
  ReadContent(in);
  ReadPlace(in);
  NoteBlock unused;  // a note without data has no content, but its fields are there
  NoteBlock* note = std::get_if<NoteBlock>(&annotation.content);
  switch (Class().kind) {
    case moXData_c::Note:
      ReadNote(in, annotation, note ? *note : unused);
      break;
    case moXData_c::Balloon:
      ReadNoteHead(in, annotation, note ? *note : unused);
      ReadBalloon(in, note ? *note : unused);
      break;
    case moXData_c::Gtol:
      // The block is certain to be there: ReadContent accepts only data of the same kind, and
      // Empty supplies it otherwise.
      ReadGtol(in, annotation, std::get<GtolBlock>(annotation.content));
      break;
    case moXData_c::DatumTag:
      ReadDatumTag(in, annotation, std::get<DatumTagBlock>(annotation.content), dimension);
      break;
    case moXData_c::DatumTarget:
      // Drops the codeA that ReadPlace has just read, but only where there is data.
      if (hasData_) annotation.codeA = 0;
      ReadOffset(in, annotation);
      break;
    case moXData_c::SFSymbol:
      ReadSFLeader(in, annotation);
      break;
    case moXData_c::Weld:
      annotation.codeB = annotation.codeA == 3 ? kNoLeader : kBentLeader;
      ReadOffset(in, annotation);
  }
  in.Pass(Class().layout);
  // A record that ran out of data does not count, even if its component was found.
  if (in.Spent()) isAnnotation = false;
}

void moDisplayX_c::ReadContent(su_CArchive& in) {
  in.Pass("u16 obj<moDetailFolder_c> u16");
  const auto* component = in.ReadIf<moCompAnnotX_c>();
  isAnnotation = component != nullptr;
  const moXData_c* data = component ? component->data : nullptr;
  // Data of another kind is treated like missing data, since its content would not match what
  // Serialize expects.
  hasData_ = data && data->Class().kind == Class().kind;
  if (!hasData_) {
    annotation = moXData_c::Empty(Class().kind);
    return;
  }
  annotation = data->annotation;
  dimension = data->dimension;
}

void moDisplayX_c::ReadPlace(su_CArchive& in) {
  in.Pass("skip31 [>3800 u32]");
  in.Read(&annotation.ownerIndex);
  in.Pass("[>2500 ?obj(u16)] [>3400 u32] [>3800 u32]");
  in.Read(&annotation.codeA);
  in.Skip(4);
  const auto position = in.Read<Vector>();
  // Notes keep the position that came with their text. One without data has no NoteBlock yet, and
  // so takes the position read here.
  const bool isWhereItsTextIs = std::holds_alternative<NoteBlock>(annotation.content);
  if (!isWhereItsTextIs) annotation.position = position;
  in.Pass("?u32(arr) u32 [>2500 skip26]");
  if (in.Version() <= 2800) return;
  annotation.transform = ReadTransform(in).Matrix();
  annotation.views = ReadViewIndices(in);
  in.Pass("skip13 [>3100 u32]");
  if (in.Version() <= 3400) return;

  const su_CObject* anchor = in.PassObject();
  // The second object is read only behind a moSwiftDispAnchor_c, through the short circuit.
  if (IsOf(anchor, "moSwiftDispAnchor_c") && IsOf(in.PassObject(), "moDimPoint_c")) in.Pass("[=3800 f64]");
  if (IsOf(anchor, "moGtolPoint_c")) in.Skip(8);
  if (!anchor) in.Read(&annotation.size);
  in.Pass("?obj(skip10) u16");
  if (in.Version() <= 3800) return;
  const StoredLines lines = ReadLines(in);
  annotation.a = OwnLines(lines.leader);
  annotation.b = OwnLines(lines.frame);
}

void moDisplayX_c::ReadBalloon(su_CArchive& in, NoteBlock& note) {
  note.isBalloon = true;
  note.secondText = in.ReadCString();
  in.Pass("str*2 obj");
  stack_ = in.ReadObject<moStackedNoteData_c>();
  // Each balloon of the stack overwrites the owner, so StackOwner gives its final answer only
  // after all of them have been read.
  if (stack_ && stack_->master) stack_->master->owner = this;
}

const moDisplayX_c* moDisplayX_c::StackOwner() const {
  const moDisplayX_c* owner = stack_ && stack_->master ? stack_->master->owner : nullptr;
  return owner == this ? nullptr : owner;
}

// The other balloons stand inside their master, and refer to it while it is being read.
void moStackedNoteData_c::Serialize(su_CArchive& in) {
  master = dynamic_cast<moStackedNoteMasterData_c*>(in.PassObject());
}

void moDetailFolder_c::Serialize(su_CArchive& in) {
  in.Pass("feature featuretail");
  // All six lists end up in one vector, in the order of the stream.
  in.Times(5, [&] { ReadInto(in, annotations); });
  in.Pass("arr");
  ReadInto(in, annotations);
  if (in.Version() > 3400) ReadInto(in, dimensions);
  in.Pass(Class().layout);
}

void moDetailCabinet_c::Serialize(su_CArchive& in) {
  in.Pass("feature [>3400 u32] featuretail");
  in.Times(in.ReadCount(), [&] { in.PassObject(); });  // the folders, wherever they were written
  in.Skip(16);
  dimensionsLeft = in.ReadCount();
  ReadDimensions(in);
  in.Stop();
}

void moDetailCabinet_c::ReadDimensions(su_CArchive& in) {
  for (; dimensionsLeft > 0 && in; --dimensionsLeft) {
    // Noted before reading, so that after a failure it tells where the failed one began. That one
    // is counted as done: if the third of five fails, dimensionsLeft is 2 and the next call starts
    // with the fourth.
    lastDimension = in.Position();
    if (const auto* one = dynamic_cast<const DisplayDim_c*>(in.PassObject())) dimensions.push_back(one);
  }
}

void moFavorite_c::Serialize(su_CArchive& in) {
  style = ReadStyleBlock(in);
  in.Pass(Class().layout);
}
