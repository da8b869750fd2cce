#pragma once

#include <string_view>

#include "api/Documents.h"
#include "host/kernel/StandInKernel.h"
#include "kit/real/RealDocuments.h"

// The library as a host sets it up: initialised, with the stand-in kernel. What was opened is closed with it,
// and by then the kernel must have got back every array.
class RealHost {
 public:
  RealHost();
  ~RealHost();

  // The active configuration of what FindRealDocument gives, or null.
  IModelDoc* Open(std::u16string_view partOfPath);

 private:
  StandInKernel kernel_;
};

// As ForEachDocument, within a RealHost. The model is what OpenDocument2 hands out; the root is another one
// of the same file, to look into its streams.
void ForEachModel(const DocumentChoice& choice,
                  const std::function<void(IModelDoc& model, CSolidWorksDoc& root)>& check);
