// Cameras, lights and views, and the standard by which a document is drawn.

#include <algorithm>

#include "config/scene/DraftingStandard.h"
#include "config/scene/Lights.h"
#include "document/Kept.h"
#include "objects/Lists.h"
#include "objects/documents/ModelDoc.h"
#include "objects/scene/Camera.h"
#include "objects/scene/DraftingStandard.h"
#include "objects/scene/SectionViewData.h"

namespace {

constexpr Holds kScene{READER_RES_NOT_SUPPORTED, {3800, 3800}};  // cameras and lights
constexpr Holds kNamedViews{READER_RES_NOT_IN_VERSION};

// An object for each item that the reader finds.
template <class Object, auto kRead>
struct Objects : Listed<Object> {
  Objects(CSolidWorksDoc& root, std::int32_t configId) {
    const auto list = kRead(root, configId);
    this->result = list.result;
    for (const auto& item : list.items) this->items.emplace_back(root.GetSession().lock, item);
  }
};
using Cameras = Objects<CCamera, ReadCameras>;
using SectionViews = Objects<CSectionViewData, ReadSectionViews>;

struct Standard {
  Standard(CSolidWorksDoc& root, std::int32_t configId) {
    const auto& style = root.Get<Kept<ReadDraftingStandard>>(configId).value;
    if (style) object.emplace(root.GetSession().lock, *style);
  }
  std::optional<CDraftingStandard> object;
};

template <LightKind kKind>
struct Lights : Listed<Light> {
  Lights(CSolidWorksDoc& root, std::int32_t configId) : Listed(ReadLights(root, configId, kKind)) {}
};
using enum LightKind;

// Where the host wants what all lights have.
struct LightPlaces {
  WideChar** name;
  double *ambient, *brightness, *specularity, **colour;
  std::uint8_t *isOn, *flag;

  template <class... More>
  READER_RES Fill(const Light& light, const More&... more) const {
    return HandOutEach(name, light.name, ambient, light.ambient, brightness, light.brightness, specularity,
                       light.specularity, colour, light.colour, isOn, light.isOn, flag, light.flag, more...);
  }
  template <class... More>
  READER_RES FillAt(double* x, double* y, double* z, const Light& light, const More&... more) const {
    return Fill(light, x, light.position[0], y, light.position[1], z, light.position[2], more...);
  }
};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetCameraCount(std::uint32_t* count) {
  return Guarded(kScene, [&] { return HandOutCount(count, OfConfig<Cameras>()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCamera(std::int32_t index, ICamera** camera) {
  return Guarded(kScene, [&] {
    return WithItem(OfConfig<Cameras>(), index, [&](CCamera& it) { return HandOut(camera, &it); });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDraftingStandard(IDraftingStandard** standard) {
  return Guarded([&] {
    std::optional<CDraftingStandard>& object = OfConfig<Standard>().object;
    const READER_RES result = HandOut(standard, object ? &*object : nullptr);
    return object ? result : READER_RES_READ_FAILED;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSectionViewCount(std::uint32_t* count) {
  return Guarded(kGeometry, [&] { return HandOutCount(count, OfConfig<SectionViews>()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSectionView(std::int32_t index, ISectionViewData** view) {
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<SectionViews>(), index,
                    [&](CSectionViewData& it) { return HandOut(view, &it); });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAmbientLight(WideChar** name, double* ambient, double* brightness,
                                                 double* specularity, double** colour, std::uint8_t* isOn,
                                                 std::uint8_t* flag) {
  const LightPlaces out{name, ambient, brightness, specularity, colour, isOn, flag};
  return Guarded(kScene, [&] {
    return WithItem(OfConfig<Lights<Ambient>>(), 0, [&](const Light& light) { return out.Fill(light); });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDirectionalLightCount(std::uint32_t* count) {
  return Guarded(kScene, [&] { return HandOutCount(count, OfConfig<Lights<Directional>>()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDirectionalLight(std::int32_t index, WideChar** name, double* ambient,
                                                     double* brightness, double* specularity, double** colour,
                                                     std::uint8_t* isOn, std::uint8_t* flag, double* x,
                                                     double* y, double* z) {
  const LightPlaces out{name, ambient, brightness, specularity, colour, isOn, flag};
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<Lights<Directional>>(), index,
                    [&](const Light& light) { return out.FillAt(x, y, z, light); });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetPointLightCount(std::uint32_t* count) {
  return Guarded(kScene, [&] { return HandOutCount(count, OfConfig<Lights<Point>>()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetPointLight(std::int32_t index, WideChar** name, double* ambient,
                                               double* brightness, double* specularity, double** colour,
                                               std::uint8_t* isOn, std::uint8_t* flag, double* x, double* y,
                                               double* z) {
  const LightPlaces out{name, ambient, brightness, specularity, colour, isOn, flag};
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<Lights<Point>>(), index,
                    [&](const Light& light) { return out.FillAt(x, y, z, light); });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSpotLightCount(std::uint32_t* count) {
  return Guarded(kScene, [&] { return HandOutCount(count, OfConfig<Lights<Spot>>()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSpotLight(std::int32_t index, WideChar** name, double* ambient,
                                              double* brightness, double* specularity, double** colour,
                                              std::uint8_t* isOn, std::uint8_t* flag, double* x, double* y,
                                              double* z, double* targetX, double* targetY, double* targetZ,
                                              double* coneAngle) {
  const LightPlaces out{name, ambient, brightness, specularity, colour, isOn, flag};
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<Lights<Spot>>(), index, [&](const Light& light) {
      const Vector& to = light.target;
      return out.FillAt(x, y, z, light, targetX, to[0], targetY, to[1], targetZ, to[2], coneAngle,
                        light.coneAngle);
    });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::FindLightByName(const WideChar* name, double* falloff1, double* falloff2,
                                                 double* falloff3, double* falloff4) {
  return Guarded(kGeometry, [&] {
    const std::vector<Light>& lights = OfConfig<Lights<Spot>>().items;
    const auto light = name ? std::ranges::find(lights, name, &Light::name) : lights.end();
    if (light == lights.end()) return READER_RES_FAILED;
    const auto& values = light->falloff;
    return HandOutEach(falloff1, values[0], falloff2, values[1], falloff3, values[2], falloff4, values[3]);
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetViewCount(std::uint32_t* count) {
  return Guarded(kNamedViews, [&] {
    const READER_RES result = HandOutCount(count, OfConfig<Kept<ReadNamedViews>>().value);
    // It has those that the author has saved.
    return result == READER_RES_OK ? root_->Streams().First(StreamKind::CMgr).Result() : result;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetViewInfo(std::int32_t index, NamedViewRecord* record) {
  return Guarded(kNamedViews, [&] {
    return WithItem(OfConfig<Kept<ReadNamedViews>>().value, index, [&](const View& view) {
      if (!record) return READER_RES_FAILED;
      record->name = CopyForHost(view.name);
      std::ranges::copy(view.transform, record->matrix);
      record->kind =
          view.kind >= 1 && view.kind <= View::kStandardViews ? view.kind : View::kStandardViews + 1;
      return READER_RES_OK;
    });
  });
}
