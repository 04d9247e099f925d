#include "features/party_bouncer/DialogPartyBouncer.h"

#include "app/model_view/bindDialog.h"
#include "display/buttons/Button.h"
#include "display/mascots/SpriteMascot.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/party_bouncer/MavPartyBouncer.h"

namespace party_bouncer {

namespace dialogPartyBouncer_cpp {
constexpr double kWidthBubble = 1600, kMarginBubble = 90;
constexpr Point kMouth{150, 200}, kBubble{480, 280};
constexpr double kXMiddle = kBubble.x + kWidthBubble / 2, kYLogo = -240, kYPasses = 960;
}  // namespace dialogPartyBouncer_cpp

DialogPartyBouncer::DialogPartyBouncer(Autocleaner* owner, MavPartyBouncer* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, KstyleTextDialog::MEDIUM_DIALOG_WIDTH,
                 KstyleTextDialog::MEDIUM_DIALOG_HEIGHT),
      m_mav(mav) {
  using namespace dialogPartyBouncer_cpp;
  fAutoRemoveAndDisposeOnClose = false;
  Ref<SpriteMascot> mascot = mkMascot(KstyleMascot::Bouncer);
  mascot->setPosition(kMouth.x, kMouth.y);
  spriteContent()->addChild(mascot);
  addButtons();
  if (mav->stBouncerTalk()) spriteContent()->addChild(mascotBubbleText(mav->stBouncerTalk()));
  Ref<ImageX> logo = mkImage("features/parties/bouncer_dialog/charms_party_logo");
  logo->setY(kYLogo);
  Layr::centerX(kXMiddle, logo, spriteContent());
  if (mav->fFeeDue) addPassBalance();

  subscribeTrig(this, trig_buttonClose, {mav, &MavPartyBouncer::command_cancel});
  subscribeTrig(mav, mav->trig_admitted, {this, &DialogPartyBouncer::close});
  subscribe(mav, mav->prop_fWaiting, {this, &DialogPartyBouncer::onWaiting});
  bindDialog(this, mav, mav->prop_stkeyError, mav->stkeyError(), {this, &DialogPartyBouncer::mkNotice});
}

void DialogPartyBouncer::addButtons() {
  Clicked cancel{this, &DialogPartyBouncer::cancel}, pay{m_mav.get(), &MavPartyBouncer::command_agreeToPay};
  if (!m_mav->fEntranceFee) {
    addConfirmButton();
  } else if (!m_mav->fFeeDue) {
    addConfirmButton(LS("qy.partybouncer.button_lobby"), false, cancel);
  } else {
    m_rgbutton.push_back(addCancelButton({}, false, cancel));
    m_rgbutton.push_back(m_mav->fCanPayWithPasses()
                             ? addConfirmButton(LS("qy.partybouncer.button_use_passes"), false, pay)
                             : addBuyButtonGems(m_mav->gemTotalPrice(), false, pay));
    buttonEnter = nullptr;
  }
}

Ref<DisplayObject> DialogPartyBouncer::mascotBubbleText(const FString& st) {
  using namespace dialogPartyBouncer_cpp;
  Ref<Label> label = mkLabel(st, KstyleTextDialog::BODY_LARGE_BLACK, kWidthBubble - 2 * kMarginBubble);
  label->setPosition(kMarginBubble, kMarginBubble);
  Ref<ImageX> tail = mkImage("shared/ui/dialogs/speechbubble/tailleft");
  tail->setPosition(1 - tail->width(), kMarginBubble / 2);
  auto bubble = make<Container>();
  bubble->addChild(mkSlice("shared/ui/dialogs/speechbubble/body", Slice9(40, 40, 40, 40), kWidthBubble,
                           label->height() + 2 * kMarginBubble));
  bubble->addChild(tail);
  bubble->addChild(label);
  bubble->setPosition(kBubble.x, kBubble.y);
  return bubble;
}

void DialogPartyBouncer::addPassBalance() {
  using namespace dialogPartyBouncer_cpp;
  Ref<Label> label =
      mkLabel(LS("qy.partybouncer.party_passes", m_mav->gemPartyPassTotal), KstyleTextDialog::SMALL_BUTTON_WHITE_ALPHA);
  Ref<DisplayObject> panel = KstyleGame::mkSection(this, label->width() + 120, label->height() + 60);
  Layr::centerX(kXMiddle, {panel, label}, spriteContent());
  Layr::centerY(kYPasses, {panel, label});
}

void DialogPartyBouncer::onWaiting() {
  for (Button* button : m_rgbutton) button->setEnabled(!m_mav->fWaiting());
}

Ref<Dialog> DialogPartyBouncer::mkNotice(const std::string& stkeyError) {
  return make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.payment_center.error.title"), LS(stkeyError),
                                Messagebox::Told{this, &DialogPartyBouncer::onErrorSeen});
}

void DialogPartyBouncer::onErrorSeen() {
  m_mav->command_resetError();
  cancel();
}

void DialogPartyBouncer::cancel() {
  m_mav->command_cancel();
  close();
}

}  // namespace party_bouncer
