#pragma once

#include <array>
#include <optional>

#include "kit/writers/display/DisplayWriter.h"

// These write the streams of drawings of that version. A point is told by one number, its x.
constexpr std::int32_t kDrawingVersion = 16000;

// A list of shapes and styles.
class Entries {
 public:
  ArchiveWriter& Entry(std::uint32_t code);  // its data are to follow
  Entries& Mark(std::uint32_t code);         // one without data
  Entries& Point(double x);
  Entries& Line(double from, double to = 0);
  Entries& Arc(double x);
  Entries& Conic(double x, std::uint32_t kind);  // its vectors A to D count up from x
  Entries& Polyline(const std::vector<double>& points);
  Entries& Arrow(const std::vector<double>& points);
  Entries& Text(double x, std::u16string_view text = u"a");
  Entries& Symbol(double x, const Entries& parts);
  Entries& Style(std::uint8_t red, std::u16string_view lineStyle = u"HIDDEN", std::uint32_t id = 0);
  Entries& Layer(std::uint8_t red, std::array<int, 3> codes = {}, std::uint32_t lineStyle = 99);
  Entries& Format(std::u16string_view face);
  Entries& Group(std::uint32_t kind, std::uint32_t value);

  void WriteTo(ArchiveWriter& out) const { out.Count(count_).Append(out_.Data()); }

 private:
  ArchiveWriter out_{kDrawingVersion};
  std::uint32_t count_ = 0;
};

struct TestSheet {
  Entries entries{};
  std::u16string name = u"Sheet1";
};

struct TestView {
  // Its line fonts are called after it and their slots: "a0", "a1" …
  struct Component {
    std::int32_t key;
    std::u16string name;
    std::int16_t layer;
  };

  std::uint32_t sheet = 0, kind = 2, modeA = 0, modeB = 0;
  std::int32_t nameId = 0;
  double scale = 1, shift = 0;
  Entries first{}, second{};
  std::vector<double> crop{};
  std::vector<std::vector<double>> breaks{};
  std::vector<double> breakDirections{};
  std::vector<Component> usual{}, changed{};
};

struct TestDisplayList {
  std::vector<TestSheet> sheets{{}};
  std::vector<TestView> views{};
  std::vector<std::uint32_t> oleSheets{};

  // It has the line style "DOTS", the line font "Auxilliary", and no pictures: their count ends it.
  Buffer Write() const;
};

struct TestItem {
  std::vector<double> points;
  std::int32_t component = 0;
  std::optional<std::u16string> lineStyle{};  // gives it a style of its own
  std::int16_t weight = 3;
  bool beginsHatch = false;
  std::int32_t styleId = -1;
};

struct TestNode {
  std::vector<TestItem> visible{}, hidden{}, crossHatches{}, tangent{}, hatchLoops{}, uncropped{};
  std::optional<double> shift{};
  std::vector<TestNode> parts{};
};

// With a model, all nodes show the assembly whose look and components this writes.
Buffer WriteVBLists(const std::vector<TestNode>& nodes,
                    const std::function<void(DisplayWriter&)>& model = {});

// Into the stream "Definition", of version 9000. Its id is the digit that its name ends with.
void WriteModelReference(ArchiveWriter& out, std::u16string_view name, std::uint32_t document,
                         std::uint32_t configuration, std::uint32_t stamp);
