/*
 * Sorts the streams of a document into kinds by the text of their folder and name. ClassifyStream
 * puts both in lower case, lets a few folders decide first, and then tries tables of rules: the
 * body rules, and after them either those for configurations or those for the whole document. The
 * order inside a table is part of its meaning, because FirstMatch stops at the first rule that
 * holds. What fits no rule becomes Other.
 */
#include "document/container/StreamKind.h"

#include <algorithm>
#include <span>

#include "platform/Text.h"

namespace {

struct Rule {
  enum Match { Is, Contains } match;
  std::u16string_view text;
  StreamKind kind;
};

// Names are in lower case; the first rule that holds counts.
constexpr Rule kBodyRules[] = {
    {Rule::Contains, u"-partition", StreamKind::Partition},
    {Rule::Contains, u"-body", StreamKind::Body},
    {Rule::Is, u"localbodies", StreamKind::LocalBodies},
    {Rule::Contains, u"_cabody_", StreamKind::CaBody},
    {Rule::Contains, u"_cabodypartition_", StreamKind::CaBodyPartition},
    {Rule::Contains, u"-lwdata", StreamKind::LightweightData},
    {Rule::Contains, u"-attachment", StreamKind::Attachment},
    {Rule::Contains, u"-resolvedfeatures", StreamKind::ResolvedFeatures},
    {Rule::Contains, u"-schema", StreamKind::Schema},
    {Rule::Contains, u"-properties", StreamKind::BodyGroupOther},
};
// Asked only when no body rule held. "config-0-ghostpartition" gets this far because "-partition"
// needs its hyphen right before the word, and ends as Other.
constexpr Rule kConfigRules[] = {
    {Rule::Contains, u"preview", StreamKind::ConfigPreview},
    {Rule::Contains, u"ghostpartition", StreamKind::Other},
    {Rule::Contains, u"cnfgobjs", StreamKind::Other},
    {Rule::Contains, u"shrinkwrap", StreamKind::Other},
    {Rule::Contains, u"modelheader", StreamKind::ModelHeader},
    {Rule::Contains, u"mateslist", StreamKind::MatesList},
    {Rule::Contains, u"", StreamKind::Config},
};
// A longer text has to stand before a shorter one that it contains: "documentsummaryinformation"
// would otherwise be taken for SummaryInformation, and "displaylists_multipleconfigs" for
// DisplayLists.
constexpr Rule kDocumentRules[] = {
    {Rule::Contains, u"cmgrhdr", StreamKind::CMgrHdr},
    {Rule::Is, u"cmgr", StreamKind::CMgr},
    {Rule::Is, u"header", StreamKind::Header},
    {Rule::Is, u"header2", StreamKind::Header},
    {Rule::Is, u"displaylists_multipleconfigs", StreamKind::DisplayListsMultipleConfigs},
    {Rule::Contains, u"displaylists", StreamKind::DisplayLists},
    {Rule::Contains, u"compinstancetree", StreamKind::ComponentTree},
    {Rule::Contains, u"materialtree", StreamKind::MaterialTree},
    {Rule::Contains, u"swngrestream", StreamKind::SwNgReStream},
    {Rule::Contains, u"isolidworksinformation", StreamKind::Information},
    {Rule::Is, u"history", StreamKind::History},
    {Rule::Contains, u"documentsummaryinformation", StreamKind::DocumentSummaryInformation},
    {Rule::Contains, u"summaryinformation", StreamKind::SummaryInformation},
    {Rule::Contains, u"keywords", StreamKind::Keywords},
    {Rule::Is, u"biography", StreamKind::Biography},
    {Rule::Contains, u"definition", StreamKind::Definition},
    {Rule::Is, u"visualstates", StreamKind::VisualStates},
    {Rule::Is, u"dlupdatestamp", StreamKind::DisplayListUpdateStamp},
    {Rule::Is, u"vblists", StreamKind::VisibilityLists},
    {Rule::Is, u"cusprops", StreamKind::CusProps},
    {Rule::Is, u"oleitems", StreamKind::OleItems},
    {Rule::Is, u"customproperties", StreamKind::CustomProperties},
};

// The name must be in lower case already. The result points into one of the constant tables, so it
// stays valid; null means that no rule held.
const Rule* FirstMatch(std::span<const Rule> rules, std::u16string_view name) {
  const auto found = std::find_if(rules.begin(), rules.end(), [&](const Rule& rule) {
    return rule.match == Rule::Is ? name == rule.text : Contains(name, rule.text);
  });
  return found == rules.end() ? nullptr : &*found;
}

}  // namespace

StreamKind ClassifyStream(std::u16string_view folder, std::u16string_view name) {
  const std::u16string storage = LowerAscii(folder);
  const std::u16string lower = LowerAscii(name);
  if (Contains(storage, u"virtualcomp")) return StreamKind::VirtualComponent;
  if (Contains(storage, u"importedcomp")) return StreamKind::ImportedComponent;
  // A folder path with a dot in it is not taken for an embedding and goes on to the tests below.
  if (Contains(storage, u"embedding") && !Contains(storage, u".")) return StreamKind::EmbeddedObject;
  // This and the next test want the whole folder path: "contents/meshdata" would not match.
  if (storage == u"meshdata") return StreamKind::MeshData;
  if (storage == u"facetessellations") {
    return lower == u"directory" ? StreamKind::FaceTessellationDirectory : StreamKind::FaceTessellation;
  }
  const Rule* rule = FirstMatch(kBodyRules, lower);
  // Matters only for names that the body rules left open. "config-0-partition" is settled by then,
  // while "config-0-mateslist" needs the configuration table. A name with "-preview" goes there
  // even without "config-".
  const bool ofConfig = Contains(lower, u"config-") || Contains(lower, u"-preview");
  if (!rule) rule = ofConfig ? FirstMatch(kConfigRules, lower) : FirstMatch(kDocumentRules, lower);
  return rule ? rule->kind : StreamKind::Other;
}
