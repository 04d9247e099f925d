#pragma once

#include <string>

#include "app/startup/CaskBootstrap.h"
#include "platform/device/OperatingSystem.h"

namespace display {
class HelperGlazeInit;
class LabelString;
}  // namespace display
namespace platform {
class Window;
}
namespace services {
class Propbundle;
}

namespace app {

class HelperGameServerHost;

// The kind of run, and callbacks to the developers' tools, which the start-up can't include.
struct Launch {
  // The kind of player and the system, as `Kruntime::initialize` takes them.
  std::string_view stPlayerType = "installed";
  platform::OperatingSystem system = platform::operatingSystem();
  // Switches features in development on, whatever the web server says.
  bool fFuture = false;
  // Shows this component alone, without a shell.
  const Kcomponent* kcomponentDeveloperToLoad = nullptr;

  // Whether the developer settings screen opens first. The hosting page can ask for it, too, and on a phone a touch
  // with three fingers.
  bool fDebugScreen = false;
  Callback<void(const Callback<void()>& functionClose)> functionShowDebugScreen;
};

// The root of a run, and the first stage of its start: the kind of run, the two settings documents, the display list,
// the texts and pictures of the sign-in, the sign-in itself, the phone's services, and which game server to use. Then
// `CaskBootstrap` takes over.
//
// If a step fails, a dialog says so. If a step is only late, that dialog closes again.
class CaskTopGuy : public SubscriberBase {
 public:
  CaskTopGuy(platform::Window* window, Launch launch);

  // Ends the start with a message.
  static void doomed(std::string_view stMessage);

 private:
  void onDispose() override;
  void onUncaughtError(const std::string& stMessage);
  void initDevice();
  void initGlaze();
  void onGlazeInitComplete();
  void showDebugScreen();
  void onDebugScreenClosed();
  void init();
  void showLoading();
  void logStage();
  void webServerJSONRetrieved(const std::string& json);
  void loadStringsAndTextures();
  void initTextures();
  void onStrings(Propbundle* propbundle);
  void onTxShared();
  void onAdBlockingChecked(bool fBlocked);
  std::string composeTimeoutErrorMessage() const;
  void loginOrShowFrontpageWhenInitialized();
  void loginOrShowFrontpage();
  void onLoggedIn();
  void startMobileServices();
  void onGameServerUpdated();
  void onBootstrapLoaded(Component* component);

  const Ref<platform::Window> m_window;
  const Launch m_launch;
  const Ref<HelperGlazeInit> m_helperGlazeInit;
  Ref<CancelableTimeout> m_timeoutGlaze, m_timeoutStringsAndTextures;
  Ref<HelperGameServerHost> m_gameServerHost;
  Ref<Propbundle> m_propbundle;
  Ref<LabelString> m_labelLoading;
  Ref<Disposable> m_signIn;
  Ref<Component> m_componentBootstrap;
  bool m_fStringsInit = false, m_fTxtsInit = false, m_fAdBlockingChecked = false;
};

}  // namespace app
