#include <gtest/gtest.h>

#include "api/Mates.h"
#include "kit/TestAssemblies.h"
#include "kit/ask/Answer.h"
#include "kit/writers/features/MateWriter.h"

TEST(AssemblyMates, AreThereWithoutTheirPartsButTheirFacesAreNot) {
  MateWriter out(kAssemblyVersion);
  out.List(1).Mate("moMateCoincident", u"Coincident1");
  TestAssemblies assemblies;
  IAssemblyDoc& car = assemblies.Open(out.AddTo(TestAssembly{{{u"wheel-1", u"wheel.sldprt"}}}.Write()));
  IMate* mate = Answer(&car, &IAssemblyDoc::GetMate, 0);
  ASSERT_TRUE(mate);
  EXPECT_EQ(Answer(mate, &IMate::GetName), u"Coincident1");
  EXPECT_EQ(Answer(&car, &IAssemblyDoc::GetMateCount), 1u);
  EXPECT_EQ(car.GetMate(1, &mate), READER_RES_BAD_INDEX);

  std::uint32_t kind = 99;
  ApiEntityReference entity{};
  EXPECT_EQ(mate->GetEntity(2, &kind, &entity), READER_RES_BAD_INDEX);
  EXPECT_EQ(entity.entityId, 0xFFFFFFFF);
  EXPECT_EQ(mate->GetEntity(1, &kind, &entity), READER_RES_FAILED);  // its part is missing
  EXPECT_EQ(kind, 0u);
}

TEST(AssemblyMates, FindComponentsThatWereRenamedByTheirIds) {
  for (const auto& [inner, path] :
       {std::pair(u"NUT-2", u"wheel-1@nut-2"), std::pair(u"bolt-1", u"wheel-1@bolt-1")}) {
    MateWriter out(kAssemblyVersion);
    out.List(1).Mate("moMateLock_c", u"Lock1", 0).U32(2);
    for (int i = 0; i < 2; ++i) {
      out.Object("moCompXFormWrapper_c").Object("moCompHolder_c");
      out.Component().Zeros(300);
    }
    TestAssemblies assemblies;
    assemblies.folder.Add(u"wheel.sldasm",
                          TestAssembly{{{u"rim-1", u"rim.sldprt"}, {inner, u"nut.sldprt"}}}.Write());
    IAssemblyDoc& car = assemblies.Open(out.AddTo(TestAssembly{{{u"wheel-1", u"wheel.sldasm"}}}.Write()));
    IMate* mate = Answer(&car, &IAssemblyDoc::GetMate, 0);
    ASSERT_TRUE(mate);
    std::uint32_t kind = 0;
    ApiEntityReference entity{};
    EXPECT_EQ(mate->GetEntity(0, &kind, &entity), READER_RES_OK);
    EXPECT_EQ(kind, 14u);
    EXPECT_EQ(Take(entity.componentPath), path);
  }
}

TEST(AssemblyMates, SayThatOneIsMissing) {
  MateWriter out(kAssemblyVersion);
  out.List(2).Mate("moMateCoincident", u"Coincident1");
  TestAssemblies assemblies;
  IAssemblyDoc& car = assemblies.Open(out.AddTo(TestAssembly{{{u"wheel-1", u"wheel.sldprt"}}}.Write()));
  std::uint32_t count = 0;
  EXPECT_EQ(car.GetMateCount(&count), READER_RES_READ_FAILED);
  EXPECT_EQ(count, 1u);
  EXPECT_EQ(Answer(Answer(&car, &IAssemblyDoc::GetMate, 0), &IMate::GetName), u"Coincident1");
}
