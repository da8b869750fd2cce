#pragma once

#include <map>
#include <string>
#include <vector>

#include "archive/Archive.h"

class moAdvCusProp_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::u16string name;
  std::int32_t valueKind = -1;
};

class moAdvCusPropList_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<const moAdvCusProp_c*> properties;
};

// The properties that a file or one of its configurations has, in several lists.
class moFilePropContainer_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<const moAdvCusPropList_c*> lists;
};

class moCusPropContainer_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override { file = in.ReadObject<moFilePropContainer_c>(); }

  const moFilePropContainer_c* file = nullptr;
};

class moCusPropMgr_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::map<std::int32_t, const moCusPropContainer_c*> containers;  // by configuration id
};
