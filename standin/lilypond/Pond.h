#pragma once

#include <optional>

#include "games/solitaire/lilypond/model/Wire.h"
#include "standin/Random.h"

namespace standin {

// One game on the lily pond, which knows no player: it deals, judges and says what is paid.
class Pond {
 public:
  using Powerup = solitaire::lilypond::Ksolitairepowerup;
  // For walks: each card follows on the one before it, from the highest; or nothing ever fits.
  enum class Luck { Usual, Clear, Stuck };

  Pond(int32_t idLevel, int64_t bet, Random random, Luck luck = Luck::Usual);

  // What it pays, the bonuses of the last card too; none if the card can't be played.
  std::optional<int64_t> match(std::string_view name);
  bool turn();
  // The swap names two cards, the pick one card of the draw pile.
  bool usePowerup(Powerup powerup, const std::vector<std::string>& names, int32_t cardIndex);
  // What the last move has paid, if it can be taken back.
  std::optional<int64_t> refund() const;
  void undo();
  // Plays the first card that fits, and else draws. Returns all that it has paid.
  int64_t playGreedily();

  bool fCleared() const { return board.layout.rgCardData.empty(); }
  // Cleared, or stuck: no card fits, and none is left to draw.
  bool fOver() const;

  solitaire::lilypond::DataBoard board;
  int64_t deckBonus = 0;  // for each card that is left
  bool fPlayed = false;

 private:
  struct Before {
    solitaire::lilypond::DataBoard board;
    int64_t coinsPaid;
  };

  void deal(const std::vector<gamekit::Card>& cards);
  void price(int64_t bet);
  void hidePowerups();
  bool swapCards(const std::vector<std::string>& names);
  bool pickCard(int32_t cardIndex);

  Random m_random;
  std::optional<Before> m_before;
  int32_t m_cardIndexNext = 0;
};

}  // namespace standin
