#pragma once

#include <string>

#include "games/fivecarddraft/model/Wire.h"
#include "server/gameserver/messages/MessageBody.h"

namespace fivecarddraft {

struct ModelCard {
  KPosition kposition = KPosition::Quarterback;
  std::string stName, stTeam, stOpposingTeam;
  // Points a game over the season; 0 if the server doesn't tell.
  double scoreAverage = 0;
  // In a hand it is kept, or in the MVP round the pick; in the trade pool it is taken.
  bool fSelected = false;
  bool fIsMVP = false, fWasTraded = false;

  // At the end of a game. What was "traded for" is the other card of the slot.
  int32_t cNumSameTeam = 0;
  double pctSameTeamMultiplier = 1;
  int32_t scoreBaseValue = 0, scoreSameTeamBonus = 0, scoreMVPBonus = 0, scoreTotalValue = 0, scoreTradedFor = 0;
  std::string stNameTradedFor, stTeamTradedFor;
};

// Five cards: a player's own, or the trade pool, of which each can take the place of the own card in its slot.
class ModelHand {
 public:
  ModelHand() : ModelHand(false) {}
  explicit ModelHand(bool fIsTradeDeck);

  // Takes its half of a body that holds both. At the end of a game a hand also notes what the pool's cards were.
  void deserializeFromMessageBody(const MessageBody& messagebodyCards, bool fEndGame);

  ModelCard& operator[](int32_t icard) { return m_rgModelCard.at(icard); }
  const ModelCard& operator[](int32_t icard) const { return m_rgModelCard.at(icard); }
  // The slot of the first card of a position, or of the second and so on; -1 if there aren't so many.
  int32_t getCardByPosition(KPosition kposition, int32_t cInstanceNumber = 1) const;

  int32_t numCardsSelected() const;
  void selectAllCards();
  void deselectAllCards();

 private:
  std::array<ModelCard, cCardsInHand> m_rgModelCard;
  bool m_fIsTradeDeck;
};

}  // namespace fivecarddraft
