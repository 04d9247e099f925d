#pragma once

#include <string>
#include <vector>

#include "base/Callback.h"
#include "platform/network/Url.h"

namespace platform {

// What a phone has and a desktop hasn't: its facts, and the outside services that come with it. All of them call back
// between frames, never from inside the call.

// The store through which the application came.
class NativeStore : public virtual Object {
 public:
  struct Product {
    std::string stSku, stPrice;
  };
  // What proves that something was paid for. Each store fills what it has.
  struct Purchase {
    std::string stSku, stId, stReceipt, stSignature, stUserId;
  };
  struct Inventory {
    std::vector<Product> rgproduct;
    std::vector<Purchase> rgpurchaseOpen;  // paid for, and not finished
    std::string stError;
  };
  struct Payment {
    enum { Paid, Cancelled, Failed } outcome = Failed;
    Purchase purchase;
    std::string stError;
  };

  virtual bool fSupported() const = 0;
  // An empty error is success.
  virtual void start(const std::string& stKey, const Callback<void(const std::string& stError)>& callback) = 0;
  virtual void loadInventory(const std::vector<std::string>& rgstSku,
                             const Callback<void(const Inventory&)>& callback) = 0;
  virtual void pay(const std::string& stSku, const Callback<void(const Payment&)>& callback) = 0;
  // The goods were delivered: the store forgets the purchase.
  virtual void finish(const Purchase& purchase) = 0;
};

class PushService : public virtual Object {
 public:
  using Told = Callback<void(const std::string&)>;
  // The token is empty when none can be had. Notifications that reach the running application bring their text.
  virtual void subscribe(const std::string& stSenderId, const Told& onToken, const Told& onNotification) = 0;
};

class OfferService : public virtual Object {
 public:
  // An empty error is success.
  using Done = Callback<void(const std::string& stError)>;
  virtual void connect(const std::string& stKey, const UrlVariables& options, const Done& callback) = 0;
  virtual void setUserId(const std::string& stUserId) = 0;
  virtual void requestContent(const std::string& stPlacement, const Done& callback) = 0;
  // Tells the player when there is nothing to show.
  virtual void showContent(const std::string& stPlacement) = 0;
};

class AttributionService : public virtual Object {
 public:
  virtual void create(const std::string& stAppId, const std::string& stCurrency) = 0;
  virtual void linkIdentity(const std::string& stName, const std::string& stValue) = 0;
  virtual void trackEvent(const std::string& stName, const std::string& stValue) = 0;
};

struct Phone {
  std::string stSystem;                            // the description of the operating system, which names the model
  std::string stBrand, stProductName, stHeapSize;  // on Android
  int widthScreen = 0, heightScreen = 0;           // in pixels

  // None where the device hasn't that service.
  Ref<NativeStore> store;
  Ref<PushService> push;
  Ref<OfferService> offers;
  Ref<AttributionService> attribution;
};

// Filled before the start-up by whoever knows the device.
Phone& phone();

}  // namespace platform
