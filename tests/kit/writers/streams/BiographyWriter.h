#pragma once

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

// One of those that follow the class and the count of a biography.
inline void WriteSave(ArchiveWriter& out, std::u16string_view openedAs, std::u16string_view savedAs, int time,
                      int version = 4400) {
  out.U32(version).Fill("u32*8 str u16");
  for (const std::u16string_view path : {openedAs, savedAs}) {
    out.U32(time, 0, 0);
    for (int i = 0; i < 5; ++i) out.String(u"C:\\").U32(0, 0, 0);
    out.String(path).U32(0, 0, 0);
  }
}
