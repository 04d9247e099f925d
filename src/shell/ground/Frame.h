#pragma once

#include <algorithm>
#include <cmath>

#include "base/Geometry.h"

namespace shell {

// The layout of the shell on a stage of a given size. The social sidebar is at the left. The info bar is at the right
// of a wide stage, and along the top of a narrower one.
struct Frame {
  static constexpr double widthSidebar = 480, heightTopBar = 280;

  double width, height;

  bool fInfoBarOnTop() const { return width / height < 1.7; }
  Rect rcRoom() const {
    return fInfoBarOnTop() ? Rect{widthSidebar, heightTopBar, width - widthSidebar, height - heightTopBar}
                           : Rect{widthSidebar, 0, width - 2 * widthSidebar, height};
  }
  // The area of the room's view within that of the room. All rooms have one shape, and nobody sees that they are
  // stretched by a twentieth. On a stage that is neither about 4:3 nor 16:9 the backdrop is seen beside them.
  Rect rcRoomView() const {
    Rect area = rcRoom();
    if (std::abs(area.height * 4 / 3 / area.width - 1) < 0.05) return area;
    double height = std::min(area.height, area.width * 3 / 4);
    return {area.center().x - height * 2 / 3, area.center().y - height / 2, height * 4 / 3, height};
  }
  Rect rcSocial() const {
    double y = fInfoBarOnTop() ? heightTopBar + 20 : heightTopBar;
    return {10, y, widthSidebar - 20, height - y};
  }
  Rect rcInfoBar() const {
    return fInfoBarOnTop() ? Rect{widthSidebar, 0, width - widthSidebar, heightTopBar}
                           : Rect{width - widthSidebar, 0, widthSidebar, height};
  }
  // The place of the profile menu's button, or for guests of the button that saves their character.
  Rect rcButtonProfile() const {
    return fInfoBarOnTop() ? Rect{widthSidebar, 24, 440, 220} : Rect{width - widthSidebar + 20, 20, 440, 220};
  }
  Rect rcButtonMain() const { return {20, fInfoBarOnTop() ? 24. : 20., 440, 220}; }
  // Banners stand in the middle of the room's lower edge.
  Point ptIncentiveBanners() const { return {rcRoom().center().x - (fInfoBarOnTop() ? 920 : 900), 1930}; }
};

}  // namespace shell
