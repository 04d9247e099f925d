#pragma once

#include "games/quimble/model/Board.h"
#include "games/quimble/model/GameConstants.h"
#include "games/quimble/shared/SharedControllers.h"

namespace quimble {

class VisitQuimble;

// Only logs unlocked achievements, since the casino announces them itself.
class AchievementUnlockedListener : public ScreenController {
 public:
  explicit AchievementUnlockedListener(Autocleaner* owner);
};

// The host's explanations in the tutorial's round, step by step.
class GameTutorialsManager : public FObject {
 public:
  inline static Weak<GameTutorialsManager> current;

  using FObject::FObject;

  bool active = false;
  void explain(const FString& st);
};

// Decides which of the game room's three screens is shown, by what the server says, and stores the next board.
class GameManager : public FObject, public MessageListener {
 public:
  static constexpr std::string_view STATE_PREGAME = "statePreGame", STATE_INGAME = "stateInGame",
                                    STATE_POSTGAME = "statePostGame", STATE_IDLE = "stateIdle";

  inline static Weak<GameManager> current;

  explicit GameManager(Autocleaner* owner);
  ~GameManager() override;

  void start();
  // Tells the server that the player leaves, fades the screen out, and calls back after that. Does nothing while there
  // is no screen.
  void stop(const Callback<void()>& callback);
  void jumpToIsland(int32_t islandId);
  void jumpToLobby();
  // Called when the server no longer answers: tells the player, and leads him to the lobby.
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
  // Notices for the casino, which doesn't need them.
  void callNotifyBetPlaced() {}
  void lockMoney(bool) {}

  int32_t currentIsland = 0;
  // The last bet that the player has chosen; 0 in the tutorial.
  int32_t bet = 0;
  MultiplayerMessage postGameMessage;
  // The scenery and the account of the visit, which exist once `start` has been called.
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
