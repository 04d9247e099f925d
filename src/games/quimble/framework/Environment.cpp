/*
 * Tells the game about its surroundings: the window's size and display state, the address and
 * parameters it was started with, and the platform. The stage copies the window's measurements on
 * each resize and passes the change on through its `resize` event. The environment gathers its
 * loader info once, on construction, and is registered as the single instance until it is disposed
 * of.
 */
#include "games/quimble/framework/Environment.h"

#include <algorithm>

#include "app/room_interface/PlaceController.h"
#include "base/Error.h"
#include "platform/device/OperatingSystem.h"
#include "platform/web_page/WebPage.h"
#include "platform/window/Window.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"

namespace quimble {
namespace environment_cpp {

// Where the client has been loaded from: the web server if it runs in a page, and otherwise this machine.
Environment::LoaderInfo loaderInfoOfClient() {
  Environment::LoaderInfo info{platform::webPage() ? URLs::urlMain() : "file:///corvella", {}};
  if (Kenv::current()) info.parameters["env"] = Kenv::current()->stUrl();
  return info;
}

}  // namespace environment_cpp

NativeStage::NativeStage(Autocleaner* owner, platform::Window* window) : FObject(owner), m_window(window) {
  if (!window) return;
  window->resized.add({this, &NativeStage::onResized});
  onResized();
}

void NativeStage::setDisplayState(const std::string& displayState) {
  // Anything but "normal" counts as full screen. The next resize replaces this string with the
  // window's actual state.
  m_displayState = displayState;
  if (m_window) m_window->setFullscreen(displayState != "normal");
  fullScreen.fire();
}

void NativeStage::invalidate() {
  m_timerRender.start(1, {this, [](NativeStage* stage) { stage->render.fire(); }});
}

void NativeStage::onResized() {
  stageWidth = m_window->width();
  stageHeight = m_window->height();
  // These only grow here: if the width goes from 800 to 1200 and then to 1000, `stageWidth` is
  // 1000 but `fullScreenWidth` stays 1200.
  fullScreenWidth = std::max(fullScreenWidth, stageWidth);
  fullScreenHeight = std::max(fullScreenHeight, stageHeight);
  platform::Screen screen = m_window->screen();
  resolutionX = screen.width;
  resolutionY = screen.height;
  m_displayState = m_window->fFullscreen() ? "fullScreen" : "normal";
  resize.fire();
}

Environment::Environment(Autocleaner* owner, const Values& arguments)
    : FObject(owner), loaderInfo(environment_cpp::loaderInfoOfClient()) {
  if (instance) {
    throw Error(
        "quimble_shared.com.vexlo.kestrame.core.Environment: Is a singleton and can be instantiated only once.");
  }
  instance = this;
  // The second argument must hold a `Ref<FObject>`, or the cast throws.
  if (arguments.size() > 1) additionalData = std::any_cast<Ref<FObject>>(arguments[1])->properties;
}

bool Environment::isIOS() const {
  return platform::operatingSystem() == platform::OperatingSystem::iOS;
}

void Environment::onDispose() {
  // An object that isn't the registered one leaves the registration alone.
  if (instance.get() == this) instance = nullptr;
  FObject::onDispose();
}

void EnvironmentHelper::init() {
  isStandAlone = !PlaceController::fInit();
}

}  // namespace quimble
