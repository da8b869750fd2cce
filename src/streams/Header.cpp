#include "streams/Header.h"

#include "archive/ClassNames.h"
#include "archive/Names.h"
#include "config/Config.h"
#include "platform/Lookup.h"

namespace {

enum StampKind : std::uint16_t { kCreated, kModified, kDeleted };

// Reads the objects of a header in their order, which leaves no doubt about their classes.
class HeaderReader {
 public:
  explicit HeaderReader(CDataParser in) : in_(in) {}

  DocumentHeader Read() {
    DocumentHeader header;
    if (!in_.FindClassHeader("moHeader_c")) return header;
    in_.Pass("[>14000 u32]");
    SkipTexts();  // the people that the stamps name
    SkipTexts();
    ReadList("suObList", [&] { ReadObject(header.objects.emplace_back()); });
    in_.Skip(8);
    ReadList("moExtObjectList_c", [&] {
      ExternalObject reference;
      if (ReadExternalObject(reference)) header.references.push_back(std::move(reference));
    });
    in_.Read(&header.updateStamp);
    ReadExternalObject(header.document);
    in_.Skip(4);
    header.referencesAreFixed = in_.Read<std::uint32_t>() == 1;
    return header;
  }

  void PassExternalObjects(CDataParser& in, int count) {
    ExternalObject object;
    in_.Times(count, [&] { ReadExternalObject(object); });
    in = in_;
  }

 private:
  // Whether an object of that class follows.
  bool ReadTag(std::string_view className) {
    tag_ = names_.Read(in_, className);
    if (tag_ && tag_.className != className) in_.Fail();
    return in_ && tag_;
  }

  template <class ReadItem>
  void ReadList(std::string_view className, ReadItem readItem) {
    if (ReadTag(className)) in_.Times(in_.ReadCount(), readItem);
  }

  void SkipTexts() {
    ReadList("su_CStringArray", [&] { in_.Pass("str"); });
  }

  void ReadObject(HeaderObject& object) {
    if (!ReadTag("moLogs_c")) return in_.Fail();
    in_.Times(in_.ReadCount(), [&] {
      if (!ReadTag("moStamp_c")) return in_.Fail();
      const auto kind = in_.Read<std::uint16_t>();
      in_.Skip(4);
      const auto time = in_.Read<std::uint32_t>();
      in_.Pass("str");
      if (kind == kCreated) object.created = time;
      if (kind == kDeleted) object.deleted = true;
    });
    in_.Read(&object.id);
    object.name = CutName(in_.ReadCString());
  }

  // A text that was written before is a reference to the object that holds it.
  std::u16string ReadHandle() {
    if (ReadTag("moCStringHandle_c")) return texts_[tag_.place] = in_.ReadCString();
    const auto found = texts_.find(tag_.place);
    if (found == texts_.end()) return {};
    repeated_ += found->second.size();
    if (repeated_ > in_.Size()) in_.Fail();  // small data must not grow large this way
    return found->second;
  }

  bool ReadExternalObject(ExternalObject& object) {
    if (!ReadTag("moExtObject_c")) return false;
    object.index = static_cast<std::uint32_t>(names_.Next() - 1);
    const std::int32_t version = in_.Version();
    if (version >= 4100) {
      object.path = ReadHandle();
      object.name = ReadHandle();
      in_.Read(&object.type);
      object.isVirtual = in_.Read<std::uint8_t>() != 0;
      in_.Read(&object.created);
      in_.Pass("[>8000 str]");
      if (version > 9000) object.importedPath = in_.ReadCString();
      in_.Pass("[>12000 str] [>13000 u8] u8");
      in_.Read(&object.modified);
    } else {
      if (!ReadTag("moObjFileDef_c")) in_.Fail();
      object.name = version > 2500 ? ReadHandle() : in_.ReadCString();
      in_.Read(&object.created);
      object.path = version > 2500 ? ReadHandle() : in_.ReadCString();
      if (version > 1950) in_.Read(&object.modified);
      in_.Skip(4);
      in_.Read(&object.type);
    }
    in_.Read(&object.componentUses);
    in_.Read(&object.featureUses);
    if (version > 2200) {
      in_.Pass("u32 str");
      in_.Read(&object.configurationId);
    }
    if (version > 2500) in_.Read(&object.status);
    if (version > 3400) {
      const auto flags = in_.Read<std::uint32_t>();
      if (version < 4100) object.isVirtual = flags & 0xFF;
    }
    return bool(in_);
  }

  CDataParser in_;
  ClassNames names_ = ClassNames::InMidStream();
  ObjectTag tag_;
  std::map<std::int32_t, std::u16string> texts_;
  std::int64_t repeated_ = 0;
};

}  // namespace

DocumentHeader ReadDocumentHeader(CDataParser in) { return HeaderReader(in).Read(); }

void PassExternalObjects(CDataParser& in, int count) { HeaderReader(in).PassExternalObjects(in, count); }

bool ExternalObject::IsUsedBy(DocumentType referrer) const {
  if (type != Part && type != Assembly) return true;
  return static_cast<std::uint16_t>(referrer == DocumentType::Part ? featureUses : componentUses) != 0;
}

StreamKind KindOfModelHeader(std::int32_t version) {
  return version > 10000 ? StreamKind::ModelHeader : StreamKind::Config;
}

const Stream& FindModelHeader(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Info().type == DocumentType::Drawing) return root.Streams().First(StreamKind::Definition);
  const StreamKind kind = KindOfModelHeader(root.Version());
  return root.Streams().OfConfig(kind, ConfigWithData(root, configId, kind));
}

CHeader::CHeader(const CSolidWorksDoc& root) : CHeader(root.Streams().First(StreamKind::Header)) {}

CHeader::CHeader(CSolidWorksDoc& root, std::int32_t configId) : CHeader(FindModelHeader(root, configId)) {}

CHeader::CHeader(const Stream& stream) : record_(ReadDocumentHeader(stream.Parser())) {
  for (const HeaderObject& object : record_.objects) {
    if (object.deleted) continue;
    byId_.emplace(object.id, &object);
    byName_.emplace(object.name, &object);
  }
}

const HeaderObject* CHeader::Find(std::int32_t id) const { return Lookup(byId_, id); }

const HeaderObject* CHeader::Find(std::u16string_view name) const { return Lookup(byName_, name); }
