#pragma once

#include <optional>

#include "base/Geometry.h"

namespace display {

// Where the stage appears in the window. Sizes are pixels and design units.
struct ViewportFit {
  double nativeWidth, nativeHeight;
  double designWidth, designHeight;
  bool fAndroid = false, fPhone = false;
  // The stage keeps to the left half; the right one is a developer panel's.
  bool fSplitScreen = false;
  // Moves the stage up, so that a text field stays above the keyboard.
  double dyForSoftKeyboard = 0;

  Rect viewport() const;
  Rect rightSidePanel() const;
};

// How far the stage must move up (zero or less) for a text field, given in window pixels as it lies now, to stay above
// the keyboard.
int softKeyboardShift(const std::optional<Rect>& rcNativeTextfield, const Rect& rcSoftkeyboard, int dyNow);

}  // namespace display
