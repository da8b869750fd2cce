#include "sheets/Layers.h"

#include "archive/LayoutText.h"
#include "archive/StoredTag.h"

namespace {

constexpr std::size_t kMostLayers = 0x8000;  // components name theirs with two bytes

Layer ReadLayer(CDataParser& in) {
  Layer layer;
  if (!PassTag(in)) return layer;
  layer.name = in.ReadCString();
  layer.description = in.ReadCString();
  layer.colour = ReadColour(in);
  layer.lineStyle = in.Read<std::uint8_t>();
  layer.weight = ReadLineWeight(in);
  in.Read(&layer.id);
  return layer;
}

// Before version 8000, what is shown is printed.
void SetState(Layer& layer, std::uint32_t state, std::int32_t version) {
  constexpr std::uint32_t kShown = 1, kPrinted = 2;
  if (state > (version < 8000 ? kShown : kShown | kPrinted)) return;
  layer.isHidden = !(state & kShown);
  layer.isPrintable = !layer.isHidden && (version < 8000 || state & kPrinted);
}

}  // namespace

std::vector<Layer> ReadLayers(CDataParser in) {
  std::vector<Layer> layers;
  if (in.Version() <= 3800 || !in.FindClassHeader("moLayerMgr_c")) return layers;
  in.Times(std::min<std::size_t>(in.Read<std::uint32_t>(), kMostLayers), [&] {
    Layer layer = ReadLayer(in);
    if (in) layers.push_back(std::move(layer));
  });
  PassWithTags(in, "obj u16");  // the current layer
  if (!PassTag(in)) return layers;
  const std::size_t count = std::min<std::size_t>(in.Read<std::uint32_t>(), layers.size());
  in.Skip(4);
  for (Layer& layer : std::span(layers).first(count)) {
    if (std::uint32_t state; in.Read(&state)) SetState(layer, state, in.Version());
  }
  return layers;
}
