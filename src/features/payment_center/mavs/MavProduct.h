#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/model_view/Mav.h"
#include "app/payment_system/Product.h"
#include "app/payment_system/model/Kpayid.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;

// One way of paying for the selected product.
class MavKpayid : public Mav {
 public:
  MavKpayid(Autocleaner* owner, MavPaymentCenter* mavCenter, const Product::Method& method)
      : Mav(owner), kpayid(method.kpayid), stLabel(method.stLabel), m_mavCenter(mavCenter) {}

  const Kpayid* const kpayid;
  const std::string stLabel;
  // The stored card, if it is of this kind.
  PROPERTY_RW(std::optional<Quickbuy>, quickbuy)
  // The card's security code. It is cleared as soon as it is sent.
  PROPERTY_RW(std::string, stCVV)

  COMMAND(command_checkout)
  COMMAND(command_deleteQuickbuy)

 private:
  void onDispose() override;

  MavPaymentCenter* const m_mavCenter;
};

class MavProduct : public Mav {
 public:
  MavProduct(MavPaymentCenter* mavCenter, Product product);

  const Product product;
  std::optional<Prodbonus> prodbonus;
  // The ways of paying. Null unless the product is selected.
  PROPERTY(Ref<MvectorOf<MavKpayid>>, rgmavKpayid)

  // Opens the checkout, or on a phone buys the product at once.
  COMMAND(command_select)

 private:
  friend class MavPaymentCenter;

  void buildMethods(const std::optional<Quickbuy>& quickbuy);
  void dropMethods();

  MavPaymentCenter* const m_mavCenter;
};

// Asks whether the player wants a higher spending limit, and requests it.
class MavTransactionLimit : public Mav {
 public:
  MavTransactionLimit(Autocleaner* owner, Productid productid, const Callback<void()>& functionFinished)
      : Mav(owner), m_productid(productid), m_functionFinished(functionFinished) {}

  PROPERTY(FString, stMessageIncreaseRequestSent)

  COMMAND(command_confirmExpandLimit)
  COMMAND(command_declineExpandLimit)

 private:
  const Productid m_productid;
  const Callback<void()> m_functionFinished;
};

}  // namespace payment_center
