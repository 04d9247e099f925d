#pragma once

#include "games/bingo/hall/mavs/BingoStatics.h"

namespace bingo::hall {

struct CardsInPlay;
struct SretvalCallBingo;
struct SretvalCollectPowerupBonus;
struct SretvalDaubCard;

// What has happened to a square.
enum class Ksquare { Daubed, Checked, Fixed, PowerupComing, PowerupLanded, PowerupLost, Collected };

// The player's cards for this round or the next: their daubs, what their squares bring, and their claims.
class PlayerCards : public Mav {
 public:
  PlayerCards(Autocleaner* owner, BingoStatics* hall) : Mav(owner), m_hall(hall) {}

  const std::vector<Card>& rgcard() const { return m_rgcard; }
  int32_t getNumCards() const { return int32_t(m_rgcard.size()); }
  Card* getPlayerCard(int32_t cardid);
  bool fHasCards(const std::vector<int32_t>& rgcardid);
  bool fWaitingForServerCards = false;

  void addCards(const std::vector<Card>& rgcard) { m_rgcard = rgcard; }
  void removeCards() { m_rgcard.clear(); }
  // Only those remain, and the player is told if he couldn't pay for all.
  void spliceOutCards(const CardsInPlay& cards);

  // What the player does.
  void toggleDaub(int32_t cardid, int32_t isquare);
  void callBingo(int32_t cardid);

  // What power-ups do.
  void autoCorrectAllSquares(bool fAnimate = true);
  void animatePowerupToCardslots(const std::vector<Cardslot>& rgCardslot);
  void applyPowerupToSquares(const std::vector<Cardslot>& rgCardslot);
  void upgradeAllCardsToSpecial();

  Event<const Card&> cardChanged, cardWon, claimFalse;
  Event<const Cardslot&, Ksquare> squareChanged;
  // What the player has to know, in a sentence.
  Event<const FString&> told;
  // With the level of the power meter.
  Event<int32_t> onDaubSuccess;

 private:
  // None also for one that has its prize.
  Card* cardInPlay(int32_t cardid);
  void onDaubCardslot(Cardslot& cardslot);
  void onSendDaub(const SretvalDaubCard& sretval);
  // Gives the squares that it has daubed and whose bonus is due.
  std::vector<Cardslot> autoCorrect(Card& card, bool fAnimate);
  void collect(const std::vector<Cardslot>& rgCardslot);
  void onCollected(const SretvalCollectPowerupBonus& sretval);
  void onBingoAnswered(int32_t cardid, const SretvalCallBingo& sretval);
  void onBingoUnanswered(int32_t cardid);
  void setLocked(int32_t cardid, bool fLocked);

  const Ref<BingoStatics> m_hall;
  std::vector<Card> m_rgcard;
};

}  // namespace bingo::hall
