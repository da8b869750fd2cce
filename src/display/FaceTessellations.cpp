/*
 * Collects the facets of components from streams of their own. The directory is read first, as a
 * facet stream holds only keys: the name of the stream and the key of a record together lead to
 * the name of the component. Each stream is then walked record by record, and streams that the
 * directory doesn't name are passed over.
 */
#include "display/FaceTessellations.h"

#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"

namespace {

// The names of components, by the stream and the key under which their facets stand.
using Directory = std::map<std::u16string, std::map<std::uint64_t, std::u16string>>;

Directory ReadDirectory(CDataParser in) {
  Directory directory;
  in.Skip(8);
  in.Times(in.Read<std::int32_t>(), [&] {
    in.Skip(4);
    std::u16string component = in.ReadCString();
    in.Skip(20);
    const auto key = in.Read<std::uint64_t>();
    // If a key is repeated for one stream, the first component keeps it.
    directory[in.ReadCString()].emplace(key, std::move(component));
    in.Pass("u32 {u32: skip12}");
  });
  return directory;
}

}  // namespace

FaceTessellations ReadFaceTessellations(const CSolidWorksDoc& root) {
  const Directory directory =
      ReadDirectory(root.Streams().First(StreamKind::FaceTessellationDirectory).Parser());
  FaceTessellations all;
  for (const Stream* stream : root.Streams().All(StreamKind::FaceTessellation)) {
    const auto components = directory.find(stream->Name());
    if (components == directory.end()) continue;
    for (CDataParser in(stream->Data(), root.Info().displayListVersion); in.Left() > 0;) {
      in.Skip(4);
      const auto component = components->second.find(in.Read<std::uint64_t>());
      std::vector<FacetRecord> faces;
      // The faces are read even if the key is unknown, because only reading them brings the cursor
      // to the next record.
      in.Times(in.Read<std::int32_t>(), [&] { faces.push_back(ReadFacetRecord(in)); });
      // A record that breaks off is dropped whole, and a second one for the same component doesn't
      // replace the first.
      if (in && component != components->second.end()) all.emplace(component->second, std::move(faces));
    }
  }
  return all;
}
