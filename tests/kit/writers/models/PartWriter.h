#pragma once

#include <vector>

#include "platform/File.h"

// What a part holds of a configuration and its bodies, in documents since version 4401.

// The data of every body that is written here.
Bytes BodyData();

// The stream "Config-0-Partition": packed data with their size before them, so many times.
Buffer PartitionStream(int blocks = 1);

struct TestAtom {
  int id;
  bool isPast;
  int feature;
};

// The stream "Config-0": the features "F1" to "F9", and atoms.
Buffer ConfigStream(int version, const std::vector<TestAtom>& atoms);

struct TestEmbedded {
  int state = 0;
  int groupCount = 0;
};

// The stream "Config-0-ResolvedFeatures": bodies that lie in the records of features.
Buffer FeatureStream(int version, const std::vector<TestEmbedded>& bodies);
