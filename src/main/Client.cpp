#include "main/Client.h"

#include "app/component_factory/Kcomponent.h"
#include "app/mobile/MobileSingleton.h"
#include "app/startup/CaskTopGuy.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "developer/debug_menu/SpriteDebugInit.h"
#include "developer/exception_panel/DialogException.h"
#include "developer/mini_shell/CaskMiniShell.h"
#include "developer/test_bench/Testbench.h"
#include "developer/test_runner/Autotest.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "main/Components.h"
#include "main/PlayedPage.h"
#include "main/PlayedPhone.h"
#include "platform/clock/Clock.h"
#include "platform/device/Quit.h"
#include "platform/phone/Phone.h"
#include "platform/window/Window.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/URLs.h"

namespace client {

using namespace developer;

namespace client_cpp {

// Picks the smallest textures that are sharp in this window. For a window on a screen a higher resolution is picked,
// since it may be enlarged.
std::string stResolution(const platform::Window& window) {
  for (int height : {768, 1080, 1536}) {
    if (window.height() <= height && (height > 768 || !window.fOnScreen())) return text(height);
  }
  return "2160";
}

// Settles the format and the resolution of the textures. A desktop can use "png", the sharpest, or "dxt", and its
// window decides the resolution, even if it imitates a phone. Other choices of the debug menu are replaced: a desktop
// can't read them, or no content server has them.
void settleTextures(const platform::Window& window) {
  std::string &stFormat = HelperDeveloper::stOverrideTexture, &stClass = HelperDeveloper::stOverrideResolution;
  if (stFormat != "png" && stFormat != "dxt") {
    if (!stFormat.empty()) Output::warn("Client", "Textures are png, not ", stFormat);
    stFormat = "png";
  }
  if (stClass == "1080_square") {
    Output::warn("Client", "Textures are 1080, not ", stClass);
    stClass = "1080";
  }
  if (stClass.empty()) stClass = stResolution(window);
}

void showDebugScreen(platform::Window* window, const Callback<void()>& functionClose) {
  auto close = [](platform::Window* window, const Callback<void()>& functionClose) {
    settleTextures(*window);
    functionClose();
  };
  make<SpriteDebugInit>(SpriteVellumRoot::instance()->stage(), Callback<void()>{window, close, functionClose});
}

}  // namespace client_cpp

Client::Client(const Options& options) : m_window(make<platform::Window>(options.window)) {
  m_window->closeAsked.add({this, &Client::end});
  m_window->keyChanged.add({this, &Client::onKey});
  platform::quitAsked().add({this, &Client::end});
  platform::restartAsked().add({this, &Client::restart});
  makeKcomponentStatic();
  options.fBench ? startBench(options) : start(options);
}

Client::~Client() = default;

void Client::startBench(const Options& options) {
  Ref<Testbench> bench = make<Testbench>(m_window, options.stSheet);
  if (!options.stPicture.empty()) bench->writePictures(options.stPicture, {this, &Client::onPictures});
  m_root = bench;
}

void Client::start(const Options& options) {
  Launch launch{.fFuture = options.fFuture, .fDebugScreen = options.fDebugMenu};
  if (!options.stComponent.empty()) {
    const Kcomponent* kcomponent = Kcomponent::forName(options.stComponent);
    if (!kcomponent) throw Error("There is no component ", options.stComponent);
    launch.kcomponentDeveloperToLoad = MavMiniShell::hostOf(kcomponent);
  }
  HelperDeveloper::readEnvironment();
  if (options.stPageVariables) {
    launch.stPlayerType = "browser";
    m_page = std::make_unique<PlayedPage>(*options.stPageVariables);
  } else if (options.fStandAlone) {
    launch.stPlayerType = "standalone";
  } else {
    launch.system = playPhone(options.stDevice, *m_window);
  }
  if (!options.stLink.empty())
    URLs::initUrlBrowser(platform::urlWithVariables("corvella:", {{"link", options.stLink}}));
  MobileSingleton::stProfileDefault = options.stProfile.empty() ? "local" : options.stProfile;
  client_cpp::settleTextures(*m_window);
  launch.functionShowDebugScreen = {m_window.get(), &client_cpp::showDebugScreen};
  Output::functionShowException(&DialogException::show);
  if (options.fNoPauses) Autotest::dtickFieldDelayDefault = 0;
  m_root = make<CaskTopGuy>(m_window, launch);
}

void Client::onDispose() {
  platform::quitAsked().remove({this, &Client::end});
  platform::restartAsked().remove({this, &Client::restart});
  Output::functionShowException(nullptr);
  if (m_root) m_root->dispose();
  platform::phone() = {};
  m_window->dispose();
}

glaze::Engine* Client::engine() {
  return HelperGlazeInit::instance() ? HelperGlazeInit::instance()->engine() : nullptr;
}

void Client::frame(bool fDraw) {
  m_window->poll();
  platform::frameEvent().fire();
  if (!engine()) return;
  engine()->advance();
  if (fDraw) engine()->render();
}

// F11 switches between window and full screen.
void Client::onKey(const platform::KeyInput& key) {
  if (key.fDown && !key.fRepeat && key.code == platform::key::F11) m_window->setFullscreen(!m_window->fFullscreen());
}

void Client::onPictures(bool fWritten) {
  m_fFailed = !fWritten;
  end();
}

}  // namespace client
