#include "Features/scene/RenderScene.h"

void PassRenderScene(su_CArchive& in, const std::function<void()>& passLook) {
  in.Pass(kRenderSceneHead);
  in.Pass("skip28 [>4700 u32] [>6000 u32]");
  const auto lights = in.Read<std::int32_t>();
  for (std::int32_t i = 0; i < lights && in; ++i) {
    in.Skip(16);
    passLook();
    in.Skip(i == 6 ? 32 : i == 7 ? 36 : 76);
  }
  in.Pass("skip84 transform obj");  // the face on which the floor lies
  in.Pass("skip56 [>6000 skip24 transform]");
}
