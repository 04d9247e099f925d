/*
 * Runs the player's own dice game through requests to the server and mirrors the other players'
 * games. For a move or purchase, wait() stores the current UI state and shows a waiting one, and
 * the request goes out through one of two Rounds. The answer moves gameStateMe on; a refusal
 * brings the stored state back, and a lost answer first leads to a question about where the game
 * stands. m_roundBet takes stakes and gems, while m_roundResults carries the moves and what the
 * game owes.
 */
#include "games/dodadu/mavs/MavRoomDodadu.h"

#include <algorithm>

#include "app/room_interface/Roomplayers.h"
#include "app/room_interface/Round.h"
#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "games/dodadu/server/SreqDodadu.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace dodadu {
namespace mavRoomDodadu_cpp {

constexpr int32_t kDtickLastBust = 1500;

// True for the last move of a game, with which the server books it: the bank or the bust in the last round.
bool fEndsGame(const DataMove& move) {
  // selectAll on a copy of the dice finds out whether anything scores: in round 5, rolling on to
  // 2, 3, 4, 6 gives 0 points and ends the game, while 2, 3, 4, 5 gives 50 and doesn't.
  Roll roll(move.dice);
  roll.selectAll();
  return move.round == TOTAL_NUM_ROUNDS && (move.action == KwatusiGameAction::BankAndEndRound || !roll.points());
}

}  // namespace mavRoomDodadu_cpp

MavRoomDodadu::MavRoomDodadu(Autocleaner* owner, Room* room)
    : MavRoomSocial(owner, room),
      gameStateMe(make<MavGameState>(this, Pcache::playerMe()->userid())),
      m_roundBet(make<Round>(this, "Dodadu Bet")),
      m_roundResults(make<Round>(this, "Dodadu results")) {
  auto* gameconfig = room->gameconfigAs<GameconfigSimple>();
  // Without a range in the config, the lowest stakes stay in use. An id outside the table is
  // clamped, so 7 picks the last range, 2.
  if (gameconfig && gameconfig->betsize->fRange())
    m_iBetRange = std::clamp(gameconfig->betsize->id, 0, int32_t(std::size(BET_RANGES)) - 1);
  betCoins_(BET_RANGES[m_iBetRange][m_iBet]);

  m_rgGameStatesInRoom->autocleaner(this);
  m_rgGameStatesInRoom->fDisposeElementsOnRemoval = true;
  subscribeVectorDetailed(Roomplayers::instance()->rgplayer(), {this, &MavRoomDodadu::onPlayers}, true);
  subscribeServerpush<ServerpushDodaduRoomUpdate>({this, &MavRoomDodadu::onRoomUpdate});
  subscribe(gameStateMe, gameStateMe->prop_uiState, {this, &MavRoomDodadu::onUiState});
  room->functionAtStake = {this, &MavRoomDodadu::stAtStake};
}

FString MavRoomDodadu::stAtStake() {
  // A game counts as open from the moment it is asked for, since wait() has then left both states
  // that fCanStartNewGame accepts.
  return fCanStartNewGame() ? FString() : Room::stGameOpen();
}

// The other players

void MavRoomDodadu::onPlayers(MvectorOf_RO<Player>*, const MvectorList<Player>& added,
                              const MvectorList<Player>& removed, Kvecchange) {
  for (Player* player : removed) {
    if (MavGameState* state = findGameState(player->userid())) m_rgGameStatesInRoom->remove(state);
  }
  for (Player* player : added) {
    // The player's own game stays out of this list, so onRoomUpdate skips pushes about it; the
    // answers to his requests move it on.
    if (player->userid() != gameStateMe->userID) m_rgGameStatesInRoom->push(make<MavGameState>(this, player->userid()));
  }
}

void MavRoomDodadu::onRoomUpdate(const ServerpushDodaduRoomUpdate& spush) {
  if (MavGameState* state = findGameState(spush.userID)) state->receivedUpdateFromServerpush(spush);
}

MavGameState* MavRoomDodadu::findGameState(int32_t userid) const {
  for (MavGameState* state : *m_rgGameStatesInRoom) {
    if (state->userID == userid) return state;
  }
  return nullptr;
}

// Between games

bool MavRoomDodadu::fCanStartNewGame() const {
  return gameStateMe->uiState() == KwatusiUIState::ReadyForNewGame ||
         gameStateMe->uiState() == KwatusiUIState::GameOver;
}

void MavRoomDodadu::command_cycleBet() {
  bool fLast = m_iBet + 1 >= int32_t(std::size(BET_RANGES[m_iBetRange]));
  // Goes back to the first stake after the last one, or when the balance doesn't cover the current
  // one. With 7000 coins, 5000 is followed by 10,000, which isn't covered, and then by 1000.
  m_iBet = fLast || Pcache::playerMe()->coinBalance() < betCoins() ? 0 : m_iBet + 1;
  betCoins_(BET_RANGES[m_iBetRange][m_iBet]);
}

void MavRoomDodadu::command_startNewGame() {
  if (!fCanStartNewGame()) return;
  // Comes before the balance check, as coins still owed by the last game may be needed for the new
  // stake.
  settleWinnings();
  if (Pcache::playerMe()->coinBalance() < betCoins()) return Linkshell::instance().showNoticeCoins();
  // Fixed for the whole game: cycling the bet later changes betCoins, but not the stake by which
  // this game pays.
  m_betPlayed = betCoins();
  wait(KwatusiUIState::RollingWaitingForServer);
  m_uiStateBefore = KwatusiUIState::ReadyForNewGame;  // so that a failure doesn't end the last game a second time
  m_roundBet->bet({.coins = double(m_betPlayed)}, SreqDodaduStartNewGame(m_betPlayed),
                  {this, &MavRoomDodadu::onStarted}, {this, &MavRoomDodadu::askForNewGame}, 1000);
}

void MavRoomDodadu::onStarted(const SretvalDodaduStartNewGame& sretval) {
  if (!fSuccess(sretval.kserror)) return onRefused(sretval.kserror);
  // Taken over even if null, which clears the jackpot of the last game; applyAction replaces it
  // only by a new one.
  m_kJackpotWon = sretval.jackpotWon;
  m_coinsBonus = sretval.coinsBonus;
  kJackpotType_(sretval.jackpotCurrent);
  gameStateMe->receivedStartNewGame(sretval);
}

// Asks for the new game's state after a lost answer: the server has probably begun the game, and taken the stake.
void MavRoomDodadu::askForNewGame() {
  SreqDodaduNewGameState().send(this, {this, &MavRoomDodadu::onStarted}, {this, &MavRoomDodadu::onNoAnswer});
}

void MavRoomDodadu::creditWinnings(double coins) {
  // If an answer was lost, these coins have been booked already, and no more is owed.
  m_roundResults->credit({.coins = std::min(coins, m_roundResults->owed().coins)});
}

void MavRoomDodadu::settleWinnings() {
  m_roundResults->settle();
}

// Moves

bool MavRoomDodadu::fCanStartNextRound() const {
  KwatusiUIState uiState = gameStateMe->uiState();
  return (uiState == KwatusiUIState::Busted || uiState == KwatusiUIState::ReadyForNextRound) &&
         gameStateMe->roundCurrent() < TOTAL_NUM_ROUNDS;
}

void MavRoomDodadu::command_bankDiceAndRoll() {
  if (fCanBank()) act(KwatusiGameAction::BankAndRoll, KwatusiUIState::RollingWaitingForServer);
}

void MavRoomDodadu::command_bankDiceAndEndRound() {
  if (fCanBank()) act(KwatusiGameAction::BankAndEndRound, KwatusiUIState::EndingRoundWaitingForServer);
}

void MavRoomDodadu::command_startNextRound() {
  if (fCanStartNextRound()) act(KwatusiGameAction::StartRound, KwatusiUIState::RollingWaitingForServer);
}

void MavRoomDodadu::act(KwatusiGameAction kaction, KwatusiUIState uiStateWaiting) {
  wait(uiStateWaiting);
  SreqDodaduGameAction sreq(kaction);
  for (MavScore* score : *gameStateMe->rgScoresThisRoll()) score->addToMessage(sreq.msg);
  m_roundResults->bet({}, std::move(sreq), {this, &MavRoomDodadu::onActed}, {this, &MavRoomDodadu::askForState});
}

// Only the direct answer to a move books winnings; a state asked for after a lost answer goes
// straight to applyAction. The coins are owed before the new state is shown, because
// creditWinnings can't credit more than is owed.
void MavRoomDodadu::onActed(const SretvalDodaduGameAction& sretval) {
  if (fSuccess(sretval.kserror) && mavRoomDodadu_cpp::fEndsGame(sretval)) {
    // m_kJackpotWon still lacks a jackpot won by this very move, as applyAction sets it later.
    const KwatusiJackpot* kjackpot = sretval.jackpotWon ? sretval.jackpotWon : m_kJackpotWon;
    int64_t coinsMega = kjackpot ? kjackpot->mega.coinsAt(m_betPlayed) : 0;
    // At a stake of 1000, 6200 banked points pay 2000; with 300 in bonuses and no jackpot, 2300
    // coins are owed. A bust in the last round still pays for the banked points.
    int64_t coins = getPayoutForScore(sretval.scoreBanked, m_betPlayed) + sretval.coinsBonus + coinsMega;
    m_roundResults->owe({.coins = double(coins)});
  }
  applyAction(sretval);
}

void MavRoomDodadu::applyAction(const SretvalDodaduGameAction& sretval) {
  if (!fSuccess(sretval.kserror)) return onRefused(sretval.kserror);
  if (sretval.jackpotWon) m_kJackpotWon = sretval.jackpotWon;
  m_coinsBonus = sretval.coinsBonus;
  gameStateMe->receivedUpdateFromSretval(sretval);
  if (!sretval.fInsuranceOffered()) return;
  pointsInsurable_(sretval.scoreUnbanked);
  costInsuranceGems_(sretval.insuranceCost);
}

// Asks for the game's state after a lost answer: the server has probably made the move, so it can't be taken back.
void MavRoomDodadu::askForState() {
  SreqDodaduGameState().send(this, {this, &MavRoomDodadu::applyAction}, {this, &MavRoomDodadu::onNoAnswer});
}

void MavRoomDodadu::onUiState() {
  // The last round has no next one to start, so without the timer a bust there would stay Busted
  // and block a new game. Setting GameOver leads here again, and this check then returns.
  if (gameStateMe->uiState() != KwatusiUIState::Busted || gameStateMe->roundCurrent() != TOTAL_NUM_ROUNDS) return;
  auto end = [](MavGameState* state) { state->uiState(KwatusiUIState::GameOver); };
  m_timerGameOver.start(mavRoomDodadu_cpp::kDtickLastBust, {gameStateMe.get(), end});
}

void MavRoomDodadu::wait(KwatusiUIState uiStateWaiting) {
  // An insurance offer holds only for the choice at hand, so the next move or purchase withdraws
  // it.
  command_declineInsurance();
  m_uiStateBefore = gameStateMe->uiState();
  gameStateMe->uiState(uiStateWaiting);
}

void MavRoomDodadu::onRefused(Kserror kserror) {
  gameStateMe->uiState(m_uiStateBefore);
  showRefusal(this, kserror);
}

void MavRoomDodadu::onNoAnswer() {
  gameStateMe->uiState(m_uiStateBefore);
  showNoAnswer(this);
}

// Insurance and rules

void MavRoomDodadu::command_buyInsurance() {
  // Copied before wait(), which sets the price to 0.
  int32_t gems = costInsuranceGems();
  if (!gems || !gameStateMe->fChoosing()) return;
  if (Pcache::playerMe()->gemBalance() < gems) return Linkshell::instance().showNoticeGems();
  wait(KwatusiUIState::EndingRoundWaitingForServer);
  m_roundBet->bet({.gems = gems}, SreqDodaduBuyInsurance(gems), {this, &MavRoomDodadu::onInsured},
                  {this, &MavRoomDodadu::askForState});
}

void MavRoomDodadu::onInsured(const SretvalDodaduGameAction& sretval) {
  if (!fSuccess(sretval.kserror)) return onRefused(sretval.kserror);
  gameStateMe->receivedInsurance(sretval);
  // Buying insurance isn't a move, so the player is back at his choice of dice.
  gameStateMe->uiState(m_uiStateBefore);
}

void MavRoomDodadu::command_declineInsurance() {
  costInsuranceGems_(0);
  pointsInsurable_(0);
}

void MavRoomDodadu::command_showRules() {
  if (!mavDialogRules()) mavDialogRules_(make<MavDialogDodaduRules>(this));
}

void MavRoomDodadu::command_hideRules() {
  replaceMav(prop_mavDialogRules, m_mavDialogRules, nullptr);
}

}  // namespace dodadu
