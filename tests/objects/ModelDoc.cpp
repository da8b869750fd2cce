#include "objects/documents/ModelDoc.h"

#include <gtest/gtest.h>

#include "drawing/DrawingDoc.h"
#include "kit/TestModel.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"
#include "kit/writers/streams/HeaderWriter.h"

namespace {

// A file time, or 0 when nothing was written.
std::uint64_t Ask(READER_RES expected, auto operation) {
  std::uint32_t low = 0, high = 0;
  EXPECT_EQ(operation(&low, &high), expected);
  return std::uint64_t{high} << 32 | low;
}

// A document with one configuration, its header, and nothing else.
TestModel<IModelDoc> BareModel(std::int32_t version, DocumentType type, const Buffer& header = {0}) {
  return TestModel<IModelDoc>(
      DocumentWriter(version, type)
          .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(version, {{u"Default"}}).Data())
          .Add(u"Contents/Config-0", header));
}

// With the index 0, and a place for whatever it hands out.
template <auto kOperation>
READER_RES Call(IModelDoc& model) {
  return [&]<class... Arguments>(READER_RES (IModelDoc::*operation)(Arguments...)) {
    alignas(16) std::byte place[256] = {};
    const auto argument = [&]<class T>(T) {
      if constexpr (std::is_pointer_v<T>) {
        return reinterpret_cast<T>(place);
      } else {
        return T{};
      }
    };
    return (model.*operation)(argument(Arguments{})...);
  }(kOperation);
}

}  // namespace

TEST(ModelDoc, SaysWhatItsKindAndVersionDoNotHold) {
  using enum DocumentType;
  using M = IModelDoc;
  const struct {
    READER_RES (*call)(IModelDoc&);
    DocumentType type;
    std::int32_t last, next;  // versions: with that code, and the first one without
    READER_RES code, ofDrawings;
  } cases[] = {
      {Call<&M::GetDisplayStateMgr>, Part, 4100, 4400, READER_RES_NOT_AVAILABLE, READER_RES_NOT_IN_VERSION},
      {Call<&M::GetDisplayStateMgr>, Assembly, 2800, 3100, READER_RES_NOT_AVAILABLE,
       READER_RES_NOT_IN_VERSION},
      {Call<&M::GetCameraCount>, Part, 3400, 3800, READER_RES_NOT_IN_VERSION, READER_RES_NOT_SUPPORTED},
      {Call<&M::GetSpotLightCount>, Part, 3400, 3800, READER_RES_NOT_IN_VERSION, READER_RES_NOT_SUPPORTED},
      {Call<&M::HasRelocatedReferences>, Part, 3100, 3400, READER_RES_NOT_IN_VERSION,
       READER_RES_NOT_IN_VERSION},
      {Call<&M::GetFirstAnnotation>, Part, 1950, 2200, READER_RES_NOT_IN_VERSION, READER_RES_NOT_IN_VERSION},
      {Call<&M::GetFirstAnnotation>, Part, 2471, 2500, READER_RES_NOT_IN_VERSION, READER_RES_NOT_IN_VERSION},
      {Call<&M::GetAnnotationViewCount>, Part, 2800, 3100, READER_RES_NOT_IN_VERSION,
       READER_RES_NOT_IN_VERSION},
      {Call<&M::GetModelDetails>, Assembly, 3400, 3800, READER_RES_NOT_IN_VERSION, READER_RES_NOT_IN_VERSION},
      {Call<&M::GetSketchCount>, Part, 4400, 4700, READER_RES_NOT_IN_VERSION, READER_RES_NOT_IN_VERSION},
      {Call<&M::GetSelectionSetFolder>, Part, 7000, 8000, READER_RES_NOT_AVAILABLE, READER_RES_NOT_AVAILABLE},
  };
  const auto drawing = BareModel(9000, Drawing);
  for (const auto& it : cases) {
    SCOPED_TRACE(&it - cases);
    EXPECT_EQ(it.call(*BareModel(it.last, it.type)), it.code);
    EXPECT_NE(it.call(*BareModel(it.next, it.type)), it.code);
    EXPECT_EQ(it.call(*drawing), it.ofDrawings);
  }

  // Only their counts tell of the version.
  const auto old = BareModel(2800, Part);
  EXPECT_EQ(Call<&M::GetSketch>(*old), READER_RES_BAD_INDEX);
  EXPECT_EQ(Call<&M::GetAnnotationView>(*old), READER_RES_OK);

  std::uint32_t count = 7;
  drawing->GetAnnotationViewCount(&count);
  EXPECT_EQ(count, 0u);
}

TEST(ModelDoc, HandsOutNoReferencesUnlessAllOfThemHaveAPlace) {
  HeaderWriter header(9000);
  header.Null().U32(0, 0).Object("moExtObjectList_c").Count(1);
  header.External(u"C:\\base.sldprt", u"base", 0, 1);
  const auto part = BareModel(9000, DocumentType::Part, header.Data());
  std::int32_t count = 0;
  std::uint32_t* ids = nullptr;
  std::uint8_t* flags = nullptr;
  WideChar** paths = nullptr;
  EXPECT_EQ(part->GetExternalReferences(nullptr, &ids, &flags, &paths), READER_RES_FAILED);
  EXPECT_EQ(part->GetExternalReferences(&count, &ids, &flags, nullptr), READER_RES_FAILED);
  EXPECT_TRUE(count == 0 && !ids && !flags && !paths);

  ASSERT_EQ(part->GetExternalReferences(&count, &ids, &flags, &paths), READER_RES_OK);
  ASSERT_EQ(count, 1);
  EXPECT_EQ(ids[0], 100u);
  EXPECT_EQ(paths[0], std::u16string_view(u"C:\\base.sldprt"));
  for (void* block : std::initializer_list<void*>{paths[0], paths, ids, flags}) FreeHostBlock(block);
}

TEST(ModelDoc, TellsWhenTheDocumentWasMadeAndSaved) {
  const struct {
    int version;
    bool hasHeader;
    READER_RES created, modified;
  } cases[] = {
      {9000, true, READER_RES_OK, READER_RES_OK},
      {9000, false, READER_RES_FAILED, READER_RES_FAILED},
      {1950, true, READER_RES_OK, READER_RES_NOT_AVAILABLE},
  };
  for (const auto& [version, hasHeader, created, modified] : cases) {
    HeaderWriter header(version);
    header.Null().U32(0, 0).Null().U32(0);
    header.External(u"C:\\a.slddrw", u"a", 0);
    DocumentWriter writer(version, DocumentType::Drawing);
    if (hasHeader) writer.Add(u"Contents/Definition", header.Data());
    TestDocument document(writer);
    CDrawingDoc drawing(Lend(*document));

    const auto fileTime = [](READER_RES result, int seconds) {
      return result == READER_RES_OK ? 116444736000000000 + seconds * 10'000'000 : 0;
    };
    std::uint32_t seconds = 0;
    EXPECT_EQ(drawing.GetCreatedTime(&seconds), created);
    EXPECT_EQ(seconds, created == READER_RES_OK ? 100 : 0);
    EXPECT_EQ(Ask(created, [&](auto... out) { return drawing.GetCreatedFileTime(out...); }),
              fileTime(created, 100));
    EXPECT_EQ(Ask(modified, [&](auto... out) { return drawing.GetModifiedFileTime(out...); }),
              fileTime(modified, 200));
  }
}
