#pragma once

#include <deque>

#include "games/bingo/hall/mavs/MavPowerups.h"
#include "games/bingo/hall/views/HallSprites.h"

// The panels around the cards on the game screen.
namespace bingo::hall {

// The newest ball, large, and the five balls before it.
class SpriteBallQueue : public SpriteBingo {
 public:
  using SpriteBingo::SpriteBingo;
  void addBingball(Bingval bingval);

 private:
  std::deque<Ref<SpriteBingo>> m_rgball;
};

// All 75 numbers. Those that have been called are lit.
class SpriteNumberBoard : public SpriteBingo {
 public:
  SpriteNumberBoard(SpriteBingo* parent, Point size);
  void light(Bingval bingval);

 private:
  Rect rcOf(int32_t iCol, int32_t iRow) const;

  const Point m_size;
  Ref<SpriteBingo> m_lights;
  std::vector<Ref<LabelNumber>> m_rglabel;
};

// The latest winners, in as many rows as fit.
class SpriteGameScreenWinners : public SpriteBingo {
 public:
  static constexpr Point kSizeRow{420, 112};

  SpriteGameScreenWinners(SpriteBingo* parent, int32_t crow);
  void updateWinners(const std::vector<Bingplayer>& winners);

 private:
  const int32_t m_crow;
  std::size_t m_cwinnerShown = 0;
  Ref<SpriteBingo> m_rows;
};

// The power meter. It fills with correct daubs and shows the next power-up. Its bubble says what to do, and holds the
// switch for using power-ups by hand.
class SpritePowerupMeter : public SpriteBingo {
 public:
  static constexpr Rect kRcMeter{0, 0, 255, 600};
  // The middle of the next power-up. Toasts may cover it for a moment, but not the tube above it.
  static constexpr Point kAtSeat{127.5, 472.5};

  SpritePowerupMeter(SpriteBingo* parent, MavPowerups* mav);

 private:
  void update();
  void onTapped();
  FString stBubble() const;

  const Ref<MavPowerups> m_mav;
  Ref<glaze::Image> m_fill, m_icon;
  Ref<SpriteBingo> m_seat;
  Ref<Label> m_labelBubble;
  Ref<ButtonText> m_buttonManual;
  bool m_fDescribing = false;
};

}  // namespace bingo::hall
