#pragma once

#include "api/Documents.h"
#include "kit/writers/DocumentWriter.h"
#include "library/DocSession.h"

// A written part as a host has it.
class TestPart {
 public:
  explicit TestPart(const DocumentWriter& writer) : document_(writer) {
    session_.OpenDocument2(document_.Path(), &model_);
  }

  IPartDoc* Get() const { return static_cast<IPartDoc*>(model_); }
  IPartDoc* operator->() const { return Get(); }

 private:
  TestDocument document_;
  CDocSession session_;
  IModelDoc* model_ = nullptr;
};
