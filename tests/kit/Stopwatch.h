#pragma once

// Counts the seconds that this thread has computed since it was made, which a busy machine does not stretch.
class Stopwatch {
 public:
  double Seconds() const { return Now() - start_; }

 private:
  static double Now();

  double start_ = Now();
};
