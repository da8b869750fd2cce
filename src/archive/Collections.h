/*
 * Keeps the contents of collection records, which Serialize appends in stream order. The archive
 * owns the listed objects, and the lists only point to them.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "archive/Archive.h"

// Lists and arrays of objects, under each of their names.
class su_CObList : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override { objects = in.ReadObjects(); }

  std::vector<su_CObject*> objects;  // some may be null
};

class su_CStringArray : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<std::u16string> texts;
};

class su_CMapStringToString : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  // A key that occurs twice stays twice, as nothing is looked up on reading.
  std::vector<std::pair<std::u16string, std::u16string>> pairs;
};

class suHyperlink_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override { text = in.ReadCString(); }

  std::u16string text;
};
