/*
 * Writes an assembly into a folder of its own, opens it in a session and finds its components by
 * path. Open has to come before the index operator, which walks from `car`.
 */
#pragma once

#include <gtest/gtest.h>

#include "assembly/AssemblyDoc.h"
#include "kit/TestFolder.h"
#include "kit/ask/Answer.h"
#include "kit/writers/models/AssemblyWriter.h"
#include "library/DocSession.h"

// Written assemblies as a host has them. Their folder takes the temporary files too.
class TestAssemblies {
 public:
  TestAssemblies() { session.temporaryFolder = folder.Path(); }

  // Its file is "car.sldasm".
  CAssemblyDoc& Open(const DocumentWriter& writer) {
    IModelDoc* model = nullptr;
    session.OpenDocument2(folder.Add(u"car.sldasm", writer), &model);
    return *(car = static_cast<CAssemblyDoc*>(model));
  }
  CAssemblyDoc& Open(const TestAssembly& assembly) { return Open(assembly.Write()); }

  CComponent& operator[](std::u16string_view path) {
    // A walk that stops early fails the test, yet the last component reached is returned.
    const ComponentWalk walk = car->Walk(Split(path));
    EXPECT_EQ(walk.components.size(), Split(path).size());
    return *walk.components.at(walk.components.size() - 1);
  }

  // Declared before the session, so it is removed after the session has gone.
  TestFolder folder;
  CDocSession session;
  CAssemblyDoc* car = nullptr;
};
