#include "streams/KeptReference.h"

#include "Features/references/References.h"
#include "archive/LayoutText.h"
#include "archive/formats/Inflate.h"

namespace {

IdList ReadIds(CDataParser& in) {
  const IdList ids = in.ReadSeveral<std::int32_t>(in.Read<std::int32_t>());
  return in ? ids : IdList();
}

READER_RES ReadTopology(su_CArchive& in, EntityReferenceRecord& entity) {
  const su_CObject* object = in.ReadObject();
  if (!object) return READER_RES_THIRD_PARTY_PATH;
  if (object->Is("moFaceRef_c")) entity.kind = EntityKind::Face;
  if (object->Is("moEdgeRef_c")) entity.kind = EntityKind::Edge;
  if (object->Is("moVertexRef_c")) entity.kind = EntityKind::Vertex;
  if (const auto* reference = dynamic_cast<const moXRef_c*>(object)) entity.idLists = reference->idLists;
  return READER_RES_OK;
}

READER_RES ReadSketchPoint(CDataParser& in, EntityReferenceRecord& entity) {
  in.Read(&entity.entityId);
  std::int16_t handle = -1;
  if (ClassNames().Read(in).className == "sgPointHandle") in.Read(&handle);
  return handle == -1 ? READER_RES_REF_NO_GEOMETRY : READER_RES_OK;
}

}  // namespace

READER_RES ReadKeptReference(Bytes data, bool ofAssembly, KeptReference& reference) {
  reference.isPacked =
      CDataParser(data).StartsWith(kChunksMarker) || CDataParser(data).StartsWith(kImplodedBodyStart);
  std::optional<Buffer> unpacked;
  if (reference.isPacked) {
    unpacked = Unpacker(std::ssize(data)).InflateStreamData(data);
    if (!unpacked) return READER_RES_FAILED;
    data = *unpacked;
  }
  su_CArchive in(CDataParser(data, CDataParser(data).Read<std::int32_t>()));
  in.Skip(4);  // the version
  in.Read(&reference.target);
  if (!in || !in.StartsWith(kTextMarker)) return READER_RES_THIRD_PARTY_PATH;
  in.Pass("str u32");
  const bool hasPath =
      reference.target >= KeptReference::Topology && reference.target <= KeptReference::Component;
  if (ofAssembly && hasPath) {
    in.Skip(8);
    reference.components = ReadIds(in);
  }
  EntityReferenceRecord& entity = reference.entity;
  switch (reference.target) {
    case KeptReference::Feature:
      in.Read(&entity.entityId);
      return READER_RES_OK;
    case KeptReference::Topology:
      return ReadTopology(in, entity);
    case KeptReference::Body:
      entity.kind = EntityKind::Body;
      if (const IdList atoms = ReadIds(in); !atoms.empty()) entity.bodyId = atoms.front();
      return READER_RES_OK;
    case KeptReference::Component:
      if (!ofAssembly) break;
      entity.kind = EntityKind::Component;
      return READER_RES_OK;
    case KeptReference::SketchPoint:
      return ReadSketchPoint(in, entity);
  }
  return READER_RES_REF_NO_GEOMETRY;
}
