/*
 * Translates between SDL's key symbols and the client's key codes, in both directions, and finds
 * the character of a key. Both directions search the table first and then handle the ranges that
 * can be calculated.
 */
#include "platform/window/Keys.h"

#include "platform/window/Sdl.h"

namespace platform {

namespace keys_cpp {

struct Row {
  int32_t keySystem;
  int code;
};

// If several rows have the same code, ScriptedInput uses the first.
constexpr Row kRows[] = {
    {SDLK_BACKSPACE, key::Backspace},
    {SDLK_TAB, key::Tab},
    {SDLK_RETURN, key::Enter},
    {SDLK_KP_ENTER, key::Enter},
    {SDLK_LSHIFT, key::Shift},
    {SDLK_RSHIFT, key::Shift},
    {SDLK_LCTRL, key::Control},
    {SDLK_RCTRL, key::Control},
    {SDLK_LALT, key::Alt},
    {SDLK_RALT, key::Alt},
    {SDLK_CAPSLOCK, key::CapsLock},
    {SDLK_ESCAPE, key::Escape},
    {SDLK_PAGEUP, key::PageUp},
    {SDLK_PAGEDOWN, key::PageDown},
    {SDLK_END, key::End},
    {SDLK_HOME, key::Home},
    {SDLK_LEFT, key::Left},
    {SDLK_UP, key::Up},
    {SDLK_RIGHT, key::Right},
    {SDLK_DOWN, key::Down},
    {SDLK_INSERT, key::Insert},
    {SDLK_DELETE, key::Delete},
};

bool fLowerCaseLetter(int32_t character) {
  return character >= 'a' && character <= 'z';
}

}  // namespace keys_cpp

int keyCodeFromSystem(int32_t keySystem) {
  for (const auto& row : keys_cpp::kRows) {
    if (row.keySystem == keySystem) return row.code;
  }
  if (keySystem >= SDLK_F1 && keySystem <= SDLK_F12) return key::F1 + (keySystem - SDLK_F1);
  // SDL numbers the keypad from 1 to 9 and puts 0 after them, so 0 needs its own line.
  if (keySystem >= SDLK_KP_1 && keySystem <= SDLK_KP_9) return '1' + (keySystem - SDLK_KP_1);
  if (keySystem == SDLK_KP_0) return '0';
  if (keys_cpp::fLowerCaseLetter(keySystem)) return keySystem - 'a' + 'A';
  if (keySystem == SDLK_SPACE || (keySystem >= '0' && keySystem <= '9')) return keySystem;
  return key::None;
}

// Several keys can share a code, so the way back isn't exact: Enter on the keypad becomes the main
// Enter key. Codes without a rule, such as digits and space, are returned unchanged.
int32_t keySystemFromCode(int code) {
  for (const auto& row : keys_cpp::kRows) {
    if (row.code == code) return row.keySystem;
  }
  if (code >= key::F1 && code <= key::F12) return SDLK_F1 + (code - key::F1);
  if (code >= 'A' && code <= 'Z') return code - 'A' + 'a';
  return code;
}

char32_t characterOfKey(int32_t keySystem, bool fShift) {
  if (keySystem == SDLK_KP_ENTER) return U'\r';
  // SDL sets this bit for keys without a character of their own. Enter on the keypad has it too,
  // so it must be handled before.
  if (keySystem & SDLK_SCANCODE_MASK) return 0;
  // Shift changes only the letters a to z; with 1, the result is still 1.
  if (fShift && keys_cpp::fLowerCaseLetter(keySystem)) return char32_t(keySystem - 'a' + 'A');
  return char32_t(keySystem);
}

}  // namespace platform
