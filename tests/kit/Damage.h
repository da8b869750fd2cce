#pragma once

#include <random>

#include "kit/real/RealDocuments.h"
#include "kit/writers/DocumentWriter.h"

using Random = std::mt19937;

// Bytes of any value, numbers at the ends of their ranges, pieces that are lost, repeated or from elsewhere.
void Damage(Buffer& data, Random& random);

// The document anew, with right sizes and checksums: its readers get what no container would have let
// through. Each kind of stream is as likely to be damaged as any other, also in the packed data and documents
// within.
DocumentWriter DamagedCopy(const StreamDirectory& streams, Random& random);

// A host does all that it can with the file, with the items that the seed picks, and must be left with no
// temporary file. The documents that it refers to are in the folder.
void AskFile(const std::u16string& path, std::u16string_view folder, std::uint32_t seed);
