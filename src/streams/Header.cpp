#include "streams/Header.h"

#include <algorithm>

#include "document/SolidWorksDoc.h"

namespace {

enum StampKind : std::uint16_t { kCreated, kModified, kDeleted };

// Reads the objects of a header in their order, which leaves no doubt about their classes, and counts them
// as the archive does.
class HeaderReader {
 public:
  HeaderReader(CDataParser in, std::int32_t version) : in_(in), version_(version) {}

  DocumentHeader Read() {
    DocumentHeader header;
    if (!FindHeader()) return header;
    if (version_ > 14000) in_.Skip(4);
    SkipTexts();  // the people that the stamps name
    SkipTexts();
    ReadList("suObList", [&] { ReadObject(header.objects.emplace_back()); });
    in_.Skip(8);
    ReadList("moExtObjectList_c", [&] { ReadExternalObject(header.references.emplace_back()); });
    in_.Read(&header.updateStamp);
    ReadExternalObject(header.document);
    in_.Skip(4);
    header.referencesAreFixed = in_.Read<std::uint32_t>() == 1;
    return header;
  }

 private:
  // Where the header is not the first object, it belongs to the first, which counts with its class.
  bool FindHeader() {
    if (!in_.FindClassHeader("moHeader_c")) return false;
    last_ = in_.Position() == 16 ? 2 : 4;
    return true;
  }

  // Whether an object of that class follows.
  bool ReadTag(std::string_view className) {
    tag_ = in_.Read<std::uint16_t>();
    if (tag_ == 0xFFFF) {
      in_.Skip(2);
      const Bytes name = in_.ReadBytes(in_.Read<std::uint16_t>());
      if (!std::equal(name.begin(), name.end(), className.begin(), className.end())) in_.Fail();
      last_ += 2;
      return bool(in_);
    }
    const bool isLong = tag_ == 0x7FFF;
    if (isLong) in_.Read(&tag_);
    const bool isNew = tag_ >> (isLong ? 31 : 15);
    last_ += isNew;
    return isNew;
  }

  std::uint32_t ReadCount() {
    const auto count = in_.Read<std::uint16_t>();
    return count == 0xFFFF ? in_.Read<std::uint32_t>() : count;
  }

  template <class ReadItem>
  void ReadList(std::string_view className, ReadItem readItem) {
    if (ReadTag(className)) in_.Times(ReadCount(), readItem);
  }

  void SkipTexts() {
    ReadList("su_CStringArray", [&] { in_.ReadCString(); });
  }

  void ReadObject(HeaderObject& object) {
    if (!ReadTag("moLogs_c")) return in_.Fail();
    in_.Times(ReadCount(), [&] {
      if (!ReadTag("moStamp_c")) return in_.Fail();
      const auto kind = in_.Read<std::uint16_t>();
      in_.Skip(4);
      const auto time = in_.Read<std::uint32_t>();
      in_.ReadCString();
      if (kind == kCreated) object.created = time;
      if (kind == kDeleted) object.deleted = true;
    });
    in_.Read(&object.id);
    object.name = in_.ReadCString();
  }

  // A text that was written before is a reference to the object that holds it.
  std::u16string ReadHandle() {
    if (ReadTag("moCStringHandle_c")) return texts_[last_] = in_.ReadCString();
    const auto found = texts_.find(tag_);
    if (found == texts_.end()) return {};
    repeated_ += found->second.size();
    if (repeated_ > in_.Size()) in_.Fail();  // small data must not grow large this way
    return found->second;
  }

  void ReadExternalObject(ExternalObject& object) {
    if (!ReadTag("moExtObject_c")) return;
    object.index = last_;
    if (version_ >= 4100) {
      object.path = ReadHandle();
      object.name = ReadHandle();
      in_.Read(&object.type);
      object.isVirtual = in_.Read<std::uint8_t>() != 0;
      in_.Read(&object.created);
      if (version_ > 8000) in_.ReadCString();
      if (version_ > 9000) object.importedPath = in_.ReadCString();
      if (version_ > 12000) in_.ReadCString();
      in_.Skip(version_ > 13000 ? 2 : 1);
      in_.Read(&object.modified);
    } else {
      if (!ReadTag("moObjFileDef_c")) return;
      object.name = version_ > 2500 ? ReadHandle() : in_.ReadCString();
      in_.Read(&object.created);
      object.path = version_ > 2500 ? ReadHandle() : in_.ReadCString();
      if (version_ > 1950) in_.Read(&object.modified);
      in_.Skip(4);
      in_.Read(&object.type);
    }
    in_.Read(&object.componentUses);
    in_.Read(&object.featureUses);
    if (version_ > 2200) {
      in_.Skip(4);
      in_.ReadCString();
      in_.Read(&object.configurationId);
    }
    if (version_ > 2500) in_.Read(&object.status);
    if (version_ > 3400) {
      const auto flags = in_.Read<std::uint32_t>();
      if (version_ < 4100) object.isVirtual = flags & 0xFF;
    }
  }

  CDataParser in_;
  std::int32_t version_;
  std::uint32_t tag_ = 0;
  std::uint32_t last_ = 0;  // the number of the object that was met last
  std::map<std::uint32_t, std::u16string> texts_;
  std::int64_t repeated_ = 0;
};

}  // namespace

DocumentHeader ReadDocumentHeader(CDataParser in, std::int32_t version) {
  return HeaderReader(in, version).Read();
}

bool ExternalObject::IsUsedBy(DocumentType referrer) const {
  if (type != 2 && type != 3) return true;
  return static_cast<std::uint16_t>(referrer == DocumentType::Part ? featureUses : componentUses) != 0;
}

const Stream& FindModelHeader(const CSolidWorksDoc& root, std::int32_t configId) {
  const StreamDirectory& streams = root.Streams();
  if (root.Info().type == DocumentType::Drawing) return streams.First(StreamKind::Definition);
  const StreamKind kind = root.Version() > 10000 ? StreamKind::ModelHeader : StreamKind::Config;
  const Stream& own = streams.OfConfig(kind, configId);
  return own ? own : streams.First(kind);
}

CHeader::CHeader(const CSolidWorksDoc& root)
    : CHeader(root.Streams().First(StreamKind::Header), root.Version()) {}

CHeader::CHeader(const CSolidWorksDoc& root, std::int32_t configId)
    : CHeader(FindModelHeader(root, configId), root.Version()) {}

CHeader::CHeader(const Stream& stream, std::int32_t version)
    : record_(ReadDocumentHeader(stream.Parser(), version)) {
  for (const HeaderObject& object : record_.objects) {
    if (object.deleted) continue;
    byId_.emplace(object.id, &object);
    byName_.emplace(object.name, &object);
  }
}

const HeaderObject* CHeader::Find(std::int32_t id) const {
  const auto found = byId_.find(id);
  return found == byId_.end() ? nullptr : found->second;
}

const HeaderObject* CHeader::Find(std::u16string_view name) const {
  const auto found = byName_.find(name);
  return found == byName_.end() ? nullptr : found->second;
}

const HeaderObject* CHeader::FindDeleted(std::int32_t id) const {
  const auto found =
      std::find_if(record_.objects.begin(), record_.objects.end(),
                   [&](const HeaderObject& object) { return object.deleted && object.id == id; });
  return found == record_.objects.end() ? nullptr : &*found;
}
