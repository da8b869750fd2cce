#pragma once

#include "host/Reader.h"
#include "host/Sections.h"
#include "host/Text.h"

// These ask an operation for its value, which is null where the document has none:
//   Text([&](WideChar** name) { return manager.GetConfigurationName(i, name); })

template <class Ask>
Json Text(Ask ask) {
  WideChar* text = nullptr;
  Json value = ask(&text) == READER_RES_OK && text ? Json(ToUtf8(text)) : Json();
  reader.DeleteMemory(text);  // a failure may come with a text too
  return value;
}

template <class Value, class Ask>
Json Number(Ask ask) {
  Value value{};
  return ask(&value) == READER_RES_OK ? Json(value) : Json();
}

// A block of so many doubles.
template <class Ask>
Json Numbers(int count, Ask ask) {
  double* block = nullptr;
  if (ask(&block) != READER_RES_OK || !block) return nullptr;
  Json values = std::vector(block, block + count);
  reader.DeleteMemory(block);
  return values;
}

template <class Ask>
Json Texts(Ask ask) {
  std::uint32_t count = 0;
  WideChar** texts = nullptr;
  if (ask(&count, &texts) != READER_RES_OK) return nullptr;
  Json values = Json::array();
  for (std::uint32_t i = 0; i < count; ++i) {
    values.push_back(Text([&](WideChar** text) {
      *text = texts[i];
      return READER_RES_OK;
    }));
  }
  reader.DeleteMemory(texts);
  return values;
}

// Leaves out what the document does not have.
inline void Add(Json& object, const char* name, Json value) {
  if (!value.is_null()) object[name] = std::move(value);
}
