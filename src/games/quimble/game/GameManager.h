#pragma once

#include "games/quimble/model/Board.h"
#include "games/quimble/model/GameConstants.h"
#include "games/quimble/shared/SharedControllers.h"

namespace quimble {

class VisitQuimble;

// Only takes note: the casino shows achievements itself.
class AchievementUnlockedListener : public ScreenController {
 public:
  explicit AchievementUnlockedListener(Autocleaner* owner);
};

// In the tutorial's round the host explains each step.
class GameTutorialsManager : public FObject {
 public:
  inline static Weak<GameTutorialsManager> current;

  using FObject::FObject;

  bool active = false;
  void explain(const FString& st);
};

// Decides which of the game room's three screens is shown, by what the server says, and keeps the coming board.
class GameManager : public FObject, public MessageListener {
 public:
  static constexpr std::string_view STATE_PREGAME = "statePreGame", STATE_INGAME = "stateInGame",
                                    STATE_POSTGAME = "statePostGame", STATE_IDLE = "stateIdle";

  inline static Weak<GameManager> current;

  explicit GameManager(Autocleaner* owner);
  ~GameManager() override;

  void start();
  // A second later, whatever the state is by then. Nothing while there is no screen.
  void stop(const Callback<void()>& callback);
  void jumpToIsland(int32_t islandId);
  void jumpToLobby();
  // The server has fallen silent: tells the player, and takes him to the lobby.
  void giveUp();

  void setState(std::string_view state);
  void onMessageReceived(const MultiplayerMessage& message) override;
  void openPopup(std::string_view type);

  void setBoardPaylines(const std::vector<std::string>& list) { m_boardConfig->setPaylines(list); }
  void setBoardFruits(const CardFruits& fruits) { m_boardConfig->setFruits(fruits); }
  void setIslandFruits(std::vector<int32_t> fruits) { m_islandFruits = std::move(fruits); }
  const std::vector<int32_t>& getIslandFruits() const { return m_islandFruits; }
  bool fIslandFruit(int32_t fruit) const;
  void setPlayers(std::vector<PlayerVO> players) { m_players = std::move(players); }
  const std::vector<PlayerVO>& getPlayers() const { return m_players; }
  AchievementUnlockedListener* getAchievementUnlockedListener() const { return m_achievementListener.get(); }

  void callUpdateTotems();
  // The casino needs to hear of neither.
  void callNotifyBetPlaced() {}
  void lockMoney(bool) {}

  int32_t currentIsland = 0;
  // The last that the player chose; nothing in the tutorial.
  int32_t bet = 0;
  MultiplayerMessage postGameMessage;
  // Both from `start` on.
  Ref<Scenery> scenery;
  Ref<VisitQuimble> visit;

 private:
  void onDispose() override;
  void processState(const MultiplayerMessage& message);
  void processBoard(const MultiplayerMessage& message);
  void leaveState();
  void enterState();
  void finishStop(const Callback<void()>& callback);
  void onStopped(int32_t islandId);

  std::string m_state{STATE_IDLE};
  Ref<Controller> m_controller;
  Ref<BoardConfig> m_boardConfig = make<BoardConfig>();
  std::vector<PlayerVO> m_players;
  std::vector<int32_t> m_islandFruits;
  int32_t m_currentCardIndex = 0;
  Ref<AchievementUnlockedListener> m_achievementListener;
  Timer m_timerStop{this};
};

}  // namespace quimble
