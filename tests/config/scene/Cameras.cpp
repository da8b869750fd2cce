#include "config/scene/Cameras.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "kit/writers/features/SceneWriter.h"

TEST(Cameras, AreReadOverWhatTheyHoldOnTo) {
  static constexpr Vector kTarget{1, 2, 3};
  using Write = void (*)(SceneWriter&);
  const Write point = [](SceneWriter& out) { out.Selection().Point(kTarget).Fill("[=3800 u16]"); };
  const Write line = [](SceneWriter& out) { out.Selection().F64(0, 2, 5, 5, 5, 0, 1, 0).U8(0); };
  const Write oldLine = [](SceneWriter& out) {
    out.Selection().F64(5, 5, 5, 0, 1, 0, 0).U8(0).F64(2).U16(0);
  };
  const Write plane = [](SceneWriter& out) {
    out.Selection().F64(-2, 2, 2, -2, 5, 5, 5, 0, 1, 0).Fill("transform skip18");
  };
  const Write oldPlane = [](SceneWriter& out) {
    out.Selection().Point(kTarget).F64(0, 1, 0, -2, 2, 2, -2).Fill("transform");
  };
  const Write emptyPlane = [](SceneWriter& out) { out.Selection().F64(-1, 1, 1, -1); };
  const Write emptyLine = [](SceneWriter& out) { out.Selection().F64(0, 1).U8(0).U32(~0u, ~0u).Zeros(6); };
  const Write sketchLine = [](SceneWriter& out) {
    out.Selection().F64(0, 2).U8(0).U32(~0u, ~0u).Zeros(6).F64(5, 5, 5, 0, 1, 0, 2).Zeros(6);
  };
  const struct {
    int version;
    Write target;
    bool hasWayUp;
  } cases[] = {{3800, nullptr, false},  {3800, point, false},    {3800, oldLine, false},
               {4400, point, true},     {9000, line, true},      {9000, plane, false},
               {16000, point, true},    {3800, oldPlane, false}, {9000, emptyPlane, true},
               {9000, emptyLine, true}, {9000, sketchLine, true}};
  for (const auto& it : cases) {
    SCOPED_TRACE(&it - cases);
    SceneWriter out(it.version);
    out.Head(u"Camera1", 9)
        .Fill("[>3800 skip8] [>4400 u32] [>9000 u32]")
        .U32(1, 0, 0, 1)
        .Fill("[>3800 skip8]");
    out.F64(0, 0, 5).U32(0).Null().F64(0).U32(0).F64(1, 2, 3).U32(0);
    if (it.target) {
      it.target(out.Class("moPointRef_w").Point(kTarget));
      out.Fill("[>3800 skip6]");
    } else {
      out.Null();
    }
    out.F64(0, 0.1, 0.2, 0.3).U32(it.hasWayUp, 0).Null();
    if (it.hasWayUp) line(out);
    out.Fill("[>4700 u32 str]").U32(1).F64(4, 5, 6);
    it.version > 3800 ? out.F64(3, 2).U32(0) : out.F64(1.5);
    out.U32(1).F64(7).U32(0).Null().Zeros(8).F64(8);

    CDataParser in = out.Parser();
    in.FindBytes(kTextMarker);
    const Camera camera = ReadCamera(in, false);
    EXPECT_EQ(camera.position, (Vector{1, 2, 8}));
    EXPECT_EQ((Vector{camera.roll, camera.aspectRatio, camera.parameter2}), (Vector{0.3, 1.5, 8}));
  }
}
