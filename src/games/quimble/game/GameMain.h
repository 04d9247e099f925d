#pragma once

#include "games/quimble/shared/MainBase.h"

namespace quimble {

// The root of the game room. Before it loads its assets, it asks the server which island the room plays.
class GameMain : public MainBase {
 public:
  inline static Weak<GameMain> instance;

  explicit GameMain(Container* content) : MainBase(content, true) { instance = this; }

  std::string roomUrl() const override { return MainBase::roomUrl() + AssetsManager::QUIMBLE; }
  void onMessageReceived(const MultiplayerMessage& message) override;

 private:
  void includeCustomClasses(IOCManager& container) override;
  std::string_view getCustomIOCClass() const override;
  void loadAssets() override;
  double maxProgressRateForLoadingAssets() const override { return 1; }
  void addAssetsToLoad(AssetRequestList& requests) override;
  void onAssetsLoaded(const Resources& resources) override;
  void onStartupCompleted() override;
  void destroy() override;

  void processTypeOfGame(const MultiplayerMessage& message);
  void onNoTypeOfGame();
  void onIslandFile(const Resources& resources);
  std::string musicId() const;

  int32_t m_islandNumber = 1;
  Timer m_timerSilence{this};
};

}  // namespace quimble
