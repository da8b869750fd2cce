// Parts that were made from others.

#include <gmock/gmock.h>

#include "api/swreader.h"
#include "kit/TestFolder.h"
#include "kit/real/RealModels.h"
#include "kit/writers/DocumentWriter.h"
#include "objects/topology/Body.h"
#include "part/SourceCheck.h"

namespace {

std::u16string PathOf(std::u16string_view name) {
  const RealDocument* document = FindRealDocument(u'\\' + std::u16string(name));
  return document ? document->path : u"";
}

template <class Char>
void Replace(Buffer& data, std::basic_string_view<Char> text, std::basic_string_view<Char> with) {
  const auto bytes = [](auto view) {
    return Bytes(reinterpret_cast<const std::uint8_t*>(view.data()), view.size() * sizeof(Char));
  };
  for (auto at = std::ranges::search(data, bytes(text)); !at.empty();
       at = std::ranges::search(data, bytes(text))) {
    data.insert(data.erase(at.begin(), at.end()), bytes(with).begin(), bytes(with).end());
  }
}

// The shin was worked on after it had been mirrored.
TEST(RealSources, MakeTheBodiesOldWhenTheyHaveChanged) {
  struct {
    std::u16string_view part, source;
    SourceState state;
  } const cases[] = {{u"Mirrorkeycap.sldprt", u"", SourceState::Unknown},
                     {u"Mirrorkeycap.sldprt", u"keycap.sldprt", SourceState::Unchanged},
                     {u"MirrorThigh Inner.SLDPRT", u"Thigh Inner.SLDPRT", SourceState::Unchanged},
                     {u"MirrorShin.SLDPRT", u"Shin.SLDPRT", SourceState::Changed}};
  TestFolder folder;
  const RealHost host;
  for (const auto& [name, source, state] : cases) {
    if (PathOf(name).empty()) GTEST_SKIP();
    const std::u16string path = folder.Add(name, ReadWholeFile(PathOf(name)).value());
    if (!source.empty()) folder.Add(source, ReadWholeFile(PathOf(source)).value());
    Session session;
    CSolidWorksDoc root(session);
    ASSERT_EQ(root.Open(path), READER_RES_OK);
    EXPECT_EQ(CheckMirrorSource(root, 0), state);
    IModelDoc* model = nullptr;
    std::uint32_t count = 0;
    ASSERT_EQ(OpenDocument2(path.c_str(), &model), READER_RES_OK);
    EXPECT_EQ(static_cast<IPartDoc*>(model)->GetBodyCount(&count),
              state == SourceState::Changed ? READER_RES_DATA_UNAVAILABLE : READER_RES_OK);
    EXPECT_EQ(count, 1u);
  }
}

// As after the source was renamed with a tool that knows the part's header only. Bodies are taken over for
// one that bears the name of the feature from the source, so that feature is called as the body is.
TEST(RealSources, GiveTheirBodiesWhereTheyWereMoved) {
  using namespace std::literals;
  Session session;
  CSolidWorksDoc root(session);
  if (root.Open(PathOf(u"radome.SLDPRT")) != READER_RES_OK) GTEST_SKIP();
  DocumentWriter writer(root.Version());
  for (const Stream& stream : root.Streams()) {
    Buffer data = stream.ReadStored().value();
    if (&stream == &root.Streams().First(StreamKind::Header))
      Replace(data, u"bottom-case"sv, u"moved-apart"sv);
    Replace(data, R"(Name="bottom-case")"sv, R"(Name="Fillet1")"sv);
    writer.Add(stream.StoredPath(), std::move(data));
  }
  TestFolder folder;
  const std::u16string path = folder.Add(u"radome.sldprt", writer.Write());
  folder.Add(u"moved-apart.sldprt", ReadWholeFile(PathOf(u"bottom-case.SLDPRT")).value());

  RealHost host;
  const auto firstBody = [](IModelDoc* model) {
    IBody* body = nullptr;
    EXPECT_EQ(static_cast<IPartDoc*>(model)->GetBody(0, &body), READER_RES_OK);
    return std::pair(static_cast<CBody*>(body)->name, static_cast<CBody*>(body)->Faces().all.size());
  };
  const auto [name, faces] = firstBody(host.Open(u"bottom-case.SLDPRT"));
  for (const bool isAccepted : {false, true}) {
    IModelDoc* model = nullptr;
    ASSERT_EQ(OpenDocument2(path.c_str(), &model), READER_RES_OK);
    model->SetRelocatedReferencesAccepted(isAccepted);
    EXPECT_EQ(firstBody(model), isAccepted ? firstBody(host.Open(u"radome.SLDPRT"))
                                           : std::pair(u"<moved-apart>-<" + name + u'>', faces));
  }
}

}  // namespace
