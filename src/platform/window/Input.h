#pragma once

#include <string_view>

#include "base/Geometry.h"

namespace platform {

// The player's input, as the window reports it. Positions are in window pixels, from the top left.

struct Modifiers {
  bool fShift = false, fControl = false, fAlt = false, fCapsLock = false;

  friend bool operator==(const Modifiers&, const Modifiers&) = default;
};

enum class PointerPhase {
  Hover,      // a mouse moved with no button down
  Began,      // a finger or the main mouse button went down
  Moved,      // it moved while it was down
  Ended,      // it went up
  Cancelled,  // the window lost the focus or was hidden during the press, which must not click
  Left,       // a hovering mouse left the window
};

struct PointerInput {
  static constexpr int idMouse = 0;

  int id = idMouse;  // a finger has the lowest free number from 1 on while it is down
  PointerPhase phase = PointerPhase::Hover;
  Point at;
  Modifiers modifiers;

  bool fMouse() const { return id == idMouse; }
};

struct WheelInput {
  Point at;
  double delta = 0;  // in lines, of which a notch has three; positive is up
  Modifiers modifiers;
};

// Key codes. Letters and digits have the code of their character, as a capital.
namespace key {
enum Code : int {
  None = 0,
  Backspace = 8,
  Tab = 9,
  Enter = 13,
  Shift = 16,
  Control = 17,
  Alt = 18,
  CapsLock = 20,
  Escape = 27,
  Space = 32,
  PageUp = 33,
  PageDown = 34,
  End = 35,
  Home = 36,
  Left = 37,
  Up = 38,
  Right = 39,
  Down = 40,
  Insert = 45,
  Delete = 46,
  F1 = 112,
  F11 = 122,
  F12 = 123,
};
}

struct KeyInput {
  bool fDown = true;
  bool fRepeat = false;    // repeated because the key is held down
  int code = key::None;    // a constant of `key`, or a capital letter or digit
  char32_t character = 0;  // the key's own character, 13 for Enter; for text input, use TypedText
  Modifiers modifiers;
};

struct TypedText {
  std::string_view text;  // UTF-8, after input methods; valid only during the call
  // Whether the text is a preview that an input method is still composing. It replaces the previous preview, and is
  // removed by an empty or final text.
  bool fPreview = false;
  int icharCaret = 0;  // position of the caret in a preview, in characters
};

}  // namespace platform
