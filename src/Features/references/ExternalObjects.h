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

// A document that another one refers to.
struct ExternalObject {
  enum Type : std::uint16_t { Part = 2, Assembly = 3, Drawing = 4 };

  std::uint32_t index = 0;  // its number among the objects of the archive, by which records refer to it
  std::u16string path;
  std::u16string name;
  std::u16string importedPath;  // of the other system's file that it was made from
  Type type = {};
  bool isVirtual = false;  // it lies inside the document that refers to it
  std::uint32_t created = 0;
  std::uint32_t modified = 0;
  std::uint32_t componentUses = 0;
  std::uint32_t featureUses = 0;
  std::uint32_t configurationId = 0;
  std::uint32_t status = 0;
};

class moExtObject_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  ExternalObject object;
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
