#pragma once

#include <optional>

#include "games/solitaire/lilypond/model/Wire.h"
#include "standin/Random.h"

namespace standin {

// A game on the lily pond. It deals, checks moves and says what they pay, but knows no player.
class Pond {
 public:
  using Powerup = solitaire::lilypond::Ksolitairepowerup;
  // Chosen by walks: with `Clear` each card fits the one before it, from the highest; with `Stuck` none ever fits.
  enum class Luck { Usual, Clear, Stuck };

  Pond(int32_t idLevel, int64_t bet, Random random, Luck luck = Luck::Usual);

  // Plays a card. Returns what it pays, with the bonuses for the last one; none if it can't be played.
  std::optional<int64_t> match(std::string_view name);
  bool turn();
  // Uses a power-up: the swap needs the names of two cards, and the pick a card of the draw pile.
  bool usePowerup(Powerup powerup, const std::vector<std::string>& names, int32_t cardIndex);
  // What the last move has paid, if it can be undone.
  std::optional<int64_t> refund() const;
  void undo();
  // Plays the game to its end: always the first card that fits, or else the next of the draw pile. Returns everything
  // that it has paid.
  int64_t playGreedily();

  bool fCleared() const { return board.layout.rgCardData.empty(); }
  // True if the board is cleared, or no card fits and none is left to draw.
  bool fOver() const;

  solitaire::lilypond::DataBoard board;
  int64_t deckBonus = 0;  // for each card that is left in the draw pile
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
