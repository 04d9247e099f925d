#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavShellZV;

// The charms that the player wears, downwards or across, with the button that leads to the party favours. While it is
// there, it is what shows their payouts and adds them to the balance.
class ViewEquippedCharms : public ViewArea {
 public:
  ViewEquippedCharms(Autocleaner* owner, MavShellZV* mav, const Rect& rect, bool fVertical);

 private:
  class ViewSlot;

  Rect rcSlot(int32_t islot) const;
  void onSlots();

  const Ref<MavShellZV> m_mav;
  const bool m_fVertical;
  std::vector<Ref<DisplayObject>> m_rgbuttonEmpty;
  std::vector<Ref<ViewSlot>> m_rgviewSlot;
};

}  // namespace shell
