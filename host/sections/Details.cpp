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

template <class Object, class Value>
Json ValueOf(Object& object, READER_RES (Object::*get)(Value*)) {
  return Number<Value>([&](Value* value) { return (object.*get)(value); });
}

// A count or a code, which is -1 where the document has none.
template <class Object>
Json SignedOf(Object& object, READER_RES (Object::*get)(std::uint32_t*)) {
  std::uint32_t value = 0;
  return (object.*get)(&value) == READER_RES_OK ? Json(static_cast<std::int32_t>(value)) : Json();
}

template <class Object>
Json TextOf(Object& object, READER_RES (Object::*get)(WideChar**)) {
  return Text([&](WideChar** text) { return (object.*get)(text); });
}

template <class Object>
Json VectorOf(Object& object, READER_RES (Object::*get)(double**)) {
  return Numbers(3, [&](double** vector) { return (object.*get)(vector); });
}

// A block of points, which it frees.
Json Points(double* block, std::uint32_t count) {
  Json points = Json::array();
  for (const double* at = block; at < block + 3 * count; at += 3) points.push_back({at[0], at[1], at[2]});
  reader.DeleteMemory(block);
  return points;
}

template <class Feature, class Describe>
void AddAll(Json& list, const Document& document, READER_RES (IModelDetails::*count)(std::uint32_t*),
            READER_RES (IModelDetails::*get)(std::int32_t, Feature**), const char* kind, Describe describe) {
  IModelDetails* details = nullptr;
  std::uint32_t size = 0;
  if (document.model->GetModelDetails(&details) == READER_RES_OK) (details->*count)(&size);
  for (std::uint32_t i = 0; i < size; ++i) {
    Feature* feature = nullptr;
    if ((details->*get)(static_cast<std::int32_t>(i), &feature) != READER_RES_OK) continue;
    if constexpr (requires { &Feature::GetFlagA; }) {
      if (ValueOf(*feature, &Feature::GetFlagA) == 1) continue;
    }
    Json& it = list.emplace_back(Json{{"name", TextOf(*feature, &Feature::GetName)}});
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
  Add(it, "size", TextOf(hole, &IHoleWizard::GetText1));
  it["positions"] = count;
  it["points"] = Points(points, count);
  Add(it, "axis", VectorOf(hole, &IHoleWizard::GetVector));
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
  it["spacings"] = {ValueOf(pattern, &Pattern::GetSpacing1), ValueOf(pattern, &Pattern::GetSpacing2)};
  Add(it, "leftOut", ValueOf(pattern, &Pattern::GetInstanceListCount));
}

void DescribeLinearPattern(Json& it, ILinearPattern& pattern) {
  DescribeSteps(it, pattern);
  Add(it, "direction", VectorOf(pattern, &ILinearPattern::GetDirection1));
  Add(it, "secondDirection", VectorOf(pattern, &ILinearPattern::GetDirection2));
}

void DescribeCircularPattern(Json& it, ICircularPattern& pattern) {
  DescribeSteps(it, pattern);
  Add(it, "axisPoint", VectorOf(pattern, &ICircularPattern::GetVector2));
  Add(it, "axis", VectorOf(pattern, &ICircularPattern::GetVector1));
}

void DescribeSketchPattern(Json& it, ISketchPattern& pattern) {
  double* point = nullptr;
  for (std::int32_t i = 0; pattern.GetPoint(i, &point) == READER_RES_OK; ++i)
    it["points"].push_back(Points(point, 1)[0]);
  Add(it, "base", VectorOf(pattern, &ISketchPattern::GetBasePoint));
}

}  // namespace

Json ReadHoles(const Document& document) {
  using D = IModelDetails;
  Json holes;
  AddAll(holes, document, &D::GetHoleWizardCount, &D::GetHoleWizard, "wizard", DescribeWizardHole);
  AddAll(holes, document, &D::GetSimpleHoleCount, &D::GetSimpleHole, "simple", DescribeSimpleHole);
  AddAll(holes, document, &D::GetAdvancedHoleCount, &D::GetAdvancedHole, "advanced",
         [](Json& it, IAdvancedHole& hole) {
           Add(it, "positions", ValueOf(hole, &IAdvancedHole::GetPositionCount));
         });
  return holes;
}

Json ReadPatterns(const Document& document) {
  using D = IModelDetails;
  Json patterns;
  AddAll(patterns, document, &D::GetLinearPatternCount, &D::GetLinearPattern, "linear",
         DescribeLinearPattern);
  AddAll(patterns, document, &D::GetCircularPatternCount, &D::GetCircularPattern, "circular",
         DescribeCircularPattern);
  AddAll(patterns, document, &D::GetSketchPatternCount, &D::GetSketchPattern, "sketch",
         DescribeSketchPattern);
  AddAll(patterns, document, &D::GetCurveDrivenPatternCount, &D::GetCurveDrivenPattern, "curve",
         DescribeSteps<ICurveDrivenPattern>);
  return patterns;
}

Json ReadMirrors(const Document& document) {
  Json mirrors;
  AddAll(mirrors, document, &IModelDetails::GetMirrorCount, &IModelDetails::GetMirror, nullptr,
         [](Json& it, IMirror& mirror) {
           double *point = nullptr, *normal = nullptr;
           if (mirror.GetPlane(&point, &normal) == READER_RES_OK)
             it["plane"] = {Points(point, 1)[0], Points(normal, 1)[0]};
         });
  return mirrors;
}
