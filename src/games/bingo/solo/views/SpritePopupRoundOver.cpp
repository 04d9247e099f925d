/*
 * Shows what a finished round has won, as a timed sequence. show() reads the three amounts from
 * the round's statics, lets scheduleCards() bring in a picture for each bingo, and starts
 * m_timerCount for the first row. From there countUp() and onCounted() hand control to each other
 * through that one timer, row by row, until the total ends in finishCounting() and celebrate(). If
 * a purchase begins earlier, showPurchasing() cuts the sequence short.
 */
#include "games/bingo/solo/views/SpritePopupRoundOver.h"

#include <algorithm>

#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace bingo::solo {
namespace spritePopupRoundOver_cpp {

using Self = SpritePopupRoundOver;

// Times are in milliseconds. kCardsHeard limits the card sounds and also the length of the whole
// deal, which is at most 10 * 200 = 2000.
constexpr int32_t kDtickCoinTween = 1250, kDtickBetweenCounts = 250, kDtickCard = 200, kCardsHeard = 10;
constexpr Rect kRcCards{kRcPanel.x + 60, 740, kRcPanel.width - 120, 260};
constexpr double kYRows = 1040, kDyRow = 125;

}  // namespace spritePopupRoundOver_cpp

SpritePopupRoundOver::SpritePopupRoundOver(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide,
                                           const Done& fnOnChangeBet)
    : SpritePopupBetAbstract(parent, solo, fnOnHide), m_fnOnChangeBet(fnOnChangeBet) {
  using namespace spritePopupRoundOver_cpp;
  addPanel(this, "bg_summary", LS("qy.bingosolo.gameresults"));
  // This text takes the same box as the card pictures. show() hides it, and finishCounting()
  // brings it back when the total is not above zero.
  m_labelTryAgain = addText(LS("qy.bingosolo.tryagain"), kRcCards, {140});
  const FString rgstCaption[] = {LS("qy.bingosolo.bingos"), LS("qy.bingosolo.streakbonus"),
                                 LS("qy.bingosolo.totalpayout")};
  for (Row row : {Bingos, Combos, Total}) {
    Letters letters{row == Total ? 100. : 76., row == Total ? kColorGold : 0xFFFFFF, Kalign::Right};
    // The rows lie at y = 1040, 1165 and 1290. Captions end at x = 1420 and amounts begin at 1500,
    // so they face each other across a gap.
    double y = kYRows + int32_t(row) * kDyRow;
    Ref<Label> caption = addText(rgstCaption[row], {600, y, 820, kDyRow}, letters);
    // Kept because addCard() rewrites this caption as the cards arrive.
    if (row == Bingos) m_labelBingos = caption;
    m_rglabelcoin[row] = make<gamekit::LabelWinnings>(this, txman(), styleOf(letters), Rect{1500, y, 620, kDyRow},
                                                      gamekit::LabelWinnings::txnameCoin(84), 84);
    m_rglabelcoin[row]->alignLeft();
    addChild(m_rglabelcoin[row]);
  }
  addPlayButton(LS("qy.bingosolo.playagain"), {1440, 1600});
  m_btnChangeBet = addKey("button_change_bet", {1180, 1765, 520, 140}, {this, &Self::onChangeBet},
                          LS("qy.bingosolo.changebet"), {72});
}

SpritePopupRoundOver::~SpritePopupRoundOver() = default;

void SpritePopupRoundOver::show() {
  const BingoSoloStatics& round = m_mav->statics();
  m_rgcoin = {round.getCoinBingos(), round.getCoinCombos(), round.getCoinTotal()};
  for (const auto& label : m_rglabelcoin) label->setValue(0);
  m_labelTryAgain->setVisible(false);
  m_labelBingos->setSt(nameOfBingos(0));
  // The first row waits for the cards plus half a second. With 4 bingos the rows start after 1300,
  // 2800 and 4300 ms.
  m_timerCount.start(scheduleCards() + 500, {this, &SpritePopupRoundOver::countUp, Bingos});
  SpritePopupBetAbstract::show();
}

int32_t SpritePopupRoundOver::scheduleCards() {
  using namespace spritePopupRoundOver_cpp;
  // A new container for each round makes addCard() count from one again.
  takeAway(m_spCardContainer);
  m_spCardContainer = addPart({kRcCards.x, kRcCards.center().y});
  // More than ten cards share the time of ten: 20 cards come every 100 ms, 4 cards every 200 ms.
  // With no card the loop below does not run, so nothing is divided by zero.
  int32_t ccard = m_mav->statics().getNumBingos(), dtickAll = kDtickCard * std::min(ccard, kCardsHeard);
  if (ccard) after(m_spCardContainer, 400, {m_sounds.get(), &KsoundBingoSolo::play, m_sounds->GameComplete});
  for (int32_t k = 1; k <= ccard; ++k) {
    after(m_spCardContainer, dtickAll * k / ccard, {this, &Self::addCard, (kRcCards.width - 229) / (ccard + 1)});
    // Further cards still arrive, but silently, since their sounds would run on past the end of
    // the deal.
    if (k > kCardsHeard) continue;
    after(m_spCardContainer, kDtickCard * k, {m_sounds.get(), &KsoundBingoSolo::play, m_sounds->GameCompleteCard});
  }
  return dtickAll;
}

void SpritePopupRoundOver::addCard(double xDelta) {
  Ref<glaze::Image> card = m_spCardContainer->addPictureAt("bg_card_summary", {2000, 0}, 1.5);
  // The count includes the card just added, so it gives both the card's place in the row and the
  // number for the caption.
  int32_t ccard = m_spCardContainer->cchild();
  // The caption changes when the card has landed, not when it sets out.
  m_spCardContainer->tween(card, kDtickFade)
      ->tweenFromTo("alpha", 0, 1)
      ->tweenTo("x", xDelta * ccard + card->pivotX())
      ->tweenTo("scaleX", 1)
      ->tweenTo("scaleY", 1)
      ->setComplete({m_labelBingos.get(), &Label::setSt, nameOfBingos(ccard)})
      ->start();
}

void SpritePopupRoundOver::countUp(Row row) {
  using namespace spritePopupRoundOver_cpp;
  // An empty row skips its count; onCounted() makes up for the time.
  if (m_rgcoin[row] <= 0) return onCounted(row);
  play(m_sounds->GameCompleteScroll);
  tween(m_rglabelcoin[row], kDtickCoinTween)->tweenTo("value", m_rgcoin[row])->start();
  m_timerCount.start(kDtickCoinTween, {this, &Self::onCounted, row});
}

void SpritePopupRoundOver::onCounted(Row row) {
  using namespace spritePopupRoundOver_cpp;
  if (row == Total) {
    finishCounting();
    return celebrate();
  }
  play(m_sounds->GameCompleteBingoBonus);
  // Rows start 1500 ms apart either way: 1250 of counting and a pause of 250, or, for an empty
  // row, a single pause of 1500.
  m_timerCount.start(kDtickBetweenCounts + (m_rgcoin[row] > 0 ? 0 : kDtickCoinTween),
                     {this, &Self::countUp, Row(row + 1)});
}

// Puts the final amounts in place at once. It serves both the normal end and an early one, so it
// has to stop the timer and the tweens before it sets the values; a tween still running would
// overwrite them.
void SpritePopupRoundOver::finishCounting() {
  m_timerCount.cancel();
  for (Row row : {Bingos, Combos, Total}) {
    stopTween(m_rglabelcoin[row]);
    m_rglabelcoin[row]->setValue(m_rgcoin[row]);
  }
  if (m_rgcoin[Total] > 0) return play(m_sounds->GameCompletePayout);
  fadeTo(m_labelTryAgain, 0, 1, {m_sounds.get(), &KsoundBingoSolo::play, m_sounds->GameComplete});
}

void SpritePopupRoundOver::celebrate() {
  using Size = gamekit::Celebration::Size;
  // Measures the payout in bets. With a bet of 100, a payout of 100 gets nothing, 150 is Small,
  // 250 is Big and 400 is Grand.
  double times = m_rgcoin[Total] / MavRoomBingoSolo::coinBetTotal;
  if (times <= 1) return;
  Size size = times >= 4 ? Size::Grand : times >= 2 ? Size::Big : Size::Small;
  gamekit::Celebration::show(this, {1440, 800}, size,
                             size == Size::Small ? LS("qy.bingosolo.win") : LS("qy.bingosolo.bigwin"), m_rgcoin[Total]);
}

void SpritePopupRoundOver::showPurchasing(bool fPurchasing) {
  m_btnChangeBet->setVisible(!fPurchasing);
  // The timer is pending from show() until the total has been counted. Ending here leaves out
  // celebrate(), which is called from onCounted() alone.
  if (fPurchasing && m_timerCount.fPending()) finishCounting();
  SpritePopupBetAbstract::showPurchasing(fPurchasing);
}

void SpritePopupRoundOver::onChangeBet() {
  play(m_sounds->PlayButton);
  m_fnOnChangeBet();
}

}  // namespace bingo::solo
