#include "Features/annotations/TextFormat.h"

#include "archive/Names.h"

TextFormatBlock ReadCharFormat(CDataParser& in) {
  TextFormatBlock format;
  format.faceName = CutName(in.ReadCString());
  in.Read(&format.size1);
  in.Read(&format.word2);
  in.Read(&format.size2);
  in.Read(&format.word1);
  in.Read(&format.size3);
  in.Skip(32);
  return format;
}
