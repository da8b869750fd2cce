#pragma once

#include <optional>
#include <string>
#include <vector>

#include "archive/DataParser.h"
#include "document/container/StreamKind.h"

class CSolidWorksDoc;

// A cursor on the name of a feature, for ReadFeatureHead. Positions are those of the stream; the data end
// where the next of the features that were asked for begins, so that no search runs through them all.
struct FeatureRecord : CDataParser {
  std::uint32_t ordinal = 0;  // among those that were asked for, found or not
};
using FeatureRecords = std::vector<FeatureRecord>;

// Finds the features of a configuration in one of its streams, which is gone through once for all searches.
// What the stream does not have is left out: the KeyWords are of the whole document, and may be younger.
class FeatureSearch {
 public:
  FeatureSearch(CSolidWorksDoc& root, std::int32_t configId, StreamKind kind = StreamKind::ResolvedFeatures);

  const CDataParser& Data() const { return data_; }
  bool HasClass(std::string_view className) const { return CDataParser(data_).FindClassHeader(className); }

  // Only the first record of a class names it: the others are those to which the KeyWords give the same type.
  // They come in the order of the KeyWords; nothing without the stream, or without KeyWords when needed.
  std::optional<FeatureRecords> OfClass(std::string_view className) const;
  std::optional<FeatureRecords> OfSameType(std::u16string_view name) const;
  std::vector<std::int32_t> IdsOfSameType(std::u16string_view name) const;
  // In the order of the names.
  FeatureRecords Named(const std::vector<std::u16string>& names) const;

 private:
  FeatureRecords WithIds(const std::vector<std::int32_t>& ids) const;

  CSolidWorksDoc& root_;
  std::int32_t configId_;
  StreamKind kind_;
  CDataParser data_;
};

// The first record of a class, as a cursor on its name; nothing when there is none or it has no name.
std::optional<CDataParser> FindFirstFeature(CDataParser in, std::string_view className);
