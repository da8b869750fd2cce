#pragma once

#include "document/SolidWorksDoc.h"

// What other applications keep inside a document.

// A stream as it was stored, by a path such as "ThirdPty/Animator". -1041 for paths outside the two storages
// that are theirs, -1043 when there is none.
READER_RES ReadThirdPartyStream(const CSolidWorksDoc& document, std::u16string_view path, Buffer& data);

// The workbook of the first design table, as a file that the spreadsheet application opens.
std::optional<Buffer> ReadDesignTable(const CSolidWorksDoc& document);
