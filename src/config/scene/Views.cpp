#include "config/scene/Views.h"

#include <algorithm>

#include "Features/Placement.h"
#include "archive/ClassNames.h"
#include "config/Config.h"
#include "config/features/FeatureSearch.h"
#include "config/scene/Selection.h"

namespace {

constexpr std::string_view kViewClass = "moView_c";

// The bytes of the tag, by which the next object of that class is known.
Bytes ReadTagBytes(CDataParser& in) {
  const CDataParser start = in;
  PassTag(in);
  return start.Rest().first(in.Position() - start.Position());
}

// Above version 14000 the reference to the plane may hold selections of its own.
void PassInnerSelections(CDataParser& in) {
  if (in.Version() <= 14000 || !PassTag(in)) return;
  if (PassTag(in)) in.Skip(3);
  in.Skip(76);
  if (in.Read<std::int32_t>() != -1) return;
  in.Skip(4);
  CDataParser behind = in;
  if (!PassTag(behind)) return;
  for (int i = 0; i < 2; ++i) {
    if (!behind.FindBytes(kSelectionMarker)) return;
    behind.Skip(sizeof kSelectionMarker);
  }
  in = behind;
}

// False when it ends with what the cut leaves out, which cannot be read here.
bool ReadSection(CDataParser& in, SectionPlane& section) {
  if (!PassTag(in) || !PassTag(in)) return true;
  PassInnerSelections(in);
  FindSelectedGeometry(in);
  section.from = ReadSelectedPlane(in);
  ReadSectionCut(in, section);
  if (in.Version() <= 14000) return true;
  if (PassTag(in)) return false;
  PassTag(in);
  return true;
}

// A view begins with a name and a rotation of scale 1. Moves to the tag before it; without one, to the end.
void FindNextView(CDataParser& in) {
  for (; in.FindBytes(kTextMarker); in.Skip(sizeof kTextMarker)) {
    CDataParser view = in;
    const std::int64_t length = view.ReadCStringLength();
    view.Skip(2 * length);
    if (length == 0 || !IsSameValue(ReadPlacement(view).scale, 1) || view.Spent()) continue;
    if (ReadStoredTagBackward(in)) return;
  }
  in.Seek(in.Size());
}

// The class of sections is named in the first view that has any: two numbers behind that of the views.
bool FindNextSection(CDataParser& in) {
  CDataParser next = in;
  FindNextView(next);
  const auto tag = static_cast<std::uint16_t>(next.Peek<std::uint16_t>() + 2);
  CDataParser section = in.Until(next.Position());
  if (next.Left() == 0 || !section.FindBytes(BytesOf(tag))) return false;
  in.Seek(section.Position());
  return true;
}

// False when the end of the last one is not known.
bool ReadSections(CDataParser& in, View& view) {
  for (std::int32_t i = 0; in && i < view.sectionCount; ++i) {
    SectionPlane surplus;
    if (ReadSection(in, i < View::kMostSections ? view.sections[i] : surplus)) continue;
    if (i + 1 >= std::min(view.sectionCount, View::kMostSections)) return false;
    if (FindNextSection(in)) continue;
    view.sectionCount = i + 1;
    return false;
  }
  return true;
}

// From behind its tag to the next one.
View ReadView(CDataParser& in) {
  View view = ReadViewHead(in);
  ReadSections(in, view) ? ReadViewEnd(in, view) : FindNextView(in);
  return view;
}

// "Normal to" and the standard views have no count before them. More of their class may follow.
bool ReadStandardViews(CDataParser& in, std::vector<View>& views) {
  Bytes viewTag;
  for (std::uint32_t i = 0;; ++i) {
    const Bytes tag = ReadTagBytes(in);
    if (i == 1) viewTag = tag;
    if (i > View::kStandardViews && !std::ranges::equal(tag, viewTag)) break;
    if (!in.StartsWith(kTextMarker)) return false;
    views.push_back(ReadView(in));
  }
  if (in.Version() >= 3100) return true;
  for (std::uint32_t kind = 0; kind <= View::kStandardViews; ++kind) {
    views[views.size() - 1 - View::kStandardViews + kind].kind = kind;
  }
  return true;
}

CDataParser Configurations(const CSolidWorksDoc& root) {
  return root.Streams().First(StreamKind::CMgr).Parser();
}

}  // namespace

Listed<View> ReadSavedViews(CDataParser& in) {
  Listed<View> views;
  for (int left = in.Read<std::int16_t>(); left > 0 && in.Left() > 0 && PassTag(in); --left) {
    View view = ReadView(in);
    if (in) views.items.push_back(std::move(view));
  }
  if (in.Spent()) views.result = READER_RES_FAILED;
  return views;
}

Listed<View> FindNamedViews(CDataParser main, CDataParser configurations) {
  if (!FindList(main, kViewClass)) return {READER_RES_FAILED};
  std::vector<View> views;
  if (main.Version() < 4700) {
    views = ReadSavedViews(main).items;
  } else {
    main.Skip(2);
  }
  if (!ReadStandardViews(main, views)) return {READER_RES_FAILED};
  std::erase_if(views, [](const View& view) { return view.kind == 0; });
  if (main.Version() >= 4700 && FindList(configurations, kViewClass)) {
    std::ranges::move(ReadSavedViews(configurations).items, std::back_inserter(views));
  }
  std::erase_if(views, [](const View& view) { return view.sectionCount != 0; });
  return {READER_RES_OK, std::move(views)};
}

Listed<View> ReadNamedViews(CSolidWorksDoc& root, std::int32_t configId) {
  return FindNamedViews(root.Get<CConfig>(configId).Data(StreamKind::Config), Configurations(root));
}

Listed<View> ReadSectionViews(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() < 2500) return {};
  CDataParser in =
      root.Version() > 4400 ? Configurations(root) : root.Get<CConfig>(configId).Data(StreamKind::Config);
  if (!FindList(in, kViewClass)) return {READER_RES_FAILED};
  Listed<View> views = ReadSavedViews(in);
  std::erase_if(views.items, [](const View& view) {
    return view.sectionCount < 1 || view.sectionCount > View::kMostSections;
  });
  return views;
}
