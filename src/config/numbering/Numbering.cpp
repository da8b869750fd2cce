#include "config/numbering/Numbering.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <utility>

#include "archive/formats/Inflate.h"
#include "config/ModelStream.h"
#include "config/numbering/Evidence.h"
#include "config/numbering/Weights.h"
#include "document/SolidWorksDoc.h"

using namespace evidence;

namespace {

// Above this version, the later streams begin with the number of their first class or object.
constexpr std::int32_t kLastWithoutNumbers = 7000;

// For each byte of the streams. Each count takes a step at each candidate: in real streams, up to 2 a byte.
constexpr std::int64_t kMostSteps = 8;
// And of their file, since hostile streams pack far better than real ones.
constexpr std::int64_t kMostStepsPacked = 100, kStepsOfAnyFile = 1 << 20;
// What a count has learnt stays, and slows all searches: in real streams, up to one entry for 20 bytes.
constexpr std::int64_t kStepsOfEntry = 8;
// A stream names each class once: real ones have fewer than 200.
constexpr std::size_t kMostClasses = 2000;

// Passes over a text or a packed body: they hold no tags.
bool PassOpaque(CDataParser& in) {
  if (in.StartsWith(kChunksMarker)) {
    in.Skip(sizeof kChunksMarker + 4);
    const auto size = in.Read<std::uint32_t>();
    in.Skip(size <= in.Left() ? size : 0);
    return true;
  }
  if (!in.StartsWith(kTextMarker)) return false;
  in.Skip(sizeof kTextMarker);
  std::int64_t length = in.Read<std::uint8_t>();
  if (length == 0xFF) {
    const auto isLatin = [&](int at) {
      return in.Peek<std::uint8_t>(at) != 0 && in.Peek<std::uint8_t>(at + 1) == 0;
    };
    length = in.Peek<std::uint16_t>();
    length = length >= 0xFF && length < kLongestText && isLatin(2) && isLatin(4) ? length + 1 : 0;
  }
  in.Skip(2 * length);
  return true;
}

// Counts the classes and objects of a stream in several ways at once.
class Counter {
 public:
  // It goes on behind these objects.
  Counter(const JoinedStreams& streams, std::vector<IndexedObject> known, int width);

  std::int64_t Position() const { return position_; }
  void CountUpTo(std::int64_t end);
  void SetNext(std::uint32_t number);
  std::vector<IndexedObject> Best() &&;

 private:
  using Table = NumberTables::Table;
  // What a count can decide on: bytes that may be a tag. It has no choice about those that name a class.
  struct Mark {
    std::int64_t tag;
    std::uint32_t size;    // 0: no tag, but the place where the next number is told
    std::uint32_t number;  // that one, or of the class; where the class is named, its index
  };
  struct Count {
    std::int64_t points;
    std::uint32_t next;
    Table table;
    std::int64_t end;      // of the last tag: tags do not overlap
    std::uint64_t taken;   // a bit for each of the latest marks
    std::int64_t earlier;  // the page with the bits before those
  };
  struct Page {
    std::uint64_t taken;
    std::int64_t earlier;
  };

  bool MayBeClass(std::uint32_t number) const { return number < mayBeClass_.size() && mayBeClass_[number]; }
  std::int64_t NextCandidate(std::int64_t at, std::int64_t end) const;
  std::int32_t AddClass(const IndexedObject& first);
  Table Name(Table table, std::uint32_t number, std::int32_t index);
  void Pass(Count& count, std::int32_t landmark);  // the next object
  void Take(Count& count, std::int32_t index);
  void OnClassName(const IndexedObject& first);
  void OnNumber(const Mark& mark);
  void KeepBest();
  void Note(const Mark& mark);

  Bytes stream_;
  std::int64_t mates_;
  std::size_t width_;
  std::int64_t position_ = 0;
  std::int64_t stepsLeft_;
  std::uint32_t numberOfNames_ = 0;
  std::int32_t classOfIds_ = NumberTables::kUnknown;
  std::int64_t firstIds_ = -1;  // where an identity has them, behind a null feature
  std::vector<IndexedObject> objects_;
  std::vector<ClassLook> classes_;
  std::vector<std::uint8_t> mayBeClass_;  // by number: in any count
  NumberTables tables_;
  std::vector<Count> counts_;  // the best first
  std::vector<Count> takers_, merged_;
  std::vector<Mark> marks_;
  std::vector<Page> pages_;
};

Counter::Counter(const JoinedStreams& streams, std::vector<IndexedObject> known, int width)
    : stream_(streams.All().Data()),
      mates_(streams.MatesStart()),
      width_(width),
      stepsLeft_(std::min(kMostSteps * std::ssize(stream_),
                          kStepsOfAnyFile + kMostStepsPacked * streams.PackedSize())),
      objects_(std::move(known)) {
  Count count{0, 1, NumberTables::kEmpty, 0, 0, -1};
  for (const IndexedObject& object : objects_) {
    if (object.IsFirstOfClass()) count.table = Name(count.table, object.number - 1, AddClass(object));
    count.next = object.number;
    Pass(count, NumberTables::LandmarkOf(object.className));
    position_ = object.data;
  }
  counts_ = {count};
  SetNext(count.next);
}

std::int32_t Counter::AddClass(const IndexedObject& first) {
  if (first.className == "moNodeName_c" && numberOfNames_ == 0) numberOfNames_ = first.number - 1;
  const bool isOfIds = first.className == "moFR_c" || first.tag == firstIds_;
  if (isOfIds) classOfIds_ = static_cast<std::int32_t>(classes_.size());
  if (first.className.ends_with("IdRep_c")) firstIds_ = first.data + kShortTagSize;
  classes_.emplace_back(first, stream_, numberOfNames_, isOfIds, first.tag > mates_);
  return static_cast<std::int32_t>(classes_.size() - 1);
}

Counter::Table Counter::Name(Table table, std::uint32_t number, std::int32_t index) {
  if (number > 0 && number < kNumberLimit) {
    if (number >= mayBeClass_.size()) mayBeClass_.resize(number + 1);
    mayBeClass_[number] = true;
  }
  return tables_.With(table, number, index);
}

// The next place before the end where a tag, a text or a packed body may begin.
std::int64_t Counter::NextCandidate(std::int64_t at, std::int64_t end) const {
  for (; at + 1 < end; ++at) {
    // Each has a high bit in its first three bytes, and most of a stream has none.
    for (std::uint64_t eight = 0; at + 8 < end; at += 6) {
      std::memcpy(&eight, &stream_[at], sizeof eight);
      if ((eight & 0x8080808080808080) != 0) break;
    }
    const std::uint32_t word = stream_[at] | stream_[at + 1] << 8;
    if (word == kFullName ? at + 3 < end && stream_[at + 3] == 0  // the upper half of the schema
                          : MayBeClass(word > kClassMark ? word - kClassMark : 0) || word == kLongTag ||
                                word == kTextStart || word == kPackedStart)
      return at;
  }
  return std::max(at, end);
}

void Counter::CountUpTo(std::int64_t end) {
  while ((position_ = NextCandidate(position_, end)) < end && stepsLeft_ >= kStepsOfEntry * tables_.Size() &&
         classes_.size() <= kMostClasses) {
    const std::int64_t at = position_++;
    CDataParser in = CDataParser(stream_).At(at);
    if (PassOpaque(in)) {
      position_ = std::max(position_, in.Position());
      continue;
    }
    const StoredTag tag = ReadStoredTag(in);
    const auto size = static_cast<std::uint32_t>(in.Position() - at);
    if (tag.HasClassName()) {
      OnClassName({counts_[0].next + 1, tag.className, at, in.Position()});
      position_ = in.Position();
    } else if (tag && MayBeClass(tag.number) && (size == 2 || tag.number >= kLongTag)) {
      OnNumber({at, size, tag.number});
      if (size > 2) position_ = in.Position();
    }
  }
}

void Counter::SetNext(std::uint32_t number) {
  for (Count& count : counts_) {
    const std::int64_t off = std::abs(static_cast<std::int64_t>(count.next) - number);
    count.points += std::max<std::int64_t>(off * kOffByOne, kFarOff);
    count.next = number;
    count.table = tables_.Below(count.table, number);
  }
  takers_.swap(counts_);
  counts_.clear();
  KeepBest();
  Note({position_, 0, number});
}

void Counter::Pass(Count& count, std::int32_t landmark) {
  if (landmark != NumberTables::kUnknown) count.table = tables_.With(count.table, count.next, landmark);
  ++count.next;
}

void Counter::Take(Count& count, std::int32_t index) {
  Pass(count, classes_[index].Landmark());
  count.taken |= std::uint64_t{1} << marks_.size() % 64;
}

void Counter::OnClassName(const IndexedObject& first) {
  const std::int32_t index = AddClass(first);
  for (Count& count : counts_) {
    count.table = Name(count.table, count.next++, index);
    count.end = first.data;
    Take(count, index);
  }
  Note({first.tag, static_cast<std::uint32_t>(first.data - first.tag), static_cast<std::uint32_t>(index)});
}

void Counter::OnNumber(const Mark& mark) {
  const CDataParser data = CDataParser(stream_).At(mark.tag + mark.size);
  Table table = -1;  // counts with one table have one opinion
  std::int32_t index = 0;
  int weight = 0;
  takers_.clear();
  for (const Count& count : counts_) {
    if (count.table != table) {
      table = count.table;
      index = tables_.Find(table, mark.number);
      if (index < 0) continue;
      weight =
          classes_[index].Weigh(data, mark.number, {tables_, table, count.next, numberOfNames_, classOfIds_});
      if (mark.tag > mates_ && !classes_[index].CanStandInMates()) weight += kStrangerInMates;
    }
    if (index < 0 || mark.tag < count.end) continue;
    Count& taker = takers_.emplace_back(count);
    taker.points += weight + (mark.tag == count.end ? kBehindTag : 0);
    taker.end = classes_[index].PlainUpTo(data);
    Take(taker, index);
  }
  stepsLeft_ -= std::ssize(counts_);
  if (takers_.empty()) return;
  KeepBest();
  Note(mark);
}

// Keeps the best of the counts that have taken the last mark and of those that have not. One that is kept
// from tags behind that mark makes none superfluous that is not.
void Counter::KeepBest() {
  const auto isBetter = [](const Count& a, const Count& b) { return a.points > b.points; };
  for (auto it = takers_.begin(); it != takers_.end(); ++it)  // they are few, and nearly sorted
    std::rotate(std::upper_bound(takers_.begin(), it, *it, isBetter), it, it + 1);
  merged_.resize(counts_.size() + takers_.size());
  std::ranges::merge(counts_, takers_, merged_.begin(), isBetter);
  counts_.clear();
  for (const Count& count : merged_) {
    if (counts_.size() == width_ || count.points <= merged_[0].points - kHopeless) break;
    int alike = 0;
    for (const Count& kept : counts_) {
      if (kept.next == count.next && kept.end <= std::max(count.end, position_ + 1))
        alike += tables_.AreEqual(kept.table, count.table) ? kMostAlike : 1;
    }
    if (alike < kMostAlike) counts_.push_back(count);
  }
}

void Counter::Note(const Mark& mark) {
  marks_.push_back(mark);
  if (marks_.size() % 64 != 0) return;
  for (Count& count : counts_) {
    pages_.push_back({std::exchange(count.taken, 0), count.earlier});
    count.earlier = std::ssize(pages_) - 1;
  }
}

// Goes through the marks again, as the best count has decided.
std::vector<IndexedObject> Counter::Best() && {
  std::vector<std::uint64_t> taken(marks_.size() / 64 + 1);
  Page page{counts_[0].taken, counts_[0].earlier};
  for (auto bits = taken.rbegin(); bits != taken.rend(); ++bits) {
    *bits = page.taken;
    if (page.earlier >= 0) page = pages_[page.earlier];
  }
  std::uint32_t next = 0;
  for (std::size_t i = 0; i < marks_.size(); ++i) {
    const Mark& mark = marks_[i];
    if (mark.size == 0) next = mark.number;
    if ((taken[i / 64] >> i % 64 & 1) == 0) continue;
    IndexedObject object{0, {}, mark.tag, mark.tag + mark.size};
    const std::int32_t index = object.IsFirstOfClass() ? static_cast<std::int32_t>(mark.number)
                                                       : tables_.Find(counts_[0].table, mark.number);
    next += object.IsFirstOfClass();
    object.number = next++;
    if (index >= 0) object.className = classes_[index].Name();
    objects_.push_back(object);
  }
  return std::move(objects_);
}

std::vector<IndexedObject> ListInStep(const CDataParser& model) {
  std::vector<IndexedObject> objects;
  su_CArchive in(model);
  in.ListInto(objects);
  ReadModel(in);
  return objects;
}

}  // namespace

NumberedStreams::NumberedStreams(CSolidWorksDoc& root, std::int32_t configId)
    : JoinedStreams(root.Get<JoinedStreams>(configId)) {}

CDataParser NumberedStreams::Mates() const {
  return At(MatesStart() + (At().Version() > kLastWithoutNumbers ? 4 : 0));
}

ObjectIndex NumberedStreams::Number(Effort effort) const {
  std::vector<IndexedObject> known = ListInStep(Model());
  const auto name = std::ranges::find(known, "moNodeName_c", &IndexedObject::className);
  if (!effort.trustsLayouts && name != known.end()) known.erase(name + 1, known.end());
  Counter counter(*this, std::move(known), effort.counts);
  for (const std::int64_t start : {FeaturesStart(), MatesStart()}) {
    const auto first = At(start).Read<std::uint32_t>();
    if (At().Version() <= kLastWithoutNumbers || start < counter.Position() || first == 0 ||
        first >= kNumberLimit)
      continue;
    counter.CountUpTo(start);
    counter.SetNext(first);
  }
  counter.CountUpTo(At().Size());
  return ObjectIndex(std::move(counter).Best(), effort.slack);
}

const ObjectIndex& NumberedStreams::Index() const {
  if (!index_) index_ = Number(kThorough);
  return *index_;
}
