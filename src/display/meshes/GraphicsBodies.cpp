#include "display/meshes/GraphicsBodies.h"

#include <algorithm>
#include <cmath>

#include "Features/Placement.h"
#include "archive/LayoutText.h"
#include "archive/StoredTag.h"
#include "document/geometry/Geometry.h"

namespace {

// The head of the first item's first array. Before it stand the number of items, a word and that of facets;
// behind it the number of facets again.
constexpr std::uint8_t kFirstArray[] = {4, 0, 0, 0, 8, 0, 0, 0, 2, 0, 0, 0};
constexpr std::int64_t kBeforeFirstArray = 12;

// The id in the last head of a feature before this place and behind the limit.
std::optional<std::int32_t> FindFeatureId(CDataParser in, std::int64_t limit) {
  while (in.FindBytesBackward(kTextMarker, limit)) {
    in.Back(kShortTagSize);
    if (in.Read<std::uint16_t>() > kClassMark) {
      in.Skip(sizeof kTextMarker);
      in.Skip(2 * in.Read<std::uint8_t>() + 8);  // the name, flags
      return in.Read<std::int32_t>();
    }
    in.Back(1);
  }
  return {};
}

// Groups place items and hold other groups. Their matrices are never multiplied: of those around an item the
// first counts that moves it.
class Groups {
 public:
  Groups(CDataParser& in, GraphicsBody& body) : body_(body), ofItem_(body.items.size()) {
    std::vector<std::pair<std::uint32_t, std::uint32_t>> nesting;
    in.Times(in.Read<std::int32_t>(), [&] {
      const auto group = static_cast<std::uint32_t>(body.transforms.size());
      body.transforms.push_back(ReadMatrix(in));
      in.Times(in.Read<std::int32_t>(), [&] { nesting.emplace_back(in.Read<std::uint32_t>(), group); });
      in.Times(in.Read<std::int32_t>(), [&] {
        const auto item = in.Read<std::uint32_t>();
        if (in && item < ofItem_.size()) ofItem_[item].push_back(group);
      });
    });
    holders_.resize(body.transforms.size());
    for (const auto& [inner, outer] : nesting) {
      if (inner < holders_.size()) holders_[inner].push_back(outer);
    }
    body.transforms.push_back(kIdentity);
  }

  // Where a group stands in several others, its items stand in as many places, while there are copies left.
  void Place(std::int64_t& copiesLeft) {
    const auto forks = Climb([&](std::uint32_t group) { return Moves(group) || holders_[group].size() > 1; });
    const auto moves = Climb([&](std::uint32_t group) { return Moves(group); });
    std::vector<GraphicsBody::Piece> copies;
    for (GraphicsBody::Piece& piece : body_.pieces) {
      for (const std::uint32_t group : ofItem_[piece.item]) {
        piece.transform = moves[group];
        const std::uint32_t fork = forks[group];
        if (fork == None() || Moves(fork)) continue;
        for (std::size_t i = 1; i < holders_[fork].size() && copiesLeft > 0; ++i, --copiesLeft)
          copies.push_back({piece.item, moves[holders_[fork][i]]});
      }
    }
    body_.pieces.insert(body_.pieces.end(), copies.begin(), copies.end());
  }

 private:
  static Transform ReadMatrix(CDataParser& in) {
    Placement placement;
    in.Read(&placement.rotation);
    in.Skip(8);
    in.Read(&placement.translation);
    in.Read(&placement.scale);
    in.Skip(8);
    return placement.Matrix();
  }

  std::uint32_t None() const { return static_cast<std::uint32_t>(holders_.size()); }  // has the identity
  bool Moves(std::uint32_t group) const { return !IsIdentity(body_.transforms[group]); }

  // For each group the first that is wanted on the way through the first holders; none in a circle.
  template <class IsWanted>
  std::vector<std::uint32_t> Climb(IsWanted isWanted) const {
    std::vector<std::uint32_t> found(None(), None());
    std::vector<bool> isSeen(None());
    for (std::uint32_t start = 0; start < None(); ++start) {
      std::vector<std::uint32_t> way;
      std::uint32_t group = start;
      while (!isSeen[group]) {
        isSeen[group] = true;
        way.push_back(group);
        if (isWanted(group)) {
          found[group] = group;
        } else if (!holders_[group].empty()) {
          group = holders_[group].front();
        }
      }
      for (const std::uint32_t passed : way) found[passed] = found[group];
    }
    return found;
  }

  GraphicsBody& body_;
  std::vector<std::vector<std::uint32_t>> ofItem_;
  std::vector<std::vector<std::uint32_t>> holders_;
};

GraphicsBody ReadRecord(CDataParser& in, std::int64_t& copiesLeft) {
  GraphicsBody body;
  in.Times(in.Read<std::int32_t>(), [&] {
    in.Skip(4);
    const FacetRecord facets = ReadFacetArrays(in);
    in.Skip(4);
    const auto colour = in.Read<std::uint32_t>();
    if (!in) return;
    if (!facets.facets.empty()) body.pieces.push_back({static_cast<std::uint32_t>(body.items.size())});
    body.items.push_back({facets, colour});
  });
  Groups(in, body).Place(copiesLeft);
  in.Pass("f64*9 skip8 f64*4");  // one more matrix
  return body;
}

}  // namespace

std::vector<GraphicsBody> FindGraphicsBodies(CDataParser in) {
  if (!CDataParser(in).FindClassHeader("moPictureFeature_c")) return {};
  std::vector<GraphicsBody> bodies;
  std::int64_t copiesLeft = in.Size() / 4;
  std::int64_t searched = 0;  // for heads
  std::int32_t featureId = -1;
  while (in.FindBytes(kFirstArray)) {
    CDataParser record = in;
    in.Skip(sizeof kFirstArray);
    record.Back(kBeforeFirstArray);
    if (!record || record.Peek<std::uint32_t>(kBeforeFirstArray - 4) != in.Peek<std::uint32_t>()) continue;
    featureId = FindFeatureId(record, searched).value_or(featureId);
    searched = record.Position();
    GraphicsBody body = ReadRecord(record, copiesLeft);
    body.featureId = featureId;
    if (record || !body.items.empty()) bodies.push_back(std::move(body));
    in.Seek(std::max(in.Position(), record.Position()));
  }
  return bodies;
}
