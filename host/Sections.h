#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "api/Documents.h"

using Json = nlohmann::ordered_json;
using Lines = std::vector<std::string>;

struct Document {
  std::u16string path;
  IModelDoc* model;
  IPartDoc* part;  // the model is one of these three
  IAssemblyDoc* assembly;
  IDrawingDoc* drawing;
  IConfigMgr* manager;  // null for a drawing
  bool withBulk;        // triangles, the entities of sketches and sheets: what --all adds
};

// One thing that a document holds.
struct Section {
  const char* name;
  Json (*read)(const Document& document);  // null where the document has none
  Lines (*tell)(const Json& content);      // the same in lines for people
};

// What swinfo shows, in its order. Whatever the library makes available gets its row here.
extern const std::vector<Section> kSections;
