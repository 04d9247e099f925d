/*
 * Lays out a panel with a head count and an invitation button, then keeps both in step with the
 * properties of MavCharmParty. onPlayers rewrites the labels when the number of players changes.
 * onInvitationSent retires the button for good once the invitation has gone out.
 */
#include "rooms/condo/views/ViewPartyStatus.h"

#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "rooms/condo/mavs/MavRoomCondo.h"
#include "services/tweening/Tweener.h"

namespace rooms {

namespace viewPartyStatus_cpp {
constexpr Rect kPanel{0, 200, 500, 410};
// Leaves 460 of the panel's 500, a margin of 20 on either side of centred text.
constexpr double kWidthText = kPanel.width - 40;
}  // namespace viewPartyStatus_cpp

ViewPartyStatus::ViewPartyStatus(Autocleaner* owner, MavCharmParty* mav) : SpriteView(owner), m_mav(mav) {
  using namespace viewPartyStatus_cpp;
  Ref<DisplayObject> panel =
      mkSlice("shared/ui/dialogs/standard/background", Slice9(40, 40, 40, 40), kPanel.width, kPanel.height);
  panel->setY(kPanel.y);
  Ref<ImageX> icon = mkImage("shared/icons/charm_party");
  // The labels start with placeholder text so that they have a height when listV stacks them
  // below.
  m_labelCount = mkLabelString("00", KstyleText::N1->clone().centerX().finish(), kWidthText);
  m_labelPlayers = mkLabelString(" ", KstyleText::BodySmall->clone().centerX().alpha(0.6).finish(), kWidthText);
  m_labelNeeded = mkLabelString(" ", KstyleText::BodySmall->clone().centerX().color(0xFFE100).finish(), kWidthText);
  Rglayp shown{panel, icon, m_labelCount, m_labelPlayers, m_labelNeeded};
  Layr::centerX(kPanel.width / 2, shown, this);
  // The panel's middle is at 200 + 410 / 2 = 405, so the column sits 25 higher.
  Layr::listV(Krefpt::Center, 380, {m_labelCount, -20, m_labelPlayers, m_labelNeeded});
  for (const Layp& layp : shown) layp.dob->setTouchable(false);

  m_button = mkButtonText(KstyleDialog::Standard->styleButtonConfirm(), LS("qy.charm_party.invite"), -1, 130,
                          {mav, &MavCharmParty::command_inviteFriends});
  // The panel ends at 200 + 410 = 610, which puts the button at 615.
  m_button->setY(kPanel.bottom() + 5);
  Layr::centerX(kPanel.width / 2, m_button, this);

  // Subscribed last, because the handlers write to the labels and the button.
  subscribe(mav, mav->prop_cplayerInRoom, {this, &ViewPartyStatus::onPlayers}, true);
  subscribe(mav, mav->prop_fFriendInvitationSent, {this, &ViewPartyStatus::onInvitationSent}, true);
}

void ViewPartyStatus::onPlayers() {
  // If a party takes 10 and 7 are present, 3 are needed. With 12 present the result is -2, and the
  // label is hidden.
  int32_t cplayer = m_mav->cplayerInRoom(), cplayerNeeded = m_mav->cplayerForCharmParty - cplayer;
  m_labelCount->setSt(text(cplayer));
  // Zero takes the plural, like all numbers except 1.
  m_labelPlayers->setSt(LS(cplayer == 1 ? "qy.charm_party.player" : "qy.charm_party.players").toString());
  m_labelNeeded->setSt(LS("qy.charm_party.needed", cplayerNeeded).toString());
  m_labelNeeded->setVisible(cplayerNeeded > 0);
}

void ViewPartyStatus::onInvitationSent() {
  if (!m_mav->fFriendInvitationSent()) return;
  // Disabled at once, so no second invitation can be sent during the delay of 2000 and the fade of
  // 500. The button is then removed from the view.
  m_button->setEnabled(false);
  auto fade = [](ViewPartyStatus* view) {
    auto remove = [](Button* button) { button->removeFromParent(); };
    view->mkTweener(view->m_button, 500)->tweenTo("alpha", 0)->setComplete({view->m_button.get(), remove})->start();
  };
  after(this, 2000, {this, fade});
}

}  // namespace rooms
