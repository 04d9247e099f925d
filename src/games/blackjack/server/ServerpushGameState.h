#pragma once

#include <optional>
#include <vector>

#include "games/blackjack/model/Messaging.h"
#include "games/blackjack/model/Rules.h"
#include "server/gameserver/server_push/Serverpush.h"

// The whole second table, which the server pushes whenever it changes. What makes no sense is made harmless here, with
// a line in the log: an unknown status is the first one, an unknown card lies face down, what is too many is left out.
namespace blackjack::second {

struct DataHand {
  std::optional<double> coinBet;
  std::vector<int32_t> rgid;  // of its cards
};

struct DataSeat {
  // What comes back to its player when the dealer ends with these cards.
  double coinsReturned(Cards cardsDealer) const;

  int32_t iseat = 0;
  int32_t userid = 0;  // of an empty seat nothing more is told
  Kplayerstatus kplayerstatus = Kplayerstatus::None;
  double coinInsurance = 0;
  int32_t ihand = -1;
  std::vector<DataHand> hands;
  std::vector<Kplayeraction> actions;
};

struct DataGameState {
  // None for a body without the dealer or the time-outs.
  static std::optional<DataGameState> read(const MessageBody& msgbody);

  Kgamestatus kgamestatus = Kgamestatus::WaitingForPlayers;
  int32_t iseatActive = -1;
  // For one player's turn, and for what all seats do together.
  int32_t secondsSolo = 0, secondsGroup = 0;
  DataHand dealer;
  std::vector<DataSeat> seats;
};

struct ServerpushGameState : Serverpush<Messaging::kCustomMessageGameState> {
  std::optional<DataGameState> state = DataGameState::read(msgbody);
};

}  // namespace blackjack::second
