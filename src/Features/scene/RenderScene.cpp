/*
 * Moves the stream past a render scene and keeps nothing of it; `passLook` must consume exactly
 * one look per call, or the rest is misread.
 */
#include "Features/scene/RenderScene.h"

#include "archive/LayoutText.h"

void PassRenderScene(su_CArchive& in, const std::function<void()>& passLook) {
  const bool isOld = in.Version() <= 4400;
  in.Pass(R"(
      str*3 skip16 {u32: u32 str*2 skip16} skip96 str skip64 str skip84
      [>=4100 u32] [>4400 skip24] [>4700 u32] [>6000 u32])");
  const auto looks = in.Read<std::int32_t>();
  for (std::int32_t i = 0; i < looks && in; ++i) {
    in.Skip(isOld ? 8 : 16);
    passLook();
    if (isOld) {
      in.Pass("skip76 [>4100 skip12]");
    } else {
      // The width depends on the place in the list, not on the look.
      in.Skip(i == 6 ? 32 : i == 7 ? 36 : 76);
    }
  }
  in.Pass("skip84 transform obj");  // the face on which the floor lies
  in.Pass("skip48 [>3800 u32] [>4400 u32] [>6000 skip24 transform]");
}
