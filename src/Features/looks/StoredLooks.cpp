/*
 * Reads the looks stored for faces and bodies, and finds the material of a body. Face and body
 * looks come as plain lists. Body materials come in two parts, looks by atom and links from atoms
 * to look numbers, which ReadMaterials gathers into one BodyMaterials. That list is either read at
 * a known place by ReadBodyMaterials or searched for in raw bytes by FindBodyMaterials; the two
 * differ only in how a look is read. BodyMaterials::Find then goes from an atom to the path of its
 * look.
 */
#include "Features/looks/StoredLooks.h"

#include <set>

#include "Features/references/ComponentEntities.h"
#include "Features/references/References.h"
#include "archive/LayoutText.h"
#include "archive/Names.h"

namespace {

FaceLook ReadFace(su_CArchive& in) {
  const auto* face = in.ReadIf<moCompTopology_c>();
  if (!face) return {};
  // The look stays null for the caller to fill in. Of several id lists only the first is used.
  return {nullptr, face->atomId, face->entity.idLists.empty() ? IdList() : face->entity.idLists.front()};
}

// The last atom of a list that ends with a 0, if it does not end by itself.
std::int32_t ReadLastAtom(su_CArchive& in) {
  // At least one atom is read, even for a count of 0. With a count of 3, the atoms 7, 9, 12 give
  // 12, while 7, 0 stops early and gives 0.
  std::int32_t count = std::max(in.Read<std::int32_t>(), 1);
  std::int32_t atom = 0;
  while (count-- > 0 && (atom = in.Read<std::int32_t>()) != 0) {
  }
  return atom;
}

template <class ReadOne>
BodyMaterials ReadMaterials(CDataParser& in, ReadOne readLook) {
  BodyMaterials read;
  in.Times(in.Read<std::int32_t>(), [&] {
    const auto atom = in.Read<std::int32_t>();
    const Look look = readLook();
    // An entry without a look is left out, though its atom has been read. For a repeated atom or
    // number, emplace keeps the first look.
    if (!look) return;
    read.byAtom.emplace(atom, look);
    if (in.Version() > 5000) read.byNumber.emplace(look->lastWord, look);
  });
  in.Times(in.Read<std::int32_t>(), [&] {
    in.Skip(4);
    in.Times(in.Read<std::int32_t>(), [&] {
      const auto atom = in.Read<std::int32_t>();
      // A number with all bits set means no link, so Find returns nothing for that atom.
      if (const auto number = in.Read<std::uint32_t>(); number != 0xFFFFFFFF)
        read.links.emplace(atom, number);
    });
  });
  return read;
}

}  // namespace

Look ReadLook(CDataParser& in) {
  Look look = std::make_shared<VisualProperties>(ReadVisualProperties(in));
  // A look that was cut short is given as null, so callers need only test the pointer.
  return in ? look : nullptr;
}

std::vector<FaceLook> ReadFaceLooks(su_CArchive& in) {
  std::vector<FaceLook> looks;
  in.Times(in.Read<std::int32_t>(), [&] {
    in.Skip(4);
    // The look is stored ahead of the face, but ReadFace returns a whole new FaceLook, so it is
    // held apart and moved in afterwards.
    Look look = ReadLook(in);
    FaceLook face = ReadFace(in);
    face.look = std::move(look);
    const std::int32_t atom = in.Version() > 4100 ? ReadLastAtom(in) : 0;
    const auto identifier = in.Read<std::uint32_t>();
    if (atom != 0) face.inKernel = {atom, identifier};
    if (in) looks.push_back(std::move(face));
  });
  return looks;
}

std::vector<BodyLook> ReadBodyLooks(su_CArchive& in) {
  std::vector<BodyLook> looks;
  in.Times(in.Read<std::int32_t>(), [&] {
    in.Skip(4);
    Look look = ReadLook(in);
    const auto* body = in.ReadIf<moCompBodyX_c>();
    in.Pass("[<4400 skip8] [>4100 a:u32 !a(u32) {a: u32}]");
    // Comes after the trailing fields are passed, so that an entry without a body still leaves the
    // reader at the next one.
    if (!in || !body) return;
    looks.push_back({std::move(look), static_cast<std::int32_t>(body->id)});
    if (body->reference) looks.back().idLists = body->reference->idLists;
  });
  return looks;
}

void moFaceColorConfig_c::Serialize(su_CArchive& in) {
  face = ReadFace(in);
  if (const auto* look = in.ReadObject<moVisualProperties_c>()) face.look = look->properties;
}

BodyMaterials ReadBodyMaterials(su_CArchive& in) {
  return ReadMaterials(in, [&] {
    const auto* look = in.ReadIf<moVisualProperties_c>();
    return look ? look->properties : nullptr;
  });
}

// It is known by its first look, whose second text names a material.
BodyMaterials FindBodyMaterials(CDataParser in) {
  // In bytes 4 + 4 + 2 + 12. Stepping back by this from the first text reaches the count.
  constexpr std::int64_t kBeforeTexts = 22;  // the count, an atom, a tag and three colours
  // The parser is a copy, so the search does not move the caller's. A match needs a positive
  // count, a plausible atom and a second text, directly behind the first, that is short enough and
  // contains a '|'. Otherwise the search goes on behind the marker.
  for (; in.FindBytes(kTextMarker); in.Skip(sizeof kTextMarker)) {
    CDataParser list = in, text = in;
    list.Back(kBeforeTexts);
    if (list.Peek<std::int32_t>() <= 0 || list.Peek<std::int32_t>(4) < kFirstAtom) continue;
    text.Pass("str");
    const std::int64_t length = text.StartsWith(kTextMarker) ? text.ReadCStringLength() : 0;
    if (length > kLongestSought || text.ReadWideChars(length).find(u'|') == std::u16string::npos) continue;
    // The lambda and ReadMaterials work on the same list parser, so the tag and the look are
    // consumed in step with the other fields.
    return ReadMaterials(list, [&] { return PassTag(list) ? ReadLook(list) : nullptr; });
  }
  return {};
}

std::u16string_view BodyMaterials::Find(std::int32_t atomId,
                                        const std::map<std::int32_t, std::int32_t>& atomsBefore) const {
  const auto link = links.find(atomId);
  // Without a link there is no material, even if byAtom knows the atom.
  if (link == links.end()) return {};
  if (const auto look = byNumber.find(link->second); look != byNumber.end()) return look->second->path;
  // The look of the first atom that the body has been.
  constexpr std::size_t kLongestPast = 10'000;
  std::set<std::int32_t> past{atomId};
  for (auto step = atomsBefore.find(atomId); step != atomsBefore.end();
       step = atomsBefore.find(step->second)) {
    // Ends the walk when an atom comes round again, which would otherwise loop forever, or when
    // the chain grows too long.
    if (!past.insert(step->second).second || past.size() > kLongestPast) break;
  }
  // The set is sorted, so the lowest atom is tried first: with 30 from 20 and 20 from 12, the
  // order is 12, 20, 30.
  for (const std::int32_t atom : past) {
    if (const auto look = byAtom.find(atom); look != byAtom.end()) return look->second->path;
  }
  return {};
}
