#include "config/bodies/BaseBodies.h"

#include <algorithm>
#include <map>

#include "archive/Names.h"
#include "config/Header.h"

namespace {

// Where the first imported body or surface begins; spent when there is none.
CDataParser FindRegion(CDataParser in) {
  CDataParser nodes = in, body = in, surface = in;
  const bool hasBody = body.FindClassHeader("moBaseBody_c");
  const bool hasSurface = surface.FindClassHeader("moRefSurface_c");
  if (!nodes.FindClassHeader("moNodeName_c") || (!hasBody && !hasSurface)) in.Fail();
  in.Seek(!hasSurface || (hasBody && body.Position() < surface.Position()) ? body.Position()
                                                                           : surface.Position());
  return in;
}

// The place behind each text, where it first stands.
std::map<std::u16string, std::int64_t> FindTexts(CDataParser in) {
  std::map<std::u16string, std::int64_t> texts;
  while (in.FindBytes(kTextMarker)) {
    CDataParser text = in;
    const std::int64_t length = text.ReadCStringLength();
    std::u16string name = text.ReadWideChars(length <= kLongestSought ? length : 0);
    in.Skip(sizeof kTextMarker);
    if (!text || name.empty()) continue;
    texts.emplace(std::move(name), text.Position());
    in = text;
  }
  return texts;
}

// An atom that its own feature changed last has that feature's id twice. The places of these, by id.
std::map<std::int32_t, std::vector<std::int64_t>> FindPairs(CDataParser in) {
  std::map<std::int32_t, std::vector<std::int64_t>> pairs;
  for (; in.Left() >= 8; in.Skip(1)) {
    const auto id = in.Peek<std::int32_t>();
    if (id > 0 && id == in.Peek<std::int32_t>(4)) pairs[id].push_back(in.Position());
  }
  return pairs;
}

}  // namespace

void ReadBaseBodies(CDataParser in, const CHeader& header, std::vector<FeatureBody>& bodies) {
  if (bodies.empty()) return;
  const CDataParser region = FindRegion(in);
  if (!region) return;
  const auto texts = FindTexts(region);
  auto pairs = FindPairs(region);
  for (FeatureBody& body : bodies) {
    auto text = texts.find(body.name);
    if (text == texts.end()) text = texts.find(body.name.substr(0, body.name.rfind(u'`')));
    if (text == texts.end()) continue;
    const HeaderObject* feature = header.Find(text->first);
    const auto& places = pairs[feature ? feature->id : in.Peek<std::int32_t>(text->second + 8)];
    const auto pair = std::ranges::lower_bound(places, text->second);
    // The atom says before its feature whether it is past. Without an atom it is no body either.
    body.isExcluded = pair == places.end() || in.Peek<std::uint32_t>(*pair - 4) != 0;
  }
}
