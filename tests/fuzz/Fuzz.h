#pragma once

#include <gtest/gtest.h>

#include "platform/File.h"

// A reader of outside bytes gets a file in this folder:
//
//   FUZZ(Chunks, Seeds()) { Unpacker().InflateStreamData(data); }
//
// The seeds are a std::vector<Buffer> of valid data, written by the kit. Every run of the tests tries them
// and a fixed number of damaged copies; the fuzz preset makes a program of each file, which goes on for ever:
// build/fuzz/fuzz-Chunks -max_total_time=60
#ifdef SWREADER_FUZZER

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t most);

#define FUZZ(Name, seeds)                                                                                \
  static void Read(Bytes data);                                                                          \
  extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {                    \
    GTEST_FLAG_SET(break_on_failure, true);                                                              \
    Read({data, size});                                                                                  \
    return 0;                                                                                            \
  }                                                                                                      \
  extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t most, \
                                                 unsigned random) {                                      \
    static const std::vector<Buffer> all = seeds;                                                        \
    const Buffer& seed = all[random % all.size()];                                                       \
    if (size > 1 && random % 1024 != 0) return LLVMFuzzerMutate(data, size, most);                       \
    std::copy_n(seed.begin(), std::min(seed.size(), most), data);                                        \
    return std::min(seed.size(), most);                                                                  \
  }                                                                                                      \
  static void Read(Bytes data)

#else

void FuzzBriefly(const std::vector<Buffer>& seeds, void (*read)(Bytes data));

#define FUZZ(Name, seeds)                              \
  static void Read##Name(Bytes data);                  \
  TEST(Fuzz, Name) { FuzzBriefly(seeds, Read##Name); } \
  static void Read##Name(Bytes data)

#endif
