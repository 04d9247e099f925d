#pragma once

#include <optional>

#include "games/quimble/framework/FObject.h"

namespace quimble {

// Sends events to the studio's analytics service.
class AnalyticsClient {
 public:
  struct Session {
    std::string secretKey, gameKey, environment, visitId, userId;
  };

  virtual ~AnalyticsClient() = default;
  virtual void init(const Session& session) = 0;
  virtual void addEvent(const std::string& eventId, int32_t value, const std::string& area) = 0;
};

// Everything that the game reports. A `place` is INGAME_AREA or LOBBY_AREA.
class AnalyticProviderImpl {
 public:
  static constexpr const char *INGAME_AREA = "ingame", *LOBBY_AREA = "lobby";
  static constexpr const char *BY_ACHIEVEMENT = "Achievements", *BY_DAILY_REWARD = "DailyReward",
                              *BY_PAYOUTS = "Payouts", *BY_POWERUPS = "Powerups", *BY_BET = "Bet";

  static AnalyticProviderImpl& instance();
  explicit AnalyticProviderImpl(AnalyticsClient& client) : m_client(client) {}

  // Called at the start of each room. All starts within half an hour of the first one share its visit's id.
  void initialize();
  void initialize(int32_t userid, double millisecondsNow);

  using Text = std::string_view;
  void logPowerupSpent(int32_t islandId, int32_t powerUpId);
  void logGivenPowerup(Text reason, int32_t amount, Text place, int32_t islandId = -1);
  void logBoughtPowerups(int32_t amount, Text place, int32_t islandId = -1);
  void logGivenCoins(Text reason, int32_t amount, Text place, int32_t islandId = -1);
  void logSpentCoins(Text reason, int32_t amount, Text place, int32_t islandId = -1);
  // Does nothing: the service has no event for payouts and bets.
  void logPayoutAndBet(Text, int32_t, Text, int32_t = -1) {}
  void logInitGame(Text place, int32_t islandId = -1) { count("Game:Init", place, islandId); }
  void logEndGame(Text place, int32_t islandId = -1) { count("Game:End", place, islandId); }
  void logOnJoinRoom(Text place, int32_t islandId = -1) { count("GameState:RoomConnected", place, islandId); }
  void logBeginLoadAssets(Text place, int32_t islandId = -1) { count("GameState:BeginLoadAssets", place, islandId); }
  void logEndLoadAssets(Text place, int32_t islandId = -1) { count("GameState:EndLoadAssets", place, islandId); }
  // These events always have the island's id, whatever the place.
  void logNavigateTo(Text, int32_t islandId = -1) { count("GameState:NavigatedTo", INGAME_AREA, islandId); }
  void logPushPlayTo(Text, int32_t islandId = -1) { count("GameState:PushPlayTo", INGAME_AREA, islandId); }
  void logCloseSlowRoom(Text place, int32_t islandId = -1, const std::optional<std::string>& roomId = {});

  static std::string getArea(Text place, int32_t islandId);

 private:
  void count(const std::string& eventId, Text place, int32_t islandId);

  AnalyticsClient& m_client;
};

}  // namespace quimble
