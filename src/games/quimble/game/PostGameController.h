#pragma once

#include "games/quimble/game/GameParts.h"

namespace quimble {

struct RoundResult;

// The result of a round, and the ways on from it.
class PostGameController : public ScreenController, public MessageListener {
 public:
  using ScreenController::ScreenController;

  void onMessageReceived(const MultiplayerMessage& message) override;

 private:
  void build() override;
  void showResult(const RoundResult& result);
  void celebrate(const RoundResult& result);
  void onKey(int code) override;
  // After the tutorial, to the islands.
  void playOn();

  Ref<View> m_summary;
};

class PostGameIslandUnlockedController : public Controller {
 public:
  // The first argument is the island.
  PostGameIslandUnlockedController(Autocleaner* owner, const Values& arguments)
      : Controller(owner), m_island(std::any_cast<int32_t>(arguments.at(0))) {}

 private:
  void build() override;
  void go();

  const int32_t m_island;
};

}  // namespace quimble
