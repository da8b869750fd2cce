#include "schema/sketches/FlatPatterns.h"

#include "archive/LayoutText.h"
#include "config/Config.h"
#include "document/SolidWorksDoc.h"
#include "schema/OwnEntity.h"

namespace {

constexpr std::string_view kTemplate = "moTemplateFlatPattern_c";

// Its data begin with its body; 0 when that is not found. Times and leftovers of memory may look like one,
// but tell no atom.
std::int32_t AtomOf(const FoundFeature& pattern, const FoundFeatures& data,
                    const std::set<std::int32_t>& atoms) {
  for (CDataParser in = data.Of(pattern); FindOwnEntity(in);) {
    CDataParser body = in;
    body.Pass("u32*2 contextend");
    if (const auto atom = body.Read<std::int32_t>(); atoms.contains(atom)) return atom;
  }
  return 0;
}

}  // namespace

std::set<const FoundFeature*> FindFlatLeftovers(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Info().type != DocumentType::Part || root.Version() <= 5000) return {};
  const FoundFeatures& data = root.Get<FoundFeatures>(configId);
  const std::vector<const FoundFeature*> templates = data.OfClass(kTemplate);
  const std::vector<const FoundFeature*> patterns = data.OfClass("moFlatPattern_c", kTemplate);
  // Parts from before there were templates have one, which is a feature like all others.
  if (templates.empty() && patterns.size() < 2) return {};

  std::set<std::int32_t> atoms, present;
  for (const Atom& atom : root.Get<CConfig>(configId).Atoms()) {
    atoms.insert(atom.id);
    if (!atom.isPast) present.insert(atom.id);
  }
  std::set<const FoundFeature*> unused(templates.begin(), templates.end());
  for (const FoundFeature* pattern : patterns) {
    if (present.erase(AtomOf(*pattern, data, atoms)) == 0) unused.insert(pattern);
  }

  std::set<const FoundFeature*> leftovers;
  for (const FoundFeature& feature : data.All()) {
    if (unused.contains(feature.holder)) leftovers.insert(&feature);
  }
  return leftovers;
}
