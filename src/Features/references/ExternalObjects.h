#pragma once

#include <string>
#include <vector>

#include "archive/Archive.h"

// A text that many records share.
class moCStringHandle_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override { text = in.ReadCString(); }

  std::u16string text;
};

// A component, as the assembly around it knows it.
class moExtFeature_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::uint32_t id = 0xFFFFFFFF;
  std::u16string name;
};

class moExtFeatureList_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<const moExtFeature_c*> features;  // some may be null
};

// The way to a component through the assembly, from the outside in.
class moReferenceChain_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moExtFeatureList_c* list = nullptr;
};

class moContextChainComponent_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moReferenceChain_c* chain = nullptr;
};
