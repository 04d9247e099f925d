#pragma once

#include "games/bingo/solo/views/Solo.h"

namespace glaze {
class QuadBatch;
}

namespace bingo::solo {

// One of the hundred cards. It lies on its pile, or on the table while it is near a bingo. Its origin is its middle.
class SpriteCard : public SpriteBingo, private Solo {
 public:
  using Claimed = Callback<void(SpriteCard* spcard, bool fManualButtonPress)>;
  static constexpr int32_t kPiles = 8, kTablePlaces = 12, kDtickDaub = 300;
  static constexpr Rect kRcCard{-235, -190, 470, 380};

  SpriteCard(SpriteBingo* parent, const Solo& solo, const Claimed& functionClaimed);
  ~SpriteCard() override;

  // Prepares the card for a round. It stays hidden until it is dealt, as number `icard`.
  void init(const Card& card, int32_t icard);
  const Card& card() const { return m_card; }
  void drop();

  void showGreenToRedDaubs();
  enum Daub { Missed, Daubed, Bingo };
  Daub attemptDaubWithBingval(Bingval bingval, bool fStreak);
  bool fBingoAnimating() const { return m_card.minDaubsNeededForBingo == 0 && !m_fBingoReceived; }
  bool fBingoReceived() const { return m_fBingoReceived; }
  // Fired when the card begins to show its bingo.
  Event<SpriteCard*> bingoShown;

  void moveToTableIndex(int32_t itable);
  void moveToPile();
  void showGameOverCollapse();
  // The pile on which the card lies; none on the table.
  std::optional<int32_t> ipile() const;
  // Tells the card whether another lies on it: its numbers aren't drawn then, since only its edge is seen.
  void setBuried(bool fBuried);

 private:
  Point atPile() const;
  void slide(Point to, double scale, const Done& functionDone = nullptr);
  void onPlaced();
  void drawSquares();
  void showOneAway();
  void showBingo();
  void claim(bool fManualButtonPress);

  const Claimed m_functionClaimed;
  Card m_card;
  int32_t m_icard = 0;
  std::optional<int32_t> m_itable, m_isquareGreen;
  bool m_fBingoReceived = false, m_fStreak = false, m_fBuried = false;
  Ref<glaze::QuadBatch> m_squares, m_outlines;
  Ref<glaze::Image> m_daubNew;
  Ref<SpriteBingo> m_bingo;
};

}  // namespace bingo::solo
