#include "avatar/parts/AtlasPart.h"

#include "avatar/loading/AvatarItemAtlas.h"
#include "platform/picture/Canvas.h"

namespace avatar {

AtlasPart::AtlasPart(const PartDescription& description, AvatarItemAtlas* atlas)
    : PersonPart(description), m_atlas(atlas) {
  std::string_view stName = description.source;
  stName = stName.substr(0, stName.find('.'));
  for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
    m_rgtextures[view] = atlas->getPartTexturesWithView(stName, view);
    m_rgfLeftOut[view] = !m_rgtextures[view] && role() != Role::Feature;
  }
  setLoaded();
}

Point AtlasPart::pivotOf(int view) const {
  return m_rgtextures[view] ? m_rgtextures[view]->pivot : Point();
}

Rect AtlasPart::boundsOf(int view) const {
  return m_rgtextures[view]->bounds();
}

std::optional<Point> AtlasPart::registration(std::string_view stName) const {
  if (!viewArt()) return {};
  const auto& regs = m_rgtextures[viewArt()]->regs;
  auto found = regs.find(stName);
  return found == regs.end() ? std::nullopt : std::optional(found->second);
}

void AtlasPart::draw(platform::Canvas& canvas, const PersonLook& look) {
  if (viewArt()) m_atlas->draw(canvas, *m_rgtextures[viewArt()], look.colors);
}

AvatarPartSprite* AtlasPart::spriteOf(int view, const PersonColors& colors, double pixelsPerUnit) {
  if (!m_rgtextures[view]) return nullptr;
  if (!m_rgsprite[view]) m_rgsprite[view] = make<AvatarPartSprite>(*m_rgtextures[view]);
  m_rgsprite[view]->setColors(colors);
  m_rgsprite[view]->setCoarse(*m_rgtextures[view], m_atlas->fCoarseServes(pixelsPerUnit));
  return m_rgsprite[view];
}

PersonPart::Sprite AtlasPart::sprite(const PersonLook& look, double pixelsPerUnit, bool) {
  AvatarPartSprite* sprite = spriteOf(viewArt(), look.colors, pixelsPerUnit);
  auto* head = headMask ? dynamic_cast<AtlasPart*>(headMask.get()) : nullptr;
  std::pair viewAndVersion{m_view, look.version};
  if (sprite && head && head->viewArt() && std::exchange(m_viewAndVersionMasked, viewAndVersion) != viewAndVersion) {
    auto mask = make<AvatarPartSprite>(*head->m_rgtextures[head->viewArt()]);
    mask->setMatrix(fromHead);
    sprite->setMask(mask);
  }
  return sprite;
}

}  // namespace avatar
