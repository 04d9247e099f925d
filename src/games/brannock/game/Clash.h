#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// Shows a play, event by event: after `CLASH` the cards slam together; with `SHOW_WINNER` the die rolls; with
// `RESOLVE_PLAY` the play counts; `CLIENT_READY` says that the player has seen it. A tap or the space bar brings the
// next event at once.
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

// The banner with the outcome of a play.
class PlayOutcomeUIMessage : public GameView {
 public:
  explicit PlayOutcomeUIMessage(Context& context);
  void show();
  void hide() { takeAway(m_banner); }

 private:
  Ref<SpriteView> m_banner;
};

// Explains how the totals of a clash have come about.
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
