#pragma once

#include <algorithm>
#include <cstddef>
#include <type_traits>

#include "api/swreader.h"
#include "kit/Interfaces.h"

template <class Interface>
void AskEverything(Interface& object, int number, int depth = 3);

// Records that hold more blocks than a name.
template <class... Blocks>
void ReleaseBlocks(Blocks*... blocks) {
  (DeleteMemory(blocks), ...);
}
inline void ReleaseRecord(DrwLineStyleInfo* it) { ReleaseBlocks(it->name, it->description, it->segments); }
inline void ReleaseRecord(DrwLineFontInfo* it) { ReleaseBlocks(it->name, it->lineStyleName); }
inline void ReleaseRecord(DrwTextElementInfo* it) {
  std::for_each_n(it->texts, it->textCount, DeleteMemory);
  DeleteMemory(it->texts);
}
inline void ReleaseRecord(DrwResolvedText* it) {
  std::for_each_n(it->paths, it->count, DeleteMemory);
  ReleaseBlocks(it->ids, it->paths, it->text);
}

// A place for whatever an operation may hand out, or a number that it may want.
class Argument {
 public:
  explicit Argument(int number) : number_(number) {}

  template <class T>
  T As() {
    if constexpr (std::is_same_v<T, const WideChar*>) {
      return u"";
    } else if constexpr (std::is_pointer_v<T>) {
      return reinterpret_cast<T>(place_);
    } else {
      return static_cast<T>(number_);
    }
  }

  // Blocks are freed, and objects are asked as well. The length of an array is the last number before it.
  template <class T>
  void Release(std::uint32_t& count, int depth) {
    if constexpr (std::is_same_v<T, std::int32_t*> || std::is_same_v<T, std::uint32_t*>) {
      count = *As<std::uint32_t*>();
    } else if constexpr (std::is_same_v<T, IFace***>) {  // stays the library's
    } else if constexpr (std::is_pointer_v<T> && std::is_pointer_v<std::remove_pointer_t<T>>) {
      ReleaseBlock(*As<T>(), count, depth);
    } else if constexpr (requires(T record) { ReleaseRecord(record); }) {
      ReleaseRecord(As<T>());
    } else if constexpr (requires(T record) { DeleteMemory(record->name); }) {
      DeleteMemory(As<T>()->name);
    } else if constexpr (std::is_same_v<T, ApiEntityReference*>) {
      DeleteMemory(As<T>()->componentPath);
    }
  }

 private:
  template <class T>
  void ReleaseBlock(T* block, std::uint32_t count, int depth) {
    if (!block) return;
    if constexpr (std::is_void_v<T>) {  // an object whose interface only its owner tells
    } else if constexpr (std::is_same_v<T, PersistentIdGroup>) {
      for (std::uint32_t i = 0; i < count; ++i) DeleteMemory(block[i].values);
      DeleteMemory(block);
    } else if constexpr (!std::is_class_v<T>) {
      if constexpr (std::is_pointer_v<T>) {
        for (std::uint32_t i = 0; i < count; ++i) DeleteMemory(block[i]);
      }
      DeleteMemory(block);
    } else if constexpr (!std::is_null_pointer_v<std::remove_const_t<decltype(kOperations<T>)>>) {
      if (depth > 0) AskEverything(*block, number_, depth - 1);
    }
  }

  int number_;
  alignas(16) std::byte place_[256] = {};
};

template <class Object, class Interface, class... Parameters, std::size_t... Index>
void Ask(Object& object, READER_RES (Interface::*operation)(Parameters...), int number, int depth,
         std::index_sequence<Index...>) {
  Argument arguments[] = {(static_cast<void>(Index), Argument(number))...};
  (object.*operation)(arguments[Index].template As<Parameters>()...);
  std::uint32_t count = 0;
  (arguments[Index].template Release<Parameters>(count, depth), ...);
}

// Calls every operation of an object as a host may do it, with the given number wherever one is wanted, frees
// what it gets and goes on with the objects.
template <class Interface>
void AskEverything(Interface& object, int number, int depth) {
  const auto ask = [&]<class Owner, class... Parameters>(READER_RES (Owner::*operation)(Parameters...)) {
    Ask(object, operation, number, depth, std::index_sequence_for<Parameters...>());
  };
  std::apply([&](auto... operations) { (ask(operations), ...); }, kOperations<Interface>);
}
