#pragma once

#include "games/bingo/hall/mavs/MavRoomBingo.h"
#include "games/bingo/hall/views/GamePanels.h"

namespace bingo::hall {

// The screen of a round in which the player has cards. Everything but its background is built anew for each round.
class SpriteGame : public SpriteBingo {
 public:
  SpriteGame(SpriteBingo* parent, MavRoomBingo* mav);

  // The keys 1 to 4 call bingo on that card; the space bar uses a power-up.
  void onKey(int code);

 private:
  bool fActive() const { return m_mav->kphase() == Kphase::Playing; }
  void onPhase();
  void build();
  void addTexts();
  void addCards();
  void addPatternPanel();
  void togglePattern();
  void hide();
  void setGameState();
  void addBingBall(Bingval bingval);
  void celebrate(const Card& card);

  const Ref<MavRoomBingo> m_mav;
  const Ref<BingoStatics> m_hall;
  Ref<SpriteBingo> m_round, m_panelPattern;
  Ref<SpriteBallQueue> m_balls;
  Ref<SpriteNumberBoard> m_board;
  Ref<SpriteGameScreenWinners> m_winners;
  Ref<SpritePatternRotator> m_rotator;
  Ref<Label> m_labelPlayers, m_labelRemaining, m_labelRemainingShadow;
  Timer m_timerCelebration{this};
};

}  // namespace bingo::hall
