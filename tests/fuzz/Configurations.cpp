/*
 * Reads damaged configuration headers and managers in three versions, whichever version wrote
 * them. Only a list that was read successfully is checked further.
 */
#include "config/CMgr.h"
#include "config/ConfigurationTree.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/streams/ConfigurationWriter.h"

namespace {

const std::vector<TestConfiguration> kAll = {{u"One", 1, u"described", 0x40}, {u"Two", 2}};

}  // namespace

FUZZ(Configurations, (std::vector<Buffer>{WriteConfigurationHeader(13000, kAll).Data(),
                                          WriteConfigurationManager(3100, kAll).Data(),
                                          WriteConfigurationManager(16000, kAll).Data()})) {
  for (const int version : {3100, 13000, 16000}) {
    CDataParser in(data, version);
    std::vector<ConfigurationRecord> records;
    ReadConfigurationRecords(in, records);
    ReadConfigurationTree(in);
    ConfigurationList list;
    // After a failure the list promises nothing. After a success the active index must name a
    // configuration, so the list cannot be empty.
    if (ReadConfigurations(in, list) != READER_RES_OK) continue;
    ASSERT_LT(list.active, list.all.size());
  }
}
