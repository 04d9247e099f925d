#pragma once

#include <string_view>

#include "base/Geometry.h"

namespace platform {

// What the player does, as the window announces it. Places are in window pixels, from the top left.

struct Modifiers {
  bool fShift = false, fControl = false, fAlt = false, fCapsLock = false;

  friend bool operator==(const Modifiers&, const Modifiers&) = default;
};

enum class PointerPhase {
  Hover,      // a mouse moved with no button down
  Began,      // a finger or the main mouse button went down
  Moved,      // … and moved
  Ended,      // … and went up
  Cancelled,  // … and is taken away: the window lost the focus or was hidden. Nothing follows, and nothing may click
  Left,       // a hovering mouse left the window
};

struct PointerInput {
  static constexpr int idMouse = 0;

  int id = idMouse;  // fingers have the lowest free number from 1 while they are down
  PointerPhase phase = PointerPhase::Hover;
  Point at;
  Modifiers modifiers;

  bool fMouse() const { return id == idMouse; }
};

struct WheelInput {
  Point at;
  double delta = 0;  // in lines, of which a notch has three; positive scrolls up
  Modifiers modifiers;
};

// Keys by their code. Letters and digits have the code of the capital character on them.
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
  bool fRepeat = false;    // held down until it repeats
  int code = key::None;    // of `key`, or the capital letter or digit on the key
  char32_t character = 0;  // what the key stands for by itself, 13 for Enter; typed text comes as TypedText
  Modifiers modifiers;
};

struct TypedText {
  std::string_view text;  // UTF-8, composed; good during the call only
  // A preview is what the input method is still composing. It replaces the preview before it, and ends when an empty
  // one or final text arrives.
  bool fPreview = false;
  int icharCaret = 0;  // in a preview, counted in characters
};

}  // namespace platform
