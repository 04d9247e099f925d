#pragma once

#include "games/bingo/solo/views/Solo.h"

// The parts of the board beside the cards. All are laid out in the stage's coordinates.
namespace bingo::solo {

// The hopper. It holds the balls that are still to come, and calls them by itself, or when the player presses its
// button.
class SpriteBallHopper : public SpriteBingo, private Solo {
 public:
  static constexpr Point kAtQueue{220, 860};

  SpriteBallHopper(SpriteBingo* parent, const Solo& solo);
  ~SpriteBallHopper() override;

  // Shows the hopper, without balls.
  void show();
  void hide() { fadeTo(this, alpha(), 0); }
  // Fills in a round's first balls. Returns how many milliseconds that takes.
  int32_t addStartingBallsToQueue(int32_t cball);
  void addSpecialBallToQueue() { addBall("hopper_ball_extra"); }

  void startNextBallCall(const Done& functionKnown);
  void pressCall();
  Bingval getBingvalCurrent() const { return m_mav->statics().rgbingvalCalled[m_cballCalled - 1]; }
  int32_t getNumBalls() const { return m_cballCalled; }
  int32_t getNumBallsInQueue() const { return int32_t(m_rgball.size()); }
  // Draws attention to the start button, until soon after the first call.
  void showStart();

 private:
  void addBall(const std::string& name);
  void showArrow(bool fShow);
  void toggleAuto();
  void update();

  std::vector<Ref<glaze::Image>> m_rgball;
  int32_t m_cballCalled = 0;
  Done m_functionKnown;  // set while a call waits for the button, which then calls it
  Ref<SpriteBingo> m_queue, m_ballCurrent, m_call;
  Ref<glaze::Image> m_arrow;
  Ref<Label> m_labelLeft;
  Ref<ButtonText> m_buttonCall, m_buttonAuto;
};

// Shows how many bingos are missing for the next extra balls.
class SpriteBonusMeter : public SpriteBingo, private Solo {
 public:
  static constexpr Point kAtTop{2660, 520};

  SpriteBonusMeter(SpriteBingo* parent, const Solo& solo);
  ~SpriteBonusMeter() override;

  void show();
  void hide() { fadeTo(this, alpha(), 0); }
  void setNumBingosClaimed();
  void animateToPercent(double percent);
  // Sends extra balls flying to the hopper one by one, and calls the function as each lands. Returns how many
  // milliseconds that takes.
  int32_t playAwardAnimation(const Done& functionAddBall, int32_t cball);

 private:
  void throwBall(const Done& functionAddBall);
  void onBallLanded(glaze::Image* ball, const Done& functionAddBall);
  void drop();

  Ref<glaze::Image> m_fill, m_ballTop;
  Ref<Label> m_labelToGo;
};

// A verdict such as "Bingo!": it comes up large in the middle of the board, is spoken, and goes.
class SpriteAnimatedText : public SpriteBingo, private Solo {
 public:
  SpriteAnimatedText(SpriteBingo* parent, const Solo& solo) : SpriteBingo(parent), Solo(solo) {}

  void showThreeLeft(const Done& done) { show("text_three_calls_left", m_sounds->TextThreeCallsLeft, done); }
  void showLastCall(const Done& done) { show("text_last_call", m_sounds->TextLastCall, done); }
  void showStreak() { show("text_sweet_streak", m_sounds->TextSweetStreak, nullptr); }
  void showExceptional() { show("text_exceptional", m_sounds->TextExceptional, nullptr); }

 private:
  void show(const std::string& name, const KsoundBingoSolo::Sound& sound, const Done& functionDone);
};

}  // namespace bingo::solo
