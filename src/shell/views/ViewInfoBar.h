#pragma once

#include "app/model_view/ViewArea.h"
#include "shell/ground/Frame.h"

namespace shell {

class MavShell;

// The info bar, which is a column in the wide frame and a row in the narrow one: the profile button, or for a guest the
// button that saves his character; the level; coins and gems, each with a menu; and then the room for the charms.
class ViewInfoBar : public ViewArea {
 public:
  ViewInfoBar(Autocleaner* owner, MavShell* mav, const Frame& frame);

  // The area that is left for the charm bar, in this view's coordinates.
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
