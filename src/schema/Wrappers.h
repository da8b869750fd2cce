#pragma once

#include "Features/references/EntityReference.h"

class ObjectIndex;
class su_CArchive;

struct WrappedEntity {
  EntityReferenceRecord reference;
  IdList componentIds;  // of the names in its path
};

// What a "…Ref_w" refers to, from behind its tag, in an archive with that index; its end is not read. Of
// entities that no host can be told, only the component is given.
WrappedEntity ReadWrappedEntity(su_CArchive& in, const ObjectIndex& index);
