// An answer depends on the document alone: not on what was asked before, nor on what other threads ask.

#include <gtest/gtest.h>

#include <latch>
#include <random>
#include <thread>

#include "kit/ask/AskEverything.h"
#include "kit/real/RealModels.h"
#include "library/DocSession.h"

namespace {

void Reverse(Questions& questions, std::size_t) { std::ranges::reverse(questions); }

Arrange Shuffle(std::uint32_t seed) {
  return [random = std::minstd_rand(seed)](Questions& questions, std::size_t) mutable {
    std::ranges::shuffle(questions, random);
  };
}

Arrange Only(std::size_t slot) {
  return [=](Questions& questions, std::size_t level) {
    if (level == 0) questions = {questions[slot % questions.size()]};
  };
}

Answers Ask(IModelDoc& model, int number, const Arrange& arrange = {}) {
  return AskEverything(model, number, 4, arrange);
}

Answers AskAnew(const RealDocument& document, int number, const Arrange& arrange) {
  CDocSession session;
  IModelDoc* model = nullptr;
  session.OpenDocument2(document.path, &model);
  return Ask(*model, number, arrange);
}

// The first of the answers that is not among the expected ones.
std::string Difference(const Answers& expected, const Answers& answers) {
  for (const auto& [question, answer] : answers) {
    const auto other = expected.find(question);
    if (other == expected.end()) return question + " is new";
    if (other->second != answer) return question + ": " + answer + "in place of " + other->second;
  }
  return {};
}

}  // namespace

// Each document is asked a few of its operations alone. Other ones, and another order: --gtest_random_seed=N.
TEST(RealDocuments, AnswerTheSameInAnyOrder) {
  const RealHost host;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    CDocSession session;
    IModelDoc* model = nullptr;
    session.OpenDocument2(document.path, &model);
    if (!model) return;
    std::minstd_rand random(static_cast<std::uint32_t>(document.size + 7919 * GTEST_FLAG_GET(random_seed)));
    const int number = random() % 2;
    const Answers first = Ask(*model, number);
    EXPECT_EQ(Difference(first, Ask(*model, number)), "") << "again";
    EXPECT_EQ(Difference(first, AskAnew(document, number, Reverse)), "") << "backwards";
    EXPECT_EQ(Difference(first, AskAnew(document, number, Shuffle(random()))), "") << "shuffled";
    for (int i = 0; i < 4; ++i) {
      EXPECT_EQ(Difference(first, AskAnew(document, number, Only(random()))), "") << "alone";
    }
  });
}

// All threads begin at once, with documents that nobody has asked yet. The thread sanitizer sees the rest.
TEST(RealDocuments, AnswerTheSameToEightThreads) {
  constexpr int kThreads = 8;
  const RealHost host;
  std::vector<RealDocument> documents;
  for (std::size_t i = 0, assemblies = 0; i < RealDocuments().size(); ++i) {
    const RealDocument& it = RealDocuments()[i];
    const bool isTaken = it.type == DocumentType::Assembly ? ++assemblies % 6 == 0 : i % 40 == 0;
    if (isTaken && it.version <= kNewestVersion && it.size < 1'000'000) documents.push_back(it);
  }
  if (documents.empty()) GTEST_SKIP() << "There are no real documents";
  const auto open = [](const RealDocument& document) -> IModelDoc& {
    IModelDoc* model = nullptr;
    OpenDocument2(document.path.c_str(), &model);
    return *model;
  };

  // Half of the threads share a session; of the others two open the same file, and two its neighbours.
  for (std::size_t i = 0; i < documents.size(); ++i) {
    IModelDoc& shared = open(documents[i]);
    const auto documentOf = [&](int thread) -> auto& {
      return documents[(i + std::max(thread - 5, 0)) % documents.size()];
    };
    Answers answers[kThreads];
    std::latch start(kThreads);
    std::vector<std::jthread> threads;
    for (int t = 0; t < kThreads; ++t) {
      threads.emplace_back([&, t] {
        start.arrive_and_wait();
        answers[t] = Ask(t < 4 ? shared : open(documentOf(t)), 0, Shuffle(t + 1));
      });
    }
    threads.clear();
    const Answers alone = AskAnew(documents[i], 0, {});
    for (int t = 0; t < kThreads; ++t) {
      if (&documentOf(t) != &documents[i]) continue;
      EXPECT_EQ(Difference(alone, answers[t]), "") << "document " << i;
    }
  }
}
