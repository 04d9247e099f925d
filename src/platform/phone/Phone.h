#pragma once

#include <string>
#include <vector>

#include "base/Callback.h"
#include "platform/network/Url.h"

namespace platform {

// Properties and services that only phones have. All callbacks come between frames, never from inside the call.

// The app store from which the application was installed.
class NativeStore : public virtual Object {
 public:
  struct Product {
    std::string stSku, stPrice;
  };
  // The proof of a purchase. Each store fills the fields that it has.
  struct Purchase {
    std::string stSku, stId, stReceipt, stSignature, stUserId;
  };
  struct Inventory {
    std::vector<Product> rgproduct;
    std::vector<Purchase> rgpurchaseOpen;  // paid for, but not delivered yet
    std::string stError;
  };
  struct Payment {
    enum { Paid, Cancelled, Failed } outcome = Failed;
    Purchase purchase;
    std::string stError;
  };

  virtual bool fSupported() const = 0;
  // An empty `stError` means success.
  virtual void start(const std::string& stKey, const Callback<void(const std::string& stError)>& callback) = 0;
  virtual void loadInventory(const std::vector<std::string>& rgstSku,
                             const Callback<void(const Inventory&)>& callback) = 0;
  virtual void pay(const std::string& stSku, const Callback<void(const Payment&)>& callback) = 0;
  // To be called when the goods were delivered: the store then forgets the purchase.
  virtual void finish(const Purchase& purchase) = 0;
};

class PushService : public virtual Object {
 public:
  using Told = Callback<void(const std::string&)>;
  // The token is empty if there is none. `onNotification` gets the text of each notification that arrives while the
  // application is running.
  virtual void subscribe(const std::string& stSenderId, const Told& onToken, const Told& onNotification) = 0;
};

class OfferService : public virtual Object {
 public:
  // An empty `stError` means success.
  using Done = Callback<void(const std::string& stError)>;
  virtual void connect(const std::string& stKey, const UrlVariables& options, const Done& callback) = 0;
  virtual void setUserId(const std::string& stUserId) = 0;
  virtual void requestContent(const std::string& stPlacement, const Done& callback) = 0;
  // If there is nothing to show, the player is told so.
  virtual void showContent(const std::string& stPlacement) = 0;
};

class AttributionService : public virtual Object {
 public:
  virtual void create(const std::string& stAppId, const std::string& stCurrency) = 0;
  virtual void linkIdentity(const std::string& stName, const std::string& stValue) = 0;
  virtual void trackEvent(const std::string& stName, const std::string& stValue) = 0;
};

struct Phone {
  std::string stSystem;                            // description of the operating system, with the phone's model
  std::string stBrand, stProductName, stHeapSize;  // only on Android
  int widthScreen = 0, heightScreen = 0;           // in pixels

  // These are null if the device lacks the service.
  Ref<NativeStore> store;
  Ref<PushService> push;
  Ref<OfferService> offers;
  Ref<AttributionService> attribution;
};

// Filled in before the start-up by the code for the device.
Phone& phone();

}  // namespace platform
