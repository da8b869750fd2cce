#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "api/ReaderResult.h"

class CDataParser;
class CSolidWorksDoc;

struct Configuration {
  std::u16string name;
  std::optional<std::u16string> comment;        // what parts lists call it; since version 2200
  std::optional<std::u16string> alternateName;  // since version 2800, in the header stream
  std::u16string description;                   // empty when it has none
  std::uint32_t id = 0;                         // the number in the names of its streams
  std::uint32_t auxValue = 0;
  std::int32_t parentId = -1;         // of the configuration that it is derived from
  std::optional<std::uint32_t> type;  // 3 with a description, else told by its options
  std::uint8_t flag = 0;

  void SetOptions(std::uint32_t options);
};

struct ConfigurationList {
  std::vector<Configuration> all;
  std::uint32_t active = 0;
};

// Reads the configuration manager's header stream. Up to version 3800 it holds no options.
READER_RES ReadConfigurations(CDataParser& in, ConfigurationList& list);

// The configurations of a part or an assembly: at least one, unless reading them failed.
class CMgrHdr {
 public:
  explicit CMgrHdr(CSolidWorksDoc& root);

  READER_RES Result() const { return result_; }
  const std::vector<Configuration>& All() const { return list_.all; }
  std::uint32_t ActiveIndex() const { return list_.active; }
  const Configuration& Active() const { return list_.all[list_.active]; }

 private:
  ConfigurationList list_;
  READER_RES result_;
};
