#include "schema/sketches/FlatPatterns.h"

#include <map>
#include <utility>

#include "config/Config.h"
#include "document/SolidWorksDoc.h"
#include "schema/OwnEntity.h"

namespace {

constexpr std::string_view kTemplate = "moTemplateFlatPattern_c";

// Its data begin with its body; 0 when that is not found. Times and leftovers of memory may look like one.
std::int32_t AtomOf(const FoundFeature& pattern, const FeatureData& data) {
  for (CDataParser in = data.Of(pattern); FindOwnEntity(in);) {
    CDataParser body = in;
    body.Pass("u32*2 contextend");
    if (const auto atom = body.Read<std::int32_t>(); atom > 0) return atom;
  }
  return 0;
}

}  // namespace

std::set<const FoundFeature*> FindFlatLeftovers(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Info().type != DocumentType::Part || root.Version() <= 5000) return {};
  const FeatureData& data = root.Get<FeatureData>(configId);
  const std::vector<const FoundFeature*> templates = data.OfClass(kTemplate);
  const std::vector<const FoundFeature*> patterns = data.OfClass("moFlatPattern_c", kTemplate);
  // Parts from before there were templates have one, which is a feature like all others.
  if (templates.empty() && patterns.size() < 2) return {};

  std::set<std::int32_t> present;
  for (const Atom& atom : root.Get<CConfig>(configId).Atoms()) {
    if (!atom.isPast) present.insert(atom.id);
  }
  std::set<const FoundFeature*> unused(templates.begin(), templates.end());
  for (const FoundFeature* pattern : patterns) {
    if (present.erase(AtomOf(*pattern, data)) == 0) unused.insert(pattern);
  }

  std::set<const FoundFeature*> leftovers, inside(patterns.begin(), patterns.end());
  std::map<std::int32_t, const FoundFeature*> latest;
  for (const FoundFeature& feature : data.All()) {
    if (unused.contains(feature.holder)) leftovers.insert(&feature);
    if (!inside.contains(feature.holder)) continue;
    inside.insert(&feature);
    if (!feature.holder->holder) continue;
    // What lies deeper, such as a sketch that is unfolded with the part, counts once.
    if (const FoundFeature* earlier = std::exchange(latest[feature.id], &feature)) leftovers.insert(earlier);
  }
  return leftovers;
}
