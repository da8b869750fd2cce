#pragma once

#include <gtest/gtest.h>

#include <atomic>

#include "kit/real/RealDocuments.h"

// Counts cases in the real documents, from any thread. When it goes there must have been some, or the test
// has checked nothing; and where what it tests need not always hold, it must have held for that share of
// them.
class Tally {
 public:
  explicit Tally(const char* what, double share = 1) : what_(what), share_(share) {}
  ~Tally() {
    constexpr int kTooFewToTell = 20;
    if (all_ <= kTooFewToTell && !AreAllDocumentsThere()) return;
    EXPECT_GT(all_, 0) << "no " << what_;
    EXPECT_GE(held_, share_ * all_) << what_ << ": " << held_ << " of " << all_;
  }

  // Gives its argument back.
  bool Count(bool holds = true) {
    ++all_;
    held_ += holds;
    return holds;
  }

  int All() const { return all_; }

 private:
  const char* what_;
  double share_;
  std::atomic<int> all_ = 0, held_ = 0;
};
