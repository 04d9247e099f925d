#pragma once

#include "app/model_view/DialogView.h"
#include "core/helpers/Delayer.h"

namespace server {
class PlayerFull;
}

namespace profile {

using namespace app;

class MavProfile;

// The frame of the profile, in the shown player's colour. It has the top bar, and below it the selected page. If one of
// the two players blocks the other, a notice is shown in place of the page. Its owner disposes it when it has closed.
class DialogProfile : public DialogView {
 public:
  // `functionReady` is called once, on a later frame, with whether there is a player to show.
  DialogProfile(Autocleaner* owner, MavProfile* mav, double widthContent, double heightContent,
                const Callback<void(bool fReady)>& functionReady);

  // Asks the page whether it can be left, and sends changed clothes to the server, before the dialog closes.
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
  const double m_height;  // the content's height, unless the player is blocked
  const Ref<CancellableCallback<bool>> m_ready;
  Ref<PlayerFull> m_player;
  Ref<DisplayObject> m_viewTabs, m_viewBlocked;
  Ref<Cancellable> m_tweenerColor;
  bool m_fClosing = false, m_fOkayToClose = false;
};

}  // namespace profile
