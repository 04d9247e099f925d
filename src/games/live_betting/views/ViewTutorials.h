#pragma once

#include "games/live_betting/views/Styles.h"

namespace live_betting {

class MavRoomLiveBetting;

// The room's one tooltip, above everything else.
class ViewTutorials : public SpriteView {
 public:
  ViewTutorials(Autocleaner* owner, MavRoomLiveBetting* mav);
  ~ViewTutorials() override;

  // False if it has been seen, there is no target, or another is being shown.
  bool showTutorialFor(Tutorial tutorial, DisplayObject* dobTarget);
  bool fShowing() const { return bool(m_tooltip); }
  void hideTooltip();
  // The player has touched the room, which ends a tooltip unless that takes the touch itself.
  void onTouchBegan();
  const Trig trig_hidden = trigNext();

 private:
  const Ref<MavRoomLiveBetting> m_mav;
  Ref<DisplayObject> m_tooltip;
  bool m_fBlocking = false;
};

}  // namespace live_betting
