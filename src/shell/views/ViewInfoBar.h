#pragma once

#include "app/model_view/ViewArea.h"
#include "shell/ground/Frame.h"

namespace shell {

class MavShell;

// What the player has, in the same order downwards and across: the place of the profile button, where a guest can save
// his character; his level; his coins and gems, each with its menu; and then the room for the charms.
class ViewInfoBar : public ViewArea {
 public:
  ViewInfoBar(Autocleaner* owner, MavShell* mav, const Frame& frame);

  // What is left for the charm bar, in the bar's own coordinates.
  Rect rcCharms() const;

  const bool fVertical;

 private:
  void addSaveGuest(MavShell* mav, const Rect& rect);
  void addLevel(MavShell* mav, const Rect& rect);
  void onGuest();
  void onLevelsEarned();
  void toFront(DisplayObject* dob) { addChild(dob); }

  Ref<DisplayObject> m_buttonSaveGuest, m_buttonLevelUp, m_labelLevelUp;
  Ref<services::Tweener> m_tweenerLevelUp;
};

}  // namespace shell
