#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/Bytes.h"

// An element of an XML text; one that does not exist has no name, no text and no children.
class XmlElement {
 public:
  XmlElement() = default;
  explicit operator bool() const { return node_ != nullptr; }

  std::string_view Name() const;  // with its prefix, as in "dc:title"
  std::u16string Text() const;
  std::u16string Attribute(std::string_view name) const;                        // empty when there is none
  std::vector<std::pair<std::string_view, std::u16string>> Attributes() const;  // names and values

  // for (XmlElement child : element.Children())
  class Iterator;
  struct Range;
  Range Children() const;

 private:
  friend class XmlDocument;
  explicit XmlElement(const void* node) : node_(node) {}
  XmlElement Next() const;

  const void* node_ = nullptr;
};

class XmlElement::Iterator {
 public:
  using value_type = XmlElement;
  using difference_type = std::ptrdiff_t;

  Iterator() = default;
  explicit Iterator(XmlElement element) : element_(element) {}
  XmlElement operator*() const { return element_; }
  Iterator& operator++() {
    element_ = element_.Next();
    return *this;
  }
  void operator++(int) { ++*this; }
  bool operator==(std::default_sentinel_t) const { return !element_; }

 private:
  XmlElement element_;
};

struct XmlElement::Range {
  Iterator first;
  Iterator begin() const { return first; }
  std::default_sentinel_t end() const { return {}; }
};

// An XML text of a document, in UTF-8 or UTF-16. The elements live as long as it does.
class XmlDocument {
 public:
  explicit XmlDocument(Bytes data);
  ~XmlDocument();
  XmlDocument(const XmlDocument&) = delete;

  // Does not exist when the text is malformed, or larger or nested deeper than any document needs.
  XmlElement Root() const { return root_; }

 private:
  struct Tree;
  std::unique_ptr<Tree> tree_;
  XmlElement root_;
};
