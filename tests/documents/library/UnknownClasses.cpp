#include <gtest/gtest.h>

#include <iostream>
#include <random>

#include "api/Annotations.h"
#include "api/Details.h"
#include "archive/StoredTag.h"
#include "assembly/AssemblyDoc.h"
#include "config/CMgrHdr.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "kit/writers/DocumentWriter.h"
#include "part/PartDoc.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

constexpr int kCasesOfEach = 8;
constexpr double kUnharmed = 0.99;

template <auto kGetCount>
std::int64_t Count(IModelDoc& model) {
  std::uint32_t count = 0;
  (model.*kGetCount)(&count);
  return count;
}

template <auto kGetCount>
std::int64_t CountInAssembly(IModelDoc& model) {
  std::uint32_t count = 0;
  if (auto* assembly = dynamic_cast<IAssemblyDoc*>(&model)) (assembly->*kGetCount)(&count);
  return count;
}

template <auto kGetCount>
std::int64_t CountDetails(IModelDoc& model) {
  std::uint32_t count = 0;
  IModelDetails* details = nullptr;
  if (model.GetModelDetails(&details); details) (details->*kGetCount)(&count);
  return count;
}

std::int64_t CountAnnotations(IModelDoc& model) {
  std::int64_t count = 0;
  IAnnotation* annotation = nullptr;
  for (model.GetFirstAnnotation(&annotation); annotation; ++count) annotation->GetNext(&annotation);
  return count;
}

std::int64_t CountSelectionSets(IModelDoc& model) {
  std::uint32_t count = 0;
  ISelectionSetFolder* folder = nullptr;
  if (model.GetSelectionSetFolder(&folder); folder) folder->GetSelectionSetCount(&count);
  return count;
}

std::int64_t HasStandard(IModelDoc& model) {
  IDraftingStandard* standard = nullptr;
  return model.GetDraftingStandard(&standard) == READER_RES_OK;
}

const struct List {
  const char* name;
  std::vector<std::string_view> classes;  // parts of the names of those that it consists of
  std::int64_t (*count)(IModelDoc&);
} kLists[] = {
    {"planes", {"RefPlane_c"}, Count<&IModelDoc::GetRefPlaneCount>},
    {"axes", {"RefAxis"}, Count<&IModelDoc::GetRefAxisCount>},
    {"points", {"RefPoint"}, Count<&IModelDoc::GetRefPointCount>},
    {"coordinate systems", {"CoordSys"}, Count<&IModelDoc::GetCoordSystemCount>},
    {"cameras", {"Camera"}, Count<&IModelDoc::GetCameraCount>},
    {"directional lights", {"DirectionLight"}, Count<&IModelDoc::GetDirectionalLightCount>},
    {"spot lights", {"SpotLight"}, Count<&IModelDoc::GetSpotLightCount>},
    {"named views", {"moView_c"}, Count<&IModelDoc::GetViewCount>},
    {"drafting standard", {}, HasStandard},
    {"annotations", {"moDetail", "moDisplay", "Note", "Text", "Symbol", "Dim", "Favorite"}, CountAnnotations},
    {"annotation views", {"AnnotationView"}, Count<&IModelDoc::GetAnnotationViewCount>},
    {"selection sets", {"SelectionSet"}, CountSelectionSets},
    {"sketches", {"ProfileFeature", "sgSketch"}, Count<&IModelDoc::GetSketchCount>},
    {"wizard holes", {"HoleWzd"}, CountDetails<&IModelDetails::GetHoleWizardCount>},
    {"simple holes", {"moCut_c", "moICE_c", "SimpleHole"}, CountDetails<&IModelDetails::GetSimpleHoleCount>},
    {"mirrors", {"Mirror"}, CountDetails<&IModelDetails::GetMirrorCount>},
    {"linear patterns", {"LPattern"}, CountDetails<&IModelDetails::GetLinearPatternCount>},
    {"circular patterns", {"CirPattern"}, CountDetails<&IModelDetails::GetCircularPatternCount>},
    {"sketch patterns", {"SketchPattern"}, CountDetails<&IModelDetails::GetSketchPatternCount>},
    {"curve patterns", {"CurvePattern"}, CountDetails<&IModelDetails::GetCurveDrivenPatternCount>},
    {"components", {}, CountInAssembly<&IAssemblyDoc::GetComponentCount>},
    {"looks of components", {}, CountInAssembly<&IAssemblyDoc::GetComponentAppearanceCount>},
    {"flexible assemblies", {}, CountInAssembly<&IAssemblyDoc::GetComponentGroupCount>},
    {"mates", {"moMate"}, CountInAssembly<&IAssemblyDoc::GetMateCount>},
};
using Counts = std::array<std::int64_t, std::size(kLists)>;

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
  Counts counts;
  std::ranges::transform(kLists, counts.begin(), [&](const List& list) {
    return isAssembly ? list.count(assembly) : list.count(part);
  });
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
            kLists[l].classes, [&](std::string_view part) { return name.find(part) != name.npos; });
        if (isOwn || left[l] >= whole[l]) continue;
        isUnharmed = false;
        const std::scoped_lock guard(lock);
        lost[std::string(kLists[l].name) + " without " + std::string(name)].push_back(
            std::to_string(left[l]) + " of " + std::to_string(whole[l]) + " in " +
            WideToUtf8(FileNameOf(document.path)));
      }
      cases.Count(isUnharmed);
    }
  });
  for (const auto& [what, where] : lost)
    std::cout << what << ": " << where.size() << ", such as " << where.front() << '\n';
}
