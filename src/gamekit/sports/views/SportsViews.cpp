/*
 * Holds the drawing helpers that the sports screens share: styled and evenly wrapped labels,
 * stretched strips, particle effects, payout coins and a count badge. The functions keep no state
 * of their own; what they make belongs to the display objects and owners passed in. Only the badge
 * is a view, which is built hidden and shows itself once it gets a count above 0.
 */
#include "gamekit/sports/views/SportsViews.h"

#include <algorithm>

#include "display/coin_animation/Coinbeam.h"
#include "display/particles/ParticleHelper.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/UpperCase.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"

namespace gamekit {

FString stUp(const FString& st) {
  return FS(upperCase(st.toString()));
}

Ref<StyleText> tinted(const Ref<StyleText>& style, uint32_t color) {
  return style->clone().color(color).finish();
}

Ref<Label> mkLabelEven(SpriteXAbstract& sprite, const FString& st, const Ref<StyleText>& style, double widthMost) {
  constexpr double kStep = 50;
  Ref<Label> label = sprite.mkLabel(st, style, widthMost);
  // Narrows the label step by step while the text keeps its height, and stops before a width that
  // needs another line. From 400 it tries 350, 300 and 250; half the width is never reached, so a
  // short text isn't squeezed further.
  for (double width = widthMost - kStep; width > widthMost / 2; width -= kStep) {
    Ref<Label> narrower = sprite.mkLabel(st, style, width);
    if (narrower->height() > label->height()) break;
    label = narrower;
  }
  return label;
}

Ref<SpriteSlice> getSpriteSlice3(Txman* txman, const std::string& stTexture, double width, double height,
                                 double marginLeadingEdge, double marginTrailingEdge) {
  glaze::Texture* texture = txman->create(stTexture);
  // Any negative margin counts as "not given", not only -1.
  auto orThird = [&](double margin) { return margin < 0 ? texture->width() / 3 : margin; };
  return Slice3(orThird(marginLeadingEdge), orThird(marginTrailingEdge))
      .buildTextures(texture)
      ->buildSprite(width, height);
}

void getParticleSystem(ParticleHelper& particles, const std::string& stParticle,
                       const Callback<void(glaze::ParticleSystem*)>& functionOnReady, bool fStartPlaying) {
  using OnReady = Callback<void(glaze::ParticleSystem*)>;
  // Runs when the effect is loaded. Both branches yield the particle system, playing or stopped,
  // and the callback is skipped if there is none.
  auto handOver = [](ParticleHelper* helper, const std::string& name, const OnReady& onReady, bool fStart) {
    if (auto* system = fStart ? helper->startParticle(name) : helper->stopParticle(name)) onReady(system);
  };
  particles.loadParticle(stParticle, {&particles, handOver, stParticle, functionOnReady, fStartPlaying});
}

Celebration::Size sizeOfWin(double coins) {
  using enum Celebration::Size;
  // The limits belong to the higher size: exactly 100,000 is Big and exactly 1,000,000 is Grand.
  return coins >= 1'000'000 ? Grand : coins >= 100'000 ? Big : Small;
}

void showPayout(Autocleaner* autocleaner, DisplayObject* dobCoinBeamStartFrom, int32_t tickAnimationDuration) {
  // The bounds are taken in the object's own coordinates, so the middle is relative to the object
  // that is passed along with it.
  Point middle = dobCoinBeamStartFrom->getBounds(dobCoinBeamStartFrom).center();
  make<Coinbeam>(autocleaner, dobCoinBeamStartFrom, middle.x, middle.y)->startFor(tickAnimationDuration);
}

SpriteNotificationIcon::SpriteNotificationIcon(Autocleaner* autocleanerParent) : SpriteView(autocleanerParent) {
  constexpr double kSize = 90;
  auto style = StyleText::build().ktypeface(Ktypeface::AllerBold).size(48).ktextfit(Ktextfit::None).centerXY().finish();
  addChild(mkImage("shared/icons/badge_count", kSize, kSize));
  addChild(m_label = mkLabelString("", style, kSize, kSize));
  // The badge lies on a button and must not take the touches meant for it.
  setTouchable(false);
  setVisible(false);
}

void SpriteNotificationIcon::setCNotifications(int32_t cNotifications) {
  constexpr int32_t kMostThatFit = 99;
  // Counts above 99 are shown as 99, since the badge has a fixed size and its text isn't fitted to
  // it.
  m_label->setSt(text(std::min(cNotifications, kMostThatFit)));
  setVisible(cNotifications > 0);
}

}  // namespace gamekit
