#pragma once

#include <vector>

#include "Features/references/ComponentEntities.h"

// Which feature made a face or an edge.
class moFR_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  IdList ids;
};

// Names a face or an edge by how the model's history made it: by a list of ids, which the kernel's
// entities bear as an attribute. The classes differ in their code, the list's first id, and in how many
// ids follow those of the feature.
class moXXIdRep_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  IdList ids;

 protected:
  void ReadFeature(su_CArchive& in);
  void ReadValues(su_CArchive& in);
};

// One that names the face or edge from which this one was derived; its ids come last.
class moDerivedIdRep_c : public moXXIdRep_c {
 public:
  void Serialize(su_CArchive& in) override;
};

// A face, edge, loop or vertex, by one list of ids for each way to name it.
class moXRef_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<IdList> idLists;
};

// A body of a component.
class moCompBodyX_c : public moCompX_c {
 public:
  void Serialize(su_CArchive& in) override;
  // 0 without one.
  std::uint32_t Key() const { return id != 0 || ids.empty() ? id : ids.front(); }

  std::uint32_t id = 0;
  IdList ids;
  const moXRef_c* reference = nullptr;
};

// A feature of a component.
class moCompFeature_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::uint32_t id = 0;
};
