/*
 * Reads the view indices and the lines of an annotation from a stream. ReadLines takes the frame
 * and the leader through the same ReadLine, and the extension line, laid out differently, by
 * itself above version 6000.
 */
#include "Features/annotations/Display.h"

#include "Features/annotations/Views.h"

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
  std::vector<std::uint32_t> indices;
  in.Times(in.Read<std::int32_t>(), [&] { indices.push_back(in.Read<std::uint32_t>()); });
  // An empty list becomes one kUnassigned entry, so callers find at least one index.
  if (indices.empty()) indices = {AnnotationView::kUnassigned};
  return indices;
}

StoredLines ReadLines(CDataParser& in) {
  StoredLines lines;
  lines.frame = ReadLine(in);
  lines.leader = ReadLine(in);
  in.Pass("skip16 [>4100 u32]");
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
