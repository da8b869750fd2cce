#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <utility>

class CSolidWorksDoc;

// The custom properties as the feature tree knows them, which tells some that look like text apart.
class CCusProps {
 public:
  explicit CCusProps(const CSolidWorksDoc& root);

  // Whether a property of that name is neither text nor date nor number, in one configuration or in any.
  bool IsOfOtherKind(const std::u16string& name, std::int32_t configId = kAny) const {
    return others_.contains({configId, name});
  }

 private:
  static constexpr std::int32_t kAny = -1;

  std::set<std::pair<std::int32_t, std::u16string>> others_;  // with the configuration's id
};
