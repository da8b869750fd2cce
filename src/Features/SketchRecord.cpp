/*
 * Moves the archive over a whole sketch record and stores just two lists of objects in the sketch,
 * its radial dimensions and its other dimensions. Serialize makes a SketchPass and runs it once,
 * part by part in stored order. Parts of regular shape are layout texts; points, lines, texts and
 * splines have methods, because values read on the way decide how many bytes follow. Points also
 * set isInSpace_, which later sets the widths within splines. A wrong width anywhere shifts all
 * that is read after it.
 */
#include "Features/SketchRecord.h"

#include <algorithm>

namespace {

// Planes, cylinders and surfaces of sketches in space.
constexpr Layout kOtherEntities = R"(
    {u32: entityhead obj<sgExtEnt_c> u16 entityend skip64
      [>4400 skip81 ?u8(str)] [>4700 f64 ?u8(skip24)]}
    {u32: entityhead obj<sgExtEnt_c> u16 entityend skip40 [>4400 skip24]}
    [>=3100 u32] a:u32 {a: entityhead obj<sgExtEnt_c> u16 entityend f64}
    [>=3100 ?u32(entityhead obj<sgExtEnt_c> u16 entityend f64)]
    [<3100 ?a(entityhead obj<sgExtEnt_c> u16 entityend f64)])";

// A named count serves several lists in a row: after a:u16, each {a: ...} runs a times without a
// count of its own. The last group ends at version 4400, and above that Run reads a separate list
// with kBends, so a record has one or the other.
constexpr Layout kRelations = R"(
    {u16: relation obj}
    {u16: relation obj*2 u32 obj<suObArray> [>=2800 u16] [>=3400 skip24] [>3400 skip6] [>3800 u16]}
    {u16: relation obj*3 [>3400 skip6]}
    {u16: relation skip28 {u32: u16}}
    {u16: skip44 [>4400 skip6] obj*2 u16 [>3100 u32 obj*2] [>4400 obj] [>7000 skip8] [>10000 u16]}
    {u16: relation obj*2 skip18 [>=2800 u16] [>3100 skip24] [>3400 skip6] [>3800 u16] [>7000 skip8]}
    {u16: skip40 [>4400 skip6] obj*2 u16 obj u32 obj u16 [>3100 u32] [>4400 obj]}
    {u16: relation obj*2 skip18 [>=2800 u16] [>3100 skip24] [>3400 skip6] [>3800 u16] [>7000 skip8]}
    obj<suObList> [>8000 u32]
    {u16: a:u16  // offsets from edges of the model
      {a: obj<moSketchExtRef_w> [<=12000 u16] [>12000 obj] [>3400 u16] [>7000 u32]}
      {a: u32} {a: [>7000 ?u16(obj)] [<=7000 u16 obj]}
      skip14 obj skip64}
    {u16: a:u32 ?a({a: u32} skip64 [>2200 u16]) [>2500 ?obj<sgPGMProfileData_c>(skip10)] [>8000 skip8]}
    [>=2500 {u16: a:u32 {a: obj} skip16 {a: u16} skip30}]
    [<=4400 {u16: {u16: u16} [>3400 u32] u32 a:u32 obj*4 [>3400 u16] obj<bentRefArr>*2 {a: obj} skip12
      b:u32 {b: u32}
      {b: skip34 obj<moLoopRef_c> obj<moEdgeRef_c> skip16 obj<moLoopRef_c> obj<moEdgeRef_c> skip42}
      [>2500 u8] transform}])";

// An entry of the list that follows the relations above version 4400.
constexpr Layout kBends = R"(
    u32 a:u32 u32 obj*6 {a: obj} skip12
    b:u32 {b: u32}
    {b: skip34 {3: obj<moLoopRef_c> obj<moEdgeRef_c>*2 skip14} obj<moLoopRef_c> obj<moEdgeRef_c>*2}
    ?u8(transform) [>11000 skip30])";

// The counts a and b are read in the group for 3100 and later, so the table that uses them has to
// stay nested in it. With a = 2 and b = 3 that table is six u32, behind the c values, and it is
// left out when c is 0.
constexpr Layout kEnd = R"(
    skip52 [>=3100 u32] [>3400 u32] [<=2500 u16] skip10 [>5000 u32] [>6000 u16]
    str u32 [>3800 u16] u32 [>=2500 skip40]
    [>=2800 {u32: obj} [<3100 skip12]]
    [>3400 skip8] [>7000 skip16] [>9000 obj] [>12000 u16]  // its regions
    [>=3100 a:u32 {a: u32 obj<sgBlock>} {u32: skip12} b:u32 {b: obj obj<sgEntHandleData_c>}
      [>=3400 c:u32 ?c({c: u32} {a: {b: u32}})]]
    [>3800 u32 {u32: u32 obj<sgSlot_c>}] [>4400 u32])";

// Holds the state of one pass over one sketch. Make a new one for each sketch, since isInSpace_ is
// not reset by Run.
class SketchPass {
 public:
  explicit SketchPass(su_CArchive& in) : in_(in) {}

  void Run(sgSketch& sketch) {
    // Points have to come before splines, which rely on the isInSpace_ that they leave behind.
    Each([&] { PassPoint(); });
    Each([&] { PassLine(); });
    Each([&] { PassText(); });
    in_.Pass(R"(
        u32 {u32: u16 entity u16 ?u16=-1(u32) skip34}                    // arcs
        {u32: u16 entity skip30}                                         // ellipses
        {u32: u16 entity skip24 [>=3100 skip16 [>7000 f64] u16]}         // parabolas and other conics)");
    // The two spline formats share little, so the version picks a whole method and not single
    // fields.
    Each([&] { in_.Version() > 4400 ? PassSpline() : PassOldSpline(); });
    in_.Pass(kOtherEntities);
    sketch.radialDimensions = in_.ReadObjects();
    sketch.dimensions = in_.ReadObjects();
    in_.Pass("arr*2");
    in_.Pass(kRelations);
    if (in_.Version() > 4400) {
      // This count has 16 bits, unlike the 32 that Each reads.
      in_.Times(I16(), [&] {
        // An entry that begins with 1 ends there; others have a body.
        if (I16() != 1) in_.Pass(kBends);
      });
    }
    in_.Pass(kEnd);
  }

 private:
  std::int16_t I16() { return in_.Read<std::int16_t>(); }
  std::int32_t I32() { return in_.Read<std::int32_t>(); }
  // Negative counts skip nothing, so -1 can't move the archive backwards. The product is taken in
  // 64 bits, where a 32-bit count times these small sizes can't overflow.
  void Skip(std::int64_t count, int size) { in_.Skip(std::max<std::int64_t>(count, 0) * size); }
  template <class Pass>
  void Each(Pass pass) {
    // The count is read once, before the first pass begins.
    in_.Times(I32(), pass);
  }
  static bool IsAmong(int value, std::initializer_list<int> values) {
    return std::ranges::count(values, value) != 0;
  }

  // Its type tells how many coordinates it has, and so whether the sketch lies in space.
  void PassPoint() {
    in_.Pass("u16 entity");
    // The block bit is cleared before the comparison: 0x42 is treated as type 2.
    const int type = I16() & ~kInBlock;
    // Three doubles here, two in the branch below. A type in neither list skips no coordinates and
    // leaves isInSpace_ as the point before it set it.
    if (IsAmong(type, {2, 6, 10, 14})) {
      isInSpace_ = true;
      in_.Skip(24);
    } else if (IsAmong(type, {18, 22, 26, 30, 31}) ||
               (in_.Version() > 7000 && IsAmong(type, {16, 19, 28, 29})) ||
               (in_.Version() > 9000 && IsAmong(type, {20, 24}))) {
      isInSpace_ = false;
      in_.Skip(16);
    }
    in_.Pass("u32 obj*2 skip42");
    if (isInSpace_) in_.Skip(16);
  }

  void PassLine() {
    in_.Pass("u16 entityhead obj<sgExtEnt_c> u16");
    // The form stands in the middle of the record but decides about 24 bytes at its very end.
    const int form = I16();
    in_.Pass("skip6 entityend u16 ?u16=-1(u32) skip12 [>3400 u16]");
    if (IsAmong(form, {0x200, 0x210, 0x250})) in_.Skip(24);
  }

  // One that lies at the origin follows curves.
  void PassText() {
    in_.Pass("entityhead obj<sgExtEnt_c> skip10 [>=2800 u8] [>3400 skip8] skip16 obj<moDimText_c> str");
    const auto offset = in_.Read<std::array<double, 3>>();
    in_.Pass("u32 obj<utCharFormat_c> skip36");
    // Reads as many 32-bit numbers as it is told and returns their sum, which is the length of the
    // next list.
    const auto sum = [&](std::int64_t count) {
      std::int64_t total = 0;
      in_.Times(count, [&] { total += I32(); });
      return total;
    };
    // Three levels of counts. If the first number is 2 and the next two are 3 and 1, there are 4
    // outlines: 16 bytes are skipped, then four more counts are read and summed, and 24 bytes go
    // by for each unit of that sum.
    const std::int64_t outlines = sum(I32());
    Skip(outlines, 4);
    Skip(sum(outlines), 24);
    in_.Pass("skip8 a:u32 ?a({a: skip52} skip8) skip16");
    // Needed only at the end, and there only up to version 3100.
    const std::int32_t size = I32();
    in_.Pass("[>2200 skip6] [>3400 skip20]");
    // Compares exactly: a single coordinate other than zero means that the record ends here.
    if (offset != std::array<double, 3>{}) return;
    in_.Pass("obj<suObArray> u16 [>3400 skip6] [>3100 {u32: u8}]");
    if (in_.Version() <= 3100) Skip(size, 1);
  }

  // The points that a spline goes through, behind their parameters.
  void PassFit(std::int64_t points, std::int64_t more) {
    // In space there is one double fewer here but eight bytes more for each point. With 4 points
    // and more = 2 that is 40 + 120 bytes in space and 48 + 88 in a plane.
    Skip(more - isInSpace_ + points, 8);
    Skip(points, isInSpace_ ? 30 : 22);
  }

  // The control points that belong to a list of them.
  void PassControlPoints() {
    // Each of these is read in full before the next, so the order of the names is the order in the
    // record.
    const std::int64_t a = I16(), order = I16(), points = I16(), isPeriodic = I16();
    Skip(points, 24);
    // With order 4 and 7 points, 11 doubles follow, or 8 if it is periodic.
    Skip(isPeriodic != 0 ? points + 1 : order + points, 8);
    if (a == order) Skip(points, 8);  // weights
  }

  void PassOldSpline() {
    const int form = I16();
    in_.Pass("entity skip20 [>3800 u16]");
    const su_CObject* list = in_.ReadObject();
    const bool isRational = I16() != 0;
    in_.Skip(30);
    // The sense is inverted: zero says that control points follow.
    const bool hasControlPoints = I32() == 0;
    in_.Skip(48);
    if (in_.Version() > 2200) {
      in_.Pass("u16 {u32: f64}");
      const std::int32_t controlPoints = I32();
      Skip(controlPoints, 24);
      in_.Skip(controlPoints == 0 ? 8 : 4);
      if (controlPoints != 0) {
        const std::int32_t points = I32();
        PassFit(points, I32());
        if (isInSpace_) in_.Pass("[>2500 u32]");
      }
    }
    in_.Pass("[<2500 {u32: f64}] [>=2500 u32]");
    // The read has to stay on the left of the test, or a rational spline would leave these four
    // bytes unread.
    if (I32() != 0 || isRational) in_.Pass("[>2500 u32]");
    in_.Pass("[>3400 u32]");
    // The class of the list object read earlier decides whether this block exists; there may be no
    // object at all.
    if (list && list->Is("cptsSplineList_c")) {
      if (hasControlPoints) PassControlPoints();
      in_.Pass("{u16: f64}");
    }
    in_.Pass("[>2800 skip14]");
    form == 40 ? in_.Pass("[>2500 u16 [>3100 u8] [>3800 u32] {u32: u8} skip14]")
               : in_.Pass("[>3100 ?u16(u8 {u32: u8})] [>3800 u32]");
  }

  void PassSpline() {
    const int form = I16();
    in_.Pass("entity u16 ?u16=-1(u32) skip18");
    const su_CObject* list = in_.ReadObject();
    in_.Pass("skip86 {u32: f64}");  // the knots
    if (const std::int32_t controlPoints = I32(); controlPoints != 0) {
      Skip(controlPoints, 24);
      PassSplineFit();
    } else {
      PassSplineWithoutControlPoints(form, list ? list->Class().name : "");
    }
    in_.Pass("{u16: f64} skip12");
    PassSplineEnd(form);
  }

  void PassSplineFit() {
    in_.Skip(4);
    const std::int32_t points = I32(), more = I32();
    // Here -1 is a mark and not a count: another body follows, with a count of its own.
    if (points == -1) return in_.Pass("u32 a:u32 skip20 {a: f64} skip8");
    PassFit(points, more);
    in_.Skip(12);
    // No flag read here announces the equations, so the bytes ahead are tested for the marker of a
    // text.
    if (in_.StartsWith(kTextMarker)) in_.Pass("str*6 skip128");  // the equations that it follows
    in_.Skip(4);
  }

  // The cases are tried in order, and each early return takes the rest of this part with it. For
  // form 8 a list of another class means 20 bytes; modifSplineList_c with no points comes to the
  // same 20, as 4 + 8 + 8.
  void PassSplineWithoutControlPoints(int form, std::string_view list) {
    if (IsAmong(form, {0, 1, 4, 16}) && list == "cptsSplineList_c") {
      in_.Skip(20);
      return PassControlPoints();
    }
    if (form == 8 && list != "modifSplineList_c") return in_.Skip(20);
    in_.Skip(4);
    const std::int32_t points = I32(), more = I32();
    if (form == 8 && points == 0) return in_.Skip(8);
    if (points == -1) {
      in_.Pass("u32 a:u32 ?a(skip20 {a: f64} u32)");
    } else {
      PassFit(points, more);
      in_.Skip(4);
    }
    in_.Skip(form == 8 ? 12 : 2);
  }

  // Moves over the tail, whose length depends on the form alone for most of the forms listed.
  // Forms that aren't named share one layout, and what stands below that test is for 264 only.
  void PassSplineEnd(int form) {
    if (form == 8) return in_.Skip(6);
    if (form == 16) return in_.Skip(8);
    if (form == 32) return in_.Skip(15);
    if (form == 40) return in_.Pass("skip7 {u32: u8} skip14");
    if (IsAmong(form, {128, 640, 1152, 2176})) return in_.Skip(10);
    if (form != 264) return in_.Pass("u16 ?u16(skip6 {u32: u8}) u32");
    in_.Pass("skip14 obj skip6 {u32: u8} {u32: f64} skip12 {u32: f64} skip8 {u32: skip24}");
    const std::int32_t points = I32(), more = I32();
    if (points == -1) {
      in_.Skip(4);
      // Read into a variable first, because C++ doesn't fix which operand of a sum is evaluated
      // first.
      const std::int64_t first = I32();
      Skip(first + I32() - isInSpace_, 8);
      in_.Skip(4);
    } else {
      PassFit(points, more);
    }
    in_.Pass("skip10 {u32: u8} skip12 {u32: u32 obj}");
  }

  static constexpr int kInBlock = 0x40;  // in the type of a point

  su_CArchive& in_;
  // Tells whether the last point of a known type had three coordinates; stays false in a sketch
  // without such points.
  bool isInSpace_ = false;
};

}  // namespace

void sgSketch::Serialize(su_CArchive& in) { SketchPass(in).Run(*this); }
