#pragma once

#include "api/Documents.h"
#include "kit/writers/DocumentWriter.h"
#include "library/DocSession.h"

// A written document as a host has it.
template <class Interface>
class TestModel {
 public:
  explicit TestModel(const DocumentWriter& writer) : document_(writer) {
    session_.OpenDocument2(document_.Path(), &model_);
  }

  Interface* Get() const { return static_cast<Interface*>(model_); }
  Interface* operator->() const { return Get(); }
  Interface& operator*() const { return *Get(); }

 private:
  TestDocument document_;
  CDocSession session_;
  IModelDoc* model_ = nullptr;
};

using TestPart = TestModel<IPartDoc>;
