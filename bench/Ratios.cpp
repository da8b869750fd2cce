// The two figures that the library is held to, over all real parts and drawings, against the time of reading
// and inflating their streams: swinfo --json takes at most twice of it, opening with the configurations a
// tenth.

#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <algorithm>
#include <limits>

#include "api/Documents.h"
#include "api/swreader.h"
#include "kit/real/RealDocuments.h"
#include "platform/Path.h"

namespace {

using Documents = std::vector<RealDocument>;

void Inflate(const Documents& documents) {
  for (const RealDocument& document : documents) {
    StreamDirectory streams;
    streams.Open(document.path, true);
    for (const Stream& stream : streams) benchmark::DoNotOptimize(stream.Data());
  }
}

void Open(const Documents& documents) {
  for (const RealDocument& document : documents) {
    Initialize();
    IConfigMgr* manager = nullptr;
    IModelDoc* drawing = nullptr;
    document.type == DocumentType::Drawing ? OpenDocument2(document.path.c_str(), &drawing)
                                           : OpenDocument(document.path.c_str(), &manager);
    WideChar* name = nullptr;
    for (std::uint32_t i = 0; manager && manager->GetConfigurationName(i, &name) == READER_RES_OK; ++i) {
      DeleteMemory(name);
    }
    Terminate();
  }
}

void RunSwinfo(const Documents& documents) {
  std::vector<std::string> words = {"sh", "-c", SWREADER_SWINFO " --json \"$@\" >/dev/null 2>&1", "sh"};
  for (const RealDocument& document : documents) words.push_back(ToNativePath(document.path));
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t child = 0;
  if (posix_spawnp(&child, "sh", nullptr, nullptr, arguments.data(), environ) == 0)
    waitpid(child, nullptr, 0);
}

// Of this process and its children, in the system too.
double ProcessorSeconds() {
  double seconds = 0;
  for (const auto who : {RUSAGE_SELF, RUSAGE_CHILDREN}) {
    rusage usage;
    getrusage(who, &usage);
    for (const timeval time : {usage.ru_utime, usage.ru_stime}) seconds += time.tv_sec + time.tv_usec / 1e6;
  }
  return seconds;
}

// The three take turns, and of each the best round counts: what else the machine does hits them alike.
void Ratios(benchmark::State& state, bool ofAssemblies) {
  Documents documents = RealDocuments();
  std::erase_if(documents,
                [&](const auto& it) { return (it.type == DocumentType::Assembly) != ofAssemblies; });
  constexpr double kNever = std::numeric_limits<double>::infinity();
  double inflating = kNever, opening = kNever, swinfo = kNever;
  const auto measure = [&](void (*work)(const Documents&), double& best) {
    const double start = ProcessorSeconds();
    work(documents);
    best = std::min(best, ProcessorSeconds() - start);
  };
  for (auto _ : state) {
    measure(Inflate, inflating);
    measure(Open, opening);
    measure(RunSwinfo, swinfo);
  }
  state.counters["inflating"] = inflating;
  state.counters["opening/inflating"] = opening / inflating;
  state.counters["swinfo/inflating"] = swinfo / inflating;
}
BENCHMARK_CAPTURE(Ratios, PartsAndDrawings, false)->Iterations(5)->Unit(benchmark::kSecond);
// For comparison: swinfo reads the files of their components too.
BENCHMARK_CAPTURE(Ratios, Assemblies, true)->Iterations(5)->Unit(benchmark::kSecond);

}  // namespace
