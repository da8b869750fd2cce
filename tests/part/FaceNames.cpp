#include "part/FaceNames.h"

#include <gtest/gtest.h>
#include "config/annotations/ModelAnnotations.h"
#include "kit/TestKernel.h"
#include "kit/TestOwner.h"

TEST(FaceNames, GoByNeighboursThenByOwnIdsThenByTheKernel) {
  TestKernel kernel;
  TestOwner owner(9000);
  KernelBody cube = Cube(7);
  cube.faces[1].attributes.push_back({"SDL/TYSA_NAME", {}, "overruled"});
  cube.faces[2].attributes.push_back({"SDL/TYSA_NAME", {}, "kernel"});
  CBody body(owner.lock, owner, kernel.Add(cube));
  const auto& faces = body.Faces().all;
  std::vector<NamedFace> named{{u"whole", {}}};
  for (const IdList* ids : faces[0]->Adjacency()) named[0].idLists.push_back(*ids);
  EXPECT_EQ(AssignFaceNames(std::array{&body}, named), (FaceNames{{faces[0].get(), u"whole"}}));

  named.push_back({u"late", {faces[0]->Ids()}});
  named.push_back({u"own", {faces[1]->Ids(), {1, 2, 3}}});
  EXPECT_EQ(AssignFaceNames(std::array{&body}, named),
            (FaceNames{{faces[0].get(), u"whole"}, {faces[1].get(), u"own"}, {faces[2].get(), u"kernel"}}));
}
