#include "host/sections/Mates.h"

#include <functional>

#include "api/Mates.h"
#include "host/Ask.h"
#include "host/sections/Annotations.h"
#include "host/sections/Components.h"

namespace {

// Finding them opens the documents of the components.
Json ReadEntities(IMate& mate) {
  std::uint32_t count = 0;
  mate.GetEntityCount(&count);
  Json entities = Json::array();
  for (std::uint32_t i = 0; i < count; ++i) {
    std::uint32_t kind = 0;
    ApiEntityReference entity{};
    const READER_RES result = mate.GetEntity(static_cast<std::int32_t>(i), &kind, &entity);
    entities.push_back(DescribeEntity(kind, result, entity));
  }
  return entities;
}

Json Describe(IMate& mate, bool withBulk) {
  const auto ask = [&](auto operation) { return std::bind_front(operation, &mate); };
  Json it;
  Add(it, "name", Text(ask(&IMate::GetName)));
  Add(it, "type", Number<std::int32_t>(ask(&IMate::GetMateType)));
  Add(it, "value", Number<double>(ask(&IMate::GetDistance)));
  Add(it, "value", Number<double>(ask(&IMate::GetAngle)));
  Add(it, "alignment", Number<std::uint32_t>(ask(&IMate::GetAlignment)));
  if (Number<std::uint8_t>(ask(&IMate::GetFlipDimension)) == 1) it["flipped"] = true;
  if (Number<std::uint8_t>(ask(&IMate::GetLeadingFlag)) == 1) it["suppressed"] = true;
  if (withBulk) it["entities"] = ReadEntities(mate);
  return it;
}

}  // namespace

Json ReadMates(const Document& document) {
  IAssemblyDoc* assembly = AssemblyOf(document);
  std::uint32_t count = 0;
  if (!assembly || assembly->GetMateCount(&count) != READER_RES_OK) return nullptr;
  Json mates = Json::array();
  for (std::uint32_t i = 0; i < count; ++i) {
    IMate* mate = nullptr;
    if (assembly->GetMate(static_cast<std::int32_t>(i), &mate) == READER_RES_OK)
      mates.push_back(Describe(*mate, document.withBulk));
  }
  return mates;
}
