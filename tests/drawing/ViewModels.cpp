#include <gtest/gtest.h>

#include "api/Documents.h"
#include "kit/TestFolder.h"
#include "kit/TestModel.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/display/DrawingWriter.h"
#include "kit/writers/models/AssemblyWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"
#include "kit/writers/streams/HeaderWriter.h"

namespace {

struct Shown {
  std::uint32_t configuration, stamp;
};

// It has two views of one model.
DocumentWriter Drawing(std::u16string_view model, const std::array<Shown, 2>& views) {
  HeaderWriter out(9000);
  out.Null().U32(0, 0).Object("moExtObjectList_c").Count(1);
  const std::uint32_t document = out.External(model, u"pin", 1);
  out.U32(0);
  out.External(u"C:\\a.slddrw", u"a", 0);
  WriteModelReference(out, u"pin-1", document, views[0].configuration, views[0].stamp);
  WriteModelReference(out, u"pin-2", document, views[1].configuration, views[1].stamp);
  const std::string_view keywords = R"(<Keywords><Reference id="2" Name="pin-2"/></Keywords>)";
  return DocumentWriter(9000, DocumentType::Drawing)
      .Add(u"Contents/Definition", out.Data())
      .Add(u"swXmlContents/KeyWords", ToBuffer(keywords));
}

std::pair<READER_RES, int> Resolve(const DocumentWriter& writer) {
  std::uint8_t complete = 9;
  const READER_RES result = TestModel<IDrawingDoc>(writer)->ResolveViewModels(&complete);
  return {result, complete};
}

}  // namespace

TEST(ViewModels, AreCompleteWhileTheirStampsAreThoseOfTheViews) {
  const Buffer configurations = WriteConfigurationHeader(9000, {{u"A", 0}, {u"B", 3}}).Data();
  const TestDocument part(DocumentWriter(9000).Add(u"Contents/CMgrHdr2", configurations));
  const TestDocument tooNew(DocumentWriter(17000).Add(u"Contents/CMgrHdr2", configurations));
  const struct {
    DocumentWriter drawing;
    READER_RES result;
    int complete;
  } cases[] = {
      {Drawing(part.Path(), {{{0, 0}, {3, 0}}}), READER_RES_OK, true},
      {Drawing(part.Path(), {{{0, 5}, {0, 0}}}), READER_RES_OK, true},
      {Drawing(part.Path(), {{{0, 0}, {3, 5}}}), READER_RES_OK, false},
      {Drawing(part.Path(), {{{0, 0}, {4, 0}}}), READER_RES_OK, false},
      {Drawing(u"C:\\nowhere.sldprt", {}), READER_RES_OK, true},
      {Drawing(tooNew.Path(), {}), READER_RES_MISSING_REFERENCE, false},
      {DocumentWriter(9000, DocumentType::Drawing), READER_RES_FAILED, false},
  };
  for (const auto& it : cases)
    EXPECT_EQ(Resolve(it.drawing), std::pair(it.result, it.complete)) << &it - cases;
}

TEST(ViewModels, AreOutdatedWithAnyComponentThatIsNotSuppressed) {
  const struct {
    std::optional<std::uint32_t> stampOfWheel;  // nothing: its file is lost
    bool isSuppressed;
    READER_RES result;
    int complete;
  } cases[] = {
      {100, false, READER_RES_OK, true}, {101, false, READER_RES_OK, false},
      {101, true, READER_RES_OK, true},  {{}, false, READER_RES_MISSING_REFERENCE, false},
      {{}, true, READER_RES_OK, true},
  };
  for (const auto& it : cases) {
    TestFolder folder;
    if (it.stampOfWheel) folder.Add(u"wheel.sldprt", WritePart({}, *it.stampOfWheel));
    const TestAssembly axle{{{u"wheel-1", u"wheel.sldprt"}},
                            {{.path = u"wheel-1", .isSuppressed = it.isSuppressed}}};
    folder.Add(u"axle.sldasm", axle.Write());
    const std::u16string car = folder.Add(u"car.sldasm", TestAssembly{{{u"axle-1", u"axle.sldasm"}}}.Write());
    EXPECT_EQ(Resolve(Drawing(car, {})), std::pair(it.result, it.complete)) << &it - cases;
  }
}
