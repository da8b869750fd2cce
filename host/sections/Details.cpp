#include "host/sections/Details.h"

#include "api/Details.h"
#include "host/Ask.h"

namespace {

using Dimension = READER_RES (IHoleWizard::*)(double*, IWizHoleDimTol**);
constexpr Dimension kDimensions[] = {
    &IHoleWizard::GetHoleDimension01, &IHoleWizard::GetHoleDimension02, &IHoleWizard::GetHoleDimension03,
    &IHoleWizard::GetHoleDimension04, &IHoleWizard::GetHoleDimension05, &IHoleWizard::GetHoleDimension06,
    &IHoleWizard::GetHoleDimension07, &IHoleWizard::GetHoleDimension08, &IHoleWizard::GetHoleDimension09,
    &IHoleWizard::GetHoleDimension10, &IHoleWizard::GetHoleDimension11, &IHoleWizard::GetHoleDimension12,
    &IHoleWizard::GetHoleDimension13, &IHoleWizard::GetHoleDimension14, &IHoleWizard::GetHoleDimension15,
    &IHoleWizard::GetHoleDimension16, &IHoleWizard::GetHoleDimension17, &IHoleWizard::GetHoleDimension18,
    &IHoleWizard::GetHoleDimension19, &IHoleWizard::GetHoleDimension20, &IHoleWizard::GetHoleDimension21,
    &IHoleWizard::GetHoleDimension22, &IHoleWizard::GetHoleDimension23, &IHoleWizard::GetHoleDimension24,
    &IHoleWizard::GetHoleDimension25, &IHoleWizard::GetHoleDimension26, &IHoleWizard::GetHoleDimension27,
    &IHoleWizard::GetHoleDimension28, &IHoleWizard::GetHoleDimension29};

// A count or a code, which is -1 where the document has none.
template <class Object>
Json SignedOf(Object& object, READER_RES (Object::*get)(std::uint32_t*)) {
  std::uint32_t value = 0;
  return (object.*get)(&value) == READER_RES_OK ? Json(static_cast<std::int32_t>(value)) : Json();
}

// A block of points, which it frees.
Json TakePoints(double* block, std::uint32_t count) {
  Json points = Json::array();
  for (const double* at = block; at < block + 3 * count; at += 3) points.push_back({at[0], at[1], at[2]});
  reader.DeleteMemory(block);
  return points;
}

template <class Feature, class Describe>
void AddDetails(Json& list, const Document& document, READER_RES (IModelDetails::*count)(std::uint32_t*),
                READER_RES (IModelDetails::*get)(std::int32_t, Feature**), const char* kind,
                Describe describe) {
  IModelDetails* details = Ask(*document.model, &IModelDoc::GetModelDetails);
  if (!details) return;
  for (Feature* feature : Items(*details, count, get)) {
    if constexpr (requires { &Feature::GetFlagA; }) {
      if (Get(*feature, &Feature::GetFlagA) == 1) continue;
    }
    Json& it = list.emplace_back(Json{{"name", Get(*feature, &Feature::GetName)}});
    if (kind) it["kind"] = kind;
    describe(it, *feature);
  }
}

void DescribeWizardHole(Json& it, IHoleWizard& hole) {
  std::uint32_t count = 0;
  double* points = nullptr;
  if (hole.GetPositionCount(&count) != READER_RES_OK || hole.GetPositions(&points) != READER_RES_OK) return;
  Add(it, "type", SignedOf(hole, &IHoleWizard::GetHoleType));
  Add(it, "standard", SignedOf(hole, &IHoleWizard::GetStandardIndex));
  Add(it, "size", Get(hole, &IHoleWizard::GetText1));
  it["positions"] = count;
  it["points"] = TakePoints(points, count);
  Add(it, "axis", Block(3, hole, &IHoleWizard::GetVector));
  for (const Dimension get : kDimensions) {
    double value = 0;
    IWizHoleDimTol* tolerance = nullptr;
    if ((hole.*get)(&value, &tolerance) == READER_RES_OK) it["dimensions"].push_back(value);
  }
}

void DescribeSimpleHole(Json& it, ISimpleHole& hole) {
  double diameter = 0, *centre = nullptr;
  IWizHoleDimTol* tolerance = nullptr;
  for (std::int32_t i = 0; hole.GetHoleEntry(i, &centre, &diameter, &tolerance) == READER_RES_OK; ++i) {
    it["diameters"].push_back(diameter);
    reader.DeleteMemory(centre);
  }
}

template <class Pattern>
void DescribeSteps(Json& it, Pattern& pattern) {
  it["counts"] = {SignedOf(pattern, &Pattern::GetInstanceCount1),
                  SignedOf(pattern, &Pattern::GetInstanceCount2)};
  it["spacings"] = {Get(pattern, &Pattern::GetSpacing1), Get(pattern, &Pattern::GetSpacing2)};
  Add(it, "leftOut", Get(pattern, &Pattern::GetInstanceListCount));
}

void DescribeLinearPattern(Json& it, ILinearPattern& pattern) {
  DescribeSteps(it, pattern);
  Add(it, "direction", Block(3, pattern, &ILinearPattern::GetDirection1));
  Add(it, "secondDirection", Block(3, pattern, &ILinearPattern::GetDirection2));
}

void DescribeCircularPattern(Json& it, ICircularPattern& pattern) {
  DescribeSteps(it, pattern);
  Add(it, "axisPoint", Block(3, pattern, &ICircularPattern::GetVector2));
  Add(it, "axis", Block(3, pattern, &ICircularPattern::GetVector1));
}

void DescribeSketchPattern(Json& it, ISketchPattern& pattern) {
  double* point = nullptr;
  for (std::int32_t i = 0; pattern.GetPoint(i, &point) == READER_RES_OK; ++i)
    it["points"].push_back(Take(point, 3));
  Add(it, "base", Block(3, pattern, &ISketchPattern::GetBasePoint));
}

}  // namespace

Json ReadHoles(const Document& document) {
  using D = IModelDetails;
  Json holes;
  AddDetails(holes, document, &D::GetHoleWizardCount, &D::GetHoleWizard, "wizard", DescribeWizardHole);
  AddDetails(holes, document, &D::GetSimpleHoleCount, &D::GetSimpleHole, "simple", DescribeSimpleHole);
  AddDetails(holes, document, &D::GetAdvancedHoleCount, &D::GetAdvancedHole, "advanced",
             [](Json& it, IAdvancedHole& hole) {
               Add(it, "positions", Get(hole, &IAdvancedHole::GetPositionCount));
             });
  return holes;
}

Json ReadPatterns(const Document& document) {
  using D = IModelDetails;
  Json patterns;
  AddDetails(patterns, document, &D::GetLinearPatternCount, &D::GetLinearPattern, "linear",
             DescribeLinearPattern);
  AddDetails(patterns, document, &D::GetCircularPatternCount, &D::GetCircularPattern, "circular",
             DescribeCircularPattern);
  AddDetails(patterns, document, &D::GetSketchPatternCount, &D::GetSketchPattern, "sketch",
             DescribeSketchPattern);
  AddDetails(patterns, document, &D::GetCurveDrivenPatternCount, &D::GetCurveDrivenPattern, "curve",
             DescribeSteps<ICurveDrivenPattern>);
  return patterns;
}

Json ReadMirrors(const Document& document) {
  Json mirrors;
  AddDetails(mirrors, document, &IModelDetails::GetMirrorCount, &IModelDetails::GetMirror, nullptr,
             [](Json& it, IMirror& mirror) {
               double *point = nullptr, *normal = nullptr;
               if (mirror.GetPlane(&point, &normal) == READER_RES_OK)
                 it["plane"] = {Take(point, 3), Take(normal, 3)};
             });
  return mirrors;
}
