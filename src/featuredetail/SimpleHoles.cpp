#include "featuredetail/SimpleHoles.h"

#include <algorithm>

#include "config/scene/Selection.h"
#include "document/SolidWorksDoc.h"
#include "featuredetail/DetailScan.h"
#include "platform/Text.h"
#include "streams/Biography.h"
#include "streams/Keywords.h"

namespace {

// The versions in which it was saved as a document, not as a template.
std::vector<std::uint32_t> GetDocumentSaveVersions(CSolidWorksDoc& root) {
  std::vector<std::uint32_t> versions;
  for (const Save& save : root.Get<CBiography>().Saves()) {
    if (DocumentTypeOf(save.openedAs) || DocumentTypeOf(save.savedAs)) versions.push_back(save.version);
  }
  return versions;
}

// The class of old cuts is that of all cuts in assemblies, unless these are as old.
bool HasOldCuts(CSolidWorksDoc& root, const DetailScan& scan) {
  if (!scan.HasClass("moCut_c")) return false;
  return root.Info().type == DocumentType::Part ||
         std::ranges::any_of(GetDocumentSaveVersions(root), [](std::uint32_t it) { return it < 3800; });
}

std::vector<SimpleHole::Circle> CirclesOf(const SketchRecord& record, const CDataParser& behindLists) {
  std::map<std::int32_t, Size> diameters;
  for (const SketchDimension& it : ReadSketchDimensions(behindLists)) {
    if (it.isRadial)
      diameters.emplace(it.entity,
                        Size{it.type == SketchDimension::Diameter ? it.value : 2 * it.value, it.tolerance});
  }
  const std::vector<PointRecord>& points = record.lists.points;
  std::map<std::uint16_t, SimpleHole::Circle> byStart;
  for (std::int32_t i = 0; i < std::ssize(record.lists.arcs); ++i) {
    const CurveRecord& arc = record.lists.arcs[i];
    const std::uint16_t start = arc.points[0], centre = arc.points[2];
    if (arc.kind != EntityRecord::kDrawn || start != arc.points[1]) continue;
    if (std::max(start, centre) >= points.size() || points[start].isExcluded) continue;
    const Vector& at = points[centre].at;
    const Size measured{2 * Distance(points[start].at, at), ToleranceBlock()};
    byStart.insert({start, {{at[0], at[1]}, diameters.try_emplace(i, measured).first->second}});
  }
  std::vector<SimpleHole::Circle> circles;
  for (auto& [start, circle] : byStart) circles.push_back(std::move(circle));
  return circles;
}

void ReadSketch(DetailScan& scan, const ScannedFeature& feature, SimpleHole& hole) {
  for (const std::int32_t id : scan.ChildrenOf(feature)) {
    const Sketch* sketch = scan.SketchOf(id);
    if (!sketch) continue;
    hole.circles = CirclesOf(*sketch->record, scan.At(sketch->record->end));
    hole.toModel = Inverse(sketch->toSketch);
    return;
  }
}

// A cut that ends at a face of the part has a depth that means nothing.
void ReadEnd(DetailScan& scan, const ScannedFeature& feature, SimpleHole& hole) {
  CDataParser lastSelection = feature.data;
  lastSelection.Seek(lastSelection.Size());
  const bool hasSelection = lastSelection.FindBytesBackward(kSelectionMarker, feature.data.Position());
  for (const Dimension& dimension : scan.DimensionsOf(feature)) {
    const KeywordRecord* shown = feature.Shown(dimension);
    if (!shown) continue;
    if (shown->text.find(u'°') != std::u16string::npos) {
      if (!hole.draft) hole.draft = SizeOf(dimension);
    } else if (!hole.depth) {
      const bool endsAtFace = hasSelection && dimension.rest.Position() <= lastSelection.Position();
      if (feature.isInAssembly || dimension.isInEquation || !endsAtFace) hole.depth = SizeOf(dimension);
    }
  }
}

}  // namespace

Listed<SimpleHole> ReadSimpleHoles(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  if (scan.IsWithout("moSketchHole")) return {};
  if (HasOldCuts(root, scan)) return {READER_RES_READ_FAILED};
  return ReadCuts(scan);
}

Listed<SimpleHole> ReadCuts(DetailScan& scan) {
  const auto read = [&](const ScannedFeature& feature, SimpleHole& hole) {
    ReadSketch(scan, feature, hole);
    ReadEnd(scan, feature, hole);
  };
  return ReadDetails<SimpleHole>(Unsuppressed(scan.OfElement("Cut")), read);
}
