/*
 * Exposes a folder of selection sets and the sets in it. The folder builds an object for each set
 * at construction and hands them out by index; each set gives its name, its count and its items.
 */
#pragma once

#include "Features/references/SelectionSets.h"
#include "objects/annotations/Annotation.h"

class CSelectionSet final : public BlockObject<ISelectionSet, SelectionSet> {
 public:
  CSelectionSet(const AnnotationOwner& owner, const SelectionSet& set)
      : BlockObject(owner.lock, set), bodies_(owner.bodies) {}

  READER_RES GetName(WideChar** name) override { return Give(name, block_.name); }
  /* Reports the count field of the block, not the size of items. */
  READER_RES GetItemCount(std::uint32_t* count) override { return Give(count, block_.count); }
  READER_RES GetItem(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) override;

 private:
  /* Belongs to the owner and must outlive the set, since GetItem uses it on each call. */
  BodyFinder& bodies_;
};

class CSelectionSetFolder final : public BlockObject<ISelectionSetFolder, SelectionSets> {
 public:
  CSelectionSetFolder(const AnnotationOwner& owner, const SelectionSets& folder)
      : BlockObject(owner.lock, folder), sets_(ObjectsFor<CSelectionSet>(owner, folder.sets)) {}

  READER_RES GetSelectionSetCount(std::uint32_t* count) override { return Give(count, block_.count); }
  READER_RES GetSelectionSet(std::int32_t index, ISelectionSet** set) override {
    return Item(sets_, index, set);
  }

 private:
  std::deque<CSelectionSet> sets_;
};
