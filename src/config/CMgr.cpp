#include "config/CMgr.h"

#include <algorithm>

#include "archive/ClassNames.h"
#include "config/features/FeatureHead.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"

bool CMgrReader::ReadManager() {
  if (names_.Read(in_).className != "moConfigurationMgr_c") return false;
  if (names_.Read(in_)) in_.ReadCString();
  ConfigurationRecord manager;
  ReadNode(manager);
  tag_ = static_cast<std::uint16_t>(kClassMark | names_.Next());
  return true;
}

// A configuration begins with the tags of its class and of its name.
bool CMgrReader::FindConfiguration() {
  while (in_.FindBytes(BytesOf(tag_))) {
    if (in_.HasAhead(2 * kShortTagSize, kTextMarker)) return true;
    in_.Skip(1);
  }
  return false;
}

void CMgrReader::ReadConfiguration(ConfigurationRecord& record) {
  names_.Read(in_);
  names_.Read(in_);
  record.name = in_.ReadCString();
  ReadNode(record);
  in_.Pass("str u32");  // begins with the alternate name, which only the header tells
  const auto options = in_.Read<std::uint32_t>();
  record.description = in_.ReadCString();
  record.SetOptions(options);
  in_.Read(&record.listedValue);
  in_.Read(&record.auxValue);
  CDataParser mass = in_;
  record.mass = ReadMassProperties(mass);
}

void CMgrReader::ReadNode(ConfigurationRecord& record) {
  record.isListed = in_.Read<std::uint8_t>() != 0;
  in_.Skip(7);
  in_.Read(&record.id);
  in_.Pass("[>5000 u32] [>9000 str]");
  ReadAppearance(record);
  in_.Skip(2);
  ReadAppearance(record);
  in_.Pass("u32 [>2500 [<3800 skip6]] [>3100 u32] skip35");
  if (in_.Version() > 1950) {
    record.comment = in_.ReadCString();
    if (record.comment->empty()) record.comment = record.name;
    in_.Skip(14);
  }
  if (in_.Version() > 2200) in_.Skip(8);
  if (in_.Version() > 2500) {
    in_.Skip(4);
    PassComments(in_, names_);
    in_.Skip(2);
  }
  in_.Pass("[>3100 skip8] [>3800 skip8] [>4400 skip10] [>9000 u32] [>10000 u32]");
}

// There are two places for it. Above version 3100 the first one is always empty.
void CMgrReader::ReadAppearance(ConfigurationRecord& record) {
  if (!names_.Read(in_)) return;
  Look look = std::make_shared<VisualProperties>(ReadVisualProperties(in_));
  if (!record.look) record.look = std::move(look);
}

READER_RES ReadConfigurationRecords(CDataParser in, std::vector<ConfigurationRecord>& records) {
  ClassNames names;
  CMgrReader reader(in, names);
  if (!reader.ReadManager()) return READER_RES_BAD_DOCUMENT;
  do {
    reader.ReadConfiguration(records.emplace_back());
  } while (reader.FindConfiguration());
  return in.Spent() ? READER_RES_FAILED : READER_RES_OK;
}

CMgr::CMgr(CSolidWorksDoc& root)
    : result_(ReadConfigurationRecords(root.Streams().First(StreamKind::CMgr).Parser(), records_)) {}

const ConfigurationRecord* CMgr::Find(std::uint32_t id) const {
  return FindItem(records_, id, &ConfigurationRecord::id);
}
