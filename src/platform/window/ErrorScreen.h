#pragma once

#include <string>

#include "platform/picture/Picture.h"
#include "platform/window/Window.h"

namespace platform {

// An error that fills a window and needs no GL: for when there is no context to draw with.
//
//   if (!engine.start()) ErrorScreen(window, "Corvella", "…").waitForPlayer();
class ErrorScreen {
 public:
  ErrorScreen(Window* window, std::string title, std::string text);
  ~ErrorScreen();
  ErrorScreen(const ErrorScreen&) = delete;

  // Returns when the player presses the button, Enter or Escape, or closes the window; at once where nobody sees it.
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

// An error before there is a window: in the system's own message box, or else in a window of ours. Waits until it is
// closed. The text is in the log, too, which is all there is without a screen.
void showErrorBox(const std::string& title, const std::string& text);

}  // namespace platform
