#pragma once

#include "games/quimble/game/GameParts.h"

namespace quimble {

struct RoundResult;

// The screen after a round: its result, and buttons to go on.
class PostGameController : public ScreenController, public MessageListener {
 public:
  using ScreenController::ScreenController;

  void onMessageReceived(const MultiplayerMessage& message) override;

 private:
  void build() override;
  void showResult(const RoundResult& result);
  void celebrate(const RoundResult& result);
  void onKey(int code) override;
  // Leads to the next round, or after the tutorial to the islands.
  void playOn();

  Ref<View> m_summary;
};

class PostGameIslandUnlockedController : public Controller {
 public:
  // The first of the `arguments` is the island.
  PostGameIslandUnlockedController(Autocleaner* owner, const Values& arguments)
      : Controller(owner), m_island(std::any_cast<int32_t>(arguments.at(0))) {}

 private:
  void build() override;
  void go();

  const int32_t m_island;
};

}  // namespace quimble
