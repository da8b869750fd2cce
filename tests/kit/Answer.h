#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <tuple>

#include "api/swreader.h"

// What an operation hands out; it must succeed. Texts are freed, and of a point or a colour there is the
// first number.
template <class Object, class Interface, class... Arguments, class... Given>
auto Answer(Object* object, READER_RES (Interface::*operation)(Arguments...), Given... given) {
  using Value = std::remove_pointer_t<std::tuple_element_t<sizeof...(Given), std::tuple<Arguments...>>>;
  Value value{};
  EXPECT_EQ((static_cast<Interface*>(object)->*operation)(given..., &value), READER_RES_OK);
  if constexpr (std::is_same_v<Value, WideChar*>) {
    const std::unique_ptr<WideChar, decltype(&DeleteMemory)> block(value, &DeleteMemory);
    return std::u16string(value ? value : u"(none)");
  } else if constexpr (std::is_same_v<Value, double*>) {
    const std::unique_ptr<double, decltype(&DeleteMemory)> block(value, &DeleteMemory);
    return value ? *value : -1;
  } else {
    return value;
  }
}
