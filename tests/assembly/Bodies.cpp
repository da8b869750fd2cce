#include "api/Topology.h"
#include "kit/TestAssemblies.h"
#include "kit/TestKernel.h"
#include "kit/ask/Answer.h"
#include "kit/writers/Packing.h"
#include "objects/topology/Body.h"

namespace {

using Ids = std::vector<std::uint32_t>;
using Names = std::vector<std::u16string>;

// Each byte of the data is the atom of a body.
struct CubeKernel : TestKernel {
  CubeKernel() {
    unpack = [](const Buffer& data) {
      std::vector<KernelBody> bodies;
      for (const std::uint8_t atom : data) bodies.emplace_back(Cube(atom)).transmitData = {{atom}};
      return bodies;
    };
  }
};

// A wheel of three bodies. The axle cuts the first two; the car cuts the second one again and removes the
// third.
struct CutCar : TestAssemblies {
  explicit CutCar(std::uint32_t stampOfWheel = 100) {
    folder.Add(u"wheel.sldprt", WritePart({11, 12, 13}, stampOfWheel));
    TestAssembly axle{{{u"wheel-1", u"wheel.sldprt"}, {u"wheel-2", u"wheel.sldprt"}}};
    axle.changes = {{u"wheel-1", u"Config-0_caBody_2"}, {u"wheel-1", u"Config-0_caBody_1"}};
    folder.Add(u"axle.sldasm", axle.Write()
                                   .Add(u"Contents/Config-0_caBody_1", PackInChunks(Buffer{12}))
                                   .Add(u"Contents/Config-0_caBody_2", PackInChunks(Buffer{11})));
    TestAssembly whole{{{u"horn-1", u"horn.sldprt"}, {u"axle-1", u"axle.sldasm"}}};
    whole.changes = {{u"axle-1@wheel-1", u"Config-0_caBody_1", {1, 1, 12}},
                     {u"axle-1@wheel-1", u"", {-1, -1, 13}}};
    Open(whole.Write().Add(u"Contents/Config-0_caBody_1", PackInChunks(Buffer{12})));
  }
};

Names NamesOfBodies(IPartComponent& component) {
  Names names;
  WideChar* name = nullptr;
  while (component.GetBodyName(std::ssize(names), &name, false) == READER_RES_OK) names.push_back(Take(name));
  return names;
}

// With the size of the data behind each.
Names NamesOfData(IPartComponent& component) {
  Names names;
  for (;;) {
    std::int32_t size = 0;
    std::uint8_t* bytes = nullptr;
    WideChar* name = nullptr;
    component.GetBodyDataNamed(std::ssize(names), &size, &bytes, &name, false);
    if (!name) return names;
    names.push_back(Take(name) + (Take(size, bytes).size() > kTextHeaderSize ? u" data" : u""));
  }
}

}  // namespace

TEST(ComponentBodies, AreThoseOfThePartButForWhatAssembliesHaveChanged) {
  const CubeKernel kernel;
  CutCar car;
  CComponent& cut = car[u"axle-1@wheel-1"];
  EXPECT_EQ(NamesOfBodies(car[u"axle-1@wheel-2"]), (Names{u"wheel-2@11", u"wheel-2@12", u"wheel-2@13"}));
  EXPECT_EQ(NamesOfBodies(cut), (Names{u"axle@wheel-1@11", u"car@axle-1@wheel-1@12"}));
  EXPECT_EQ(NamesOfData(cut),
            (Names{u"axle@wheel-1@11 data", u"car@axle-1@wheel-1@12 data", u"car@axle-1@wheel-1@13"}));
  std::int32_t count = 0;
  std::uint32_t* ids = nullptr;
  cut.GetBodyIdPath(0, &count, &ids, false);
  EXPECT_EQ(Take(count, ids), (Ids{1, 11}));
  cut.GetBodyIdPath(1, &count, &ids, false);
  EXPECT_EQ(Take(count, ids), (Ids{2, 1, 12}));
  std::uint32_t number = 0;
  EXPECT_EQ(cut.GetBodyDataCount(&number), READER_RES_OK);
  EXPECT_EQ(number, 2u);
  EXPECT_EQ(car.car->BodiesAt(u"axle-1@wheel-1").size(), 2u);
  EXPECT_TRUE(car.car->BodiesAt(u"axle-1").empty());
  EXPECT_EQ(car.car->BodiesAt(u"axle-1@gone-1@wheel-1").size(), 2u);
  EXPECT_TRUE(car.car->BodiesAt(u"gone-1@axle-1@wheel-1").empty());
  const std::vector<ChangedComponentBody> changed = car.car->ChangedComponentBodies();
  ASSERT_EQ(changed.size(), 1u);  // not that of the axle, nor the one that is gone
  EXPECT_EQ(std::pair(changed[0].body->atomId, changed[0].components),
            std::pair(std::optional(12), Ids{2, 1}));
  EXPECT_EQ(kernel.received.size(), 4u);  // each stream once
}

TEST(ComponentBodies, AreHandedOutWithAWarningWhenThePartHasChanged) {
  const CubeKernel kernel;
  CutCar car(101);
  std::uint32_t count = 0;
  IBody* body = nullptr;
  EXPECT_EQ(car[u"axle-1@wheel-2"].GetBodyCount(&count), READER_RES_OK);
  EXPECT_EQ(car[u"axle-1@wheel-1"].GetBodyCount(&count), READER_RES_DATA_UNAVAILABLE);
  EXPECT_EQ(count, 2u);
  EXPECT_EQ(car.car->GetAssemblyBody(0, &body), READER_RES_DATA_UNAVAILABLE);
  EXPECT_TRUE(body);
  EXPECT_EQ(NamesOfData(car[u"axle-1@wheel-1"]),
            (Names{u"car@axle-1@wheel-1@12 data", u"car@axle-1@wheel-1@13"}));
}

TEST(ComponentBodies, HaveTheirDataWithoutAKernel) {
  CutCar car;
  std::uint8_t isChanged = 0;
  std::uint32_t count = 9;
  EXPECT_EQ(car[u"axle-1@wheel-1"].GetPartLoadFlag(&isChanged), READER_RES_OK);
  EXPECT_EQ(isChanged, 1);
  EXPECT_EQ(NamesOfData(car[u"axle-1@wheel-1"]),
            (Names{u"axle@wheel-1@-1 data", u"car@axle-1@wheel-1@-1 data", u"car@axle-1@wheel-1@13"}));
  EXPECT_EQ(car[u"axle-1@wheel-2"].GetBodyCount(&count), READER_RES_NO_BODIES_INCOMPLETE);
}

TEST(ComponentBodies, KeepTheNamesOfTheFacesThatACutHasLeft) {
  KernelBody whole = Cube(11), cut = Cube(11);
  for (const int face : {0, 1, 2})
    whole.faces[face].attributes.push_back({"SDL/TYSA_NAME", {}, std::to_string(face)});
  cut.faces[0].attributes = Cube(99).faces[0].attributes;  // its neighbours are known by their ids alone
  TestKernel kernel;
  kernel.coming = {{whole}, {cut}};
  TestAssemblies all;
  all.folder.Add(u"wheel.sldprt", WritePart({11}));
  TestAssembly assembly{{{u"wheel-1", u"wheel.sldprt"}}};
  assembly.changes = {{u"wheel-1", u"Config-0_caBody_1"}};
  all.Open(assembly.Write().Add(u"Contents/Config-0_caBody_1", PackInChunks(Buffer{11})));
  IBody* body = Answer(&all[u"wheel-1"], &IPartComponent::GetBody, 0);
  Names names;
  for (const int face : {0, 1, 2, 3}) {
    WideChar* name = nullptr;
    Answer(body, &IBody::GetFace, face)->GetName(&name);
    names.push_back(Take(name));
  }
  EXPECT_EQ(names, (Names{u"(none)", u"1", u"2", u"(none)"}));
}

TEST(AssemblyBodies, TellWhatTheyWereMadeOf) {
  const CubeKernel kernel;
  CutCar car;
  const std::pair<Ids, Ids> expected[] = {{{2, 1, 12}, {1, 2, 1}}, {{2, 1, 13}, {0, 13, 0}}};
  for (std::int32_t i = 0; const auto& it : expected) {
    std::int32_t count = 0;
    std::uint32_t* ids = nullptr;
    Ids values(3);
    EXPECT_EQ(
        car.car->GetAssemblyBodyComponents(i++, &count, &ids, &values[0], &values[1], &values[2], false),
        READER_RES_OK);
    EXPECT_EQ(std::pair(Take(count, ids), values), it);
  }
  IBody *ofAssembly = nullptr, *ofComponent = nullptr;
  car.car->GetAssemblyBody(0, &ofAssembly);
  car[u"axle-1@wheel-1"].GetBody(1, &ofComponent);
  EXPECT_EQ(ofAssembly, ofComponent);
  std::int32_t size = 0;
  std::uint8_t* bytes = nullptr;
  EXPECT_EQ(car.car->GetAssemblyBodyData(1, &size, &bytes), READER_RES_FAILED);  // it was removed
  EXPECT_EQ(car.car->GetAssemblyBodyData(2, &size, &bytes), READER_RES_BAD_INDEX);
}

TEST(AssemblyBodies, ComeOutOfAPartitionInTheOrderOfTheirComponentAndEachOnce) {
  const CubeKernel kernel;
  TestAssemblies all;
  all.folder.Add(u"wheel.sldprt", WritePart({11, 12}));
  const std::u16string stream = u"Config-0_caBodyPartition_1";
  TestAssembly assembly{.components = {{u"wheel-1", u"wheel.sldprt"}}, .hasPartitions = true};
  for (const std::uint32_t place : {1, 1, 7, 0})
    assembly.changes.push_back({u"wheel-1", stream, {}, place, 7});
  all.Open(assembly.Write()
               .Add(u"Contents/" + stream, PackInChunks(Buffer{11, 12}))
               .Add(u"Contents/Config-0_caBodyPartition_2", PackInChunks(Buffer{13})));
  Ids atoms;
  for (IBody* body = nullptr;
       all.car->GetAssemblyBody(std::ssize(atoms), &body) == READER_RES_ENTRY_FLAGGED;) {
    body->GetAttributeAtomId(&atoms.emplace_back());
  }
  EXPECT_EQ(atoms, (Ids{12, 11}));
  std::int32_t size = 0;
  std::uint8_t* bytes = nullptr;
  EXPECT_EQ(all.car->GetAssemblyBodyData(0, &size, &bytes), READER_RES_ENTRY_FLAGGED);
  EXPECT_GT(Take(size, bytes).size(), kTextHeaderSize);
  EXPECT_EQ(kernel.received.size(), 2u);  // with the part's, but not the one that nobody names
}

TEST(AssemblyBodies, GoByTheirAtomsWhereOnlyTheXmlTellsOfThem) {
  const CubeKernel kernel;
  TestAssemblies all;
  all.folder.Add(u"wheel.sldprt", WritePart({11, 12}));
  TestAssembly assembly{{{u"wheel-1", u"wheel.sldprt"}, {u"wheel-2", u"wheel.sldprt"}}};
  assembly.more = R"(<swUserComponentList>
      <swUserComponent swReference="wheel-1@car" swValue="[7][][( -1,-1,-1 )][]"/>
      <swUserComponent swReference="wheel-2@car" swValue="[12][][( -1,-1,-1 )][( -1,-1,11 )]"/>
    </swUserComponentList>)";
  assembly.hasAttachments = false;
  all.Open(assembly.Write().Add(u"Contents/Config-0_caBody_1", PackInChunks(Buffer{12})));
  EXPECT_EQ(NamesOfBodies(all[u"wheel-1"]), (Names{u"wheel-1@11", u"wheel-1@12"}));
  EXPECT_EQ(NamesOfBodies(all[u"wheel-2"]), Names{u"car@wheel-2@12"});
}
