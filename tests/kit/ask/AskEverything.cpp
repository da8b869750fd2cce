#include "kit/ask/AskEverything.h"

#include <algorithm>
#include <cstddef>
#include <random>
#include <span>
#include <type_traits>
#include <typeinfo>

#include "kit/ask/Slots.h"

namespace {

class Inquiry;

// A place for whatever an operation may hand out, or a number that it may want.
struct Argument {
  template <class T>
  T As(int number) {
    if constexpr (std::is_same_v<T, const WideChar*>) {
      return u"";
    } else if constexpr (std::is_pointer_v<T>) {
      return reinterpret_cast<T>(place);
    } else {
      return static_cast<T>(number);
    }
  }
  bool IsUntouched() const { return *reinterpret_cast<void* const*>(place) == nullptr; }
  alignas(16) std::byte place[256] = {};
};

using Taker = void (Inquiry::*)(Argument&, std::size_t& count);

struct Slot {
  const std::type_info* owner;
  int number;
  bool operator==(const Slot& other) const { return number == other.number && *owner == *other.owner; }
};

template <class Owner, class Operation>
Slot Where(Operation Owner::*operation) {
  return {&typeid(Owner), SlotOf(operation)};
}

// Numbers that are given as they are asked for, and a matrix that is not the host's.
const Slot kNotTaken[] = {Where(&IBody::GetTag), Where(&IAssemblyDoc::GetAssemblyBodyTag),
                          Where(&IComponent::GetComponentId), Where(&IComponent::GetLoadedDocumentNumber),
                          Where(&IDrwTessEntity::GetPointerB)};
// Lists that come without their length.
const std::pair<Slot, std::size_t> kLengths[] = {{Where(&IGtol::GetFrameTexts), 6},
                                                 {Where(&IGtol::GetFrameTexts2), 5},
                                                 {Where(&IGtol::GetTextPair), 2},
                                                 {Where(&IGtol2::GetTextPair), 2},
                                                 {Where(&IGtol2::GetTextPair2), 2}};

}  // namespace

// One operation of an interface. Those that extend another one begin with it, so an object has one address.
struct Question {
  Slot slot;
  const void* operation;
  READER_RES (*call)(void* object, const void* operation, Argument* arguments, int number);
  std::span<const Taker> takers;  // one for each parameter
  bool handsOut;
};

namespace {

class Inquiry {
 public:
  Inquiry(int number, int depth, Arrange arrange)
      : number_(number), depth_(depth), arrange_(std::move(arrange)) {}

  template <class Interface>
  void Ask(Interface& object) {
    Questions questions;
    Add<Interface>(questions);
    AddOfKind(object, questions);
    AskAll(&object, std::move(questions));
  }

  Transcript transcript;

 private:
  void AskAll(void* object, Questions questions) {
    if (std::ssize(within_) > depth_ || std::ranges::count(within_, object) > 0) return;
    within_.push_back(object);
    // What hands out nothing changes the answers on purpose: it is said at the outset or not at all.
    for (const Question* question : questions) {
      if (!question->handsOut && within_.size() == 1) AskOne(*question);
    }
    std::erase_if(questions, [](const Question* question) { return !question->handsOut; });
    if (arrange_) arrange_(questions, within_.size() - 1);
    for (const Question* question : questions) AskOne(*question);
    within_.pop_back();
  }

  void AskOne(const Question& question) {
    std::vector<Argument> arguments(question.takers.size());
    transcript.Enter(question.slot.owner->name(), question.slot.number);
    const auto call = [&](int number) {
      return question.call(within_.back(), question.operation, arguments.data(), number);
    };
    int number = number_ < -1 ? random_() % 1000 : number_;
    READER_RES result = call(number);
    const auto isRefused = [&] {  // some codes come with a value
      return (result == READER_RES_BAD_INDEX || result == READER_RES_FAILED) &&
             std::ranges::all_of(arguments, &Argument::IsUntouched);
    };
    while (number_ < -1 && number > 0 && isRefused()) result = call(number = random_() % number);
    transcript.Note(result);
    std::size_t count = 0;
    for (const auto& [slot, length] : kLengths) {
      if (slot == question.slot) count = length;
    }
    if (std::ranges::count(kNotTaken, question.slot) == 0) {
      for (std::size_t i = 0; i < arguments.size(); ++i) (this->*question.takers[i])(arguments[i], count);
    }
    transcript.Leave();
  }

  template <class Owner, class... Parameters>
  static READER_RES Call(void* object, const void* operation, Argument* arguments, int number) {
    const auto member = *static_cast<READER_RES (Owner::*const*)(Parameters...)>(operation);
    return [&]<std::size_t... Index>(std::index_sequence<Index...>) {
      return (static_cast<Owner*>(object)->*member)(arguments[Index].template As<Parameters>(number)...);
    }
    (std::index_sequence_for<Parameters...>());
  }

  template <class Owner, class... Parameters>
  static Question Describe(READER_RES (Owner::*const& operation)(Parameters...)) {
    static constexpr Taker kTakers[] = {&Inquiry::TakeArgument<Parameters>...};
    return {Where(operation), &operation, Call<Owner, Parameters...>, kTakers,
            (std::is_pointer_v<Parameters> || ...)};
  }

  template <class Interface>
  static void Add(Questions& questions) {
    static const std::vector<Question> all =
        std::apply([](const auto&... operations) { return std::vector<Question>{Describe(operations)...}; },
                   kOperations<Interface>);
    for (const Question& question : all) questions.push_back(&question);
  }

  // Documents, components and the entities of drawings tell which further operations they have.
  template <class... Kinds, class Base>
  void AddOneOf(Base& object, READER_RES (Base::*getKind)(std::uint32_t*), Questions& questions) {
    std::uint32_t kind = 0, next = 0;
    if ((object.*getKind)(&kind) != READER_RES_OK) return;
    ((kind == next++ ? Add<Kinds>(questions) : void()), ...);
  }
  template <class Interface>
  void AddOfKind(Interface& it, Questions& questions) {
    if constexpr (std::is_same_v<Interface, IModelDoc>) {
      AddOneOf<IPartDoc, IAssemblyDoc, IDrawingDoc>(it, &IModelDoc::GetDocumentType, questions);
    } else if constexpr (std::is_same_v<Interface, IComponent>) {
      AddOneOf<IPartComponent>(it, &IComponent::GetComponentKind, questions);
    } else if constexpr (std::is_same_v<Interface, IDrwEntity>) {
      AddOneOf<IDrwPoint, IDrwLine, IDrwArc, IDrwEllipse, IDrwParabola, IDrwConic, IDrwText, IDrwTessEntity,
               IDrwPolyLine, IDrwArrow, IDrwCrossHatch, IDrwSolidHatch>(it, &IDrwEntity::GetEntityType,
                                                                        questions);
    } else if constexpr (std::is_same_v<Interface, ICustomProp>) {
      Add<IDocumentProp>(questions);
    }
  }

  template <class T>
  void TakeArgument(Argument& argument, std::size_t& count) {
    if constexpr (std::is_same_v<T, void**>) {
      AskSpecific<IDatumTag, IDatumTargetSym, IGtol, INote, ISFSymbol, IWeldSymbol, IDisplayDimension,
                  IGtol2>(*static_cast<IAnnotation*>(within_.back()), *argument.As<T>(number_));
    } else if constexpr (std::is_pointer_v<T> && !std::is_same_v<T, const WideChar*>) {
      Take(*argument.As<T>(number_), count);
    }
  }

  template <class... Kinds>
  void AskSpecific(IAnnotation& annotation, void* object) {
    std::uint32_t kind = 0, next = 0;
    if (!object || annotation.GetType(&kind) != READER_RES_OK) return;
    ((kind == next++ ? Ask(*static_cast<Kinds*>(object)) : void()), ...);
  }

  // Notes a value, frees its blocks and asks its objects. The length of an array is the last number before
  // it.
  template <class T>
  void Take(T& value, std::size_t& count) {
    using Item = std::remove_pointer_t<T>;
    if constexpr (std::is_arithmetic_v<T>) {
      transcript.Note(value);
      if constexpr (std::is_integral_v<T> && sizeof(T) > 1) count = std::max<T>(value, 0);
    } else if constexpr (std::is_array_v<T>) {
      for (auto& item : value) transcript.Note(item);
    } else if constexpr (!std::is_pointer_v<T>) {
      std::size_t ofRecord = 0;
      std::apply([&](auto&... fields) { (Take(fields, ofRecord), ...); }, FieldsOf(value));
    } else if (!value) {
      transcript.Note(u"(null)");
    } else if constexpr (std::is_same_v<T, IFace**>) {  // stays the library's
    } else if constexpr (!std::is_null_pointer_v<std::remove_const_t<decltype(kOperations<Item>)>>) {
      transcript.Note(u"(object)");
      Ask(*value);
    } else {
      TakeBlock(value, count);
      DeleteMemory(value);
    }
  }

  template <class Item>
  void TakeBlock(Item* block, std::size_t count) {
    if constexpr (std::is_same_v<Item, WideChar>) {
      transcript.Note(block);
    } else if constexpr (std::is_same_v<Item, char>) {
      transcript.NoteBlock(block, std::string_view(block).size());
    } else if constexpr (std::is_floating_point_v<Item>) {  // few of them are counted
      transcript.NoteBlock(block, SizeOfBlock(block).value_or(sizeof(Item)));
    } else if constexpr (std::is_integral_v<Item>) {
      transcript.NoteBlock(block, count * sizeof(Item));
    } else {
      for (std::size_t i = 0, unknown = 0; i < count; ++i) Take(block[i], unknown);
    }
  }

  const int number_;
  std::minstd_rand random_{static_cast<std::uint32_t>(number_)};
  const int depth_;
  const Arrange arrange_;
  std::vector<void*> within_;  // the objects that have led to the one which is being asked, and itself
};

}  // namespace

template <class Interface>
Answers AskEverything(Interface& object, int number, int depth, const Arrange& arrange) {
  Inquiry inquiry(number, depth, arrange);
  inquiry.Ask(object);
  return std::move(inquiry.transcript.answers);
}

template Answers AskEverything(IConfigMgr&, int, int, const Arrange&);
template Answers AskEverything(IModelDoc&, int, int, const Arrange&);
template Answers AskEverything(IPartDoc&, int, int, const Arrange&);
template Answers AskEverything(IAssemblyDoc&, int, int, const Arrange&);
template Answers AskEverything(IDrawingDoc&, int, int, const Arrange&);
template Answers AskEverything(IComponent&, int, int, const Arrange&);
template Answers AskEverything(ISketch&, int, int, const Arrange&);
template Answers AskEverything(IDrwEntity&, int, int, const Arrange&);
template Answers AskEverything(IAnnotation&, int, int, const Arrange&);
template Answers AskEverything(IDisplayDimension&, int, int, const Arrange&);
template Answers AskEverything(IWeldSymbol&, int, int, const Arrange&);
template Answers AskEverything(IHoleWizard&, int, int, const Arrange&);
template Answers AskEverything(ISimpleHole&, int, int, const Arrange&);
template Answers AskEverything(IAdvancedHole&, int, int, const Arrange&);
template Answers AskEverything(ILinearPattern&, int, int, const Arrange&);
template Answers AskEverything(ICircularPattern&, int, int, const Arrange&);
template Answers AskEverything(ISketchPattern&, int, int, const Arrange&);
template Answers AskEverything(ICurveDrivenPattern&, int, int, const Arrange&);
template Answers AskEverything(IMirror&, int, int, const Arrange&);
