#include <algorithm>
#include <bitset>
#include <cmath>

#include "config/annotations/Build.h"
#include "document/geometry/Geometry.h"

namespace {

constexpr double kResolution = 1e-8;
constexpr double kBelowPlane = 0.0001;

Vector Between(const Vector& a, const Vector& b, double share) {
  return {a[0] + share * (b[0] - a[0]), a[1] + share * (b[1] - a[1]), a[2] + share * (b[2] - a[2])};
}

// The vertex of the angle between the line through the first two points and that through the others.
Vector Vertex(const std::array<Vector, 4>& p) {
  const auto isNear = [](double apart) { return std::abs(apart) <= kResolution; };
  if (std::ranges::all_of(p[0] - p[2], isNear)) return Between(p[1], p[2], 0.5);
  const Vector normal = Cross(p[2], p[3]);
  return Between(p[0], p[1], -Dot(p[0], normal) / Dot(p[1] - p[0], normal));
}

// Moves points and vectors into the frame of the dimension.
void Place(const DisplayDim_c& record, DisplayDimBlock& block) {
  block.transformA = record.measure ? record.measure->placement : kIdentity;
  if (record.radialTransform) block.transformA = *record.radialTransform * block.transformA;
  block.transformA[14] -= kBelowPlane;
  block.transformB = Inverse(block.transformA).value_or(kIdentity);

  std::array<Vector, 4> p;
  std::ranges::transform(record.points, p.begin(), [&](const Vector& it) { return block.transformB * it; });
  Transform rotation = block.transformB;
  rotation[12] = rotation[13] = rotation[14] = 0;
  auto& [first, second, third] = block.dimension.points = {p[0], p[2], Vector()};
  auto& [a, b] = block.dimension.vectors = {rotation * record.vectors[0], rotation * record.vectors[1]};
  if (block.kind == DisplayDimKind::Distance || block.kind == DisplayDimKind::Radial) third = second;
  if (block.kind != DisplayDimKind::Angular) return;
  third = Vertex(p);
  const std::optional<Vector> leg = Normalized(first - third);
  if (leg && std::abs(std::abs(Dot(*leg, a)) - 1) > kResolution) std::swap(a, b);
}

void TellRadial(const DisplayDim_c& record, std::uint32_t standard, DisplayDimBlock& block) {
  const std::bitset<8> flags = record.radialFlags;
  block.radialFlagA = !flags[4];
  block.radialFlagB = flags[0];
  block.radialFlagC = flags[6];
  if (block.radialFlagC) {
    block.radialStyle = record.radialTransform ? 7 : 8;
  } else if (!block.radialFlagA) {
    block.radialStyle = flags[5] ? 0 : flags[2] ? 1 : 2;
  } else if (standard == 0 || standard == 7) {  // ANSI, as it is or changed
    block.radialStyle = flags[1] ? 6 : 4;
  } else {
    block.radialStyle = (flags[1] && !flags[7] ? 6 : 4) - flags[2];
  }
}

void TakeStyle(const DisplayDim_c& record, const AnnotationStyle& style, std::int32_t version,
               DisplayDimBlock& block) {
  const AnnotationStyle::OfDimension* ofKind = block.kind == DisplayDimKind::Distance  ? &style.linear
                                               : block.kind == DisplayDimKind::Angular ? &style.angular
                                               : block.kind == DisplayDimKind::Radial  ? &style.radius
                                                                                       : nullptr;
  if (!ofKind) return;
  block.style = block.radialFlagC && version > 3800 ? style.linear.style
                : block.radialFlagA                 ? style.diameter.style
                                                    : ofKind->style;
  if (version <= 4400) return;
  if (record.place.lines.leader.isOfDocument) block.dimension.a = ofKind->a;
  if (record.place.lines.extension.isOfDocument) block.dimension.b = ofKind->b;
}

void TakeDefaults(const DisplayDim_c& record, const AnnotationDefaults& defaults, DisplayDimBlock& block) {
  constexpr std::uint32_t kLastArrowStyle = 11, kLastSelect = 3;
  if (block.styleUnset && defaults.style) TakeStyle(record, *defaults.style, defaults.version, block);
  for (std::uint32_t& arrow : block.wordPair) {
    if (arrow > kLastArrowStyle) arrow = defaults.style ? defaults.style->arrowStyle : 0;
  }
  for (std::uint32_t& select : block.select) {
    if (select > kLastSelect) select = 0;
  }
  block.unitFromDocument = block.unit == Units::kNotSet;
  const Units::Unit& unit =
      block.kind == DisplayDimKind::Angular ? defaults.units.angle : defaults.units.length;
  if (block.unitFromDocument) block.unit = unit.code;
}

}  // namespace

Annotation BuildDisplayDimension(const DisplayDim_c& record, const AnnotationDefaults& defaults) {
  Annotation annotation;
  annotation.kind = AnnotationKind::DisplayDimension;
  annotation.ownerIndex = record.place.ownerIndex;
  annotation.views = record.place.views;
  annotation.textFormat =
      record.textFormat || !defaults.style ? record.textFormat : defaults.style->gtol.font;

  DisplayDimBlock& block = annotation.content.emplace<DisplayDimBlock>(record.block);
  block.dimension.a = record.place.lines.leader;
  block.dimension.b = record.place.lines.extension;
  if (const Measure* measure = record.measure) {
    annotation.attachments = measure->entities;
    block.dimension.direction = measure->direction;
    if (measure->parameter) {
      block.dimension.name = measure->parameter->name;
      block.dimension.value = measure->parameter->value;  // that of the record is 0 for a radius
    }
    if (measure->tolerance) block.dimension.tolerance = measure->tolerance->block;
  }
  Place(record, block);
  annotation.transform = block.transformA;
  if (block.kind == DisplayDimKind::Radial) TellRadial(record, defaults.standard, block);
  TakeDefaults(record, defaults, block);
  return annotation;
}
