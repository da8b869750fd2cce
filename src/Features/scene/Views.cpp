/*
 * Reads views and the planes that cut them. A view comes in two halves because its sections stand
 * between them: ReadViewHead gives their number, that many records follow, and ReadViewEnd takes
 * the rest. The record classes use the same functions but drop the results.
 */
#include "Features/scene/Views.h"

#include "Features/Placement.h"
#include "Features/looks/Colour.h"
#include "archive/Archive.h"
#include "archive/LayoutText.h"

namespace {

void ReadSection(su_CArchive& in) {
  SectionPlane section;
  in.Pass("obj");
  ReadSectionCut(in, section);
  in.Pass("[>14000 obj*2]");
}

void ReadView(su_CArchive& in) {
  View view = ReadViewHead(in);
  // Nothing goes into view.sections here, so its size of kMostSections sets no limit to this loop.
  in.Times(view.sectionCount, [&] { in.Pass("obj<moSectionModelData_c>"); });
  ReadViewEnd(in, view);
}

constexpr RecordClass kViewsRows[] = {
    {"moView_c", "", Create<ReadBy<ReadView>>},
    {"moSectionModelData_c", "", Create<ReadBy<ReadSection>>},
    {"moLiveSection_c", R"(
        feature u32*4 [>4400 skip10] skip54
        [>6000 skip4] skip82
        [>5000 skip2] [>12000 skip4]
        obj skip128 {u32: skip1 {u32: skip1}} skip60
        {u32: obj})"},
    {"moLiveSectionFolder_c", "feature sectionfolder"},
    {"moCameraFeature_c", R"(
        feature skip74 obj skip40 obj skip40 obj
        ?u32(skip40 [>4700 skip8])
        [>4700 str skip44] skip20 obj skip16)"},

    // No document has shown these yet: look here first for a wrong width.
    {"moLiveSectionEdge_c", "obj {u32: skip1 {u32: skip1}}"},
    {"moPlaneSectionFolder_c", "feature sectionfolder"},
    {"moZone_c", "feature featuretail {u16: obj}"},
};
const RecordFamily kViewsFamily(kViewsRows);

}  // namespace

View ReadViewHead(CDataParser& in) {
  View view{in.ReadCString()};
  const auto rotation = ReadTransform(in).rotation;
  const Placement zoom = ReadPlacement(in);
  // Two placements are stored: the rotation comes from the first, the translation and the scale
  // from the second.
  view.transform = Placement{rotation, zoom.translation, zoom.scale}.Matrix();
  in.Pass("skip3 u32 f64");
  // Older documents store no count, so it stays 0 and no section is expected.
  if (in.Version() > 2200) in.Read(&view.sectionCount);
  return view;
}

void ReadViewEnd(CDataParser& in, View& view) {
  // Up to version 2800 the kind keeps 0xFFFFFFFF, which is none of the stored views' 0 to 9.
  if (in.Version() > 2800) in.Read(&view.kind);
  in.Pass("[>6000 skip8] [>9000 skip20] [>14000 u32]");
}

// Leaves section.from as it was, since the plane is named by the reference before these fields.
void ReadSectionCut(CDataParser& in, SectionPlane& section) {
  for (double* value : {&section.distance, &section.angleA, &section.angleB}) in.Read(value);
  section.isFlipped = in.Read<std::uint32_t>() == 0;
  in.Skip(28);
  section.colour = Fractions(ReadColour(in));
  in.Pass("[>4700 u32*2] [>5000 skip52] [>6000 u32] [>7000 skip8] [>8000 skip52]");
}
