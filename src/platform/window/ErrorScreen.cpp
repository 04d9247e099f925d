/*
 * Paints an error message with an OK button into a picture and hands it to the window. The
 * constructor subscribes to the window's events and shows the first picture; each resize paints a
 * new one and moves the button's rectangle, which the pointer is tested against. Input only sets
 * `m_fDone`, which ends the loop in `waitForPlayer`.
 */
#include "platform/window/ErrorScreen.h"

#include <algorithm>
#include <utility>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/picture/Canvas.h"
#include "platform/text/TextLayout.h"
#include "platform/window/Sdl.h"

namespace platform {

ErrorScreen::ErrorScreen(Window* window, std::string title, std::string text)
    : m_window(window), m_title(std::move(title)), m_text(std::move(text)) {
  m_window->resized.add({this, &ErrorScreen::show});
  m_window->pointerChanged.add({this, &ErrorScreen::onPointer});
  m_window->keyChanged.add({this, &ErrorScreen::onKey});
  m_window->closeAsked.add({this, &ErrorScreen::onClose});
  show();
}

// The window may outlive this object, so every handler added in the constructor has to be removed
// here.
ErrorScreen::~ErrorScreen() {
  m_window->resized.remove({this, &ErrorScreen::show});
  m_window->pointerChanged.remove({this, &ErrorScreen::onPointer});
  m_window->keyChanged.remove({this, &ErrorScreen::onKey});
  m_window->closeAsked.remove({this, &ErrorScreen::onClose});
}

void ErrorScreen::show() {
  m_window->presentPicture(draw());
}

Picture ErrorScreen::draw() {
  double unit = m_window->pixelsPerPoint();
  double width = m_window->width(), height = m_window->height();
  // Leaves 20 points on each side, up to 560 points of text. With one pixel per point, a window
  // 640 wide gives min(600, 560) = 560, and so x = 40.
  double widthText = std::min(width - 40 * unit, 560 * unit);

  TextFormat format{.size = 26 * unit, .color = 0xFFFFFF, .style = {.fBold = true}, .align = TextAlign::Center};
  TextLayout title, text, button;
  title.setText(m_title, format, widthText, TextLayout::Wrap::Words);
  format.size = 16 * unit;
  button.setText("OK", format, 120 * unit);
  format.style = {};
  text.setText(m_text, format, widthText, TextLayout::Wrap::Words);

  double gap = 20 * unit, x = (width - widthText) / 2;
  // Centers the whole block. The three gaps are the two between the parts and the one that pads
  // the button. If the block is too high, it begins at the top, so that the title stays visible.
  double y = std::max((height - title.height() - text.height() - button.height() - 3 * gap) / 2, 0.0);
  double yText = y + title.height() + gap;
  m_rcButton = {(width - 120 * unit) / 2, yText + text.height() + gap, 120 * unit, button.height() + gap};

  Canvas canvas(Picture(m_window->width(), m_window->height(), 0xFF2A1B3D));
  canvas.fill(Path::roundedRect(m_rcButton, 8 * unit), Paint(0xC2185B));
  Picture picture = canvas.finish();
  title.draw(picture, int(x), int(y));
  text.draw(picture, int(x), int(yText));
  // Half of the gap that was added to the button's height goes above its label, which is already
  // centered in a box as wide as the button.
  button.draw(picture, int(m_rcButton.x), int(m_rcButton.y + gap / 2));
  return picture;
}

void ErrorScreen::onPointer(const PointerInput& pointer) {
  if (pointer.phase == PointerPhase::Ended && m_rcButton.contains(pointer.at)) m_fDone = true;
}

void ErrorScreen::onKey(const KeyInput& key) {
  if (key.fDown && (key.code == key::Enter || key.code == key::Escape)) m_fDone = true;
}

void ErrorScreen::waitForPlayer() {
  do {
    m_window->poll();
  } while (!m_fDone && m_window->fOnScreen());
}

void showErrorBox(const std::string& title, const std::string& text) {
  logLine(LogLevel::Warn, "ErrorScreen", base::text("ErrorScreen: ", title, ": ", text));
  // SDL returns 0 once the box was shown and closed. Otherwise the message gets its own window.
  if (SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr) == 0) return;
  try {
    ErrorScreen(make<Window>(WindowSettings{title, 640, 360}).get(), title, text).waitForPlayer();
  } catch (const Error& error) {
    logLine(LogLevel::Warn, "ErrorScreen", base::text("ErrorScreen: Cannot show it: ", error.what()));
  }
}

}  // namespace platform
