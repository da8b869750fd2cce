#pragma once

#include "api/Topology.h"

// What holds components of an assembly to each other; their transforms have worked it in. A value that its
// type does not have gives -1033, and one that cannot be read -1018.
struct IMate {
  virtual READER_RES GetName(WideChar** name) = 0;
  // 0 parallel, 1 coincident, 2 concentric, 3 perpendicular, 4 tangent, 5 lock, 6 distance, 7 angle, 8 screw,
  // 9 universal joint, 10 cam, 11 gear, 12 hinge, 13 slot, 14 rack and pinion. Others, such as widths,
  // limits, mates in place and those of a layout sketch, are not handed out.
  virtual READER_RES GetMateType(std::int32_t* type) = 0;
  virtual READER_RES GetLeadingFlag(std::uint8_t* suppressed) = 0;
  // Concentric mates have it from version 7000 on, and slots from 14000 on; else it writes 0.
  virtual READER_RES GetLockRotation(std::uint8_t* locked) = 0;
  // 0 aligned, 1 opposed, 2 whichever is closer; not of the types 5, 9, 11 and 14.
  virtual READER_RES GetAlignment(std::uint32_t* alignment) = 0;
  virtual READER_RES GetEntityCount(std::uint32_t* count) = 0;  // -1018 where their list cannot be read
  // Needs the kernel's groups A and B. The kind is told also with -1014, for what has none, and with -1, for
  // what is not there: its file is missing, or has changed and lost it, as about one face in a hundred has.
  // -1018, without a kind, for one that cannot be read.
  virtual READER_RES GetEntity(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) = 0;
  virtual READER_RES GetDistance(double* metres) = 0;  // also where an equation drives it
  virtual READER_RES GetAngle(double* radians) = 0;
  virtual READER_RES GetFlipDimension(std::uint8_t* flipped) = 0;  // of distances, angles and slots
  virtual READER_RES GetReverse(std::uint8_t* reversed) = 0;       // of screws, gears and racks
  // 0: turns for each unit of length that the document shows, such as an inch; 1: metres for each turn.
  virtual READER_RES GetScrewPitch(std::uint32_t* kind, double* pitch) = 0;
  virtual READER_RES GetGearRatio(double* first, double* second) = 0;  // only their ratio counts
  // Only of a hinge with limits, which has six entities.
  virtual READER_RES GetHingeLimits(double* angle, double* least, double* most) = 0;
  // 0 free, 1 in the middle, 2 at a distance, 3 at a percentage.
  virtual READER_RES GetSlotConstraint(std::uint32_t* constraint) = 0;
  virtual READER_RES GetSlotPercent(double* percent) = 0;
  virtual READER_RES GetSlotDistance(double* metres) = 0;
  virtual READER_RES GetRackPinionKind(std::uint32_t* kind) = 0;  // 0 or 1: what the next one measures
  virtual READER_RES GetRackPinionValue(double* metres) = 0;
};
