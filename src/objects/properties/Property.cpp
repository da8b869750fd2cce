/*
 * Answers the host's questions about one document property, and fills a collection with such
 * objects from a list of properties.
 */
#include "objects/properties/Property.h"

#include "document/SolidWorksDoc.h"

namespace {

// A missing text gives a null pointer, which the host can tell from an empty text.
READER_RES HandOutText(WideChar** out, const std::optional<std::u16string>& text) {
  return text ? HandOut(out, *text) : HandOut(out, nullptr);
}

}  // namespace

READER_RES CCustomProp::GetName(WideChar** name) { return Give(name, property_.name); }

READER_RES CCustomProp::GetValueType(std::uint32_t* type) { return Give(type, property_.type); }

READER_RES CCustomProp::GetValue(WideChar** value) {
  return Guarded([&] { return HandOutText(value, property_.value); });
}

READER_RES CCustomProp::GetDateValue(std::uint32_t* low, std::uint32_t* high) {
  return Guarded([&] {
    // The time counts only for a property of type Date; for others low and high are not written.
    return property_.type == DocumentProperty::Date ? HandOutTime(low, high, property_.time)
                                                    : READER_RES_NOT_AVAILABLE;
  });
}

READER_RES CCustomProp::GetResolvedValue(WideChar** value) {
  return Guarded([&] { return HandOutText(value, property_.evaluated); });
}

// The list is taken by value, so its properties can be moved out. New objects come after those
// already there.
void PropertyObjects::Fill(CSolidWorksDoc& root, PropertyList list) {
  for (DocumentProperty& property : list) {
    objects_.emplace_back(root.GetSession().lock, std::move(property));
  }
}
