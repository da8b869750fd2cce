#pragma once

#include "Features/references/EntityReference.h"
#include "api/Topology.h"

class CBody;
class CEdge;
class CFace;
class CVertex;

// The entity of a body that fits stored lists best, the first of those that fit alike; null when none does.
CFace* FindFace(CBody& body, const std::vector<IdList>& idLists);
CEdge* FindEdge(CBody& body, const std::vector<IdList>& idLists);
CVertex* FindVertex(CBody& body, const std::vector<IdList>& idLists);

// What the features of an assembly have made of the body of a component.
struct ChangedComponentBody {
  CBody* body;
  std::vector<std::uint32_t> components;  // the ids of their names, from the outside in
};

// The model that references lead into.
class BodyFinder {
 public:
  virtual bool IsAssembly() const = 0;
  // The bodies of the component with that path; a part gives its own, whatever the path.
  virtual std::vector<CBody*> BodiesAt(const std::u16string& componentPath) = 0;
  // In the order of their paths.
  virtual std::vector<ChangedComponentBody> ChangedComponentBodies() { return {}; }

 protected:
  ~BodyFinder() = default;
};

// What operations that hand out a reference begin with: presets it, and gives -1013 when the host's kernel
// lacks the groups A or B.
READER_RES PrepareEntityReference(ApiEntityReference* out);

// Tells the host which entity is meant; it writes only the fields that the kind has. -1 when a face, an edge
// or a vertex is not there, -1014 for kinds that a host can't be told.
READER_RES ConvertEntityReference(const EntityReferenceRecord& reference, BodyFinder& model,
                                  ApiEntityReference* out);

// The same for a face, an edge, a vertex or a body that a host has kept: -1040 when it is not there.
READER_RES ResolveEntityReferenceIds(const EntityReferenceRecord& reference, BodyFinder& model,
                                     ResolvedEntityReference& out);
