#pragma once

#include <string>

#include "app/startup/CaskBootstrap.h"
#include "platform/device/OperatingSystem.h"

namespace display {
class HelperGlazeInit;
}
namespace platform {
class Window;
}
namespace services {
class Propbundle;
}

namespace app {

class HelperGameServerHost;

// What kind of run is wanted, and what the floors below the start-up hand in for developers.
struct Launch {
  // As `Kruntime::initialize` has them.
  std::string_view stPlayerType = "installed";
  platform::OperatingSystem system = platform::operatingSystem();
  // Features in development are on, whatever the web server says.
  bool fFuture = false;
  // Shows this component alone, without a shell.
  const Kcomponent* kcomponentDeveloperToLoad = nullptr;

  // Opens the developer settings screen, which calls back when it is closed. It is opened when it is asked for here, by
  // the hosting page, or by three fingers on a phone.
  bool fDebugScreen = false;
  Callback<void(const Callback<void()>& functionClose)> functionShowDebugScreen;
};

// The root of a run, and the first stage of its start: the kind of run, the two settings documents, the display list,
// the texts and pictures of the sign-in, the sign-in itself, the phone's services, and which game server to use. Then
// `CaskBootstrap` takes over.
//
// Whatever keeps it from going on ends in a dialog that says so. One for a step that is only late closes again.
class CaskTopGuy : public SubscriberBase {
 public:
  CaskTopGuy(platform::Window* window, Launch launch);

  // The start can't go on.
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
  void onGameServerUpdated(HelperGameServerHost* host);
  void onBootstrapLoaded(Component* component);

  const Ref<platform::Window> m_window;
  const Launch m_launch;
  const Ref<HelperGlazeInit> m_helperGlazeInit;
  Ref<CancelableTimeout> m_timeoutGlaze, m_timeoutStringsAndTextures;
  Ref<Propbundle> m_propbundle;
  Ref<Disposable> m_signIn;
  Ref<Component> m_componentBootstrap;
  bool m_fStringsInit = false, m_fTxtsInit = false, m_fAdBlockingChecked = false;
};

}  // namespace app
