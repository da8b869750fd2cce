#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/ReaderResult.h"
#include "archive/ClassNames.h"
#include "archive/DataParser.h"
#include "archive/RecordClasses.h"

class ObjectIndex;
class su_CArchive;
struct IndexedObject;

// A record of a document. Most are only passed over, as the layout of their class tells; one whose
// fields somebody reads has a type of its own, with one Serialize. Records point to each other: they
// live as long as the archive that read them.
class su_CObject {
 public:
  virtual ~su_CObject() = default;
  virtual void Serialize(su_CArchive& in);

  const RecordClass& Class() const { return *class_; }
  bool Is(std::string_view className) const { return class_->name == className; }
  // The size of its data and of all that they repeat; 0 while it is being read.
  std::int64_t Weight() const { return weight_; }

 private:
  friend class su_CArchive;
  const RecordClass* class_ = nullptr;
  std::int64_t weight_ = 0;
};

inline bool IsOf(const su_CObject* object, std::string_view className) {
  return object && object->Is(className);
}

// The type of a record that is only passed over, but fits into no layout.
template <void (*read)(su_CArchive&)>
class ReadBy : public su_CObject {
  void Serialize(su_CArchive& in) override { read(in); }
};

// Describes classes in another way than by rows.
class ClassDefinitions {
 public:
  virtual const RecordClass* Find(std::string_view className) = 0;  // null: its row holds
  virtual void Serialize(const RecordClass& type) = 0;

 protected:
  ~ClassDefinitions() = default;
};

// Reads serialised objects: a cursor that knows the classes. What cannot be read (a class that nobody
// knows, a record that says so) ends the reading as the end of the data does, and Result tells it.
class su_CArchive final : public CDataParser, public ObjectReader {
 public:
  explicit su_CArchive(const CDataParser& in) : CDataParser(in) {}
  // This one need not begin at the beginning and may seek: the index tells what the numbers stand for. What a
  // reference means is read where it lies, when somebody wants its values. There is no root.
  su_CArchive(const CDataParser& in, const ObjectIndex& index)
      : CDataParser(in), index_(&index), objects_(2) {}
  su_CArchive(const su_CArchive&) = delete;

  // The next object, or the one read before that the stream refers to. Null as well when it is not of
  // that class; its data have been read all the same, so that the archive stays in step.
  su_CObject* ReadObject(std::string_view className = {});
  template <class T>
  T* ReadObject(std::string_view className = {}) {
    su_CObject* object = ReadObject(className);
    T* wanted = dynamic_cast<T*>(object);
    if (object && !wanted) Note("another type of " + std::string(object->Class().name));
    return wanted;
  }
  // For a record that takes values from the next object if it is a T. One that is still being read has none
  // yet, and counts as absent.
  template <class T>
  const T* ReadIf(std::string_view className = {}) {
    const std::size_t known = objects_.size();
    const T* object = dynamic_cast<const T*>(PassObject(className));
    return object && object->Weight() > 0 && (objects_.size() > known || Repeat(object->Weight())) ? object
                                                                                                   : nullptr;
  }
  // For one that takes nothing from it, or says with Repeat how much.
  su_CObject* PassObject(std::string_view className = {});
  // Counts bytes that are used once more; false, and the reading ends, when they become too many.
  bool Repeat(std::int64_t bytes);
  // A list of objects without a class tag: a count, then the objects.
  std::vector<su_CObject*> ReadObjects();

  void Pass(Layout layout) { CDataParser::Pass(layout, *this); }

  // The object that the stream began with: it tells parts from assemblies.
  su_CObject* Root() const { return objects_.size() < 2 ? nullptr : objects_[1].get(); }
  // The objects of that type that have been read, in the order in which they begin.
  template <class T>
  std::vector<T*> All() const {
    std::vector<T*> all;
    for (const auto& object : objects_) {
      if (T* wanted = dynamic_cast<T*>(object.get())) all.push_back(wanted);
    }
    return all;
  }

  // For readers that take some objects by their tags alone. What refers to those later refers to nothing.
  ClassNames& Names() { return names_; }
  // The class of a new object or of the one that is meant; empty where it is not known.
  std::string_view ClassOf(const StoredTag& tag) const;
  void ReadByDefinitions(ClassDefinitions* definitions) { definitions_ = definitions; }
  // From now on, and for as long as it is in step, it lists the objects that it meets.
  void ListInto(std::vector<IndexedObject>& list) { list_ = &list; }

  // Leaves out numbers that another stream has used.
  void AdvanceMapCount(std::uint32_t count) { names_.Advance(count); }

  // Ends the reading as planned: nothing that follows is wanted.
  void Stop();
  bool IsStopped() const { return isStopped_; }
  void Refuse(std::string_view why);
  READER_RES Result() const { return isRefused_ ? READER_RES_READ_FAILED : READER_RES_OK; }
  // With an index, what follows a record that cannot be read is known all the same. The archive goes on at
  // its beginning, unless too much was repeated.
  void Recover();

  // What was found out of step first, and where; empty in a sound stream that its reader knows. Only
  // tests and tools look at it.
  const std::string& OutOfStep();

 private:
  // What a layout passes over costs nothing, however often it is repeated.
  bool ReadObject(CDataParser&, std::string_view className) override;
  su_CArchive* Archive() override { return this; }
  su_CObject* ReadNextInStep(std::string_view className);
  su_CObject* ReadNextByIndex(std::string_view className);
  su_CObject* ReadNewObject(const ObjectTag& tag);
  su_CObject* ReadRecord(const RecordClass* known, std::string_view className, std::size_t place);
  void Note(std::string_view what);

  ClassNames names_;
  ClassDefinitions* definitions_ = nullptr;
  const ObjectIndex* index_ = nullptr;
  std::map<std::int64_t, su_CObject*> meant_;  // by references, with an index: by where their data begin
  std::vector<IndexedObject>* list_ = nullptr;
  std::vector<std::unique_ptr<su_CObject>> objects_;  // by place
  std::vector<const RecordClass*> classes_;           // by place of the class
  std::vector<std::string_view> open_;                // classes of the objects that are being read
  std::int64_t repeated_ = 0;
  std::string outOfStep_;
  bool isStopped_ = false;
  bool isRefused_ = false;
};
