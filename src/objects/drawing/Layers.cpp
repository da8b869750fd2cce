#include "objects/drawing/Layers.h"

#include "document/SolidWorksDoc.h"

READER_RES CLayer::GetColor(double** color) {
  return Guarded(
      [&] { return layer_.colour ? HandOut(color, Fractions(*layer_.colour)) : READER_RES_FAILED; });
}

READER_RES CLayer::GetText(const std::optional<std::u16string>& text, WideChar** out) const {
  return Guarded([&] { return text ? HandOut(out, *text) : READER_RES_OK; });
}

CLayerManager::CLayerManager(const CSolidWorksDoc& root) {
  for (Layer& layer : ReadLayers(root.Streams().First(StreamKind::Definition).Parser())) {
    layers_.push_back(std::make_unique<CLayer>(root.GetSession().lock, std::move(layer)));
  }
}
