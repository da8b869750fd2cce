#include "objects/appearance/Appearances.h"

#include "document/SolidWorksDoc.h"

CAppearance* Appearances::Of(const Look& look) {
  if (!look) return nullptr;
  if (const auto known = byLook_.find(look); known != byLook_.end()) return &known->second;
  return &byLook_.try_emplace(look, root_.GetSession().lock, MakeAppearance(*look, root_)).first->second;
}

CAppearance* Appearances::InColoursOf(const Look& textured, const Look& coloured) {
  if (const auto known = mixed_.find({textured, coloured}); known != mixed_.end()) return &known->second;
  Appearance mixed = Of(textured)->Value();
  const Appearance& colours = Of(coloured)->Value();
  mixed.colour = colours.colour;
  mixed.lighting = colours.lighting;
  if (root_.Version() > 4400) {
    mixed.secondaryColour = colours.secondaryColour;
    mixed.optionalValues = colours.optionalValues;
  }
  return &mixed_.try_emplace({textured, coloured}, root_.GetSession().lock, std::move(mixed)).first->second;
}

CAppearance* Appearances::OfColour(std::uint32_t colour, const Look& litAs) {
  Appearance appearance{.colour = ToColour(colour), .optionalValues = {}};
  if (litAs) appearance.lighting = litAs->lighting;
  return &byColour_.try_emplace({colour, litAs}, root_.GetSession().lock, std::move(appearance))
              .first->second;
}
