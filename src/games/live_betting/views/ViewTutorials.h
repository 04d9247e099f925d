#pragma once

#include "games/live_betting/views/Styles.h"

namespace live_betting {

class MavRoomLiveBetting;

// Shows the tutorials: one tooltip at a time, above everything else.
class ViewTutorials : public SpriteView {
 public:
  ViewTutorials(Autocleaner* owner, MavRoomLiveBetting* mav);
  ~ViewTutorials() override;

  // Shows a tutorial. Returns false if it has been seen, there is no target, or another one is open.
  bool showTutorialFor(Tutorial tutorial, DisplayObject* dobTarget);
  bool fShowing() const { return bool(m_tooltip); }
  void hideTooltip();
  // Called when the player touches the room. That closes the tooltip, unless the tooltip takes the touch itself.
  void onTouchBegan();
  const Trig trig_hidden = trigNext();

 private:
  const Ref<MavRoomLiveBetting> m_mav;
  Ref<DisplayObject> m_tooltip;
  bool m_fBlocking = false;
};

}  // namespace live_betting
