#pragma once

#include "app/model_view/SpriteView.h"

namespace app {

// The base of the views of places. All are laid out in one size, whatever they hold; the shell scales them to its area.
class ViewRoom : public SpriteView {
 public:
  static constexpr double widthRoom = 2880, heightRoom = 2160;
  using SpriteView::SpriteView;

  double width() const override { return widthRoom; }
  double height() const override { return heightRoom; }

  // Keys are meant for the room: it is in sight, no dialog is open and nothing is being typed.
  bool fHasKeyboardFocus();
};

}  // namespace app
