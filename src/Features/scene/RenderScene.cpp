#include "Features/scene/RenderScene.h"

bool PassRenderScene(CDataParser& in, const std::function<void()>& passLook,
                     const std::function<bool()>& passOther) {
  in.Pass(kRenderSceneHead);
  in.Pass("skip28 [>4700 u32] [>6000 u32]");
  const auto lights = in.Read<std::int32_t>();
  for (std::int32_t i = 0; i < lights && in; ++i) {
    in.Skip(16);
    passLook();
    in.Skip(i == 6 ? 32 : i == 7 ? 36 : 76);
  }
  in.Pass("skip84 transform");
  if (!passOther()) return false;
  in.Pass("skip56 [>6000 skip24 transform]");
  return true;
}
