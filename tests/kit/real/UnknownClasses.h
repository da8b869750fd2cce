#pragma once

#include <string>

#include "display/Lists.h"

// Runs the check on the stream for each class that it names, as if nobody knew that class.
template <class Check>
void WithEachClassUnknown(const CDataParser& stream, Check check) {
  constexpr std::int64_t kBeforeName = 6;
  Buffer data(stream.Data().begin(), stream.Data().end());
  for (CDataParser in(data, stream.Version()); FindNewClass(in); in.Skip(1)) {
    const std::string name(PeekStoredTag(in).className);
    std::uint8_t& letter = data[in.Position() + kBeforeName + std::ssize(name) / 2];
    const std::uint8_t right = std::exchange(letter, 'x');
    check(name, CDataParser(data, stream.Version()));
    letter = right;
  }
}
