#include "host/sections/Components.h"

#include <map>

#include "api/Components.h"
#include "host/sections/Appearance.h"
#include "host/sections/Triangles.h"

#ifdef _WIN32
#include <process.h>
#define getpid _getpid
#else
#include <unistd.h>
#endif

namespace {

// A document that lies inside an assembly is written to a folder whose name ends with the id of this process.
// It is gone when anybody reads of it, and another one in each run.
Json PathOf(IComponent& component) {
  const Json path = Get(component, &IComponent::GetPathName);
  if (path.is_null()) return path;
  const std::string text = path;
  const std::size_t name = std::min(text.rfind('\\'), text.size());
  const bool isTemporary = text.substr(0, name).ends_with('_' + std::to_string(getpid()));
  return isTemporary ? "(temporary)" + text.substr(name) : text;
}

Json TransformOf(IComponent& component, int space) {
  double* matrix = nullptr;
  component.GetTransform(&matrix, space);
  return Take(matrix, 16);
}

class TreeReader {
 public:
  explicit TreeReader(bool withBulk) : withBulk_(withBulk) {}

  Json ReadAll(auto& owner, auto getCount, auto get) {
    return List(owner, getCount, get, [this](IComponent& component) { return Read(component); });
  }

 private:
  Json Read(IComponent& component) {
    WideChar* name = nullptr;
    component.GetName(&name, false, true);
    Json it;
    Add(it, "id", Get(component, &IComponent::GetNameId));
    Add(it, "name", Take(name));
    Add(it, "path", PathOf(component));
    Add(it, "configuration", Get(component, &IComponent::GetTertiaryName));
    const bool isSuppressed = Flag(component, &IComponent::GetStateFlag2);
    it["suppressed"] = isSuppressed;
    it["hidden"] = Flag(component, &IComponent::GetStateFlag1);
    if (Flag(component, &IComponent::GetStateFlag3)) it["virtual"] = true;
    if (Flag(component, &IComponent::GetStateFlag6)) it["flexible"] = true;
    Add(it, "colour", ColourOf(component));
    Add(it, "transform", TransformOf(component, 0));
    Add(it, "world", TransformOf(component, 1));
    if (Get(component, &IComponent::GetComponentKind) == 0) {
      AddTriangles(static_cast<IPartComponent&>(component), isSuppressed, it);
    } else if (!isSuppressed) {
      Add(it, "components", ReadAll(component, &IComponent::GetChildCount, &IComponent::GetChild));
    }
    return it;
  }

  void AddTriangles(IPartComponent& part, bool isSuppressed, Json& it) {
    std::vector<ITessellation*> faces;
    if (!isSuppressed)
      faces = Items(part, &IPartComponent::GetDisplayItemCount, &IPartComponent::GetDisplayItem);
    const auto [counted, isNew] = triangles_.try_emplace(faces.empty() ? nullptr : faces.front());
    if (isNew) counted->second = CountTriangles(faces);
    it["faces"] = faces.size();
    it["triangles"] = counted->second;
    if (withBulk_) it["tessellations"] = DescribeTessellations(faces);
  }

  bool withBulk_;
  std::map<ITessellation*, std::size_t> triangles_;  // the instances of a part share their faces
};

void Tell(const Json& components, const std::string& indent, Lines& lines) {
  for (const Json& it : components) {
    std::string line = indent + it.value("name", "");
    for (const std::string state : {"suppressed", "hidden", "virtual", "flexible"}) {
      if (it.value(state, false)) line += ", " + state;
    }
    if (it.value("triangles", 0) > 0) line += ", " + it["triangles"].dump() + " triangles";
    lines.push_back(std::move(line));
    if (it.contains("components")) Tell(it["components"], indent + "  ", lines);
  }
}

}  // namespace

Json ReadComponents(const Document& document) {
  if (!document.assembly) return nullptr;
  return TreeReader(document.withBulk)
      .ReadAll(*document.assembly, &IAssemblyDoc::GetComponentCount, &IAssemblyDoc::GetComponent);
}

Json ReadMissing(const Document& document) {
  return document.assembly ? Block(*document.assembly, &IAssemblyDoc::GetMissingDocumentList) : Json();
}

Lines TellComponents(const Json& components) {
  Lines lines;
  Tell(components, "", lines);
  return lines;
}
