#pragma once

#include <map>
#include <string>
#include <string_view>

#include "api/ReaderResult.h"

class CSolidWorksDoc;

// The custom properties as the feature tree knows them, which tells some that look like text apart.
class CCusProps {
 public:
  explicit CCusProps(const CSolidWorksDoc& root);

  READER_RES Result() const { return result_; }

  // Whether a property of that name is neither text nor date nor number, in any configuration or in one.
  bool IsOfOtherKind(std::u16string_view name) const;
  bool IsOfOtherKind(std::int32_t configId, std::u16string_view name) const;

 private:
  std::multimap<std::int32_t, std::u16string> others_;  // by configuration id
  READER_RES result_ = READER_RES_OK;
};
