#include "part/BodyHistory.h"

#include <gtest/gtest.h>

#include "config/Header.h"
#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/models/PartWriter.h"

namespace {

std::vector<int> Ids(const std::vector<const Atom*>& atoms) {
  std::vector<int> ids;
  for (const Atom* atom : atoms) ids.push_back(atom->id);
  return ids;
}

}  // namespace

// Feature 1 made two bodies, 2 changed the first, 3 joined them.
TEST(BodyHistory, FollowsWhatFeaturesMadeOfBodies) {
  const Buffer config = ConfigStream(9000, {{11, true, 1}, {12, true, 1}, {13, true, 2}, {14, false, 3}});
  TestDocument document(DocumentWriter(9000).Add(u"Contents/Config-0", config));
  const CHeader& header = document->Get<CHeader>(0);
  const std::vector<Atom> atoms = ReadAtoms(CDataParser(config, 9000), header);
  ASSERT_EQ(atoms.size(), 4u);

  ArchiveWriter out(9000);
  const auto add = [&](int feature, const std::vector<int>& made, const std::vector<int>& used) {
    out.String(u"F" + std::u16string(1, u'0' + feature)).Zeros(8).U32(feature).Zeros(50);
    for (const auto& list : {made, used}) {
      out.U32(!list.empty());
      if (!list.empty()) out.U16(list.size());
      for (const int atom : list) out.Reference(atoms[atom - 11].object);
    }
  };
  add(1, {11, 12}, {});
  add(2, {13}, {11});
  add(3, {14}, {13, 12});
  TestDocument whole(DocumentWriter(9000)
                         .Add(u"Contents/Config-0", config)
                         .Add(u"Contents/Config-0-ResolvedFeatures", out.Data()));
  BodyHistory history(whole->GetSession(), whole->Get<CConfig>(0), whole->Get<CHeader>(0));
  EXPECT_EQ(Ids(history.Past(*history.Find(13))), std::vector({13, 11}));
  EXPECT_EQ(Ids(history.Past(*history.Find(14))), std::vector({14}));
  EXPECT_EQ(Ids(history.Sources(*history.Find(14))), std::vector({13, 12}));
  EXPECT_EQ(Ids(history.Sources(*history.Find(12))), std::vector<int>());
}
