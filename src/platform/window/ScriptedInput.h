#pragma once

#include <string_view>

#include "platform/window/Window.h"

namespace platform {

// Simulates the player's input for tests and scripts. It is put into the system's event queue, and so takes the same
// way as real input, with the window's next `poll()`. Positions are in window pixels.
class ScriptedInput {
 public:
  explicit ScriptedInput(Window* window) : m_window(window) {}

  void hover(double x, double y);
  void press(double x, double y);
  void drag(double x, double y);
  void release();
  void click(double x, double y);
  void leave();
  void wheel(double x, double y, double notches);

  void fingerDown(int finger, double x, double y);
  void fingerMove(int finger, double x, double y);
  void fingerUp(int finger);

  // `code` is a constant of `key`, or a capital letter or digit. Shift, Control and Alt apply to everything until they
  // are released.
  void keyDown(int code);
  void keyUp(int code);
  void key(int code);
  // `type` presses the keys of a text, and enters it if text input is on. `compose` enters a preview like an input
  // method.
  void type(std::string_view text);
  void compose(std::string_view text);

  void minimise();
  void restore();
  void focus(bool fFocused);
  void close();
  // Simulates a screen keyboard that covers this part of the window.
  void showSoftKeyboard(const Rect& rcCovered) { m_window->m_rcSoftKeyboard = rcCovered; }

 private:
  void mouseButton(bool fDown);
  void finger(uint32_t type, int finger, Point at);
  void pushKey(int code, bool fDown);
  void windowEvent(int event);
  Point inPoints(Point at) const { return at * (1 / m_window->pixelsPerPoint()); }

  Ref<Window> m_window;
  Point m_ptMouse;
  Point m_ptFinger[10];
  int m_modifiers = 0;
};

}  // namespace platform
