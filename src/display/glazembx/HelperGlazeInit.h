#pragma once

#include <optional>

#include "platform/glaze/Engine.h"

namespace display {

// The root of everything that the game draws; views hang from it. There is one.
class SpriteGlazeRoot : public glaze::Container {
 public:
  SpriteGlazeRoot();
  // The root, for the start-up and the framework only.
  static SpriteGlazeRoot* instance();
  // While something is being dragged, new touches reach nothing else.
  static void holdTouches(bool fHold);

 protected:
  ~SpriteGlazeRoot() override;
};

// The root of the overlay, which lies above the stage and counts in window pixels: early error dialogs and developer
// panels.
class SpriteVellumRoot {
 public:
  static void setInstance(glaze::Container* sprite);
  static glaze::Container* instance();
};

// Creates the display list in a window, and keeps the stage fitted to it: when the window changes, when a developer
// panel takes half of it, and when a keyboard on the screen would cover a text field.
class HelperGlazeInit : public virtual Object {
 public:
  HelperGlazeInit();
  // The latest instance.
  static HelperGlazeInit* instance();

  // Returns at once; `functionComplete` is called once the stage stands. When no GL context can be had, an error is
  // logged and nothing is called: whoever starts the client guards this step with a time-out.
  void init(platform::Window* window, int32_t widthStage, int32_t heightStage, const Callback<void()>& functionComplete,
            glaze::DisplayObject* spriteSplitScreenRightSide = nullptr, bool fForceSoftwareMode = false);
  // Null before `init`.
  glaze::Engine* engine() const { return m_engine; }

  bool fSplitScreen() const { return m_fSplitScreen; }
  void setFSplitScreen(bool fSplitScreen);
  // Takes the place of the text field with the focus, in window pixels; empty when no field has it.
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
  std::optional<Rect> m_rcSoftkeyboard;  // the keyboard's place, read when it first shows
  int32_t m_widthStage = 0, m_heightStage = 0;
  int32_t m_dyForSoftKeyboard = 0;
  bool m_fSplitScreen = false, m_fForceSoftwareMode = false;
};

}  // namespace display
