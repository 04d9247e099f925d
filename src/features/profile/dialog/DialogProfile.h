#pragma once

#include "app/model_view/DialogView.h"
#include "core/helpers/Delayer.h"

namespace server {
class PlayerFull;
}

namespace profile {

using namespace app;

class MavProfile;

// The frame of the profile, in the shown player's colour: the top bar, and below it the selected page or, while either
// of the two blocks the other, a notice of that. Its owner disposes it when it has closed.
class DialogProfile : public DialogView {
 public:
  // The function is told, once and never within this call, whether there is a player to show.
  DialogProfile(Autocleaner* owner, MavProfile* mav, double widthContent, double heightContent,
                const Callback<void(bool fReady)>& functionReady);

  // The page is asked first, and one's own clothes are sent.
  void close() override;

 private:
  void onPlayer();
  void onError();
  void build();
  void onColor();
  void onColorTween(uint32_t colorStart, uint32_t colorEnd, std::string_view, double pct);
  void onBlocked();
  void onLeaveChecked(bool fOkayToLeave, bool fNeedToUpdateServerImages);
  void onSynced();

  const Ref<MavProfile> m_mav;
  const double m_height;  // of the content, unless the player is blocked
  const Ref<CancellableCallback<bool>> m_ready;
  Ref<PlayerFull> m_player;
  Ref<DisplayObject> m_viewTabs, m_viewBlocked;
  Ref<Cancellable> m_tweenerColor;
  bool m_fClosing = false, m_fOkayToClose = false;
};

}  // namespace profile
