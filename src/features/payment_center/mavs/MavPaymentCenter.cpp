#include "features/payment_center/mavs/MavPaymentCenter.h"

#include <utility>

#include "app/mobile/store/MobileStore.h"
#include "app/payment_system/CachePaymentSystem.h"
#include "app/payment_system/Product.h"
#include "app/payment_system/WreqCheckout.h"
#include "core/debugging/Output.h"
#include "core/display_strings/FString.h"
#include "features/payment_center/mavs/MavProduct.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/HelperBrowser.h"

namespace payment_center {

MavPaymentCenter::MavPaymentCenter(Autocleaner* owner, Player* player, bool fShowGemsTab,
                                   const Callback<void(bool)>& functionShouldShow,
                                   const Callback<void()>& functionOnboardComplete)
    : MavOnboard(owner, functionShouldShow, functionOnboardComplete), player(player), fShowGemsTab(fShowGemsTab) {
  // Since the last time, a campaign may have begun, or the player have reached a floor that brings more.
  CachePaymentSystem::resetCache();
  CachePaymentSystem::getPaymentObjects(this, player->userid(), {this, &MavPaymentCenter::onPaymentObjects});
}

void MavPaymentCenter::onDispose() {
  // A player may pay on the page in his browser long after he has closed this dialog.
  if (fPayingInBrowser()) m_purchaseInDoubt = m_purchase;
  if (m_purchaseInDoubt) m_purchaseInDoubt->keepAsking();
  m_purchase = m_purchaseInDoubt = nullptr;
  MavOnboard::onDispose();
}

bool MavPaymentCenter::fForMe() const {
  return player->userid() == Pcache::useridMe();
}

// The products

void MavPaymentCenter::onPaymentObjects(const ParamsPaymentObjects& params) {
  shouldShow(true);
  if (!params.rgproduct) {
    Output::warn(this, params.stError);
    return fFailedToLoadProducts_(true);
  }

  pausePropertyDispatch();
  m_quickbuy = params.quickbuy;
  if (params.campaign && !params.campaign->fExpired()) campaign_(params.campaign);
  rgmavProductMembership_(make<Rows>(true));
  rgmavProductGems_(make<Rows>(true));
  for (const Product& product : *params.rgproduct) addRow(make<MavProduct>(this, product).get());
  loyalty_(params.loyalty);
  fProductsReady_(true);
  fHideMembershipTabIfLevel1 = false;
  resumePropertyDispatch();
}

void MavPaymentCenter::addRow(MavProduct* mav) {
  if (campaign()) {
    for (const Prodbonus& bonus : campaign()->rgprodbonus) {
      if (bonus.productid == Prodbonus::productidAll || bonus.productid == mav->product.productid)
        mav->prodbonus = bonus;
    }
  }
  bool fHideMembership = fHideMembershipTabIfLevel1 && fShowGemsTab && fForMe() && Pcache::playerMe()->level() == 1;
  if (mav->product.fMembership() && !fHideMembership) {
    rgmavProductMembership()->push(mav);
  } else if (mav->product.kproduct == Kproduct::Gems) {
    rgmavProductGems()->push(mav);
  } else {
    if (!rgmavProductUnrecognized()) rgmavProductUnrecognized_(make<Rows>(true));
    rgmavProductUnrecognized()->push(mav);
  }
}

void MavPaymentCenter::command_endCampaign() {
  for (const Ref<Rows>& rgmav : {rgmavProductMembership(), rgmavProductGems()}) {
    for (MavProduct* mav : *rgmav) mav->prodbonus.reset();
  }
  campaign_(nullptr);
}

void MavPaymentCenter::select(MavProduct* mav) {
  if (!CachePaymentSystem::fMobile()) {
    mav->buildMethods(m_quickbuy);
    return setSelection(mav);
  }
  if (!beginPayment()) return;
  CachePaymentSystem::mobilestore()->purchase(mav->product.productid, {this, &MavPaymentCenter::onStore, m_purchase},
                                              fForMe() ? 0 : player->userid());
}

void MavPaymentCenter::setSelection(MavProduct* mav) {
  Ref<MavProduct> mavBefore = mavProductSelected();
  mavProductSelected_(mav);
  if (mavBefore && mavBefore != mav) mavBefore->dropMethods();
}

void MavPaymentCenter::command_clearSelection() {
  setSelection(nullptr);
}

// Paying

bool MavPaymentCenter::beginPayment() {
  if (fProcessingPayment()) {
    Output::error(this, "Already processing payment, this should not be called during this time.");
    return false;
  }
  m_purchase = make<Purchase>(fForMe(), m_opened);
  stPaymentError_({});
  fProcessingPayment_(true);
  return true;
}

// Handles the store's answer, even after the dialog has closed. A store that reports an error may have taken the money
// all the same.
void MavPaymentCenter::onStore(const Ref<Purchase>& purchase, bool fSuccess,
                               const std::optional<std::string>& stError) {
  if (fSuccess) return finish(purchase);
  if (stError) m_purchase = nullptr;
  fail(stError ? FS(*stError) : FString());
}

void MavPaymentCenter::checkout(MavKpayid* mavKpayid) {
  MavProduct* mavProduct = mavProductSelected();
  if (!mavProduct) return Output::error(this, "Must have a selected product in order to check out.");
  if (!mavProduct->rgmavKpayid()->fContains(mavKpayid)) {
    return Output::error(this, "Selected product does not contain desired payment method.");
  }
  if (std::size_t cdigit = mavKpayid->stCVV().size(); mavKpayid->quickbuy() && (cdigit < 3 || cdigit > 4)) {
    return stPaymentError_(cdigit ? LS("qy.payment_center.error.quick_buy_cvv.too_short")
                                  : LS("qy.payment_center.error.quick_buy_cvv.missing"));
  }
  if (!beginPayment()) return;
  Productid productid = mavProduct->product.productid;
  if (!m_purchaseInDoubt) return initiate(mavKpayid, productid);
  m_purchaseInDoubt->askWhetherPaid(this, {this, &MavPaymentCenter::onWhetherPaidBefore, mavKpayid, productid});
}

// Called before a second try. If the first payment has arrived meanwhile, the player isn't charged again.
void MavPaymentCenter::onWhetherPaidBefore(MavKpayid* mavKpayid, Productid productid, bool fPaid) {
  if (!fPaid) return initiate(mavKpayid, productid);
  std::exchange(m_purchase, nullptr)->refused();
  finish(std::exchange(m_purchaseInDoubt, nullptr));
}

void MavPaymentCenter::initiate(MavKpayid* mavKpayid, Productid productid) {
  make<WreqInitiatePayment>(productid, mavKpayid->kpayid, player->userid())
      ->send(this, {this, &MavPaymentCenter::onInitiated, mavKpayid, productid});
}

void MavPaymentCenter::onInitiated(MavKpayid* mavKpayid, Productid productid, const WretvalInitiatePayment& wretval) {
  if (wretval.kpayerror == Kpayerror::OverLimit) {
    fail({});
    Assert::check(!mavTransactionLimit(), "How is this being set when it is already non-null?");
    return mavTransactionLimit_(make<MavTransactionLimit>(
        this, productid, Callback<void()>{this, [](MavPaymentCenter* self) { self->mavTransactionLimit_(nullptr); }}));
  }
  if (!wretval.fSuccess()) return fail(FS(*wretval.stError));

  if (mavKpayid->quickbuy()) {
    make<WreqQuickBuyCompletePayment>(mavKpayid->stCVV(), mavKpayid->quickbuy()->quickbuyid, wretval.orderid)
        ->send(this, {this, &MavPaymentCenter::onQuickbuyCompleted});
    return mavKpayid->stCVV({});
  }
  if (wretval.urlRedirect.empty()) return fail(LS("qy.payment_center.error.unsafe_page"));
  fPayingInBrowser_(true);
  HelperBrowser::navigateTo(wretval.urlRedirect, mavKpayid->kpayid->fNavigateViaPost);
}

void MavPaymentCenter::onQuickbuyCompleted(const WretvalQuickBuyCompletePayment& wretval) {
  if (wretval.fSuccess()) return finish(m_purchase);
  if (wretval.fAnswered) return fail(FS(*wretval.stError));
  Output::warn(this, *wretval.stError);
  m_purchase->askWhetherPaid(this, {this, &MavPaymentCenter::onWhetherPaid, LS("qy.payment_center.error.unconfirmed")});
}

void MavPaymentCenter::command_doneInBrowser() {
  if (!fPayingInBrowser()) return;
  fPayingInBrowser_(false);
  m_purchase->askWhetherPaid(this, {this, &MavPaymentCenter::onWhetherPaid, LS("qy.payment_center.error.not_paid")});
}

void MavPaymentCenter::onWhetherPaid(const FString& stErrorIfNot, bool fPaid) {
  if (fPaid) return finish(m_purchase);
  m_purchaseInDoubt = std::exchange(m_purchase, nullptr);
  command_clearSelection();
  fail(stErrorIfNot);
}

void MavPaymentCenter::fail(const FString& stError) {
  if (m_purchase) std::exchange(m_purchase, nullptr)->refused();
  fProcessingPayment_(false);
  stPaymentError_(stError);
}

void MavPaymentCenter::finish(const Ref<Purchase>& purchase) {
  purchase->paid();
  if (fDisposed()) return;
  fProcessingPayment_(false);
  fire(trig_paid);
  command_close();
}

// The stored card

void MavPaymentCenter::askToDeleteQuickbuy() {
  stQuickbuyDeleteConfirmation_(LS("qy.payment_center.quickbuy.remove_card.message"));
}

void MavPaymentCenter::command_cancelDeleteQuickBuy() {
  stQuickbuyDeleteConfirmation_({});
}

void MavPaymentCenter::command_confirmDeleteQuickBuy() {
  stQuickbuyDeleteConfirmation_({});
  stPaymentError_({});
  make<WreqQuickBuyDeleteProfile>()->send(this, {this, &MavPaymentCenter::onQuickbuyDeleted});
  CachePaymentSystem::resetCache();
}

void MavPaymentCenter::onQuickbuyDeleted(const WretvalQuickDeleteProfile& wretval) {
  if (!wretval.fSuccess()) return stPaymentError_(FS(*wretval.stError));
  m_quickbuy.reset();
  if (!mavProductSelected()) return;
  for (MavKpayid* mav : *mavProductSelected()->rgmavKpayid()) {
    mav->stCVV({});
    mav->quickbuy(std::nullopt);
  }
}

// The rest

void MavPaymentCenter::command_clearError() {
  stPaymentError_({});
}

void MavPaymentCenter::command_close() {
  Ref<MavPaymentCenter> alive = this;
  fire(trig_close);
  MavOnboard::command_close();
}

void MavPaymentCenter::command_showLoyaltyRewardsDetails() {
  fShowLoyaltyRewardsDetails_(true);
}

void MavPaymentCenter::command_hideLoyaltyRewardsDetails() {
  fShowLoyaltyRewardsDetails_(false);
}

}  // namespace payment_center
