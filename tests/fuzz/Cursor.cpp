/*
 * Lets the data drive the cursor: the byte at the current position chooses the next call, and that
 * call reads from the same position. After each step the cursor must be within the data.
 */
#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/ArchiveWriter.h"

namespace {

std::vector<Buffer> Archives() {
  ArchiveWriter out(9000);
  out.Object("moHeader_c").String(u"name").U32(4, 8, 8, 2, 1, 2).Object("moNodeName_c").String(u"Boss");
  out.Reference(out.LastObject()).Object("moNodeName_c").String(std::u16string(300, u'x')).String(u"name");
  return {out.Data()};
}

}  // namespace

// The first byte chooses what reads the rest, in what order. Whatever the bytes, the cursor stays within them
// and comes to an end.
FUZZ(Cursor, Archives()) {
  CDataParser in(data, 9000);
  // The same byte also chooses the first step: 19 is odd, so the names start in mid-stream, and 19
  // % 16 = 3 looks for a class header.
  ClassNames names = in.Peek<std::uint8_t>() % 2 == 0 ? ClassNames() : ClassNames::InMidStream();
  // Some steps go backward, so progress alone would not end the loop, and the limit on steps does.
  for (int step = 0; !in.Spent() && in.Left() > 0 && step < 1000; ++step) {
    const std::int64_t before = in.Position();
    switch (in.Peek<std::uint8_t>() % 16) {
      case 0:
        in.ReadCString();
        break;
      case 1:
        in.ReadCountedBlock();
        break;
      case 3:
        in.FindClassHeader("moNodeName_c");
        break;
      case 4:
        in.FindCString(u"name");
        break;
      case 7:
        // Taking one byte is allowed here, since the loop runs only while bytes are left.
        in.FindBytesBackward(data.first(1));
        break;
      case 8:
        in.Pass("{u16: u32 ?obj(str)} ?u8(transform) back4 arr", names);
        break;
      case 9:
        in.Pass("{u32: a:u32 {u32: ?a(u8)}} str*2");
        break;
      default:
        names.Read(in, "moNodeName_c");
    }
    ASSERT_TRUE(in.Position() >= 0 && in.Position() <= in.Size());
    // A search that finds nothing may leave the cursor where it was, and the same byte would then
    // choose the same step again.
    if (in.Position() == before) in.Skip(1);
  }
}
