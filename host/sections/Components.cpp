#include "host/sections/Components.h"

#include <functional>
#include <map>

#include "api/Components.h"
#include "host/sections/Appearance.h"
#include "host/sections/Triangles.h"

namespace {

class TreeReader {
 public:
  explicit TreeReader(bool withBulk) : withBulk_(withBulk) {}

  // The count of a configuration that holds only a simplified model comes with -1017.
  template <class Count, class Get>
  Json ReadAll(Count count, Get get) {
    std::uint32_t length = 0;
    const READER_RES result = count(&length);
    if (result != READER_RES_OK && result != READER_RES_CONFIG_OUT_OF_RANGE) return nullptr;
    Json all = Json::array();
    for (std::uint32_t i = 0; i < length; ++i) {
      IComponent* component = nullptr;
      if (get(static_cast<std::int32_t>(i), &component) == READER_RES_OK) all.push_back(Read(*component));
    }
    return all;
  }

 private:
  Json Read(IComponent& component) {
    const auto ask = [&](auto operation) { return std::bind_front(operation, &component); };
    const auto flag = [&](auto operation) { return Number<std::uint8_t>(ask(operation)) == 1; };
    Json it;
    Add(it, "id", Number<std::uint32_t>(ask(&IComponent::GetNameId)));
    Add(it, "name", Text([&](WideChar** name) { return component.GetName(name, false, true); }));
    Add(it, "path", Text(ask(&IComponent::GetPathName)));
    Add(it, "configuration", Text(ask(&IComponent::GetTertiaryName)));
    const bool isSuppressed = flag(&IComponent::GetStateFlag2);
    it["suppressed"] = isSuppressed;
    it["hidden"] = flag(&IComponent::GetStateFlag1);
    if (flag(&IComponent::GetStateFlag3)) it["virtual"] = true;
    if (flag(&IComponent::GetStateFlag6)) it["flexible"] = true;
    Add(it, "colour", ColourOf(ask(&IComponent::GetAppearance)));
    Add(it, "transform", Numbers(16, [&](double** m) { return component.GetTransform(m, 0); }));
    Add(it, "world", Numbers(16, [&](double** m) { return component.GetTransform(m, 1); }));
    if (Number<std::uint32_t>(ask(&IComponent::GetComponentKind)) == 0) {
      AddTriangles(static_cast<IPartComponent&>(component), isSuppressed, it);
    } else if (!isSuppressed) {
      Add(it, "components", ReadAll(ask(&IComponent::GetChildCount), ask(&IComponent::GetChild)));
    }
    return it;
  }

  void AddTriangles(IPartComponent& part, bool isSuppressed, Json& it) {
    std::uint32_t count = 0;
    if (!isSuppressed) part.GetDisplayItemCount(&count);
    std::vector<ITessellation*> faces(count);
    for (std::int32_t i = 0; ITessellation * &face : faces) part.GetDisplayItem(i++, &face);
    const auto [counted, isNew] = triangles_.try_emplace(faces.empty() ? nullptr : faces.front());
    if (isNew) counted->second = CountTriangles(faces);
    it["faces"] = count;
    it["triangles"] = counted->second;
    if (withBulk_) it["tessellations"] = DescribeTessellations(faces);
  }

  bool withBulk_;
  std::map<ITessellation*, std::size_t> triangles_;  // the instances of a part share their faces
};

void Tell(const Json& components, const std::string& indent, std::vector<std::string>& lines) {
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

IAssemblyDoc* AssemblyOf(const Document& document) {
  std::uint32_t type = 0;
  document.model->GetDocumentType(&type);
  return type == 1 ? static_cast<IAssemblyDoc*>(document.model) : nullptr;
}

Json ReadComponents(const Document& document) {
  IAssemblyDoc* assembly = AssemblyOf(document);
  if (!assembly) return nullptr;
  return TreeReader(document.withBulk)
      .ReadAll(std::bind_front(&IAssemblyDoc::GetComponentCount, assembly),
               std::bind_front(&IAssemblyDoc::GetComponent, assembly));
}

Json ReadMissing(const Document& document) {
  IAssemblyDoc* assembly = AssemblyOf(document);
  if (!assembly) return nullptr;
  return Texts([&](std::uint32_t* count, WideChar*** paths) {
    return assembly->GetMissingDocumentList(reinterpret_cast<std::int32_t*>(count), paths);
  });
}

std::vector<std::string> TellComponents(const Json& components) {
  std::vector<std::string> lines;
  Tell(components, "", lines);
  return lines;
}

std::vector<std::string> TellMissing(const Json& paths) { return paths; }
