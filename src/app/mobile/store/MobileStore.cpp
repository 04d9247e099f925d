/*
 * Leads a store through initialisation, loading and purchases, leaving the store's own steps to
 * the adapter's native methods. init() and populate() keep the caller's callback, start the native
 * step and are answered when the adapter calls the matching success or failure method, possibly
 * before they return. purchase() has the web server open an order, and onOrder() hands that to the
 * adapter. m_fPurchasing is held from there until endPurchase(), through which success, failure
 * and cancellation all pass.
 */
#include "app/mobile/store/MobileStore.h"

#include <algorithm>
#include <charconv>

#include "app/mobile/MobileSingleton.h"
#include "app/mobile/Mobiletrack.h"
#include "app/mobile/store/WreqPayment.h"
#include "base/Error.h"

namespace app {

MobileProduct::MobileProduct(std::string stSkuGiven, std::string stPriceGiven)
    : stSku(std::move(stSkuGiven)), stPrice(std::move(stPriceGiven)) {
  // For "product.zv2_28" this points at 28. If the text is all digits, npos + 1 wraps to 0 and the
  // whole text is the number. If it ends in no digit, the range is empty and from_chars fails, as
  // it does for a number too large for idProduct.
  const char* digits = stSku.data() + (stSku.find_last_not_of("0123456789") + 1);
  if (std::from_chars(digits, stSku.data() + stSku.size(), idProduct).ec != std::errc()) {
    throw Error("Cannot determine product id from sku ", stSku);
  }
}

std::string MobileProduct::toString() const {
  return text("{MobileProduct: id=", idProduct, "  price=", stPrice, "  sku=", stSku, "}");
}

void IMobileStore::onDispose() {
  // An answer that arrives after disposal then finds no caller to tell.
  m_callbackInit = m_callbackPopulate = nullptr;
  m_callbackPurchase = nullptr;
}

Ref<Cancellable> IMobileStore::init(Autocleaner* owner, const Done& callback) {
  // The local reference keeps this call's result even if a callback that runs during nativeInit()
  // replaces the member.
  Ref<Pending> pending = m_callbackInit = make<Pending>(owner, callback);
  if (m_fInitialized) {
    Output::warn(this, "Attempt to initialize mobile store more than once.");
    // The new caller is told of success at once, without starting the native store again.
    onInitializationSuccess();
    return pending;
  }
  try {
    nativeInit();
  } catch (const Error& error) {
    onInitializationFailed(error.what());
  }
  return pending;
}

void IMobileStore::onInitializationSuccess() {
  m_fInitialized = true;
  if (m_callbackInit) m_callbackInit->doCallback(true, std::nullopt);
}

void IMobileStore::onInitializationFailed(const std::string& stError) {
  reportInAppPurchaseProblem(stError);
  if (m_callbackInit) m_callbackInit->doCallback(false, stError);
}

Ref<Cancellable> IMobileStore::populate(Autocleaner* owner, const Done& callback) {
  if (!m_fInitialized) throw Error("populate() must be called after init()");
  Ref<Pending> pending = m_callbackPopulate = make<Pending>(owner, callback);
  if (m_fPopulated) {
    Output::warn(this, "In app population() should only be called once");
    return pending;
  }
  try {
    nativePopulate();
  } catch (const Error& error) {
    onPopulateFailed(error.what());
  }
  return pending;
}

void IMobileStore::addMobileProduct(MobileProduct prod) {
  log("Adding mobile product" + prod.toString());
  m_rgproduct.push_back(std::move(prod));
}

void IMobileStore::onPopulateSuccess() {
  m_fPopulated = true;
  if (m_callbackPopulate) m_callbackPopulate->doCallback(true, std::nullopt);
}

void IMobileStore::onPopulateFailed(const std::string& stError) {
  reportInAppPurchaseProblem(stError);
  if (m_callbackPopulate) m_callbackPopulate->doCallback(false, stError);
}

// What a wait carries from one poll() to the next. The pointer to a member lets the same loop
// watch either flag.
struct IMobileStore::Wait {
  bool IMobileStore::*flag;
  const char *stDone, *stGivenUp;
  KeptCallback<void()> callback;
  int32_t ticksMaxWait;
};

void IMobileStore::waitUntilInitialized(const Callback<void()>& callback, int32_t ticksMaxWait) {
  log("Waiting for store to be inited");
  poll(
      {&IMobileStore::m_fInitialized, "Store initialized", "Could not initialize mobile store", callback, ticksMaxWait},
      0);
}

void IMobileStore::waitUntilPopulated(const Callback<void()>& callback, int32_t ticksMaxWait) {
  log("Waiting for store to be populated");
  poll({&IMobileStore::m_fPopulated, "Store populated", "Could not populate mobile store", callback, ticksMaxWait}, 0);
}

void IMobileStore::poll(const Wait& wait, int32_t ticksElapsed) {
  // The store may have been disposed of during the delay.
  if (fDisposed()) return;
  // With the default of 60000, the flag is looked at from 0 to 60000 in steps of 500, and the wait
  // ends at 60500 with just a warning.
  if (ticksElapsed > wait.ticksMaxWait) return Output::warn(this, wait.stGivenUp);
  if (this->*wait.flag) {
    log(wait.stDone);
    // Put off by a frame, so the callback doesn't run inside the waiting call even if the flag was
    // already set.
    Delayer::nextFrame(wait.callback.callback());
  } else {
    Delayer::call(500, {this, &IMobileStore::poll, wait, ticksElapsed + 500});
  }
}

void IMobileStore::purchase(int32_t idProduct, const Done& callback, int32_t useridRecipient) {
  // Refused before m_callbackPurchase is touched, so that the purchase under way keeps its own
  // callback.
  if (m_fPurchasing) return callback(false, "Another purchase is under way");
  m_fPurchasing = true;
  m_callbackPurchase = callback;
  // If a product is listed twice, the later entry counts.
  auto prod = std::ranges::find(m_rgproduct.rbegin(), m_rgproduct.rend(), idProduct, &MobileProduct::idProduct);
  if (prod == m_rgproduct.rend()) return onPurchaseFailed(text("Cannot find store product string for id=", idProduct));
  make<WreqInitiatePaymentStandAlone>(idProduct, idPayment(), useridRecipient)
      ->send(nullptr, {this, &IMobileStore::onOrder, *prod});
}

void IMobileStore::onOrder(const MobileProduct& prod, const WretvalInitiatePaymentStandAlone& wretval) {
  if (!wretval.fSuccess()) return onPurchaseFailed(*wretval.stError);
  try {
    nativePurchase(prod, wretval.stOrderId);
  } catch (const Error& error) {
    reportInAppPurchaseProblem(error.what());
    // The caller gets a fixed text; the error's own goes to the trace.
    onPurchaseFailed("In app purchase failed with exception");
  }
}

void IMobileStore::onPurchaseFailed(const std::string& stError) {
  // The substitute for an empty text is only for the trace; the caller still receives the empty
  // one.
  reportInAppPurchaseProblem("In app purchase failed: " + (stError.empty() ? "no error message attached" : stError));
  endPurchase(false, stError);
}

// If the web server doesn't accept a store's payments, nothing more is sold there.
void IMobileStore::onFulfillmentFailed(const std::string& stError) {
  // Each later purchase() then fails to find its product. m_fPopulated stays set, so populate()
  // won't load the list again.
  m_rgproduct.clear();
  onPurchaseFailed(stError);
}

void IMobileStore::onPurchaseAndFulfillmentSuccess(const MobileProduct& prod, const std::string& stOrderId) {
  log(text("purchase complete product=", prod.toString(), ", order=", stOrderId));
  if (Mobiletrack* mobiletrack = MobileSingleton::instance()->mobiletrack()) {
    // An error in the tracking must not keep the buyer from hearing that the purchase succeeded.
    Guard::run(this,
               "Error caught doing mobile attribution: ", [&] { mobiletrack->sendEvent("purchase", prod.stPrice); });
  }
  endPurchase(true, std::nullopt);
}

void IMobileStore::endPurchase(bool fSuccess, const std::optional<std::string>& stError) {
  // Released before the callback, so that the callback can start the next purchase itself.
  m_fPurchasing = false;
  m_callbackPurchase.callOnce(fSuccess, stError);
}

void IMobileStore::log(std::string_view st) const {
  if (fVerbose) Output::trace(this, st);
}

void IMobileStore::reportInAppPurchaseProblem(std::string_view st) const {
  // Unlike log(), this doesn't depend on fVerbose.
  Output::trace(this, "* IAP ERROR!!\n* ", st, "\n*");
}

}  // namespace app
