#pragma once

#include "app/model_view/MavSelectable.h"
#include "app/model_view/ViewArea.h"
#include "avatar/views/Avatarmgr.h"
#include "display/buttons/Button.h"
#include "display/text_rendering/Label.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace avatar;

// The base of the pages' views. It shows that the page is loading or has failed to load, and the page's errors.
class ViewProfilePage : public ViewArea {
 protected:
  // The coordinates are the middle of the text about loading. A negative one stands for the middle of the page.
  ViewProfilePage(Autocleaner* owner, MavProfilePage* mav, double width, double height, double xCenterLoading = -1,
                  double yCenterLoading = -1);

  // Calls the function once the page is initialized.
  void whenInitialized(const Callback<void()>& function);

 private:
  void onInitialized();
  void onLoadFailed();

  const Ref<MavProfilePage> m_mavPage;
  Ref<Label> m_labelLoading;
  Callback<void()> m_functionInitialized;
};

// A player's avatar on a background, with two arrows that turn it.
class ViewRotatableAvatar : public ViewArea {
 public:
  ViewRotatableAvatar(Autocleaner* owner, Player* player, double width, double height, double scaleAvatar = 1);

  Avatarmgr* avatarmgr() const { return m_avatar; }

 private:
  Ref<Avatarmgr> m_avatar;
};

}  // namespace profile
