#pragma once

#include "core/helpers/Delayer.h"
#include "games/quimble/framework/FObject.h"

namespace platform {
class Window;
}

namespace quimble {

// The window as the framework sees it. Scale mode and alignment are recorded without an effect, since the casino scales
// the room.
class NativeStage : public FObject {
 public:
  // Without a window, sizes have to be set by the caller.
  explicit NativeStage(Autocleaner* owner, platform::Window* window = nullptr);

  int32_t stageWidth = 0, stageHeight = 0;
  // The size for which the game lays itself out: the largest that the window has had, whatever the screen's size is.
  int32_t fullScreenWidth = 0, fullScreenHeight = 0;
  int32_t resolutionX = 0, resolutionY = 0;  // the screen's size
  std::string scaleMode, align;
  // "normal" or "fullScreen".
  const std::string& displayState() const { return m_displayState; }
  void setDisplayState(const std::string& displayState);
  // Fires `render` once, with the next frame.
  void invalidate();

  Event<> resize, fullScreen, render;

 private:
  void onResized();

  const Weak<platform::Window> m_window;
  std::string m_displayState = "normal";
  Timer m_timerRender{this};
};

// Describes where the game is running. There is one instance at a time.
class Environment : public FObject {
 public:
  struct LoaderInfo {
    std::string url;
    std::map<std::string, std::string> parameters;
  };

  inline static Weak<Environment> instance;

  // `arguments` are the stage and, if there are any, additional data.
  Environment(Autocleaner* owner, const Values& arguments);

  const LoaderInfo loaderInfo;
  const std::map<std::string, std::string>& queryStringParameters() const { return loaderInfo.parameters; }
  bool isLocal() const { return loaderInfo.url.starts_with("file:"); }
  bool isIOS() const;
  std::map<std::string, std::any> additionalData;
  double contentScaleFactor = 1;

 private:
  void onDispose() override;
};

struct EnvironmentHelper {
  static void init();
  // True if the game runs outside the casino.
  inline static bool isStandAlone = false;
};

}  // namespace quimble
