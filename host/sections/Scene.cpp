#include "host/sections/Scene.h"

#include "api/ReferenceGeometry.h"
#include "api/Scene.h"
#include "host/Ask.h"

namespace {

using Count = READER_RES (IModelDoc::*)(std::uint32_t*);

// These take over what the library has handed out.
Json Name(WideChar* name) {
  Json value = ToUtf8(name);
  reader.DeleteMemory(name);
  return value;
}

Json Triple(double* block) {
  Json value = {block[0], block[1], block[2]};
  reader.DeleteMemory(block);
  return value;
}

template <class Describe>
void AddAll(Json& list, IModelDoc& model, Count ask, Describe describe) {
  std::uint32_t count = 0;
  (model.*ask)(&count);
  for (std::uint32_t i = 0; i < count; ++i) list.push_back(describe(static_cast<std::int32_t>(i)));
}

template <class Item, class Describe>
Json List(const Document& document, Count count, READER_RES (IModelDoc::*get)(std::int32_t, Item*),
          Describe describe) {
  Json list;
  AddAll(list, *document.model, count, [&](std::int32_t index) {
    Item item{};
    return (document.model->*get)(index, &item) == READER_RES_OK ? describe(item) : Json::object();
  });
  return list;
}

template <class Info>
Json Feature(const Info& info, const Json& geometry) {
  Json it = {{"name", Name(info.name)}, {"suppressed", info.suppressed != 0}, {"hidden", info.state != 0}};
  it.update(geometry);
  return it;
}

// The library is called with the places for what all lights have, and those that are given here.
template <class Ask, class... More>
Json Light(const char* kind, Ask ask, More*... more) {
  WideChar* name = nullptr;
  double ambient = 0, brightness = 0, specularity = 0, *colour = nullptr;
  std::uint8_t isOn = 0, flag = 0;
  if (ask(&name, &ambient, &brightness, &specularity, &colour, &isOn, &flag, more...)) return nullptr;
  return {{"name", Name(name)},        {"kind", kind},       {"on", isOn != 0},
          {"colour", Triple(colour)},  {"ambient", ambient}, {"brightness", brightness},
          {"specularity", specularity}};
}

template <class Get, class... More>
Json PlacedLight(const char* kind, IModelDoc& model, Get get, std::int32_t index, More*... more) {
  double at[3] = {};
  Json it = Light(
      kind, [&](auto... out) { return (model.*get)(index, out...); }, at, at + 1, at + 2, more...);
  it["position"] = at;
  return it;
}

}  // namespace

Json ReadPlanes(const Document& document) {
  return List(document, &IModelDoc::GetRefPlaneCount, &IModelDoc::GetRefPlaneInfo,
              [](const RefPlaneInfo& plane) {
                return Feature(plane, {{"transform", plane.transform}});
              });
}

Json ReadAxes(const Document& document) {
  return List(document, &IModelDoc::GetRefAxisCount, &IModelDoc::GetRefAxisInfo, [](const RefAxisInfo& axis) {
    return Feature(axis, {{"point", axis.point}, {"direction", axis.direction}});
  });
}

Json ReadPoints(const Document& document) {
  return List(document, &IModelDoc::GetRefPointCount, &IModelDoc::GetRefPointInfo,
              [](const RefPointInfo& point) {
                return Feature(point, {{"position", point.position}});
              });
}

Json ReadCoordinateSystems(const Document& document) {
  return List(document, &IModelDoc::GetCoordSystemCount, &IModelDoc::GetCoordSystemInfo,
              [](const CoordSysInfo& system) {
                return Feature(system, {{"transform", system.frame}});
              });
}

Json ReadViews(const Document& document) {
  return List(document, &IModelDoc::GetViewCount, &IModelDoc::GetViewInfo, [](const NamedViewRecord& view) {
    return Json{{"name", Name(view.name)}, {"kind", view.kind}, {"transform", view.matrix}};
  });
}

Json ReadSectionViews(const Document& document) {
  return List(document, &IModelDoc::GetSectionViewCount, &IModelDoc::GetSectionView,
              [](ISectionViewData* view) {
                double distance = 0, *origin = nullptr, *normal = nullptr;
                view->GetSection1Distance(&distance);
                view->GetSection1Points(&origin, &normal);
                return Json{{"name", Text([&](WideChar** name) { return view->GetName(name); })},
                            {"origin", Triple(origin)},
                            {"normal", Triple(normal)},
                            {"distance", distance}};
              });
}

Json ReadCameras(const Document& document) {
  return List(document, &IModelDoc::GetCameraCount, &IModelDoc::GetCamera, [](ICamera* camera) {
    double viewAngle = 0, aspectRatio = 0, *target = nullptr, *position = nullptr;
    camera->GetVector1(&target);
    camera->GetVector2(&position);
    camera->GetParameter3(&viewAngle);
    camera->GetParameter1(&aspectRatio);
    return Json{{"position", Triple(position)},
                {"target", Triple(target)},
                {"viewAngle", viewAngle},
                {"aspectRatio", aspectRatio}};
  });
}

std::vector<std::string> TellCameras(const Json& cameras) { return {std::to_string(cameras.size())}; }

Json ReadLights(const Document& document) {
  IModelDoc& model = *document.model;
  Json lights;
  const Json ambient = Light("ambient", [&](auto... out) { return model.GetAmbientLight(out...); });
  if (!ambient.is_null()) lights.push_back(ambient);
  AddAll(lights, model, &IModelDoc::GetDirectionalLightCount, [&](std::int32_t i) {
    return PlacedLight("directional", model, &IModelDoc::GetDirectionalLight, i);
  });
  AddAll(lights, model, &IModelDoc::GetPointLightCount,
         [&](std::int32_t i) { return PlacedLight("point", model, &IModelDoc::GetPointLight, i); });
  AddAll(lights, model, &IModelDoc::GetSpotLightCount, [&](std::int32_t i) {
    double to[3] = {}, angle = 0;
    Json it = PlacedLight("spot", model, &IModelDoc::GetSpotLight, i, to, to + 1, to + 2, &angle);
    it.update({{"target", to}, {"coneAngle", angle}});
    return it;
  });
  return lights;
}

std::vector<std::string> TellNames(const Json& list) {
  std::string line;
  for (const Json& it : list) line += (line.empty() ? "" : ", ") + it.value("name", "");
  return {line};
}

Json ReadDraftingStandard(const Document& document) {
  IDraftingStandard* standard = nullptr;
  if (document.model->GetDraftingStandard(&standard) != READER_RES_OK) return nullptr;
  return Number<std::uint32_t>([&](std::uint32_t* number) { return standard->GetStandard(number); });
}

std::vector<std::string> TellDraftingStandard(const Json& standard) {
  const int number = standard, base = number % 7;
  const std::string name = base == 0 ? "ANSI" : base == 1 ? "ISO" : "number " + std::to_string(base);
  return {number == base ? name : name + ", changed"};
}
