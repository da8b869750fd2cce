#pragma once

#include "api/ReaderResult.h"

struct ApiEntityReference;
struct IBody;

// Points and directions come in blocks of three doubles. What was not found gives -1018, and a count that was
// not is 0xFFFFFFFF. Counts include the original. A second direction that is out of use has a count of 0, 1
// or 0xFFFFFFFF, but may have a spacing and a direction all the same.
//
// GetInstanceListEntry tells an instance that is left out, by its places along both directions or curves.
// They count from 0, that of the original. A linear or a circular pattern that leaves none out mostly
// gives -1018 for their count.
//
// Bodies and faces are told as those of holes are. GetInstanceIds gives the ids of the features whose faces
// were repeated. A feature that repeats whole bodies answers these with -1033.

struct ILinearPattern {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetInstanceCount1(std::uint32_t* count) = 0;
  virtual READER_RES GetSpacing1(double* distance) = 0;
  virtual READER_RES GetDirection1(double** direction) = 0;  // from the original to its copies
  virtual READER_RES GetOptionFlag(std::uint8_t* hasDirection2) = 0;
  virtual READER_RES GetInstanceCount2(std::uint32_t* count) = 0;
  virtual READER_RES GetSpacing2(double* distance) = 0;
  virtual READER_RES GetDirection2(double** direction) = 0;
  virtual READER_RES GetFlagB(std::uint8_t* flag) = 0;
  virtual READER_RES GetInstanceListCount(std::uint32_t* count) = 0;
  virtual READER_RES GetInstanceListEntry(std::int32_t index, std::uint32_t* place1,
                                          std::uint32_t* place2) = 0;
  virtual READER_RES GetFlagA(std::uint8_t* suppressed) = 0;
  virtual READER_RES GetInstanceIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetComponentBodyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                                      std::uint32_t** faceIds, std::uint32_t* componentCount,
                                      std::uint32_t** componentIds) = 0;
};

struct ICircularPattern {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetInstanceCount1(std::uint32_t* count) = 0;
  virtual READER_RES GetSpacing1(double* angle) = 0;
  virtual READER_RES GetInstanceCount2(std::uint32_t* count) = 0;
  virtual READER_RES GetSpacing2(double* angle) = 0;
  virtual READER_RES GetVector1(double** axisDirection) = 0;
  virtual READER_RES GetAxisFlagA(std::uint8_t* flag) = 0;  // seen set where the copies follow clockwise
  // The angle is that of all instances, where a whole turn has a gap for each; or else that between two.
  virtual READER_RES GetAxisFlagB(std::uint8_t* isTotalAngle) = 0;
  virtual READER_RES GetInstanceListCount(std::uint32_t* count) = 0;
  virtual READER_RES GetInstanceListEntry(std::int32_t index, std::uint32_t* place1) = 0;
  // -1033 up to version 9000.
  virtual READER_RES GetInstanceListEntry2(std::int32_t index, std::uint32_t* place2) = 0;
  virtual READER_RES GetVector2(double** axisPoint) = 0;
  virtual READER_RES GetFlagA(std::uint8_t* suppressed) = 0;
  virtual READER_RES GetInstanceIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetComponentBodyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                                      std::uint32_t** faceIds, std::uint32_t* componentCount,
                                      std::uint32_t** componentIds) = 0;
};

// Copies at the points of a sketch.
struct ISketchPattern {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetPointCount(std::uint32_t* count) = 0;
  virtual READER_RES GetPoint(std::int32_t index, double** point) = 0;  // in the model
  // Whether the base point is the centroid of the original; else the author has chosen it.
  virtual READER_RES GetOptionFlag(std::uint8_t* isCentroid) = 0;
  virtual READER_RES GetBasePoint(double** point) = 0;  // of the original: what is moved to each point
  virtual READER_RES GetInstanceIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetComponentBodyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                                      std::uint32_t** faceIds, std::uint32_t* componentCount,
                                      std::uint32_t** componentIds) = 0;
};

// Copies along one or two curves. These are told as kind and reference, as the entities of annotations are.
// A curve, a flag, a code or the list that cannot be read gives -1018, and the rest holds all the same.
struct ICurveDrivenPattern {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetInstanceCount1(std::uint32_t* count) = 0;
  virtual READER_RES GetSpacing1(double* distance) = 0;
  virtual READER_RES GetCurveReference1(std::uint32_t* kind, ApiEntityReference* curve) = 0;
  virtual READER_RES GetFlagC(std::uint8_t* flag) = 0;
  virtual READER_RES HasDirection2(std::uint8_t* has) = 0;
  virtual READER_RES GetInstanceCount2(std::uint32_t* count) = 0;
  virtual READER_RES GetSpacing2(double* distance) = 0;
  // -1033 without one.
  virtual READER_RES GetCurveReference2(std::uint32_t* kind, ApiEntityReference* curve) = 0;
  virtual READER_RES GetFlagD(std::uint8_t* flag) = 0;
  virtual READER_RES GetFlagE(std::uint8_t* flag) = 0;
  virtual READER_RES GetCodeA(std::uint32_t* code) = 0;
  virtual READER_RES GetCodeB(std::uint32_t* code) = 0;
  virtual READER_RES GetInstanceListCount(std::uint32_t* count) = 0;
  virtual READER_RES GetInstanceListEntry(std::int32_t index, std::uint32_t* place1,
                                          std::uint32_t* place2) = 0;
  virtual READER_RES GetFlagF(std::uint8_t* flag) = 0;  // always 0
  virtual READER_RES GetInstanceIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
};

struct IMirror {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES GetPlane(double** point, double** normal) = 0;
  virtual READER_RES GetFlagA(std::uint8_t* suppressed) = 0;
  virtual READER_RES GetInstanceIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetComponentBodyCount(std::uint32_t* count) = 0;
  virtual READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                                      std::uint32_t** faceIds, std::uint32_t* componentCount,
                                      std::uint32_t** componentIds) = 0;
};
