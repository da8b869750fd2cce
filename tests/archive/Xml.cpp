#include "archive/formats/Xml.h"

#include <gtest/gtest.h>

namespace {

std::string Nested(int depth, std::string_view open = "<a>") {
  std::string text;
  for (int i = 0; i < depth; ++i) text += open;
  for (int i = 0; i < depth; ++i) text += "</a>";
  return text;
}

}  // namespace

TEST(Xml, GivesElementsWithTheirTextsAndAttributes) {
  const XmlDocument xml(
      AsBytes("<?xml version=\"1.0\"?>\r\n<!-- > --><r n='1 &lt; 2'>\n <p:a>x &amp; \xC3\xBC</p:a> "
              "<b i = \"</b>\"/><c>  </c><d>\n</d></r>"));
  EXPECT_EQ(xml.Root().Attribute("n"), u"1 < 2");
  std::u16string all;
  for (const XmlElement child : xml.Root().Children()) {
    all.append(child.Name().begin(), child.Name().end());
    all += u'[' + child.Text() + u']' + child.Attribute("i");
  }
  EXPECT_EQ(all, u"p:a[x & ü]b[]</b>c[  ]d[]");
}

TEST(Xml, ReadsUtf16) {
  const std::u16string text = u"\uFEFF<r>ü\u3C3C\u0120</r>";
  const XmlDocument xml(AsBytes(text));
  EXPECT_EQ(xml.Root().Text(), u"ü\u3C3C\u0120");
}

TEST(Xml, HasNoRootWhenItsNodesWouldFillTheMemory) {
  for (const auto& [begin, each, end] :
       {std::array{"<a>", "<b/>", "</a>"}, std::array{"<a", " b=''", "/>"}}) {
    std::string text = begin;
    for (int i = 0; i < 600'000; ++i) text += each;
    EXPECT_FALSE(XmlDocument(AsBytes(text + end)).Root()) << each;
  }
}

TEST(Xml, HasNoRootWhenTheTextIsMalformedOrNestedTooDeeply) {
  EXPECT_TRUE(XmlDocument(AsBytes(Nested(64))).Root());
  for (const std::string& text :
       {std::string(), std::string("<a>"), std::string("<a></b>"), std::string("<a b></a>"),
        std::string("<a b"), std::string("<a b="), std::string("<a b='"), Nested(65),
        // What looks like closing tags, and is none, must not hide the depth.
        Nested(100000, "<a b='</a>'>"), Nested(100000, "<a b='/>'>"), Nested(100000, "<a><!--</a>-->"),
        Nested(100000, "<a><![CDATA[</a>]]>"), Nested(100000, "<a\"></a\">"), "<!D x=\">" + Nested(100000)}) {
    EXPECT_FALSE(XmlDocument(AsBytes(text)).Root()) << text.substr(0, 30);
  }
}
