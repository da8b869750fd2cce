/*
 * Answers queries about one display dimension from a block that has already been read: its texts,
 * points, codes and flags, the dimension inside it and its callout variables. MakeObject builds
 * the outer object, whose constructor builds the inner dimension and the variables from the same
 * block and with the same lock, so later calls only look things up. The tolerance getters are
 * written once as a template, because a dimension's tolerance and a callout variable offer them
 * through different interfaces. Getters write through the caller's pointer and report by
 * READER_RES, and some answer only from a certain version on or for one kind.
 */
#include <bit>

#include "objects/annotations/Kinds.h"

namespace {

// Two interfaces have these operations, in different slots.
template <class Interface>
class ToleranceObject : public BlockObject<Interface, ToleranceBlock> {
  using Base = BlockObject<Interface, ToleranceBlock>;

 public:
  using Base::Base;

  READER_RES GetSecondValueA(double* value) override { return Give(value, block_.second.a); }
  READER_RES GetSecondValueB(double* value) override { return Give(value, block_.second.b); }
  // The block keeps one flag for each half, so FlagA and FlagB read the same field, here and for
  // the first half below. Only the two values a and b are stored apart.
  READER_RES GetSecondFlagA(std::uint8_t* flag) override { return Give(flag, block_.second.flag); }
  READER_RES GetSecondFlagB(std::uint8_t* flag) override { return Give(flag, block_.second.flag); }
  READER_RES GetSecondText(WideChar** text) override { return GiveIfAny(text, block_.second.text); }
  READER_RES GetFirstValueA(double* value) override { return Give(value, block_.first.a); }
  READER_RES GetFirstValueB(double* value) override { return Give(value, block_.first.b); }
  READER_RES GetFirstFlagA(std::uint8_t* flag) override { return Give(flag, block_.first.flag); }
  READER_RES GetFirstFlagB(std::uint8_t* flag) override { return Give(flag, block_.first.flag); }
  READER_RES GetFirstText(WideChar** text) override { return GiveIfAny(text, block_.first.text); }
  READER_RES GetMaxVariation(double* upper) override { return Give(upper, block_.max); }
  READER_RES GetMinVariation(double* lower) override { return Give(lower, block_.min); }
  READER_RES GetCode(std::uint32_t* code) override { return Give(code, block_.code); }
  READER_RES GetFlag(std::uint8_t* flag) override { return Give(flag, block_.flag); }
  READER_RES GetKind(std::uint32_t* kind) override { return Give(kind, block_.kind); }

 protected:
  using Base::block_, Base::Give, Base::GiveIfAny;
};

using CSWDimensionTolerance = ToleranceObject<IDimensionTolerance>;

// The tolerance getters come from the base class, and this class adds the kind, the name and the
// value, which lie outside the tolerance block.
class CCalloutVariable final : public ToleranceObject<ICalloutVariable> {
 public:
  // The base receives only variable.tolerance, so block_ cannot reach the rest of the variable.
  // That is why the whole variable is kept as well.
  CCalloutVariable(std::recursive_mutex& lock, const CalloutVariable& variable)
      : ToleranceObject(lock, variable.tolerance), variable_(variable) {}

  READER_RES GetValueKind(std::uint32_t* kind) override { return Give(kind, variable_.kind); }
  READER_RES GetName(WideChar** name) override { return Give(name, variable_.name); }
  // Length and angle share the single field variable_.value, so the kind decides which getter may
  // hand it out. With kind Angle and value 1.5, GetAngleValue passes its condition and
  // GetLengthValue does not.
  READER_RES GetLengthValue(double* length) override {
    return GiveIf(variable_.kind == CalloutVariable::Length, length, variable_.value);
  }
  READER_RES GetAngleValue(double* angle) override {
    return GiveIf(variable_.kind == CalloutVariable::Angle, angle, variable_.value);
  }
  // A string variable has its content in a field of its own, so value is not consulted here.
  READER_RES GetStringValue(WideChar** text) override {
    return GiveIf(variable_.kind == CalloutVariable::String, text, variable_.text);
  }

 private:
  // Held by reference, not copied: the CalloutVariable must outlive this object and stay at the
  // same address.
  const CalloutVariable& variable_;
};

// Lays out a row of vectors as plain doubles, three for each vector, so that vector i starts at
// index 3 * i. Two vectors give six doubles, and the second begins at index 3.
template <std::size_t kCount>
std::array<double, 3 * kCount> Flat(const std::array<Vector, kCount>& vectors) {
  // bit_cast compiles only if both types have the same size and are trivially copyable, so a
  // Vector that gains a field or padding stops the build here instead of shifting the numbers.
  return std::bit_cast<std::array<double, 3 * kCount>>(vectors);
}

class CSWDimension final : public BlockObject<IDimension, DimensionBlock> {
 public:
  // The tolerance object exists only if the block has a tolerance. It is built here once, so
  // GetTolerance has nothing to create and repeated calls refer to the same object.
  CSWDimension(std::recursive_mutex& lock, const DimensionBlock& block) : BlockObject(lock, block) {
    if (block.tolerance) tolerance_.emplace(lock, *block.tolerance);
  }

  READER_RES GetValue(double* value) override { return Give(value, block_.value); }
  READER_RES GetPointTriple(double** points) override { return Give(points, Flat(block_.points)); }
  READER_RES GetVector1(double** direction) override { return Give(direction, block_.direction); }
  READER_RES GetVectorPair(double** vectors) override { return Give(vectors, Flat(block_.vectors)); }
  READER_RES GetName(WideChar** name) override { return Give(name, block_.name); }
  READER_RES GetTolerance(IDimensionTolerance** tolerance) override {
    // Points at the object inside the optional, so the address is good only as long as this
    // dimension lives. Without a tolerance a null pointer is passed on to Give.
    return Give(tolerance, tolerance_ ? &*tolerance_ : nullptr);
  }
  READER_RES GetTripleA(std::uint32_t* style, std::uint32_t* weight, std::uint32_t* customWeight) override {
    return GiveLine(block_.a, style, weight, customWeight);
  }
  READER_RES GetTripleB(std::uint32_t* style, std::uint32_t* weight, std::uint32_t* customWeight) override {
    return GiveLine(block_.b, style, weight, customWeight);
  }
  // The same for all dimensions.
  READER_RES GetValue0(double* value) override { return Give(value, -1); }
  READER_RES GetCode(std::uint32_t* code) override { return Give(code, 1); }
  READER_RES GetFlag(std::uint8_t* flag) override { return Give(flag, 1); }

 private:
  // Shared by both triples, which differ only in the line they read. The custom weight is passed
  // on bit for bit, without numeric conversion, so the caller has to read the word back as the
  // field's own type.
  READER_RES GiveLine(const DimensionLine& line, std::uint32_t* style, std::uint32_t* weight,
                      std::uint32_t* customWeight) const {
    // All three pointers are checked before the first write, so a failing call leaves none of the
    // outputs half filled.
    if (!style || !weight || !customWeight) return READER_RES_FAILED;
    *style = static_cast<std::uint32_t>(line.style);
    *weight = static_cast<std::uint32_t>(line.weight);
    *customWeight = std::bit_cast<std::uint32_t>(line.customWeight);
    return READER_RES_OK;
  }

  std::optional<CSWDimensionTolerance> tolerance_;
};

// Owns the inner dimension and the callout variables as members, so the pointers given out for
// them lead into this object.
class CSWDisplayDimension final : public BlockObject<IDisplayDimension, DisplayDimBlock> {
 public:
  // Takes the lock and the version from the owner. The children get the same recursive lock, so
  // one thread may go from this object into a child while it already holds the lock.
  CSWDisplayDimension(const AnnotationOwner& owner, const DisplayDimBlock& block)
      : BlockObject(owner.lock, block),
        version_(owner.version),
        dimension_(owner.lock, block.dimension),
        variables_(ObjectsFor<CCalloutVariable>(owner.lock, block.calloutVariables)) {}

  READER_RES GetDimensionKind(std::uint32_t* kind) override { return Give(kind, block_.kind); }
  READER_RES GetDimension(IDimension** dimension) override { return Give(dimension, &dimension_); }
  READER_RES GetPoint(double** position) override { return Give(position, block_.position); }
  // Both transforms need version 2800. Below that the caller gets READER_RES_NOT_IN_VERSION, which
  // tells an old version apart from a failed call.
  READER_RES GetTransformA(double** transform) override { return Since(2800, transform, block_.transformA); }
  READER_RES GetTransformB(double** transform) override { return Since(2800, transform, block_.transformB); }
  READER_RES GetValue(double* size) override { return Since(3100, size, block_.size); }
  READER_RES GetText(WideChar** text) override { return Give(text, block_.text); }
  // At looks up the part by index and runs the lambda on it, so the lambda itself needs no range
  // check.
  READER_RES GetTextPart(std::int32_t index, WideChar** text) override {
    return At(block_.textParts, index, [&](const OptionalText& it) { return Give(text, it); });
  }
  // Counts the objects built in the constructor, the same list that GetCalloutVariable indexes.
  READER_RES GetCalloutVariableCount(std::uint32_t* count) override { return Give(count, variables_.size()); }
  READER_RES GetCalloutVariable(std::int32_t index, ICalloutVariable** variable) override {
    return Item(variables_, index, variable);
  }

  READER_RES GetWordPair(std::uint32_t* first, std::uint32_t* second) override {
    return HandOut(first, second, block_.wordPair);
  }
  READER_RES GetWord1(std::uint32_t* word) override { return Give(word, block_.codeA); }
  READER_RES GetWord2(std::uint32_t* word) override { return Give(word, block_.codeB); }
  READER_RES GetWord3(std::uint32_t* word) override { return Give(word, block_.codeC); }
  READER_RES GetWord4(std::uint32_t* word) override { return Give(word, block_.codeD); }
  READER_RES GetWord5(std::uint32_t* style) override { return Give(style, block_.style); }
  READER_RES GetWord6(std::uint32_t* unit) override { return Give(unit, block_.unit); }
  READER_RES GetWord7(std::uint32_t* word) override { return Give(word, block_.wordE); }
  READER_RES GetWord8(std::uint32_t* word) override { return Give(word, block_.wordF); }
  // Only the first entry of select depends on the version; GetWord10 hands out the second for any
  // version.
  READER_RES GetWord9(std::uint32_t* word) override { return Since(2500, word, block_.select[0]); }
  READER_RES GetWord10(std::uint32_t* word) override { return Give(word, block_.select[1]); }
  READER_RES GetWord11(std::uint32_t* word) override { return Give(word, block_.wordG); }
  READER_RES GetShortValue(std::int32_t* value) override { return Give(value, block_.shortH); }

  READER_RES GetFlag1(std::uint8_t* flag) override { return Give(flag, block_.flagBit5); }
  READER_RES GetFlag2(std::uint8_t* flag) override { return Since(2500, flag, block_.sizeUnset); }
  READER_RES GetFlag3(std::uint8_t* flag) override { return Give(flag, block_.styleUnset); }
  READER_RES GetFlag4(std::uint8_t* flag) override { return Give(flag, block_.unitFromDocument); }
  READER_RES GetFlag5(std::uint8_t* flag) override { return Give(flag, block_.flagBit4); }
  READER_RES GetFlag6(std::uint8_t* flag) override { return Give(flag, block_.flag4Bit2); }
  READER_RES GetFlag7(std::uint8_t* flag) override { return Give(flag, block_.flagBit2); }
  READER_RES GetFlag8(std::uint8_t* flag) override { return Give(flag, block_.flagBit7); }
  READER_RES GetFlag9(std::uint8_t* flag) override { return Give(flag, block_.notFlag2Bit6); }
  READER_RES GetFlag10(std::uint8_t* flag) override { return Give(flag, block_.isOfScheme); }
  READER_RES GetFlag11(std::uint8_t* flag) override { return Give(flag, block_.flagH); }
  READER_RES GetFlag12(std::uint8_t* flag) override { return Give(flag, block_.flagI); }
  READER_RES GetFlag13(std::uint8_t* flag) override { return Give(flag, block_.flagJ); }

  // For an arc length the answer is the constant 0, and other kinds fail the condition.
  READER_RES GetKind4Value(std::uint32_t* value) override {
    return GiveIf(block_.kind == DisplayDimKind::ArcLength, value, 0);  // no record holds it
  }
  READER_RES GetKind5Flag1(std::uint8_t* flag) override { return IfRadial(flag, block_.radialFlagA); }
  READER_RES GetKind5Flag2(std::uint8_t* flag) override { return IfRadial(flag, block_.radialFlagB); }
  READER_RES GetKind5Flag3(std::uint8_t* flag) override { return IfRadial(flag, block_.radialFlagC); }
  READER_RES GetKind5Word(std::uint32_t* word) override { return IfRadial(word, block_.radialStyle); }

 private:
  // The version is tested before Give sees the pointer, so with an older version nothing is
  // written, whatever the pointer is. At version 2600, GetWord9 (2500) answers, while
  // GetTransformA (2800) and GetValue (3100) return READER_RES_NOT_IN_VERSION.
  template <class Out, class Value>
  READER_RES Since(std::int32_t version, Out* out, const Value& value) const {
    return version_ >= version ? Give(out, value) : READER_RES_NOT_IN_VERSION;
  }
  // Puts the four radial getters behind one test of the kind, so they cannot come to differ in
  // when they answer.
  template <class Out, class Value>
  READER_RES IfRadial(Out* out, const Value& value) const {
    return GiveIf(block_.kind == DisplayDimKind::Radial, out, value);
  }

  // Copied from the owner at construction, so the version checks do not need the owner afterwards.
  std::int32_t version_;
  CSWDimension dimension_;
  // A deque does not move its elements when it grows at the end, so each variable keeps the
  // address that callers are given.
  std::deque<CCalloutVariable> variables_;
};

}  // namespace

// Passes on only the annotation's owner and the block. Unlike the objects derived from KindObject,
// this one keeps no reference to the annotation.
std::shared_ptr<IDisplayDimension> MakeObject(CSWAnnotation& annotation, const DisplayDimBlock& block) {
  return std::make_shared<CSWDisplayDimension>(annotation.Owner(), block);
}
