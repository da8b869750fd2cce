#pragma once

#include <map>
#include <optional>

#include "Features/references/ComponentEntities.h"

// The tolerance scheme of a model: features that were recognised on its faces, their tolerances, and a folder
// with the annotations that show these.

// What a reference can name: a face, by the id of its geometry, or a feature.
class SchemeItem : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::optional<std::int32_t> id;
};

class moSwiftXRef_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<std::int32_t> ids;
};

// A feature. Its faces are those for which its layout names a class; the others only border on it.
class moSwiftX_c : public SchemeItem, private ObjectReader {
 public:
  enum Kind { Single, Pocket, Pattern };
  void Serialize(su_CArchive& in) override;

  std::vector<std::int32_t> faces;
  std::vector<std::int32_t> members;  // the features of a pocket or a pattern
  std::uint32_t instances = 0;

 private:
  bool ReadObject(CDataParser& in, std::string_view className) override;
};

class moSwiftXGeom_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moCompX_c* face = nullptr;
};

// A geometric tolerance that has datums.
class moSwiftGtolX : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::optional<std::uint32_t> display;  // the owner index of the annotation that shows it
  std::vector<std::int32_t> features;
};

class moSwiftSchema_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<su_CObject*> records;
  std::map<std::int32_t, const moCompX_c*> faces;  // by the id of their geometry
};
