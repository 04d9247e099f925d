/*
 * Draws one bingo card, daubs it as balls are called, and moves it between its pile and the table.
 * The game view calls attemptDaubWithBingval() for a ball and later moves the card according to
 * how many daubs it still needs. A bingo isn't shown when it is daubed but once the card has its
 * place on the table, and is then claimed by a press or by a timer. The optional table index
 * drives much of this: it decides the outlines, the sounds and whether the card counts as part of
 * a pile.
 */
#include "games/bingo/solo/views/SpriteCard.h"

#include "core/helpers/HelperNumber.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace bingo::solo {
namespace spriteCard_cpp {

constexpr Point kSizeSquare{90, 70};
constexpr Point kAtFirstPlace{690, 470}, kStepPlace{500, 395}, kAtFirstPile{355, 1830}, kAtDealer{1440, 700};
constexpr int32_t kPlacesInRow = 4, kDtickAutoClaim = 1200;
constexpr double kStepPile = 310, kDyInPile = -5, kScalePile = 0.6;
constexpr Rect kRcWhole{0, 0, 1, 1}, kRcClaim{-170, 60, 340, 100};

// Squares are numbered row by row around the card's middle. On a five by five card, square 12
// starts at (-45, -35) and is 90 by 70, so its centre is the origin.
Rect rcOfSquare(int32_t isquare) {
  return {(isquare % DIMENSION - 2.5) * kSizeSquare.x, (isquare / DIMENSION - 2.5) * kSizeSquare.y, kSizeSquare.x,
          kSizeSquare.y};
}

}  // namespace spriteCard_cpp

SpriteCard::SpriteCard(SpriteBingo* parent, const Solo& solo, const Claimed& functionClaimed)
    : SpriteBingo(parent), Solo(solo), m_functionClaimed(functionClaimed) {
  addChild(m_squares = make<glaze::QuadBatch>());
  addChild(m_outlines = make<glaze::QuadBatch>());
  setVisible(false);
}

SpriteCard::~SpriteCard() = default;

void SpriteCard::init(const Card& card, int32_t icard) {
  m_card = card;
  m_icard = icard;
  m_itable = m_isquareGreen = std::nullopt;
  m_fBingoReceived = m_fBuried = false;
  takeAway(m_bingo);
  takeAway(m_daubNew);
  // A slide or shrink left from the last round would otherwise go on moving the card, or hide it
  // after it was dealt.
  stopTween(this);
  setVisible(false);
  drawSquares();
  showOneAway();
}

void SpriteCard::drawSquares() {
  using namespace spriteCard_cpp;
  m_squares->reset();
  m_squares->add(m_assets->getTexture("bg_card"), kRcWhole, kRcCard);
  if (m_fBuried) return;
  for (int32_t isquare = 0; Bingval bingval : m_card.rgbingval) {
    bool fDaubed = m_card.daubs.fDaub(isquare / DIMENSION, isquare % DIMENSION);
    // White is a number not yet daubed, green the daub of the latest ball, and red an older one.
    const char* color = !fDaubed ? "white_" : isquare == m_isquareGreen ? "green_" : "red_";
    std::string name = bingval.fFree() ? "center" : text(color, bingval.v);
    if (!bingval.fEmpty()) m_squares->add(m_assets->getTexture(name), kRcWhole, rcOfSquare(isquare));
    ++isquare;
  }
}

void SpriteCard::showOneAway() {
  using namespace spriteCard_cpp;
  m_outlines->reset();
  // Outlines mark the squares that would complete a bingo, and only on a table card that lacks
  // exactly one daub.
  if (m_card.minDaubsNeededForBingo != 1 || !m_itable) return stopTween(m_outlines);
  for (int32_t isquare = 0; isquare < CardPat::kSquares; ++isquare) {
    if (!m_card.oneLeftContributors.fDaub(isquare / DIMENSION, isquare % DIMENSION)) continue;
    m_outlines->add(m_assets->getTexture("daub_outline"), kRcWhole, rcOfSquare(isquare));
  }
  blink(m_outlines);
}

// Daubs.

void SpriteCard::showGreenToRedDaubs() {
  // Without a green square there is nothing to redraw, so this is cheap to call on every card for
  // every ball.
  if (!std::exchange(m_isquareGreen, std::nullopt)) return;
  takeAway(m_daubNew);
  drawSquares();
}

SpriteCard::Daub SpriteCard::attemptDaubWithBingval(Bingval bingval, bool fStreak) {
  // A card that already has its bingo takes no more daubs. Otherwise the green square is set here,
  // or cleared if the card lacks the number.
  if (m_card.minDaubsNeededForBingo == 0 || !(m_isquareGreen = m_card.attemptDaubWithBingval(bingval))) return Missed;
  // A buried card records the daub but gets no picture, as its numbers aren't drawn.
  if (!m_fBuried) {
    m_daubNew = addPictureAt(text("green_", bingval.v), spriteCard_cpp::rcOfSquare(*m_isquareGreen).center());
    popIn(m_daubNew, m_itable ? 2.5 : 1.5);
  }
  play(m_itable ? m_sounds->NumberDaub : m_sounds->NumberDaubLower);

  // The count has to be renewed after the daub and before showOneAway() and fBingoAnimating(),
  // which both read it.
  bool fCloser = m_card.updateMinDaubsNeeded();
  if (fCloser && m_card.minDaubsNeededForBingo == 1) {
    play(m_itable ? m_sounds->ContributingDaubFlash : m_sounds->NumberDaubShake);
  }
  showOneAway();
  if (!fBingoAnimating()) return Daubed;
  m_fStreak = fStreak;
  return Bingo;
}

void SpriteCard::showBingo() {
  using namespace spriteCard_cpp;
  // Both a finished slide and an unchanged place lead here, so a bingo already on show is left
  // alone.
  if (m_bingo || !fBingoAnimating()) return;
  m_bingo = addPart({});
  m_bingo->addKey("bg_card_highlight", kRcCard, {this, &SpriteCard::claim, true});
  m_bingo->addText(m_fStreak ? LS("qy.bingosolo.streak") : LS("qy.bingosolo.bingo"), {-235, -175, 470, 130},
                   {112, kColorGold});
  m_bingo->addText(FS(HelperNumber::format(double(m_card.coinsTotal))), {-235, -55, 470, 100}, {84});
  m_bingo->addPicture("button_rules_up", kRcClaim);
  Ref<glaze::Image> fill = m_bingo->addPicture("auto_claim_fill", kRcClaim.grown(-14, -14));
  m_bingo->addText(LS("qy.bingosolo.claim"), kRcClaim, {62});
  // The filling bar is also the clock: when it is full after 1200 ms, the card claims by itself.
  m_bingo->tween(fill, kDtickAutoClaim)
      ->tweenFrom("scaleX", 0)
      ->setComplete({this, &SpriteCard::claim, false})
      ->start();
  popIn(m_bingo, 0.5);
  bingoShown.fire(this);
}

void SpriteCard::claim(bool fManualButtonPress) {
  // The press and the timer can both arrive, and the flag lets only the first one pay out. It is
  // set before the callback, so the game view no longer counts this card as showing a bingo.
  if (std::exchange(m_fBingoReceived, true)) return;
  m_bingo->setTouchable(false);
  m_functionClaimed(this, fManualButtonPress);
  tween(this, kDtickMove, &EasingBack::easeIn)
      ->tweenTo("scaleX", 0.05)
      ->tweenTo("scaleY", 0.05)
      ->setComplete({this, &SpriteCard::setVisible, false})
      ->start();
}

// Places.

std::optional<int32_t> SpriteCard::ipile() const {
  return m_itable || m_fBingoReceived ? std::nullopt : std::optional(m_icard % kPiles);
}

void SpriteCard::setBuried(bool fBuried) {
  if (std::exchange(m_fBuried, fBuried) == fBuried) return;
  takeAway(m_daubNew);
  drawSquares();
}

// Card 19 goes to pile 3 as its third card: x = 355 + 3 * 310 = 1285, y = 1830 - 2 * 5 = 1820.
Point SpriteCard::atPile() const {
  using namespace spriteCard_cpp;
  return kAtFirstPile + Point{m_icard % kPiles * kStepPile, m_icard / kPiles * kDyInPile};
}

void SpriteCard::slide(Point to, double scale, const Done& functionDone) {
  tween(this, kDtickMove, &EasingSine::easeInOut)
      ->tweenTo("x", to.x)
      ->tweenTo("y", to.y)
      ->tweenTo("scaleX", scale)
      ->tweenTo("scaleY", scale)
      ->setComplete({this, [](SpriteCard*, const Done& function) { function(); }, functionDone})
      ->start();
}

void SpriteCard::drop() {
  using namespace spriteCard_cpp;
  setPosition(kAtDealer.x, kAtDealer.y);
  setScale(1);
  setVisible(true);
  slide(atPile(), kScalePile);
}

void SpriteCard::moveToTableIndex(int32_t itable) {
  using namespace spriteCard_cpp;
  std::optional<int32_t> itableBefore = std::exchange(m_itable, itable);
  // A card that keeps its place doesn't slide, so onPlaced() won't come and the bingo has to be
  // shown from here.
  if (itableBefore == itable) return showBingo();
  setBuried(false);
  // The outlines depend on being on the table, so they are renewed when the card comes from a
  // pile, not when it merely changes place.
  if (!itableBefore) showOneAway();
  play(m_sounds->CardMove);
  slide(kAtFirstPlace + Point{itable % kPlacesInRow * kStepPlace.x, itable / kPlacesInRow * kStepPlace.y}, 1,
        {this, &SpriteCard::onPlaced});
}

void SpriteCard::onPlaced() {
  play(m_sounds->CardPlace);
  showBingo();
}

void SpriteCard::moveToPile() {
  if (!std::exchange(m_itable, std::nullopt)) return;
  showOneAway();
  play(m_sounds->CardShuffle);
  slide(atPile(), spriteCard_cpp::kScalePile);
}

void SpriteCard::showGameOverCollapse() {
  showGreenToRedDaubs();
  if (!m_fBingoReceived) moveToPile();
}

}  // namespace bingo::solo
