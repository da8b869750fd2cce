#pragma once

#include "objects/topology/Body.h"

// For bodies without a document. Each has been the atom 3 before, and one feature has the stamp 777.
class TestOwner final : public BodyOwner {
 public:
  explicit TestOwner(std::int32_t version) : version_(version) {}
  std::int32_t Version() const override { return version_; }
  const std::u16string& TemporaryFolder() const override { return folder_; }
  bool HasFeatureOf(std::int32_t stamp) const override { return stamp == 777; }
  IdList AtomsOf(std::int32_t atomId) override { return {atomId, 3}; }
  std::optional<std::int32_t> FirstAtomOf(std::int32_t) override { return 3; }

  std::recursive_mutex lock;

 private:
  std::int32_t version_;
  std::u16string folder_;
};
