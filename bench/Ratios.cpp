// The two figures that the library is held to, over all real parts and drawings, against the time of reading
// and inflating their streams: swinfo --json takes at most twice of it, opening with the configurations a
// tenth.

#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <zlib.h>

#include <algorithm>
#include <limits>

#include "api/Documents.h"
#include "api/swreader.h"
#include "kit/real/RealDocuments.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

using Documents = std::vector<RealDocument>;

// With zlib in any case: what the library inflates with must not move the mark.
void InflateInto(Buffer data, Bytes packed, int format) {
  z_stream stream{};
  inflateInit2(&stream, format);
  stream.next_in = const_cast<Bytef*>(packed.data());
  stream.avail_in = packed.size();
  stream.next_out = data.data();
  stream.avail_out = data.size();
  inflate(&stream, Z_FINISH);
  inflateEnd(&stream);
  benchmark::DoNotOptimize(crc32_z(0, data.data(), data.size()));
}

void Inflate(const Documents& documents) {
  for (const RealDocument& document : documents) {
    const std::optional<File> file = File::Open(document.path);
    for (const PackedEntry& entry : ReadPackedDirectory(*file)) {
      InflateInto(Buffer(entry.size), *ReadPacked(*file, entry), -MAX_WBITS);
    }
    const std::optional<CompoundFile> compound = CompoundFile::Open(*file);
    if (!compound) continue;
    for (const CompoundFile::Entry& entry : compound->Entries()) {
      const Buffer stored = compound->Read(entry).value_or(Buffer());
      CDataParser in(stored);
      if (!Contains(entry.name, u"__Z") || !in.FindBytes(kChunksMarker)) continue;
      in.Skip(sizeof kChunksMarker);
      while (const auto size = in.Read<std::uint32_t>()) {
        InflateInto(Buffer(size), in.ReadBytes(in.Read<std::uint32_t>()), MAX_WBITS);
      }
    }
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

// What this process and its children have taken, in the system too.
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
