/*
 * Asks the system for the processor time of the calling thread.
 */
#include "kit/Stopwatch.h"

#ifdef _WIN32
#include "platform/windows/Native.h"

double Stopwatch::Now() {
  FILETIME created, ended, kernel, user;
  GetThreadTimes(GetCurrentThread(), &created, &ended, &kernel, &user);
  // In units of 100 ns, the high half counting 2^32 each.
  return (user.dwHighDateTime * 0x1p32 + user.dwLowDateTime) * 1e-7;
}
#else
#include <ctime>

double Stopwatch::Now() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec + time.tv_nsec * 1e-9;
}
#endif
