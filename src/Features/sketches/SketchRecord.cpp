/*
 * Reads a sketch record from front to back, keeps its two lists of dimensions and consumes the
 * rest so that the archive ends up behind the record. Serialize takes the stretches in stored
 * order: entities, dimensions, relations, offsets, bends and the end. EntityPass gives the shared
 * entity reader the archive's own way of taking objects, and the entity lists that come back are
 * dropped. A wrong width or version bound in one stretch misplaces whatever is read after it.
 */
#include "Features/sketches/SketchRecord.h"

#include "Features/sketches/SketchEntities.h"
#include "archive/LayoutText.h"

namespace {

// Planes, cylinders and surfaces of sketches in space.
constexpr Layout kOtherEntities = R"(
    {u32: entityhead obj<sgExtEnt_c> u16 entityend skip64
      [>4400 skip81 ?u8(str)] [>4700 f64 ?u8(skip24)]}
    {u32: entityhead obj<sgExtEnt_c> u16 entityend skip40 [>4400 skip24]}
    u32 a:u32 {a: entityhead obj<sgExtEnt_c> u16 entityend f64}
    [>=3100 ?u32(entityhead obj<sgExtEnt_c> u16 entityend f64)]
    [<3100 ?a(entityhead obj<sgExtEnt_c> u16 entityend f64)])";

constexpr Layout kRelations = R"(
    {u16: relation obj}
    {u16: relation obj*2 u32 obj<suObArray> [>=2800 u16] [>=3400 skip24] [>3400 skip6] [>3800 u16]}
    {u16: relation obj*3 [>3400 skip6]}
    {u16: relation skip28 {u32: u16}}
    {u16: skip44 [>4100 u32] [>4400 u16] obj*2 u16 [>3100 u32 obj*2] [>4100 obj] [>7000 skip8] [>10000 u16]}
    {u16: relation obj*2 skip18 [>=2800 u16] [>3100 skip24] [>3400 skip6] [>3800 u16] [>4700 skip8]}
    {u16: skip40 [>4100 u32] [>4400 u16] obj*2 u16 obj u32 obj u16 [>3100 u32] [>4100 obj]}
    {u16: relation obj*2 skip18 [>=2800 u16] [>3100 skip24] [>3400 skip6] [>3800 u16] [>4700 skip8]}
    obj<suObList> [>8000 u32])";

void PassOffsetSource(su_CArchive& in) {
  // An object of another class has nothing behind it here. The last part changes from a word to an
  // object between versions 12000 and 12001.
  if (IsOf(in.PassObject(), "moSketchExtRef_w"))
    in.Pass("[>3400 u16] [>3800 u32] [<=12000 u16] [>12000 obj]");
}

// Curves at a distance from edges of the model, and the edge or face that was picked for them.
void PassOffset(su_CArchive& in) {
  // One count governs three runs stored one behind the other, not entry by entry: a count of 2
  // gives two sources, then 8 bytes, then two picks. The loops therefore cannot be merged.
  const auto count = in.Read<std::int16_t>();
  in.Times(count, [&] { PassOffsetSource(in); });
  in.Times(count, [&] { in.Skip(4); });
  in.Times(count, [&] { in.Pass("[>7000 ?u16(obj)] [<=7000 u16 obj]"); });
  in.Skip(14);
  PassOffsetSource(in);
  in.Skip(64);
}

constexpr Layout kBehindOffsets = R"(
    {u16: a:u32 ?a({a: u32} skip64 [>2200 u16]) [>2500 ?obj<sgPGMProfileData_c>(skip10)] [>8000 skip8]}
    [>=2500 {u16: a:u32 {a: obj} skip16 {a: u16} skip30}]
    [<=4400 {u16: {u16: u16} [>3400 u32] u32 a:u32 obj*4 [>3400 u16] obj<bentRefArr>*2 {a: obj} skip12
      b:u32 {b: u32}
      {b: skip34 obj<moLoopRef_c> obj<moEdgeRef_c> skip16 obj<moLoopRef_c> obj<moEdgeRef_c> skip42}
      [>2500 u8] transform}])";

// An entry of the list that follows the relations above version 4400.
constexpr Layout kBends = R"(
    u32 a:u32 u32 obj*4 obj<bentRefArr>*2 {a: obj} skip12
    b:u32 {b: u32}
    {b: skip34 {3: obj<moLoopRef_c> obj<moEdgeRef_c>*2 skip14} obj<moLoopRef_c> obj<moEdgeRef_c>*2}
    ?u8(transform) [>11000 skip30])";

// The counts a and b are used again in the table behind c, which has a rows of b words: 2 and 3
// give six words, or 24 bytes. With c at 0 both its list and the table are absent.
constexpr Layout kEnd = R"(
    skip52 [>=3100 u32] [>3400 u32] [<=2500 u16] skip10 [>5000 u32] [>6000 u16]
    str u32 [>3800 u16] u32 [>=2500 skip40]
    [>=2800 {u32: obj} [<3100 skip12]]
    [>3400 skip8] [>7000 skip16] [>9000 obj] [>12000 u16]  // its regions
    [>=3100 a:u32 {a: u32 obj<sgBlock>} {u32: skip12} b:u32 {b: obj obj<sgEntHandleData_c>}
      [>=3400 c:u32 ?c({c: u32} {a: {b: u32}})]]
    [>3800 u32 {u32: u32 obj<sgSlot_c>}] [>4400 u32])";

// In step, every object is read by its class.
class EntityPass final : public EntityReader {
 public:
  explicit EntityPass(su_CArchive& in) : EntityReader(in, in), archive_(in) {}

 private:
  void PassExtension() override { archive_.Pass("obj<sgExtEnt_c>"); }
  SketchHandle ReadHandle() override {
    // The object must be taken from the archive although the handle returned, with number -1,
    // names no entity.
    archive_.Pass("obj");
    return {};
  }
  SplineList ReadSplineList(SplineRecord&) override {
    const su_CObject* list = archive_.ReadObject();
    // A null object means no list, and a class other than cptsSplineList_c counts as fit points.
    return !list ? SplineList::None : list->Is("cptsSplineList_c") ? SplineList::Control : SplineList::Fit;
  }
  std::optional<TextFormatBlock> ReadFont() override {
    archive_.Pass("obj<utCharFormat_c>");
    return std::nullopt;
  }

  su_CArchive& archive_;
};

}  // namespace

// Null objects are appended too: leaving one out would shift the places by which handles count.
void sgSketch::ReadDimensions(su_CArchive& in) {
  in.Pass(kOtherEntities);
  // The sketch may stand inside one of its own dimensions.
  for (auto* list : {&radialDimensions, &dimensions})
    in.Times(in.ReadCount(), [&] { list->push_back(in.PassObject()); });
}

void sgSketch::Serialize(su_CArchive& in) {
  EntityPass(in).Read();
  ReadDimensions(in);
  in.Pass("arr*2");
  in.Pass(kRelations);
  in.Times(in.Read<std::int16_t>(), [&] { PassOffset(in); });
  in.Pass(kBehindOffsets);
  // Up to version 4400 the bends are part of kBehindOffsets, so just one of the two forms takes
  // them. An entry that opens with 1 has nothing more.
  if (in.Version() > 4400) {
    in.Times(in.Read<std::int16_t>(), [&] {
      if (in.Read<std::int16_t>() != 1) in.Pass(kBends);
    });
  }
  in.Pass(kEnd);
}

void PassSketchTail(su_CArchive& in) {
  // The two outer version conditions exclude each other, and both forms rejoin at skip6. With b at
  // 9999 its entries and the word behind them are read, with 10000 neither is.
  in.Pass(R"(
      [>4400 u32 {u32: obj<moSketchChain_c>} u32
        !u8({u32: u8}) {u32: skip8}                // the face that it lies on, as a packed body
        a:u16 {a: obj} ?a(skip12 {u32: u32})       // edges of the model
        b:u32 ?b<10000({b: skip5 {u32: u8}} u32)
        {u16: obj<moOneContour_c> {u16: u32}}]
      [<=4400 a:u32 [>2800 ?a({u32: obj<moSketchChain_c>}) !a(arr u16)] [<=2800 arr u16]
        [>2200 u32 b:u8 !b({u32: u8}) u32 [>3100 {u16: obj} ?u32(skip8 {u32: u32}) !b(u32)]] skip6]
      obj obj<moCompRefPlane_c> transform ?u16(transform) u16 obj skip14)");
}
