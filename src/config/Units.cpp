#include "config/Units.h"

#include <array>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "config/CMgrHdr.h"
#include "document/SolidWorksDoc.h"

namespace {

// By the index that is stored. Below version 7000 there were fewer volumes, in another order.
constexpr std::array<std::uint8_t, 4> kAngles{11, 12, 13, 14};
constexpr std::array<std::uint8_t, 4> kMasses{15, 16, 17, 18};
constexpr std::array<std::uint8_t, 6> kForces{40, 41, 42, 43, 44, 45};
constexpr std::array<std::uint8_t, 21> kVolumes{24, 25, 26, 19, 20, 21, 28, 27, 22, 23, 29,
                                                30, 31, 32, 33, 34, 35, 36, 37, 38, 39};
constexpr std::array<std::uint8_t, 11> kOldVolumes{19, 20, 21, 22, 23, 24, 24, 25, 26, 27, 28};

template <std::size_t kCount>
std::uint32_t Code(const std::array<std::uint8_t, kCount>& codes, std::uint16_t index,
                   std::uint32_t other = Units::kNotSet) {
  return index < kCount ? codes[index] : other;
}

class UnitsReader {
 public:
  explicit UnitsReader(CDataParser in) : in_(in) {}

  Units Read() {
    if (in_.FindClassHeader("moUnitsTable_c")) in_.Times(in_.ReadCount(), [&] { ReadRecord(); });
    return units_;
  }

 private:
  void ReadRecord() {
    const std::string_view record = names_.Read(in_).className;
    if (!record.ends_with("Units_c")) return in_.Fail();  // a drawing's scales, behind the units
    if (record == kLength) return ReadLength(units_.length, units_.dualLength);
    const std::uint32_t decimals = ReadDecimals();
    if (record == "moAngleUserUnits_c") {
      units_.angle = {Code(kAngles, in_.Read<std::uint16_t>(), kAngles[0]), decimals};
    } else if (record == "moDensityUnits_c") {
      ReadDensity();
    } else if (record == "moUnitSysUnits_c") {
      units_.system = in_.Read<std::uint16_t>();
    } else if (record == "moForceUnits_c") {
      units_.force = Code(kForces, in_.Read<std::uint16_t>());
    } else if (record == "moPowerUnits_c" || record == "moEnergyUnits_c" || record == "moTimeUnits_c") {
      in_.Skip(2);
    } else if (record == "moPercentUserUnits_c") {
      in_.Skip(4);
    }
  }

  std::uint32_t ReadDecimals() {
    const auto decimals = in_.Peek<std::uint32_t>();
    in_.Pass("units");
    return decimals;
  }

  // A second record follows where lengths are shown in two units.
  void ReadLength(Units::Unit& unit, Units::Unit& dual) {
    unit.decimals = ReadDecimals();
    unit.code = in_.Read<std::uint16_t>();
    if (in_.Version() <= 2200 || !names_.Read(in_, kLength)) return;
    dual.decimals = ReadDecimals();
    dual.code = in_.Read<std::uint16_t>();
    in_.Skip(2);
  }

  void ReadDensity() {
    if (in_.Version() > 2200) {
      const auto volume = in_.Read<std::uint16_t>();
      units_.volume =
          in_.Version() > 6000 ? Code(kVolumes, volume) : Code(kOldVolumes, volume, kOldVolumes[0]);
      units_.mass = Code(kMasses, in_.Read<std::uint16_t>());
    }
    if (in_.Version() > 2500 && in_.Read<std::uint8_t>() && names_.Read(in_, kLength)) {
      Units::Unit length, dual;
      ReadLength(length, dual);
    }
    in_.Pass("[>8000 u32 u16]");
  }

  static constexpr std::string_view kLength = "moLengthUserUnits_c";

  CDataParser in_;
  ClassNames names_ = ClassNames::InMidStream();
  Units units_;
};

const Stream& FindUnits(CSolidWorksDoc& root) {
  const StreamDirectory& streams = root.Streams();
  if (root.Info().type == DocumentType::Drawing) return streams.First(StreamKind::Definition);
  const CMgrHdr& configurations = root.Get<CMgrHdr>();
  if (configurations.Result() == READER_RES_OK) {
    const std::uint32_t active = configurations.Active().id;
    const Stream& stream = streams.OfConfig(StreamKind::Config, static_cast<std::int32_t>(active));
    if (stream) return stream;
  }
  return streams.First(StreamKind::Config);
}

}  // namespace

Units ReadUnits(CDataParser in) { return UnitsReader(in).Read(); }

CUnit::CUnit(CSolidWorksDoc& root) {
  const Stream& stream = FindUnits(root);
  result_ = stream.Result(READER_RES_FAILED);
  units_ = ReadUnits(stream.Parser());
}
