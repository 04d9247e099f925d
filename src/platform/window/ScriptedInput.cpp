#include "platform/window/ScriptedInput.h"

#include <cstring>

#include "base/Text.h"
#include "platform/window/Keys.h"
#include "platform/window/Sdl.h"

namespace platform {

void ScriptedInput::hover(double x, double y) {
  m_ptMouse = inPoints({x, y});
  SDL_Event event = {};
  event.type = SDL_MOUSEMOTION;
  event.motion.x = int(m_ptMouse.x);
  event.motion.y = int(m_ptMouse.y);
  SDL_PushEvent(&event);
}

void ScriptedInput::press(double x, double y) {
  hover(x, y);
  mouseButton(true);
}

void ScriptedInput::drag(double x, double y) {
  hover(x, y);
}

void ScriptedInput::release() {
  mouseButton(false);
}

void ScriptedInput::click(double x, double y) {
  press(x, y);
  release();
}

void ScriptedInput::leave() {
  windowEvent(SDL_WINDOWEVENT_LEAVE);
}

void ScriptedInput::mouseButton(bool fDown) {
  SDL_Event event = {};
  event.type = fDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = int(m_ptMouse.x);
  event.button.y = int(m_ptMouse.y);
  SDL_PushEvent(&event);
}

void ScriptedInput::wheel(double x, double y, double notches) {
  m_ptMouse = inPoints({x, y});
  SDL_Event event = {};
  event.type = SDL_MOUSEWHEEL;
  event.wheel.preciseY = float(notches);
  event.wheel.y = int(notches);
  event.wheel.mouseX = int(m_ptMouse.x);
  event.wheel.mouseY = int(m_ptMouse.y);
  SDL_PushEvent(&event);
}

void ScriptedInput::fingerDown(int finger, double x, double y) {
  this->finger(SDL_FINGERDOWN, finger, {x, y});
}

void ScriptedInput::fingerMove(int finger, double x, double y) {
  this->finger(SDL_FINGERMOTION, finger, {x, y});
}

void ScriptedInput::fingerUp(int finger) {
  this->finger(SDL_FINGERUP, finger, m_ptFinger[finger]);
}

void ScriptedInput::finger(uint32_t type, int finger, Point at) {
  m_ptFinger[finger] = at;
  SDL_Event event = {};
  event.type = type;
  event.tfinger.fingerId = finger;
  event.tfinger.x = float(at.x / m_window->width());
  event.tfinger.y = float(at.y / m_window->height());
  SDL_PushEvent(&event);
}

void ScriptedInput::keyDown(int code) {
  pushKey(code, true);
}

void ScriptedInput::keyUp(int code) {
  pushKey(code, false);
}

void ScriptedInput::key(int code) {
  keyDown(code);
  keyUp(code);
}

void ScriptedInput::pushKey(int code, bool fDown) {
  int modifier = code == key::Shift     ? KMOD_LSHIFT
                 : code == key::Control ? KMOD_LCTRL
                 : code == key::Alt     ? KMOD_LALT
                                        : 0;
  m_modifiers = fDown ? m_modifiers | modifier : m_modifiers & ~modifier;
  if (code == key::CapsLock && fDown) m_modifiers ^= KMOD_CAPS;
  SDL_Event event = {};
  event.type = fDown ? SDL_KEYDOWN : SDL_KEYUP;
  event.key.keysym.sym = keySystemFromCode(code);
  event.key.keysym.mod = uint16_t(m_modifiers);
  SDL_PushEvent(&event);
}

void ScriptedInput::type(std::string_view text) {
  for (std::size_t position = 0; position < text.size();) {
    std::size_t start = position;
    char32_t character = nextCharacter(text, position);
    bool fCapital = character >= 'A' && character <= 'Z';
    int code = character >= 'a' && character <= 'z' ? int(character) - 'a' + 'A' : int(character);
    if (character == '\n') code = key::Enter;
    // Punctuation has no key codes: its character codes are those of the arrows, Home, Delete and the like.
    if (character > ' ' && character < '0') code = key::None;
    if (fCapital) keyDown(key::Shift);
    keyDown(code);
    if (m_window->fTextInput() && character >= ' ') {
      SDL_Event event = {};
      event.type = SDL_TEXTINPUT;
      std::memcpy(event.text.text, text.data() + start, position - start);
      SDL_PushEvent(&event);
    }
    keyUp(code);
    if (fCapital) keyUp(key::Shift);
  }
}

void ScriptedInput::compose(std::string_view text) {
  SDL_Event event = {};
  event.type = SDL_TEXTEDITING_EXT;
  event.editExt.text = static_cast<char*>(SDL_calloc(text.size() + 1, 1));
  std::memcpy(event.editExt.text, text.data(), text.size());
  for (std::size_t position = 0; position < text.size(); ++event.editExt.start) nextCharacter(text, position);
  SDL_PushEvent(&event);
}

void ScriptedInput::minimise() {
  windowEvent(SDL_WINDOWEVENT_MINIMIZED);
}

void ScriptedInput::restore() {
  windowEvent(SDL_WINDOWEVENT_RESTORED);
}

void ScriptedInput::focus(bool fFocused) {
  windowEvent(fFocused ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST);
}

void ScriptedInput::close() {
  windowEvent(SDL_WINDOWEVENT_CLOSE);
}

void ScriptedInput::windowEvent(int event) {
  SDL_Event system = {};
  system.type = SDL_WINDOWEVENT;
  system.window.event = uint8_t(event);
  SDL_PushEvent(&system);
}

}  // namespace platform
