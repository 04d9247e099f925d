#pragma once

#include "app/model_view/DialogView.h"

namespace display {
class ListboxLazy;
}

namespace server {
class Hotelfloor;
}

namespace fantasy_suites {

using namespace app;

class MavFantasySuites;

// The hotel, which scrolls from its roof down, before a sky that scrolls more slowly.
class DialogFantasySuites : public DialogView {
 public:
  DialogFantasySuites(Autocleaner* owner, MavFantasySuites* mav);

 private:
  void addBackdrop();
  void addBuilding();
  void onScroll();
  Ref<Dialog> mkLoyaltyPopup(const Hotelfloor* hotelfloor);

  const Ref<MavFantasySuites> m_mav;
  const Ref<Container> m_backdrop = make<Container>();
  Ref<ListboxLazy> m_listbox;
};

}  // namespace fantasy_suites
