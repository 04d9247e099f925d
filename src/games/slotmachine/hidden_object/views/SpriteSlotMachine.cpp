/*
 * Plays rounds of the machine through a chain of callbacks: spin() places the bet and starts the
 * reels, onAnswered() keeps the answer and tells the reels where to stop, and onAllStopped() shows
 * the result and chooses what follows. A bonus game or free spins lead through onResultShown()
 * back to startReels(), until finishRound() ends the round. m_fSpinning covers the whole round,
 * m_fTurning only the turning of the reels. updateUI() derives the state of the buttons from both,
 * so it has to run after either changes.
 */
#include "games/slotmachine/hidden_object/views/SpriteSlotMachine.h"

#include <algorithm>
#include <iterator>

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "games/slotmachine/SlotSounds.h"
#include "games/slotmachine/hidden_object/BonusManager.h"
#include "games/slotmachine/hidden_object/views/SpriteCarousel.h"
#include "games/slotmachine/hidden_object/views/SpriteIngame.h"
#include "games/slotmachine/hidden_object/views/SpriteSandbox.h"
#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "games/slotmachine/views/SlotReels.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine::hidden {

namespace spriteSlotMachine_cpp {

using Fonts = FontsManager;

constexpr double kWidth = SHOStatics::kWidthMachine, kYReels = 320;
// The scene's line starts where the title ends, at 40 + 120 = 160. Both boxes end 50 before the
// right edge, since 210 + kWidth - 260 = kWidth - 50.
constexpr Rect kRcTitle{210, 40, kWidth - 260, 120}, kRcScene{210, 160, kWidth - 260, 90};
constexpr Rect kRcMessage{60, 1425, kWidth - 120, 130};
constexpr Rect kRcBank{60, 1640, 450, 130}, kRcWin{530, 1640, 375, 130}, kRcBet{200, 1860, 325, 130};
constexpr Rect kRcBetDown{60, 1845, 130, 160}, kRcBetUp{535, 1845, 130, 160};
constexpr Rect kRcPayTable{925, 1615, 450, 160}, kRcSpin{755, 1830, 620, 280};
constexpr Point kAtAutoSpin{60, 2030};
// From so many bets on, a win is a big one.
constexpr double kBigWin = 15;
constexpr int32_t kDtickFeature = 1500, kDtickLine = 1200, kDtickAutoSpin = 1000;

}  // namespace spriteSlotMachine_cpp

SpriteSlotMachine::SpriteSlotMachine(SpriteIngame* ingame, SHOAssetManager* assets, std::vector<int32_t> validBets)
    : SpriteUI(ingame, assets),
      m_ingame(ingame),
      m_validBets(std::move(validBets)),
      m_sounds(make<SlotSounds>(configMachine())) {
  using namespace spriteSlotMachine_cpp;
  using Self = SpriteSlotMachine;
  // The index is kept in the assets, outside this view, so it may be too high for this list: with
  // 3 bets, 5 becomes 2.
  assets->currentBetIndex = std::min<int>(assets->currentBetIndex, m_validBets.size() - 1);
  addImage(this, tx("ingame/machine_bg"));
  addLabel(this, LS(stkeyOfBook(ingame->bookId)), kRcTitle, 84, Fonts::COLOR_GOLD, Fonts::DPB_114);
  addLabel(this,
           LS("qy.slotshiddenobject.murdermystery.ingame.scene", ingame->sceneId - sceneIdOf(ingame->bookId, 0),
              SHOStatics::kScenesPerBook, LS(stkeyOfScene(ingame->sceneId))),
           kRcScene, 56, Fonts::COLOR_WHITE);
  addButtonGameBack(this, {ingame, &SpriteIngame::onIngameExit});

  Rect rcReels = rcOfSet(configMachine());
  rcReels = rcReels.moved((kWidth - rcReels.width) / 2, kYReels);
  // The panel is added before the reels so that it lies behind them and shows as a border.
  addSlice9(this, tx("menu/panel_base"), 150, rcReels.grown(46, 46));
  addChild(m_reels = make<SlotReels>(this, configMachine(), tx("ingame")));
  m_reels->setPosition(rcReels.x, rcReels.y);
  subscribeTrig(m_reels, m_reels->trig_lockIn, {this, &Self::onLockIn});
  subscribeTrig(m_reels, m_reels->trig_allStopped, {this, &Self::onAllStopped});

  Container* bar = addSlice9(this, tx("menu/panel_title"), 60, kRcMessage);
  m_labelMessage = addLabel(bar, LS("qy.slotshiddenobject.murdermystery.ingame.welcome"),
                            {0, 0, kRcMessage.width, kRcMessage.height}, 58, Fonts::COLOR_DARK_BROWN);
  m_labelBank = addAmount(LS("qy.slotshiddenobject.murdermystery.ingame.balance"), kRcBank);
  m_labelWin = addAmount(LS("qy.slotshiddenobject.murdermystery.ingame.win"), kRcWin);
  m_labelBet = addAmount(LS("qy.slotshiddenobject.murdermystery.ingame.bet"), kRcBet);
  m_buttonBetDown = addButton(this, "plum", FS("–"), kRcBetDown, {this, &Self::changeBet, -1}, 90);
  m_buttonBetUp = addButton(this, "plum", FS("+"), kRcBetUp, {this, &Self::changeBet, 1}, 90);
  m_buttonPayTable = addButton(this, "plum", LS("qy.slotshiddenobject.murdermystery.ingame.paytable"), kRcPayTable,
                               {this, &Self::onPayTable});
  m_buttonSpin = addButton(this, "green", {}, kRcSpin, {this, &Self::onSpinPressed});
  m_buttonSpin->countDoubleClickOnce();  // the button turns into Stop and back
  m_labelSpin = addLabel(m_buttonSpin, FString::Empty, {0, 0, kRcSpin.width, kRcSpin.height}, 127, Fonts::COLOR_WHITE,
                         Fonts::DPB_127);
  addCheckboxAutoSpin(kAtAutoSpin);

  PlayerMe* me = Pcache::playerMe();
  // onCoinBalanceChanged() reaches nearly all labels and buttons through updateUI(), so they must
  // exist before this subscription.
  subscribe(me, me->prop_coinBalanceDisplay, {this, &Self::onCoinBalanceChanged}, true);
  subscribe(me, me->prop_fAutoSpinSlotMachine, {this, &Self::awaitAutoSpin}, true);
}

SpriteSlotMachine::~SpriteSlotMachine() = default;

void SpriteSlotMachine::onDispose() {
  // The sounds are not part of the display tree, so they have to be ended here by hand.
  m_sounds->dispose();
  SpriteUI::onDispose();
}

Ref<LabelSlotWinnings> SpriteSlotMachine::addAmount(const FString& stCaption, const Rect& rc) {
  using spriteSlotMachine_cpp::Fonts;
  addLabel(this, stCaption, {rc.x, rc.y - 68, rc.width, 68}, 46, Fonts::COLOR_GOLD);
  addSlice9(this, tx("popups/content_bg"), 60, rc);
  Ref<StyleText> style = StyleText::build().ktypeface(Fonts::BGT_90).size(76).numformat(Knumformat::Integer).finish();
  auto label = make<LabelSlotWinnings>(this, txman(), Kcurrency::Coin, style, rc.grown(-24, -10), 64);
  addChild(label);
  return label;
}

// Stops the cycle of winning lines, whose next step would replace the text. For the same reason
// showNextLine() must set the label directly: calling this would end its own cycle.
void SpriteSlotMachine::say(const FString& st) {
  m_timerLines.cancel();
  m_labelMessage->setSt(st);
}

// A running round still goes on to its end, and the reels can still be stopped by hand; spin()
// just starts no other.
void SpriteSlotMachine::close() {
  m_fClosed = true;
  updateUI();
}

// Compares the whole bet, over all BET_NUMBER parts, with the real balance and not with the
// displayed one. The conversion to double comes before the product, so that a large bet can't
// overflow int32_t.
bool SpriteSlotMachine::fAffords(int ibet) const {
  return double(m_validBets[ibet]) * SHOStatics::BET_NUMBER <= Pcache::playerMe()->coinBalance();
}

// Doesn't check the range of the index: that rests on updateUI(), which disables the buttons at
// both ends of the list.
void SpriteSlotMachine::changeBet(int dibet) {
  m_assets->currentBetIndex += dibet;
  m_sounds->play(KsoundSlot::ChangeBet);
  updateUI();
}

void SpriteSlotMachine::onCoinBalanceChanged() {
  m_labelBank->setValue(Pcache::playerMe()->coinBalanceDisplay());
  updateUI();
}

void SpriteSlotMachine::onPayTable() {
  m_ingame->openPayTable(betPerLine());
}

void SpriteSlotMachine::updateUI() {
  int ibet = m_assets->currentBetIndex;
  // The bet has to stay the same during a round, because finishRound() measures the winnings
  // against it.
  bool fOpen = fIdle() && !m_fClosed;
  m_labelBet->setValue(double(betPerLine()) * SHOStatics::BET_NUMBER);
  m_buttonBetDown->setEnabled(fOpen && ibet > 0);
  // With 3 bets, index 1 can go up to 2 if the player can afford that; at index 2 the test 3 < 3
  // ends it.
  m_buttonBetUp->setEnabled(fOpen && ibet + 1 < std::ssize(m_validBets) && fAffords(ibet + 1));
  m_buttonPayTable->setEnabled(fIdle());
  // In the pauses between the results of a round, neither condition holds and the button is
  // disabled.
  m_buttonSpin->setEnabled(fOpen || m_fTurning);
  m_labelSpin->setSt(m_fTurning ? LS("qy.slotshiddenobject.murdermystery.ingame.stop")
                                : LS("qy.slotshiddenobject.murdermystery.ingame.spin"));
}

void SpriteSlotMachine::onSpinPressed() {
  m_fTurning ? m_reels->forceQuickStop() : spin();
}

void SpriteSlotMachine::spin() {
  // Auto-spin calls this without the button, so the button's disabled state is not enough.
  if (!fIdle() || m_fClosed) return;
  m_timerAutoSpin.cancel();
  // The auto-spin timer is already cancelled here and isn't started again, so the notice doesn't
  // keep coming back.
  if (!fAffords(m_assets->currentBetIndex)) return Linkshell::instance().showNoticeCoins();
  m_assets->bonus->initListener();
  m_fSpinning = true;
  // If the answer is lost, the state of the scene is unknown, so the screen takes over.
  m_round->bet({double(betPerLine()) * SHOStatics::BET_NUMBER}, SreqSpin(m_ingame->sceneId, betPerLine()),
               {this, &SpriteSlotMachine::onAnswered}, {m_ingame, &SpriteIngame::onAnswerLost});
  m_iresult = 0;
  m_labelWin->countTo(m_coinsShown = 0, 0);
  say(LS("qy.slotshiddenobject.murdermystery.ingame.goodluck"));
  startReels();
}

// Serves the paid spin and the free spins. After a paid spin the reels turn until onAnswered()
// names the board; for a free spin it is known at once.
void SpriteSlotMachine::startReels() {
  m_fTurning = true;
  m_reels->hideWildReel();
  m_reels->spin();
  m_sounds->play(KsoundSlot::Spin);
  m_sounds->loop(KsoundSlot::ReelSpinning);
  updateUI();
}

void SpriteSlotMachine::onAnswered(const SretvalSpin& sretval) {
  // Kept for the whole round, because the free spins and the bonus are read from it later. A
  // refusal also passes through here, and the reels then stop on the placeholder's board.
  m_answer = sretval;
  m_reels->stopOn(result().boards.front());
}

// Needs an answer to be present. The reference points into m_answer and ends with the next answer,
// while the placeholder for refusals is made once and deliberately lives until the program ends.
const DataSpinResult& SpriteSlotMachine::result() const {
  static const DataSpinResult& kRefused = *new auto(DataSpinResult::placeholder(configMachine()));
  return m_answer->fSuccess() ? m_answer->spinResults[m_iresult] : kRefused;
}

void SpriteSlotMachine::onLockIn() {
  m_sounds->play(KsoundSlot::ReelLockIn);
}

void SpriteSlotMachine::onAllStopped() {
  using namespace spriteSlotMachine_cpp;
  m_fTurning = false;
  m_sounds->stop({KsoundSlot::ReelSpinning});
  updateUI();
  const DataSpinResult& shown = result();
  if (!cellsOf(shown.boards.front(), kSuperWild).empty()) m_reels->showWildReel(configMachine().wildReel);

  if (shown.fWins()) m_reels->showWins(shown);
  if (double coins = shown.winnings().getCoinsAndJackpot()) {
    // The label shows the sum of the round so far: after 200 from the paid spin, a free spin with
    // 50 makes it count on to 250.
    m_labelWin->countTo(m_coinsShown += coins, 600);
    m_sounds->playWin(std::nullopt);
  }

  const SretvalSpin& answer = *m_answer;
  // The bonus belongs to the paid spin alone. With 4 results, more follow at index 0 to 2, but at
  // index 3 the test 4 < 4 fails and the round ends.
  bool fBonus = m_iresult == 0 && answer.coinsBonus > 0, fMore = m_iresult + 1 < std::ssize(answer.spinResults);
  if (!fBonus && !fMore) return finishRound();
  if (m_iresult == 0) {
    m_sounds->play(KsoundSlot::FreeSpinsIntro);
    // The bonus is announced and played first; free spins won with it follow through
    // onBonusEnded().
    say(fBonus ? LS("qy.slotshiddenobject.murdermystery.ingame.bonus")
               : LS("qy.slotshiddenobject.murdermystery.ingame.freespins_won", answer.spinResults.size() - 1));
    addParticles(this, "winner", {kWidth / 2, 900}, 0.8, 4);
  }
  // Leaves time to see the wins: 1500 after a win, 500 without one.
  after(this, shown.fWins() ? kDtickFeature : kDtickFeature / 3,
        fBonus ? Callback<void()>{m_ingame, &SpriteIngame::playBonus}
               : Callback<void()>{this, &SpriteSlotMachine::onResultShown});
}

void SpriteSlotMachine::onBonusEnded() {
  // The amount was already fixed in the answer, so it doesn't depend on how the bonus game was
  // played.
  m_labelWin->countTo(m_coinsShown += m_answer->coinsBonus, 600);
  onResultShown();
}

void SpriteSlotMachine::onResultShown() {
  int cfree = int(m_answer->spinResults.size()) - 1;
  if (m_iresult == cfree) return finishRound();
  // The index moves on here, before result() is read below. With 4 results, the first call shows
  // free spin 1 of 3.
  say(LS("qy.slotshiddenobject.murdermystery.ingame.freespin", ++m_iresult, cfree));
  startReels();
  m_reels->stopOn(result().boards.front(), SlotReels::kFree);
}

void SpriteSlotMachine::finishRound() {
  using namespace spriteSlotMachine_cpp;
  // The winnings of all results and the bonus count together: at a whole bet of 100, a big win
  // starts at 1500.
  bool fBig = m_coinsShown >= kBigWin * betPerLine() * SHOStatics::BET_NUMBER;
  std::string stWon = HelperNumber::format(m_coinsShown);
  say(fBig           ? LS("qy.slotshiddenobject.murdermystery.ingame.bigwin", stWon)
      : m_coinsShown ? LS("qy.slotshiddenobject.murdermystery.ingame.won", stWon)
                     : LS("qy.slotshiddenobject.murdermystery.ingame.welcome"));
  if (fBig) {
    addParticles(this, "winner", {kWidth / 2, 900}, 2, 5);
    m_sounds->play(KsoundSlot::JackpotIntro);
  }
  // A copy, because result() refers into m_answer, which the next answer replaces while lines of
  // this result may still be shown.
  DataSpinResult last = result();
  m_fSpinning = false;
  m_round->settle(1000);
  while (m_assets->currentBetIndex > 0 && !fAffords(m_assets->currentBetIndex)) --m_assets->currentBetIndex;
  // Comes after the round's flag and the bet have changed, since it reads both.
  updateUI();
  // After a refusal, auto-spin waits for the player's next press.
  if (!m_answer->fSuccess()) return showRefusal(this, m_answer->kserror);
  bool fClue = m_ingame->onSpinShown(*m_answer);
  // showNextLine() needs at least one line, as it indexes the list and divides by its size. A clue
  // delays the first line from 1500 to 4500.
  if (!last.winningPaylines.empty()) {
    m_timerLines.start((fClue ? 3 : 1) * kDtickFeature, {this, &SpriteSlotMachine::showNextLine, last, 0});
  }
  awaitAutoSpin();
}

// Shows one line and starts the timer for the next, so 3 lines run 0, 1, 2, 0 until say() cancels
// it. Once the machine is closed, the highlights go on but the message is left alone.
void SpriteSlotMachine::showNextLine(const DataSpinResult& result, int iline) {
  const DataPayline& line = result.winningPaylines[iline];
  m_reels->clearHighlights();
  m_reels->highlight(m_reels->cellsOf(line.id, line.patternLength));
  m_reels->showPayline(line.id, line.patternLength);
  std::string_view stkeyName = line.slotPos ? symbolOf(*line.slotPos).stkeyName : "";
  if (!stkeyName.empty() && !m_fClosed) {
    m_labelMessage->setSt(LS("qy.slotshiddenobject.murdermystery.ingame.line", line.id + 1, line.patternLength,
                             LS(stkeyName), HelperNumber::format(line.winnings.getCoinsAndJackpot())));
  }
  m_timerLines.start(spriteSlotMachine_cpp::kDtickLine, {this, &SpriteSlotMachine::showNextLine, result,
                                                         int((iline + 1) % result.winningPaylines.size())});
}

void SpriteSlotMachine::awaitAutoSpin() {
  // Also drops a spin that is already waiting when the player switches the setting off.
  m_timerAutoSpin.cancel();
  if (!Pcache::playerMe()->fAutoSpinSlotMachine()) return;
  m_timerAutoSpin.start(spriteSlotMachine_cpp::kDtickAutoSpin, {this, &SpriteSlotMachine::onAutoSpin});
}

// Spins automatically, but not while the player can't see the machine.
void SpriteSlotMachine::onAutoSpin() {
  // Out of sight, the timer simply starts again, so the machine goes on by itself once it is
  // visible.
  m_ingame->fInSight() ? spin() : awaitAutoSpin();
}

}  // namespace slotmachine::hidden
