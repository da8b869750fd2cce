#include "archive/formats/Xml.h"

#include <rapidxml/rapidxml.hpp>

#include "platform/Text.h"

namespace {

using Node = rapidxml::xml_node<char>;

// An element keeps its text itself; no nodes stand for it between the elements.
constexpr int kFlags = rapidxml::parse_validate_closing_tags | rapidxml::parse_no_data_nodes;
constexpr std::size_t kMaxSize = 16 << 20;
constexpr int kMaxNodes = 1 << 19;  // elements and attributes: each may take 5 bytes here and 300 in memory
constexpr int kMaxDepth = 64;
constexpr char kSpace = '\x1F';  // stands for the first space of a text that has nothing but spaces
constexpr const char* kWhite = " \t\r\n";

const Node& NodeOf(const void* node) { return *static_cast<const Node*>(node); }

std::string ToUtf8(Bytes data) {
  const std::string_view text = AsChars(data);
  if (!text.starts_with("\xFF\xFE")) return std::string(text);
  std::u16string wide(text.size() / 2 - 1, u'\0');
  text.copy(reinterpret_cast<char*>(wide.data()), 2 * wide.size(), 2);
  return WideToUtf8(wide);
}

// The parser calls itself for every level of elements and drops text that is only white space. So this
// goes over the tags first, in the parser's own way: it answers false for what is too much or nested too
// deeply, and marks the spaces. What is malformed, the parser finds out.
bool Prepare(std::string& text) {
  int depth = 0, nodes = 0;
  for (std::size_t at = text.find('<'); at != text.npos; at = text.find('<', at)) {
    const std::string_view tag = std::string_view(text).substr(at);
    if (tag.starts_with("<?")) {
      at = text.find("?>", at + 2);
    } else if (tag.starts_with("<!--")) {
      at = text.find("-->", at + 4);
    } else if (tag.starts_with("<![CDATA[")) {
      at = text.find("]]>", at + 9);
    } else if (tag.starts_with("<!")) {
      return false;
    } else if (tag.starts_with("</")) {
      --depth;
      ++at;
    } else {
      if (++depth > kMaxDepth) return false;
      ++nodes;
      at = text.find_first_of(" \t\r\n/>?", at);
      while (at < text.size() && text[at] != '>') {
        if (text[at] == '=') {  // the value may hold any character
          ++nodes;
          at = text.find_first_not_of(kWhite, at + 1);
          if (at < text.size()) at = text.find(text[at], at + 1);
        }
        if (at < text.size()) ++at;
      }
      if (at >= text.size()) break;
      if (text[at - 1] == '/') --depth;
      const std::size_t end = text.find_first_not_of(' ', at + 1);
      if (end != text.npos && end > at + 1 && text.compare(end, 2, "</") == 0) text[at + 1] = kSpace;
    }
  }
  return nodes <= kMaxNodes;
}

}  // namespace

struct XmlDocument::Tree {
  std::string text;  // which the nodes point into
  rapidxml::xml_document<char> nodes;
};

XmlDocument::XmlDocument(Bytes data) {
  if (data.size() > kMaxSize) return;
  tree_ = std::make_unique_for_overwrite<Tree>();  // the parser's first nodes need no zeros
  tree_->text = ToUtf8(data);
  if (!Prepare(tree_->text)) return;
  try {
    tree_->nodes.parse<kFlags>(tree_->text.data());
    root_ = XmlElement(tree_->nodes.first_node());
  } catch (const rapidxml::parse_error&) {
  }
}

XmlDocument::~XmlDocument() = default;

std::string_view XmlElement::Name() const {
  return node_ ? std::string_view(NodeOf(node_).name(), NodeOf(node_).name_size()) : std::string_view();
}

std::u16string XmlElement::Text() const {
  if (!node_) return {};
  std::u16string text = Utf8ToWide({NodeOf(node_).value(), NodeOf(node_).value_size()});
  if (text.starts_with(kSpace)) text[0] = u' ';
  return text;
}

std::u16string XmlElement::Attribute(std::string_view name) const {
  const auto* attribute = node_ ? NodeOf(node_).first_attribute(name.data(), name.size()) : nullptr;
  return attribute ? Utf8ToWide({attribute->value(), attribute->value_size()}) : std::u16string();
}

std::vector<std::pair<std::string_view, std::u16string>> XmlElement::Attributes() const {
  std::vector<std::pair<std::string_view, std::u16string>> all;
  for (const auto* at = node_ ? NodeOf(node_).first_attribute() : nullptr; at; at = at->next_attribute()) {
    all.emplace_back(std::string_view(at->name(), at->name_size()),
                     Utf8ToWide({at->value(), at->value_size()}));
  }
  return all;
}

XmlElement::Range XmlElement::Children() const {
  return {Iterator(XmlElement(node_ ? NodeOf(node_).first_node() : nullptr))};
}

XmlElement XmlElement::Next() const { return XmlElement(NodeOf(node_).next_sibling()); }
