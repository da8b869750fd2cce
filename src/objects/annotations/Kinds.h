/*
 * Gives the annotation kinds a common base and declares the factories that turn a block into its
 * interface object. A caller passes the annotation and a block, and the block's type selects the
 * MakeObject overload.
 */
#pragma once

#include "api/Dimensions.h"
#include "api/GeometricTolerances.h"
#include "objects/annotations/Annotation.h"

// The object for what one kind of annotation has.
template <class Interface, class Block>
class KindObject : public BlockObject<Interface, Block> {
 public:
  // Borrows the lock from the annotation's owner and keeps a reference to the annotation, which
  // must outlive this object.
  KindObject(CSWAnnotation& annotation, const Block& block)
      : BlockObject<Interface, Block>(annotation.Owner().lock, block), annotation_(annotation) {}

  READER_RES GetAnnotation(IAnnotation** annotation) override { return this->Give(annotation, &annotation_); }

 protected:
  CSWAnnotation& annotation_;
};

// Symbols.cpp
std::shared_ptr<IDatumTag> MakeObject(CSWAnnotation& annotation, const DatumTagBlock& block);
std::shared_ptr<IDatumTargetSym> MakeObject(CSWAnnotation& annotation, const DatumTargetBlock& block);
std::shared_ptr<INote> MakeObject(CSWAnnotation& annotation, const NoteBlock& block);
std::shared_ptr<ISFSymbol> MakeObject(CSWAnnotation& annotation, const SFSymbolBlock& block);
std::shared_ptr<IWeldSymbol> MakeObject(CSWAnnotation& annotation, const WeldSymbolBlock& block);
// Dimensions.cpp
std::shared_ptr<IDisplayDimension> MakeObject(CSWAnnotation& annotation, const DisplayDimBlock& block);
// GeometricTolerances.cpp
std::shared_ptr<IGtol> MakeObject(CSWAnnotation& annotation, const GtolBlock& block);
// Has its own name because overloads cannot differ in return type alone.
std::shared_ptr<IGtol2> MakeSecondForm(CSWAnnotation& annotation, const GtolBlock& block);
