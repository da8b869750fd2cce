#pragma once

#include "objects/BlockObject.h"
#include "objects/details/FeatureGeometry.h"

// What holes, patterns and mirrors answer alike. Not every interface has all of it, so nothing is marked as
// overriding.
template <class Interface, class Detail>
class DetailObject : public BlockObject<Interface, Detail> {
 public:
  DetailObject(FeatureGeometry& geometry, const Detail& detail)
      : BlockObject<Interface, Detail>(geometry.Lock(), detail), geometry_(geometry) {}

  READER_RES GetName(WideChar** name) { return this->Give(name, this->block_.name); }
  READER_RES GetFeatureId(std::uint32_t* id) { return this->Give(id, this->block_.id); }

  READER_RES GetInstanceIds(std::uint32_t* count, std::uint32_t** ids) {
    return HasInstances() ? Ask(&FeatureGeometry::GetFeatureInstanceIds, count, ids)
                          : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetBodyIds(std::uint32_t* count, std::uint32_t** ids) {
    return HasFaces() ? Ask(&FeatureGeometry::GetFeatureBodyIds, count, ids) : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetFaceIds(std::uint32_t bodyId, std::uint32_t* count, std::uint32_t** ids) {
    return HasFaces() ? Ask(&FeatureGeometry::GetFeatureFaceIds, bodyId, count, ids)
                      : READER_RES_NOT_AVAILABLE;
  }
  READER_RES GetComponentBodyCount(std::uint32_t* count) {
    return Ask(&FeatureGeometry::GetFeatureComponentBodyCount, count);
  }
  READER_RES GetComponentBody(std::uint32_t index, IBody** body, std::uint32_t* faceCount,
                              std::uint32_t** faceIds, std::uint32_t* componentCount,
                              std::uint32_t** componentIds) {
    return Ask(&FeatureGeometry::GetFeatureComponentBody, index, body, faceCount, faceIds, componentCount,
               componentIds);
  }

 protected:
  virtual bool HasInstances() const { return true; }
  virtual bool HasFaces() const { return true; }

  // For what the reader may not have found.
  template <class Out, class Value>
  READER_RES GiveFound(Out* out, const std::optional<Value>& value) const {
    return value ? this->Give(out, *value) : READER_RES_READ_FAILED;
  }

  FeatureGeometry& geometry_;

 private:
  template <class Query, class... Arguments>
  READER_RES Ask(Query query, Arguments... arguments) {
    return this->Guarded([&] { return (geometry_.*query)(this->block_.id, arguments...); });
  }
};
