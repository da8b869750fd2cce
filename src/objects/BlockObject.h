#pragma once

#include <deque>

#include "objects/Host.h"

// Shows the host a plain block, which outlives it and never changes.
template <class Interface, class Block>
class BlockObject : public Interface, protected HostObject {
 public:
  BlockObject(std::recursive_mutex& lock, const Block& block) : HostObject(lock), block_(block) {}

 protected:
  using HostObject::Give;
  // For what only some blocks have.
  template <class Out, class Value>
  READER_RES GiveIf(bool has, Out* out, const Value& value) const {
    return has ? Give(out, value) : READER_RES_NOT_AVAILABLE;
  }
  // Null for a text that is not there.
  READER_RES Give(WideChar** out, const std::optional<std::u16string>& text) const {
    return text ? Give(out, *text) : Give(out, nullptr);
  }
  // For a record of the host that is written field by field.
  template <class Write>
  READER_RES Fill(const void* record, Write write) const {
    return Guarded([&] {
      if (record) write();
      return record ? READER_RES_OK : READER_RES_FAILED;
    });
  }

  const Block& block_;
};

// One object for each of the blocks.
template <class Object, class Owner, class Blocks>
std::deque<Object> ObjectsFor(Owner& owner, const Blocks& blocks) {
  std::deque<Object> objects;
  for (const auto& block : blocks) objects.emplace_back(owner, block);
  return objects;
}
