#pragma once

#include <optional>

#include "base/Geometry.h"

namespace display {

// Where the stage appears in the window. Native sizes are pixels.
struct ViewportFit {
  double nativeWidth, nativeHeight;
  double designWidth, designHeight;
  bool fAndroid = false;
  // The stage takes the left half of the window, and a developer panel the right one.
  bool fSplitScreen = false;
  // How far the stage is moved (negative: up), so that a text field stays above the keyboard.
  double dyForSoftKeyboard = 0;

  Rect viewport() const;
  Rect rightSidePanel() const;
};

// How far the stage must move (zero or less: up) for a text field to stay above the keyboard. The field is given in
// window pixels, as it lies now.
int softKeyboardShift(const std::optional<Rect>& rcNativeTextfield, const Rect& rcSoftkeyboard, int dyNow);

}  // namespace display
