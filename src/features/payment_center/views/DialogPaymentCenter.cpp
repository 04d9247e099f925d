#include "features/payment_center/views/DialogPaymentCenter.h"

#include "app/loyalty_rewards/DialogLoyaltyPopup.h"
#include "app/model_view/bindDialog.h"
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
#include "gamekit/effects/Celebration.h"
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
  cover->spriteContent()->addChild(KstyleGame::mkSpinner(cover, kWidth, kHeight, LS("qy.payment_center.processing")));
  return cover;
}

}  // namespace dialogPaymentCenter_cpp

DialogPaymentCenter::DialogPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav)
    : DialogView(owner, dialogPaymentCenter_cpp::style(), nullptr,
                 HelperGlazeInit::instance()->engine()->stage().stageWidth() - 90,
                 computeFullscreenContentHeight(dialogPaymentCenter_cpp::style(), false, false), {}, false, false),
      m_mav(mav) {
  using dialogPaymentCenter_cpp::mkCover;
  fAutoRemoveAndDisposeOnClose = false;
  // The black background extends to the edges of the window in place of the frame's own, and the hall shines through
  // it.
  childAt(0)->setVisible(false);
  Ref<glaze::Quad> surround = mkQuad(3 * width(), 3 * height(), 0, 0.4);
  surround->setPosition(-width(), -height());
  surround->setTouchable(false);
  addChildAt(surround, 0);
  txman()->useAtlas("features/purchase_center/paymentcenter");
  spriteContent()->addChild(make<ViewPaymentCenter>(this, mav, widthContent(), heightContent()));

  using M = MavPaymentCenter;
  bindNotice(this, mav, mav->prop_stPaymentError, mav->stPaymentError(), LS("qy.payment_center.error.title"),
             {mav, &M::command_clearError});
  bindDialog(this, mav, mav->prop_stQuickbuyDeleteConfirmation, mav->stQuickbuyDeleteConfirmation(),
             {this, &DialogPaymentCenter::mkQuestionDelete});
  bindDialog(this, mav, mav->prop_fProcessingPayment, mav->fProcessingPayment(), {this, &mkCover});
  bindDialog(this, mav, mav->prop_fPayingInBrowser, mav->fPayingInBrowser(),
             {this, &DialogPaymentCenter::mkBrowserCover});
  bindDialog(this, mav, mav->prop_mavTransactionLimit, mav->mavTransactionLimit(),
             {this, &DialogPaymentCenter::mkQuestionLimit});
  bindDialog(this, mav, mav->prop_fShowLoyaltyRewardsDetails, mav->fShowLoyaltyRewardsDetails(),
             {this, &DialogPaymentCenter::mkLoyaltyPopup});
  subscribeTrig(mav, mav->trig_paid, {this, &DialogPaymentCenter::thank});
  subscribeTrig(mav, mav->trig_close, {this, [](DialogPaymentCenter* self) { self->DialogView::close(); }});
}

void DialogPaymentCenter::close() {
  m_mav->command_close();
}

// A profile that has opened over the dialog may have taken it off the stage.
void DialogPaymentCenter::thank() {
  gamekit::Celebration::showOnStage(gamekit::Celebration::Size::Big, LS("qy.payment_center.thanks"));
}

Ref<Dialog> DialogPaymentCenter::mkQuestionDelete(const FString& stQuestion) {
  return make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.payment_center.quickbuy.remove_card.title"),
                               stQuestion,
                               Messagebox::Told{m_mav.get(), &MavPaymentCenter::command_confirmDeleteQuickBuy},
                               Messagebox::Told{m_mav.get(), &MavPaymentCenter::command_cancelDeleteQuickBuy});
}

Ref<Dialog> DialogPaymentCenter::mkBrowserCover() {
  auto box = make<Messagebox>(this, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(),
                              LS("qy.payment_center.browser.title"), LS("qy.payment_center.browser.message"), true);
  box->buttonEscape = box->addConfirmButton(LS("qy.payment_center.browser.done"), false,
                                            {m_mav.get(), &MavPaymentCenter::command_doneInBrowser});
  return box;
}

// The notice is bound to this dialog, not to the question, since it is shown when the question has closed.
Ref<Dialog> DialogPaymentCenter::mkQuestionLimit(MavTransactionLimit* mav) {
  bindNotice(this, mav, mav->prop_stMessageIncreaseRequestSent, mav->stMessageIncreaseRequestSent(),
             LS("qy.payment_center.limit.sent"));
  return make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.payment_center.error.title"),
                               LS("qy.payment_center.limit.ask"),
                               Messagebox::Told{mav, &MavTransactionLimit::command_confirmExpandLimit},
                               Messagebox::Told{mav, &MavTransactionLimit::command_declineExpandLimit});
}

Ref<Dialog> DialogPaymentCenter::mkLoyaltyPopup() {
  if (!m_mav->loyalty()) return nullptr;
  return make<DialogLoyaltyPopup>(this, m_mav->loyalty(),
                                  Clicked{m_mav.get(), &MavPaymentCenter::command_hideLoyaltyRewardsDetails});
}

}  // namespace payment_center
