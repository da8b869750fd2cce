#include "Features/scene/Views.h"

#include "Features/Placement.h"
#include "Features/looks/Colour.h"

View ReadViewHead(CDataParser& in) {
  View view{in.ReadCString()};
  const auto rotation = ReadTransform(in).rotation;
  const Placement zoom = ReadPlacement(in);
  view.transform = Placement{rotation, zoom.translation, zoom.scale}.Matrix();
  in.Pass("skip3 u32 f64");
  if (in.Version() > 2200) in.Read(&view.sectionCount);
  return view;
}

void ReadViewEnd(CDataParser& in, View& view) {
  if (in.Version() > 2800) in.Read(&view.kind);
  in.Pass("[>6000 skip8] [>9000 skip20] [>14000 u32]");
}

void ReadSectionCut(CDataParser& in, SectionPlane& section) {
  for (double* value : {&section.distance, &section.angleA, &section.angleB}) in.Read(value);
  section.isFlipped = in.Read<std::uint32_t>() == 0;
  in.Skip(28);
  section.colour = Fractions(ReadColour(in));
  in.Pass("[>4700 u32*2] [>5000 skip52] [>6000 u32] [>7000 skip8] [>8000 skip52]");
}
