// Shows what documents hold, as a host program sees it through the library's exported functions.

#include <filesystem>
#include <iomanip>
#include <iostream>

#include "host/Reader.h"
#include "host/Sections.h"
#include "host/Text.h"
#include "host/kernel/StandInKernel.h"
#include "host/sections/Previews.h"

#ifdef _WIN32
#include <fcntl.h>
#include <io.h>
#endif

namespace {

constexpr const char* kKinds[] = {"part", "assembly", "drawing"};

constexpr char kUsage[] = R"(usage: swinfo [OPTION]... FILE...
Shows what parts, assemblies and drawings hold.
  --json                 as one line of JSON for each file
  --all                  with the bulk: triangles, the entities of sketches and of sheets
  --save-preview FOLDER  and writes their previews there
)";

const char* Explain(const std::filesystem::path& path, READER_RES result) {
  if (std::error_code error; is_directory(path, error)) return "this is a folder";
  switch (result) {
    case READER_RES_FILE_NOT_FOUND:
      return "there is no such file";
    case READER_RES_BAD_DOCUMENT:
      return "this is not a part, an assembly or a drawing, or it is damaged";
    case READER_RES_VERSION_TOO_NEW:
      return "it was saved by a release that is too new";
    case READER_RES_VERSION_TOO_OLD:
      return "it was saved by a release that is too old";
    default:
      return "it cannot be read";
  }
}

// Images go to that folder, if any.
Json ReadDocument(const std::filesystem::path& path, bool withBulk,
                  const std::filesystem::path& previewFolder) {
  Document document{};
  document.path = path.u16string();
  document.withBulk = withBulk;
  const std::u8string file = path.u8string();
  Json info;
  info["file"] = std::string(file.begin(), file.end());
  info["result"] = reader.OpenDocument2(document.path.c_str(), &document.model);
  std::uint32_t type = 0;
  if (document.model && document.model->GetDocumentType(&type) == READER_RES_OK) info["kind"] = kKinds[type];
  std::uint32_t version = 0;
  std::uint32_t release = 0;
  reader.GetDocumentVersion(document.path.c_str(), &version, &release);
  if (version != 0xFFFFFFFF) info["version"] = version;
  if (release != 0xFFFFFFFF) info["release"] = release;
  if (!document.model) return info;
  if (type == 0) document.part = static_cast<IPartDoc*>(document.model);
  if (type == 1) document.assembly = static_cast<IAssemblyDoc*>(document.model);
  if (type == 2) document.drawing = static_cast<IDrawingDoc*>(document.model);
  document.model->GetConfigMgr(&document.manager);
  for (const Section& section : kSections) {
    Json content = section.read(document);
    if (!content.is_null()) info[section.name] = std::move(content);
  }
  if (!previewFolder.empty()) SavePreviews(document, previewFolder);
  return info;
}

void Tell(const Json& info) {
  constexpr int kLabelWidth = 18;
  std::cout << info["file"].get<std::string>() << "\n  " << info["kind"].get<std::string>() << ", version "
            << info["version"] << '\n';
  for (const Section& section : kSections) {
    if (!info.contains(section.name)) continue;
    std::string label = section.name;
    for (const std::string& line : section.tell(info[section.name])) {
      std::cout << "  " << std::left << std::setw(kLabelWidth) << label << ToPrintable(line) << '\n';
      label.clear();
    }
  }
}

int Run(const std::vector<std::filesystem::path>& arguments) {
  bool asJson = false;
  bool withBulk = false;
  bool failed = false;
  std::filesystem::path previewFolder;
  for (auto argument = arguments.begin(); argument != arguments.end(); ++argument) {
    if (*argument == "--json") {
      asJson = true;
      continue;
    }
    if (*argument == "--all") {
      withBulk = true;
      continue;
    }
    if (*argument == "--save-preview" && std::next(argument) != arguments.end()) {
      previewFolder = *++argument;
      continue;
    }
    const StandInKernel kernel;
    reader.Initialize();
    reader.RegisterPSComponent(kernel.Table());
    const Json info = ReadDocument(*argument, withBulk, previewFolder);
    reader.Terminate();
    const bool isOpen = info.contains("kind");
    if (asJson) {
      std::cout << info.dump(-1, ' ', false, Json::error_handler_t::replace) << std::endl;
    } else if (isOpen) {
      Tell(info);
    }
    if (!isOpen) {
      std::cerr << "swinfo: " << info["file"].get<std::string>() << ": " << Explain(*argument, info["result"])
                << '\n';
    }
    failed |= !isOpen;
  }
  return failed;
}

}  // namespace

#ifdef _WIN32
int wmain(int count, wchar_t* arguments[]) {
  _setmode(_fileno(stdout), _O_BINARY);
  _setmode(_fileno(stderr), _O_BINARY);
#else
int main(int count, char* arguments[]) {
#endif
  if (!reader.library) {
    std::cerr << "swinfo: the library is not beside this program\n";
    return 1;
  }
  const std::vector<std::filesystem::path> words(arguments + 1, arguments + count);
  if (words.empty() || words.front() == "--help" || words.front() == "-h") {
    std::cout << "swreader " << reader.Version() << ", build " << reader.Build() << '\n' << kUsage;
    return 0;
  }
  return Run(words);
}
