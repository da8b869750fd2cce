#include "Features/dimensions/Measures.h"

#include "Features/Feature.h"
#include "Features/Placement.h"
#include "Features/references/ComponentEntities.h"
#include "Features/sketches/SketchRecord.h"
#include "Features/tolerances/Scheme.h"
#include "archive/LayoutText.h"

namespace {

// clang-format off
constexpr std::u16string_view kCalloutNames[] = {
    u"", u"<sft_holeDia>", u"<sft_holeDep>", u"<sft_cbDep>", u"<sft_cbDia>", u"<sft_csDia>", u"<sft_csAng>",
    u"", u"<sft_slotLen>", u"<sft_slotWid>", u"<sft_slotHgt>", u"<sft_bsDia>", u"<sft_bsLen>",
    u"", u"<sft_threadDesc>", u"<sft_chamferDepth1>", u"<sft_chamferDepth2>", u"<sft_chamferAng>",
    u"<sft_nscsDia>", u"<sft_nscsAng>", u"<sft_fscsDia>", u"<sft_fscsAng>", u"<sft_midcsDia>",
    u"<sft_midcsAng>", u"<sft_msgnearside>", u"<sft_msgmidside>", u"<sft_msgfarside>"};
// clang-format on

void ReadDisplay(CDataParser& in, ToleranceBlock::Display& display) {
  display.flag = in.Read<std::uint8_t>() == 1;
  in.Read(&display.b);
  in.Skip(8);
  in.Read(&display.a);
}

}  // namespace

ToleranceBlock ReadTolerance(CDataParser& in) {
  ToleranceBlock block;
  in.Read(&block.kind);
  if (in.Version() > 2200) in.Read(&block.word);
  in.Read(&block.max);
  in.Read(&block.min);
  ReadDisplay(in, block.first);
  block.first.text = in.ReadCString();
  block.second.text = in.ReadCString();
  block.flag = in.Read<std::uint8_t>() == 1;
  in.Read(&block.code);
  ReadDisplay(in, block.second);
  in.Pass("u16 [>9000 u32] [>11000 str*3 u32]");
  return block;
}

void moXParameter_c::Serialize(su_CArchive& in) {
  if (const auto* node = in.ReadIf<moNodeName_c>("moNodeName_c")) name = node->text;
  in.Pass("parameterhead obj");
  in.Read(&value);
  in.Skip(1);
}

void moUserUnits_c::Serialize(su_CArchive& in) {
  in.Pass("units");
  code = static_cast<std::uint32_t>(Class().kind + in.Read<std::int16_t>());
  in.Pass(Class().layout);
}

void Measure::ReadValue(su_CArchive& in) {
  in.Skip(4);
  parameter = in.ReadIf<moXParameter_c>();
  tolerance = in.ReadIf<moDimTolerance_c>("moDimTolerance_c");
}

void moRefDimXE_c::Serialize(su_CArchive& in) {
  ReadValue(in);
  in.Pass("u32*2 [>2200 u32] [>3400 u32]");
  if (in.Version() > 3800 && IsOf(in.PassObject(), "moSwiftDispAnchor_c")) in.Pass("[>4400 u32]");
  in.Pass("[>9000 u16]");
  placement = ReadTransform(in).Matrix();
  if (in.Read<std::uint8_t>() != 0) in.Read(&direction);
  in.Pass(R"(
      a:u8 [>3400 ?a(skip24)]
      u32 obj<moDimPlaneEntTag_c> u32 obj u32
      [>2500 u32] [>3400 u32])");
  in.Times(Class().kind, [&] {
    in.Skip(2);
    const auto* measured = in.ReadIf<su_CObject>();
    if (const auto* inScheme = dynamic_cast<const moSwiftXRef_c*>(measured)) {
      features.insert(features.end(), inScheme->ids.begin(), inScheme->ids.end());
    } else if (const auto* inModel = dynamic_cast<const moCompX_c*>(measured)) {
      entities.push_back(inModel->entity);
    } else if (measured && measured->Class().name.starts_with("moComp")) {
      entities.emplace_back();  // such as a silhouette, which no host can be told
    }
  });
  in.Pass(Class().layout);
}

void sgXXDist::Serialize(su_CArchive& in) {
  ReadValue(in);
  in.Pass("skip12 [>=3100 u16] skip8 [>2200 u32] [>3800 u32 ?u16(skip120)]");
  entities.assign(Is("sgCircleDim") && in.Version() < 3100 ? 1 : Class().kind, {.kind = EntityKind::Sketch});
  in.Times(entities.size(), [&] { in.Pass("obj"); });
  in.Pass(Class().layout);
}

bool moXXDimHandle_c::PassHead(su_CArchive& in) {
  in.Pass(R"(
      [>7000 obj] u32*3 [<8000 u16] [>3400 u32*2] u32
      [>3400 u32*2 instance] skip11
      [>3100 u32] [>3800 u32] [<=7000 [>3800 u32] [>4400 u32 u16] [>4700 u32]])");
  if (in.Version() <= 7000) return true;
  const bool hasFeature = in.PassObject();
  in.Skip(hasFeature ? 12 : 10);
  if (in.Read<std::uint16_t>() == 0) return true;
  in.Skip(hasFeature ? 4 : 2);  // in another document, by its number
  return !hasFeature;
}

void moXXDimHandle_c::Serialize(su_CArchive& in) {
  if (!PassHead(in)) return;
  if (Class().kind == OfModel) {
    measure = in.ReadIf<moRefDimXE_c>();
    return;
  }
  const auto* sketch = dynamic_cast<const sgSketch*>(in.PassObject());
  if (Class().kind != OfSketch) return in.Pass(Class().layout);
  const auto index = in.Read<std::uint32_t>();
  if (!sketch) return;
  const auto& dimensions = Is("moSkDimHandleRadial_c") ? sketch->radialDimensions : sketch->dimensions;
  const auto* found = index < dimensions.size() ? dynamic_cast<const sgXXDist*>(dimensions[index]) : nullptr;
  if (found && found->Weight() > 0 && in.Repeat(found->Weight())) measure = found;
}

void moCalloutVariable::Serialize(su_CArchive& in) {
  variable.kind = static_cast<CalloutVariable::Kind>(Class().kind);
  if (const auto index = in.Read<std::uint32_t>(); index < std::size(kCalloutNames))
    variable.name = kCalloutNames[index];
  const auto* tolerance = in.ReadIf<moDimTolerance_c>("moDimTolerance_c");
  if (tolerance) variable.tolerance = tolerance->block;
  in.Pass("[>8000 u32] [>9000 u32*2]");
  if (variable.kind == CalloutVariable::String) {
    variable.text = in.ReadCString();
  } else {
    in.Read(&variable.value);
  }
  in.Pass(Class().layout);
}

void moHwCalloutData_c::Serialize(su_CArchive& in) {
  in.Skip(2);
  in.Times(in.ReadCount(), [&] {
    if (const auto* one = in.ReadIf<moCalloutVariable>()) variables.push_back(one->variable);
  });
  in.Pass("[>4400 u32] [>6000 u32] [>8000 skip8 str*2 u16] [>9000 u32]");
}
