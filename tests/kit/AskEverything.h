#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <typeinfo>

#include "api/swreader.h"
#include "kit/Interfaces.h"
#include "kit/Transcript.h"

using Questions = std::vector<std::function<void()>>;
// Changes the order of the questions to one object, or leaves some out. The first object has the level 0.
using Arrange = std::function<void(Questions&, std::size_t level)>;

// The host behind AskEverything.
class Inquiry {
 public:
  Inquiry(int number, int depth, Arrange arrange)
      : number_(number), depth_(depth), arrange_(std::move(arrange)) {}

  template <class Interface>
  void Ask(Interface& object) {
    if (std::ssize(within_) > depth_ || std::ranges::count(within_, &object) > 0) return;
    Questions questions;
    within_.push_back(&object);
    Add(object, questions);
    AddOfKind(object, questions);
    if (arrange_) arrange_(questions, within_.size() - 1);
    for (const auto& question : questions) question();
    within_.pop_back();
  }

  Transcript transcript;

 private:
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
    alignas(16) std::byte place[256] = {};
  };

  template <class Operation, class... Others>
  static bool IsOneOf(Operation operation, Others... others) {
    const auto is = [&]<class Other>(Other other) {
      if constexpr (std::is_same_v<Operation, Other>) return operation == other;
      return false;
    };
    return (is(others) || ...);
  }

  template <class Interface>
  void Add(Interface& object, Questions& questions) {
    int slot = 0;
    const auto add = [&]<class Owner, class... Parameters>(READER_RES (Owner::*operation)(Parameters...)) {
      const auto ask = [this, &object, operation, slot = slot++] {
        transcript.Enter(typeid(Interface).name(), slot);
        Call<Owner>(object, operation, std::index_sequence_for<Parameters...>());
        transcript.Leave();
      };
      // What hands out nothing changes the answers on purpose: it is said at the outset or not at all.
      if constexpr ((std::is_pointer_v<Parameters> || ...)) {
        questions.push_back(ask);
      } else if (within_.size() == 1) {
        ask();
      }
    };
    std::apply([&](auto... operations) { (add(operations), ...); }, kOperations<Interface>);
  }

  // Documents, components and the entities of drawings tell which further operations they have.
  template <class... Kinds, class Base>
  void AddOneOf(Base& object, READER_RES (Base::*getKind)(std::uint32_t*), Questions& questions) {
    std::uint32_t kind = 0, next = 0;
    if ((object.*getKind)(&kind) != READER_RES_OK) return;
    ((kind == next++ ? Add(static_cast<Kinds&>(object), questions) : void()), ...);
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
      Add<IDocumentProp>(it, questions);
    }
  }

  template <class Owner, class... Parameters, std::size_t... Index>
  void Call(Owner& object, READER_RES (Owner::*operation)(Parameters...), std::index_sequence<Index...>) {
    Argument arguments[sizeof...(Parameters)];
    transcript.Note((object.*operation)(arguments[Index].template As<Parameters>(number_)...));
    // These numbers are given as they are asked for, and the matrix is not the host's.
    if (IsOneOf(operation, &IBody::GetTag, &IAssemblyDoc::GetAssemblyBodyTag, &IComponent::GetComponentId,
                &IComponent::GetLoadedDocumentNumber, &IDrwTessEntity::GetPointerB)) {
      return;
    }
    std::size_t count = 0;
    if (IsOneOf(operation, &IGtol::GetFrameTexts)) count = 6;
    if (IsOneOf(operation, &IGtol::GetFrameTexts2)) count = 5;
    if (IsOneOf(operation, &IGtol::GetTextPair, &IGtol2::GetTextPair, &IGtol2::GetTextPair2)) count = 2;
    (TakeArgument(object, arguments[Index].template As<Parameters>(number_), count), ...);
  }

  template <class Owner, class T>
  void TakeArgument(Owner& owner, T argument, std::size_t& count) {
    if constexpr (std::is_same_v<T, void**>) {
      AskSpecific<IDatumTag, IDatumTargetSym, IGtol, INote, ISFSymbol, IWeldSymbol, IDisplayDimension,
                  IGtol2>(owner, *argument);
    } else if constexpr (std::is_pointer_v<T> && !std::is_same_v<T, const WideChar*>) {
      Take(*argument, count);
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
  const int depth_;
  const Arrange arrange_;
  std::vector<const void*> within_;  // the objects that have led to the one which is being asked, and itself
};

// Calls every operation of an object as a host may do it, with the given number wherever one is wanted, frees
// what it gets and goes on with the objects, so many levels down.
template <class Interface>
Answers AskEverything(Interface& object, int number, int depth = 4, Arrange arrange = {}) {
  Inquiry inquiry(number, depth, std::move(arrange));
  inquiry.Ask(object);
  return std::move(inquiry.transcript.answers);
}
