#pragma once

#include "app/model_view/SpriteView.h"

namespace platform {
struct KeyInput;
}

namespace app {

// The base of the views of places. All have the same size, and the shell scales them to its area.
//
// Escape presses the topmost button named `nameClose`, and if there is none the one named `nameBack`. Space presses the
// one named `nameNext`. Only in slot machines does Space place a bet. In all other games it only continues what has
// been paid for.
class ViewRoom : public SpriteView {
 public:
  static constexpr double widthRoom = 2880, heightRoom = 2160;
  static constexpr const char *nameClose = "CloseInRoom", *nameBack = "BackFromRoom", *nameNext = "NextInRoom";
  explicit ViewRoom(Autocleaner* owner);

  double width() const override { return widthRoom; }
  double height() const override { return heightRoom; }

  // Whether the room is shown, and no dialog is open.
  bool fUncovered();
  // Whether keys are meant for the room: it is uncovered, no drop-down is open, and nothing is being typed.
  bool fHasKeyboardFocus();

 protected:
  // Calls the function with each key that goes down while the room has the focus. The code is one of `platform::key`.
  void onKeyPressed(const Callback<void(int code)>& functionPressed) { m_functionKeyPressed = functionPressed; }

 private:
  void listenToKeys(bool fListen);
  void onKeyChanged(const platform::KeyInput& key);

  Callback<void(int)> m_functionKeyPressed;
};

// Adds the button that leads out of a game, in the upper left corner of its screen. Mostly it opens the choice of
// games, and a player who has something at stake is asked when he has chosen.
DisplayObject* addButtonGameBack(SpriteView* screen, const SpriteView::Clicked& functionClick);

}  // namespace app
