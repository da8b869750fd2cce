#include "archive/Xml.h"

#include "fuzz/Fuzz.h"

namespace {

std::vector<Buffer> Texts() {
  constexpr std::string_view kText =
      "<?xml version=\"1.0\"?><!-- a --><r n='1 &lt; 2'> <a b=\"c\">x &#252;</a><b/><c>  "
      "</c><![CDATA[<d>]]></r>";
  return {{kText.begin(), kText.end()}};
}

std::size_t Visit(XmlElement element) {
  std::size_t size = element.Text().size() + element.Attribute("b").size();
  for (const XmlElement child : element.Children()) size += Visit(child);
  return size;
}

}  // namespace

FUZZ(Xml, Texts()) { Visit(XmlDocument(data).Root()); }
