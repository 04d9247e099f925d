#pragma once

#include <string>

#include "games/fivecarddraft/model/Wire.h"
#include "server/gameserver/messages/MessageBody.h"

namespace fivecarddraft {

struct ModelCard {
  KPosition kposition = KPosition::Quarterback;
  std::string stName, stTeam, stOpposingTeam;
  // The athlete's points per game in this season; 0 if the server doesn't tell.
  double scoreAverage = 0;
  // True for a card of the hand that is kept, or is the MVP, and for a card of the pool that is taken.
  bool fSelected = false;
  bool fIsMVP = false, fWasTraded = false;

  // Set at the end of a game. The fields "…TradedFor" describe the other card of the slot.
  int32_t cNumSameTeam = 0;
  double pctSameTeamMultiplier = 1;
  int32_t scoreBaseValue = 0, scoreSameTeamBonus = 0, scoreMVPBonus = 0, scoreTotalValue = 0, scoreTradedFor = 0;
  std::string stNameTradedFor, stTeamTradedFor;
};

// Five cards: a player's own hand, or the pool. Each card of the pool can be traded for the player's card in the same
// slot.
class ModelHand {
 public:
  ModelHand() : ModelHand(false) {}
  explicit ModelHand(bool fIsTradeDeck);

  // Reads the cards from a body that describes hand and pool. At the end of a game a hand also notes which cards the
  // pool had.
  void deserializeFromMessageBody(const MessageBody& messagebodyCards, bool fEndGame);

  ModelCard& operator[](int32_t icard) { return m_rgModelCard.at(icard); }
  const ModelCard& operator[](int32_t icard) const { return m_rgModelCard.at(icard); }
  // The slot of a position's first card, or with `cInstanceNumber` of a later one; -1 if there aren't so many.
  int32_t getCardByPosition(KPosition kposition, int32_t cInstanceNumber = 1) const;

  int32_t numCardsSelected() const;
  void selectAllCards();
  void deselectAllCards();

 private:
  std::array<ModelCard, cCardsInHand> m_rgModelCard;
  bool m_fIsTradeDeck;
};

}  // namespace fivecarddraft
