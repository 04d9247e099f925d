#pragma once

#include "display/dialogs/Dialog.h"
#include "shell/views/ViewShellUI.h"

namespace shell {

class MavHotelfloorUnlocked;
class MavPartyGiftReceived;
class MavCharmManager;
class MavShellZV;
class QuadOverlay;

// The frame of the casino world. It adds the world maps, the charms and the casino's own pop-ups.
class ViewShellUI_ZV : public ViewShellUI {
 public:
  ViewShellUI_ZV(Autocleaner* owner, MavShellZV* mav, const Frame& frame);

  void init(Layers* layers, const Callback<void(const Rect&)>& functionTakePhoto) override;

 private:
  void addBackground() override;
  Ref<ViewInfoBar> buildInfoBar() override;

  Ref<DisplayObject> showWorldmap(const Kcomponent* kcomponent, Mav* mavWorldmap);
  Ref<DisplayObject> showCharmManager(MavCharmManager* mavCharmManager);
  void onCharmManager();
  void onSocialDarkened();
  void onReviveCharm();
  Ref<Dialog> mkPartyGift(MavPartyGiftReceived* mavPartyGift);
  Ref<DisplayObject> showHotelfloor(MavHotelfloorUnlocked* mavHotelfloor);

  const Ref<MavShellZV> m_mav;
  Ref<DisplayObject> m_viewEquippedCharms, m_dialogReviveCharm;
  Ref<QuadOverlay> m_quadOverlaySocial;
};

}  // namespace shell
