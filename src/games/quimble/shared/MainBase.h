#pragma once

#include "games/quimble/framework/MVCManager.h"
#include "games/quimble/server/MessageManager.h"
#include "games/quimble/shared/AssetsManager.h"

namespace quimble {

class LoadingController;

// The root of the game in either of its rooms. It starts the framework, and then goes through these steps, each of
// which begins when the one before is complete:
//
//   layers ready → fonts and loading screen → configuration → assets → host → `onStartupCompleted`
//
// It owns everything that the framework creates. The casino's bridge has it torn down with the room's view, at any
// step.
class MainBase : public SubscriberBase, public MessageListener {
 public:
  static constexpr const char* WORLD_PATH = "i/zv/world/";
  static constexpr int32_t EXTRA_WIDTH = 1180;

  inline static Weak<MainBase> i;

  // Makes a filled box, or with a `lineThickness` only its outline.
  static Ref<DisplayObject> makeBoxShape(double width, double height, uint32_t color = 0xFF0000,
                                         double lineThickness = 0);

  // Begins the start. Called once, right after the construction, since the steps call functions of the subclass.
  void start();

  const Ref<Container> parentContainer;
  Callback<void()> startupCompleted;
  // Fired with the key's code, from `platform::key`.
  Event<int> keyPressed;

  virtual std::string roomUrl() const;
  bool isGame() const { return m_isGame; }
  void setLoadingProgressView(ProgressView* view);
  // Removes the loading screen. In the lobby it fades out.
  void onLoadingDone(bool fromLobby = false);
  void nofityRoomDone() { m_roomDone(); }
  void onMessageReceived(const MultiplayerMessage&) override {}
  void onMascotArmatureReady();
  // Called when the start can't continue: tells the player, and leads him back to the casino.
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

  // Loads files. `step` is only called if all of them have arrived.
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
