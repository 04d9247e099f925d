#pragma once

#include "games/quimble/framework/MVCManager.h"
#include "games/quimble/server/MessageManager.h"
#include "games/quimble/shared/AssetsManager.h"

namespace quimble {

class LoadingController;

// The root of the game in either of its rooms. It starts the framework, and then goes from completion to completion:
//
//   layers ready → fonts and loading screen → configuration → assets → host → `onStartupCompleted`
//
// It owns all that the framework makes. The casino's bridge has it torn down with the room's view, from any step.
class MainBase : public SubscriberBase, public MessageListener {
 public:
  static constexpr const char* WORLD_PATH = "i/zv/world/";
  static constexpr int32_t EXTRA_WIDTH = 1180;

  inline static Weak<MainBase> i;

  // Filled, or only outlined if the line has a thickness.
  static Ref<DisplayObject> makeBoxShape(double width, double height, uint32_t color = 0xFF0000,
                                         double lineThickness = 0);

  // Once, right after its construction: the steps call the hooks of the subclass.
  void start();

  const Ref<Container> parentContainer;
  Callback<void()> startupCompleted;
  // With a code of `platform::key`.
  Event<int> keyPressed;

  virtual std::string roomUrl() const;
  bool isGame() const { return m_isGame; }
  void setLoadingProgressView(ProgressView* view);
  // Takes the loading screen away; in the lobby it fades first.
  void onLoadingDone(bool fromLobby = false);
  void nofityRoomDone() { m_roomDone(); }
  void onMessageReceived(const MultiplayerMessage&) override {}
  void onMascotArmatureReady();
  // The start can't go on: tells the player, and takes him back to the casino.
  void fail();

 protected:
  MainBase(Container* content, bool isGame);
  ~MainBase() override;

  virtual void includeCustomClasses(IOCManager&) {}
  virtual std::string_view getCustomIOCClass() const;
  virtual void addAssetsToLoad(AssetRequestList& requests);
  virtual void loadAssets();
  virtual double maxProgressRateForLoadingAssets() const { return 0.8; }
  virtual void onAssetsLoaded(const Resources& resources);
  virtual void onStartupCompleted();
  virtual void destroy();

  // The step follows only if every file has come.
  void load(const AssetRequestList& requests, const char* room, const AssetsManager::Completion& step);
  void loadMascot(const std::string& mascot);

 private:
  void startApp();
  void onUserReady();
  void onLayerReadyHandler();
  void preloadConfigs();
  void loadConfigs();
  void onConfigsLoaded(const Resources& resources);
  void onLoaded(const AssetsManager::Completion& step, const Resources& resources);
  void removeLoadingScreen();

  const bool m_isGame;
  bool m_uiStarted = false;
  Ref<MBXMultiplayerRoom> m_room;
  Ref<LoadingController> m_loadingController;
  Callback<void()> m_roomDone;
};

}  // namespace quimble
