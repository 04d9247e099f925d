#pragma once

#include <optional>
#include <vector>

#include "games/blackjack/model/Messaging.h"
#include "games/blackjack/model/Rules.h"
#include "server/gameserver/server_push/Serverpush.h"

// The whole second table, which the server pushes whenever it changes. Nonsense is made harmless while it is read, with
// a line in the log: an unknown status becomes the first one, an unknown card lies face down, and surplus seats or
// cards are left out.
namespace blackjack::second {

struct DataHand {
  std::optional<double> coinBet;
  std::vector<int32_t> rgid;  // the cards' ids
};

struct DataSeat {
  // What the player gets back if the dealer ends with these cards.
  double coinsReturned(Cards cardsDealer) const;

  int32_t iseat = 0;
  int32_t userid = 0;  // 0 for an empty seat, of which nothing more is told
  Kplayerstatus kplayerstatus = Kplayerstatus::None;
  double coinInsurance = 0;
  int32_t ihand = -1;
  std::vector<DataHand> hands;
  std::vector<Kplayeraction> actions;
};

struct DataGameState {
  // Reads a table; none if the message lacks the dealer or the time limits.
  static std::optional<DataGameState> read(const MessageBody& msgbody);

  Kgamestatus kgamestatus = Kgamestatus::WaitingForPlayers;
  int32_t iseatActive = -1;
  // The time limits: for one player's turn, and for what all seats do at once.
  int32_t secondsSolo = 0, secondsGroup = 0;
  DataHand dealer;
  std::vector<DataSeat> seats;
};

struct ServerpushGameState : Serverpush<Messaging::kCustomMessageGameState> {
  std::optional<DataGameState> state = DataGameState::read(msgbody);
};

}  // namespace blackjack::second
