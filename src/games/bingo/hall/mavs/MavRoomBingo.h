#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "games/bingo/hall/mavs/MavLobby.h"
#include "games/bingo/hall/mavs/MavPowerups.h"

namespace bingo::hall {

// Where the player is in the server's rounds. Except while `Playing`, he sees the lobby.
enum class Kphase { Loading, Waiting, Outside, Playing };

// Follows the server's round, and takes the player into it and out again.
class MavRoomBingo : public MavRoom {
 public:
  MavRoomBingo(Autocleaner* owner, Room* room);

  const Ref<BingoStatics> hall;
  const Ref<PlayerCards> cards = make<PlayerCards>(this, hall.get());
  const Ref<MavPowerups> powerups = make<MavPowerups>(this, hall.get(), cards.get());
  const Ref<MavLobby> lobby = make<MavLobby>(this, hall.get(), cards.get());

  PROPERTY(Kphase, kphase, Kphase::Loading)
  // Fired after every push of the round's state.
  Event<> stateChanged;
  // Fired before the lobby comes back, if anybody has won.
  Event<> roundOver;
  Event<Bingval> ballShown;
  // Fired when a table gets a gift, with the table's id and the item's folder.
  Event<int32_t, const std::string&> giftGiven;

  // Joins the rounds, once the view is there.
  void open();
  COMMAND(command_back)

 private:
  FString stAtStake();
  void onGameState(const ServerpushGameState& serverpush);
  void followRound();
  void onWaitingToStart();
  void onRunningRound();
  void showGame();
  void onAnyMessageReceived();
  void addBingBall(Bingval bingval);
  void onNumberIsCalled(const ServerpushNumberIsCalled& serverpush);
  void onBingoCalled(const ServerpushBingoCalled& serverpush);
  void onCardsInPlay(const ServerpushCardsInPlay& serverpush);
  void takeCards(const CardsInPlay& cardsInPlay);
  void onPlayersWithCards(const ServerpushPlayersWithCards& serverpush);
  void onMovedTable(const ServerpushMovedTable& serverpush);
  void onRoomGift(const ServerpushRoomGiftNotification& serverpush);
  void onJoined(const SretvalJoinExistingGame& sretval);
  void onPlayersChange();

  bool m_fReceivedCardsInPlay = false;
  // True once the player has had time to buy cards: if the round then starts without him, he is sent out of the hall.
  bool m_fCanKick = false;
  Timer m_timerRetry{this};
};

}  // namespace bingo::hall
