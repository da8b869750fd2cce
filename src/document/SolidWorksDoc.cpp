#include "document/SolidWorksDoc.h"

#include "platform/Text.h"

READER_RES CSolidWorksDoc::Open(std::u16string_view path) {
  const READER_RES result = streams_.Open(path, true);
  if (const auto holder = session_.holders.find(Lower(path)); holder != session_.holders.end()) {
    outermost_ = holder->second;
    streams_.DrawOn(outermost_->streams_);
  } else {
    session_.AllowFor(Info().fileSize);
  }
  return result;
}
