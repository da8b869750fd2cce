/*
 * Wraps the parsed line style and text format of drawing entities for the host. Both classes only
 * refer to their records, so whoever makes them must keep the record alive.
 */
#pragma once

#include "api/Drawing.h"
#include "objects/Host.h"
#include "sheets/Styles.h"

/* Shared by CDrwStyle and CLayer, so that both tell a weight in the same way. */
READER_RES HandOutWeight(std::uint32_t* kind, double* thickness, const LineWeight& weight);

class CDrwStyle final : public IDrwStyle, private HostObject {
 public:
  CDrwStyle(std::recursive_mutex& lock, const DrawingStyle& style) : HostObject(lock), style_(style) {}

  READER_RES GetColor(double** color) override;
  /* The index is worked out by the record, while the name below is the stored text and may be
     missing. */
  READER_RES GetLineStyleIndex(std::uint32_t* index) override {
    return HandOut(index, style_.LineStyleIndex());
  }
  READER_RES GetLineStyleName(WideChar** name) override { return GiveIfAny(name, style_.lineStyle); }
  READER_RES GetLineWeight(std::uint32_t* kind, double* thickness) override {
    return HandOutWeight(kind, thickness, style_.weight);
  }

 private:
  const DrawingStyle& style_;
};

class CDrwTextFormat final : public IDrwTextFormat, private HostObject {
 public:
  CDrwTextFormat(std::recursive_mutex& lock, const DrawingTextFormatRecord& format)
      : HostObject(lock), format_(format) {}

  /* The numbered names say little, so go by the field: GetSize1, GetSize2 and GetSize3 give
     height, angle and line spacing, and GetWord1 and GetWord2 give effects and points. */
  READER_RES GetSize2(double* angle) override { return HandOut(angle, format_.angle); }
  READER_RES GetFaceName(WideChar** name) override { return Give(name, format_.faceName); }
  READER_RES GetWord1(std::uint32_t* effects) override { return HandOut(effects, format_.effects); }
  READER_RES GetSize3(double* lineSpacing) override { return HandOut(lineSpacing, format_.lineSpacing); }
  READER_RES GetSize1(double* height) override { return HandOut(height, format_.height); }
  READER_RES GetWord2(std::uint32_t* points) override { return HandOut(points, format_.points); }
  READER_RES GetFactor1(double* widthFactor) override { return HandOut(widthFactor, format_.widthFactor); }

 private:
  const DrawingTextFormatRecord& format_;
};
