#pragma once

#include "avatar/parts/PersonPart.h"

namespace avatar {

class AvatarItemAtlas;
class AvatarPartSprite;
struct AvatarPartTextures;

// A part whose pictures are cut from its item's atlas. It is always loaded, has only one frame, and is invisible in
// views that the atlas lacks.
class AtlasPart : public PersonPart {
 public:
  AtlasPart(const PartDescription& description, AvatarItemAtlas* atlas);

  std::optional<Point> registration(std::string_view stName) const override;
  void draw(platform::Canvas& canvas, const PersonLook& look) override;
  Sprite sprite(const PersonLook& look, double pixelsPerUnit, bool fMayDraw) override;
  std::optional<AvatarPartSprite*> spriteOf(int view, const PersonColors& colors, double pixelsPerUnit, bool fMayDraw);

 protected:
  bool fHasArt(int view) const override { return m_rgtextures[view]; }
  Point pivotOf(int view) const override;
  Rect boundsOf(int view) const override;

 private:
  bool fTexturesReady(int view, int isize, bool fMayDraw);

  const Ref<AvatarItemAtlas> m_atlas;
  ByView<AvatarPartTextures*> m_rgtextures{};
  ByView<Ref<AvatarPartSprite>> m_rgsprite;
  // The view, and the version of the look, for which the mask of a feature was last made.
  std::pair<int, uint32_t> m_viewAndVersionMasked;
};

}  // namespace avatar
