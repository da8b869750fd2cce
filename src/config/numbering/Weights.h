#pragma once

#include <cstdint>
#include <string_view>

// Any two bytes that spell the number of a class may be the tag of an object. A count that takes
// them for one gets so many points, by what follows them and by how the first object of that class began.
namespace evidence {

// The first two bytes of a text and of a packed body.
inline constexpr std::uint16_t kTextStart = 0xFEFF, kPackedStart = 0x1D23;

inline constexpr int kText = 8;    // FF FE FF, as in the first
inline constexpr int kName = 12;   // the tag of a name and a text, as in the first
inline constexpr int kNoName = 8;  // a null tag in place of the name, and the flags of what is hidden
inline constexpr int kChainedComponent = 12;  // the word 2, and the tag or the number of a chain
inline constexpr int kComponent = 2;          // the word 2 alone
inline constexpr int kChain = 8;              // a small word and the tag of its list
inline constexpr int kContradiction = -18;    // none of these, in a class that always has it
inline constexpr int kNullAndTag = 8;         // as in the first: identities begin so
inline constexpr int kTag = 8;                // as in the first: wrappers and references begin so
inline constexpr int kTransformFlag = 4;      // 0 or 1, before the transform of a component
inline constexpr int kUnlikely = -4;  // not what identities, wrappers, transforms or feature ids begin with
inline constexpr int kHandle = 6;     // the mark of a long number, or -1 behind a short one
inline constexpr int kDataBehindZeros = 2;  // of a "…Data_c": four zeros before the tag, and none behind it
inline constexpr int kPoint = 8;            // three coordinates, which are all that it has
inline constexpr int kIdsInDocument = 14;   // of a feature of another document: the number of that one

// Where no rule of its class decides, the first of these that applies.
inline constexpr int kSameWord = 4;        // the first word again, which is not 0
inline constexpr int kLoneByte = -3;       // the tag may be one byte among zeros
inline constexpr int kZeroAgain = 2;       // the first word again, which is 0
inline constexpr int kSameBytes = 4;       // two of the first eight again, other than 00 and FF
inline constexpr int kDoubleAgain = 2;     // a double near 1, as in the first
inline constexpr int kReferenceAndId = 6;  // of a feature of another document: two numbers
inline constexpr int kSmallWord = 1;       // a number that may be a reference or a count
inline constexpr int kNothing = -2;        // anything else, and a small word that is the end of a double
// And with it, each of these.
inline constexpr int kSameZeros = 3;     // of 16 bytes, those are 0 that are in the first, but for one
inline constexpr int kSimilarZeros = 1;  // but for three
inline constexpr int kBehindZero = 3;    // the tag follows a zero, as the end of a count or an id is
inline constexpr int kSameBefore = 3;   // it follows the four bytes that the first followed, other than zeros
inline constexpr int kInDouble = -3;    // it may lie in a double
inline constexpr int kNoTag = -4;       // the first began with a tag, and this with neither one nor a null
inline constexpr int kSecondRoot = -5;  // it is of the class kRootClass, which has one object
inline constexpr std::uint32_t kRootClass = 1;

// Whatever else applies.
inline constexpr int kBehindTag = 5;          // it is the first field of the object before
inline constexpr int kStrangerInMates = -12;  // in the mates, it is of a class of the model outside kInMates

// Behind its document, a feature that made a face has an id and a time, which often look like tags.
inline constexpr std::int64_t kFeatureIdsSize = 8;

// Coordinates in metres are 0 or lie between these.
inline constexpr double kLeastCoordinate = 1e-25, kMostCoordinate = 1e3;

// Streams tell the number that they begin with: for each one that a count is off there, and at most.
inline constexpr int kOffByOne = -10, kFarOff = -30;
// A count that lies so far behind the best one is given up.
inline constexpr int kHopeless = 50;
// The most counts that are kept with the same next number, if they differ in their classes.
inline constexpr int kMostAlike = 4;

// The upper half of the flags of a feature without a name, 8 bytes behind the null tag, but for the top bit.
inline constexpr std::uint16_t kHiddenFlags = 0x4000;
// The word before the list of a chain is below this.
inline constexpr std::uint16_t kChainKinds = 8;
// The first numbers belong to the root and its head: no reference to a document or a text is so small.
inline constexpr std::uint16_t kLastOfRoot = 8;
// The last byte of a double between 0.00003 and 2, and what those of smaller and negative ones have in
// common.
inline constexpr std::uint8_t kDoubleEnd = 0x3F, kDoubleEndMask = 0x7C;
// FF FE FF FF is common in other data too: a text with a length of 16 bits has less than this, in Latin
// letters.
inline constexpr std::uint16_t kLongestText = 0x8000;
// No real stream has so many objects.
inline constexpr std::uint32_t kNumberLimit = 0x400000;

// Parts of the names of the classes that are known to stand in mates.
inline constexpr std::string_view kInMates[] = {
    "Mate",      "Ref_",          "RefPl",         "RefAxis",         "RefPoint",
    "RefLine",   "RefCyl",        "RefCone",       "RefSphere",       "IdRep",
    "moComp",    "Component_c",   "Handle",        "Dim_c",           "DimTol",
    "Parameter", "moFR_c",        "moNodeName_c",  "moFacetedData_c", "moReferenceChain_c",
    "moExt",     "moFtrFolder_c", "FeatComment_c", "suObArray"};
// Parts of the names of classes that begin like those of mates, and are none.
inline constexpr std::string_view kNoMates[] = {"Material", "Group", "Update", "Data_c", "Folder"};

}  // namespace evidence
