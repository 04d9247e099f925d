#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavShellZV;

// The charms that the player wears, in a column or a row, with the button that opens the party favours. This view shows
// the charms' payouts and adds them to the balance.
class ViewEquippedCharms : public ViewArea {
 public:
  ViewEquippedCharms(Autocleaner* owner, MavShellZV* mav, const Rect& rect, bool fVertical);

 private:
  class ViewSlot;

  Rect rcSlot(int32_t islot) const;
  void onSlots();

  const Ref<MavShellZV> m_mav;
  const bool m_fVertical;
  const Ref<Container> m_notices = make<Container>();  // above all slots
  std::vector<Ref<DisplayObject>> m_rgbuttonEmpty;
  std::vector<Ref<ViewSlot>> m_rgviewSlot;
};

}  // namespace shell
