#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

class MavHotelfloorUnlocked;
class MavQuestsFinished;

// Small notes over the room, which block nothing else.

// From the top of the room: below the tabs and the close button of a map.
constexpr double yToasts = 220;

// The newest few finished quests, each until it is closed.
class ViewQuestsFinished : public SpriteView {
 public:
  ViewQuestsFinished(Autocleaner* owner, MavQuestsFinished* mav);

 private:
  void refresh();

  const Ref<MavQuestsFinished> m_mav;
  Weak<Object> m_mavNewest;
};

// It comes with a big win, so it stands over the sidebar and leaves the game in sight.
class ViewHotelfloorUnlocked : public SpriteView {
 public:
  ViewHotelfloorUnlocked(Autocleaner* owner, MavHotelfloorUnlocked* mav, double width);
};

}  // namespace shell
