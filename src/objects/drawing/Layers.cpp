/*
 * Reads the layers from the document's definition stream once, when the manager is made, and wraps
 * each for the host.
 */
#include "objects/drawing/Layers.h"

#include "document/SolidWorksDoc.h"

READER_RES CLayer::GetColor(double** color) {
  // A layer without a colour of its own is a failure here.
  return layer_.colour ? Give(color, Fractions(*layer_.colour)) : READER_RES_FAILED;
}

CLayerManager::CLayerManager(const CSolidWorksDoc& root) {
  for (Layer& layer : ReadLayers(root.Streams().First(StreamKind::Definition).Parser())) {
    layers_.push_back(std::make_unique<CLayer>(root.GetSession().lock, std::move(layer)));
  }
}
