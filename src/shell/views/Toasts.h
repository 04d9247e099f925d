#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

class MavHotelfloorUnlocked;
class MavQuestsFinished;

// Notices over the room, which don't block anything.

// The notices' distance from the top of the room, which puts them below the tabs and the close button of a map.
constexpr double yToasts = 220;

// The newest finished quests, each shown until it is closed.
class ViewQuestsFinished : public SpriteView {
 public:
  ViewQuestsFinished(Autocleaner* owner, MavQuestsFinished* mav);

 private:
  void refresh();

  const Ref<MavQuestsFinished> m_mav;
  Weak<Object> m_mavNewest;
};

// The notice of a new hotel floor. It comes with a big win, so it is placed over the sidebar, where it doesn't cover
// the game.
class ViewHotelfloorUnlocked : public SpriteView {
 public:
  ViewHotelfloorUnlocked(Autocleaner* owner, MavHotelfloorUnlocked* mav, double width);
};

}  // namespace shell
