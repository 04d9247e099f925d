#pragma once

#include "core/helpers/Delayer.h"
#include "games/dodadu/mavs/MavGameState.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace app {
class Round;
}

namespace dodadu {

// The model of the rules. The rules are open for as long as it exists.
class MavDialogDodaduRules : public Mav {
 public:
  using Mav::Mav;
};

// The table: the player's own game, with its stake, bonuses and insurance, and the other players' games.
class MavRoomDodadu : public rooms::MavRoomSocial {
 public:
  MavRoomDodadu(Autocleaner* owner, Room* room);

  const Ref<MavGameState> gameStateMe;
  MvectorOf_RO<MavGameState>* rgGameStatesInRoom() const { return m_rgGameStatesInRoom; }

  // The stake of the next game; and that of the current game, or else of the last one.
  PROPERTY(int32_t, betCoins)
  int32_t betPlayed() const { return m_betPlayed; }
  // The jackpot for which this game is played; the one that it has won; and its bonuses so far. They are set before the
  // dice that have won them are shown.
  PROPERTY(const KwatusiJackpot*, kJackpotType)
  const KwatusiJackpot* kJackpotWon() const { return m_kJackpotWon; }
  int64_t coinsBonus() const { return m_coinsBonus; }
  // The points that the player may insure now, and the price; 0 if no insurance is offered.
  PROPERTY(int32_t, pointsInsurable)
  PROPERTY(int32_t, costInsuranceGems)
  PROPERTY(Ref<MavDialogDodaduRules>, mavDialogRules)

  bool fCanStartNewGame() const;
  bool fCanBank() const { return gameStateMe->fChoosing() && gameStateMe->rgScoresThisRoll()->length() > 0; }
  bool fCanStartNextRound() const;

  COMMAND(command_startNewGame)
  COMMAND(command_bankDiceAndRoll)
  COMMAND(command_bankDiceAndEndRound)
  COMMAND(command_startNextRound)
  COMMAND(command_cycleBet)
  COMMAND(command_showRules)
  COMMAND(command_hideRules)
  COMMAND(command_buyInsurance)
  COMMAND(command_declineInsurance)

  // These functions credit what the last game has paid: a part of it while it is counted up, or all that is left.
  void creditWinnings(double coins);
  void settleWinnings();

 private:
  FString stAtStake();
  void onPlayers(MvectorOf_RO<Player>*, const MvectorList<Player>& added, const MvectorList<Player>& removed,
                 Kvecchange);
  void onRoomUpdate(const ServerpushDodaduRoomUpdate& spush);
  MavGameState* findGameState(int32_t userid) const;

  void onStarted(const SretvalDodaduStartNewGame& sretval);
  void askForNewGame();
  void act(KwatusiGameAction kaction, KwatusiUIState uiStateWaiting);
  void onActed(const SretvalDodaduGameAction& sretval);
  void applyAction(const SretvalDodaduGameAction& sretval);
  void onInsured(const SretvalDodaduGameAction& sretval);
  void askForState();
  void onUiState();
  void wait(KwatusiUIState uiStateWaiting);
  void onRefused(Kserror kserror);
  void onNoAnswer();

  const Ref<MvectorOf<MavGameState>> m_rgGameStatesInRoom = make<MvectorOf<MavGameState>>(true);
  const Ref<Round> m_roundBet, m_roundResults;
  int32_t m_iBetRange = 0, m_iBet = 0, m_betPlayed = 0;
  const KwatusiJackpot* m_kJackpotWon = nullptr;
  int64_t m_coinsBonus = 0;
  KwatusiUIState m_uiStateBefore = KwatusiUIState::ReadyForNewGame;
  Timer m_timerGameOver{this};
};

}  // namespace dodadu
