#include "objects/display/Tessellation.h"

#include "display/DisplayList.h"
#include "document/SolidWorksDoc.h"
#include "objects/appearance/Appearances.h"
#include "objects/display/HandOutArrays.h"

namespace {

constexpr std::size_t kWordSize = sizeof(std::uint32_t);
using Words = Strided<std::uint32_t>;

}  // namespace

CTessellation::CTessellation(CSolidWorksDoc& root, const FacetRecord& record, Look look)
    : HostObject(root.GetSession().lock), root_(root), record_(record), look_(std::move(look)) {}

CTessellation::CTessellation(CSolidWorksDoc& root, const FacetRecord& record, IAppearance* appearance)
    : HostObject(root.GetSession().lock), root_(root), record_(record), appearance_(appearance) {}

READER_RES CTessellation::GetFacetValue(std::int32_t facet, std::uint32_t* vertexCount) {
  return At(Words(record_.facets), facet, [&](std::uint32_t count) { return HandOut(vertexCount, count); });
}

READER_RES CTessellation::GetVertices(float** coordinates) {
  return Guarded([&] { return HandOutView(coordinates, record_.vertices); });
}

READER_RES CTessellation::GetNormals(float** coordinates) {
  if (record_.normalKind == FacetRecord::NoNormals) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] { return HandOutView(coordinates, record_.normals); });
}

READER_RES CTessellation::GetBoundingBox(double** box) {
  return Guarded([&] { return record_.box.empty() ? READER_RES_FAILED : HandOutView(box, record_.box); });
}

READER_RES CTessellation::GetAppearance(IAppearance** appearance) {
  if (appearance_) return HandOut(appearance, appearance_);
  return Guarded(
      [&] { return look_ ? HandOut(appearance, root_.Get<Appearances>().Of(look_)) : READER_RES_FAILED; });
}

READER_RES CTessellation::GetVertexAppearance(std::int32_t vertex, IAppearance** appearance) {
  HandOut(appearance, nullptr);
  if (record_.colours.empty()) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] {
    return At(Words(record_.colours), vertex, [&](std::uint32_t colour) {
      const Look& model = root_.Get<CDisplayList>().Lists().look;
      return HandOut(appearance, root_.Get<Appearances>().OfColour(colour, model));
    });
  });
}

const std::vector<Bytes>& CTessellation::CodesByFacet() {
  if (codes_) return *codes_;
  std::vector<Bytes> codes;
  CDataParser in(record_.codes);
  for (CDataParser facets(record_.facets); facets.Left() > 0;) {
    // A word that begins the facet, then one for each side of its triangles.
    const std::int64_t vertexCount = facets.Read<std::uint32_t>();
    in.Skip(kWordSize);
    const Bytes own = in.ReadBytes(kWordSize * std::max<std::int64_t>(2 * vertexCount - 3, 0));
    if (!in) break;
    codes.push_back(own);
  }
  return codes_.emplace(std::move(codes));
}

READER_RES CTessellation::GetFacetTriangles(std::int32_t facet, std::int32_t* count, std::uint32_t** codes) {
  if (facet < 0 || std::cmp_greater_equal(facet, record_.FacetCount())) return READER_RES_BAD_INDEX;
  return Guarded([&] {
    if (facet >= std::ssize(CodesByFacet())) return READER_RES_OK;
    const Bytes own = CodesByFacet()[facet];
    const READER_RES result = HandOut(count, own.size() / kWordSize);
    return result != READER_RES_OK || own.empty() ? result : HandOutView(codes, own);
  });
}

TessellationSet::TessellationSet(CSolidWorksDoc& root, const BodyList& list, const Look& inherited) {
  const auto lookOf = [&](const auto& thing, const Look& otherwise) {
    const Look own = DrawnLook(thing.entries, list.displayState);
    return own ? own : otherwise;
  };
  for (const DisplayBody& body : list.bodies) {
    bodyIds.push_back(body.id.value_or(0));
    firstFaces.push_back(static_cast<std::uint32_t>(faces.size()));
    const Look look = lookOf(body, inherited);
    for (const DisplayFace& face : body.faces) {
      faces.push_back(&objects_.emplace_back(root, face.facets, lookOf(face, look)));
      hasTriangles |= !face.facets.vertices.empty();
    }
  }
}

TessellationSet& TessellationSets::Of(const BodyList* list, const Look& inherited) {
  return list ? sets_.try_emplace(list, root_, *list, inherited).first->second : sets_[nullptr];
}

std::vector<ITessellation*> TessellationSets::FacesOf(const BodyList& list, const DisplayBody& body) {
  TessellationSet& set = Of(&list);
  const auto first = set.faces.begin() + set.firstFaces[&body - list.bodies.data()];
  return {first, first + std::ssize(body.faces)};
}
