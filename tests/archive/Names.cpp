#include <gtest/gtest.h>

#include "Features/annotations/TextFormat.h"
#include "Features/looks/VisualProperties.h"
#include "config/Header.h"
#include "config/assembly/ComponentTree.h"
#include "kit/writers/models/AssemblyWriter.h"
#include "kit/writers/streams/HeaderWriter.h"

// Each annotation, body, face or component would get its copy of these.
TEST(Names, AreCutWhereManyGetACopy) {
  const std::u16string name(5000, u'x');
  ArchiveWriter font(9000), look(9000);
  CDataParser inFont = font.String(name).Parser(), inLook = look.Zeros(12).String(u"").String(name).Parser();
  EXPECT_EQ(ReadCharFormat(inFont).faceName->size(), 2048);
  EXPECT_EQ(ReadVisualProperties(inLook).path.size(), 2048);

  HeaderWriter header(9000);
  header.Object("suObList").Count(1);
  header.Named(1, name, {});
  EXPECT_EQ(ReadDocumentHeader(header.Parser()).objects.at(0).name.size(), 2048);

  const TestAssembly assembly{.components = {},
                              .more = "<swReference swName='" + std::string(5000, 'x') + "'/>"};
  EXPECT_EQ(ReadComponentXml(AsBytes(assembly.Xml()), 0)->instances.at(0).name.size(), 2048);
}
