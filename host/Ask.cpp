#include "host/Ask.h"

#include "host/Text.h"

Json Take(WideChar* text) {
  Json value = text ? Json(ToUtf8(text)) : Json();
  reader.DeleteMemory(text);
  return value;
}

Json Take(WideChar** texts, std::uint32_t count) {
  if (!texts) return nullptr;
  Json values = Json::array();
  for (std::uint32_t i = 0; i < count; ++i) values.push_back(Take(texts[i]));
  reader.DeleteMemory(texts);
  return values;
}

void Add(Json& object, const char* name, Json value) {
  if (!value.is_null()) object[name] = std::move(value);
}

Json UnlessEmpty(Json list) { return list.empty() ? Json() : std::move(list); }
