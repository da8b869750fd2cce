#pragma once

#include "Features/looks/VisualProperties.h"
#include "config/CMgrHdr.h"
#include "config/MassProperties.h"

// What the configuration manager's own stream holds of a configuration.
struct ConfigurationRecord : Configuration {
  std::uint32_t options = 0;
  bool isListed = false;  // its bodies may be of another state than it is in
  // A listed one surely has such bodies if a feature with a higher id than this made one of their faces.
  std::uint32_t listedValue = 0;
  Look look;
  std::optional<MassProperties> mass;
};

// Reads what the configurations of parts and assemblies begin with.
class CMgrReader {
 public:
  CMgrReader(CDataParser& in, ClassNames& names) : in_(in), names_(names) {}

  bool ReadManager();  // up to the first configuration; false for another stream
  void ReadConfiguration(ConfigurationRecord& record);
  bool FindConfiguration();  // here or further on

 private:
  void ReadNode(ConfigurationRecord& record);

  CDataParser& in_;
  ClassNames& names_;
  std::uint16_t tag_ = 0;  // of the configurations' class
};

// The active configuration comes first.
READER_RES ReadConfigurationRecords(CDataParser in, std::vector<ConfigurationRecord>& records);

class CMgr {
 public:
  explicit CMgr(CSolidWorksDoc& root);

  READER_RES Result() const { return result_; }
  const std::vector<ConfigurationRecord>& Records() const { return records_; }
  const ConfigurationRecord* Find(std::uint32_t id) const;

 private:
  std::vector<ConfigurationRecord> records_;
  READER_RES result_;
};
