/*
 * Runs a round from the dealing of the cards to the verdict. After the deal, the filling of the
 * hopper and the intro, each ball goes through callBall(), onBallKnown(), sortCards() and
 * nextBall(), which either starts the next call or ends the round. These steps are chained by
 * m_timerStep and by callbacks from the hopper and the texts. Claims come in from the cards
 * alongside this chain, and may add balls, which is why nextBall() waits for them. The model holds
 * the round's cards, called numbers and bonus figures, while this view keeps the streak and the
 * coins shown.
 */
#include "games/bingo/solo/views/SpritePopupGame.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "core/helpers/PRandom.h"
#include "display/particles/ParticleHelper.h"
#include "display/rigbone/SpriteArmature.h"
#include "gamekit/effects/LabelWinnings.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/Shapes.h"

namespace bingo::solo {
namespace spritePopupGame_cpp {

using Self = SpritePopupGame;
using K = KsoundBingoSolo;

constexpr double kYFooterDown = 1477, kYFooterUp = 996;
constexpr Rect kRcDealt{200, 50, 700, 120}, kRcBingos{1090, 50, 700, 120}, kRcCoins{1980, 50, 700, 120};
constexpr Point kAtWords{1440, 800};
constexpr int32_t kDtickDeal = 30, kDtickHopper = 1470, kDtickArrow = 3416, kDtickSort = 100, kDtickBetweenBalls = 1500;
constexpr int32_t kDtickPaused = 1000, kDtickLayOut = 500, kDtickUnclaimed = 3000, kDtickVerdict = 1000,
                  kDtickClose = 1800;
// The streaks count bingos, not balls. A card may go on the table when it needs at most
// kDaubsForTable more daubs.
constexpr int32_t kSweetStreak = 5, kExceptionalStreak = 10, kDaubsForTable = 2;

constexpr std::array kParticles{"bingo_coin",     "bingo_star",      "extra_calls_star", "hopper_star",
                                "shake_star_btm", "shake_star_left", "shake_star_right", "shake_star_top"};

std::string txnameParticles(std::string_view name) {
  return text("games/bingosolo/particles/", name);
}

// The sound is a pointer to member, so that the table of verdicts can be constexpr and needs no
// loaded sounds.
struct Verdict {
  const char* nameArmature;
  const K::Sound K::*sound;
};

Verdict verdictOf(const BingoSoloStatics& round) {
  constexpr Verdict kWins[] = {
      {"armature_awesome", &K::TextFinalAwesome},    {"armature_bravo", &K::TextFinalBravo},
      {"armature_congrats", &K::TextFinalCongrats},  {"armature_cool", &K::TextFinalCool},
      {"armature_fancy", &K::TextFinalFancy},        {"armature_good_job", &K::TextFinalGoodJob},
      {"armature_lucky_you", &K::TextFinalLuckyYou}, {"armature_you_rock", &K::TextFinalYouRock}};
  int32_t cbingo = round.getNumBingos();
  // The order matters: 7 must be tested before the general case of any win, and 50 before 30. So
  // 30 to 49 bingos are "magnificent", and 50 or more "bingo master".
  if (cbingo == 7) return {"armature_lucky_seven", &K::TextFinalLuckySeven};
  if (cbingo >= 50) return {"armature_bingo_master", &K::TextFinalBingoMaster};
  if (cbingo >= 30) return {"armature_magnificent", &K::TextFinalMagnificent};
  if (cbingo > 0) return kWins[randomIndex(std::size(kWins))];
  return {"armature_house_wins", &K::TextFinalHouseWins};
}

}  // namespace spritePopupGame_cpp

SpritePopupGame::SpritePopupGame(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide)
    : SpriteBingo(parent), Solo(solo), m_fnOnHide(fnOnHide) {
  using namespace spritePopupGame_cpp;
  addPicture("bg_game", BingoConstants::kStage);
  m_footer = addPart({0, kYFooterUp});
  m_footer->addPicture("game_footer", {0, 0, BingoConstants::STAGE_WIDTH, BingoConstants::STAGE_HEIGHT - kYFooterUp});
  m_totals = m_footer->addPart({});
  m_labelDealt = m_totals->addText({}, kRcDealt, {84});
  m_labelBingos = m_totals->addText({}, kRcBingos, {84});
  m_labelcoinTotal = make<gamekit::LabelWinnings>(this, txman(), styleOf({84, kColorGold}), kRcCoins,
                                                  gamekit::LabelWinnings::txnameCoin(84), 84);
  m_totals->addChild(m_labelcoinTotal);
  m_totals->setVisible(false);
  addPicture("game_header", {0, 0, BingoConstants::STAGE_WIDTH, 250});
  m_logo = addArmature("skeleton_logo", "armature_logo", {1440, 120});

  m_cards = addPart({});
  // All the card views are made once and used again in each round. A deal takes as many of them as
  // it needs.
  for (int32_t i = 0; i < numBetCards; ++i) {
    m_rgspcardAll.push_back(m_cards->addPart<SpriteCard>({}, solo, SpriteCard::Claimed{this, &Self::onClaim}));
    m_rgspcardAll.back()->bingoShown.add({this, &Self::onBingoShown});
  }
  m_hopper = addPart<SpriteBallHopper>({}, solo);
  m_meter = addPart<SpriteBonusMeter>({}, solo);
  m_effects = addPart({});
  // The effects lie over the cards, and must let touches through to the bingos that are to be
  // claimed.
  m_effects->setTouchable(false);
  m_texts = addPart<SpriteAnimatedText>({}, solo);

  m_particles = make<ParticleHelper>(this, txman());
  for (const char* name : kParticles) m_particles->loadParticle(txnameParticles(name), nullptr);
}

SpritePopupGame::~SpritePopupGame() = default;

void SpritePopupGame::onDispose() {
  m_particles->dispose();
  SpriteBingo::onDispose();
}

void SpritePopupGame::show() {
  using namespace spritePopupGame_cpp;
  m_countStreak = 0;
  m_numCoinsTotal = 0;
  m_mav->updateLeaderboard(0);
  updateLabels();
  takeAway(m_words);
  // The last verdict moved the cards up along with the footer.
  m_cards->setY(0);
  fadeTo(m_totals, 0, 1);
  moveTo(m_footer, {0, kYFooterDown});
  m_meter->show();
  m_hopper->show();
  deal();
  // The hopper starts to fill at a fixed time, not after the last card. With 100 cards the deal
  // takes about 3 seconds, so the two overlap.
  m_timerStep.start(kDtickHopper, {this, &Self::fillHopper});
}

void SpritePopupGame::deal() {
  using namespace spritePopupGame_cpp;
  const std::vector<Card>& rgcard = m_mav->statics().rgcardsolo;
  // A round can have fewer cards than the last one, and those left over must not stay in view.
  for (const Ref<SpriteCard>& spcard : m_rgspcardAll) spcard->setVisible(false);
  // Takes the first views in order, so a card's number is also its index in m_rgspcardAll.
  // coverPiles() relies on that. The model may not have more cards than there are views.
  m_rgspcard.assign(m_rgspcardAll.begin(), m_rgspcardAll.begin() + std::ssize(rgcard));
  for (int32_t i = 0; const Ref<SpriteCard>& spcard : m_rgspcard) {
    spcard->init(rgcard[i], i);
    // Adding the card again puts it on top, which restores the order of the deal after bingos were
    // raised in the last round.
    m_cards->addChild(spcard);
    after(this, i * kDtickDeal, {spcard.get(), &SpriteCard::drop});
    // The counter follows the landings: card 10 is dropped at 300 ms, and the label says 11 one
    // kDtickMove later.
    after(this, i * kDtickDeal + kDtickMove, {this, &Self::showCardsDealt, i + 1});
    ++i;
  }
  showCardsDealt(0);
  play(m_sounds->CardDropStack);
  after(this, kDtickMove, {m_sounds.get(), &K::play, m_sounds->CardCounter});
}

void SpritePopupGame::showCardsDealt(int32_t ccard) {
  m_labelDealt->setSt(LS("qy.bingosolo.numcards", ccard));
}

void SpritePopupGame::fillHopper() {
  play(m_sounds->BallDropStack);
  play(m_sounds->BallDropEngage);
  // The hopper tells how long the filling takes, and the intro waits for that.
  m_timerStep.start(m_hopper->addStartingBallsToQueue(m_mav->statics().getNumStartingBalls()),
                    {this, &SpritePopupGame::playIntro});
}

void SpritePopupGame::playIntro() {
  play(m_sounds->IntroReadySparkle);
  m_words = addArmature("skeleton_get_ready", "armature_get_ready", spritePopupGame_cpp::kAtWords);
  m_words->play(this, "on", {this, &SpritePopupGame::onIntroPlayed});
  after(this, spritePopupGame_cpp::kDtickArrow, {m_hopper.get(), &SpriteBallHopper::showStart});
}

void SpritePopupGame::onIntroPlayed() {
  takeAway(m_words);
  callBall();
}

// The balls.

bool SpritePopupGame::fBallToCall() const {
  return m_hopper->getNumBallsInQueue() > 0 &&
         !std::ranges::all_of(m_rgspcard, [](auto& c) { return c->fBingoReceived(); });
}

bool SpritePopupGame::fAnyBingoAnimating() const {
  return std::ranges::any_of(m_rgspcard, [](auto& spcard) { return spcard->fBingoAnimating(); });
}

void SpritePopupGame::nextBall() {
  using namespace spritePopupGame_cpp;
  // While an award is running, its balls may still be in the air and missing from the queue. Going
  // on now could announce a last call too early or end the round, so the step is tried again a
  // second later.
  if (m_mav->fPaused() || m_timerAward.fPending()) return m_timerStep.start(kDtickPaused, {this, &Self::nextBall});
  // While a bingo is still being shown, its claim may bring more balls.
  if (!fBallToCall())
    return fAnyBingoAnimating() ? m_timerStep.start(kDtickUnclaimed, {this, &Self::nextBall}) : finish();
  // The test is for exactly three, before the ball is taken. Extra balls can bring the queue back
  // to three, and then the words come again.
  if (m_hopper->getNumBallsInQueue() == 3) return m_texts->showThreeLeft({this, &Self::callBall});
  if (m_hopper->getNumBallsInQueue() == 1) return m_texts->showLastCall({this, &Self::callBall});
  callBall();
}

void SpritePopupGame::callBall() {
  m_hopper->startNextBallCall({this, &SpritePopupGame::onBallKnown});
}

// Each card first turns its previous daub red and then tries the new number, so only the latest
// daubs are green.
void SpritePopupGame::onBallKnown() {
  int32_t cbingo = 0;
  for (const Ref<SpriteCard>& spcard : m_rgspcard) {
    spcard->showGreenToRedDaubs();
    // Bingos found earlier in this loop count for the streak too: when one ball completes two
    // cards and no streak was running, the first says "bingo" and the second "streak".
    cbingo +=
        spcard->attemptDaubWithBingval(m_hopper->getBingvalCurrent(), m_countStreak + cbingo > 0) == SpriteCard::Bingo;
  }
  countStreak(cbingo);
  m_mav->updateLeaderboard(m_hopper->getNumBalls());
  // Waits 400 ms, so that the new daubs can be seen before the cards begin to move.
  m_timerStep.start(SpriteCard::kDtickDaub + spritePopupGame_cpp::kDtickSort, {this, &SpritePopupGame::sortCards});
}

// The streak grows by the number of bingos and falls to 0 at a ball without any. Words appear only
// when a threshold is crossed: from 4 with 2 more it becomes 6 and passes 5, but going on to 8
// shows nothing. A jump from 3 to 11 passes both, and only the higher one is shown.
void SpritePopupGame::countStreak(int32_t cbingo) {
  using namespace spritePopupGame_cpp;
  int32_t before = std::exchange(m_countStreak, cbingo ? m_countStreak + cbingo : 0);
  if (!cbingo) return;
  if (before < kExceptionalStreak && m_countStreak >= kExceptionalStreak) {
    after(this, SpriteCard::kDtickDaub, {m_texts.get(), &SpriteAnimatedText::showExceptional});
  } else if (before < kSweetStreak && m_countStreak >= kSweetStreak) {
    after(this, SpriteCard::kDtickDaub, {m_texts.get(), &SpriteAnimatedText::showStreak});
  }
  // Ends what is left of the last ball's sound, which could otherwise run into the new one.
  m_sounds->stop(m_sounds->Bingo);
  m_sounds->stop(m_sounds->BingoStreak);
  after(this, SpriteCard::kDtickDaub, {m_sounds.get(), &K::play, before ? m_sounds->BingoStreak : m_sounds->Bingo});
  Linkshell::instance().doCharmPayouts();
}

void SpritePopupGame::sortCards() {
  // Bingos come first, then the cards nearest to one. The sort is stable, so cards with equal
  // needs keep their order and don't swap places needlessly. m_rgspcardAll isn't sorted and keeps
  // the order of the deal.
  std::ranges::stable_sort(m_rgspcard, {}, [](auto& spcard) { return spcard->card().minDaubsNeededForBingo; });
  layOutCards();
  m_timerStep.start(spritePopupGame_cpp::kDtickBetweenBalls, {this, &SpritePopupGame::nextBall});
}

// Fills at most 12 places from the front of the sorted list and sends the rest to their piles.
// Claimed cards use no place, so those behind them move up. It also runs after claims, without
// sorting again.
void SpritePopupGame::layOutCards() {
  int32_t itable = 0;
  for (const Ref<SpriteCard>& spcard : m_rgspcard) {
    if (spcard->fBingoReceived()) continue;
    bool fNear = spcard->card().minDaubsNeededForBingo <= spritePopupGame_cpp::kDaubsForTable;
    fNear&& itable < SpriteCard::kTablePlaces ? spcard->moveToTableIndex(itable++) : spcard->moveToPile();
  }
  // Runs twice: at once for the cards that are laid bare, and after the slide for those that get
  // covered.
  coverPiles(false);
  after(this, kDtickMove, {this, &SpritePopupGame::coverPiles, true});
}

// Covers the piles. Cards that are uncovered change at once, and those that become covered only when the others have
// landed.
void SpritePopupGame::coverPiles(bool fLanded) {
  std::array<bool, SpriteCard::kPiles> rgfTopFound{};
  // Going from the last dealt card down, the first one met in a pile is its top. In a deal of 100,
  // pile 3 has card 99 on top; once that goes to the table, card 91 is the top.
  for (int32_t icard = int32_t(m_rgspcard.size()) - 1; icard >= 0; --icard) {
    SpriteCard* spcard = m_rgspcardAll[icard];
    // Cards on the table and claimed ones belong to no pile, and so don't cover any other.
    if (!spcard->ipile()) continue;
    bool fBuried = std::exchange(rgfTopFound[*spcard->ipile()], true);
    if (!fBuried || fLanded) spcard->setBuried(fBuried);
  }
}

// Claims.

void SpritePopupGame::onBingoShown(SpriteCard* spcard) {
  Point at{spcard->x(), spcard->y()}, half{SpriteCard::kRcCard.right(), SpriteCard::kRcCard.bottom()};
  // Raises the card above its neighbours while it shows its bingo. The bursts then start at the
  // middle of its four edges, 235 and 190 from its centre.
  m_cards->addChild(spcard);
  burst("shake_star_left", at - Point{half.x, 0});
  burst("shake_star_right", at + Point{half.x, 0});
  burst("shake_star_top", at - Point{0, half.y});
  burst("shake_star_btm", at + Point{0, half.y});
}

void SpritePopupGame::onClaim(SpriteCard* spcard, bool fManualButtonPress) {
  using namespace spritePopupGame_cpp;
  play(fManualButtonPress ? m_sounds->BingoClaimPayout : m_sounds->BingoClaimPayoutAuto);
  // The claiming card has already set its received flag, so fAnyBingoAnimating() asks only about
  // the others. Their sound goes on as long as one of them is still waiting.
  if (fManualButtonPress && !fAnyBingoAnimating()) {
    m_sounds->stop(m_sounds->Bingo);
    m_sounds->stop(m_sounds->BingoStreak);
  }
  // If other bingos found no place on the table, they can have the one of this card.
  if (fManualButtonPress || fAnyBingoAnimating()) m_timerLayOut.start(kDtickLayOut, {this, &Self::layOutCards});

  // The model has to take the claim first, since the labels, the meter and the number of bonus
  // balls below are read from it.
  m_mav->claim(spcard->card());
  m_mav->updateLeaderboard(m_hopper->getNumBalls());
  m_numCoinsTotal += spcard->card().coinsTotal;
  updateLabels();
  Point at{spcard->x(), spcard->y()};
  coinBeam(m_cards, at, m_labelcoinTotal->childAt(0));
  burst(fManualButtonPress ? "bingo_coin" : "bingo_star", at);

  m_meter->animateToPercent(m_mav->statics().getBonusMeterPercent());
  int32_t cball = m_mav->statics().getNumBonusBalls();
  cball > 0 ? awardBalls(cball) : play(m_sounds->BingoMeter);
  // Claims can follow each other quickly, and a logo that is already playing isn't started again.
  if (m_logo->fPlaying()) return;
  m_logo->play(this, "on");
  play(m_sounds->ZelvorDaub);
}

// The balls join the hopper one by one as they land. Until the returned time is over m_timerAward
// stays pending, which holds back nextBall(), and then the label of the meter is renewed.
void SpritePopupGame::awardBalls(int32_t cball) {
  play(m_sounds->BonusStart);
  burst("extra_calls_star", SpriteBonusMeter::kAtTop);
  int32_t dtick = m_meter->playAwardAnimation({this, &SpritePopupGame::addSpecialBall}, cball);
  m_timerAward.start(dtick, {m_meter.get(), &SpriteBonusMeter::setNumBingosClaimed});
}

void SpritePopupGame::addSpecialBall() {
  m_hopper->addSpecialBallToQueue();
  burst("hopper_star", SpriteBallHopper::kAtQueue);
}

// The number of bingos comes from the model, but the coins are this view's own sum, which show()
// sets to 0.
void SpritePopupGame::updateLabels() {
  m_labelBingos->setSt(nameOfBingos(m_mav->statics().numBingosClaimed));
  m_labelcoinTotal->setValue(m_numCoinsTotal);
  m_meter->setNumBingosClaimed();
}

void SpritePopupGame::burst(std::string_view name, Point at) {
  constexpr double kSeconds = 0.25;
  glaze::ParticleSystem* particles = m_particles->startParticle(spritePopupGame_cpp::txnameParticles(name));
  // An effect that can't be started is left out, and the round goes on without it.
  if (!particles) return;
  m_effects->addChild(particles);
  particles->setEmitterX(at.x);
  particles->setEmitterY(at.y);
  particles->start(kSeconds);
}

// The end.

void SpritePopupGame::finish() {
  // A layout still due from a late claim would move cards back to the table while they are being
  // collected.
  m_timerLayOut.cancel();
  play(m_sounds->CardOutro);
  m_hopper->hide();
  m_meter->hide();
  for (const Ref<SpriteCard>& spcard : m_rgspcard) spcard->showGameOverCollapse();
  m_timerStep.start(kDtickMove + spritePopupGame_cpp::kDtickVerdict, {this, &SpritePopupGame::showVerdict});
}

void SpritePopupGame::showVerdict() {
  using namespace spritePopupGame_cpp;
  Verdict verdict = verdictOf(m_mav->statics());
  play(m_sounds.get()->*verdict.sound);
  m_words = addArmature("skeleton_game_over_text", verdict.nameArmature, {kAtWords.x, 620});
  m_words->play(this, "on");
  // The cards rise by 996 - 1477 = -481, the same distance as the footer, so both move as one.
  moveTo(m_cards, {0, kYFooterUp - kYFooterDown});
  moveTo(m_footer, {0, kYFooterUp});
  play(m_sounds->BetBoardUp);
  m_timerStep.start(kDtickClose, {this, &Self::close});
}

void SpritePopupGame::close() {
  // The model ends the round before the owner is told, so the callback finds it already closed.
  m_mav->endRound();
  m_fnOnHide();
}

}  // namespace bingo::solo
