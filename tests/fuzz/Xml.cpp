/*
 * Parses arbitrary bytes both as plain XML, visiting the whole tree, and as a keywords stream.
 */
#include "archive/formats/Xml.h"

#include "fuzz/Fuzz.h"
#include "streams/Keywords.h"

namespace {

std::vector<Buffer> Texts() {
  constexpr std::string_view kText =
      "<?xml version=\"1.0\"?><!-- a --><r n='1 &lt; 2'> <a b=\"c\">x &#252;</a><b/><c>  "
      "</c><![CDATA[<d>]]></r>";
  // One byte stands ahead of the markup; its escape ends at the bracket, which is no hex digit.
  constexpr std::string_view kKeywords =
      "\x86<Keywords><Cut id='3' Name='a' Type='t'><Dimension Name='D1'>2</Dimension></Cut></Keywords>";
  return {{kText.begin(), kText.end()}, {kKeywords.begin(), kKeywords.end()}};
}

std::size_t Visit(XmlElement element) {
  std::size_t size = element.Text().size() + element.Attribute("b").size();
  for (const XmlElement child : element.Children()) size += Visit(child);
  return size;
}

}  // namespace

FUZZ(Xml, Texts()) {
  // The sum is dropped: it only makes the visit ask for texts and attributes.
  Visit(XmlDocument(data).Root());
  Keywords(data).OfSameType(u"a");
}
