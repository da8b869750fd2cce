#pragma once

#include <gtest/gtest.h>

#include "assembly/AssemblyDoc.h"
#include "kit/writers/AssemblyWriter.h"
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
    const ComponentWalk walk = car->Walk(Split(path));
    EXPECT_EQ(walk.components.size(), Split(path).size());
    return *walk.components.at(walk.components.size() - 1);
  }

  TestFolder folder;
  CDocSession session;
  CAssemblyDoc* car = nullptr;
};

// What the library has handed out, as a value; the block is freed.
inline std::u16string Take(WideChar* text) {
  const std::unique_ptr<WideChar, decltype(&FreeHostBlock)> block(text, &FreeHostBlock);
  return text ? text : u"(none)";
}

template <class T>
std::vector<T> Take(std::int64_t count, T* values) {
  const std::unique_ptr<T, decltype(&FreeHostBlock)> block(values, &FreeHostBlock);
  return {values, values + count};
}
