/*
 * Draws one card of a round and keeps it in step with PlayerCards. The constructor lays out
 * header, squares, footer and bingo button, connects to the signals of PlayerCards and ends with a
 * first update. All cards on the screen hear the same signals, so the handlers first compare the
 * card's id with their own. Lasting state (daubs, lights, button) is set in update, while
 * onSquare, onWon and onFalseClaim add the effects of a moment. Clicks go straight to PlayerCards,
 * and their result comes back through the signals.
 */
#include "games/bingo/hall/views/SpriteCard.h"

#include "core/helpers/HelperNumber.h"
#include "display/layout/Thumb.h"
#include "games/bingo/hall/mavs/MavPowerups.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/TextureButton.h"
#include "services/tweening/Tweener.h"

namespace bingo::hall {
namespace spriteCard_cpp {

// Five rows of 262 below the header end at 200 + 1310 = 1510, where the footer begins. kRcButton
// is relative to the footer's centre.
constexpr Rect kRcHeader{0, 0, 1900, 200}, kRcFooter{0, 1510, 1900, 240}, kRcButton{-380, -100, 760, 200};
constexpr Point kSizeSquare{380, 262}, kToPowerup{125, -62};
constexpr int32_t kDtickPassing = 1400;

// The square in column 2, row 3 lies at x = 760, y = 200 + 786 = 986.
Rect rcOf(const Cardslot& cardslot) {
  return {cardslot.iCol * kSizeSquare.x, kRcHeader.height + cardslot.iRow * kSizeSquare.y, kSizeSquare.x,
          kSizeSquare.y};
}

}  // namespace spriteCard_cpp

SpriteCard::SpriteCard(SpriteBingo* parent, BingoStatics* hall, PlayerCards* cards, int32_t icard, Point fromMeter)
    : SpriteBingo(parent),
      m_hall(hall),
      m_cards(cards),
      m_cardid(cards->rgcard()[icard].cardid),
      m_fromMeter(fromMeter) {
  using namespace spriteCard_cpp;
  const Card& card = cards->rgcard()[icard];
  m_glowSpecial = addPicture("card_9x_bg", Rect{0, 0, kSize.x, kSize.y}.grown(28, 28));
  addPicture("card_header", kRcHeader);
  addPicture("card_footer", kRcFooter);
  // Lies on top of the plain footer, so showing or hiding it is enough to switch between the two.
  m_footerSpecial = addPicture("card_footer_bonus", kRcFooter);
  addSquares(card, icard);
  // The origin of this part is the middle of the button, so that throb and popIn scale it about
  // its centre.
  m_claim = addPart(kRcFooter.center());
  m_buttonBingo = m_claim->addKey("button_bingo", kRcButton, {cards, &PlayerCards::callBingo, m_cardid},
                                  LS("qy.bingo.bingo"), {130});
  m_buttonBingo->setName(text("bingo", icard + 1));

  cards->cardChanged.add({this, &SpriteCard::update});
  cards->squareChanged.add({this, &SpriteCard::onSquare});
  cards->cardWon.add({this, &SpriteCard::onWon});
  cards->claimFalse.add({this, &SpriteCard::onFalseClaim});
  // The signals tell only of later changes, so the first state is drawn here. It must follow
  // addSquares and the button, whose parts update uses.
  update(card);
}

// Adds the parts of all squares in layers, so that each layer takes one draw call.
void SpriteCard::addSquares(const Card& card, int32_t icard) {
  using namespace spriteCard_cpp;
  // The layers are drawn in the order in which they are added: a light lies over its tile, but
  // under the daub and the number.
  Ref<SpriteBingo> tiles = addPart({});
  m_lights = addPart({});
  Ref<SpriteBingo> daubs = addPart({}), numbers = addPart({});
  m_marks = addPart({});
  // The lights lie above the tiles and would otherwise catch the clicks meant for them.
  m_lights->setTouchable(false);
  for (const Cardslot& cardslot : card.rgcardslot) {
    Rect rc = rcOf(cardslot), rcLight = rc.grown(-12, -12);
    auto tile = tiles->addAt(make<glaze::TextureButton>(m_assets->getTexture("tile_number_bg")), {rc.x, rc.y});
    tile->setSize(rc.width, rc.height);
    tile->setName(text("card", icard + 1, "bingo"[cardslot.iCol], cardslot.iRow + 1));
    // The click toggles the daub, so the second half of a double click would undo the first.
    tile->fOncePerDoubleClick = true;
    tile->clickAction = {m_cards.get(), &PlayerCards::toggleDaub, m_cardid, cardslot.isquare()};

    SpriteCardslot& slot = m_rgslot[cardslot.isquare()];
    // A transparent child of the tile, which enlarges the area for touches without changing the
    // picture. updateReach sets its height.
    tile->addChild(slot.reach = mkQuad(rc.width, rc.height, 0, 0));
    slot.light = m_lights->addAt(mkQuad(rcLight.width, rcLight.height, 0xFFD21F), {rcLight.x, rcLight.y});
    slot.light->setVisible(false);
    slot.daub = daubs->addPictureAt(cardslot.fFreeSpace() ? "tile_free" : "tile_daub", rc.center());
    if (cardslot.bingval.fBall())
      numbers->addNumber(cardslot.bingval.v, rc, {150, kColorInk, Kalign::Center, Kalign::Center, Ktypeface::AHDN});
    showPowerup(cardslot);
  }
}

// Squares are lower than a fingertip on a phone. One whose number has been called takes the finger from its neighbours.
void SpriteCard::updateReach(const Cardslot& cardslot) {
  // forThumb gets the height as it is in the parent's coordinates, and its result is divided by
  // the scale again. If it gave 200 for a card at scale 0.5, the reach would be 400 high and start
  // at (262 - 400) / 2 = -69, so it stays centred on the tile. The tile then moves to the top of
  // its layer, because otherwise a neighbour would win where they overlap.
  DisplayObject* reach = m_rgslot[cardslot.isquare()].reach;
  bool fDue = !cardslot.fDaubed && fBingvalCalled(m_hall->rgbingvalCalled, cardslot.bingval);
  double height = spriteCard_cpp::kSizeSquare.y, heightReach = fDue ? forThumb(height * scaleY()) / scaleY() : height;
  reach->setHeight(heightReach);
  reach->setY((height - heightReach) / 2);
  Container* tile = reach->parent();
  if (fDue) tile->parent()->setChildIndex(tile, tile->parent()->cchild() - 1);
}

// Also runs for each card after every ball, since SpriteGame fires cardChanged then. It must
// therefore bear being repeated with an unchanged card.
void SpriteCard::update(const Card& card) {
  if (card.cardid != m_cardid || fDisposed()) return;
  m_glowSpecial->setVisible(card.f10xCard);
  m_footerSpecial->setVisible(card.f10xCard);
  for (const Cardslot& cardslot : card.rgcardslot) {
    m_rgslot[cardslot.isquare()].daub->setVisible(cardslot.fDaubed);
    updateReach(cardslot);
  }
  m_buttonBingo->setEnabled(!card.fLocked);
  m_claim->setVisible(!card.fPrizeGiven());

  std::optional<CardPat> winning = card.winningSquares(m_hall->rgbingvalCalled);
  bool fThrob = winning && !card.fPrizeGiven();
  // Acts only when the state flips. Otherwise each update would start the effect again.
  if (std::exchange(m_fThrobbing, fThrob) != fThrob) fThrob ? throb(m_claim, 1.15) : popIn(m_claim, 1.1);
  // A card with a prize but no winning squares gets an empty pattern, which turns all its lights
  // off.
  if (winning || card.fPrizeGiven()) return showLights(winning.value_or(CardPat()), false);

  // The sound plays only for squares that weren't lit before. If A was lit and now A and B are
  // due, B remains and it plays; at the next update nothing remains. So this comparison must come
  // before showLights, which overwrites m_squaresLit.
  CardPat last = CardPatController::getLastDaubForBingoFromRgCardPat(card.daubs(), CardPatController::rgcardpatBingo());
  if (last.getSubWith(m_squaresLit) != CardPat()) m_hall->sounds->play(m_hall->sounds->OneLeft);
  showLights(last, last != CardPat());
}

void SpriteCard::showLights(CardPat squares, bool fBlinking) {
  m_squaresLit = squares;
  for (int32_t i = 0; i < CardPat::kSquares; ++i)
    m_rgslot[i].light->setVisible(squares.fDaub(i / DIMENSION, i % DIMENSION));
  // Blinking may have stopped at any alpha, so it is reset first. The layer blinks as a whole,
  // which keeps its squares in time with each other.
  m_lights->setAlpha(1);
  fBlinking ? blink(m_lights) : stopTween(m_lights);
}

void SpriteCard::showPowerup(const Cardslot& cardslot) {
  using namespace spriteCard_cpp;
  // A reference, so that the new picture is kept in the slot. The old one goes first, and a square
  // without a power-up to show ends up with none.
  Ref<glaze::Image>& image = m_rgslot[cardslot.isquare()].powerup;
  takeAway(image);
  if (!fBonus(cardslot.kpowerup) && !fDaubsItself(cardslot.kpowerup)) return;
  image = m_marks->addPictureAt(getIconTileImageSt(cardslot.kpowerup), rcOf(cardslot).center() + kToPowerup);
  popIn(image, 2);
}

// Daubed only animates the daub; whether it is visible is up to update. The power-up cases call
// showPowerup, because update leaves those icons alone.
void SpriteCard::onSquare(const Cardslot& cardslot, Ksquare ksquare) {
  if (cardslot.cardid != m_cardid || fDisposed()) return;
  Point middle = spriteCard_cpp::rcOf(cardslot).center();
  switch (ksquare) {
    case Ksquare::Daubed:
      return popIn(m_rgslot[cardslot.isquare()].daub, 1.6);
    case Ksquare::Checked:
      return animateAutoCorrect(cardslot);
    case Ksquare::Fixed:
      return void(addPassing(middle)->addPictureAt("tile_check", {}));
    case Ksquare::PowerupComing:
      return animatePowerupTo(cardslot);
    case Ksquare::PowerupLost:
      addPassing(middle)->addPictureAt("tile_powerup_lose", {});
      return showPowerup(cardslot);
    case Ksquare::PowerupLanded:
      return showPowerup(cardslot);
    case Ksquare::Collected:
      if (cardslot.powerupCoins > 0) coinBeam(this, middle);
      if (fBonus(cardslot.kpowerup)) addPassing(middle)->addPictureAt(getIconImageSt(cardslot.kpowerup), {});
  }
}

// Lets one square flash. If all squares do, that makes a wave of light from corner to corner.
void SpriteCard::animateAutoCorrect(const Cardslot& cardslot) {
  // The delay grows with row plus column: the first square flashes at once, the opposite corner
  // after (4 + 4) * 60 = 480 ms. Ping-pong brings alpha back to 0 before the flash is removed.
  constexpr int32_t kDtickFlash = 160, kDtickStep = 60;
  Rect rc = spriteCard_cpp::rcOf(cardslot).grown(-12, -12);
  Ref<DisplayObject> flash = addAt(mkQuad(rc.width, rc.height, 0x6FE3FF), {rc.x, rc.y});
  flash->setTouchable(false);
  flash->setAlpha(0);
  tween(flash, kDtickFlash)
      ->tweenTo("alpha", 0.7)
      ->setDelay((cardslot.iRow + cardslot.iCol) * kDtickStep)
      ->setPingPong(true)
      ->setComplete({flash.get(), &DisplayObject::removeFromParent, true})
      ->start();
}

void SpriteCard::animatePowerupTo(const Cardslot& cardslot) {
  if (iRarity(cardslot.kpowerup) < 0) return;
  Point to = spriteCard_cpp::rcOf(cardslot).center();
  // The start is given in the parent's coordinates, but the picture is a child of the card. For a
  // card at x = 450 with scale 0.5, a parent's x of 2450 becomes (2450 - 450) / 0.5 = 4000.
  Ref<glaze::Image> image = addPictureAt(getIconImageSt(cardslot.kpowerup), matrix().inverse().apply(m_fromMeter));
  tween(image, MavPowerups::kDtickFlight, &EasingSine::easeInOut)
      ->tweenTo("x", to.x)
      ->tweenTo("y", to.y)
      ->setComplete({image.get(), &glaze::Image::removeFromParent, true})
      ->start();
}

// The tween moves and fades the part itself, so callers can fill it after it has started, and
// needn't keep or remove it.
Ref<SpriteBingo> SpriteCard::addPassing(Point at) {
  Ref<SpriteBingo> part = addPart(at);
  tween(part, spriteCard_cpp::kDtickPassing, &EasingCubic::easeIn)
      ->tweenTo("y", at.y - 120)
      ->tweenTo("alpha", 0)
      ->setComplete({part.get(), &SpriteBingo::removeFromParent, true})
      ->start();
  return part;
}

void SpriteCard::onWon(const Card& card) {
  using spriteCard_cpp::kRcFooter;
  if (card.cardid != m_cardid) return;
  // Unlike a passing notice, the prize stays. It takes the place of the button, which update hides
  // once the prize is given.
  Ref<SpriteBingo> prize = addPart(kRcFooter.center());
  prize->addText(LS("qy.bingo.card_prize", nameOfPlace(card.place), HelperNumber::format(card.coinWon)),
                 {-700, -100, 1400, 200}, heavy(120));
  popIn(prize, 0.2);
  coinBeam(this, kRcFooter.center());
}

void SpriteCard::onFalseClaim(const Card& card) {
  if (card.cardid != m_cardid) return;
  Ref<SpriteBingo> notice = addPassing(kSize * 0.5);
  notice->addPicture("toast_bg", {-700, -200, 1400, 400});
  notice->addText(LS("qy.bingo.bad_bingo"), {-700, -200, 1400, 400}, {170});
}

}  // namespace bingo::hall
