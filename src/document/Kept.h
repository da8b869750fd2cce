#pragma once

#include <cstdint>
#include <type_traits>

class CSolidWorksDoc;

// Makes a reader of a function, so that the root keeps what it gives:
//   root.Get<Kept<ReadRefAxes>>(configId).value
template <auto kRead>
struct Kept {
  Kept(CSolidWorksDoc& root, std::int32_t configId) : value(kRead(root, configId)) {}

  const std::invoke_result_t<decltype(kRead), CSolidWorksDoc&, std::int32_t> value;
};
