#pragma once

#include <gtest/gtest.h>

#include <map>

#include "platform/File.h"

// A reader of outside bytes gets a file in this folder:
//
//   FUZZ(Chunks, Seeds()) { Unpacker().InflateStreamData(data); }
//
// The seeds are a std::vector<Buffer> of valid data, written by the kit. Every run of the tests tries them
// and a fixed number of damaged copies; swfuzz, of the fuzz preset, goes on for ever.
#define FUZZ(Name, seeds)                                                                      \
  static void Read##Name(Bytes data);                                                          \
  static const bool kIsAdded##Name = AddFuzzTarget(#Name, {[] { return seeds; }, Read##Name}); \
  TEST(Fuzz, Name) { FuzzBriefly(FuzzTargets().at(#Name)); }                                   \
  static void Read##Name(Bytes data)

struct FuzzTarget {
  std::vector<Buffer> (*makeSeeds)();
  void (*read)(Bytes data);
};

std::map<std::string, FuzzTarget>& FuzzTargets();
bool AddFuzzTarget(const char* name, FuzzTarget target);
void FuzzBriefly(const FuzzTarget& target);
