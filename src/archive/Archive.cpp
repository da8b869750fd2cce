#include "archive/Archive.h"

#include <algorithm>
#include <utility>

#include "archive/ObjectIndex.h"

namespace {

// Objects of real documents nest 10 deep. A host's thread may have no more than 1 MB of stack, and one level
// takes up to 5 KB.
constexpr std::size_t kDeepest = 100;

// In real documents, what is repeated weighs up to 4 times as much as the stream.
constexpr std::int64_t kMostRepeated = 16;

}  // namespace

void su_CObject::Serialize(su_CArchive& in) { in.Pass(class_->layout); }

// Readers copy what they find, and lists of repeated lists would grow without end: a reference weighs as much
// as what it repeats. What is still being read cannot be weighed yet, and counts as absent.
su_CObject* su_CArchive::ReadObject(std::string_view className) {
  const std::size_t known = objects_.size();
  su_CObject* object = PassObject(className);
  if (!object || objects_.size() > known) return object;
  return object->weight_ > 0 && Repeat(object->weight_) ? object : nullptr;
}

bool su_CArchive::Repeat(std::int64_t bytes) {
  repeated_ += bytes;
  if (repeated_ <= kMostRepeated * Size()) return true;
  Refuse("too much is repeated");
  return false;
}

bool su_CArchive::ReadObject(CDataParser&, std::string_view className) {
  if (CDataParser behind = *this; index_ && ReadStoredTag(behind).IsReference()) {
    Seek(behind.Position());
    return true;
  }
  return PassObject(className);
}

su_CObject* su_CArchive::PassObject(std::string_view className) {
  su_CObject* object = index_ ? ReadNextByIndex(className) : ReadNextInStep(className);
  if (!object || className.empty() || object->Class().IsDerivedFrom(className)) return object;
  Note(std::string(object->Class().name) + " instead of " + std::string(className));
  return nullptr;
}

su_CObject* su_CArchive::ReadNextInStep(std::string_view className) {
  const std::int64_t start = Position();
  const ObjectTag tag = names_.Read(*this, className);
  if (tag.kind == ObjectTag::Object) {
    if (list_ && tag.classPlace >= 0 && outOfStep_.empty())
      list_->push_back({static_cast<std::uint32_t>(names_.Next() - 1), tag.className, start, Position()});
    return ReadNewObject(tag);
  }
  if (tag.kind == ObjectTag::Null) return nullptr;
  su_CObject* object =
      tag.place >= 0 && tag.place < std::ssize(objects_) ? objects_[tag.place].get() : nullptr;
  if (!object && !tag.isLeftOut) Note("reference to nothing");
  return object;
}

// Places may overlap, so all that is read from a place that was sought counts as repeated.
su_CObject* su_CArchive::ReadNextByIndex(std::string_view className) {
  const StoredTag tag = ReadStoredTag(*this);
  const auto readHere = [&](std::string_view name, bool isSought) {
    su_CObject* object = ReadRecord(FindRecordClass(name), name, objects_.size());
    return object && isSought && !Repeat(object->weight_) ? nullptr : object;
  };
  if (tag) {
    const std::int64_t data = Position();
    su_CObject* object = readHere(index_->ClassOf(tag), open_.empty());
    meant_.emplace(data, object);  // or a later reference would make a second one of it
    return object;
  }
  if (!tag.IsReference()) return nullptr;

  const IndexedObject* meant = index_->Find(tag.number, className);
  if (!meant) {
    Refuse("reference to nothing");
    return nullptr;
  }
  const auto [known, isNew] = meant_.emplace(meant->data, nullptr);
  if (isNew) {
    const CDataParser behind = *this;
    Seek(meant->data);
    known->second = readHere(meant->className, true);
    const bool hasFailed = Spent();
    CDataParser::operator=(behind);  // even then: what is being read weighs as much as it has passed
    if (hasFailed) Fail();
  }
  return known->second;
}

su_CObject* su_CArchive::ReadNewObject(const ObjectTag& tag) {
  if (tag.classPlace < 0) {
    // Where the archive has begun in mid-stream, the expected class was named before.
    const bool knowsFirst = !names_.ClassOf({.isObject = true, .number = 1}).empty();
    if (!knowsFirst && !tag.className.empty())
      return ReadRecord(FindRecordClass(tag.className), tag.className, tag.place);
    Refuse("object of no class");
    return nullptr;
  }
  if (std::cmp_less_equal(classes_.size(), tag.classPlace)) classes_.resize(tag.classPlace + 1);
  const RecordClass* known = classes_[tag.classPlace];
  if (!known) {
    known = FindRecordClass(tag.className);
    // The schema comes with the name, which a reader of tags may have met before.
    const bool isNamedHere = AsChars(Data().first(Position())).ends_with(tag.className);
    if (known && isNamedHere && known->schema != tag.schema) known = nullptr;
    classes_[tag.classPlace] = known;
  }
  return ReadRecord(known, tag.className, tag.place);
}

su_CObject* su_CArchive::ReadRecord(const RecordClass* known, std::string_view className, std::size_t place) {
  const RecordClass* defined = definitions_ ? definitions_->Find(className) : nullptr;
  if (defined) known = defined;
  if (!known || !known->isKnown) {
    Refuse((known ? "no layout for " : "unknown class ") + std::string(className));
    return nullptr;
  }
  if (open_.size() == kDeepest) {
    Refuse("nested too deeply");
    return nullptr;
  }
  std::unique_ptr<su_CObject> made = known->create ? known->create() : std::make_unique<su_CObject>();
  su_CObject* object = made.get();
  object->class_ = known;
  objects_.resize(place + 1);
  objects_[place] = std::move(made);  // before its data, which may refer to it
  open_.push_back(known->name);
  const std::int64_t before = Position() + repeated_;
  defined ? definitions_->Serialize(*defined) : object->Serialize(*this);
  object->weight_ = Position() + repeated_ - before;
  open_.pop_back();
  return object;
}

std::string_view su_CArchive::ClassOf(const StoredTag& tag) const {
  if (!index_) return names_.ClassOf(tag);
  const IndexedObject* meant = tag.IsReference() ? index_->Find(tag.number) : nullptr;
  return meant ? meant->className : index_->ClassOf(tag);
}

std::vector<su_CObject*> su_CArchive::ReadObjects() {
  std::vector<su_CObject*> objects;
  Times(ReadCount(), [&] { objects.push_back(ReadObject()); });
  return objects;
}

void su_CArchive::Stop() {
  if (!Spent()) isStopped_ = true;
  Fail();
}

void su_CArchive::Refuse(std::string_view why) {
  if (isStopped_) return;
  Note(why);
  isRefused_ = true;
  Fail();
}

void su_CArchive::Recover() {
  if (repeated_ > kMostRepeated * Size()) return;
  CDataParser::operator=(CDataParser(Data(), Version()));
  isRefused_ = false;
  outOfStep_.clear();
  meant_.clear();  // some were read in part
}

void su_CArchive::Note(std::string_view what) {
  if (!outOfStep_.empty() || Spent()) return;
  outOfStep_ = std::string(what) + " at " + std::to_string(Position());
  std::for_each(open_.rbegin(), open_.rend(),
                [&](std::string_view in) { outOfStep_.append(" in ").append(in); });
  if (index_) Refuse(what);  // the index may be wrong
}

const std::string& su_CArchive::OutOfStep() {
  if (outOfStep_.empty() && Spent() && !isStopped_)
    outOfStep_ = "the data end too early, after " + std::to_string(Position());
  if (outOfStep_.empty() && Left() > 0) outOfStep_ = std::to_string(Left()) + " bytes are left";
  return outOfStep_;
}
