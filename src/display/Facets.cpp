/*
 * Reads the facets of one face, in a layout that depends on the version of the cursor.
 * ReadFacetRecord takes the leading word and leaves the rest to ReadFacetArrays, which keeps the
 * arrays, the box and the colours and passes over everything between them. Even a record whose
 * arrays don't count is read to its end, since the next data follows directly behind it.
 */
#include "display/Facets.h"

#include "archive/LayoutText.h"

namespace {

void PassArrays(CDataParser& in, int count) {
  in.Times(count, [&] { in.ReadCountedBlock(); });
}

bool IsPresent(CDataParser& in) { return in.Read<std::uint32_t>() != 0; }

// The four arrays that a record begins with.
FacetRecord ReadArrays(CDataParser& in) {
  const std::uint64_t facetCount = in.Read<std::uint32_t>();
  FacetRecord record{FacetRecord::PerVertex};
  for (Bytes* array : {&record.facets, &record.vertices, &record.normals, &record.codes}) {
    *array = in.ReadCountedBlock();
  }
  // The sum has 64 bits so that damaged counts can't wrap: two of 0x80000000 would give 0 in 32
  // bits and pass the test below.
  std::uint64_t used = 0;
  CDataParser facets(record.facets);
  facets.Times(facetCount, [&] { used += facets.Read<std::uint32_t>(); });
  // The vertex count rounds down: 40 bytes make 3 vertices, so 36 bytes are kept of them and asked
  // of the normals.
  const std::size_t size = record.VertexCount() * FacetRecord::kPointSize;
  if (!facets || used > record.VertexCount() || record.normals.size() < size) {
    return {FacetRecord::PerVertex};
  }
  // The position behind the counts is the length that was used: 5 facets leave 20 bytes, whatever
  // else the block held.
  record.facets = record.facets.first(facets.Position());
  record.vertices = record.vertices.first(size);
  record.normals = record.normals.first(size);
  return record;
}

// How textures lie on the face.
void PassMapping(CDataParser& in) {
  const auto passDecals = [&] {
    in.Skip(8);
    PassArrays(in, 2);
    in.Skip(4);
    PassArrays(in, 3);
    // The word is there in all versions, so it has to be read before the version is tested; the
    // other way round it would stay unread above 4100.
    if (IsPresent(in) || in.Version() > 4100) in.Skip(72);
  };
  if (IsPresent(in)) PassArrays(in, 1);
  if (IsPresent(in)) PassArrays(in, 2);
  // Here the version comes first, as older records don't have the word at all.
  if (in.Version() > 4100 && IsPresent(in)) PassArrays(in, 2);
  if (IsPresent(in)) passDecals();
}

Bytes ReadColours(CDataParser& in, std::size_t vertexCount) {
  constexpr std::int64_t kSize = sizeof(std::uint32_t);
  const Bytes colours = IsPresent(in) ? in.ReadBytes(kSize * in.Read<std::uint32_t>()) : Bytes();
  // All or nothing: for 3 vertices 8 bytes give no colours, and of 16 the first 12 are kept.
  return colours.size() < kSize * vertexCount ? Bytes() : colours.first(kSize * vertexCount);
}

}  // namespace

FacetRecord ReadFacetRecord(CDataParser& in, bool hasPoints) {
  const bool isPresent = IsPresent(in);
  const FacetRecord record = ReadFacetArrays(in, hasPoints);
  // The box is kept even when the arrays don't count.
  return isPresent ? record : FacetRecord{.normalKind = FacetRecord::PerVertex, .box = record.box};
}

FacetRecord ReadFacetArrays(CDataParser& in, bool hasPoints) {
  FacetRecord record = ReadArrays(in);
  PassArrays(in, in.Version() < 2800 ? 4 : 2);
  in.Pass("?u32({u32: u32}) skip8");
  record.box = in.ReadBytes(10 * sizeof(double));
  in.Pass("[<4700 f64] [<2200 u32] u32");
  if (in.Version() < 3400) PassArrays(in, 1);
  in.Skip(in.Version() < 2200 ? 4 : 32);
  if (in.Version() > 2200) PassMapping(in);
  in.Pass("[>2500 [<3400 u16]] [>7000 ?u32(skip12 {u32: u32})]");
  if (in.Version() <= 10000) return record;
  // For a record that lost its arrays the vertex count is 0, so it gets no colours either, but
  // their bytes are still passed.
  record.colours = ReadColours(in, record.VertexCount());
  in.Pass(R"(
      skip96 {u32: skip8} [<=11000 skip16]
      [>11000 skip8 {u32: u32}
        a:u32 ?a=-1(u32) ?a=0(str) ?a<-1(u32 str) ?a>1(u32 str)]
      [>14000 ?u8(skip12 {u32: skip8}) u8])");
  if (hasPoints) in.Pass("[>11000 a:u32 u32 {a: skip28}]");
  in.Pass("[>15000 {u32: skip12 {u32: skip8} u32 {u32: u32} {u32: skip8}} skip12]");
  return record;
}
