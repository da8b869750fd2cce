#include "api/Scene.h"

#include <gmock/gmock.h>

#include "api/ReferenceGeometry.h"
#include "api/swreader.h"
#include "assembly/AssemblyDoc.h"
#include "config/CMgrHdr.h"
#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/features/SceneWriter.h"
#include "kit/writers/streams/HeaderWriter.h"
#include "platform/Text.h"

using testing::ElementsAre;

namespace {

struct TestFeature {
  int id;
  const char16_t* name;
  const char* type;
  bool isInHeader = true;
};

// An assembly of version 12000 whose header and KeyWords list those features.
class ListingModel {
 public:
  ListingModel(const std::vector<TestFeature>& features, DocumentWriter writer)
      : document_(Listing(features, writer)), model_(Lend(*document_), nullptr, &configuration_) {}
  IModelDoc* operator->() { return &model_; }

  static DocumentWriter With(const char16_t* stream, const ArchiveWriter& data) {
    return DocumentWriter(12000, DocumentType::Assembly).Add(stream, data.Data());
  }

 private:
  static DocumentWriter& Listing(const std::vector<TestFeature>& features, DocumentWriter& writer) {
    HeaderWriter header(12000);
    header.Object("suObList")
        .Count(static_cast<std::uint32_t>(std::ranges::count(features, true, &TestFeature::isInHeader)));
    std::string xml = "<Keywords>";
    for (const auto& [id, name, type, isInHeader] : features) {
      if (isInHeader) header.Named(id, name, {{0, 1}});
      xml += "<Feature id='" + std::to_string(id) + "' Name='" + WideToUtf8(name) + "' Type='" + type + "'/>";
    }
    xml += "</Keywords>";
    return writer.Add(u"Contents/Config-0-ModelHeader", header.U32(0, 0).Data())
        .Add(u"swXmlContents/KeyWords", ToBuffer(xml));
  }

  Configuration configuration_{};
  TestDocument document_;
  CAssemblyDoc model_;
};

}  // namespace

// They don't follow one another, so that they are found by name.
TEST(Scene, FindsPlanesByTheKeywords) {
  SceneWriter out(12000), lightweight(12000);
  out.Plane(u"Front", 2, 0, true).Null().String(u"Mine").Zeros(20);
  out.Plane(u"Mine", 10, 3, false, 5);
  out.Class("moRefPlaneFtrFolder_c").ReferenceFeature(u"Planes", 11).Null();
  lightweight.Count(1).Object("moLWPlaneNodeData_c").String(u"moRefPlane_c").String(u"Front");
  ListingModel model({{10, u"Mine", "Plane"},
                      {11, u"Planes", "Plane"},
                      {12, u"Planes___EndTag___", "Folder"},
                      {13, u"Younger", "Plane"},
                      {2, u"Front", "Plane"}},
                     ListingModel::With(u"Contents/Config-0-ResolvedFeatures", out)
                         .Add(u"Contents/Config-0-LWDATA", lightweight.Data()));
  std::uint32_t count = 0;
  ASSERT_EQ(model->GetRefPlaneCount(&count), READER_RES_OK);
  EXPECT_EQ(count, 2);

  RefPlaneInfo plane;
  ASSERT_EQ(model->GetRefPlaneInfo(0, &plane), READER_RES_OK);
  EXPECT_EQ(Take(plane.name), u"Mine");
  EXPECT_THAT((std::array{plane.state, plane.suppressed, plane.offsetApplies}), ElementsAre(1, 0, 0));
  EXPECT_EQ(plane.transform[14], 3);

  ASSERT_EQ(model->GetRefPlaneInfo(1, &plane), READER_RES_OK);
  EXPECT_EQ(Take(plane.name), u"Front");
  EXPECT_THAT(plane.extent, ElementsAre(-1, 2, 0, 1, -2, 0));
  double *matrix = nullptr, *extent = nullptr;
  EXPECT_EQ(model->GetRefPlaneGeometry(1, nullptr, &extent), READER_RES_FAILED);
  EXPECT_EQ(extent, nullptr);
  ASSERT_EQ(model->GetRefPlaneGeometry(1, &matrix, &extent), READER_RES_OK);
  DeleteMemory(matrix);
  EXPECT_THAT(Take(6, extent), ElementsAre(9, 22, 0, 11, 18, 0));

  for (const int index : {-1, 2}) EXPECT_EQ(model->GetRefPlaneInfo(index, &plane), READER_RES_FAILED);
  EXPECT_EQ(model->GetRefAxisCount(&count), READER_RES_FAILED);
  EXPECT_EQ(model->GetRefPointCount(&count), READER_RES_OK);
  EXPECT_EQ(count, 0);
}

TEST(Scene, FindsTheFirstPlaneWhereANamelessOneNamedTheClassAndTheHeaderLacksIt) {
  SceneWriter out(12000), lightweight(12000);
  out.Object("moNodeName_c").String(u"").Object("moRefPlane_c").Zeros(20);
  out.Plane(u"Front", 2, 0, true).Plane(u"Top", 3, 0, true).Plane(u"Right", 4, 0, true);
  lightweight.Count(1).Object("moLWPlaneNodeData_c").String(u"moRefPlane_c").String(u"Front");
  ListingModel model({{2, u"Front", "Plane", false}},
                     ListingModel::With(u"Contents/Config-0-ResolvedFeatures", out)
                         .Add(u"Contents/Config-0-LWDATA", lightweight.Data()));
  std::uint32_t count = 0;
  EXPECT_EQ(model->GetRefPlaneCount(&count), READER_RES_OK);
  EXPECT_EQ(count, 3);
}

TEST(Scene, HandsOutLights) {
  SceneWriter out(12000);
  out.Light("moSpotLight_c", u"A", 20, 1)
      .Light("moPointLight_c", u"P", 21)
      .Light("moSpotLight_c", u"B", 22, 2);
  ListingModel model({{20, u"A", "Spot"}, {21, u"P", "Point"}, {22, u"B", "Spot"}},
                     ListingModel::With(u"Contents/Config-0", out));
  WideChar* name = nullptr;
  double v[6] = {}, *colour = nullptr;
  std::uint8_t isOn = 0, flag = 1;
  ASSERT_EQ(model->GetPointLight(0, &name, v, v + 1, v + 2, &colour, &isOn, &flag, v + 3, v + 4, v + 5),
            READER_RES_OK);
  EXPECT_EQ(Take(name), u"P");
  EXPECT_THAT(v, ElementsAre(0.1, 0.2, 0.3, 1, 2, 3));
  EXPECT_THAT(Take(3, colour), ElementsAre(1, 0.2, 0));
  EXPECT_TRUE(isOn && !flag);

  EXPECT_EQ(model->FindLightByName(u"B", v, v + 1, v + 2, v + 3), READER_RES_OK);
  EXPECT_EQ(v[0], 2);
  for (const WideChar* other : {u"b", u"P", static_cast<const WideChar*>(nullptr)}) {
    EXPECT_EQ(model->FindLightByName(other, v, v + 1, v + 2, v + 3), READER_RES_FAILED);
  }
  EXPECT_EQ(model->GetAmbientLight(&name, v, v + 1, v + 2, &colour, &isOn, &flag), READER_RES_READ_FAILED);
}

TEST(Scene, CountsTheCamerasThatAreMissing) {
  SceneWriter out(12000);
  out.Class("moCameraFeature_c").Head(u"A", 20).Zeros(241).Object("moCameraFeature_c");
  out.Head(u"C", 22).Zeros(241);
  ListingModel model({{20, u"A", "Camera"}, {21, u"B", "Camera"}, {22, u"C", "Camera"}},
                     ListingModel::With(u"Contents/Config-0", out));
  ICamera* camera = nullptr;
  ASSERT_EQ(model->GetCamera(1, &camera), READER_RES_OK);
  std::uint32_t index = 0;
  camera->GetIndex(&index);
  EXPECT_EQ(index, 2);
}

TEST(Scene, TellsSavedViewsFromSectionViews) {
  SceneWriter main(12000), saved(12000);
  main.Count(0);
  saved.Count(3);
  saved.View(u"mine", 12).View(u"too many", 10, {1, 2, 3, 4}).View(u"cut", 10, {7, 8});
  ListingModel model(
      {}, ListingModel::With(u"Contents/Config-0", main.StandardViews()).Add(u"Contents/CMgr", saved.Data()));
  NamedViewRecord record;
  ASSERT_EQ(model->GetViewInfo(9, &record), READER_RES_OK);
  EXPECT_EQ(Take(record.name), u"mine");
  EXPECT_EQ(record.kind, 10);
  EXPECT_EQ(model->GetViewInfo(10, &record), READER_RES_FAILED);

  ISectionViewData* view = nullptr;
  EXPECT_EQ(model->GetSectionView(1, &view), READER_RES_FAILED);
  ASSERT_EQ(model->GetSectionView(0, &view), READER_RES_OK);
  std::uint8_t second = 0, third = 1;
  double distance = 0;
  view->IsSection2Used(&second);
  view->IsSection3Used(&third);
  view->GetSection2Distance(&distance);
  EXPECT_TRUE(second && !third);
  EXPECT_EQ(distance, 8);
}
