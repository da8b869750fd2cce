/*
 * Runs the readers of views, planes, cameras and other parts of a scene over the same bytes, once
 * for each version in kVersions. The seeds are written for those versions too, but a seed does not
 * say for which, so each is also read as the other version.
 */
#include "archive/LayoutText.h"
#include "config/features/MacroFeature.h"
#include "config/scene/AnnotationViews.h"
#include "config/scene/Cameras.h"
#include "config/scene/CoordSystems.h"
#include "config/scene/DraftingStandard.h"
#include "config/scene/Lights.h"
#include "config/scene/Views.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/features/SceneWriter.h"

namespace {

constexpr int kVersions[] = {3800, 16000};

std::vector<Buffer> Seeds() {
  std::vector<Buffer> seeds;
  for (const int version : kVersions) {
    SceneWriter views(version), plane(version), system(version), camera(version);
    views.Count(2);
    // The last argument is false at 3800 and true at 16000.
    views.View(u"cut", 10, {1, 2}, version > 14000).View(u"mine", 10).StandardViews().Count(1);
    views.Class("moAnnotationView_c").String(u"*Top").Zeros(150);
    plane.Plane(u"Front", 2, 0, true).Class("moRelMgr_c").Zeros(99).Object("moMacroFeature_c").Feature(u"m");
    system.ReferenceFeature(u"c", 5).Class("a").Class("b").Selection().Point({}).U16(1, 2).Object("c").U16(1);
    system.SelectedPlane({}, {0, 1, 0}).Point({0, 1, 0}).Zeros(70);
    // At 3800 the gate stays shut, since 3800 is not above itself; at 16000 the 24 further bytes
    // follow the 44.
    camera.Head(u"c", 5).Fill("skip44 [>3800 skip24]").Object("a");
    for (int i = 0; i < 4; ++i) camera.SelectedPlane({}, {0, 1, 0});
    seeds.insert(seeds.end(), {views.Data(), plane.Data(), system.Data(), camera.Data()});
  }
  return seeds;
}

}  // namespace

FUZZ(Scene, Seeds()) {
  for (const int version : kVersions) {
    CDataParser in(data, version);
    FindNamedViews(in, in);
    FindAnnotationViews(in);
    ReadMacroFeature(in, u"m");
    FindStyle(in, true);
    // Moves on to a text marker for the readers below. Without one they run all the same.
    in.FindBytes(kTextMarker);
    for (const bool inAssembly : {false, true}) {
      ReadCoordSystem(in, inAssembly);
      ReadCamera(in, inAssembly);
    }
    ReadLight(in, LightKind::Spot);
    ReadRefPlane(in, true);
  }
}
