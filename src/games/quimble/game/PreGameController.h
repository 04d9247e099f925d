#pragma once

#include "games/quimble/game/GameParts.h"

namespace quimble {

// The screen before a round: the choice of a card and a bet, and the countdown. It joins the next round as soon as it
// is shown.
class PreGameController : public ScreenController {
 public:
  using ScreenController::ScreenController;

  void processBoard(int32_t cardIndex, const CardFruits& fruits);
  void showNotEnoughPlayers();

 private:
  enum class Step { AwaitingCard, Choosing, Ready };

  void build() override;
  void addBets();
  void setStep(Step step);
  void awaitServer(int32_t dtick = kDtickSilence);
  void onKey(int code) override;
  void askForCard();
  void ready();
  void onPlayers(const MultiplayerMessage& message);
  void onState(const MultiplayerMessage& message);
  void onRefused(const MultiplayerMessage& message);
  void countRoundDown(int32_t seconds);
  void countDown(int32_t seconds);

  Step m_step = Step::AwaitingCard;
  std::vector<int32_t> m_bets;
  Ref<BoardController> m_card;
  Ref<LeaderboardController> m_players;
  Ref<DisplayObject> m_betChoice;
  Ref<Button> m_buttonCard, m_buttonReady;
  Ref<Label> m_status;
  Ref<View> m_countdown;
  Timer m_timerSilence{this}, m_timerCountdown{this};
};

}  // namespace quimble
