#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "archive/formats/Inflate.h"
#include "archive/formats/PropertySet.h"
#include "kit/real/RealDocuments.h"
#include "platform/CompoundFileWriter.h"
#include "platform/Text.h"

TEST(RealFormats, HoldBodiesThatTheKernelWrote) {
  constexpr StreamKind kinds[] = {StreamKind::Body, StreamKind::Partition, StreamKind::CaBody,
                                  StreamKind::CaBodyPartition};
  ForEachDocument([&](const RealDocument&, CSolidWorksDoc& root) {
    for (const StreamKind kind : kinds) {
      for (const Stream* stream : root.Streams().All(kind)) {
        const Buffer body = root.Inflate(stream->Data()).value_or(Buffer());
        EXPECT_EQ(std::string(body.begin(), body.end()).substr(0, 2), "PS")
            << WideToUtf8(stream->StoredPath());
      }
    }
  });
}

TEST(RealFormats, HoldPropertySetsWithoutLooseEnds) {
  constexpr PropertyType blob{65};  // the only type that is passed over
  const auto isPrintable = [](std::u16string_view text) {
    return std::all_of(text.begin(), text.end(),
                       [](char16_t c) { return c >= u' ' || c == u'\r' || c == u'\n'; });
  };
  ForEachDocument([&](const RealDocument&, CSolidWorksDoc& root) {
    for (const Stream& stream : root.Streams()) {
      const std::u16string& name = stream.Name();
      if (!stream.Folder().empty() || !(name.ends_with(u"Information") || name.ends_with(u"-Properties")))
        continue;
      const std::vector<PropertySet> sets = ReadPropertySets(stream.Data());
      EXPECT_EQ(sets.size(), stream.Parser().Peek<std::uint32_t>(24));
      for (const PropertySet& set : sets) {
        std::set<std::uint32_t> ids = {0};
        for (const Property& property : set.properties) {
          EXPECT_EQ(property.value.index() == 0, property.type == blob);
          const auto* text = std::get_if<std::u16string>(&property.value);
          EXPECT_TRUE(!text || isPrintable(*text)) << WideToUtf8(*text);
          EXPECT_TRUE(ids.insert(property.id).second);
        }
        for (const auto& [id, text] : set.names)
          EXPECT_TRUE(ids.contains(id) && isPrintable(text)) << WideToUtf8(text);
      }
    }
  });
}

TEST(RealFormats, SurviveACopy) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    if (!document.isCompoundFile) return;
    const std::optional<File> file = File::Open(document.path);
    const auto original = CompoundFile::Open(*file);
    CompoundFileWriter writer;
    for (const CompoundFile::Entry& entry : original->Entries()) {
      if (entry.isStorage) {
        writer.AddStorage(entry.Path(), entry.classId);
      } else {
        writer.AddStream(entry.Path(), original->Read(entry).value());
      }
    }
    const Buffer bytes = writer.Write();
    const auto copy = CompoundFile::Open(Bytes(bytes));
    ASSERT_EQ(copy->Entries().size(), original->Entries().size());
    for (std::size_t i = 0; i < copy->Entries().size(); ++i) {
      const CompoundFile::Entry& entry = original->Entries()[i];
      EXPECT_EQ(copy->Entries()[i].Path(), entry.Path());
      EXPECT_EQ(copy->Entries()[i].classId, entry.classId);
      EXPECT_EQ(copy->Read(copy->Entries()[i]), original->Read(entry));
    }
  });
}
