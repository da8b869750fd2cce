#include "document/container/Streams.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>

#include "kit/Stopwatch.h"
#include "kit/TestFolder.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"
#include "platform/Text.h"

namespace {

std::string TextOf(const Stream& stream) { return {stream.Data().begin(), stream.Data().end()}; }

}  // namespace

TEST(StreamKind, IsToldFromNameAndStorage) {
  constexpr struct {
    std::u16string_view folder, name;
    StreamKind kind;
  } kCases[] = {
      {u"Contents", u"Config-0-ResolvedFeatures", StreamKind::ResolvedFeatures},
      {u"Contents", u"Config-0", StreamKind::Config},
      {u"", u"Config-0-Preview", StreamKind::ConfigPreview},
      {u"Contents", u"Config-0-Partition", StreamKind::Partition},
      {u"Contents", u"Config-0-GhostPartition", StreamKind::Other},
      {u"Contents", u"Config-0-Body", StreamKind::Body},
      {u"Contents", u"Config-0-ModelHeader", StreamKind::ModelHeader},
      {u"Contents", u"Config-0-MatesList", StreamKind::MatesList},
      {u"Attachments", u"Config-0_caBody_3", StreamKind::CaBody},
      {u"Attachments", u"Config-0_caBodyPartition_3", StreamKind::CaBodyPartition},
      {u"", u"PreviewPNG", StreamKind::Other},
      {u"", u"Header2", StreamKind::Header},
      {u"", u"ModelHeader", StreamKind::Other},
      {u"Contents", u"CMgrHdr2", StreamKind::CMgrHdr},
      {u"Contents", u"CMgr", StreamKind::CMgr},
      {u"Contents", u"DisplayLists", StreamKind::DisplayLists},
      {u"Contents", u"DisplayLists_MultipleConfigs", StreamKind::DisplayListsMultipleConfigs},
      {u"", u"\5DocumentSummaryInformation", StreamKind::DocumentSummaryInformation},
      {u"", u"\5SummaryInformation", StreamKind::SummaryInformation},
      {u"Embedding 1", u"\5SummaryInformation", StreamKind::EmbeddedObject},
      {u"VirtualComp", u"Header2", StreamKind::VirtualComponent},
      {u"ImportedComp", u"Bolt.step.SLDPRT", StreamKind::ImportedComponent},
      {u"MeshData", u"7", StreamKind::MeshData},
      {u"FaceTessellations", u"DIRECTORY", StreamKind::FaceTessellationDirectory},
      {u"FaceTessellations", u"1-2-3", StreamKind::FaceTessellation},
  };
  for (const auto& [folder, name, kind] : kCases) {
    EXPECT_EQ(ClassifyStream(folder, name), kind) << testing::PrintToString(name);
  }
}

TEST(Streams, AreFoundByKindNameAndConfigurationInBothForms) {
  for (const DocumentForm form : kDocumentForms) {
    TestDocument document(DocumentWriter(9000, DocumentType::Assembly, form)
                              .Add(u"Contents/Config-7", ToBuffer("seven"))
                              .Add(u"Contents/Config-7-LWDATA", ToBuffer("light"))
                              .Add(u"Contents/Config-8", ToBuffer("eight"))
                              .Add(u"Contents/CusProps", {})
                              .Add(u"Elsewhere/Config-9", ToBuffer("nine")));
    const StreamDirectory& streams = document->Streams();
    EXPECT_EQ(document->Info().isCompoundFile, form == DocumentForm::Compound);
    EXPECT_EQ(document->Version(), 9000);
    EXPECT_EQ(streams.All(StreamKind::Config).size(), 3u);
    EXPECT_EQ(TextOf(streams.First(StreamKind::Config)), "seven");
    EXPECT_EQ(TextOf(streams.OfConfig(StreamKind::Config, 8)), "eight");
    EXPECT_EQ(TextOf(streams.OfConfig(StreamKind::LightweightData, 7)), "light");
    EXPECT_EQ(TextOf(streams.Find(u"contents/CONFIG-7")), "seven");
    EXPECT_FALSE(streams.OfConfig(StreamKind::Config, 9));
    EXPECT_FALSE(streams.First(StreamKind::CusProps));  // an empty stream is none
    EXPECT_TRUE(streams.Find(u"Contents/Nothing").Data().empty());
  }
}

TEST(Streams, HideThatACompoundFileHoldsThemPacked) {
  const Buffer packed = PackInChunks(ToBuffer("shown"));
  TestDocument document(DocumentWriter(7000).Add(u"Contents/DisplayLists__ZLB", packed));
  const Stream& lists = document->Streams().Find(u"Contents/DisplayLists");
  EXPECT_EQ(lists.Kind(), StreamKind::DisplayLists);
  EXPECT_EQ(TextOf(lists), "shown");
  EXPECT_EQ(lists.ReadStored(), packed);
}

TEST(Streams, AreReadFromNoOtherFileThanWasOpened) {
  for (const DocumentForm form : kDocumentForms) {
    const auto write = [&](std::string_view text) {
      return DocumentWriter(9000, DocumentType::Part, form)
          .Add(u"Contents/Definition", ToBuffer(text))
          .Add(u"Contents/DisplayLists", ToBuffer(text));
    };
    TestDocument document(write("before"));
    const Stream& lists = document->Streams().First(StreamKind::DisplayLists);
    const auto whyNot = [&] {
      try {
        lists.Data();
      } catch (const FileLost& file) {
        return file.result;
      }
      return READER_RES_OK;
    };
    RemoveFile(document.Path());
    EXPECT_EQ(whyNot(), READER_RES_FILE_NOT_FOUND);
    ASSERT_TRUE(WriteWholeFile(document.Path(), write("behind").Write()));
    last_write_time(ToSystemPath(document.Path()), {});  // however quickly this was written
    EXPECT_EQ(whyNot(), READER_RES_FAILED);
    EXPECT_EQ(TextOf(document->Streams().First(StreamKind::Definition)), "before");
  }
}

// It took minutes when the directory was listed again for each.
TEST(Streams, ThatStayInTheFileAreReadByTheirPlaces) {
  DocumentWriter writer(7000);
  for (int i = 0; i < 10'000; ++i) writer.Add(u"VirtualComp/" + ToWide(i), ToBuffer(std::to_string(i)));
  TestDocument document(writer);
  const auto all = document->Streams().All(StreamKind::VirtualComponent);
  ASSERT_EQ(all.size(), 10'000u);
  const Stopwatch watch;
  for (const Stream* stream : all) ASSERT_EQ(TextOf(*stream), WideToUtf8(stream->Name()));
  EXPECT_LT(watch.Seconds(), 10);
}

// Nothing, with a code, unlike one that is not there.
TEST(Streams, GiveNothingWhenDamaged) {
  const DocumentWriter writer = DocumentWriter(9000).Add(u"Contents/Definition", ToBuffer("defined"));
  const Buffer packed = DeflateRaw(ToBuffer("defined"));
  Buffer file = writer.Write();
  std::search(file.begin(), file.end(), packed.begin(), packed.end())[3] ^= 1;
  TestDocument document(writer);
  ASSERT_TRUE(WriteWholeFile(document.Path(), file));
  StreamDirectory streams;
  EXPECT_EQ(streams.Open(document.Path(), true), READER_RES_OK);
  EXPECT_EQ(TextOf(streams.First(StreamKind::Definition)), "");
  EXPECT_EQ(streams.First(StreamKind::Definition).Result(), READER_RES_READ_FAILED);
  EXPECT_EQ(streams.First(StreamKind::CMgr).Result(), READER_RES_OK);
}

TEST(Streams, ShareNoBytesOfAFile) {
  Buffer file =
      DocumentWriter(9000).Add(u"Contents/CMgr", ToBuffer("x")).Add(u"Header2", ToBuffer("y")).Write();
  constexpr std::uint8_t kEntry[] = {0xFE, 0xCA, 0xAD, 0x0B};
  const auto half = static_cast<std::uint32_t>(file.size() / 2);
  int entries = 0;
  const auto next = [&](auto at) {
    return std::search(at, file.end(), std::begin(kEntry), std::end(kEntry));
  };
  for (auto at = next(file.begin()); at != file.end(); at = next(at + 1)) {
    std::memcpy(&at[20], &half, sizeof half);  // the packed size
    ++entries;
  }
  ASSERT_EQ(entries, 3);
  const TempFile document = TempFile::Create({}, u"Test", u".SLDPRT").value();
  ASSERT_TRUE(WriteWholeFile(document.Path(), file));
  EXPECT_EQ(StreamDirectory().Open(document.Path(), true), READER_RES_BAD_DOCUMENT);
}
