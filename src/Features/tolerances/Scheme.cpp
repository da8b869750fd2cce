/*
 * Reads the tolerance scheme: recognised features, references to them, tolerances and the geometry
 * of faces. These types read what their classes have in common and then pass the layout from the
 * row of the actual class. Ids tie the results together, since faces and members hold numbers that
 * the schema's map and the features' own ids answer to.
 */
#include "Features/tolerances/Scheme.h"

#include "Features/Feature.h"
#include "archive/LayoutText.h"

void SchemeItem::Serialize(su_CArchive& in) {
  if (std::int32_t read; in.Read(&read)) id = read;
  in.Skip(4);
}

void moSwiftXRef_c::Serialize(su_CArchive& in) {
  in.Pass("context");
  in.Times(in.ReadCount(), [&] {
    const auto* item = dynamic_cast<const SchemeItem*>(in.PassObject());
    // Null objects, other classes and items without an id leave no gap, so ids can be shorter than
    // the count.
    if (item && item->id) ids.push_back(*item->id);
  });
  in.Pass(Class().layout);
}

void moSwiftX_c::Serialize(su_CArchive& in) {
  id = ReadFeature(in).id;
  in.Pass("featuretail u32*2 str*2 [>3800 u32]");
  if (Class().kind != Single) {
    instances = in.ReadCount();
    in.Times(instances, [&] {
      const auto* instance = in.ReadIf<moSwiftXRef_c>();
      if (instance) members.insert(members.end(), instance->ids.begin(), instance->ids.end());
    });
  }
  // Handing over this object as the reader sends the objects of the layout to ReadObject, which
  // collects the faces.
  in.CDataParser::Pass(Class().layout, *this);
}

bool moSwiftX_c::ReadObject(CDataParser& in, std::string_view className) {
  auto& archive = static_cast<su_CArchive&>(in);
  if (!className.starts_with("moSwiftF")) return archive.PassObject(className);
  const auto* face = archive.ReadIf<SchemeItem>(className);
  if (face && face->id) faces.push_back(*face->id);
  return face;
}

void moSwiftXGeom_c::Serialize(su_CArchive& in) {
  face = in.ReadIf<moCompX_c>("moCompFace_c");
  in.Skip(20);
  in.Pass(Class().layout);
}

void moSwiftGtolX::Serialize(su_CArchive& in) {
  in.Pass("feature u32 featuretail");
  if (std::uint32_t read; in.Read(&read)) display = read;
  if (const auto* reference = in.ReadIf<moSwiftXRef_c>("moSwiftFeatureRef_c")) features = reference->ids;
  in.Pass("skip36 {3: str u32} skip40 [>4400 u32 str] [>14000 u32 str*5 skip84] [>15000 skip12]");
  in.Pass(Class().layout);
}

void moSwiftSchema_c::Serialize(su_CArchive& in) {
  in.Pass("obj<moNodeName_c> u32*4 [>9000 str] u16 [>5000 u32]");
  records = in.ReadObjects();
  in.Pass("u32 u16 str*2 u32");
  in.Times(in.Read<std::int16_t>(), [&] {
    const auto id = in.Read<std::int32_t>();
    const auto* geometry = in.ReadIf<moSwiftXGeom_c>();
    // With a repeated id, emplace keeps the first face.
    if (geometry && geometry->face) faces.emplace(id, geometry->face);
  });
}
