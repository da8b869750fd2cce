#pragma once

#include "api/Holes.h"
#include "api/Patterns.h"

// What the holes, patterns and mirrors of a configuration are made of. A count gives -1018 where the features
// cannot be found; an index outside it gives -1028 and null. Suppressed features are listed only where their
// interface has a flag that says so.
struct IModelDetails {
  // In the order of their records.
  virtual READER_RES GetHoleWizardCount(std::uint32_t* count) = 0;
  virtual READER_RES GetHoleWizard(std::int32_t index, IHoleWizard** hole) = 0;
  virtual READER_RES GetMirrorCount(std::uint32_t* count) = 0;  // those of bodies come first
  virtual READER_RES GetMirror(std::int32_t index, IMirror** mirror) = 0;
  virtual READER_RES GetLinearPatternCount(std::uint32_t* count) = 0;
  virtual READER_RES GetLinearPattern(std::int32_t index, ILinearPattern** pattern) = 0;
  virtual READER_RES GetCircularPatternCount(std::uint32_t* count) = 0;
  virtual READER_RES GetCircularPattern(std::int32_t index, ICircularPattern** pattern) = 0;
  // With the model's other cuts, but none where no cut is a simple hole. -1018 for one with cuts of the
  // oldest kind.
  virtual READER_RES GetSimpleHoleCount(std::uint32_t* count) = 0;
  virtual READER_RES GetSimpleHole(std::int32_t index, ISimpleHole** hole) = 0;
  virtual READER_RES GetSketchPatternCount(std::uint32_t* count) = 0;
  virtual READER_RES GetSketchPattern(std::int32_t index, ISketchPattern** pattern) = 0;

  // The rest is for parts: an assembly answers -1033.
  virtual READER_RES GetCurveDrivenPatternCount(std::uint32_t* count) = 0;
  virtual READER_RES GetCurveDrivenPattern(std::int32_t index, ICurveDrivenPattern** pattern) = 0;
  virtual READER_RES HasMoveCopyBody(std::uint8_t* has) = 0;
  // The solids with faces that such a feature has made; and since version 4700 those that come from a body
  // of one without faces (-1018 when none is left). As from IBody::GetAttributeAtomId.
  virtual READER_RES GetMoveCopyBodyIds(std::int32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetMoveCopyTransformedBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetAdvancedHoleCount(std::uint32_t* count) = 0;  // -1033 before version 10000
  virtual READER_RES GetAdvancedHole(std::int32_t index, IAdvancedHole** hole) = 0;
};
