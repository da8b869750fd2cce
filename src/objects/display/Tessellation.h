#pragma once

#include <deque>
#include <map>

#include "display/Lists.h"
#include "objects/Host.h"
#include "objects/display/FaceTable.h"

class CSolidWorksDoc;

class CTessellation final : public ITessellation, private HostObject {
 public:
  // The arrays of the record must live as long as the document.
  CTessellation(CSolidWorksDoc& root, const FacetRecord& record, Look look);
  CTessellation(CSolidWorksDoc& root, const FacetRecord& record, IAppearance* appearance);

  const FacetRecord& Record() const { return record_; }

  READER_RES GetFacetCount(std::uint32_t* count) override { return HandOut(count, record_.FacetCount()); }
  READER_RES GetFacetValue(std::int32_t facet, std::uint32_t* vertexCount) override;
  READER_RES GetDataKind(std::uint32_t* kind) override { return HandOut(kind, record_.normalKind); }
  READER_RES GetVertexCount(std::uint32_t* count) override { return HandOut(count, record_.VertexCount()); }
  READER_RES GetVertices(float** coordinates) override;
  READER_RES GetNormalCount(std::uint32_t* count) override {
    return HandOut(count, record_.normals.size() / FacetRecord::kPointSize);
  }
  READER_RES GetNormals(float** coordinates) override;
  READER_RES GetBoundingBox(double** box) override;
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES GetVertexAppearance(std::int32_t vertex, IAppearance** appearance) override;
  READER_RES GetFacetTriangles(std::int32_t facet, std::int32_t* count, std::uint32_t** codes) override;

 private:
  const std::vector<Bytes>& CodesByFacet();

  CSolidWorksDoc& root_;
  FacetRecord record_;
  Look look_;
  IAppearance* appearance_ = nullptr;  // in place of a look
  std::optional<std::vector<Bytes>> codes_;
};

// The table of a list of bodies, and the objects in it.
class TessellationSet : public FaceTable {
 public:
  TessellationSet() = default;
  // A face that has no look of its own has that of its body, and a body the given one.
  TessellationSet(CSolidWorksDoc& root, const BodyList& list, const Look& inherited = nullptr);
  TessellationSet(const TessellationSet&) = delete;

  bool hasTriangles = false;  // some list faces that they have not drawn

 private:
  std::deque<CTessellation> objects_;
};

// The tessellations of a document's display list: a set for each list of bodies, however many components show
// it.
class TessellationSets {
 public:
  explicit TessellationSets(CSolidWorksDoc& root) : root_(root) {}

  TessellationSet& Of(const BodyList* list, const Look& inherited = nullptr);  // an empty one for null
  std::vector<ITessellation*> FacesOf(const BodyList& list, const DisplayBody& body);  // one of that list

 private:
  CSolidWorksDoc& root_;
  std::map<const BodyList*, TessellationSet> sets_;
};
