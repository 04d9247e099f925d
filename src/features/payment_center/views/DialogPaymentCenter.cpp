#include "features/payment_center/views/DialogPaymentCenter.h"

#include "app/loyalty_rewards/DialogLoyaltyPopup.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/dialogs/StyleDialog.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/styles/KstyleGame.h"
#include "display/texture_assets/Txman.h"
#include "features/payment_center/mavs/MavPaymentCenter.h"
#include "features/payment_center/mavs/MavProduct.h"
#include "features/payment_center/views/ViewPaymentCenter.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"

namespace payment_center {
namespace dialogPaymentCenter_cpp {

Ref<StyleDialog> style() {
  return KstyleDialog::Standard->clone()
      .txnameBackground({})
      .txnameHighlight({})
      .colorBackground(0)
      .margins(0, 0, 0, 0, 0, 0)
      .dxCloseButton(0)
      .dyCloseButton(-20)
      .finish();
}

Ref<Dialog> mkCover(Autocleaner* owner) {
  constexpr double kWidth = 1500, kHeight = 420;
  auto cover = make<Dialog>(owner, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(), nullptr, kWidth,
                            kHeight, FString(), false, false);
  cover->spriteContent()->addChild(
      KstyleGame::mkSpinner(cover, kWidth, kHeight, FS("Please wait while we process this payment...")));
  return cover;
}

Ref<Dialog> mkBrowserCover(Autocleaner* owner, MavPaymentCenter* mav) {
  auto box = make<Messagebox>(owner, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(),
                              LS("qy.payment_center.browser.title"), LS("qy.payment_center.browser.message"), true);
  box->buttonEscape = box->addConfirmButton(LS("qy.payment_center.browser.done"), false,
                                            {mav, &MavPaymentCenter::command_doneInBrowser});
  return box;
}

}  // namespace dialogPaymentCenter_cpp

DialogPaymentCenter::DialogPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav)
    : DialogView(owner, dialogPaymentCenter_cpp::style(), nullptr,
                 HelperGlazeInit::instance()->engine()->stage().stageWidth() - 90,
                 computeFullscreenContentHeight(dialogPaymentCenter_cpp::style(), false, false), {}, false, false),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  // Its black goes on to the edges of the window, or a strip of the backdrop would frame it.
  Ref<glaze::Quad> surround = mkQuad(3 * width(), 3 * height(), 0);
  surround->setPosition(-width(), -height());
  surround->setTouchable(false);
  addChildAt(surround, 0);
  txman()->useAtlas("features/purchase_center/paymentcenter");
  spriteContent()->addChild(make<ViewPaymentCenter>(this, mav, widthContent(), heightContent()));

  subscribe(mav, mav->prop_stPaymentError, {this, &DialogPaymentCenter::onPaymentError}, true);
  subscribe(mav, mav->prop_stQuickbuyDeleteConfirmation, {this, &DialogPaymentCenter::onDeleteQuestion}, true);
  subscribe(mav, mav->prop_fPayingInBrowser, {this, &DialogPaymentCenter::onProcessing});
  subscribe(mav, mav->prop_fProcessingPayment, {this, &DialogPaymentCenter::onProcessing}, true);
  subscribe(mav, mav->prop_mavTransactionLimit, {this, &DialogPaymentCenter::onTransactionLimit}, true);
  subscribe(mav, mav->prop_fShowLoyaltyRewardsDetails, {this, &DialogPaymentCenter::onLoyaltyDetails});
  subscribeTrig(mav, mav->trig_close, {this, [](DialogPaymentCenter* self) { self->DialogView::close(); }});
}

void DialogPaymentCenter::close() {
  m_mav->command_close();
}

void DialogPaymentCenter::replace(Weak<Dialog>& box, const Ref<Dialog>& boxNew) {
  if (box) box->remove(true);
  box = boxNew;
  if (boxNew) boxNew->showModal(Kmodal::Shell);
}

void DialogPaymentCenter::onPaymentError() {
  if (!m_mav->stPaymentError().length()) return replace(m_boxError, nullptr);
  replace(m_boxError, make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.payment_center.error.title"),
                                             m_mav->stPaymentError(),
                                             Messagebox::Told{m_mav.get(), &MavPaymentCenter::command_clearError}));
}

void DialogPaymentCenter::onDeleteQuestion() {
  if (!m_mav->stQuickbuyDeleteConfirmation()) return replace(m_boxDelete, nullptr);
  replace(m_boxDelete,
          make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.payment_center.quickbuy.remove_card.title"),
                                m_mav->stQuickbuyDeleteConfirmation(),
                                Messagebox::Told{m_mav.get(), &MavPaymentCenter::command_confirmDeleteQuickBuy},
                                Messagebox::Told{m_mav.get(), &MavPaymentCenter::command_cancelDeleteQuickBuy}));
}

void DialogPaymentCenter::onProcessing() {
  using namespace dialogPaymentCenter_cpp;
  if (!m_mav->fProcessingPayment()) return replace(m_cover, nullptr);
  replace(m_cover, m_mav->fPayingInBrowser() ? mkBrowserCover(this, m_mav) : mkCover(this));
}

void DialogPaymentCenter::onTransactionLimit() {
  MavTransactionLimit* mavLimit = m_mav->mavTransactionLimit();
  if (!mavLimit) return replace(m_boxLimit, nullptr);
  subscribe(mavLimit, mavLimit->prop_stMessageIncreaseRequestSent,
            {this, &DialogPaymentCenter::onRequestSent, mavLimit});
  replace(m_boxLimit,
          make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.payment_center.error.title"),
                                FS(mavLimit->stMessageTransactionLimit),
                                Messagebox::Told{mavLimit, &MavTransactionLimit::command_confirmExpandLimit},
                                Messagebox::Told{mavLimit, &MavTransactionLimit::command_declineExpandLimit}));
}

void DialogPaymentCenter::onRequestSent(MavTransactionLimit* mavLimit) {
  replace(m_boxRequestSent, make<MessageboxNotice>(this, KstyleDialog::Standard, FS("Request Sent"),
                                                   mavLimit->stMessageIncreaseRequestSent()));
}

void DialogPaymentCenter::onLoyaltyDetails() {
  if (!m_mav->fShowLoyaltyRewardsDetails() || !m_mav->loyalty()) return replace(m_popupLoyalty, nullptr);
  replace(m_popupLoyalty,
          make<DialogLoyaltyPopup>(this, m_mav->loyalty(),
                                   Clicked{m_mav.get(), &MavPaymentCenter::command_hideLoyaltyRewardsDetails}));
}

}  // namespace payment_center
