#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "api/ReaderResult.h"

// The edge to the host. Every exported function and every interface operation runs inside Guarded, hands
// out values with HandOut and objects with Item. So no exception leaves the library, an operation without
// a place for its result gives -1, and out-parameters are written only on success.

// Runs an operation: the lock, if any, is held meanwhile, and whatever escapes becomes -1, or the code of a
// file that was lost.
READER_RES RunGuarded(std::recursive_mutex* lock, READER_RES (*run)(void*), void* operation);

template <class Operation>
READER_RES Guarded(Operation operation, std::recursive_mutex* lock = nullptr) {
  return RunGuarded(
      lock, [](void* it) { return (*static_cast<Operation*>(it))(); }, &operation);
}

// A block of its own for the host, which frees it with DeleteMemory.
void* NewHostBlock(std::size_t size);
void* CopyForHost(const void* data, std::size_t size);
WideChar* CopyForHost(std::u16string_view text);
void FreeHostBlock(void* block);

// A number, a flag, a record or a pointer.
template <class Out, class Value>
requires requires(const Value& value) { static_cast<Out>(value); }
READER_RES HandOut(Out* out, const Value& value) {
  if (!out) return READER_RES_FAILED;
  *out = static_cast<Out>(value);
  return READER_RES_OK;
}

READER_RES HandOut(WideChar** out, std::u16string_view text);

// Two numbers that belong together.
template <class Out>
READER_RES HandOut(Out* first, Out* second, const std::array<std::type_identity_t<Out>, 2>& values) {
  if (!first || !second) return READER_RES_FAILED;
  *first = values[0];
  *second = values[1];
  return READER_RES_OK;
}

// A file time, in two halves.
inline READER_RES HandOutTime(std::uint32_t* low, std::uint32_t* high, std::uint64_t time) {
  return HandOut(low, high, {static_cast<std::uint32_t>(time), static_cast<std::uint32_t>(time >> 32)});
}

// An array, as a block; null when it is empty.
template <class Out, class Values>
requires(!std::is_same_v<Out, WideChar>) && requires(const Values& values) {
  std::size(values);
  std::span<const Out>(values);
}
READER_RES HandOut(Out** out, const Values& values) {
  if (!out) return READER_RES_FAILED;
  const std::span<const Out> items(values);
  *out = items.empty() ? nullptr : static_cast<Out*>(CopyForHost(items.data(), items.size_bytes()));
  return READER_RES_OK;
}

// An array of texts: a block for the array and one for each text.
READER_RES HandOut(WideChar*** out, std::span<const std::u16string> texts);

// An array and its length.
template <class Count, class Out, class Values>
READER_RES HandOut(Count* count, Out** out, const Values& values) {
  if (!count) return READER_RES_FAILED;
  const READER_RES result = HandOut(out, values);
  if (result == READER_RES_OK) *count = static_cast<Count>(std::size(values));
  return result;
}

// A value that the object may not have: -1033 without it.
template <class Out, class Value>
READER_RES HandOut(Out* out, const std::optional<Value>& value) {
  return value ? HandOut(out, *value) : READER_RES_NOT_AVAILABLE;
}

// What there is of something, with the code that tells whether that is all.
template <class... PlacesAndValue>
READER_RES HandOutWith(READER_RES code, const PlacesAndValue&... placesAndValue) {
  const READER_RES result = HandOut(placesAndValue...);
  return result == READER_RES_OK ? code : result;
}

// Several results, as place, value, place, value …: none is written unless all have a place.
template <class Out, class Value, class... More>
READER_RES HandOutEach(Out* out, const Value& value, const More&... more) {
  if (!out) return READER_RES_FAILED;
  if constexpr (sizeof...(more) > 0) {
    if (const READER_RES result = HandOutEach(more...)) return result;
  }
  return HandOut(out, value);
}

// What `use` makes of the item at that index; outside, -1028 unless the operation owes another code.
template <class Items, class Index, class Use>
READER_RES At(Items&& items, Index index, Use use, READER_RES outside = READER_RES_BAD_INDEX) {
  if (std::cmp_less(index, 0) || std::cmp_greater_equal(index, std::size(items))) return outside;
  return use(items[index]);
}

// The object at that index of a list of objects, or of pointers to them.
template <class Items, class Index, class Interface>
READER_RES Item(Items&& items, Index index, Interface** out, READER_RES outside = READER_RES_BAD_INDEX) {
  const auto handOut = [&](auto& item) {
    if constexpr (std::is_convertible_v<decltype(&item), Interface*>) {
      return HandOut(out, &item);
    } else {
      return HandOut(out, std::to_address(item));
    }
  };
  return At(items, index, handOut, outside);
}

// The base of what implements an interface: READER_RES GetX(…) { return Guarded([&] { … }); }
class HostObject {
 protected:
  explicit HostObject(std::recursive_mutex& lock) : lock_(lock) {}

  template <class Operation>
  READER_RES Guarded(Operation operation) const {
    return ::Guarded(operation, &lock_);
  }
  // The whole of an operation whose value is at hand.
  template <class Out, class Value>
  READER_RES Give(Out* out, const Value& value) const {
    return Guarded([&] { return HandOut(out, value); });
  }
  // Leaves the host's variable alone for a value that is not there.
  template <class Out, class Value>
  READER_RES GiveIfAny(Out* out, const std::optional<Value>& value) const {
    return value ? Give(out, *value) : READER_RES_OK;
  }

 private:
  std::recursive_mutex& lock_;
};
