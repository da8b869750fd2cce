#pragma once

#include <functional>

#include "kit/writers/ArchiveWriter.h"

// Writes a tolerance scheme of version 16000 with what no real model shows. Its first record is a folder:
//
//   AnnotationWriter out;
//   out.Folder({[&] { out.Note(u"Deburr"); }}).End();
class AnnotationWriter : public ArchiveWriter {
 public:
  using Write = std::function<void()>;
  using Writes = std::initializer_list<Write>;

  explicit AnnotationWriter(int records = 1);
  AnnotationWriter& Folder(Writes annotations, Writes dimensions = {});
  // Each geometry is a face whose ids are its own id.
  AnnotationWriter& End(std::initializer_list<int> geometries = {});

  void Note(std::u16string_view stored, std::u16string_view shown = u"");  // the property "a" is "one"
  // The function writes its stack.
  void Balloon(std::uint32_t ownerIndex, const Write& stack);
  void DatumTarget(std::uint32_t flags);
  void FinishSymbol(std::int32_t kind, std::uint32_t flags);
  // Its frame has items of these keys, whose values are 10 more, and two groups in its second datum.
  void SecondFormGtol(std::initializer_list<int> keys);
  // It measures that feature, and lies 1 above the plane of x and y. The function writes what its class adds.
  void Dimension(std::string_view className, int feature, std::initializer_list<double> points,
                 const Write& own);

  void Plane(int id, int geometry);
  void Pattern(int id, std::initializer_list<int> members);

 private:
  void Display(std::string_view className, std::string_view dataClass, const Write& content,
               std::uint32_t ownerIndex = 0);
  void Text(std::u16string_view text);
  void PlacedText(std::u16string_view text = u"");
  void FeatureReference(std::string_view className, int id);
};
