/*
 * Checks how device profiles are chosen, how the file cache ages, and how purchases run from
 * payment to credited gems. The store tests share a fixture whose startAs() builds a fresh store,
 * initialises it and loads its products; buy() then makes one purchase and returns what its
 * callback was told. The scripted store outlives startAs(), so a second call acts as a restart of
 * the program with the unfinished purchases still open. The player's gems show what the server has
 * credited, and rgpurchaseOpen shows what was never finished in the store.
 */
#include <gtest/gtest.h>

#include "app/mobile/CacheFiles.h"

#include "app/mobile/MobileSingleton.h"
#include "app/mobile/store/MobileStoreFactory.h"
#include "platform/background/Background.h"
#include "platform/phone/Phone.h"
#include "platform/storage/Folder.h"
#include "server/server_objects/notifications/SreqNotifyServer.h"
#include "testing/FullDisk.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace app {

namespace mobileTest_cpp {

using platform::OperatingSystem;

TEST(DeviceStats, followFromWhatTheDeviceTells) {
  using K = Kdevprofile;
  using Factory = MobileDeviceStatsFactory;
  // The unit counts: 2g is 2048m, while 512k and a bare 64 end in the generic profile. A size
  // between two profiles takes the lower one, as 195m does, and a number too long for an integer
  // still counts as large.
  for (auto [stHeap, expected] : {std::pair{"256M", &K::TabletAndroid256m},
                                  {"2g", &K::TabletAndroid2048m},
                                  {"3g", &K::TabletAndroidOver2048m},
                                  {"195m", &K::TabletAndroid128m},
                                  {"196m", &K::TabletAndroid196m},
                                  {"512k", &K::TabletAndroidGeneric},
                                  {"64", &K::TabletAndroidGeneric},
                                  {"99999999999999999999g", &K::TabletAndroidOver2048m}}) {
    EXPECT_EQ(Factory::calcAndroidProfile({"", "", stHeap}), expected) << stHeap;
  }
  EXPECT_EQ(Factory::calcAndroidProfile({"", "KINDLE", "512m"}), &K::TabletKindle512m);
  EXPECT_EQ(Factory::calciOSProfile("OS 10 iPhone8,4"), &K::PhoneiPhoneSE);
  EXPECT_EQ(Factory::calciOSProfile("iPhone99,1"), &K::IphoneGeneric);
  // The nearest resolution wins, and a tie goes up: 924 is halfway between 768 and 1080, 1308
  // between 1080 and 1536, and 1848 between 1536 and 2160.
  for (auto [du, expected] : {std::pair{923, "768"}, {924, "1080"}, {1308, "1536"}, {1847, "1536"}, {1848, "2160"}}) {
    EXPECT_EQ(Factory::calcResolution(du), expected);
  }
}

TEST(CacheFiles, keepsTexturesAndSoundsAndDropsTheOldestFirst) {
  testing::Log log;
  testing::Frames frames;
  platform::TemporaryFolders folders;
  // This has to exist before the cache is made, since making the cache is what removes it.
  folders.cache.write("cache/older version/a.png", "old");
  auto cache = make<CacheFiles>();
  EXPECT_FALSE(folders.cache.fExists("cache/older version"));

  const std::string root = "http://web/i/assets/textures/";
  const std::string rgurl[] = {root + "a/1.png", root + "a/2.png", "http://web/i/qy/sounds/3.mp3"};
  for (const std::string& url : rgurl) {
    cache->save(url, "0123456789");
    // Time passes between the saves so that the files differ in age.
    frames.next(1000);
  }
  // This file is not of a kind that is kept, so the size stays at three times 10 bytes.
  cache->save("http://web/qy/config/floors.xml", "0123456789");
  ASSERT_TRUE(testing::waitUntil([&] { return cache->size() == 30 && !platform::fWorkPending(); }));
  std::string bytes;
  testing::Calls read([&](std::string& got) { bytes = got; });
  // Reading the first file makes it the most recently used, which leaves the second as the oldest.
  cache->load(rgurl[0], read);
  ASSERT_TRUE(testing::waitUntil([&] { return bytes == "0123456789"; }));

  // A size of 30 doesn't exceed the limit of 30, so nothing is dropped.
  cache->flush(30, 20);
  EXPECT_EQ(cache->size(), 30);
  // Now 30 exceeds 29, and files go until 20 bytes are left, which costs just the second one.
  cache->flush(29, 20);
  EXPECT_TRUE(cache->fInCache(rgurl[0]) && cache->fInCache(rgurl[2]));
  EXPECT_FALSE(cache->fInCache(rgurl[1]));
  cache->clear();
  EXPECT_EQ(cache->size(), 0);
  cache->dispose();
}

// A phone's store in which each payment ends as the test says. It keeps the purchases that weren't finished.
struct ScriptedStore : platform::NativeStore {
  bool fSupported() const override { return true; }
  // The empty text means that the start succeeded.
  void start(const std::string&, const Callback<void(const std::string&)>& callback) override { callback(""); }
  void loadInventory(const std::vector<std::string>& rgstSku,
                     const Callback<void(const Inventory&)>& callback) override {
    Inventory inventory{.rgpurchaseOpen = rgpurchaseOpen};
    for (const std::string& stSku : rgstSku) inventory.rgproduct.push_back({stSku, "$1"});
    callback(inventory);
  }
  void pay(const std::string& stSku, const Callback<void(const Payment&)>& callback) override {
    // The count runs on over restarts and includes unpaid attempts, so no two purchases share an
    // id.
    std::string stId = text("id", ++cpurchase);
    Purchase purchase{stSku, stId, "receipt of " + stId, "signature", "user"};
    // The purchase is listed before the callback runs, because finish() may be called from within
    // it.
    if (outcome == Payment::Paid) rgpurchaseOpen.push_back(purchase);
    // Without the callback it is as if the program had ended during the payment; a paid purchase
    // stays open all the same.
    if (!fBreaksOff) callback({outcome, purchase, "no"});
  }
  void finish(const Purchase& purchase) override {
    // Matched by id, since several purchases of one product can be open.
    std::erase_if(rgpurchaseOpen, [&](const Purchase& open) { return open.stId == purchase.stId; });
  }

  decltype(Payment::outcome) outcome = Payment::Paid;
  bool fBreaksOff = false;
  int cpurchase = 0;
  std::vector<Purchase> rgpurchaseOpen;
};

class MobileStoreTest : public ::testing::Test {
 protected:
  // These are globals that would carry over into the next test. The body runs before the members
  // are destroyed, so the singleton is reset while the servers still exist.
  ~MobileStoreTest() override {
    MobileSingleton::reset();
    MobileSingleton::stProfileDefault = "default";
    platform::phone() = {};
  }

  void startAs(OperatingSystem system, const char* stProductName = "") {
    MobileSingleton::reset();
    MobileSingleton::stProfileDefault = "local";
    // PlatformStore picks up the phone's store when it is constructed, so this must be set before
    // store() is first used.
    platform::phone() = {.stProductName = stProductName, .store = native};
    Kruntime::initialize("installed", system);
    Kruntime::setFQylon(true);
    Plat::initDeviceValues(Kdevprofile::TabletiPad3, Kdistributor::WebStore);
    URLs::updateMainURL(text("http://localhost:", in.servers.standin->portWeb(), "/qy/"));
    store()->init(nullptr, nullptr);
    // populate() throws before initialisation has succeeded, hence the wait.
    store()->waitUntilInitialized([] { store()->populate(nullptr, nullptr); });
    // The fake store takes 500 twice to start and 500 to load, and poll() looks only every 500.
    in.pass(2000);
    // Loading the inventory may have sent requests for purchases that were left open.
    settle();
  }
  static IMobileStore* store() { return MobileSingleton::instance()->store(); }
  void settle() {
    // Each check first moves a frame on, so that deferred work gets its turn.
    ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(), !Qloader::fAnyLoadingInProgress(); }));
  }
  // Buys a product, and returns what the buyer is told.
  std::string buy(int32_t idProduct, int32_t useridRecipient = 0) {
    std::string stTold;
    testing::Calls told([&](bool fSuccess, const std::optional<std::string>& stError) {
      // Appending makes a second call visible, as in "boughtbought"; an empty result means that
      // nobody called back.
      stTold += fSuccess ? "bought" : stError.value_or("cancelled");
    });
    store()->purchase(idProduct, told, useridRecipient);
    settle();
    // The fake store reports the payment 1000 after the order has arrived, so this comes after
    // settle().
    in.pass(1100);
    return stTold;
  }

  platform::TemporaryFolders folders;
  // The floor of a player with a million coins adds a tenth to the gems that he buys.
  testing::SignedIn in{{}, {"campaign=off"}};
  Ref<ScriptedStore> native = make<ScriptedStore>();
};

// The failure texts follow from stPurchaseFailed: Google Play has none, so a failure counts as
// cancelled; Amazon puts an empty text before "no"; iTunes puts "Purchase failed, " before it.
TEST_F(MobileStoreTest, eachStoreSellsAndStaysUsable) {
  const struct {
    OperatingSystem system;
    const char *stProductName, *stFailure;
  } rgdevice[] = {{OperatingSystem::Android, "", "cancelled"},
                  {OperatingSystem::Android, "Kindle", "no"},
                  {OperatingSystem::iOS, "", "Purchase failed, no"}};
  for (const auto& device : rgdevice) {
    startAs(device.system, device.stProductName);
    int32_t gems = in.player().gems();
    native->outcome = ScriptedStore::Payment::Cancelled;
    EXPECT_EQ(buy(28), "cancelled");
    native->outcome = ScriptedStore::Payment::Failed;
    EXPECT_EQ(buy(28), device.stFailure);
    // Neither list of products has number 2, so this fails before an order is opened, and the next
    // purchase must still work.
    EXPECT_EQ(buy(2), "Cannot find store product string for id=2");
    native->outcome = ScriptedStore::Payment::Paid;
    EXPECT_EQ(buy(28), "bought");
    // 1300 gems and the tenth on top, 130.
    EXPECT_EQ(in.player().gems(), gems + 1430);
    EXPECT_TRUE(native->rgpurchaseOpen.empty());
  }
}

TEST_F(MobileStoreTest, aPaymentThatTheServerDidNotHearOfIsCreditedAtTheNextStart) {
  startAs(OperatingSystem::Android);
  int32_t gems = in.player().gems();
  // The completion gets no answer, so the purchase is neither finished nor refused and its order
  // stays remembered.
  in.servers.standin->faults.add("completeGooglePlayPayment 1 refuse");
  EXPECT_EQ(buy(4), LS("qy.payment_center.error.store_unconfirmed").toString());
  EXPECT_EQ(native->rgpurchaseOpen.size(), 1u);
  // The first restart credits the purchase; the second shows that it isn't credited again.
  for (int i = 0; i < 2; ++i) startAs(OperatingSystem::Android);
  EXPECT_EQ(in.player().gems(), gems + 121);
  EXPECT_TRUE(native->rgpurchaseOpen.empty());
}

TEST_F(MobileStoreTest, aPaymentIsForTheOrderThatItWasMadeFor) {
  startAs(OperatingSystem::Android);
  int32_t gems = in.player().gems();
  // The program ends while the player is being asked to pay for a gift, so that it isn't paid.
  native->outcome = ScriptedStore::Payment::Cancelled;
  native->fBreaksOff = true;
  // The gift's order stays remembered under the product, though no purchase belongs to it.
  EXPECT_EQ(buy(4, 101), "");
  native->outcome = ScriptedStore::Payment::Paid;
  native->fBreaksOff = false;
  for (const char* fault : {"completeGooglePlayPayment 1 drop", "completeGooglePlayPayment 1 refuse"}) {
    startAs(OperatingSystem::Android);
    // Added after the start, so that the fault meets the new purchase and not the completion of
    // the earlier one that startAs() sends.
    in.servers.standin->faults.add(fault);
    EXPECT_EQ(buy(4), LS("qy.payment_center.error.store_unconfirmed").toString());
  }
  startAs(OperatingSystem::Android);
  // Both payments reach the buyer, 110 + 11 gems each, and neither is taken for the gift's order.
  EXPECT_EQ(in.player().gems(), gems + 2 * 121);
  EXPECT_TRUE(native->rgpurchaseOpen.empty());
}

TEST_F(MobileStoreTest, anotherPlayersPaymentDoesNotPayForAnOrderThatWasBrokenOff) {
  int32_t gems = in.player().gems();
  native->fBreaksOff = true;
  // Player 1001 leaves an unpaid order for the product; then 101 pays for the same product, and
  // the program ends before the payment is reported.
  for (auto [userid, outcome] :
       {std::pair(1001, ScriptedStore::Payment::Cancelled), {101, ScriptedStore::Payment::Paid}}) {
    startAs(OperatingSystem::Android);
    URLs::initLoginCredentials(userid, URLs::sessionid());
    native->outcome = outcome;
    EXPECT_EQ(buy(4), "");
  }
  // This time the player is set before the start, because the open purchases are matched to orders
  // while the inventory loads.
  URLs::initLoginCredentials(1001, URLs::sessionid());
  startAs(OperatingSystem::Android);
  EXPECT_EQ(in.player().gems(), gems);
  // The product's last buyer was 101, so 1001's order isn't used and the purchase stays open.
  EXPECT_EQ(native->rgpurchaseOpen.size(), 1u);
}

TEST_F(MobileStoreTest, aPaymentIsCreditedWhileTheDiskIsFull) {
  startAs(OperatingSystem::Android);
  int32_t gems = in.player().gems();
  // The order's number travels in the callbacks' arguments, so completing the purchase doesn't
  // depend on the copy kept on the device.
  testing::FullDisk disk;
  EXPECT_EQ(buy(4), "bought");
  EXPECT_EQ(in.player().gems(), gems + 121);
}

TEST_F(MobileStoreTest, aRefusedPaymentClosesTheStore) {
  startAs(OperatingSystem::iOS);
  in.servers.world.set("next=declined");
  // Only the iTunes adapter keeps refused purchases open, and so it adds the transaction's id to
  // the text.
  EXPECT_EQ(buy(4), "Failed with Error (2) The payment was declined., transactionId=id1");
  EXPECT_EQ(native->rgpurchaseOpen.size(), 1u);
  EXPECT_TRUE(store()->rgProductIds().empty());
}

TEST_F(MobileStoreTest, theDesktopsStoreIsBookedWhenTheGameServerIsTold) {
  startAs(OperatingSystem::Desktop);
  ASSERT_FALSE(store()->rgProductIds().empty());
  int32_t gems = in.player().gems();
  // The fake store reports success without asking the web server to complete anything, so the gems
  // come later.
  EXPECT_EQ(buy(21), "bought");
  // Telling the server twice must still credit the purchase once: 230 gems and a tenth, 23.
  for (int i = 0; i < 2; ++i) SreqNotifyServer(true, false, false).send();
  in.settle();
  EXPECT_EQ(in.player().gems(), gems + 253);
}

}  // namespace mobileTest_cpp

}  // namespace app
