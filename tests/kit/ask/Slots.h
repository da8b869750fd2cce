#pragma once

#include <gtest/gtest.h>

#include <cstring>

// The place of an operation in the table through which hosts call it.
template <class Interface, class Operation>
int SlotOf(Operation Interface::*operation) {
  std::intptr_t place;
  static_assert(sizeof operation == 2 * sizeof place);
  std::memcpy(&place, &operation, sizeof place);
  return static_cast<int>((place - 1) / sizeof(void*));
}

// The order of an interface's operations is its contract with hosts that are built already. The names are
// written down here a second time, in that order, beginning with the given slot.
template <class... Operations>
void ExpectSlots(int first, Operations... operations) {
  for (const int slot : {SlotOf(operations)...}) {
    EXPECT_EQ(slot, first) << "the operation that belongs into slot " << first;
    ++first;
  }
}
