/*
 * Reads what records that show a dimension or a table begin with: the owner, the views and the
 * lines. ReadDisplayPlace calls the other two readers in stream order and stops early for old
 * versions.
 */
#include "Features/annotations/DisplayHead.h"

#include "Features/annotations/Views.h"
#include "archive/LayoutText.h"

namespace {

StoredLine ReadLine(CDataParser& in) {
  StoredLine line;
  line.isOfDocument = in.Read<std::uint32_t>() != 0;
  line.weight = in.Read<std::int16_t>();
  in.Read(&line.customWeight);
  line.style = in.Read<std::int16_t>();
  in.Skip(2);
  return line;
}

}  // namespace

std::vector<std::uint32_t> ReadViewIndices(CDataParser& in) {
  std::vector<std::uint32_t> indices = in.ReadSeveral<std::uint32_t>(in.Read<std::int32_t>());
  if (indices.empty()) indices = {AnnotationView::kUnassigned};
  return indices;
}

StoredLines ReadLines(CDataParser& in) {
  StoredLines lines;
  lines.frame = ReadLine(in);
  lines.leader = ReadLine(in);
  in.Pass("skip16 [>4100 u32]");
  // The extension line has its style before its weight, so ReadLine does not fit it.
  if (in.Version() > 6000) {
    lines.extension.isOfDocument = in.Read<std::uint32_t>() != 0;
    in.Read(&lines.extension.style);
    lines.extension.weight = in.Read<std::int16_t>();
    in.Read(&lines.extension.customWeight);
    in.Skip(8);
  }
  in.Pass("[>7000 u32] [>10000 u32] [>13000 skip152]");
  return lines;
}

DisplayPlace ReadDisplayPlace(su_CArchive& in) {
  DisplayPlace place;
  in.Pass("u16 obj skip21");  // its folder
  // Up to version 2500 ownerIndex keeps its 0xFFFFFFFF.
  if (in.Version() > 2500) {
    in.Pass("skip8 [>3800 u32]");
    in.Read(&place.ownerIndex);
    in.Pass("[>3400 u32] [>3800 u32] skip16");
  }
  in.Skip(52);
  // Here views stays wholly empty, without even the kUnassigned that ReadViewIndices would put in.
  if (in.Version() <= 2800) return place;
  in.Pass("transform");
  place.views = ReadViewIndices(in);
  in.Pass("skip13 [>3100 u32] [>3400 obj skip12]");
  if (in.Version() > 3800) place.lines = ReadLines(in);
  return place;
}
