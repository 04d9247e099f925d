#pragma once

#include "games/quimble/shared/SharedControllers.h"

namespace quimble {

class LobbyManager : public FObject {
 public:
  inline static Weak<LobbyManager> current;

  using FObject::FObject;

  void start();
};

class LobbyTutorialsManager : public FObject {
 public:
  inline static Weak<LobbyTutorialsManager> current;

  using FObject::FObject;

  // Lets the host explain the map to a player who hasn't played any island yet.
  void greet(int32_t croundPlayed);
};

// An island on the map, with its bets and the button that leads there, or with the condition that unlocks it.
class IslandInfoController : public Controller {
 public:
  using Controller::Controller;

  // Shows an island, with its middle at the view's origin.
  void show(int32_t island, int32_t croundToUnlock);
  bool fOpen() const { return m_croundToUnlock == 0; }
  void play();

 private:
  int32_t m_island = 0, m_croundToUnlock = 0;
};

// The map of the islands. It asks the server which ones are open, and removes the loading screen when it knows.
class LobbyController : public ScreenController {
 public:
  using ScreenController::ScreenController;

 private:
  void build() override;
  void onIslandList(const MultiplayerMessage& message);
  void onKey(int code) override;
  void leave();

  std::vector<Ref<IslandInfoController>> m_islands;
  Timer m_timerSilence{this};
};

}  // namespace quimble
