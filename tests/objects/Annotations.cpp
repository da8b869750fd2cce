/*
 * Writes annotation records into an archive, reads them back with the document's defaults, and
 * questions the resulting objects through the public interfaces. AnnotationWriter supplies the
 * bytes, ReadToleranceScheme turns them into values, and each value is wrapped in a CSWAnnotation.
 * Defaults have to be set before reading, because both steps use them. Some checks look at the
 * values directly, others ask the objects that stand on them.
 */
#include <gmock/gmock.h>

#include "api/Dimensions.h"
#include "api/GeometricTolerances.h"
#include "archive/LayoutText.h"
#include "config/annotations/ModelAnnotations.h"
#include "config/annotations/ToleranceScheme.h"
#include "kit/TestKernel.h"
#include "kit/ask/Answer.h"
#include "kit/writers/features/AnnotationWriter.h"
#include "objects/annotations/Annotation.h"
#include "objects/topology/Matching.h"

using testing::DoubleNear;
using testing::ElementsAre;
using testing::Pointwise;

namespace {

// Is its own BodyFinder, so it can stand in for the document that owns the annotations: a part
// without bodies.
class Annotations : public testing::Test, public BodyFinder {
 protected:
  // Reads what was written, and gives the first annotation.
  IAnnotation* Read(const AnnotationWriter& out) {
    su_CArchive in(out.Parser());
    // The objects look into the values, so they go first, and the values must not be added to or
    // removed while objects exist.
    objects.clear();
    values.clear();
    EXPECT_EQ(ReadToleranceScheme(in, defaults, values), READER_RES_OK);
    // Catches a reader that took more or less than was written even though its result was OK.
    EXPECT_EQ(in.OutOfStep(), "");
    for (const Annotation& value : values)
      objects.emplace_back(AnnotationOwner{lock, defaults.version, *this}, value);
    // Throws if nothing was read, which fails the test instead of handing out a bad pointer. The
    // pointer holds until the next Read.
    return &objects.at(0);
  }
  template <class Write>
  IAnnotation* ReadOne(Write write, bool isDimension = false) {
    AnnotationWriter out;
    const AnnotationWriter::Write one = [&] { write(out); };
    // Dimensions go into the second list of the folder, other annotations into the first.
    return Read((isDimension ? out.Folder({}, {one}) : out.Folder({one})).End());
  }
  // Needs a dimension as the first value read, and throws if there is none or it is of another
  // kind.
  const DisplayDimBlock& Shown() const { return std::get<DisplayDimBlock>(values.at(0).content); }

  bool IsAssembly() const override { return false; }
  // With no bodies to search, a lookup of an attached entity ends without a match.
  std::vector<CBody*> BodiesAt(const std::u16string&) override { return {}; }

  AnnotationDefaults defaults{.version = 16000, .style = {}, .units = {}};
  std::recursive_mutex lock;
  std::vector<Annotation> values;
  // A deque does not move its elements as it grows, so pointers to earlier annotations stay good
  // while later ones are added.
  std::deque<CSWAnnotation> objects;
};

void DistanceEnd(AnnotationWriter& out) { out.Zeros(54); }

}  // namespace

TEST_F(Annotations, NotesShowTheirPiecesAndProperties) {
  // An empty text gives way to the other; of two texts the shorter one wins, in either order.
  // Signs become keywords or plain fractions, and a leading line break is dropped. Property names
  // are matched without regard to case, so "a" and "A" both give "one", and a reference whose
  // quote is not closed leaves its bare name, "x a".
  const struct {
    std::u16string_view stored, shown, expected;
  } kCases[] = {
      {u"\rØ3?\r½", u"", u"<MOD-DIAM>3\r1/2"},  // '?' names a character that is not there
      {u"No. $", u"", u"No. A-17"},             // linked to a custom property
      {u"long", u"so", u"so"},
      {u"so", u"longer", u"so"},
      {u"", u"x $PRP:\"a\" $PRP:\"A\"$PRP:\"a\".", u"x one one."},
      {u"", u"x $PRP:\"a", u"x a"},
      {u"", u"$PRP:", u""},
  };
  for (const auto& [stored, shown, expected] : kCases) {
    auto* note = Specific<INote>(ReadOne([&](auto& out) { out.Note(stored, shown); }));
    EXPECT_EQ(Answer(note, &INote::GetText), expected);
    EXPECT_FALSE(Answer(note, &INote::IsBalloon));
    EXPECT_THAT(values[0].position, ElementsAre(1, 2, 3));
  }
}

TEST_F(Annotations, StackedBalloonsBelongToTheOneThatEndsLast) {
  AnnotationWriter out;
  // Filled in while the stack is being written, which is why the later references capture it
  // instead of taking a copy.
  std::uint32_t inner = 0;
  const auto stack = [&] {
    const std::uint32_t master =
        out.Object("moStackedNoteData_c").Object("moStackedNoteMasterData_c").LastObject();
    // Objects are numbered as they are written, so the balloon that comes right after the master
    // gets the next number.
    inner = master + 1;
    out.U16(1);
    out.Balloon(6, [&] { out.Object("moStackedNoteData_c").Reference(master); });
    out.Zeros(8);
  };
  const auto again = [&] { out.Reference(inner); };
  // Four entries give three annotations, because both references name the same inner balloon, and
  // that counts once.
  Read(
      out.Folder({[&] { out.Balloon(5, stack); }, again, again, [&] { out.Balloon(7, [&] { out.Null(); }); }})
          .End());
  ASSERT_EQ(objects.size(), 3);
  std::uint32_t number = 0;
  for (const int owner : {0, 2}) {
    EXPECT_TRUE(Answer(Specific<INote>(&objects[owner]), &INote::IsBalloonSelfOwned));
    EXPECT_EQ(Specific<INote>(&objects[owner])->GetBalloonItemNumber(&number), READER_RES_NOT_AVAILABLE);
  }
  // The inner balloon answers with 5, the number of the balloon written around it, and not with
  // its own 6.
  EXPECT_EQ(Answer(Specific<INote>(&objects[1]), &INote::GetBalloonItemNumber), 5);
}

TEST_F(Annotations, DatumTargetsTellShapeModeAndLeaderInTheirFlags) {
  // Columns are flags, shape, mode and leader. One flag can matter to several answers: 17 and 19
  // differ by the bit 2, which changes the mode from 2 to 1 and the leader from 0 to 3.
  for (const auto [flags, shape, mode, leader] :
       {std::array{0u, 1u, 0u, 1u}, {8, 3, 0, 1}, {17, 1, 2, 0}, {19, 1, 1, 3}}) {
    IAnnotation* annotation = ReadOne([&](auto& out) { out.DatumTarget(flags); });
    auto* target = Specific<IDatumTargetSym>(annotation);
    EXPECT_EQ(Answer(target, &IDatumTargetSym::GetShape), shape);
    // Two yes-or-no questions tell three modes apart: 0 answers no and yes, 1 yes and yes, 2 no
    // and no.
    EXPECT_EQ(Answer(target, &IDatumTargetSym::IsMode1), mode == 1);
    EXPECT_EQ(Answer(target, &IDatumTargetSym::IsModeNot2), mode != 2);
    EXPECT_EQ(Answer(annotation, &IAnnotation::GetCodeB), leader);
    EXPECT_EQ(Answer(target, &IDatumTargetSym::GetDatumText, 0), u"A1");
    EXPECT_EQ(Answer(target, &IDatumTargetSym::GetSizeText, 1), u"(none)");
    EXPECT_THAT(values[0].position, ElementsAre(10, 22, 30));
  }
}

TEST_F(Annotations, FinishSymbolsOfTheHigherKindsHaveTwo) {
  // Columns are the stored kind, the flags and the two words. A stored 5 keeps 5 as its second
  // word and gets 8 or 9 as its first, depending on the flag; 2 and 7 stay as they are, with -1
  // for the second.
  for (const auto [stored, flags, first, second] :
       {std::array{2, 1, 2, -1}, {7, 0, 7, -1}, {5, 0, 8, 5}, {5, 1, 9, 5}}) {
    auto* symbol = Specific<ISFSymbol>(ReadOne([&](auto& out) { out.FinishSymbol(stored, flags); }));
    EXPECT_EQ(Answer(symbol, &ISFSymbol::GetWord1), first);
    EXPECT_EQ(Answer(symbol, &ISFSymbol::GetWord2), second);
    EXPECT_EQ(Answer(symbol, &ISFSymbol::GetText, 9), u"3.2");
    EXPECT_THAT(values[0].position, ElementsAre(4, 5, 6));
  }
}

TEST_F(Annotations, TakeFromTheDocumentWhatTheyLeaveOpen) {
  const auto note = [](auto& out) { out.Note(u"x"); };
  double number = 0;
  std::uint32_t word = 0;
  // With no style in the defaults the format object still exists, but it has no size to give.
  EXPECT_EQ(Answer(ReadOne(note), &IAnnotation::GetTextFormat)->GetSize1(&number), READER_RES_FAILED);

  // The note itself stays the same; size, line and typeface now come from here. The second line
  // set is left empty on purpose, for the question about style B below.
  defaults.style.emplace().note = {
      0.5, LineSet{4, LineSet::kCustomWeight, 1.5}, {}, TextFormatBlock{u"Gothic"}};
  IAnnotation* annotation = ReadOne(note);
  EXPECT_EQ(Answer(Answer(annotation, &IAnnotation::GetTextFormat), &ITextFormat::GetFaceName), u"Gothic");
  EXPECT_EQ(Answer(annotation, &IAnnotation::GetSizeValue), 0.5);
  EXPECT_EQ(Answer(annotation, &IAnnotation::GetStyleA), 4);
  EXPECT_EQ(Answer(annotation, &IAnnotation::GetCustomWeightA), 1.5);
  EXPECT_EQ(annotation->GetStyleB(&word), READER_RES_NOT_AVAILABLE);
  EXPECT_THAT(values[0].views, ElementsAre(199));

  // The defaults still hold the style, but for this version it is not offered. The note has to be
  // read again, since the version is handed over while reading.
  defaults.version = 3800;
  EXPECT_EQ(ReadOne(note)->GetStyleA(&word), READER_RES_NOT_AVAILABLE);
}

TEST_F(Annotations, OnlyFacesEdgesAndVerticesCanBeAskedFor) {
  IAnnotation* annotation = ReadOne([](auto& out) { out.Note(u"x"); });
  ApiEntityReference entity{};
  TestKernel kernel;
  EXPECT_EQ(annotation->GetAttachedEntity(1, &entity), READER_RES_BAD_INDEX);
  // Each kind is refused for a different reason. A vertex may be asked for, but it fails because
  // this fixture has no bodies to find it in.
  for (const auto& [kind, result] : {std::pair{EntityKind::None, READER_RES_NOT_AVAILABLE},
                                     {EntityKind::Sketch, READER_RES_NOT_IN_VERSION},
                                     {EntityKind::Vertex, READER_RES_FAILED}}) {
    // Changing the value is enough: the annotation looks at it anew with each question, so no
    // second read is needed.
    values[0].attachments[0].kind = kind;
    EXPECT_EQ(annotation->GetAttachedEntity(0, &entity), result);
    // A refusal leaves this mark in the identifier, although the structure began with zeros.
    EXPECT_EQ(entity.entityId, 0xFFFFFFFF);
  }
}

TEST_F(Annotations, FramesOfTheSecondFormHandOutTheirItemsByKey) {
  // The keys are given out of order and with gaps. In the answers key k appears as the value 10 +
  // k, so 8 gives 18, while a key left out, such as 0 or 7, gives 0 instead of shifting its
  // neighbours.
  IAnnotation* annotation = ReadOne([](auto& out) { out.SecondFormGtol({2, 1, 3, 4, 6, 8}); });
  ASSERT_EQ(Answer(annotation, &IAnnotation::GetType), 7);
  IGtolFrame* frame = Answer(Specific<IGtol2>(annotation), &IGtol2::GetFrame, 0);
  EXPECT_EQ(Answer(frame, &IGtolFrame::GetText), u"<GTOL-POSI>");

  const auto items = Answer(frame, &IGtolFrame::GetToleranceItems);
  ASSERT_EQ(items.count, 3);  // although the key 0 is missing
  EXPECT_THAT(Take(3, items.values), ElementsAre(0, 11, 12));
  EXPECT_THAT(Take(3, items.words), ElementsAre(20, 21, 22));
  EXPECT_THAT(Take(3, items.codes), ElementsAre(0, 2, 4));
  EXPECT_EQ(TakeJoined(3, items.texts), u"(none)|1|2");

  const auto modifiers = Answer(frame, &IGtolFrame::GetModifierItems);
  EXPECT_THAT((std::array{modifiers.valueA, modifiers.valueB, modifiers.valueC}), ElementsAre(0, 13, 14));
  EXPECT_THAT((std::array{modifiers.m1, modifiers.m2, modifiers.p1, modifiers.p2}),
              ElementsAre(31, 32, 33, 34));
  const auto cell = Answer(frame, &IGtolFrame::GetCell, 0);
  EXPECT_THAT(cell.words, ElementsAre(41, 42, 43, 44));
  EXPECT_EQ(cell.value6, 16);
  // One cell was written; the next can still be asked for and is all zeros.
  EXPECT_EQ(Answer(frame, &IGtolFrame::GetCell, 1).words[0], 0);
  const auto pair = Answer(frame, &IGtolFrame::GetItemPair);
  EXPECT_EQ(std::tuple(pair.value7, pair.value8, pair.word), std::tuple(0, 18, 6));
  EXPECT_EQ(Answer(Answer(frame, &IGtolFrame::GetIndicator, 0), &IGtolIndicator::GetIndicatorKind), 2);

  // Counted all the same, so the datum with content has the index 1.
  ASSERT_EQ(Answer(frame, &IGtolFrame::GetDatumCount), 2);  // the first compartment is empty
  IGtolDatum* datum = Answer(frame, &IGtolFrame::GetDatum, 1);
  EXPECT_EQ(Answer(datum, &IGtolDatum::GetWord), 8);
  EXPECT_EQ(Answer(Answer(datum, &IGtolDatum::GetGroup, 1), &IGtolDatumGroup::GetDatumCount), 2);
  const auto first = Answer(Answer(datum, &IGtolDatum::GetGroup, 0), &IGtolDatumGroup::GetDatum, 0);
  EXPECT_EQ(std::tuple(first.wordA, first.wordB, first.value, first.text1[0]), std::tuple(4, 3, 0.5, u'A'));
  // Texts inside the returned structures belong to the caller and are released one by one.
  for (WideChar* block :
       {modifiers.textB, modifiers.textC, cell.text6, pair.text8, first.text1, first.text2}) {
    DeleteMemory(block);
  }
}

TEST_F(Annotations, AnAngleHasItsVertexAndBeginsWithTheVectorAlongItsFirstLeg) {
  // These numbers are not in the record, so finding them in the block below proves that they came
  // from the document.
  defaults.units.angle.code = 11;
  defaults.style.emplace().angular = {2, {4, 1, 0}, {}};
  defaults.style->arrowStyle = 9;
  const auto angle = [](AnnotationWriter& out) {
    // The twelve numbers are four points, two on each leg. In the plane given by the two axes, one
    // leg runs through (1, 5) and (1, 4), the other through (3, 0) and (0, 0). They meet at (1,
    // 0), the vertex, and the first leg points along (0, 1).
    out.Dimension("moDisplayAngularDim_c", 1, {1, 5, 1, 1, 4, 1, 3, 0, 1, 0, 0, 2},
                  [&] { out.U16(0, 1).U8(0).F64(1, 0, 0, 0, 1, 0).Zeros(36); });
  };
  ReadOne(angle, true);
  const DimensionBlock& dimension = Shown().dimension;
  // The stored height of 1 is gone, because the points are brought into the plane of the
  // dimension. A tolerance is used since they are computed, not copied.
  EXPECT_THAT(dimension.points[0], Pointwise(DoubleNear(1e-9), {1, 5, 0}));
  EXPECT_THAT(dimension.points[2], Pointwise(DoubleNear(1e-9), {1, 0, 0}));
  EXPECT_THAT(dimension.vectors[0], Pointwise(DoubleNear(1e-9), {0, 1, 0}));
  EXPECT_EQ(std::tuple(Shown().unit, Shown().style, dimension.a.style), std::tuple(11, 2, 4));
  EXPECT_THAT(Shown().wordPair, ElementsAre(9, 11));
  EXPECT_THAT(Shown().select, ElementsAre(3, 0));
}

TEST_F(Annotations, TheStyleOfARadiusDependsOnFlagsAndStandard) {
  // Columns are flags, standard and expected style. With the flags 0x06 the standard 1 gives 5,
  // while 0 and 7 both give 6. Under standard 1, adding 0x80 to these flags turns 5 into 3, and
  // adding 0x40 turns it into 8.
  for (const auto [flags, standard, style] : {std::array{0x00, 1, 4},
                                              {0x06, 1, 5},
                                              {0x86, 1, 3},
                                              {0x06, 0, 6},
                                              {0x06, 7, 6},
                                              {0x12, 1, 2},
                                              {0x30, 1, 0},
                                              {0x46, 1, 8}}) {
    // Has to precede ReadOne, which settles the style from it.
    defaults.standard = standard;
    const auto radius = [&](AnnotationWriter& out) {
      out.Dimension("moDisplayRadialDim_c", 1, {},
                    [&] { out.U8(flags).Zeros(99).U32(5).Fill("str*5 obj str skip18"); });
    };
    auto* shown = Specific<IDisplayDimension>(ReadOne(radius, true));
    EXPECT_EQ(Answer(shown, &IDisplayDimension::GetKind5Word), style) << flags;
  }
}

TEST_F(Annotations, DimensionsOfPatternsAreAttachedToEachFaceOnce) {
  AnnotationWriter out(6);
  const auto of = [&](int feature) {
    // The feature is copied because the writer runs this later, when the argument is gone.
    return [&, feature] { out.Dimension("moDisplayDistanceDim_c", feature, {}, [&] { DistanceEnd(out); }); };
  };
  // Three dimensions, on the patterns 12 and 8 and on 99, which is not written at all.
  out.Folder({}, {of(12), of(8), of(99)});
  out.Plane(1, 7);
  out.Plane(2, 3);
  // Reaches face 7 through plane 1, and both faces through pattern 10, which is named twice; each
  // face must still turn up once. It sees the members of 10 although that is written after it.
  out.Pattern(12, {10, 10, 1});
  out.Pattern(10, {1, 2});
  out.Pattern(8, {10, 2});  // sees the later pattern without its members
  Read(out.End({9, 7, 3}));
  std::vector<std::vector<int>> faces;
  for (const Annotation& dimension : values) {
    faces.emplace_back();
    for (const auto& attachment : dimension.attachments)
      faces.back().push_back(attachment.idLists.at(0).at(0));
  }
  // One list for each dimension, in the order of the folder: 12 has both faces, 8 has just face 3
  // by way of plane 2, and 99 has none.
  EXPECT_THAT(faces, ElementsAre(ElementsAre(3, 7), ElementsAre(3), ElementsAre()));
}
