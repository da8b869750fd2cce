#include "document/DocumentSearch.h"

#include <gtest/gtest.h>

#include "platform/File.h"
#include "platform/Path.h"
#include "platform/Process.h"
#include "platform/Text.h"

namespace {

// Empty files in a folder of their own, which goes with the object.
class Disk {
 public:
  explicit Disk(const std::vector<std::u16string>& files) {
    MakeFolder(u"");
    MakeFolder(u"work\\");
    for (const std::u16string& file : files) {
      MakeFolder(FolderOf(file));
      made_.push_back(base_ + file);
      EXPECT_EQ(CreateNewFile(made_.back()), Created::Yes);
    }
  }
  ~Disk() {
    for (auto path = made_.rbegin(); path != made_.rend(); ++path) {
      IsFolder(*path) ? RemoveFolder(*path) : RemoveFile(*path);
    }
  }

  std::u16string operator/(std::u16string_view path) const { return base_ + std::u16string(path); }

 private:
  void MakeFolder(std::u16string_view folder) {
    if (!folder.empty()) MakeFolder(FolderOf(folder.substr(0, folder.size() - 1)));
    if (CreateNewFolder(base_ + std::u16string(folder)) == Created::Yes) {
      made_.push_back(base_ + std::u16string(folder));
    }
  }

  std::u16string base_ = TempFolder() + u'\\' + NextTempName() + u'\\';
  std::vector<std::u16string> made_;
};

}  // namespace

TEST(DocumentSearch, TriesTheNameAndTheEndsOfThePathInAPlaceAndAboveIt) {
  constexpr std::u16string_view kStored = u"C:\\proj\\sub\\part.sldprt";
  struct {
    std::vector<std::u16string> files;
    std::u16string_view found;
  } const cases[] = {
      {{u"work\\part.sldprt", u"work\\sub\\part.sldprt"}, u"work\\part.sldprt"},
      {{u"work\\sub\\part.sldprt", u"work\\proj\\sub\\part.sldprt"}, u"work\\sub\\part.sldprt"},
      {{u"work\\proj\\sub\\part.sldprt", u"sub\\part.sldprt"}, u"work\\proj\\sub\\part.sldprt"},
      {{u"sub\\part.sldprt"}, u"sub\\part.sldprt"},
      {{u"proj\\sub\\part.sldprt"}, u"proj\\sub\\part.sldprt"},
      {{u"part.sldprt"}, {}},  // above the place, the name alone says too little
  };
  for (const auto& [files, found] : cases) {
    const Disk disk(files);
    EXPECT_EQ(DocumentSearch({disk / u"work\\"}).Find(kStored), found.empty() ? kStored : disk / found);
  }
}

TEST(DocumentSearch, FollowsNoPathThatLeadsBack) {
  const Disk disk({u"part.sldprt"});
  for (const std::u16string_view stored :
       {u"C:\\proj\\.\\part.sldprt", u"C:\\proj\\\\part.sldprt", u"C:\\proj\\work\\..\\part.sldprt"}) {
    EXPECT_EQ(DocumentSearch({disk / u"work\\"}).Find(stored), stored);
  }
}

TEST(DocumentSearch, GoesOnWhereItFoundSomething) {
  const Disk disk({u"work\\first.sldprt", u"lib\\first.sldprt", u"lib\\second.sldprt"});
  DocumentSearch search({disk / u"lib\\nowhere\\", disk / u"work\\"});
  EXPECT_EQ(search.Find(u"D:\\lib\\first.sldprt"), disk / u"lib\\first.sldprt");
  EXPECT_EQ(search.Find(u"second.sldprt"), disk / u"lib\\second.sldprt");
}
