// What people and other programs have noted in a document.

#include "document/ForeignData.h"
#include "objects/documents/ModelDoc.h"
#include "objects/properties/Property.h"

// Without a design table, nothing is written.
template <class Interface>
READER_RES CModelDoc<Interface>::GetOlePackage(std::uint32_t* size, std::uint8_t** bytes) {
  return Guarded([&] {
    const std::optional<Buffer> table = ReadDesignTable(*root_);
    return table ? HandOut(size, bytes, *table) : root_->Streams().First(StreamKind::OleItems).Result();
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSummaryInfoCount(std::uint32_t* count) {
  return Guarded([&] { return root_->Get<PropertiesFrom<ReadSummary>>().GetCount(count); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSummaryInfo(std::int32_t index, IDocumentProp** property) {
  return Guarded([&] { return root_->Get<PropertiesFrom<ReadSummary>>().Get(index, property); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCustomPropertyCount(std::uint32_t* count) {
  return Guarded([&] { return root_->Get<PropertiesFrom<ReadCustomProperties>>().GetCount(count); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCustomProperty(std::int32_t index, ICustomProp** property) {
  return Guarded([&] { return root_->Get<PropertiesFrom<ReadCustomProperties>>().Get(index, property); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetThirdPartyStream(const WideChar* path, std::uint32_t* size,
                                                     std::uint8_t** bytes) {
  return Guarded([&] {
    Buffer data;
    const READER_RES result = ReadThirdPartyStream(*root_, path ? path : u"", data);
    return result == READER_RES_OK ? HandOut(size, bytes, data) : result;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetInformationPropertyCount(std::uint32_t* count) {
  return Guarded([&] { return root_->Get<PropertiesFrom<ReadInformation>>().GetCount(count); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetInformationProperty(std::int32_t index, IDocumentProp** property) {
  return Guarded([&] { return root_->Get<PropertiesFrom<ReadInformation>>().Get(index, property); });
}
