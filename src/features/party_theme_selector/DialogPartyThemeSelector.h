#pragma once

#include "app/model_view/DialogView.h"

namespace server {
class Kpartyset;
}

namespace party_theme_selector {

using namespace app;

class MavPartyThemeSelector;

// A tile for each theme. The dialog closes once the server has accepted the choice.
class DialogPartyThemeSelector : public DialogView {
 public:
  DialogPartyThemeSelector(Autocleaner* owner, MavPartyThemeSelector* mav);

 private:
  Ref<Container> mkTile(const Kpartyset* kpartyset);
  Ref<Container> mkTileContent(const Kpartyset* kpartyset, bool fPressed);
  void addLock(Container* tile, int32_t level);
  void showState();

  const Ref<MavPartyThemeSelector> m_mav;
  const Ref<Container> m_choices = make<Container>();
  Ref<DisplayObject> m_spinner;
};

}  // namespace party_theme_selector
