#include "display/glazembx/Viewport.h"

#include <algorithm>
#include <cmath>

namespace display {

Rect ViewportFit::viewport() const {
  Rect fitted;
  if (designWidth / designHeight >= nativeWidth / nativeHeight) {
    fitted = {0, 0, nativeWidth, std::trunc(nativeWidth * (designHeight / designWidth))};
  } else {
    fitted = {0, 0, std::trunc(nativeHeight / designHeight * designWidth), nativeHeight};
  }
  if (fSplitScreen) {
    double half = nativeWidth / 2;
    if (fitted.width > half) {
      fitted.height *= half / fitted.width;
      fitted.width = half;
      fitted.y = nativeHeight / 2 - fitted.height / 2;
    }
  } else if (fAndroid) {
    double factor = std::min(nativeWidth / designWidth, nativeHeight / designHeight);
    double width = designWidth * factor, height = designHeight * factor;
    fitted = {(nativeWidth - width) / 2, (nativeHeight - height) / 2, width, height};
  } else {
    if (nativeWidth > fitted.width) fitted.x = std::trunc(nativeWidth / 2 - fitted.width / 2);
    if (nativeHeight > fitted.height) fitted.y = std::trunc(nativeHeight / 2 - fitted.height / 2);
  }
  fitted.y += dyForSoftKeyboard;
  return fitted;
}

Rect ViewportFit::rightSidePanel() const {
  return fSplitScreen ? Rect{nativeWidth / 2, 0, nativeWidth / 2, nativeHeight} : Rect{0, 0, nativeWidth, nativeHeight};
}

int softKeyboardShift(const std::optional<Rect>& rcNativeTextfield, const Rect& rcSoftkeyboard, int dyNow) {
  if (!rcNativeTextfield || rcSoftkeyboard.height <= 0) return 0;
  double bottom = rcNativeTextfield->bottom() - dyNow;
  return bottom > rcSoftkeyboard.y ? int(rcSoftkeyboard.y - bottom) : 0;
}

}  // namespace display
