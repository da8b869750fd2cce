/*
 * Presents the layers of a drawing to the host. The manager owns one object per layer, and each of
 * these owns its parsed record, so later calls need no further reading of the document.
 */
#pragma once

#include "objects/drawing/Styles.h"
#include "sheets/Layers.h"

class CLayer final : public ILayer, private HostObject {
 public:
  CLayer(std::recursive_mutex& lock, Layer layer) : HostObject(lock), layer_(std::move(layer)) {}

  READER_RES GetId(std::uint32_t* id) override { return HandOut(id, layer_.id); }
  /* Name and description go through GiveIfAny, as either may be missing from the record. */
  READER_RES GetName(WideChar** name) override { return GiveIfAny(name, layer_.name); }
  READER_RES GetDescription(WideChar** description) override {
    return GiveIfAny(description, layer_.description);
  }
  READER_RES GetLineStyle(std::uint32_t* style) override { return HandOut(style, layer_.lineStyle); }
  READER_RES GetLineWidth(std::uint32_t* kind, double* width) override {
    return HandOutWeight(kind, width, layer_.weight);
  }
  READER_RES GetColor(double** color) override;
  /* Mind the sense: the answer is true for a hidden layer, whereas IsPrintable below is true for
     one that prints. */
  READER_RES IsVisible(std::uint8_t* isSwitchedOff) override {
    return HandOut(isSwitchedOff, layer_.isHidden);
  }
  READER_RES IsPrintable(std::uint8_t* printable) override { return HandOut(printable, layer_.isPrintable); }

 private:
  Layer layer_;
};

class CLayerManager final : public ILayerManager {
 public:
  explicit CLayerManager(const CSolidWorksDoc& root);

  bool IsEmpty() const { return layers_.empty(); }

  READER_RES GetLayerCount(std::uint32_t* count) override { return HandOut(count, layers_.size()); }
  READER_RES GetLayer(std::int32_t index, ILayer** layer) override { return Item(layers_, index, layer); }

 private:
  /* Held by pointer, so a layer keeps its address while the list grows. */
  std::vector<std::unique_ptr<CLayer>> layers_;
};
