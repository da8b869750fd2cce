#include "streams/looks/VisualState.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "config/looks/ComponentStates.h"
#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"

namespace {

// The stream of an assembly whose one component is hidden, up to the things that are no components.
ArchiveWriter WriteHiddenComponent() {
  ArchiveWriter out(13000);
  out.Zeros(8).Object("visStateKeyData_c").U32(0, 1, 1, 0, 5, 0, 1, 5).String(u"five").U32(0, 0, 0);
  out.U32(1).Object("moContextChainComponent_c").U16(0).Null().Fill("u32 obj u32");
  out.U32(1, 5, 2).Null().Object("visStateVisualStateAttribute_c").U32(1, 0, 0, 0, 0);
  return out;
}

}  // namespace

TEST(VisualState, KeepsWhatStandsBeforeARecordThatNobodyKnows) {
  ArchiveWriter amongThings = WriteHiddenComponent(), amongNames = WriteHiddenComponent();
  amongThings.U32(1).Object("moUnheardOf_c");
  amongNames.U32(0, 0, 1).String(u"a face").Object("moUnheardOf_c");
  for (const ArchiveWriter* out : {&amongThings, &amongNames}) {
    TestDocument document(
        DocumentWriter(13000, DocumentType::Assembly).Add(u"Contents/VisualStates", out->Data()));
    EXPECT_EQ(document->Get<CVisualState>().Result(),
              out == &amongNames ? READER_RES_OK : READER_RES_READ_FAILED);
    const std::vector<DisplayedComponent>& components = document->Get<ComponentStates>(0).All();
    ASSERT_EQ(components.size(), 1u);
    EXPECT_TRUE(components[0].item.isHidden);
  }
}
