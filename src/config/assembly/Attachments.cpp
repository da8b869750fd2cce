#include "config/assembly/Attachments.h"

#include <algorithm>
#include <map>

#include "Features/references/ExternalObjects.h"
#include "archive/LayoutText.h"

namespace {

constexpr std::u16string_view kNoBody = u"__NullBody__";
constexpr std::int32_t kUsualState = -1;
constexpr std::int32_t kUnusedState = 2;

class AttachmentReader {
 public:
  AttachmentReader(const CDataParser& in, bool hasPartitions) : in_(in), hasPartitions_(hasPartitions) {}

  std::optional<std::vector<AttachmentRecord>> Read() {
    ReadTag();
    in_.Skip(4);
    if (ReadTag()) in_.Times(in_.Read<std::int16_t>(), [&] { ReadElement(); });
    if (!in_) return {};
    std::vector<AttachmentRecord> records;
    for (Growing& it : all_) {
      if (!it.record.replaced.empty() || !it.record.removed.empty()) records.push_back(std::move(it.record));
    }
    return records;
  }

 private:
  // What is told in the unused state counts only when a later element takes the component up again.
  struct Growing {
    void TakeWaiting() {
      const auto append = [&](auto list) {
        std::ranges::move(waiting.*list, std::back_inserter(record.*list));
      };
      append(&AttachmentRecord::streams);
      append(&AttachmentRecord::placesInPartition);
      append(&AttachmentRecord::replaced);
      append(&AttachmentRecord::removed);
      waiting = {};
    }

    AttachmentRecord record, waiting;
  };

  ObjectTag ReadTag() { return in_.Names().Read(in_); }
  void Pass(Layout layout) { in_.CDataParser::Pass(layout, in_.Names()); }

  // There is one for each body. Those of one component refer to the path of the first.
  void ReadElement() {
    if (!ReadTag()) return in_.Fail();
    Pass("?obj(u16)");
    const auto* chain = in_.ReadObject<moReferenceChain_c>();
    const auto [known, isNew] = places_.emplace(chain, all_.size());
    if (isNew) all_.emplace_back().record.path = PathOf(chain);
    Growing& growing = all_[known->second];
    AttachmentRecord& record = growing.waiting;
    in_.Skip(4);
    PassDocuments();
    std::u16string stream = in_.ReadCString();
    in_.Skip(4);
    ReadPosition(record.replaced);
    if (ReadTag()) in_.Times(in_.Read<std::int16_t>(), [&] { ReadPosition(record.removed); });
    std::int32_t state = kUsualState;
    if (hasPartitions_) {
      in_.Skip(8);
      record.placesInPartition.push_back(in_.Read<std::uint32_t>());
      stream = in_.ReadCString();
      Pass("{u32: u32*2} {u32: u32 ?obj({u16: ?obj(u32*3)})}");
      in_.Read(&state);
      Pass("u32 {u32: u32*2} {u32: u32 ?obj({u16: ?obj(u32*3)})} ?u32({u32: u32*2}) [>10000 u32]");
    } else {
      Pass("[>2200 u32*2] [>9000 u32 str skip24 {u32: u32*3} [>10000 u32]]");
    }
    if (stream != kNoBody) record.streams.push_back(std::move(stream));
    if (!chain || state == kUnusedState) return;
    growing.TakeWaiting();
    growing.record.isExcluded = state != kUsualState;
  }

  // The documents that the body was made from.
  void PassDocuments() {
    if (!ReadTag()) return in_.Fail();
    in_.Times(in_.Read<std::int16_t>(), [&] {
      const ObjectTag tag = ReadTag();
      if (tag.className == "moAttribute_c") return in_.Fail();
      if (tag && tag.className != "moNullAttribute_c") moExtObject_c().Serialize(in_);
    });
  }

  void ReadPosition(std::vector<BodyPosition>& positions) {
    if (ReadTag()) positions.push_back(in_.Read<BodyPosition>());
  }

  su_CArchive in_;
  bool hasPartitions_;
  std::vector<Growing> all_;
  std::map<const moReferenceChain_c*, std::size_t> places_;
};

}  // namespace

std::optional<std::vector<AttachmentRecord>> ReadAttachments(CDataParser in, bool hasPartitions) {
  if (in.Version() < 3100 || !in.FindClassTag("moAttachment_c")) return {};
  return AttachmentReader(in, hasPartitions).Read();
}
