#include <gmock/gmock.h>

#include <set>

#include "kit/AskEverything.h"
#include "kit/RealDocuments.h"
#include "kit/TestDrawing.h"
#include "sheets/ModelReferences.h"
#include "sheets/Sheets.h"
#include "sheets/VBLists.h"
#include "streams/Header.h"

namespace {

void ForEachDrawing(const std::function<void(CSolidWorksDoc&, IDrawingDoc*)>& check) {
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type != DocumentType::Drawing || document.version > kNewestVersion) return;
    CDrawingDoc drawing(std::shared_ptr<CSolidWorksDoc>(&root, [](CSolidWorksDoc*) {}));
    check(root, &drawing);
  });
}

template <class Object, class Item>
std::vector<Item*> All(Object* object, READER_RES (Object::*getCount)(std::uint32_t*),
                       READER_RES (Object::*get)(std::int32_t, Item**)) {
  std::vector<Item*> items(Answer(object, getCount));
  for (int i = 0; i < std::ssize(items); ++i) items[i] = Answer(object, get, i);
  return items;
}

std::vector<IDrwSheet*> SheetsOf(IDrawingDoc* drawing) {
  return All(drawing, &IDrawingDoc::GetSheetCount, &IDrawingDoc::GetSheet);
}
std::vector<IDrwView*> ViewsOf(IDrwSheet* sheet) {
  return All(sheet, &IDrwSheet::GetViewCount, &IDrwSheet::GetView);
}

}  // namespace

TEST(RealDrawings, AreReadToTheEndsOfTheirStreams) {
  ForEachDrawing([](CSolidWorksDoc& root, IDrawingDoc*) {
    DrawingDisplayList& list = root.Get<DrawingDisplayList>();
    list.Archive().Pass("[>4100 str] [>8000 skip12]");
    EXPECT_EQ(list.Archive().OutOfStep(), "");
    EXPECT_EQ(list.Layers().unknownEntries, 0);

    const CVBLists::End& end = root.Get<CVBLists>().GetEnd();
    EXPECT_TRUE(end.place);
    EXPECT_EQ(end.place.Left(), end.nodes * (!end.hasModels ? 0 : root.Version() > 4100 ? 12 : 8));
    EXPECT_EQ(end.nodes, list.Layers().views.size());
    EXPECT_EQ(end.unknownEntries, 0);
  });
}

TEST(RealDrawings, HaveTheSheetsAndViewsThatTheyList) {
  ForEachDrawing([](CSolidWorksDoc& root, IDrawingDoc* drawing) {
    CDataParser listed = root.Streams().Find(u"SheetPreviews/SheetNames").Parser();
    const std::vector<IDrwSheet*> sheets = SheetsOf(drawing);
    ASSERT_EQ(sheets.size(), listed.Read<std::uint16_t>());
    for (IDrwSheet* sheet : sheets) {
      const std::u16string name = Answer(sheet, &IDrwSheet::GetName);
      EXPECT_EQ(name, listed.ReadCString());
      // The KeyWords call a section or a detail after its label, the header as any other view.
      std::multiset<std::u16string> views;
      for (IDrwView* view : ViewsOf(sheet)) views.insert(Answer(view, &IDrwView::GetName));
      std::erase_if(views, [](const std::u16string& view) { return view.starts_with(u'*'); });
      for (const KeywordRecord& record : root.Get<Keywords>().Records()) {
        // While the format of a sheet is being edited, it shows no views.
        if (record.element != "Sheet" || record.name() != name || ViewsOf(sheet).empty()) continue;
        EXPECT_LE(std::ranges::count(record.children, "View", &KeywordRecord::element), views.size());
        for (const KeywordRecord& view : record.children) {
          EXPECT_TRUE(!view.name().starts_with(u"Drawing View") ||
                      views.contains(std::u16string(view.name())));
        }
      }
    }
    EXPECT_TRUE(Answer(sheets.at(listed.Read<std::uint32_t>()), &IDrwSheet::IsActive));
  });
}

TEST(RealDrawings, HandOutEveryEntityOnOneOfTheirLayers) {
  ForEachDrawing([](CSolidWorksDoc&, IDrawingDoc* drawing) {
    std::set<std::uint32_t> layers = {0xFFFFFFFF};
    if (ILayerManager* manager = Answer(drawing, &IDrawingDoc::GetLayerManager)) {
      for (ILayer* layer : All(manager, &ILayerManager::GetLayerCount, &ILayerManager::GetLayer)) {
        EXPECT_NE(Answer(layer, &ILayer::GetName), u"");
        layers.insert(Answer(layer, &ILayer::GetId));
      }
    }
    std::set<std::uint32_t> used;
    const auto ask = [&](auto* holder) {
      for (IDrwEntity* entity : EntitiesOf(holder)) {
        AskEverything(*entity, 0);
        std::uint32_t layer = 0;
        entity->GetStyleId(&layer);
        used.insert(layer);
      }
    };
    for (IDrwSheet* sheet : SheetsOf(drawing)) {
      ask(sheet);
      std::ranges::for_each(ViewsOf(sheet), ask);
    }
    EXPECT_THAT(used, testing::IsSubsetOf(layers));
  });
}

TEST(RealDrawings, HavePicturesOfTheSizeThatTheyTell) {
  ForEachDrawing([](CSolidWorksDoc&, IDrawingDoc* drawing) {
    for (IDrwSheet* sheet : SheetsOf(drawing)) {
      for (IDrwPicture* picture : All(sheet, &IDrwSheet::GetPictureCount, &IDrwSheet::GetPicture)) {
        std::uint32_t size = 0;
        std::uint8_t* file = nullptr;
        EXPECT_EQ(picture->GetImageData(&size, &file), READER_RES_OK);
        DeleteMemory(file);
        std::array<double, 2> metres{};
        picture->GetScaledSize(&metres[0], &metres[1]);
        EXPECT_THAT(metres, testing::Each(testing::AllOf(testing::Gt(0.001), testing::Lt(1))));
      }
    }
  });
}

TEST(RealDrawings, PrintTheirLinesThickerFromWeightToWeight) {
  ForEachDrawing([](CSolidWorksDoc&, IDrawingDoc* drawing) {
    float last = 1e-5f;
    for (int weight = 0; weight < 8; ++weight) {
      const auto thickness = std::bit_cast<float>(Answer(drawing, &IDrawingDoc::GetRelationValue, weight));
      EXPECT_TRUE(last <= thickness && thickness < 0.01) << thickness;
      last = thickness;
    }
  });
}

TEST(RealDrawings, ShowModelsThatTheirHeadersName) {
  ForEachDrawing([](CSolidWorksDoc& root, IDrawingDoc*) {
    const CDataParser definition = root.Streams().First(StreamKind::Definition).Parser();
    const auto references = ReadModelReferences(definition, root.Get<Keywords>());
    ASSERT_TRUE(references);
    const std::vector<ExternalObject>& documents = root.Get<CHeader>(-1).Record().references;
    if (references->empty()) return;
    EXPECT_EQ(std::ranges::count(documents, references->front().document, &ExternalObject::index), 1);
  });
}
