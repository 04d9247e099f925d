#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// Directs a play from `CLASH` on: the cards slam together (`SHOW_WINNER`), the die rolls, the play counts
// (`RESOLVE_PLAY`) and has been seen (`CLIENT_READY`). A tap or the space bar goes on to the next of these.
class ClashLayer : public GameView {
 public:
  explicit ClashLayer(Context& context);
  void begin();
  void hurry() { m_timer.trigger(); }

 private:
  void slam();
  void burst();
  void roll(int32_t cturnLeft);
  void showDie(int32_t pips);
  void resolve();
  void cheer();
  void end();

  glaze::Quad* const m_catcher;
  Ref<DisplayObject> m_die;
  Timer m_timer{this}, m_timerDie{this};
};

// The banner with what has come of a play.
class PlayOutcomeUIMessage : public GameView {
 public:
  explicit PlayOutcomeUIMessage(Context& context);
  void show();
  void hide() { takeAway(m_banner); }

 private:
  Ref<SpriteView> m_banner;
};

// Spells out the sums of a clash.
class PlayRecap : public GameView {
 public:
  explicit PlayRecap(Context& context);
  void show();
  void hide() { takeAway(m_strip); }

 private:
  FString stSum(int seat) const;

  Ref<View> m_strip;
};

void ClashManagerMediator(Mediator& mediator, ClashLayer& view);

template <class V>
void shownWithResult(Mediator& mediator, V& view) {
  mediator.on(GameEvent::RESOLVE_PLAY, {&view, &V::show});
  mediator.on(GameEvent::CLIENT_READY, {&view, &V::hide});
}

}  // namespace brannock
