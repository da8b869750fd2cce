// Runs one of the targets of tests/fuzz with libFuzzer, which takes all further arguments:
//
//   swfuzz --Archive FOLDER -max_total_time=60   puts the seeds into the folder, and adds what it finds
//   swfuzz --Archive crash-…                     repeats a finding

#include <filesystem>
#include <fstream>
#include <iostream>

#include "fuzz/Fuzz.h"

static FuzzTarget target;

extern "C" int LLVMFuzzerInitialize(int* count, char*** values) {
  const std::vector<std::string> arguments(*values, *values + *count);
  for (const auto& [name, known] : FuzzTargets()) {
    if (arguments.size() > 2 && arguments[1] == "--" + name) target = known;
  }
  if (!target.read) {
    std::cerr << "usage: swfuzz --TARGET FOLDER|FILE [OPTION]...\n";
    for (const auto& [name, known] : FuzzTargets()) std::cerr << "  --" << name << '\n';
    std::exit(2);
  }
  GTEST_FLAG_SET(break_on_failure, true);
  if (!std::filesystem::is_directory(arguments[2])) return 0;
  for (int i = 0; const Buffer& seed : target.makeSeeds())
    std::ofstream(arguments[2] + "/seed" + std::to_string(i++), std::ios::binary) << AsChars(seed);
  return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  target.read({data, size});
  return 0;
}
