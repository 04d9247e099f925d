/*
 * Gathers what a payment center shows from the web server, the phone's store and the loyalty
 * cache, and calls back when the last source has finished. Gathering starts the steps side by side
 * and counts them in m_cwaiting; their handlers end in oneFinished, which builds the result once
 * the count is down to zero. Answers that can be used go into the shared Documents, so a later
 * gathering asks just for what is still lacking.
 */
#include "app/payment_system/CachePaymentSystem.h"

#include <map>

#include "app/mobile/MobileSingleton.h"
#include "app/mobile/store/MobileStore.h"
#include "app/payment_system/model/Kpayid.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/loyalty_rewards/CacheLoyaltyRewards.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"
#include "services/web_server/Kservlet.h"
#include "services/web_server/Wreq.h"

namespace app {
namespace cachePaymentSystem_cpp {

using platform::Json;
using platform::Xml;

// Waiting for a phone's store ends before the start does, which gives each step ten seconds to say whether it has
// anything to show.
constexpr int32_t kDtickStoreMost = 8000;

// Keeps the answer as plain text, so that it is parsed in Gathering, where an error can be caught.
struct WretvalText : Wretval {
  WretvalText(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq), st(stAnswer) {}
  std::string st;
};

Ref<WreqFor<WretvalText>> mkWreq(const Kservlet* kservlet) {
  auto wreq = make<WreqFor<WretvalText>>(kservlet, Kloadfail::Warning);
  wreq->setValue("userID", URLs::userid());
  return wreq;
}

// The cached documents. A reset replaces this object, so answers to earlier requests end up in the old one.
struct Documents : virtual Object {
  // Products are requested for a recipient, so they are kept by recipient; the other two documents
  // are requested for the current user alone.
  std::map<int32_t, Xml> mp_useridRecipient_products;
  Json campaigns, profile;
};

struct CacheDocuments : Cache<CacheDocuments> {
  Ref<Documents> documents = make<Documents>();
};

class Gathering : public CancellableCallback<const ParamsPaymentObjects&> {
 public:
  Gathering(Autocleaner* owner, int32_t useridRecipient, const Callback<void(const ParamsPaymentObjects&)>& function)
      : CancellableCallback(owner, function), m_useridRecipient(useridRecipient) {}

  void start() {
    askForProducts();
    if (m_documents->campaigns.fNone()) {
      askForJson(mkWreq(Kservlet::GetEligibleGemCampaigns), &Documents::campaigns, Json::Kind::List);
    }
    if (CachePaymentSystem::fMobile()) {
      waitForStore();
    } else if (m_documents->profile.fNone()) {
      auto wreq = mkWreq(Kservlet::QuickBuy);
      wreq->setValue("method", "getProfile");
      askForJson(wreq, &Documents::profile, Json::Kind::Object);
    }
    // This step isn't skipped when the documents are cached, so at least one step leads to
    // oneFinished and the callback.
    ++m_cwaiting;
    CacheLoyaltyRewards::instance()->requestLoyaltyRewards(nullptr, true, {this, &Gathering::onLoyalty});
  }

 private:
  void askForProducts() {
    if (m_documents->mp_useridRecipient_products.contains(m_useridRecipient)) return;
    auto wreq = mkWreq(Kservlet::PaymentGetProductsAndPaymentMethods);
    wreq->setValue("recipientUserID", m_useridRecipient);
    // Counted before sending, so that the answer can't lower the count before it was raised.
    ++m_cwaiting;
    wreq->send(nullptr, {this, &Gathering::onProducts});
  }
  void onProducts(const WretvalText& wretval) {
    try {
      Xml xml = Xml::parse(wretval.st);
      if (xml["product"].fNone()) {
        // An answer without products gives an empty list, not null, which would mean a failure. It
        // isn't cached, so the next gathering asks again.
        m_params.rgproduct.emplace();
      } else {
        m_documents->mp_useridRecipient_products[m_useridRecipient] = xml;
      }
    } catch (const Error& error) {
      m_params.stError = text("The products can't be read: ", error.what());
    }
    // Outside the try, so that an unreadable answer counts as finished too; otherwise the count
    // would stay above zero and no callback would come.
    oneFinished();
  }

  void askForJson(const Ref<WreqFor<WretvalText>>& wreq, Json Documents::*document, Json::Kind kind) {
    ++m_cwaiting;
    wreq->send(nullptr, {this, &Gathering::onJson, document, kind});
  }
  void onJson(Json Documents::*document, Json::Kind kind, const WretvalText& wretval) {
    try {
      Json json = Json::parse(wretval.st);
      // An answer of another kind, or one with errors, leaves the document as it was, and the next
      // gathering asks again.
      if (json.kind() == kind && json["errors"].fNone()) m_documents.get()->*document = json;
    } catch (const Error& error) {
      Output::warn("CachePaymentSystem", "An answer can't be read: ", error.what());
    }
    oneFinished();
  }

  void waitForStore() {
    ++m_cwaiting;
    // The store and the timer can both end this wait, but it was counted once. Both go through
    // this one object, so that oneFinished isn't run for each of them.
    auto first = make<CancellableCallback<>>(nullptr, Callback<void()>{this, &Gathering::oneFinished});
    CachePaymentSystem::mobilestore()->waitUntilPopulated({first.get(), &CancellableCallback<>::doCallback},
                                                          kDtickStoreMost);
    first->doCallbackOnDelay(kDtickStoreMost);
  }

  void onLoyalty(MvectorLoyalty_RO* rgloyalty) {
    m_params.loyalty = Loyalty::getByKloyalty(rgloyalty, Kloyalty::BonusGems);
    oneFinished();
  }

  void oneFinished() {
    // With nothing cached, four steps are counted: products, campaigns, the profile or the store,
    // and loyalty. The answers take the count to 3, 2, 1 and 0, and the last one goes on from
    // here. A cancelled gathering stops here without a callback.
    if (--m_cwaiting > 0 || fCancelled()) return;
    const auto& products = m_documents->mp_useridRecipient_products;
    if (auto found = products.find(m_useridRecipient); found != products.end()) {
      // Parsed anew for each gathering, after the wait for the store, because on a phone the
      // choice of products and their prices come from the store's list. If nothing was found,
      // rgproduct stays as onProducts left it.
      m_params.rgproduct = Product::parse(
          found->second, CachePaymentSystem::fMobile() ? &CachePaymentSystem::mobilestore()->rgProductIds() : nullptr);
    }
    // A payment center shows one campaign, so the first in the list is taken.
    if (m_documents->campaigns.count() > 0) m_params.campaign = make<Campaign>(m_documents->campaigns[0]);
    const Json& profile = m_documents->profile;
    // Without a known payment method, quickbuy stays empty.
    if (const Kpayid* kpayid = Kpayid::fromDbvalue(profile["paymentMethodID"].whole())) {
      m_params.quickbuy = {profile["quickBuyID"].whole(), kpayid, profile["label"].text(),
                           profile["lastDigits"].text()};
    }
    doCallback(m_params);
  }

  const int32_t m_useridRecipient;
  // Held for the whole gathering, so that oneFinished reads the object that the answers were
  // written to, even if resetCache has run in between.
  const Ref<Documents> m_documents = CacheDocuments::instance()->documents;
  ParamsPaymentObjects m_params;
  int32_t m_cwaiting = 0;
};

}  // namespace cachePaymentSystem_cpp

bool CachePaymentSystem::fMobile() {
  return MobileSingleton::fSupported();
}

IMobileStore* CachePaymentSystem::mobilestore() {
  return MobileSingleton::instance()->store();
}

void CachePaymentSystem::resetCache() {
  cachePaymentSystem_cpp::CacheDocuments::instance()->documents = make<cachePaymentSystem_cpp::Documents>();
}

Ref<Cancellable> CachePaymentSystem::getPaymentObjects(
    Autocleaner* owner, int32_t useridPurchasingFor,
    const Callback<void(const ParamsPaymentObjects&)>& functionCallback) {
  auto gathering = make<cachePaymentSystem_cpp::Gathering>(owner, useridPurchasingFor, functionCallback);
  gathering->start();
  return gathering;
}

}  // namespace app
