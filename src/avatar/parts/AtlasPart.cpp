/*
 * Shows a part with textures cut from an atlas. The constructor looks up the textures of all
 * views. spriteOf has them cut when a size is first needed, and keeps one sprite per view, which
 * it recolours and resizes when asked again. sprite adds the head's shape as a mask. If cutting is
 * needed but not permitted, the result is empty, in contrast to the null for a view without art.
 */
#include "avatar/parts/AtlasPart.h"

#include "avatar/loading/AvatarItemAtlas.h"
#include "avatar/parts/PersonPartGpu.h"
#include "platform/picture/Canvas.h"

namespace avatar {

AtlasPart::AtlasPart(const PartDescription& description, AvatarItemAtlas* atlas)
    : PersonPart(description), m_atlas(atlas) {
  std::string_view stName = description.source;
  // Cuts the name at its first dot; without a dot, find returns npos and the whole name stays.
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
  // Needs a view for which fHasArt is true, as the pointer isn't checked.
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

bool AtlasPart::fTexturesReady(int view, int isize, bool fMayDraw) {
  if (m_rgtextures[view]->fCut(isize)) return true;
  if (!fMayDraw) return false;
  Rect bounds = m_rgtextures[view]->bounds();
  PersonPartGpu::Drawing drawing(bounds.width * bounds.height);
  m_atlas->cut(*m_rgtextures[view], isize);
  return true;
}

std::optional<AvatarPartSprite*> AtlasPart::spriteOf(int view, const PersonColors& colors, double pixelsPerUnit,
                                                     bool fMayDraw) {
  if (!m_rgtextures[view]) return nullptr;
  int isize = m_atlas->isizeFor(pixelsPerUnit);
  if (!fTexturesReady(view, isize, fMayDraw)) return {};
  if (!m_rgsprite[view]) m_rgsprite[view] = make<AvatarPartSprite>(*m_rgtextures[view], isize);
  m_rgsprite[view]->setColors(colors);
  m_rgsprite[view]->setSize(*m_rgtextures[view], isize);
  return m_rgsprite[view].get();
}

PersonPart::Sprite AtlasPart::sprite(const PersonLook& look, double pixelsPerUnit, bool fMayDraw) {
  std::optional<AvatarPartSprite*> sprite = spriteOf(viewArt(), look.colors, pixelsPerUnit, fMayDraw);
  // Passes on both the empty and the null result, as neither has a sprite to mask.
  if (!sprite || !*sprite) return sprite;
  auto* head = headMask ? dynamic_cast<AtlasPart*>(headMask.get()) : nullptr;
  std::pair viewAndVersion{m_view, look.version};
  if (head && head->viewArt() && m_viewAndVersionMasked != viewAndVersion) {
    int isize = head->m_atlas->isizeFor(pixelsPerUnit);
    if (!head->fTexturesReady(head->viewArt(), isize, fMayDraw)) return {};
    // Recorded once the head's textures are ready, so that a call that had to return early is
    // followed by another try.
    m_viewAndVersionMasked = viewAndVersion;
    auto mask = make<AvatarPartSprite>(*head->m_rgtextures[head->viewArt()], isize);
    mask->setMatrix(fromHead);
    (*sprite)->setMask(mask);
  }
  return sprite;
}

}  // namespace avatar
