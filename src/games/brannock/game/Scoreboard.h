#pragma once

#include "games/brannock/game/Board.h"

// The views that tell how the match stands.
namespace brannock {

class Scoreboard : public GameView {
 public:
  explicit Scoreboard(Context& context);
  void refresh();

 private:
  struct Side {
    TextBox *name, *score;
    DisplayObject* ball;
    int32_t scoreShown;
  };
  std::array<Side, 2> m_sides{};
  TextBox *m_quarter, *m_clock, *m_down;
};

// Shows the play clock. It sends `PLAYCLOCK_COMPLETE` when the time is up.
class TurnTimer : public GameView {
 public:
  explicit TurnTimer(Context& context);
  void start(const Record& record);
  void stop();

 private:
  void show(int32_t seconds);

  TextBox* m_seconds;
  Timer m_timer{this};
};

class MomentumMeter : public GameView {
 public:
  MomentumMeter(Context& context, int seat);
  void refresh();

 private:
  const int m_seat;
  std::vector<DisplayObject*> m_rgpip;
  int32_t m_momentumShown = 0;
};

class DeckIcon : public GameView {
 public:
  explicit DeckIcon(Context& context);
  void refresh();

 private:
  std::array<DisplayObject*, 3> m_rgback;  // the lowest first
  TextBox* m_count;
};

// A list of the last few plays.
class CardHistoryTicker : public GameView {
 public:
  explicit CardHistoryTicker(Context& context);
  void addPlay();

 private:
  std::deque<Ref<View>> m_rgrow;
};

class PlayerStatusMessage : public GameView {
 public:
  explicit PlayerStatusMessage(Context& context);
  void show(const FString& st) { m_text->setSt(st); }
  void inviteToSet();

 private:
  TextBox* const m_text;
};

void ScoreboardMediator(Mediator& mediator, Scoreboard& view);
void TurnTimerMediator(Mediator& mediator, TurnTimer& view);
void MomentumMeterMediator(Mediator& mediator, MomentumMeter& view);
void DeckIconMediator(Mediator& mediator, DeckIcon& view);
void CardHistoryTickerMediator(Mediator& mediator, CardHistoryTicker& view);
void PlayerStatusMessageMediator(Mediator& mediator, PlayerStatusMessage& view);

}  // namespace brannock
