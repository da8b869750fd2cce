#include "host/sections/Mates.h"

#include "api/Mates.h"
#include "host/Ask.h"
#include "host/sections/Annotations.h"

namespace {

// Finding them opens the documents of the components.
Json ReadEntities(IMate& mate) {
  Json entities = Json::array();
  for (std::uint32_t i = 0; i < Ask(mate, &IMate::GetEntityCount); ++i) {
    std::uint32_t kind = 0;
    ApiEntityReference entity{};
    const READER_RES result = mate.GetEntity(static_cast<std::int32_t>(i), &kind, &entity);
    entities.push_back(DescribeEntity(kind, result, entity));
  }
  return entities;
}

Json Describe(IMate& mate, bool withBulk) {
  Json it;
  Add(it, "name", Get(mate, &IMate::GetName));
  Add(it, "type", Get(mate, &IMate::GetMateType));
  Add(it, "value", Get(mate, &IMate::GetDistance));
  Add(it, "value", Get(mate, &IMate::GetAngle));
  Add(it, "alignment", Get(mate, &IMate::GetAlignment));
  if (Flag(mate, &IMate::GetFlipDimension)) it["flipped"] = true;
  if (Flag(mate, &IMate::GetLeadingFlag)) it["suppressed"] = true;
  if (withBulk) it["entities"] = ReadEntities(mate);
  return it;
}

}  // namespace

Json ReadMates(const Document& document) {
  if (!document.assembly) return nullptr;
  return List(*document.assembly, &IAssemblyDoc::GetMateCount, &IAssemblyDoc::GetMate,
              [&](IMate& mate) { return Describe(mate, document.withBulk); });
}
