#include "Features/dimensions/DisplayDimensions.h"

#include <bitset>

#include "Features/Placement.h"
#include "Features/annotations/Texts.h"
#include "archive/LayoutText.h"

void DisplayDim_c::Serialize(su_CArchive& in) {
  block.kind = static_cast<DisplayDimKind>(Class().kind);
  place = ReadDisplayPlace(in);
  ReadTextAndPoints(in);
  ReadOptions(in);
  ReadEnd(in);
  if (block.kind == DisplayDimKind::Angular) ReadAngular(in);
  if (block.kind == DisplayDimKind::Radial) ReadRadial(in);
  in.Pass(Class().layout);
}

void DisplayDim_c::ReadTextAndPoints(su_CArchive& in) {
  PlacedText text = ReadPlacedText(in);
  block.position = text.position;
  textFormat = std::move(text.format);
  in.Skip(4);
  if (const auto* handle = in.ReadIf<moXXDimHandle_c>()) measure = handle->measure;
  for (std::uint32_t& word : block.wordPair) word = static_cast<std::uint32_t>(in.Read<std::int16_t>());
  in.Skip(2);
  std::u16string& joined = block.textParts[4].emplace();
  for (OptionalText& part : std::span(block.textParts).first(4)) joined += part.emplace(in.ReadCString());

  vectors.fill(in.Read<Vector>());
  if (block.kind == DisplayDimKind::Angular) vectors = {};  // they come later
  in.Skip(8);
  in.Read(&block.size);
  in.Skip(8);
  block.sizeUnset = in.Read<double>() == -1;
  in.Read(&points);
  in.Pass("skip24 ?u32(skip56)");
}

void DisplayDim_c::ReadOptions(su_CArchive& in) {
  const auto word = [&] { return in.Read<std::int16_t>(); };
  block.wordG = word();
  block.wordF = word();
  in.Skip(4);
  block.codeC = word();
  block.codeA = word();
  block.wordE = word();
  in.Skip(24);
  if (block.kind != DisplayDimKind::Other) in.Skip(28);
  block.codeD = word();
  block.codeB = word();
  const std::bitset<32> flags = in.Read<std::uint32_t>();
  block.flagBit2 = flags[2];
  block.flagBit4 = flags[4];
  block.flagBit5 = flags[5];
  if (block.wordE == 0 && flags[6]) block.wordE = -1;
  block.flagBit7 = flags[7];
  block.notFlag2Bit6 = !flags[8 + 6];
  block.flag4Bit2 = flags[24 + 2];
  in.Pass("?u32(arr) ?u32(arr) str");
  in.Times(2, [&] {
    if (const auto* unit = in.ReadIf<moUserUnits_c>()) block.unit = unit->code;
  });
  in.Read(&block.style);
  block.styleUnset = block.style == 0xFFFFFFFF;
  in.Read(&block.dimension.value);
  in.Pass("skip12 {u32: f64} favourite skip8");
  for (std::uint32_t& select : block.select) select = static_cast<std::uint32_t>(word() + 1);
  in.Skip(4);
}

void DisplayDim_c::ReadEnd(su_CArchive& in) {
  in.Pass("[>2500 skip28] [>4400 skip16]");
  if (in.Version() <= 2800) return;
  in.Read(&block.shortH);
  if (in.Version() > 3100) block.flagH = in.Read<std::uint32_t>() != 0;
  in.Pass("skip128 str*2 [>4400 str*2] [>3100 u32] [>3400 skip8] [>3800 skip26] [>4700 u16] [>5000 skip28]");
  if (in.Version() <= 6000) return;
  in.Skip(4);
  block.flagJ = in.Read<std::uint32_t>() == 1;
  block.flagI = in.Read<std::uint32_t>() == 1;
  in.Skip(12);
  block.text = in.ReadCString();
  in.Pass("str u32 [>8000 skip8 str skip36] [>9000 u32] [>10000 str]");
}

void DisplayDim_c::ReadAngular(su_CArchive& in) {
  in.Skip(2);
  if (in.Read<std::uint16_t>() == 0) return;
  in.Skip(1);
  in.Read(&vectors);
  in.Skip(36);
}

void DisplayDim_c::ReadRadial(su_CArchive& in) {
  in.Read(&radialFlags);
  in.Pass("skip99");
  std::size_t part = 5;
  in.Times(in.Read<std::int32_t>(), [&] {
    std::u16string text = in.ReadCString();
    if (part < block.textParts.size()) block.textParts[part++] = std::move(text);
  });
  if (const auto* callout = in.ReadIf<moHwCalloutData_c>("moHwCalloutData_c")) {
    block.calloutVariables = callout->variables;
  }
  in.Pass("[>2200 str] [>2800 u16]");
  if (in.Version() <= 2800 || in.Read<std::uint32_t>() == 0) return;
  radialTransform = ReadTransform(in).Matrix();
}
