#include "main/PlayedPhone.h"

#include <algorithm>
#include <iterator>
#include <random>
#include <sstream>

#include "app/mobile/store/MobileStore.h"
#include "app/payment_system/CachePaymentSystem.h"
#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "platform/phone/Phone.h"
#include "platform/window/Window.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"
#include "services/session/HelperJSON.h"
#include "services/storage/HelperSharedObject.h"

namespace client {

using namespace app;
using platform::Json;

namespace playedPhone_cpp {

std::string randomToken() {
  std::random_device device;
  return text(hexadecimal(device()), hexadecimal(device()), hexadecimal(device()));
}

template <class T>
void callLater(const Callback<void(const T&)>& callback, const T& value) {
  make<CancellableCallback<const T&>>(nullptr, callback)->doCallbackNextFrame(value);
}

void ask(std::string_view path, platform::UrlVariables variables, const Qloadmgr::Complete& complete = nullptr) {
  Qloadmgr::addRequest(text(URLs::urlMain(), path), std::move(variables), complete,
                       {.kfiletype = Kfiletype::Binary, .fOnce = true});
}

// A phone's store, which sells whatever it is asked for. Like a real one, it remembers purchases that were paid for and
// not finished.
class Store : public platform::NativeStore {
  bool fSupported() const override { return true; }
  void start(const std::string&, const Callback<void(const std::string&)>& callback) override {
    callLater(callback, {});
  }

  void loadInventory(const std::vector<std::string>& rgstSku,
                     const Callback<void(const Inventory&)>& callback) override {
    Inventory inventory;
    for (const std::string& stSku : rgstSku) {
      inventory.rgproduct.push_back({stSku, text("$", 5 * inventory.rgproduct.size() + 4, ".99")});
      for (const std::string& stId : openPurchases(stSku)) inventory.rgpurchaseOpen.push_back(purchase(stSku, stId));
    }
    callLater(callback, inventory);
  }

  void pay(const std::string& stSku, const Callback<void(const Payment&)>& callback) override {
    CachePaymentSystem::getPaymentObjects(nullptr, Pcache::useridMe(),
                                          {this, &Store::ask, stSku, KeptCallback<void(const Payment&)>(callback)});
  }
  void ask(const std::string& stSku, const KeptCallback<void(const Payment&)>& kept,
           const ParamsPaymentObjects& known) {
    std::string stGoods = stSku;
    for (const app::Product& product : known.rgproduct.value_or(std::vector<app::Product>())) {
      if (product.productid == MobileProduct(stSku, "").idProduct) stGoods = product.stTitle;
    }
    auto box = make<Messagebox>(nullptr, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(),
                                FS(stGoods), LS("qy.payment_center.shop.no_money"), true);
    if (Future::fEnabled())
      box->addCancelButton(FS("Fail"), true, {this, &Store::onChosen, stSku, Payment::Failed, kept});
    box->buttonEscape =
        box->addCancelButton(LS("qy.button.cancel"), true, {this, &Store::onChosen, stSku, Payment::Cancelled, kept});
    box->addConfirmButton(LS("qy.button.buy"), true, {this, &Store::onChosen, stSku, Payment::Paid, kept});
    box->showModal(Kmodal::Shell);
  }
  void onChosen(const std::string& stSku, decltype(Payment::outcome) outcome,
                const KeptCallback<void(const Payment&)>& kept) {
    std::string stId = outcome == Payment::Paid ? randomToken() : "";
    if (outcome == Payment::Paid) {
      std::vector<std::string> rgstOpen = openPurchases(stSku);
      rgstOpen.push_back(stId);
      keep(stSku, rgstOpen);
    }
    kept.callback()({outcome, purchase(stSku, stId), outcome == Payment::Failed ? "FAILED" : ""});
  }

  void finish(const Purchase& purchase) override {
    std::vector<std::string> rgstOpen = openPurchases(purchase.stSku);
    std::erase(rgstOpen, purchase.stId);
    keep(purchase.stSku, rgstOpen);
  }

  // The tokens of a product's open purchases.
  static std::vector<std::string> openPurchases(const std::string& stSku) {
    std::istringstream tokens(HelperSharedObject::readString(keyOpen(stSku)));
    return {std::istream_iterator<std::string>(tokens), {}};
  }
  static void keep(const std::string& stSku, const std::vector<std::string>& rgstOpen) {
    std::string stTokens;
    for (const std::string& stId : rgstOpen) stTokens += stId + ' ';
    HelperSharedObject::write(keyOpen(stSku), stTokens, true);
  }
  static KstorageKey keyOpen(const std::string& stSku) { return {"testPurchase_" + stSku}; }
  static Purchase purchase(const std::string& stSku, const std::string& stId) {
    return {stSku, stId, "test-receipt-" + stId, "test-signature", "test-user"};
  }
};

class Push : public platform::PushService {
  void subscribe(const std::string&, const Told& onToken, const Told&) override {
    KstorageKey key{"testPushToken"};
    if (!HelperSharedObject::hasValue(key)) HelperSharedObject::write(key, randomToken());
    callLater(onToken, HelperSharedObject::readString(key));
  }
};

// The offer wall. The web server lists the offers, and books the gems of each once.
class Offers : public platform::OfferService {
  void connect(const std::string&, const platform::UrlVariables&, const Done& callback) override {
    callLater(callback, {});
  }
  void setUserId(const std::string&) override {}

  void requestContent(const std::string&, const Done& callback) override {
    ask("offerwall/offers", {{"sessionID", URLs::sessionid()}},
        {this, &Offers::onOffers, KeptCallback<void(const std::string&)>(callback)});
  }
  void onOffers(const KeptCallback<void(const std::string&)>& kept, const std::string& stAnswer) {
    m_offers = HelperJSON::parse(stAnswer)["offers"];
    kept.callback()(m_offers.fNone() ? "no offers came" : "");
  }

  void showContent(const std::string&) override {
    if (!m_offers.count()) return tell(m_offers.fNone() ? LS("qy.offerwall.unconnected") : LS("qy.offerwall.empty"));
    constexpr double width = 1700, dyRow = 180;
    auto dialog = make<Dialog>(nullptr, KstyleDialog::Standard, nullptr, width, dyRow * double(m_offers.count()),
                               LS("qy.offerwall.title"));
    double y = dyRow / 2;
    for (const Json& offer : m_offers.elements()) {
      auto label = dialog->mkLabelString(offer["title"].text(), KstyleText::BodyLarge, width - 460);
      auto button = dialog->mkButtonText(KstyleGame::SmallBuy, LS("qy.offerwall.take", offer["gems"].whole()), 420, -1,
                                         {this, &Offers::take, offer["id"].whole(), Weak<Dialog>(dialog)});
      Layr::alignX(Krefpt::Right, width, button);
      Layr::centerY(y, {label, button}, dialog->spriteContent());
      y += dyRow;
    }
    dialog->showModal(Kmodal::Shell);
  }
  void take(int32_t id, const Weak<Dialog>& dialog) {
    dialog->close();
    ask("offerwall/take", {{"sessionID", URLs::sessionid()}, {"id", text(id)}}, {this, &Offers::onTaken});
  }
  void onTaken(const std::string& stAnswer) {
    Json json = HelperJSON::parse(stAnswer);
    if (!json.has("offers")) return tell(LS("qy.offerwall.unconnected"));
    m_offers = json["offers"];  // the game server tells of the Gems, by a letter
  }

  void tell(const FString& st) {
    make<MessageboxNotice>(nullptr, KstyleDialog::Standard, LS("qy.offerwall.title"), st)->showModal(Kmodal::Shell);
  }

  Json m_offers;
};

class Attribution : public platform::AttributionService {
  void create(const std::string&, const std::string& stCurrency) override { trackEvent("install", stCurrency); }
  void linkIdentity(const std::string& stName, const std::string& stValue) override { trackEvent(stName, stValue); }
  void trackEvent(const std::string& stName, const std::string& stValue) override {
    ask("attribution", {{"name", stName}, {"value", stValue}});
  }
};

using platform::OperatingSystem;

const struct Device {
  std::string_view name;
  OperatingSystem system;
  const char *stSystem, *stBrand, *stProductName;
} rgdevice[] = {
    {"", OperatingSystem::Desktop, "", "", ""},
    {"android", OperatingSystem::Android, "Android", "Test", "Tablet"},
    {"kindle", OperatingSystem::Android, "Android", "Test", "Kindle"},
    {"ios", OperatingSystem::iOS, "iPhone9,1", "", ""},
    {"ipad", OperatingSystem::iOS, "iPad7", "", ""},
};

}  // namespace playedPhone_cpp

platform::OperatingSystem playPhone(std::string_view stDevice, const platform::Window& window) {
  using namespace playedPhone_cpp;
  const Device* device = std::ranges::find(rgdevice, stDevice, &Device::name);
  if (device == std::end(rgdevice)) throw Error("There is no device ", stDevice);
  platform::phone() = {device->stSystem, device->stBrand, device->stProductName, "512m",         window.width(),
                       window.height(),  make<Store>(),   make<Push>(),          make<Offers>(), make<Attribution>()};
  return device->system;
}

}  // namespace client
