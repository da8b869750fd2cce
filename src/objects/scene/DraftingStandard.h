/*
 * Shows the host the standard and the numbered settings of one annotation style.
 */
#pragma once

#include "Features/annotations/Style.h"
#include "api/Scene.h"
#include "objects/Host.h"

class CDraftingStandard final : public IDraftingStandard, private HostObject {
 public:
  CDraftingStandard(std::recursive_mutex& lock, AnnotationStyle style)
      : HostObject(lock), style_(std::move(style)) {}

  READER_RES GetStandard(std::uint32_t* standard) override { return Give(standard, style_.Standard()); }
  READER_RES GetSetting(std::uint32_t index, std::uint32_t* setting) override {
    /* The index is unsigned, so one comparison covers the range: of 5 settings, 4 is given and 5
       fails. */
    return index < style_.settings.size() ? Give(setting, style_.settings[index]) : READER_RES_FAILED;
  }

 private:
  AnnotationStyle style_;
};
