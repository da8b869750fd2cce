/*
 * Looks up drawing symbols by keyword and prints their parts as text, so that whole drawings can
 * be compared as strings. Find fetches the symbol, Drawing runs PrintAll over the kinds of parts
 * in a fixed order, and PrintAll also tries the bad arguments of each getter on the way. Symbols
 * are shared objects, which several tests check by comparing pointers. Apart from the last test,
 * none calls Initialize itself.
 */
#include "api/Symbols.h"

#include <gtest/gtest.h>

#include <cstring>
#include <future>
#include <set>
#include <sstream>

#include "api/swreader.h"
#include "platform/Text.h"

namespace {

// A failed lookup is recorded without stopping the test and gives null, so callers that go on to
// use the symbol must check it or be sure of the keyword.
ISymbol* Find(const std::string& keyword) {
  ISymbol* symbol = nullptr;
  EXPECT_EQ(GetSymbolFromKeyword(Utf8ToWide(keyword).c_str(), &symbol), READER_RES_OK) << keyword;
  return symbol;
}

// Records as the plain numbers that a host of another language sees.
template <class Record>
void Print(std::ostream& out, const Record& record) {
  // Works for records made of floats alone, with no pointers or padding. A line has six of them
  // and prints as "0 0.5 0 1.5 0.5 0".
  float numbers[sizeof record / sizeof(float)];
  std::memcpy(numbers, &record, sizeof record);
  for (const float number : numbers) out << ' ' << number;
}

// Overload resolution prefers this to the template, which would print the bytes of the text
// pointer as numbers.
void Print(std::ostream& out, const SymbolText& record) {
  out << " '" << record.text << "'";
  // The text was allocated for the caller, who has to give it back once it is printed.
  DeleteMemory(record.text);
  Print(out, record.center);
}

// Takes the count and item getters as member pointers, so one body serves all kinds of parts. It
// returns void because the fatal assertions need that.
template <class Record>
void PrintAll(std::ostream& out, const char* name, ISymbol& symbol,
              READER_RES (ISymbol::*getCount)(std::uint32_t*),
              READER_RES (ISymbol::*get)(std::int32_t, Record*)) {
  std::uint32_t count = 0;
  ASSERT_EQ((symbol.*getCount)(&count), READER_RES_OK);
  Record record;
  for (std::uint32_t i = 0; i < count; ++i) {
    ASSERT_EQ((symbol.*get)(i, &record), READER_RES_OK);
    // A valid index with no place for the record is a failure, not a bad index.
    EXPECT_EQ((symbol.*get)(i, nullptr), READER_RES_FAILED);
    Print(out << name, record);
    out << ';';
  }
  // The count itself is the first index out of range. For a kind that the symbol lacks this asks
  // for index 0.
  EXPECT_EQ((symbol.*get)(count, &record), READER_RES_BAD_INDEX);
  EXPECT_EQ((symbol.*get)(-1, &record), READER_RES_BAD_INDEX);
}

// The order of these calls is the order of the parts in the expected strings: lines, circles,
// arcs, SA, polylines, texts. An unknown keyword gives an empty string.
std::string Drawing(const std::string& keyword) {
  ISymbol* symbol = Find(keyword);
  if (!symbol) return {};
  std::ostringstream out;
  PrintAll(out, "L", *symbol, &ISymbol::GetLineCount, &ISymbol::GetLine);
  PrintAll(out, "C", *symbol, &ISymbol::GetCircleCount, &ISymbol::GetCircle);
  PrintAll(out, "A", *symbol, &ISymbol::GetArcCount, &ISymbol::GetArc);
  PrintAll(out, "SA", *symbol, &ISymbol::GetSACount, &ISymbol::GetSA);
  PrintAll(out, "P", *symbol, &ISymbol::GetPolylineCount, &ISymbol::GetPolyline);
  PrintAll(out, "T", *symbol, &ISymbol::GetTextCount, &ISymbol::GetText);
  return out.str();
}

TEST(Symbols, AreDrawnAsHostsAndDocumentsHaveThem) {
  const std::pair<const char*, const char*> cases[] = {
      {"<GTOL-ANGULAR>", "L 0 0.072 0 1.5 0.938 0;L 0 0.072 0 1.5 0.072 0;"},
      {"<GTOL-CIRC>", "C 0.75 0.75 0.5 0;"},
      {"<GTOL-LPROF>", "A 1 1 0 0 0 180;"},
      {"<GTOL-BETW>", "L 0.8 0.5 0 2.2 0.5 0;P 0 0.5 0 0.8 0.2 0 0.8 0.8 0;P 2.2 0.2 0 2.2 0.8 0 3 0.5 0;"},
      {"<GTOL-MAX>", "T 'MAX' 1 0.28 0;"},
      {"<DFT-PDFT>", "T '+DFT' 0.4 0.5 0;"},
      {"<MOD-DIAM>", "L 0.34 0.1 0 0.66 0.9 0;C 0.28 0.5 0.5 0;"},
      {"<MOD-PM>", "L 0.18 0.18 0 0.5 0.18 0;L 0.34 0.34 0 0.34 0.66 0;L 0.18 0.5 0 0.5 0.5 0;"},
      {"<MOD-DEG>", "C 0.08 0.26 0.74 0;"},
      {"<GTOL-POSI>", "L 0 0.5 0 1.5 0.5 0;L 0.75 -0.25 0 0.75 1.25 0;C 0.5 0.75 0.5 0;"},
      {"<IGTOL-FLAT>", "L 0 0 0 1 0 0;L 1 0 0 1.4 1 0;L 1.4 1 0 0.4 1 0;L 0.4 1 0 0 0 0;"},
      {"<IGTOL-CYL>", "L 0 -0.2 0 0.6 1.2 0;L 0.9 -0.2 0 1.4 1.2 0;C 0.4 0.74 0.5 0;"},
      {"<WELD-FILL>", "L 0.168 0.1 0 0.808 0.1 0;L 0.808 0.1 0 0.168 0.82 0;L 0.168 0.82 0 0.168 0.1 0;"},
      {"<AWLD-SMELT>", "SA 0.4 0.5 0.1 0 0 180;"},  // by the name of another
      {"<CLP-Z>", "C 1 1 0.5 0;T 'Z.' 1 0.5 0;"},
  };
  for (const auto& [keyword, drawing] : cases) EXPECT_EQ(Drawing(keyword), drawing) << keyword;
  // Just the end is compared: the label must be the last part, whatever is drawn before it.
  EXPECT_TRUE(Drawing("<Key-Key>").ends_with(";T 'KEY' 1.1 0.8 0;"));
}

TEST(Symbols, HaveABoxOrSayThatTheyHaveNone) {
  const auto box = [](const char* keyword) {
    // Zero is neither expected answer, so the checks show that both numbers are written even when
    // there is no box.
    float first = 0, second = 0;
    const READER_RES result = Find(keyword)->GetBoxSize(&first, &second);
    return std::tuple(result, first, second);
  };
  EXPECT_EQ(box("<DFT-PDFT>"), std::tuple(READER_RES_OK, -1.1f, 1.8f));
  // Without a box both sizes are -1, but a real box may hold a negative number too, as -1.1 above.
  // The result code is what tells them apart.
  EXPECT_EQ(box("<GTOL-CIRC>"), std::tuple(READER_RES_NOT_LOADED, -1.0f, -1.0f));
}

TEST(Symbols, AnswerToEveryKeyword) {
  const std::pair<const char*, const char*> groups[] = {
      {"GTOL",
       "ANGULAR BETW BETW2 FROMTO CIRC CONC CYL FLAT LPROF PARA PERP POSI SPROF SRUN SORUN STRAIGHT SYMMETRY "
       "TRUN TORUN DPT MAX"},
      {"IGTOL", "ANGULAR CIRC CONC CYL FLAT LPROF PARA PERP POSI SPROF SRUN STRAIGHT SYMMETRY TRUN"},
      {"GGTOL",
       "ANGULAR AXIS CIRC CONC CYL FLAT LONG LPROF PARA PERP POSI SPROF SRUN STRAIGHT SYMMETRY TRUN"},
      {"MOD",
       "CL DEG DIAM SPHDIA PM FMC FREES IND LMC MMC PTZ EP TANP CTPR BOX BOX2 STT CF FLT PL U RHO DELT COM "
       "TRANS TRANS2 LE LD MD PD SLP1 SLP2 SLP3 SLP4"},
      {"HOLE", "SPOT SPOTSF SINK DEPTH DIAM"},
      {"WELD", "BUTT BUSQ BUSV BUSB BUSVBR BUSBR BUSU BUSJ BACK FILL PLUG SPOT SPOTC SEAM SEAMC JSPT JSM"},
      {"JWELD",
       "BUTT BUTS BUSQ BUSVG BUSB BUSVBR BUSBR BUSU BUSJ JFLV JFLB BACK FILL JEDGE PLUG SPOT SPOTC SEAM "
       "SEAMC JSPT JSPE JSM JKEYH JSCRF JSTUD JPNTRN JBACK BUSV JC09 JC10"},
      {"AWLD",
       "GSQ GSCR GV GBVL GU GJ GFLV GFLB FILL PLUG STUD SPOT SPOTC SEAM SEAMC NBACK SURF FEDG FCOR SQR "
       "SMELT"},
      {"WLDSA", "FLT CNV CNC FFLT FCNV FCNC"},
      {"WLDSI", "FLT CNV CNC FFLT FCNV FCNC"},
      {"ASPC", "SPV SPB SPU SPJ SPFV SPFB"},
      {"LAY", "PERP"},
      {"GWLD", "FILL HEAT SMOO CSTG KSTG NAA NUM"},
      {"Key", "Key"},
      {"INSP", "IBN IBP EYE Inspection CTF1 CTFC1 CTFC2 CTFC3 CTFC4 CTFC5"},
      {"VIEW", "CLKWISE CTRWISE GOSTR GOSTU"},
      {"ITOL",
       "LP LS GG GX GN GC CC CA CV SX SN SA SM SD SR SQ AD LC LG C E F A G N T X ACS SCS ALS CT UF IBETW"},
      {"DFT", "PDFT MDFT PLD PL INCL"},
  };
  // Collects the objects, not the drawings, to see whether two keywords share one.
  std::set<ISymbol*> symbols;
  for (const auto& [group, names] : groups) {
    std::istringstream words(names);
    for (std::string name; words >> name;) {
      const std::string keyword = std::string("<") + group + "-" + name + ">";
      EXPECT_NE(Drawing(keyword), "") << keyword;
      symbols.insert(Find(keyword));
    }
  }
  // The table holds 237 keywords, so each must have an object of its own, even where a name such
  // as FILL recurs in several groups. A keyword added above raises this number.
  EXPECT_EQ(symbols.size(), 237u);
}

TEST(Symbols, OfAFamilyDifferInTheirLabelOnly) {
  // Names that behave alike, with how many members each has and where keys and labels begin. Key
  // and label may count differently: the third member of FlagNotes#noper-Flag has the key 3 and
  // the label C.
  struct Families {
    std::vector<std::string> names;
    int size;
    char firstKey, firstLabel;  // '1' stands for numbers
  };
  const Families cases[] = {
      {{"S#", "S#P", "T#", "T#P", "SC#", "SC#P", "C#", "C#P", "FlagNotes-Flag", "FlagNotes#NPer-Flag"},
       99,
       '1',
       '1'},
      {{"SL", "SLP", "TL", "TLP", "SCL", "SCLP", "CL", "CLP"}, 26, 'A', 'A'},
      {{"FlagNotes#noper-Flag"}, 26, '1', 'A'},
      {{"FlagNotes# az-Flag"}, 26, '1', 'a'},
  };
  // Counts on from the first one. From '1' it gives numbers, so n = 98 is "99"; from a letter it
  // gives the following characters, so 'A' with n = 25 is "Z".
  const auto nth = [](char first, int n) {
    return first == '1' ? std::to_string(1 + n) : std::string(1, first + n);
  };
  for (const auto& [names, size, firstKey, firstLabel] : cases) {
    for (const std::string& name : names) {
      const std::string first = Drawing("<" + name + "-" + firstKey + ">");
      // The opening quote belongs to the search, so that a digit among the coordinates is not
      // mistaken for the label.
      const std::size_t label = first.find(std::string("'") + firstLabel);
      ASSERT_NE(label, first.npos) << name;
      for (int n = 0; n < size; ++n) {
        // The first drawing with its one label character exchanged must equal the drawing of the
        // nth member. The replacement may be longer, as when '1' becomes '42'.
        EXPECT_EQ(Drawing("<" + name + "-" + nth(firstKey, n) + ">"),
                  std::string(first).replace(label + 1, 1, nth(firstLabel, n)));
      }
    }
  }
}

TEST(Symbols, AnswerToNothingElse) {
  // A real symbol serves as the marker: a failed lookup must leave the caller's pointer as it was.
  ISymbol* const before = Find("<GTOL-CIRC>");
  // Near misses: brackets left out, wrong case, a trailing space, numbers outside 1 to 99 or with
  // a leading zero, '[' as the character after 'Z', and 27 in a family of 26.
  const WideChar* const keywords[] = {
      nullptr,   u"",        u"GTOL-CIRC", u"<gtol-circ>",  u"<GTOL-CIRC> ", u"ring",
      u"<S#-0>", u"<S#-01>", u"<S#-100>",  u"<S#-{1..99}>", u"<SL-[>",       u"<FlagNotes# az-Flag-27>"};
  for (const WideChar* keyword : keywords) {
    ISymbol* symbol = before;
    EXPECT_EQ(GetSymbolFromKeyword(keyword, &symbol), READER_RES_FAILED);
    EXPECT_EQ(symbol, before);
  }
  EXPECT_EQ(GetSymbolFromKeyword(u"<GTOL-CIRC>", nullptr), READER_RES_FAILED);
}

TEST(Symbols, AreMadeOnceForAllThreadsAndAgainAfterTerminate) {
  // The second round asks again after a Terminate, when the symbols have to be made anew.
  for (int round = 0; round < 2; ++round) {
    ASSERT_EQ(Initialize(), READER_RES_OK);
    std::future<ISymbol*> asked[4];
    // Forces real threads, so that the four first requests of a round can meet while the symbols
    // are being made.
    for (auto& answer : asked) answer = std::async(std::launch::async, Find, "<GTOL-CIRC>");
    for (auto& answer : asked) EXPECT_EQ(answer.get(), Find("<GTOL-CIRC>"));
    // Compares the drawing, since an address from the round before would prove nothing: it may be
    // used again.
    EXPECT_EQ(Drawing("<GTOL-CIRC>"), "C 0.75 0.75 0.5 0;");
    ASSERT_EQ(Terminate(), READER_RES_OK);
  }
}

}  // namespace
