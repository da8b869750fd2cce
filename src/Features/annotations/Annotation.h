#pragma once

#include <memory>

#include "Features/dimensions/DimensionBlocks.h"
#include "Features/references/EntityReference.h"
#include "Features/tolerances/GtolBlocks.h"
#include "api/Annotations.h"

struct NoteBlock {
  OptionalText text, secondText, hyperlinkText;
  std::uint32_t code1 = 0, code2 = 0, textWord = 0;
  bool listFlag = false;
  bool isBalloon = false;
  std::optional<std::uint32_t> itemNumber;  // of the balloon that owns the stack, if that is another one
};

struct DatumTagBlock {
  OptionalText label, text2;
  std::uint32_t word1 = 0, word2 = 0;
  bool flag1 = false, flag2 = false;
};

struct DatumTargetBlock {
  std::uint32_t mode = 0, shape = 0;
  std::array<OptionalText, 2> sizeTexts;
  std::array<OptionalText, 3> datumTexts;
};

struct SFSymbolBlock {
  std::int32_t symbolKind = 0, secondKind = 0;
  std::uint32_t word = 0;
  bool flag = false;
  std::array<OptionalText, 10> texts;
};

struct WeldSymbolBlock {
  std::array<OptionalText, 18> texts;
  std::array<std::uint32_t, 2> sideWords{}, sideWords2{};
  std::uint32_t codeA = 0, codeB = 0;
  std::array<bool, 4> flags{};
  std::int32_t contourCode = 0;
};

// Where a leader ends.
struct Anchor {
  std::uint32_t kind = 10;
  Vector point{};
};

// One annotation of a model, complete with what it takes from the document.
struct Annotation {
  AnnotationKind kind = AnnotationKind::Note;
  std::variant<std::monostate, DatumTagBlock, DatumTargetBlock, GtolBlock, NoteBlock, SFSymbolBlock,
               WeldSymbolBlock, DisplayDimBlock>
      content;
  std::optional<TextFormatBlock> textFormat;
  std::vector<EntityReferenceRecord> attachments;
  std::vector<Anchor> anchors;
  std::shared_ptr<const Annotation> linked;  // the dimension that it stands on

  Vector position{};
  Transform transform = kIdentity;
  std::vector<std::uint32_t> views;
  std::uint32_t ownerIndex = 0xFFFFFFFF;
  std::uint32_t codeA = 3, codeB = 0;
  bool displayFlag = false;
  double size = -1;
  LineSet a, b;
};
