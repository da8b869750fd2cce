#pragma once

#include "config/annotations/Build.h"

class Stream;
class StreamDirectory;

// An empty stream where the configuration has no scheme.
const Stream& FindToleranceScheme(const StreamDirectory& streams, std::int32_t configId);

// Adds the annotations of a scheme: its dimensions attached to the faces of their features, its geometric
// tolerances with the number of instances that they hold for.
READER_RES ReadToleranceScheme(su_CArchive& in, const AnnotationDefaults& defaults,
                               std::vector<Annotation>& annotations);
