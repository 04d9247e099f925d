/*
 * Runs the show after a game as a chain of timed steps. startAnimation raises the score card,
 * doNextCurtainRodAnimation starts turnRow, which goes on to showPlacing after the last row, and
 * endPlacings hands over to spinFrom for the jackpot. The steps share m_timerStep, so that one
 * cancel in startRoundRecap stops the chain wherever it is. Once m_recap is set, neither the rows
 * nor the payments begin again.
 */
#include "games/fivecarddraft/views/SpriteStatsScreen.h"

#include "gamekit/effects/Celebration.h"
#include "games/fivecarddraft/views/PlayerHUD.h"
#include "games/fivecarddraft/views/SpriteJackpot.h"
#include "games/fivecarddraft/views/SpriteRoundRecap.h"
#include "games/fivecarddraft/views/SpriteScoreCard.h"

namespace fivecarddraft {
namespace spriteStatsScreen_cpp {

constexpr int32_t kDtickRise = 500, kDtickCount = 800, kDtickBetweenPlacings = 1000, kDtickAfterPlacings = 4500;
constexpr SoundManager::Sound kSoundsOfPlacings[] = {SoundManager::FIRST_PLACE_WIN, SoundManager::SECOND_PLACE_WIN,
                                                     SoundManager::THIRD_PLACE_WIN};

}  // namespace spriteStatsScreen_cpp

// The results are kept in a const vector of the screen's own, so the indices that go into
// callbacks for pay and spinFrom stay valid as long as the screen lives.
SpriteStatsScreen::SpriteStatsScreen(ViewOfDraft* owner, const FindHUD& findHUD)
    : ViewOfDraft(owner),
      m_findHUD(findHUD),
      m_rgresult(m_gamelogic->rgFinalResult()),
      m_coinJackpot(m_gamelogic->coinJackpotSpinningForAmount()) {
  // It starts one screen height down, out of sight, until startAnimation moves it to 0.
  m_scorecard = addAt(make<SpriteScoreCard>(this), {0, GAME_HEIGHT});
  for (const ResultInfo& result : m_rgresult) {
    if (PlayerHUD* hud = m_findHUD(result.seat.userID)) m_scorecard->addColumn(result, hud->x());
  }
}

SpriteStatsScreen::~SpriteStatsScreen() = default;

void SpriteStatsScreen::startAnimation() {
  m_sounds->play(SCORECARD_RISE);
  moveTo(m_scorecard, "y", 0, spriteStatsScreen_cpp::kDtickRise);
  for (const ResultInfo& result : m_rgresult) {
    if (PlayerHUD* hud = m_findHUD(result.seat.userID)) hud->showScoreDock();
  }
}

void SpriteStatsScreen::doNextCurtainRodAnimation() {
  // Two rise times, 1000 in all, so the card has been still for a while before row 0 turns.
  // Without the check a late call would restart the chain that the recap has cancelled.
  if (!m_recap) m_timerStep.start(2 * spriteStatsScreen_cpp::kDtickRise, {this, &SpriteStatsScreen::turnRow, 0});
}

void SpriteStatsScreen::turnRow(int32_t icard) {
  using namespace spriteStatsScreen_cpp;
  if (icard == cCardsInHand) return showPlacing(int32_t(std::size(kSoundsOfPlacings)));
  m_scorecard->turnRow(icard);
  m_sounds->play(SCORE_COUNTER);
  showScores(icard + 1, kDtickCount);
  // The totals in the cells count up for 800 as well, so the best card is lit when its number is
  // complete.
  after(m_scorecard, kDtickCount, {m_scorecard.get(), &SpriteScoreCard::lightBestOf, icard});
  m_timerStep.start(GameLogic::tickDelayBetweenCardReveal, {this, &SpriteStatsScreen::turnRow, icard + 1});
}

// Shows each player's score for the first `ccard` cards. With all cards it is the server's sum.
void SpriteStatsScreen::showScores(int32_t ccard, int32_t dtick) {
  for (const ResultInfo& result : m_rgresult) {
    double score = 0;
    for (int32_t icard = 0; icard < ccard; ++icard) score += result.modelhand[icard].scoreTotalValue;
    if (PlayerHUD* hud = m_findHUD(result.seat.userID)) {
      hud->setScore(ccard == cCardsInHand ? result.scoreHand : score, dtick);
    }
  }
}

// Runs down from 3 to 1, so the third place comes at 0, the second at 1000, the first at 2000 and
// endPlacings at 6500. Tied players are handled in the same call, and a place that nobody holds
// still takes its time. The place less 1 is the index of the sound, so it must be 1 to 3.
void SpriteStatsScreen::showPlacing(int32_t iplacing) {
  using namespace spriteStatsScreen_cpp;
  for (std::size_t iresult = 0; iresult < m_rgresult.size(); ++iresult) {
    PlayerHUD* hud = m_findHUD(m_rgresult[iresult].seat.userID);
    if (m_rgresult[iresult].placing != iplacing || !hud) continue;
    m_sounds->play(kSoundsOfPlacings[iplacing - 1]);
    hud->highlight();
    hud->initWinnings(iplacing, {this, &SpriteStatsScreen::pay, iresult});
  }
  if (iplacing == 1) return m_timerStep.start(kDtickAfterPlacings, {this, &SpriteStatsScreen::endPlacings});
  m_timerStep.start(kDtickBetweenPlacings, {this, &SpriteStatsScreen::showPlacing, iplacing - 1});
}

void SpriteStatsScreen::pay(std::size_t iresult) {
  // The seat's view calls this back, perhaps after the screen is gone or the recap has begun.
  if (fDisposed() || m_recap) return;
  const ResultInfo& result = m_rgresult[iresult];
  if (PlayerHUD* hud = m_findHUD(result.seat.userID)) hud->setCurrentWinnings(result.coinsWon);
  if (!result.fClient) return;
  // endPlacings makes this call too, so it also happens if no payment callback has come for this
  // client.
  m_gamelogic->creditPrize();
  if (result.placing > 2) return;  // the third place only pays the stake back
  Celebration::show(
      m_scorecard, {GAME_WIDTH / 2, 900}, result.placing == 1 ? Celebration::Size::Big : Celebration::Size::Small,
      Common::getString(text("help.place.", result.placing)), m_gamelogic->fTutorialGame() ? 0 : result.coinsWon);
}

void SpriteStatsScreen::endPlacings() {
  m_gamelogic->creditPrize();
  m_gamelogic->sendPostGameReadyMessage();
  spinFrom(0);
}

// Finds the next player who spins, from iresult on; the jackpot view then calls back with the
// index after his. If players 1 and 3 of 0 to 3 spin, the calls are spinFrom(0), (2) and (4), and
// the last one reports ready. With no spinner that happens at once.
void SpriteStatsScreen::spinFrom(std::size_t iresult) {
  while (iresult < m_rgresult.size() && !m_rgresult[iresult].seat.fShouldSpinForJackpot) ++iresult;
  if (iresult == m_rgresult.size()) return m_gamelogic->sendJackpotReadyMessage();
  takeAway(m_jackpot);
  addChild(m_jackpot = make<SpriteJackpot>(this, m_rgresult[iresult], m_coinJackpot,
                                           Callback<void()>{this, &SpriteStatsScreen::spinFrom, iresult + 1}));
  m_jackpot->setAlpha(0);
  fadeIn(m_jackpot);
}

void SpriteStatsScreen::startRoundRecap(const Callback<void()>& functionComplete) {
  if (m_recap) return;
  m_timerStep.cancel();
  // Rows that have not been turned yet still count: the seats jump to the final scores without a
  // count.
  showScores(cCardsInHand, 0);
  m_sounds->play(CURTAIN_COLLAPSE);
  // With a jackpot on show the score card goes at once; otherwise it stays for 700 more while the
  // curtain falls.
  if (m_jackpot) takeAway(m_scorecard);
  takeAway(m_jackpot);
  addChild(m_recap = make<SpriteRoundRecap>(this, functionComplete));
  after(this, 700, {this, [](SpriteStatsScreen* screen) { takeAway(screen->m_scorecard); }});
}

}  // namespace fivecarddraft
