/*
 * Builds the dialog when its model has a first player, then follows that player's colour and block
 * state, and moves the subscriptions along when another player is shown. Closing takes several
 * steps: `close` asks the page, `onLeaveChecked` has the signed-in player's clothes sent, and
 * `onSynced` calls `close` again with `m_fOkayToClose` set, which closes the dialog for real. If
 * an error is showing by then, `onError` makes that last call once the error is cleared.
 */
#include "features/profile/dialog/DialogProfile.h"

#include "app/model_view/SpriteView.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/HelperFitToList.h"
#include "display/layout/Put.h"
#include "display/styles/KstyleGame.h"
#include "features/profile/dialog/MavProfile.h"
#include "features/profile/dialog/ViewComponentTabContainer.h"
#include "features/profile/dialog/ViewTopBar.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/tweening/Easing.h"
#include "services/tweening/Tweener.h"

namespace profile {

namespace dialogProfile_cpp {

constexpr int32_t kDtickColor = 1500;

// Says who has blocked whom, above the button that changes it.
class ViewBlockedPlayer : public SpriteView {
 public:
  static constexpr double kHeight = 440;

  ViewBlockedPlayer(Autocleaner* owner, MavProfile* mav, double width)
      : SpriteView(owner), m_mav(mav), m_player(mav->player()), m_width(width) {
    subscribe(m_player, m_player->prop_fBlockedByMe, {this, &ViewBlockedPlayer::update});
    subscribe(m_player, m_player->prop_fBlockingMe, {this, &ViewBlockedPlayer::update}, true);
  }

 private:
  // If both players block each other, the player's own block is shown first, with the button to
  // lift it. Once it is lifted, the same view changes to the other notice, since it listens to
  // both properties.
  void update() {
    removeChildren(true);
    if (m_player->fBlockedByMe()) {
      show(LS("qy.profile.blocked.by_me"), LS("qy.profile.blocked.unblock"),
           {m_mav.get(), &MavProfile::command_unblockPlayer});
    } else if (m_player->fBlockingMe()) {
      show(LS("qy.profile.blocked.by_them"), LS("qy.profile.blocked.block"),
           {m_mav.get(), &MavProfile::command_blockPlayer});
    }
  }

  void show(const FString& st, const FString& stButton, const Clicked& functionClick) {
    Ref<Button> button = mkButtonText(KstyleGame::Primary, stButton, -1, 120, functionClick);
    addCentered(this, st, {0, 0, m_width, kHeightNotice});
    Put::at(this, button, {(m_width - button->width()) / 2, kHeightNotice});
  }

  static constexpr double kHeightNotice = 240;

  const Ref<MavProfile> m_mav;
  const Ref<Player> m_player;
  const double m_width;
};

}  // namespace dialogProfile_cpp

DialogProfile::DialogProfile(Autocleaner* owner, MavProfile* mav, double widthContent, double heightContent,
                             const Callback<void(bool)>& functionReady)
    : DialogView(owner, KstyleProfile::styleDialogProfileShell, nullptr, widthContent, heightContent, {}, false),
      m_mav(mav),
      m_height(heightContent),
      m_ready(make<CancellableCallback<bool>>(this, functionReady)) {
  fAutoRemoveAndDisposeOnClose = false;
  subscribe(mav, mav->prop_player, {this, &DialogProfile::onPlayer}, true);
  subscribe(mav, mav->prop_stError, {this, &DialogProfile::onError}, true);
}

// `build` runs for the first player only. It must come before the subscriptions, whose handlers
// use `m_viewTabs`. For a later player the old one's subscriptions end first, so his colour or
// block can no longer change the dialog.
void DialogProfile::onPlayer() {
  if (!m_mav->player()) return;
  m_player ? unsubscribeBroadcast(m_player) : build();
  takeAway(m_viewBlocked);
  m_player = m_mav->player();
  subscribe(m_player, m_player->prop_colorProfile, {this, &DialogProfile::onColor}, true);
  subscribe(m_player, m_player->prop_fBlocked, {this, &DialogProfile::onBlocked}, true);
}

void DialogProfile::onError() {
  if (m_mav->stError() && !m_player) m_ready->doCallbackNextFrame(false);
  if (!m_mav->stError() && m_fOkayToClose) close();
}

void DialogProfile::build() {
  // Set at once, so that `onColor` finds the same colour for the first player and starts no fade.
  // `m_player` is still null here, hence `m_mav->player()`.
  setColorBackground(uint32_t(m_mav->player()->colorProfile()) & 0xFFFFFF);
  m_viewTabs =
      Put::at(spriteContent(), make<ViewComponentTabContainer>(this, m_mav, widthContent(), heightContent()), {0, 0});
  // The content starts inside the margins, so negative offsets bring the bar to the dialog's edge:
  // with a left margin of 20 it goes to x = -20.
  Put::at(spriteContent(), make<ViewTopBar>(this, m_mav, width()), {-style()->marginLeft(), -style()->marginTop()});

  bindWait(this, m_mav, m_mav->prop_fClothingAndImageSyncInProgress, m_mav->fClothingAndImageSyncInProgress(),
           LS("qy.profile.outfit.wait"));
  bindNotice(this, m_mav, m_mav->prop_stError, m_mav->stError(), LS("qy.profile.oops"),
             {m_mav.get(), &MavProfile::command_clearError});
  m_ready->doCallbackNextFrame(true);
}

void DialogProfile::onColor() {
  // A fade still running is stopped, and the new one starts from whatever colour it had reached.
  cancelAndClear(m_tweenerColor);
  uint32_t colorEnd = uint32_t(m_player->colorProfile()) & 0xFFFFFF;
  if (colorEnd == colorBackground()) return;
  Ref<Tweener> tweener = mkTweener(this, dialogProfile_cpp::kDtickColor, &EasingSine::easeOut);
  tweener->setFunctionSetValue({this, &DialogProfile::onColorTween, colorBackground(), colorEnd});
  tweener->tweenFromTo("colorBackgroundTween", 0, 1)->start();
  m_tweenerColor = tweener;
}

// Mixes each 8-bit channel separately, since mixing the whole number would carry from one channel
// into the next. From 0x200000 to 0x400000 at `pct` 0.5, the channel at shift 16 goes from 32 to
// 64 and gives 48, so the colour is 0x300000.
void DialogProfile::onColorTween(uint32_t colorStart, uint32_t colorEnd, std::string_view, double pct) {
  uint32_t color = 0;
  for (int shift : {0, 8, 16}) {
    color |= uint32_t(HelperNumber::interpolate(colorStart >> shift & 255, colorEnd >> shift & 255, pct)) << shift;
  }
  setColorBackground(color);
}

void DialogProfile::onBlocked() {
  m_viewTabs->setVisible(!m_player->fBlocked());
  takeAway(m_viewBlocked);
  HelperFitToList::resizeInPlace(this, m_player->fBlocked() ? dialogProfile_cpp::ViewBlockedPlayer::kHeight : m_height);
  if (!m_player->fBlocked()) return;
  m_viewBlocked =
      Put::at(spriteContent(), make<dialogProfile_cpp::ViewBlockedPlayer>(this, m_mav, widthContent()), {0, 0});
}

void DialogProfile::close() {
  if (m_fOkayToClose) return DialogView::close();
  // The exchange lets one request through at a time; further calls do nothing until
  // `onLeaveChecked` has reset the flag after a refusal.
  if (!std::exchange(m_fClosing, true)) m_mav->checkLeaveCurrentTab(this, {this, &DialogProfile::onLeaveChecked});
}

void DialogProfile::onLeaveChecked(bool fOkayToLeave, bool fNeedToUpdateServerImages) {
  m_fClosing = fOkayToLeave;
  if (!fOkayToLeave) return;
  if (m_player->userid() != Pcache::useridMe()) return onSynced();
  m_mav->syncClothingAndImages(this, fNeedToUpdateServerImages, {this, &DialogProfile::onSynced});
}

// If sending the clothes has failed, the dialog stays open until the player has read the error.
void DialogProfile::onSynced() {
  m_fOkayToClose = true;
  if (!m_mav->stError()) close();
}

}  // namespace profile
