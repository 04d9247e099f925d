#pragma once

#include <array>

#include "gamekit/cards/model/Card.h"
#include "server/gameserver/messages/MessageBody.h"

namespace videopoker {
using namespace app;

// The actions that a request may ask for. The answer repeats them.
enum Kaction : int32_t { kActionDeal = 1, kActionExchange, kActionBonusGameStart, kActionBonusGameFinish };

struct VideoPokerCard {
  gamekit::Card value;
  // `fHolding`: the card is kept at the draw. `fWinner`: it belongs to the winning combination.
  bool fHolding = false, fWinner = false;
};

// The five cards on the table, and their result as the server has told it.
struct VideoPokerHand {
  static constexpr int kCards = 5;

  // Reads an answer: to a deal, where the suggested cards are held, or to a draw, where the winning ones are marked.
  static VideoPokerHand readFromMessage(const MessageBody& msgbody);
  // Writes the cards that aren't held.
  void addToMessage(MessageBody& msgbody) const;

  // True if the five cards are all different, and the winnings aren't negative.
  bool fSound() const;
  VideoPokerCard* getCardByValue(gamekit::Card value);

  std::array<VideoPokerCard, kCards> cards;
  int32_t result = 0, chipsWon = 0;
};

}  // namespace videopoker
