#pragma once

#include <optional>
#include <string>

#include "app/payment_system/CachePaymentSystem.h"
#include "app/payment_system/Product.h"
#include "app/payment_system/Purchase.h"
#include "app/payment_system/WreqCheckout.h"
#include "app/startup/MavOnboard.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/payment_center/mavs/MavProduct.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"
#include "server/server_objects/player_interface/Player.h"

namespace payment_center {

// What can be bought for a player, and the payment that is under way. The payment center closes when a payment has
// succeeded.
class MavPaymentCenter : public MavOnboard {
 public:
  using Rows = MvectorOf<MavProduct>;

  MavPaymentCenter(Autocleaner* owner, Player* player, bool fShowGemsTab,
                   const Callback<void(bool)>& functionShouldShow = nullptr,
                   const Callback<void()>& functionOnboardComplete = nullptr);

  // Whether a player on level 1 who comes for gems is shown no memberships. This is so only for the first payment
  // center of a run.
  inline static bool fHideMembershipTabIfLevel1 = true;

  // The player who receives what is bought.
  const Ref<Player> player;
  const bool fShowGemsTab;
  bool fForMe() const;

  const Trig trig_paid = trigNext(), trig_close = trigNext();
  // The products by type. Null until they have come. No tab shows the unrecognized ones.
  PROPERTY(Ref<Rows>, rgmavProductMembership)
  PROPERTY(Ref<Rows>, rgmavProductGems)
  PROPERTY(Ref<Rows>, rgmavProductUnrecognized)
  PROPERTY(bool, fProductsReady)
  PROPERTY(bool, fFailedToLoadProducts)
  // The product in the checkout, or null. Always null on a phone, where there is no checkout.
  PROPERTY(Ref<MavProduct>, mavProductSelected)
  PROPERTY(Ref<Campaign>, campaign)
  PROPERTY(Ref<Loyalty>, loyalty)
  PROPERTY(bool, fShowLoyaltyRewardsDetails)
  PROPERTY(bool, fProcessingPayment)
  // Set while the player pays on a page in his browser.
  PROPERTY(bool, fPayingInBrowser)
  PROPERTY(FString, stPaymentError)
  PROPERTY(Ref<MavTransactionLimit>, mavTransactionLimit)
  PROPERTY(FString, stQuickbuyDeleteConfirmation)

  // The campaign's time is over: what is bought from now on brings no more than usual.
  COMMAND(command_endCampaign)
  COMMAND(command_clearSelection)
  COMMAND(command_clearError)
  COMMAND(command_close)
  COMMAND(command_showLoyaltyRewardsDetails)
  COMMAND(command_hideLoyaltyRewardsDetails)
  COMMAND(command_confirmDeleteQuickBuy)
  COMMAND(command_cancelDeleteQuickBuy)
  // The player says that he is done in the browser, whether he has paid or not.
  COMMAND(command_doneInBrowser)

 private:
  friend class MavProduct;
  friend class MavKpayid;

  void onDispose() override;
  void onPaymentObjects(const ParamsPaymentObjects& params);
  void addRow(MavProduct* mav);

  void select(MavProduct* mav);
  void setSelection(MavProduct* mav);
  bool beginPayment();
  void onStore(const Ref<Purchase>& purchase, bool fSuccess, const std::optional<std::string>& stError);
  void checkout(MavKpayid* mavKpayid);
  void onWhetherPaidBefore(MavKpayid* mavKpayid, Productid productid, bool fPaid);
  void initiate(MavKpayid* mavKpayid, Productid productid);
  void onInitiated(MavKpayid* mavKpayid, Productid productid, const WretvalInitiatePayment& wretval);
  void onQuickbuyCompleted(const WretvalQuickBuyCompletePayment& wretval);
  void onWhetherPaid(const FString& stErrorIfNot, bool fPaid);
  void fail(const FString& stError);
  void finish(const Ref<Purchase>& purchase);

  void askToDeleteQuickbuy();
  void onQuickbuyDeleted(const WretvalQuickDeleteProfile& wretval);

  const Purchase::Moment m_opened;
  std::optional<Quickbuy> m_quickbuy;
  // The purchase that is under way, and the latest one that may have been paid although nothing has confirmed it.
  Ref<Purchase> m_purchase, m_purchaseInDoubt;
};

}  // namespace payment_center
