#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/helpers/Delayer.h"

namespace app {

struct WretvalInitiatePaymentStandAlone;

// A product that the phone's store has confirmed.
struct MobileProduct {
  // The product's number is the end of its identifier. Throws when there is none.
  MobileProduct(std::string stSku, std::string stPrice);
  std::string toString() const;

  std::string stSku, stPrice;
  int32_t idProduct;
};

// The store in which a phone's player pays. A purchase runs as follows: the web server opens an order; the store takes
// the money; the web server checks the store's proof and credits the player; and the caller is told, once. There can be
// one purchase at a time.
//
// This class controls these steps. An adapter for each store implements those that are the store's.
class IMobileStore : public virtual Object {
 public:
  // Tells how a call ended. A purchase that the player has cancelled fails without a text.
  using Done = Callback<void(bool fSuccess, const std::optional<std::string>& stError)>;

  Ref<Cancellable> init(Autocleaner* owner, const Done& callback);
  // Loads the products. Throws before the store is initialised.
  Ref<Cancellable> populate(Autocleaner* owner, const Done& callback);
  // Calls back once the store is initialised, or never when that takes too long.
  void waitUntilInitialized(const Callback<void()>& callback, int32_t ticksMaxWait = 60000);
  void waitUntilPopulated(const Callback<void()>& callback, int32_t ticksMaxWait = 60000);

  // The products in the store's order. Empty until they are loaded, and after the web server has refused a payment.
  const std::vector<MobileProduct>& rgProductIds() const { return m_rgproduct; }
  // Buys for the player himself, unless a recipient is given.
  void purchase(int32_t idProduct, const Done& callback, int32_t useridRecipient = 0);

  bool fVerbose = true;

 protected:
  virtual void nativeInit() = 0;
  virtual void nativePopulate() = 0;
  virtual void nativePurchase(const MobileProduct& prod, const std::string& stOrderId) = 0;
  // The way of paying, as the web server knows it.
  virtual int32_t idPayment() const = 0;

  void onInitializationSuccess();
  void onInitializationFailed(const std::string& stError);
  void addMobileProduct(MobileProduct prod);
  void onPopulateSuccess();
  void onPopulateFailed(const std::string& stError);
  void onPurchaseCanceled() { endPurchase(false, std::nullopt); }
  void onPurchaseFailed(const std::string& stError);
  void onFulfillmentFailed(const std::string& stError);
  void onPurchaseAndFulfillmentSuccess(const MobileProduct& prod, const std::string& stOrderId);

  void log(std::string_view st) const;
  void reportInAppPurchaseProblem(std::string_view st) const;
  void onDispose() override;

 private:
  using Pending = CancellableCallback<bool, const std::optional<std::string>&>;
  struct Wait;

  void poll(const Wait& wait, int32_t ticksElapsed);
  void onOrder(const MobileProduct& prod, const WretvalInitiatePaymentStandAlone& wretval);
  void endPurchase(bool fSuccess, const std::optional<std::string>& stError);

  bool m_fInitialized = false, m_fPopulated = false, m_fPurchasing = false;
  Ref<Pending> m_callbackInit, m_callbackPopulate;
  KeptCallback<void(bool, const std::optional<std::string>&)> m_callbackPurchase;
  std::vector<MobileProduct> m_rgproduct;
};

}  // namespace app
