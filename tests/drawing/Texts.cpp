#include <gmock/gmock.h>

#include "kit/TestDrawing.h"

namespace {

// The text "a" of note 5 stands at 0.25. In the line that it was made from, braces stand for angle brackets.
TestDrawing DrawingWith(std::string line, std::string_view more = "") {
  for (std::size_t at; (at = line.find('{')) != line.npos;) line.replace(at, 1, "&lt;");
  std::ranges::replace(line, '}', '>');
  const std::string xml = R"(<DisplayItems><DisplayItem objID="5">)" + std::string(more) +
                          R"(<Text_Element Text=")" + line +
                          R"("><Point X="2.5E-01" Y="0"/></Text_Element></DisplayItem></DisplayItems>)";
  Entries entries;
  entries.Entry(24).U32(5).Zeros(32);
  return TestDrawing(TestDrawing::Writer()
                         .Add(u"Contents/DisplayLists", TestDisplayList{{{entries.Text(0.25)}}}.Write())
                         .Add(u"swXmlContents/CustomProperties", ToBuffer(xml)));
}

}  // namespace

TEST(LinkedTexts, LoseTheBlocksBehindTheirLinks) {
  const struct {
    std::string line, more;
    READER_RES result;
    std::u16string text = u"(none)", paths{};
    std::vector<std::uint32_t> ids{};
  } cases[] = {
      {"A$-X-${model_name}M{/model_name}{stream_name}Config-12-P{/stream_name}{cache_string}c{/"
       "cache_string}B$-$",
       "",
       READER_RES_OK,
       u"A$-X-$B$-$",
       u"M|",
       {12, 0xFFFFFFFF}},
      {"$-X-${stream_name}s{/stream_name}",
       "",
       READER_RES_OK,
       u"$-X-$<stream_name>s</stream_name>",
       u"",
       {0xFFFFFFFF}},
      {"$-X-${cache_string}and the rest",
       "",
       READER_RES_OK,
       u"$-X-$<cache_string>and the rest",
       u"",
       {0xFFFFFFFF}},
      {"$-X-$",
       R"(<Text_Element Text="$-Y-$"><Point X="0.2501" Y="0"/></Text_Element>)",
       READER_RES_OK,
       u"$-X-$",
       u"",
       {0xFFFFFFFF}},
      {"b",  // a centred line has begun elsewhere before the links had values
       R"(<Text_Element Text="$-Y-$"><Point X="0.1" Y="0"/></Text_Element>)",
       READER_RES_OK,
       u"$-Y-$",
       u"",
       {0xFFFFFFFF}},
      {"b", R"(<Text_Element Text="$-Y-$"><Point X="0.25" Y="1"/></Text_Element>)", READER_RES_NOT_AVAILABLE},
      {"$-X-$", R"(<Text_Element Text="a"/>)", READER_RES_NOT_AVAILABLE},
      {"$-X-${model_name}M", "", READER_RES_NOT_AVAILABLE},
      {"$-X-${model_name}M{/model_name}{stream_name}s{/stream_name}", "", READER_RES_FAILED},
  };
  for (const auto& [line, more, result, text, paths, ids] : cases) {
    TestDrawing drawing = DrawingWith(line, more);
    DrwResolvedText resolved;
    EXPECT_EQ(static_cast<IDrwText*>(EntitiesOf(drawing.Sheet())[0])->GetResolvedText(&resolved), result)
        << line;
    EXPECT_EQ(Take(resolved.text), text);
    EXPECT_EQ(Take(resolved.count, resolved.ids), ids);
    EXPECT_EQ(TakeJoined(resolved.count, resolved.paths), paths);
  }
}

TEST(LinkedTexts, AreListedWithTheirProperties) {
  TestDrawing drawing = DrawingWith("$-X-$ and $-Y-$", R"(<Text_Element Text="plain"/>)");
  EXPECT_EQ(Answer(EntitiesOf(drawing.Sheet())[0], &IDrwText::GetLinkedObjectId), 5);
  EXPECT_EQ(Answer(drawing.Get(), &IDrawingDoc::GetTextElementCount), 1);
  DrwTextElementInfo element = Answer(drawing.Get(), &IDrawingDoc::GetTextElement, 0);
  ASSERT_EQ(std::tuple(element.objectId, element.x, element.textCount), std::tuple(5, 0.25, 2));
  EXPECT_EQ(TakeJoined(2, element.texts), u"X|Y");

  EXPECT_EQ(drawing->GetTextElement(-1, &element), READER_RES_BAD_INDEX);
  EXPECT_EQ(std::tuple(element.objectId, element.x, element.texts), std::tuple(0xFFFFFFFF, -1, nullptr));
  std::uint32_t count = 9;
  EXPECT_EQ(DrawingWith("$-X-${model_name}")->GetTextElementCount(&count), READER_RES_FAILED);
  EXPECT_EQ(count, 0);
}
