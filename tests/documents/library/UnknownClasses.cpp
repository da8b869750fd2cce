#include <gtest/gtest.h>

#include <iostream>
#include <random>

#include "archive/StoredTag.h"
#include "assembly/AssemblyDoc.h"
#include "config/CMgrHdr.h"
#include "kit/real/Lists.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "kit/writers/DocumentWriter.h"
#include "part/PartDoc.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

constexpr int kCasesOfEach = 8;
constexpr double kUnharmed = 0.99;

using Counts = std::vector<std::int64_t>;

// The names of classes in the streams of the active configuration.
std::vector<Bytes> ClassesOf(CSolidWorksDoc& root) {
  constexpr std::string_view kPrefixes[] = {"mo", "sg", "su", "uo", "gc", "dm"};
  std::vector<Bytes> names;
  for (const StreamKind kind : {StreamKind::Config, StreamKind::ResolvedFeatures, StreamKind::MatesList}) {
    for (CDataParser in = root.Streams().OfConfig(kind, ActiveId(root)).Parser(); in.FindBytes(kNewClass);
         in.Skip(sizeof kNewClass)) {
      const std::string_view name = PeekStoredTag(in).className;
      if (std::ranges::count(kPrefixes, name.substr(0, 2)) > 0) names.push_back(AsBytes(name));
    }
  }
  return names;
}

// What a host is told of the document when the class with that number has a name that nobody knows.
Counts CountWithout(std::int64_t unknown, const std::u16string& path) {
  Session session;
  CSolidWorksDoc root(session);
  root.Open(path);
  const std::vector<Bytes> classes = ClassesOf(root);
  if (unknown >= 0) const_cast<std::uint8_t&>(classes[unknown].back()) = 'x';

  const Configuration& active = root.Get<CMgrHdr>().Active();
  CAssemblyDoc assembly(Lend(root), nullptr, &active);
  CPartDoc part(Lend(root), nullptr, &active);
  const bool isAssembly = root.Info().type == DocumentType::Assembly;
  IModelDoc& model = isAssembly ? static_cast<IModelDoc&>(assembly) : part;
  Counts counts;
  for (const DocumentList& list : kDocumentLists) counts.push_back(list.ask(model).count);
  return counts;
}

}  // namespace

// Every release brings classes that nobody here knows. One of them may cost the lists that consist of it, but
// no others. Other choices: --gtest_random_seed=N.
TEST(RealUnknownClasses, CostNoOtherLists) {
  Tally cases("classes that cost only their own lists", kUnharmed);
  std::mutex lock;
  std::map<std::string, std::vector<std::string>> lost;
  ForEachDocument(kRealModels, [&](const RealDocument& document, CSolidWorksDoc& root) {
    std::mt19937 random(static_cast<std::uint32_t>(document.size + 7919 * GTEST_FLAG_GET(random_seed)));
    const std::vector<Bytes> classes = ClassesOf(root);
    if (classes.empty()) return;
    const Counts whole = CountWithout(-1, document.path);
    for (int i = 0; i < kCasesOfEach; ++i) {
      const std::size_t unknown = random() % classes.size();
      const std::string_view name = AsChars(classes[unknown]);
      const Counts left = CountWithout(unknown, document.path);
      bool isUnharmed = true;
      for (std::size_t l = 0; l < left.size(); ++l) {
        const bool isOwn = std::ranges::any_of(
            kDocumentLists[l].classes, [&](std::string_view part) { return name.find(part) != name.npos; });
        if (isOwn || left[l] >= whole[l]) continue;
        isUnharmed = false;
        const std::scoped_lock guard(lock);
        lost[std::string(kDocumentLists[l].name) + " without " + std::string(name)].push_back(
            std::to_string(left[l]) + " of " + std::to_string(whole[l]) + " in " +
            WideToUtf8(FileNameOf(document.path)));
      }
      cases.Count(isUnharmed);
    }
  });
  for (const auto& [what, where] : lost)
    std::cout << what << ": " << where.size() << ", such as " << where.front() << '\n';
}
