/*
 * Presents document properties to the host as objects addressed by index. A reader passed as a
 * template argument fills a list and returns a result; PropertiesFrom stores that result and
 * passes the list to Fill. From then on the base answers requests for the count and the items, or
 * repeats the stored result if the read did not succeed.
 */
#pragma once

#include <deque>

#include "api/Properties.h"
#include "objects/Host.h"
#include "streams/properties/Information.h"

class CCustomProp final : public ICustomProp, private HostObject {
 public:
  CCustomProp(std::recursive_mutex& lock, DocumentProperty property)
      : HostObject(lock), property_(std::move(property)) {}

  READER_RES GetName(WideChar** name) override;
  READER_RES GetValueType(std::uint32_t* type) override;
  READER_RES GetValue(WideChar** value) override;
  READER_RES GetDateValue(std::uint32_t* low, std::uint32_t* high) override;
  READER_RES GetResolvedValue(WideChar** value) override;

 private:
  DocumentProperty property_;
};

class PropertyObjects {
 public:
  READER_RES GetCount(std::uint32_t* count) const {
    return result_ == READER_RES_OK ? HandOut(count, objects_.size()) : result_;
  }
  template <class Interface>
  READER_RES Get(std::int32_t index, Interface** property) {
    if (result_ != READER_RES_OK) return result_;
    return Item(objects_, index, property);
  }

 protected:
  void Fill(CSolidWorksDoc& root, PropertyList list);

  READER_RES result_ = READER_RES_OK;

 private:
  std::deque<CCustomProp> objects_;
};

// What one of the readers of properties gave: root.Get<PropertiesFrom<ReadSummary>>().
template <auto kRead>
struct PropertiesFrom : PropertyObjects {
  template <class... ConfigId>
  explicit PropertiesFrom(CSolidWorksDoc& root, ConfigId... configId) {
    PropertyList list;
    // The pack may be empty: without a configuration this calls kRead(root, list), with one
    // kRead(root, configId, list).
    result_ = kRead(root, configId..., list);
    Fill(root, std::move(list));
  }
};
