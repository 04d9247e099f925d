/*
 * Builds a card from layers of pictures and text, and animates it. The face is a child that `show`
 * rebuilds for the current id, while glow and shade lie beside it and survive the rebuilding.
 * Flipping scales only the face and moving changes the whole sprite, so both can run at the same
 * time.
 */
#include "games/brannock/shared/CardSprite.h"

#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/Label.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Touch.h"

namespace brannock {
namespace cardSprite_cpp {

// A box on the card, measured from its upper left corner.
constexpr Rect on(double x, double y, double width, double height) {
  // The card's middle is the origin, so its left edge is negative. On a card 300 wide, x = 12
  // would become -150 + 12 = -138.
  return {CardSprite::kRc.x + x, CardSprite::kRc.y + y, width, height};
}

constexpr Rect kRcPicture = on(12, 12, CardManager::kSizePicture.x, CardManager::kSizePicture.y);
constexpr Rect kRcCorner = on(8, 8, 112, 112), kRcSign = on(243, 18, 84, 84), kRcName = on(22, 300, 301, 56);
constexpr Rect kRcPosition = on(26, 364, 120, 64), kRcBeats = on(146, 368, 174, 60), kRcTeam = on(26, 426, 293, 44);
// Overlaps the boxes for position, beats and team. Player cards fill those three and the others
// fill only this one, so they never appear together.
constexpr Rect kRcAbility = on(20, 358, 305, 120);
// Half of a flip; the whole takes 320.
constexpr int32_t kDtickHalfFlip = 160;

}  // namespace cardSprite_cpp

CardSprite::CardSprite(Context& context, int32_t id) : View(context), m_id(id) {
  setTouchGroup(true);
  show();
}

void CardSprite::show() {
  takeAway(m_face);
  m_face = add<View>({});
  // The new face was added on top, so the shade is added again to lie above it.
  if (m_shade) addChild(m_shade);
  // `kFaceDown` is -1 and no card id, so it must be sorted out before the card is looked up.
  m_id == kFaceDown ? void(m_face->addImage("cards/card_back", kRc)) : addFront(cards()[m_id]);
}

void CardSprite::addFront(const CardData& card) {
  using namespace cardSprite_cpp;
  View& face = *m_face;
  face.addImage("cards/front", kRc);
  auto picture = make<ImageX>(CardManager::pictureOf(context, m_id, txman()));
  // Stretches the picture to its box, whatever size it was loaded in.
  picture->setPosition(kRcPicture.x, kRcPicture.y);
  picture->setWidth(kRcPicture.width);
  picture->setHeight(kRcPicture.height);
  face.addChild(picture);
  face.addImage(text("cards/border_marker_", nameOf(card.rarity)), kRc);
  face.addImage(text(card.fPlayer() ? "cards/corner_marker_" : "cards/momentum_frame_", nameOf(card.rarity)),
                kRcCorner);
  face.addImage(card.fPlayer() ? text("icons/rps_", nameOf(signOf(card.position))) : "icons/powerup_icon", kRcSign);
  face.addText(FS(text(card.fPlayer() ? card.value : card.cost)),
               sized(TextStyles::CARD_FANTASY_VALUE, card.fPlayer() ? 84 : 62), kRcCorner);
  face.addText(AbilitiesModel::nameOf(card), TextStyles::CARD_PLAYER_NAME->clone().size(36).centerX().finish(),
               kRcName);
  // Cards other than players end here, with their ability in place of position, beats and team.
  if (!card.fPlayer()) {
    Ref<StyleText> style = TextStyles::CARD_ABILITY_NAME->clone()
                               .size(card.power == Kpower::Boost ? 40 : 33)
                               .leading(-5)
                               .centerXY()
                               .finish();
    Ref<Label> ability = face.mkLabel(AbilitiesModel::describe(card), style, kRcAbility.width);
    HelperDob::addFitted(&face, ability, kRcAbility);
    return;
  }
  face.addText(FS(nameOf(card.position)), TextStyles::CARD_POSITION->clone().size(62).kalignX(Kalign::Left).finish(),
               kRcPosition);
  face.addText(AbilitiesModel::describe(card),
               TextStyles::CARD_TEAM_OR_PHASE->clone().size(33).color(StaticSettings::RPS_STRENGTH_COLOR).finish(),
               kRcBeats);
  face.addText(FS(card.stTeam), sized(TextStyles::CARD_ABILITY_DESC, 32), kRcTeam);
}

void CardSprite::flipTo(int32_t id) {
  // `id()` gives the new card at once, though the old face stays visible until the card is
  // edge-on.
  m_id = id;
  // A flip still under way would otherwise go on changing `scaleX` along with the new one.
  if (m_tweenerFlip) m_tweenerFlip->dispose();
  m_tweenerFlip = mkTweener(m_face, cardSprite_cpp::kDtickHalfFlip, &EasingSine::easeIn);
  m_tweenerFlip->tweenTo("scaleX", 0)->setComplete({this, &CardSprite::onEdge})->start();
}

// Runs when the face has shrunk to no width, so the swap isn't seen. `show` makes a new `m_face`,
// hence the second half needs a new tweener, started after it.
void CardSprite::onEdge() {
  show();
  m_tweenerFlip = tween(m_face, cardSprite_cpp::kDtickHalfFlip)->tweenFromTo("scaleX", 0, 1)->start();
  // Index 0 puts the shine behind the face.
  if (cards()[m_id].rarity == Krarity::Rare) setChildIndex(addAnimation("card_reveal_gold_rare", {}), 0);
}

void CardSprite::moveTo(Point at, double scale, int32_t dtick) {
  // Stopped even for an immediate move, or the old tween would pull the card away from its new
  // place.
  if (m_tweenerMove) m_tweenerMove->dispose();
  if (dtick == 0) return setPosition(at.x, at.y), setScale(scale);
  m_tweenerMove = tween(this, dtick)
                      ->tweenTo("x", at.x)
                      ->tweenTo("y", at.y)
                      ->tweenTo("scaleX", scale)
                      ->tweenTo("scaleY", scale)
                      ->start();
}

void CardSprite::fadeAway() {
  // The card stays on screen while it fades, but from now on it can't be clicked or found by its
  // name.
  setTouchable(false);
  setName({});
  fadeOut(this, kDtickTween, {this, &DisplayObject::removeFromParent, true});
}

void CardSprite::setGlow(Glow glow) {
  takeAway(m_glow);
  if (glow == Glow::None) return;
  // Larger than the card and placed behind it, so only a rim shows. It takes no touches, which
  // keeps that rim from counting as part of the card.
  m_glow = addImage(glow == Glow::Red ? "cards/red_glow" : "cards/yellow_glow", kRc.grown(30, 30));
  m_glow->setTouchable(false);
  setChildIndex(m_glow, 0);
}

void CardSprite::setDimmed(bool fDimmed) {
  if (!fDimmed) return takeAway(m_shade);
  // Repeated calls keep the one shade instead of stacking darker ones.
  if (!m_shade) m_shade = addImage("cards/card_feild_shadow", kRc);
}

void CardSprite::onClick(const Callback<void()>& function) {
  setUseHandCursor(true);
  onTouch({this, &CardSprite::onPointer, function});
}

void CardSprite::onPointer(const Callback<void()>& function, glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(this);
  // Lifts the face by 8 while the pointer hovers and puts it back in any other phase, or when no
  // touch is left. The sprite's own position stays free for `moveTo`.
  m_face->setY(touch && touch->phase == glaze::TouchPhase::Hover ? -8 : 0);
  // A press that is dragged off the card and released there doesn't count. The location is in the
  // card's own coordinates, so `kRc` fits at any scale. The callback comes last, since it may
  // remove the card.
  if (touch && touch->phase == glaze::TouchPhase::Ended && kRc.contains(touch->location(this))) function();
}

}  // namespace brannock
