/*
 * Fills the five cards of a hand or a pool from one list of bodies that holds both. A flag in each
 * body says whether it is of the pool, and its place in the list gives the slot. After a game a
 * hand also takes in the pool's cards, as the other card of each slot.
 */
#include "games/fivecarddraft/model/ModelHand.h"

#include <algorithm>

#include "core/debugging/Output.h"

namespace fivecarddraft {
namespace modelHand_cpp {

void readAthlete(const MessageBody& body, int32_t icard, ModelCard& card) {
  int32_t position = body.getInteger(Field::kCustomTagAthletePosition);
  bool fKnown = position >= 0 && position < kPositions;
  if (!fKnown) Output::warn("ModelHand", "Unknown position ", position);
  // The slot's usual position replaces an unknown number, so the enum keeps a value from 0 to 3
  // and can serve as an index.
  card.kposition = fKnown ? KPosition(position) : rgkpositionCardOrder[icard];
  card.stName = body.getString(Field::kCustomTagAthleteName);
  card.stTeam = body.getString(Field::kCustomTagAthleteTeam);
  card.stOpposingTeam = body.getString(Field::kCustomTagOpposingTeam);
  card.scoreAverage = body.getFixedPoint(Tag::kDBValue, {}).number();
  card.fIsMVP = body.getBoolean(Field::kCustomTagMVP);
}

void readScores(const MessageBody& body, ModelCard& card) {
  card.cNumSameTeam = body.getInteger(Tag::kDBTotal);
  card.pctSameTeamMultiplier = body.getFixedPoint(Tag::kDBStatMultiplier).number();
  card.scoreBaseValue = body.getInteger(Tag::kTagScore);
  card.scoreSameTeamBonus = body.getInteger(Tag::kDBPosA);
  card.scoreMVPBonus = body.getInteger(Tag::kDBPosB);
  card.scoreTotalValue = body.getInteger(Tag::kDBPosC);
}

}  // namespace modelHand_cpp

ModelHand::ModelHand(bool fIsTradeDeck) : m_fIsTradeDeck(fIsTradeDeck) {
  // A hand starts with all five cards kept, a pool with none taken.
  if (!fIsTradeDeck) selectAllCards();
}

void ModelHand::deserializeFromMessageBody(const MessageBody& messagebodyCards, bool fEndGame) {
  for (int32_t ichild = 0; const MessageBody& body : messagebodyCards.getChildren()) {
    // Counted before a body can be skipped: bodies 0 to 4 and 5 to 9 both give slots 0 to 4, so
    // body 7 belongs to slot 2.
    int32_t icard = ichild++ % cCardsInHand;
    bool fOfPool = body.getBoolean(Tag::kTagNew), fOtherCard = fOfPool && fEndGame;
    if (fOfPool != m_fIsTradeDeck && !fOtherCard) continue;

    ModelCard& card = m_rgModelCard[icard];
    bool fScored = fEndGame && body.getBoolean(Tag::kTagEnd);
    card.fWasTraded = body.getBoolean(Tag::kTagModified);
    if (fOtherCard) {
      card.stNameTradedFor = body.getString(Field::kCustomTagAthleteName);
      card.stTeamTradedFor = body.getString(Field::kCustomTagAthleteTeam);
      if (fScored) card.scoreTradedFor = body.getInteger(Tag::kTagScore);
    } else {
      modelHand_cpp::readAthlete(body, icard, card);
      if (fScored) modelHand_cpp::readScores(body, card);
    }
  }
}

int32_t ModelHand::getCardByPosition(KPosition kposition, int32_t cInstanceNumber) const {
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    // The count falls only at a match, because && stops before it otherwise. In the usual order
    // the second receiver is found like this: 2 becomes 1 at slot 2, then 0 at slot 3.
    if (m_rgModelCard[icard].kposition == kposition && --cInstanceNumber <= 0) return icard;
  }
  return -1;
}

int32_t ModelHand::numCardsSelected() const {
  return int32_t(std::ranges::count(m_rgModelCard, true, &ModelCard::fSelected));
}

void ModelHand::selectAllCards() {
  for (ModelCard& card : m_rgModelCard) card.fSelected = true;
}

void ModelHand::deselectAllCards() {
  for (ModelCard& card : m_rgModelCard) card.fSelected = false;
}

}  // namespace fivecarddraft
