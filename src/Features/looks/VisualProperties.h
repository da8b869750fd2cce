#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

#include "archive/Archive.h"

// How something looks, as records of all kinds carry it.

struct Texture {
  std::array<double, 2> scale{};
  std::array<double, 10> carried{};
  double angle = 0;
  std::u16string path{};
  std::int32_t mode = 0;
  std::array<double, 2> mappingPair{};
};

// What documents know of an appearance since they name it after a file.
struct AppearanceData {
  std::u16string label{};
  std::uint8_t mappingType = 0;
  std::uint32_t colour = 0;
  std::array<float, 10> directions{};
  std::array<float, 3> optionalValues{-1, -1, -1};
  std::array<float, 2> mapping6{};
  std::u16string path{};
  std::uint32_t secondaryColour = 0;
  std::uint8_t blendCode = 0;
  std::array<float, 2> mappingPair{};
};

struct VisualProperties {
  std::uint32_t colour = 0;  // red in the lowest byte, then green and blue
  std::u16string materialName;
  std::u16string path{};
  std::array<double, 6> lighting{};
  std::optional<Texture> texture;
  std::optional<AppearanceData> appearance;
  std::uint32_t usesAppearance = 0;
  std::uint32_t lastWord = 0;  // of versions above 5000
  std::int32_t version = 0;    // in which it was read

  // Not when it names an appearance that the document doesn't hold.
  bool IsAvailable() const {
    return version <= 3800 || usesAppearance == 0 || (appearance && !appearance->label.empty());
  }
  // It is no more than the texture that came with a material.
  bool IsOfMaterial() const {
    return version > 3100 && !appearance && texture && texture->mode == 1 && !materialName.empty();
  }
};

using Look = std::shared_ptr<const VisualProperties>;
inline Look IfAvailable(Look look) { return look && look->IsAvailable() ? look : nullptr; }

VisualProperties ReadVisualProperties(CDataParser& in);

class moVisualProperties_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override {
    properties = std::make_shared<VisualProperties>(ReadVisualProperties(in));
  }

  Look properties;
};
