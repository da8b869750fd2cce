#pragma once

#include "api/ReaderResult.h"

struct IBody;

// Holes, patterns and mirrors tell what they have made. That needs the kernel, and gives -1 when there is
// nothing. In a part: the bodies with faces of theirs, as from IBody::GetAttributeAtomId, and those faces, as
// from IFace::GetIdentifier. In an assembly: the bodies of components that they have changed, each with those
// faces and with the name ids of the components from the outside in.
//
// Positions, directions and planes are those of the model when the feature was made. A position may be
// without a hole: the author has set it beside the part, or a later feature has cut its face away, swallowed
// the hole or folded it elsewhere. So the feature may have no faces.

// What a kind does not have gives -1033.
struct IWizHoleDimTol {
  // 0 none, 2 bilateral, 3 limits, 4 symmetric, 7 a fit, 8 and 9 a fit with its variations.
  virtual READER_RES GetKind(std::uint32_t* kind) = 0;
  // Both are added to the value, also those of limits. A symmetric tolerance has only the first.
  virtual READER_RES GetMaxVariation(double* variation) = 0;
  virtual READER_RES GetMinVariation(double* variation) = 0;
  virtual READER_RES GetFirstText(WideChar** fit) = 0;
  virtual READER_RES GetSecondText(WideChar** fit) = 0;
  virtual READER_RES GetCode(std::uint32_t* code) = 0;
};

// Holes of one size, without the copies that patterns and mirrors make of them. One that cannot be read tells
// only its name, id and faces: else -1018. So do the positions or the dimensions alone when their sketch
// cannot be read.
struct IHoleWizard {
  virtual READER_RES GetName(WideChar** name) = 0;
  // 0 plain, 1 counterbore, 2 countersink, 3 tapped, 4 pipe thread; 5 an old one of any shape, which has no
  // standard and no size; 7 to 9 slots: counterbored, countersunk, plain.
  virtual READER_RES GetCategoryCode(std::uint32_t* category) = 0;
  virtual READER_RES GetPositionCount(std::uint32_t* count) = 0;
  virtual READER_RES GetPositions(double** points) = 0;  // three doubles each, in the model
  // 0 to 80: which dimensions it has. -1 is none that the library knows.
  virtual READER_RES GetHoleType(std::uint32_t* type) = 0;
  // From 0: ANSI inch, ANSI metric, BSI, DME, DIN, HASCO metric, Helicoil inch, Helicoil metric, ISO, JIS,
  // PCS, Progressive, Superior, GB, KS, IS, AS. -1: another.
  virtual READER_RES GetStandardIndex(std::uint32_t* standard) = 0;
  // The kind of screw or hole in its standard, whatever the size. In ANSI metric 33 is a socket head screw,
  // 40 a clearance hole, 41 a tap drill and 704 a dowel; in ISO these are 139, 144, 145 and 710.
  virtual READER_RES GetTypeCode3(std::uint32_t* fastener) = 0;
  // "M4"; null without one. It is what was chosen: the author may have changed the dimensions since.
  virtual READER_RES GetText1(WideChar** size) = 0;
  virtual READER_RES GetText2(WideChar** threadClass) = 0;  // "2B"; null without one
  // A countersink with clearance for the head has 1 or 0, for the two ways to make it. Else -1.
  virtual READER_RES GetTypeCode4(std::uint32_t* code) = 0;
  virtual READER_RES GetOffsetValue(double* headClearance) = 0;

  // -1032 and 0 where the type has no such dimension; -1018 and 0 where the author has deleted it, or one
  // like it. The tolerance may be null. A depth "through" is the length of the hole's profile, which may
  // exceed the material. Those of blind holes and tap drills end at the shoulder: the drill's point goes
  // deeper.
  virtual READER_RES GetHoleDimension01(double* diameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension02(double* depth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension03(double* topDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension04(double* bottomDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension05(double* counterboreDiameter, IWizHoleDimTol** tolerance) = 0;
  // Without the clearance for the head: the bore is deeper by GetOffsetValue.
  virtual READER_RES GetHoleDimension06(double* counterboreDepth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension07(double* countersinkDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension08(double* countersinkAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension09(double* counterdrillDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension10(double* counterdrillDepth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension11(double* counterdrillAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension12(double* drillAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension13(double* blindDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension14(double* blindDepth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension15(double* throughDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension16(double* throughDepth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension17(double* nearSinkDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension18(double* nearSinkAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension19(double* middleSinkDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension20(double* middleSinkAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension21(double* farSinkDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension22(double* farSinkAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension23(double* tapDrillDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension24(double* tapDrillDepth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension25(double* throughTapDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension26(double* throughTapDepth, IWizHoleDimTol** tolerance) = 0;
  // These two give -1018 for the types 52 to 55, and for 46 to 51 without a cosmetic thread.
  virtual READER_RES GetHoleDimension27(double* threadDiameter, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension28(double* threadDepth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetHoleDimension29(double* threadAngle, IWizHoleDimTol** tolerance) = 0;

  // The axis: it points into the material. -1018 for several positions in a 3D sketch, even in one plane.
  virtual READER_RES GetVector(double** direction) = 0;
  virtual READER_RES GetBlockText1(WideChar** text) = 0;  // the three of the block: -1033 up to version 5000
  // 0 close, 1 normal, 2 loose; of categories 1 and 2, else -1032.
  virtual READER_RES GetCategoryValueA(std::uint32_t* fit) = 0;
  // 0: the thread has a depth of its own, 1 and 2: it is as deep as the hole. Of category 3, else -1032.
  virtual READER_RES GetCategoryValueB(std::uint32_t* threadEnd) = 0;
  virtual READER_RES GetBlockCode(std::uint32_t* code) = 0;
  virtual READER_RES GetBlockText2(WideChar** text) = 0;
  // With its round ends; the position is the middle. -1033 for what is no slot.
  virtual READER_RES GetCategoryDouble(double* slotLength) = 0;
  // -1018 for what is no slot, and for one without a line: that is a round hole.
  virtual READER_RES GetPoint(double** slotDirection) = 0;
  virtual READER_RES GetFlagA(std::uint8_t* suppressed) = 0;
  virtual READER_RES GetFlagB(std::uint8_t* flag) = 0;  // -1033 in a part
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetComponentBodyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                                      std::uint32_t** faceIds, std::uint32_t* componentCount,
                                      std::uint32_t** componentIds) = 0;
};

// A simple hole or another cut, and the circles of its sketch. What it does not have gives -1018.
struct ISimpleHole {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetHoleEntryCount(std::uint32_t* count) = 0;
  // The centre is two doubles, in the sketch.
  virtual READER_RES GetHoleEntry(std::int32_t index, double** centre, double* diameter,
                                  IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetDimension1(double* depth, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetDimension2(double* draftAngle, IWizHoleDimTol** tolerance) = 0;
  virtual READER_RES GetTransform(double** matrix) = 0;  // 16 doubles, from the sketch to the model
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetComponentBodyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                                      std::uint32_t** faceIds, std::uint32_t* componentCount,
                                      std::uint32_t** componentIds) = 0;
};

// One stretch of an advanced hole. A value that its type does not have gives -1033; for such a text the
// host's pointer is left alone.
struct IAdvancedHoleElement {
  // 0 counterbore, 1 countersink, 2 straight, 3 straight with a thread, 4 tapered with a thread.
  virtual READER_RES GetElementType(std::uint32_t* type) = 0;
  virtual READER_RES GetCodeA(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeB(std::uint32_t* code) = 0;
  virtual READER_RES GetTextA(WideChar** text) = 0;
  virtual READER_RES GetValueB(double* value) = 0;  // this and the next are -1 where unknown
  virtual READER_RES GetValueA(double* value) = 0;
  virtual READER_RES GetValueD(double* value) = 0;
  virtual READER_RES GetValueC(double* value) = 0;  // of the drill point
  virtual READER_RES GetValueE(double* value) = 0;
  virtual READER_RES GetTextB(WideChar** text) = 0;
  virtual READER_RES GetCodeJ(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeK(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeL(std::uint32_t* code) = 0;  // 1 on the far side; -1033 for types 2 and 3
  virtual READER_RES GetTextC(WideChar** text) = 0;
  virtual READER_RES GetTextD(WideChar** text) = 0;
  virtual READER_RES GetCodeC(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeD(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeE(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeF(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeG(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeH(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeI(std::uint32_t* code) = 0;
  virtual READER_RES GetValueG(double* value) = 0;
  virtual READER_RES GetValueF(double* value) = 0;
};

// Holes that are made of elements: the second list has those that the ones of the first hold.
struct IAdvancedHole {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetPositionCount(std::uint32_t* count) = 0;
  virtual READER_RES GetPositions(double** points) = 0;  // three doubles each, in the model
  virtual READER_RES GetElementCount1(std::uint32_t* count) = 0;
  virtual READER_RES GetElement1(std::int32_t index, IAdvancedHoleElement** element) = 0;
  virtual READER_RES GetElementCount2(std::uint32_t* count) = 0;
  virtual READER_RES GetElement2(std::int32_t index, IAdvancedHoleElement** element) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
};
