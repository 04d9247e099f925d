/*
 * Leads a visit to Video Poker from step to step. Timers, answers of the server and calls from the
 * views each move kstep on, and the views read the hand, the meter and the treats from here. Data
 * is therefore stored before the step that shows it. Paid bets, draws and the bonus game all run
 * through m_round, and a missing answer there returns to the welcome.
 */
#include "games/videopoker/mavs/MavRoomVideoPoker.h"

#include <algorithm>

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/videopoker/server/SreqVideoPoker.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace videopoker {
namespace mavRoomVideoPoker_cpp {

using Self = MavRoomVideoPoker;

constexpr int32_t kDtickWelcome = 2000, kDtickBump = 1000, kDtickDeal = 2000, kDtickReveal = 2000;
constexpr int32_t kDtickLoss = 500, kDtickWin = 2000, kDtickMeter = 2000, kDtickFinish = 1000, kDtickCount = 1000;
constexpr double kCoinsBroke = 100;

// Throws if the room is set up for some other game, so the constructor never goes on without
// options.
const GameconfigVideoPoker& optionsOf(const Room& room) {
  const auto* options = room.gameconfigAs<GameconfigVideoPoker>();
  if (!options) throw Error("Unknown Video Poker game:", room.defGame ? room.defGame->gameid : 0);
  return *options;
}

VideoPokerGame gameOf(const Room& room) {
  const VideoPokerGameType* gameType = VideoPokerGameType::fromVariant(optionsOf(room).kvideopoker);
  return {room.defGame->gameid, gameType};
}

void showOutOfCoins(const FString& stMessage) {
  Linkshell::instance().showNoticeCoins(LS("qy.videopoker.outofcoins.title"), stMessage);
}

}  // namespace mavRoomVideoPoker_cpp

MavRoomVideoPoker::MavRoomVideoPoker(Autocleaner* owner, Room* room)
    : MavRoom(owner, room),
      game(mavRoomVideoPoker_cpp::gameOf(*room)),
      coinBase(int32_t(mavRoomVideoPoker_cpp::optionsOf(*room).betsize->coinMin)) {
  room->functionAtStake = {this, &MavRoomVideoPoker::stAtStake};
}

// Covers Revealing and Holding, when the hand is paid for but not yet drawn.
FString MavRoomVideoPoker::stAtStake() {
  return fHoldEnabled() ? Room::stGameOpen() : FString();
}

const VideoPokerWinningHand& MavRoomVideoPoker::winningHand() const {
  return VideoPokerWinningHand::fromResult(*game.gameType, m_hand.result);
}

void MavRoomVideoPoker::command_back() {
  Linkshell::instance().command_openGamesMenuVideoPoker();
}

// Steps outside 1 to kCoinsMost are ignored, not clamped. With a coinBase of 5, going from 3 to 4
// raises the bet from 15 to 20 coins.
void MavRoomVideoPoker::changeBet(int32_t dcoin) {
  int32_t ccoin = ccoinBet() + dcoin;
  if (fBetEnabled() && ccoin >= 1 && ccoin <= VideoPokerGame::kCoinsMost) ccoinBet_(ccoin);
}

// The steps, in their order.

void MavRoomVideoPoker::firstGame() {
  // Counts only once, so a repeated call can't interrupt a game.
  if (kstep() == Kstep::Loading) welcome();
}

// Both the start and the way out of failures: it drops the hand and offers a deal after a pause.
void MavRoomVideoPoker::welcome() {
  using namespace mavRoomVideoPoker_cpp;
  m_hand = {};
  kstep_(Kstep::Welcome);
  m_timerStep.start(kDtickWelcome, {this, &Self::offerDeal});
}

void MavRoomVideoPoker::command_deal() {
  using namespace mavRoomVideoPoker_cpp;
  if (kstep() != Kstep::Ready) return;
  fire(trig_dealPressed);
  // Too few coins leave the step at Ready. For a bet of 200, a balance of 60 brings the first
  // message and 150 the second.
  if (double coins = Pcache::playerMe()->coinBalance(); coins < coinsBet()) {
    return showOutOfCoins(coins < kCoinsBroke ? LS("qy.videopoker.outofcoins.message1")
                                              : LS("qy.videopoker.outofcoins.message2"));
  }
  // Remembered apart from ccoinBet, which the player may change again while the result is shown.
  // The payout factor must keep to the bet of this hand.
  m_ccoinPlayed = ccoinBet();
  // The cards of the last hand have to leave the table first.
  m_timerStep.start(m_hand.fSound() ? kDtickDeal : kDtickBump, {this, &Self::startHand});
  kstep_(Kstep::Dealing);
}

void MavRoomVideoPoker::startHand() {
  using namespace mavRoomVideoPoker_cpp;
  m_round->bet({double(coinsBet())}, SreqStartGame(game.gameType->type, coinsBet(), coinBase),
               {this, &Self::onStartedHand}, {this, &Self::onNoAnswer}, kDtickCount);
}

void MavRoomVideoPoker::onStartedHand(const SretvalStartGame& sretval) {
  using namespace mavRoomVideoPoker_cpp;
  // Checked before the general refusal, because it gets its own notice with a way to more coins.
  if (sretval.status == Kserror::InsufficientMoney) {
    showOutOfCoins(LS("qy.videopoker.outofcoins.getcoins"));
    return welcome();
  }
  if (sretval.fRefused()) {
    onRefused("startedHand", sretval.status);
    return welcome();
  }
  m_hand = sretval.hand;
  m_round->settle();  // lets the charms pay for the bet now, since the player may think for long
  kstep_(Kstep::Revealing);
  m_timerStep.start(kDtickReveal, {this, &Self::offerDraw});
}

// Works while the cards are still being revealed, too. Expects icard to be an index into the
// hand's cards.
void MavRoomVideoPoker::toggleHold(int32_t icard) {
  if (!fHoldEnabled()) return;
  m_hand.cards[icard].fHolding = !m_hand.cards[icard].fHolding;
  fire(trig_holdsChanged);
}

void MavRoomVideoPoker::command_draw() {
  using mavRoomVideoPoker_cpp::Self;
  if (kstep() != Kstep::Holding) return;
  // Leaving Holding before the request locks the holds and makes a second press do nothing.
  kstep_(Kstep::Drawing);
  // Stakes no coins, since the deal has paid for the hand. The holds travel within m_hand.
  m_round->bet({}, SreqExchangeCards(m_hand), {this, &Self::onExchangedCards}, {this, &Self::onNoAnswer});
}

void MavRoomVideoPoker::onExchangedCards(const SretvalExchangeCards& sretval) {
  if (sretval.fRefused()) {
    onRefused("exchangedCards", sretval.status);
    // The hand has been paid for, so the player can draw again as long as the server has it.
    return sretval.status == Kserror::Missing ? welcome() : offerDraw();
  }
  m_hand = sretval.hand;
  // Kept aside until showMeter, so that the meter doesn't rise before the result is seen.
  m_pctBonusGameServer = sretval.pctBonusGame;
  kstep_(Kstep::Replacing);
}

void MavRoomVideoPoker::showResult() {
  using namespace mavRoomVideoPoker_cpp;
  if (kstep() != Kstep::Replacing) return;
  kstep_(Kstep::Result);
  m_round->settle(kDtickCount);
  // A loss skips showMeter and leaves the displayed meter as it was.
  if (!winningHand().fWins()) return m_timerStep.start(kDtickLoss, {this, &Self::offerDeal});
  m_timerStep.start(kDtickWin, {this, &Self::showMeter});
}

void MavRoomVideoPoker::showMeter() {
  using namespace mavRoomVideoPoker_cpp;
  // The clamp makes the comparison with 1 exact: 1.2 becomes 1 and starts the bonus game, while
  // 0.8 leads to the next deal.
  pctBonusGame_(std::clamp(m_pctBonusGameServer, 0., 1.));
  m_timerStep.start(kDtickMeter, {this, pctBonusGame() == 1 ? &Self::startBonusGame : &Self::offerDeal});
}

void MavRoomVideoPoker::startBonusGame() {
  using mavRoomVideoPoker_cpp::Self;
  m_round->bet({}, SreqStartBonusGame(), {this, &Self::onStartedBonusGame}, {this, &Self::onNoAnswer});
}

void MavRoomVideoPoker::onStartedBonusGame(const SretvalStartBonusGame& sretval) {
  if (sretval.fRefused()) {
    onRefused("startedBonusGame", sretval.status);
    // The step is still Result here, so the player simply goes on to the next deal.
    return offerDeal();
  }
  m_rgcoinTreat = sretval.rgcoinTreat;
  kstep_(Kstep::Bonus);
}

void MavRoomVideoPoker::bonusGameEnd() {
  using namespace mavRoomVideoPoker_cpp;
  if (kstep() != Kstep::Bonus) return;
  kstep_(Kstep::Finishing);
  // The full meter has been used up by the bonus game.
  pctBonusGame_(0);
  m_round->settle(kDtickCount);
  m_timerStep.start(kDtickFinish, {this, &Self::finishBonusGame});
}

void MavRoomVideoPoker::finishBonusGame() {
  using mavRoomVideoPoker_cpp::Self;
  // Answer or failure, both lead to the welcome, so the player is never stuck in Finishing.
  SreqFinishBonusGame().send(this, {this, &Self::onFinishedBonusGame}, {this, &Self::welcome});
}

// The bonus game is over. Its treats are paid, whatever this answer says.
void MavRoomVideoPoker::onFinishedBonusGame(const SretvalFinishBonusGame& sretval) {
  if (sretval.fRefused()) Output::error(this, "finishedBonusGame error: ", getCode(sretval.status));
  welcome();
}

// Only reports the refusal. The caller chooses the next step, as that depends on what was refused.
void MavRoomVideoPoker::onRefused(std::string_view stWhat, Kserror status) {
  Output::error(this, stWhat, " error: ", getCode(status));
  showRefusal(this, status);
}

void MavRoomVideoPoker::onNoAnswer() {
  showNoAnswer(this);
  welcome();
}

}  // namespace videopoker
