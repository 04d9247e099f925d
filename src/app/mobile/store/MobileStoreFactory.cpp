#include "app/mobile/store/MobileStoreFactory.h"

#include "app/mobile/MobileSingleton.h"
#include "app/mobile/store/WreqPayment.h"
#include "app/room_interface/Round.h"
#include "app/startup/PackagedSettings.h"
#include "base/Error.h"
#include "platform/formats/Digest.h"
#include "platform/phone/Phone.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/URLs.h"
#include "services/storage/HelperSharedObject.h"

namespace app {

namespace mobileStoreFactory_cpp {

using platform::NativeStore;

// The products of the present application. There are two, which sell different ones.
struct StoreData {
  static StoreData current() {
    std::string stEnv = MobileSingleton::instance()->stEnv();
    if (stEnv == "qyhome") {
      return {{"product.zv_26", "product.zv_4", "product.zv_21", "product.zv_6", "product.zv2_28", "product.zv2_29"},
              "kQyGoogleLicenseKey"};
    }
    if (stEnv == "brannock") {
      return {{"product.bq_4", "product.bq_21", "product.bq_6", "product.bq_28", "product.bq_29"},
              "kBrannockGoogleLicenseKey"};
    }
    Output::error("StoreData", "unexpected env: ", stEnv);
    return {};
  }
  std::string getGoogleStoreKey() const { return PackagedSettings::value(stKeySetting); }

  std::vector<std::string> allItemSkus;
  std::string_view stKeySetting;
};

// What is different in each of the real stores.
struct Kstore {
  int32_t idPayment;
  const Kservlet& kservlet;
  platform::UrlVariables (*proof)(const NativeStore::Purchase& purchase);
  // What is put before the store's own error texts. Where there is none, a failed payment counts as cancelled.
  const char *stInitFailed, *stPopulateFailed, *stPurchaseFailed;
  bool fNeedsKey = false;
  // A payment that the web server has refused stays open in the store.
  bool fKeepsRefused = false;
};

const Kstore GooglePlayStore{
    47,
    Kservlet::PaymentGooglePlay,
    [](const NativeStore::Purchase& purchase) -> platform::UrlVariables {
      return {{"jsonData", purchase.stReceipt}, {"purchaseToken", purchase.stId}, {"signature", purchase.stSignature}};
    },
    "Billing is not supported, ",
    "Could not load inventory, ",
    nullptr,
    true};
const Kstore AmazonStore{46,
                         Kservlet::PaymentAmazon,
                         [](const NativeStore::Purchase& purchase) -> platform::UrlVariables {
                           return {{"receipt", purchase.stId}, {"amazonUserID", purchase.stUserId}};
                         },
                         "Init failed with status",
                         "Population failed with status",
                         ""};
const Kstore iTunesStore{43,
                         Kservlet::PaymentiTunes,
                         [](const NativeStore::Purchase& purchase) -> platform::UrlVariables {
                           return {{"receipt", purchase.stReceipt}};
                         },
                         "",
                         "Could not load item details, ",
                         "Purchase failed, ",
                         false,
                         true};

// The adapter for a real store. A purchase is only finished in the store when the web server has answered. Until then
// its order is remembered on the device, so that a purchase that was paid for when the program ended is credited in the
// next run. While the player is asked to pay, the order is remembered by the product. From then on it is remembered by
// the purchase, since the same product may be bought again, also for somebody else.
class PlatformStore : public IMobileStore {
 public:
  explicit PlatformStore(const Kstore& kstore) : m_kstore(kstore) {}

 private:
  static KstorageKey keyOrder(const std::string& stSku) { return {text("openOrder_", URLs::userid(), "_", stSku)}; }
  static KstorageKey keyOrder(const NativeStore::Purchase& purchase) { return keyOrder(platform::sha1(purchase.stId)); }
  // Who was asked last to pay for the product on this device.
  static KstorageKey keyBuyer(const std::string& stSku) { return {"openOrderBuyer_" + stSku}; }

  int32_t idPayment() const override { return m_kstore.idPayment; }

  void nativeInit() override {
    m_store->start(m_kstore.fNeedsKey ? StoreData::current().getGoogleStoreKey() : "",
                   {this, &PlatformStore::onStarted});
  }
  void onStarted(const std::string& stError) {
    stError.empty() ? onInitializationSuccess() : onInitializationFailed(m_kstore.stInitFailed + stError);
  }

  void nativePopulate() override {
    log("loading inventory");
    m_store->loadInventory(StoreData::current().allItemSkus, {this, &PlatformStore::onInventory});
  }
  void onInventory(const NativeStore::Inventory& inventory) {
    for (const NativeStore::Purchase& purchase : inventory.rgpurchaseOpen) {
      std::string stOrderId = takeOrder(purchase);
      // A purchase without an order may be that of somebody else who plays on this device.
      if (stOrderId.empty()) continue;
      Ref<Stake> stake = make<Round>(nullptr, "Purchase of an earlier run")->take({});
      complete(purchase, stOrderId, {this, &PlatformStore::settle, purchase, stake});
    }
    try {
      for (const auto& [stSku, stPrice] : inventory.rgproduct) addMobileProduct({stSku, stPrice});
    } catch (const Error& error) {
      return onPopulateFailed(error.what());
    }
    inventory.stError.empty() ? onPopulateSuccess() : onPopulateFailed(m_kstore.stPopulateFailed + inventory.stError);
  }

  void nativePurchase(const MobileProduct& prod, const std::string& stOrderId) override {
    HelperSharedObject::write(keyBuyer(prod.stSku), URLs::userid());
    HelperSharedObject::write(keyOrder(prod.stSku), stOrderId, true);
    m_store->pay(prod.stSku, {this, &PlatformStore::onPayment, prod, stOrderId});
  }
  void onPayment(const MobileProduct& prod, const std::string& stOrderId, const NativeStore::Payment& payment) {
    if (payment.outcome == payment.Paid) {
      rememberOrder(payment.purchase, stOrderId);
      return complete(payment.purchase, stOrderId,
                      {this, &PlatformStore::onCompleted, prod, stOrderId, payment.purchase});
    }
    HelperSharedObject::remove(keyOrder(prod.stSku));
    if (payment.outcome == payment.Cancelled || !m_kstore.stPurchaseFailed) return onPurchaseCanceled();
    onPurchaseFailed(m_kstore.stPurchaseFailed + payment.stError);
  }

  void complete(const NativeStore::Purchase& purchase, const std::string& stOrderId,
                const Callback<void(const WretvalCompleteMobilePurchase&)>& callback) {
    make<WreqCompleteMobilePurchase>(m_kstore.kservlet, stOrderId, m_kstore.proof(purchase))->send(nullptr, callback);
  }
  void onCompleted(const MobileProduct& prod, const std::string& stOrderId, const NativeStore::Purchase& purchase,
                   const WretvalCompleteMobilePurchase& wretval) {
    if (fSettles(wretval)) finish(purchase);
    if (wretval.fSuccess()) return onPurchaseAndFulfillmentSuccess(prod, stOrderId);
    if (!wretval.fAnswered) return onPurchaseFailed(*wretval.stError);
    onFulfillmentFailed(*wretval.stError + (m_kstore.fKeepsRefused ? ", transactionId=" + purchase.stId : ""));
  }
  void settle(const NativeStore::Purchase& purchase, const Ref<Stake>& stake,
              const WretvalCompleteMobilePurchase& wretval) {
    // The answer doesn't say what the purchase has brought; the server's balances will.
    stake->decide(wretval.fSuccess() ? Outcome::unknown() : Outcome::refused());
    if (!wretval.fSuccess()) reportInAppPurchaseProblem(*wretval.stError);
    if (fSettles(wretval)) finish(purchase);
  }

  bool fSettles(const WretvalCompleteMobilePurchase& wretval) const {
    return wretval.fSuccess() || (wretval.fAnswered && !m_kstore.fKeepsRefused);
  }
  void finish(const NativeStore::Purchase& purchase) {
    m_store->finish(purchase);
    HelperSharedObject::remove(keyOrder(purchase));
  }
  // Finds the order of a purchase that was open when the program started: the one that is remembered for it, or else
  // for its product, unless somebody else has been asked to pay for that since. Empty if there is none.
  static std::string takeOrder(const NativeStore::Purchase& purchase) {
    std::string stOrderId = HelperSharedObject::readString(keyOrder(purchase));
    if (!stOrderId.empty()) return stOrderId;
    stOrderId = HelperSharedObject::readString(keyOrder(purchase.stSku));
    double useridBuyer = HelperSharedObject::readNumber(keyBuyer(purchase.stSku));  // 0: older clients didn't keep it
    if (stOrderId.empty() || (useridBuyer && useridBuyer != URLs::userid())) return {};
    rememberOrder(purchase, stOrderId);
    return stOrderId;
  }
  static void rememberOrder(const NativeStore::Purchase& purchase, const std::string& stOrderId) {
    HelperSharedObject::write(keyOrder(purchase), stOrderId, true);
    HelperSharedObject::remove(keyOrder(purchase.stSku));
  }

  const Kstore& m_kstore;
  const Ref<NativeStore> m_store = platform::phone().store;
};

Ref<IMobileStore> createPlatformStore(const char* stName, const Kstore& kstore) {
  Output::trace("MobileStoreFactory", "Creating ", stName, " mobile store");
  return make<PlatformStore>(kstore);
}

}  // namespace mobileStoreFactory_cpp

Ref<IMobileStore> MobileStoreFactory::create() {
  using namespace mobileStoreFactory_cpp;
  Output::trace("MobileStoreFactory", "Initializing mobile store");
  if (Kruntime::fFakeMobile()) {
    Output::trace("MobileStoreFactory", "Creating fake mobile store");
    return make<FakeMobileStore>();
  }
  NativeStore* store = platform::phone().store;
  if (store && Kruntime::fiOS()) return createPlatformStore("itunes", iTunesStore);
  if (store && Kruntime::fAndroid()) {
    if (AndroidDeviceInfo::instance().fKindle) return createPlatformStore("amazon", AmazonStore);
    if (store->fSupported()) return createPlatformStore("google", GooglePlayStore);
    throw Error("Cannot determine android store type");
  }
  throw Error("Cannot determine which mobile store to create, Kruntime=", Kruntime::current()->name());
}

void FakeMobileStore::nativeInit() {
  Delayer::call(500, {this, &FakeMobileStore::onStarted});
}

void FakeMobileStore::onStarted() {
  if (fFailInit) return onInitializationFailed("Simulated store init failure");
  Delayer::call(500, {this, &FakeMobileStore::onInitializationSuccess});
}

void FakeMobileStore::nativePopulate() {
  if (fFailProductListLoad) return onPopulateFailed("Simulated populate product list failure");
  log("populating fake mobile store...");
  int32_t dollars = 0;
  for (const char* stSku : {"product.qy_26", "product.qy_4", "product.qy_21", "product.qy_6", "product.zv_58",
                            "product.zv_19", "product.zv_2", "product.zv_59"}) {
    addMobileProduct({stSku, text("$", ++dollars)});
  }
  Delayer::call(500, {this, &FakeMobileStore::onPopulateSuccess});
}

void FakeMobileStore::nativePurchase(const MobileProduct& prod, const std::string& stOrderId) {
  Delayer::call(1000, {this, &FakeMobileStore::onPaid, prod, stOrderId});
}

void FakeMobileStore::onPaid(const MobileProduct& prod, const std::string& stOrderId) {
  if (fDisposed()) return;
  if (fFailPurchase) return onPurchaseFailed("Simulated purchase failure");
  if (fFailFulfillment) return onFulfillmentFailed("Simulated fulfillment failure");
  onPurchaseAndFulfillmentSuccess(prod, stOrderId);
}

}  // namespace app
