#include <gmock/gmock.h>

#include "Features/annotations/Views.h"

using testing::ElementsAre;

TEST(AnnotationViews, AreShownOnlyInTheOrderOfTheList) {
  std::vector<AnnotationView> views{{{}, 2}, {{}, 3}, {{}, 4}};
  MarkViews(views, {4, {3, 2}});
  EXPECT_THAT((std::array{views[0].isHidden, views[1].isHidden, views[2].isHidden}),
              ElementsAre(true, false, false));
  EXPECT_TRUE(views[2].isActive);
}
