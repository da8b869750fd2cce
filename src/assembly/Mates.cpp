#include <deque>

#include "assembly/AssemblyDoc.h"
#include "objects/mates/Mate.h"

namespace {

constexpr Holds kMates{.since = {0, 4700}};

// A mate keeps the names that its components had; their ids stay when they are renamed or replaced.
READER_RES Convert(CAssemblyDoc& assembly, const WrappedEntity& entity, ApiEntityReference* out) {
  EntityReferenceRecord reference = entity.reference;
  if (assembly.Walk(Split(reference.componentPath)).components.size() < entity.componentIds.size())
    reference.componentPath =
        assembly.BuildComponentPath(entity.componentIds).value_or(reference.componentPath);
  return ConvertEntityReference(reference, assembly, out);
}

}  // namespace

struct CAssemblyDoc::MateList {
  Mates mates;
  std::deque<CMate> objects{};
};

CAssemblyDoc::MateList& CAssemblyDoc::AllMates() {
  if (mates_) return *mates_;
  auto list = std::make_shared<MateList>(MateList{ReadMates(*root_, ConfigId())});
  for (const Mate& mate : list->mates.items)
    list->objects.emplace_back(root_->GetSession().lock, mate, root_->Version(),
                               std::bind_front(Convert, std::ref(*this)));
  mates_ = std::move(list);
  return *mates_;
}

READER_RES CAssemblyDoc::GetMateCount(std::uint32_t* count) {
  return Guarded(kMates,
                 [&] { return HandOutWith(AllMates().mates.result, count, AllMates().objects.size()); });
}

READER_RES CAssemblyDoc::GetMate(std::int32_t index, IMate** mate) {
  return Guarded([&] { return Item(AllMates().objects, index, mate); });
}
