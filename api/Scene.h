#pragma once

#include "api/ReaderResult.h"

// Points, directions and colours come in blocks of three doubles.

struct NamedViewRecord {
  WideChar* name;  // the host frees it
  // The model's x, y and z axes as the view sees them (to the right, up, to the viewer), each with a 0; then
  // how the view is moved and zoomed.
  double matrix[16];
  // 1 front, 2 back, 3 left, 4 right, 5 top, 6 bottom, 7 isometric, 8 trimetric, 9 dimetric; 10 the author's.
  std::uint32_t kind;
};

// Since version 3800. Options, kinds and the second parameter are as stored; their meaning is not known.
struct ICamera {
  virtual READER_RES GetParameter1(double* aspectRatio) = 0;  // width by height
  virtual READER_RES GetOption1(std::uint8_t* option) = 0;
  virtual READER_RES GetParameter2(double* value) = 0;
  virtual READER_RES GetParameter3(double* viewAngle) = 0;  // from the bottom to the top
  virtual READER_RES GetParameter4(double* distance) = 0;   // of a rectangle that fills the view
  virtual READER_RES GetParameter5(double* height) = 0;     // of that rectangle
  virtual READER_RES GetIndex(std::uint32_t* index) = 0;    // its place among the cameras
  virtual READER_RES GetOption2(std::uint8_t* option) = 0;
  virtual READER_RES GetOption3(std::uint8_t* option) = 0;
  virtual READER_RES GetKind2(std::uint32_t* kind) = 0;         // 1 or 2
  virtual READER_RES GetKind1(std::uint32_t* kind) = 0;         // 1 or 2
  virtual READER_RES GetParameter6(double* focalDistance) = 0;  // from the position to the target
  virtual READER_RES GetVector1(double** target) = 0;
  virtual READER_RES GetVector2(double** position) = 0;
  virtual READER_RES GetParameter7(double* roll) = 0;
  virtual READER_RES GetParameter9(double* yaw) = 0;
  virtual READER_RES GetParameter8(double* pitch) = 0;
};

// A saved view that cuts the model with one to three planes. Each lies at a distance from a plane of the
// model, whose origin and normal are its "points", and is turned by two angles. One that is not used answers
// 0.
struct ISectionViewData {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetSection1Vector(double** colour) = 0;
  virtual READER_RES GetSection1Distance(double* distance) = 0;
  virtual READER_RES GetSection1Flip(std::uint8_t* flip) = 0;
  virtual READER_RES GetSection1AngleA(double* angle) = 0;
  virtual READER_RES GetSection1AngleB(double* angle) = 0;
  virtual READER_RES GetSection1Points(double** origin, double** normal) = 0;
  virtual READER_RES IsSection2Used(std::uint8_t* isUsed) = 0;
  virtual READER_RES GetSection2Vector(double** colour) = 0;
  virtual READER_RES GetSection2Distance(double* distance) = 0;
  virtual READER_RES GetSection2Flip(std::uint8_t* flip) = 0;
  virtual READER_RES GetSection2AngleA(double* angle) = 0;
  virtual READER_RES GetSection2AngleB(double* angle) = 0;
  virtual READER_RES GetSection2Points(double** origin, double** normal) = 0;
  virtual READER_RES IsSection3Used(std::uint8_t* isUsed) = 0;
  virtual READER_RES GetSection3Vector(double** colour) = 0;
  virtual READER_RES GetSection3Distance(double* distance) = 0;
  virtual READER_RES GetSection3Flip(std::uint8_t* flip) = 0;
  virtual READER_RES GetSection3AngleA(double* angle) = 0;
  virtual READER_RES GetSection3AngleB(double* angle) = 0;
  virtual READER_RES GetSection3Points(double** origin, double** normal) = 0;
};

struct IDraftingStandard {
  // 0 ANSI, 1 ISO, 2 DIN, 3 JIS, 4 BSI, 5 GOST, 6 GB; 7 more when the document has changed it.
  virtual READER_RES GetStandard(std::uint32_t* standard) = 0;
  // The standard, from 0 to 6, of balloons, datum tags, geometric tolerances, notes, finishes, welds, and of
  // 8 kinds of dimensions.
  virtual READER_RES GetSetting(std::uint32_t index, std::uint32_t* setting) = 0;
};
