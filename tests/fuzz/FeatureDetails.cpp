/*
 * Tries damaged bytes on the readers of advanced holes and curve patterns, then on the schema
 * interpreter. For the latter, a schema is made with one definition for every known word, and the
 * bytes serve as the archive that the definitions read.
 */
#include "featuredetail/AdvancedHoles.h"
#include "featuredetail/CurvePatterns.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/features/DetailWriter.h"
#include "schema/language/Interpreter.h"
#include "schema/language/Words.h"

namespace {

constexpr std::int32_t kVersion = 10000;

Buffer Seed() {
  FeatureWriter out = PatternWriter();
  WriteAdvancedHole(out, 20);
  WriteCurvePattern(out, 30, {7, 0.5, 8, 0.25}, 40);
  return out.Data();
}

// Each word is a definition, which has the words that keep numbers for it and some lines to pass over.
const std::string kEveryWord = [] {
  std::string text;
  for (const Word& word : AllWords()) {
    // For a word A that asks for B, the lines are "A", " B", " A, 2" and " uc, 1". Only the first
    // has no leading blank, which is what sets a definition's name apart from its lines.
    for (const std::string_view line : {word.name, word.asks, word.name})
      text.append(text.ends_with('\n') || text.empty() ? "" : "\n ").append(line);
    text += ", 2\n uc, 1\n";
  }
  return text;
}();

}  // namespace

FUZZ(FeatureDetails, std::vector<Buffer>{Seed()}) {
  TestDocument document(DocumentWriter(kVersion).Add(u"Contents/Config-0", Buffer(data.begin(), data.end())));
  ReadAdvancedHoles(*document, 0);
  ReadCurvePatterns(*document, 0);

  static const FeatureSchema schema(kEveryWord, kVersion);
  CDataParser in(data, kVersion);
  // Each run tries every eighth word, and the hash of the data chooses where to start: a remainder
  // of 3 gives words 3, 11, 19 and so on. The same data thus gives the same words again.
  for (std::size_t i = std::hash<std::string_view>()(AsChars(data)) % 8; i < AllWords().size() && in;
       i += 8, in.Skip(31)) {
    su_CArchive archive(in);
    Interpreter(archive, schema).Run(schema.Find(AllWords()[i].name));
  }
}
