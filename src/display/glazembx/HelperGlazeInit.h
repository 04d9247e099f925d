#pragma once

#include <optional>

#include "platform/glaze/Engine.h"

namespace display {

// The root of everything that is drawn on the GPU; views hang from it. There is one.
class SpriteGlazeRoot : public glaze::Container {
 public:
  SpriteGlazeRoot();
  // For the start-up and the framework only.
  static SpriteGlazeRoot* instance();
  // While one thing is being dragged, no new touch reaches anything else.
  static void holdTouches(bool fHold);

 protected:
  ~SpriteGlazeRoot() override;
};

// The root of what stands above it, in window pixels: early error dialogs and developer panels.
class SpriteVellumRoot {
 public:
  static void setInstance(glaze::Container* sprite);
  static glaze::Container* instance();
};

// Brings up the display list in a window, and keeps its stage fitted to it: when the window changes, when a developer
// panel takes half of it, and when a keyboard on the screen would cover a text field.
class HelperGlazeInit : public virtual Object {
 public:
  HelperGlazeInit();
  // The one made last.
  static HelperGlazeInit* instance();

  // Returns at once; `functionComplete` is called once the stage stands. When no GL context can be had, that is in the
  // log and nothing is called: whoever starts the client guards this step with a time-out.
  void init(platform::Window* window, int32_t widthStage, int32_t heightStage, const Callback<void()>& functionComplete,
            glaze::DisplayObject* spriteSplitScreenRightSide = nullptr, bool fForceSoftwareMode = false);
  // None before `init`.
  glaze::Engine* engine() const { return m_engine; }

  bool fSplitScreen() const { return m_fSplitScreen; }
  void setFSplitScreen(bool fSplitScreen);
  // Where the text field with the focus lies, in window pixels; none when there isn't one any more.
  void updateViewportForSoftKeyboard(const std::optional<Rect>& rcNativeTextfield);

 protected:
  ~HelperGlazeInit() override;
  void onDispose() override;

 private:
  void start();
  void onStageResize();
  void activate() { m_engine->start(); }
  void deactivate() { m_engine->stop(true); }

  Ref<glaze::Engine> m_engine;
  Ref<glaze::DisplayObject> m_spriteSplitScreenRightSide;
  KeptCallback<void()> m_functionComplete;
  std::optional<Rect> m_rcSoftkeyboard;  // taken when it first shows, and kept
  int32_t m_widthStage = 0, m_heightStage = 0;
  int32_t m_dyForSoftKeyboard = 0;
  bool m_fSplitScreen = false, m_fForceSoftwareMode = false;
};

}  // namespace display
