#pragma once

#include <array>

#include "gamekit/cards/model/Card.h"
#include "server/gameserver/messages/MessageBody.h"

namespace videopoker {
using namespace app;

// What a request asks for, and its answer repeats.
enum Kaction : int32_t { kActionDeal = 1, kActionExchange, kActionBonusGameStart, kActionBonusGameFinish };

struct VideoPokerCard {
  gamekit::Card value;
  // It stays in the hand at the draw; it belongs to the winning combination.
  bool fHolding = false, fWinner = false;
};

// The five cards on the table, and what the server has made of them.
struct VideoPokerHand {
  static constexpr int kCards = 5;

  // From the answer to a deal, with the holds that are suggested, or to a draw, with the winning cards.
  static VideoPokerHand readFromMessage(const MessageBody& msgbody);
  // The cards that aren't held.
  void addToMessage(MessageBody& msgbody) const;

  // Five different cards, and no winnings below nothing.
  bool fSound() const;
  VideoPokerCard* getCardByValue(gamekit::Card value);

  std::array<VideoPokerCard, kCards> cards;
  int32_t result = 0, chipsWon = 0;
};

}  // namespace videopoker
