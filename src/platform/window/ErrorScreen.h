#pragma once

#include <string>

#include "platform/picture/Picture.h"
#include "platform/window/Window.h"

namespace platform {

// An error message that fills a window and doesn't need GL, for when no GL context can be created.
//
//   if (!engine.start()) ErrorScreen(window, "Corvella", "…").waitForPlayer();
class ErrorScreen {
 public:
  ErrorScreen(Window* window, std::string title, std::string text);
  ~ErrorScreen();
  ErrorScreen(const ErrorScreen&) = delete;

  // Returns when the player presses the button, Enter or Escape, or closes the window. Returns at once if there is no
  // screen.
  void waitForPlayer();
  Picture draw();

 private:
  void show();
  void onPointer(const PointerInput& pointer);
  void onKey(const KeyInput& key);
  void onClose() { m_fDone = true; }

  Ref<Window> m_window;
  std::string m_title, m_text;
  Rect m_rcButton;
  bool m_fDone = false;
};

// Shows an error before there is a window, in the system's message box or else in a window of its own, and waits until
// it is closed. The error is also logged, for runs without a screen.
void showErrorBox(const std::string& title, const std::string& text);

}  // namespace platform
