#pragma once

#include "archive/LayoutText.h"
#include "config/scene/Selection.h"
#include "kit/writers/features/SketchWriter.h"

// The records of features that no real document has shown.

// Up to version 10000 the lists of patterns have the class 8.
inline FeatureWriter PatternWriter(std::int32_t version = 10000) {
  FeatureWriter out(version);
  for (int i = 0; i < 3; ++i) out.Object("moNodeName_c").String({});
  out.Object("suObList").Count(0);
  return out;
}

inline void WriteParameter(ArchiveWriter& out, const char* className) {
  out.Object(className).Object("moNodeName_c").String(u"D1").U32(0, 0x40000000, -1).Fill("nodeend obj");
}

// Along the sketch with that id and, with four dimensions, along the next one too. The dimensions are count
// and spacing in turn; one of 0 is missing.
inline void WriteCurvePattern(FeatureWriter& out, int id, std::vector<double> dimensions, int sketch,
                              int behindInstance = 0) {
  out.Head("moCurvePattern_c", u"Curve", id).Zeros(30);
  out.Object("suObList").Count(1).Reference(2).Object("suObList").Count(0).U32(1);
  out.Object("suObList").Count(2).Object("moCurvePatternItemId_c").U32(3, 4).Zeros(behindInstance).Null();
  out.Zeros(5).Object("suObList").Count(0);
  out.Fill(
      "u8 obj skip7 u16 u32 [>5000 skip120] [>7000 skip56] [>8000 obj u32] [>12000 skip6] [>14000 "
      "u8]");
  for (std::size_t i = 0; i < dimensions.size(); ++i) {
    if (dimensions[i] == 0) continue;
    out.Object(i % 2 ? "moDisplayDistanceDim_c" : "moDisplayDim_c").U16(5).Zeros(60);
    WriteParameter(out, i % 2 ? "moLengthParameter_c" : "moIntegerParameter_c");
    (i % 2 ? out.F64(dimensions[i]) : out.U32(dimensions[i])).U8(0).Null().U32(1 + i).Zeros(60);
  }
  out.U8(1, 0);
  for (std::size_t i = 0; i < dimensions.size() / 2; ++i) {
    out.Object("moGeneralCurveRef_w").Object("moCompProfile_c").Object("moUnitComponent_c").U16(2).U8(0);
    out.Fill("skip40 instance").U32(sketch + i).Zeros(20).Append(kSelectionMarker);
    out.Fill("stamp skip24").U8(1, 0).U32(3).Zeros(3).U32(-1, -1).Zeros(6);  // with the curve as a packed
                                                                             // body
  }
  if (dimensions.size() < 4) out.Null();
  out.U8(1).Null().U8(0, 0, 1, 0, 0);
}

inline void WriteDimensionHandle(ArchiveWriter& out, int dimension) {
  out.Object("moSkDimHandleValG2_c").Fill("obj skip32 instance skip19 obj skip12 obj").U32(dimension);
}

// With the dimensions 0 and 1; the codes A and B are 11 and 12.
inline ArchiveWriter& WriteElementHead(ArchiveWriter& out, const char* className, bool hasDimensionA = true) {
  out.Object(className).String({}).String({}).String(u"M6").U32(11, 12, 0);
  hasDimensionA ? WriteDimensionHandle(out, 0) : void(out.Null());
  WriteDimensionHandle(out.U32(0, 13).Null(), 1);
  out.Null().U32(0, 0).U16(1).U32(0, 0).Object("moAdvHWDrillPointData_c").U32(14);
  WriteDimensionHandle(out, 2);
  return out.Fill("u32 str skip8 obj skip8 obj");
}

// Up to the fields of its own kind.
inline ArchiveWriter& WriteElementTail(ArchiveWriter& out, std::u16string_view text,
                                       const char* nested = nullptr) {
  const auto begin = [&](std::u16string_view it) {
    out.U32(0).String(it).U32(0).String({}).F64(0.5, 0.25).Zeros(6);
  };
  begin(text);
  if (nested) {
    WriteElementHead(out, nested).Null();
    begin(u"nested");
    out.Fill("u16 skip32 [>10000 skip20] str");
  } else {
    out.Null();
  }
  return out.Fill("skip32 [>10000 skip20]");
}

// A countersink that holds a counterbore, a threaded stretch, a straight and a tapered one, at two positions.
// Its dimensions have the values 10, 20 and 30.
inline void WriteAdvancedHole(FeatureWriter& out, int id) {
  TestSketch sizes{.points = {{0, 0}}};
  sizes.writeDimensions = [](ArchiveWriter& it) {
    it.Count(3);
    for (const double value : {10, 20, 30}) {
      WriteParameter(it.Object("sgPntPntDist").U32(1), "moLengthParameter_c");
      it.F64(value).Fill("u8 obj skip30 u16 obj*2 skip8 obj skip24");
    }
  };
  out.Head("moAdvHoleWzd_c", u"Advanced", id, 2, [&] {
    out.Sketch(u"Positions", id + 1, {.points = {{1, 0}, {0, 1}}, .origin = {0, 0, 5}});
    out.Sketch(u"Sizes", id + 2, sizes);
  });
  out.Zeros(40).U32(4);
  WriteElementHead(out, "moAdvHoleWzdNearSideCSinkElmt_c");
  WriteElementHead(out, "moAdvHoleWzdStraightThreadedElmt_c", false);
  WriteElementHead(out, "moAdvHoleWzdStraightElmt_c");
  WriteElementHead(out, "moAdvHoleWzdFarSideTaperThreadedElmt_c").Zeros(2);
  WriteDimensionHandle(WriteElementTail(out, u"fourth"), 1);
  out.Fill("skip12 obj skip8").U32(5).String(u"2").Zeros(12).F64(0.75).String({});
  WriteElementTail(out, u"third").U32(1, 2, 3).String(u"H7").String(u"g6");
  WriteElementTail(out, u"second").U32(4, 0).F64(0.125).String(u"3B").Fill("u32 str skip8");
  WriteElementTail(out, u"first", "moAdvHoleWzdFarSideCBoreElmt_c");
  WriteDimensionHandle(out, 2);
  out.Fill("skip12 obj skip8 str skip40");
}
