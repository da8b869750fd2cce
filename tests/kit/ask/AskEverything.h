#pragma once

#include <functional>

#include "api/swreader.h"
#include "kit/ask/Interfaces.h"
#include "kit/ask/Transcript.h"

struct Question;
using Questions = std::vector<const Question*>;
// Changes the order of the questions to one object, or leaves some out. The first object has the level 0.
using Arrange = std::function<void(Questions&, std::size_t level)>;

// Calls every operation of an object as a host may do it, with the given number wherever one is wanted, frees
// what it gets and goes on with the objects, so many levels down. A number below -1 is the seed by which each
// operation picks any of its items. It is slow to compile, so the source lists the interfaces that a test may
// begin with.
template <class Interface>
Answers AskEverything(Interface& object, int number, int depth = 4, const Arrange& arrange = {});
