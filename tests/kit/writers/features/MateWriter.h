#pragma once

#include "archive/LayoutText.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/features/ReferenceWriter.h"

// Writes the mates of an assembly from version 4700 on. What comes before List() stands in its model.
class MateWriter : public ArchiveWriter {
 public:
  // What a "moPlaneRef_w" has behind its entity.
  static constexpr Layout kWrapperEnd = "u16 obj u32*2 u16*2 u32*4 stamp skip88 transform skip24";

  explicit MateWriter(std::int32_t version) : ArchiveWriter(version), version_(version) {
    Object("moUnknown_c").Object("moNodeName_c").String(u"car").Zeros(40);
  }

  MateWriter& List(std::uint32_t count) {
    list_ = Data().size();
    if (version_ > 7000) U32(LastObject() + 1);
    Count(count);
    return *this;
  }

  MateWriter& Head(const char* className, std::u16string_view name, int alignment = 1) {
    Object(className).Feature(name).Fill("featuretail skip12 [>11000 u32] [>15000 u32]");
    U16(alignment, 0).U8(0);
    return *this;
  }

  // Up to its values. Its entities are faces that the features 1, 2 … have made in "wheel-1@nut-2".
  MateWriter& Mate(const char* className, std::u16string_view name, int entities = 2, int alignment = 1) {
    Head(className, name, alignment);
    if (version_ > 10000) {  // two stand-ins, the second null
      U32(2, 0).Object("moPlaneRef_w").Object("moCompRefPlane_c").Null().Zeros(90).U32(1).Null();
    }
    Null().U32(entities);
    for (int i = 1; i <= entities; ++i) Face(i);
    Fill("skip8 obj skip6 [>4700 str*2]");
    return *this;
  }

  ArchiveWriter& Component() {
    Object("moChainComponent_c").U16(2);
    if (chain_ != 0) return Reference(chain_).U32(0);
    chain_ = Object("moReferenceChain_c").LastObject();
    U16(1).Object("moExtFeatureList_c").U32(2);
    PathName(1, u"wheel-1"), PathName(2, u"nut-2");
    return Fill("u32 str u32 u32");
  }
  void PathName(int id, std::u16string_view name) {
    Object("moExtFeature_c").Fill("obj*2 skip7 str [>8000 str] [>9000 str] [>12000 str] [>13000 str] skip5");
    U32(id).Object("moCStringHandle_c").String(name).Null().U32(0);
  }

  MateWriter& Face(int feature) {
    Object("moPlaneRef_w").Object("moCompFace_c");
    Component().Fill("u32*2 contextend u8");
    WriteTopology(*this, "moFaceRef_c", {{74, feature, 1000, 0, 5}}).Fill("[>9000 u32] [>13000 skip8] u16");
    Fill(kWrapperEnd);
    return *this;
  }

  MateWriter& Dimension(double value, const char* className = "moDisplayDistanceDim_c", double most = 0,
                        double least = 0) {
    Handle(className).Object("ParallelPlaneDistanceDim_c").U32(0);
    return Parameter(value, most, least);
  }

  // What stands before the tag of a dimension.
  MateWriter& Handle(const char* className = "moDisplayDistanceDim_c") {
    Object(className).U16(3).Zeros(60).Object("moFeatureDimHandle_c");
    Fill("[=4700 skip63] [>4700 obj skip40 instance skip25]");
    return *this;
  }

  MateWriter& Parameter(double value, double most = 0, double least = 0) {
    Object("moLengthParameter_c").Object("moNodeName_c").String(u"D1");
    Fill("skip12 nodeend obj").F64(value).U8(0).Object("moDimTolerance_c").U32(2, 0).F64(most, least);
    Fill("skip25 str*2 skip32 [>9000 u32] [>11000 str*3 u32] skip40");
    return *this;
  }

  CDataParser Model() const { return CDataParser(Bytes(Data()).first(list_), version_); }
  Bytes Mates() const { return Bytes(Data()).subspan(list_); }
  DocumentWriter AddTo(DocumentWriter document) const {
    return document.Add(u"Contents/Config-0", Buffer(Data().begin(), Data().begin() + list_))
        .Add(u"Contents/Config-0-MatesList", Buffer(Data().begin() + list_, Data().end()));
  }

 private:
  std::int32_t version_;
  std::size_t list_ = 0;
  std::uint32_t chain_ = 0;
};
