#pragma once

#include <map>

#include "Features/drawing/Entities.h"
#include "api/ReaderResult.h"

class CSolidWorksDoc;

// A line of a note that shows properties, as the author has typed it.
struct TextElement {
  struct Link {
    std::u16string property;
    std::u16string model{};   // a path; empty for the drawing's own properties
    std::u16string stream{};  // "Config-2-Properties"; empty for those of the whole model

    // The id of the configuration, or all bits; nothing for a stream whose name tells none.
    std::optional<std::uint32_t> ConfigurationId() const;
  };

  std::int32_t objectId = -1;
  double x = -1, y = -1;
  std::u16string text{};  // each link is the name of its property between "$-" and "-$"
  std::vector<Link> links{};
};

// The stream "CustomProperties" of a drawing.
class TextElements {
 public:
  explicit TextElements(const CSolidWorksDoc& root);
  explicit TextElements(Bytes data);

  // -1 for a stream that is malformed: then there are none.
  READER_RES Result() const { return result_; }
  const std::vector<TextElement>& All() const { return elements_; }
  // The one that a text on a sheet was made from; null without one.
  const TextElement* Of(const DrawingTextRecord& text) const;

 private:
  READER_RES result_ = READER_RES_OK;
  std::vector<TextElement> elements_;
  std::map<std::int32_t, std::vector<std::size_t>> ofNote_;  // their places among them
  std::map<std::int32_t, std::u16string> plainTexts_;        // of each note, the first line without links
};

// Where the models are that the links name. One search finds them all, so that its patience has an end.
struct LinkedModels {
  explicit LinkedModels(CSolidWorksDoc& root);

  std::map<std::u16string_view, std::u16string> paths;  // by those that are stored
};
