#include "features/payment_center/mavs/MavPaymentCenter.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "app/mobile/store/MobileStore.h"
#include "app/payment_system/WreqCheckout.h"
#include "core/debugging/Debugging.h"
#include "platform/clock/Clock.h"
#include "platform/dates/LocalTime.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/network/OpenUrl.h"
#include "platform/storage/Folder.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Systeminfo.h"
#include "services/game_context/URLs.h"
#include "services/loading/Secrets.h"
#include "standin/payments/Orders.h"
#include "standin/players/Profile.h"
#include "testing/Browser.h"
#include "testing/Calls.h"
#include "testing/SignedIn.h"

namespace payment_center {
namespace mavPaymentCenterTest_cpp {

constexpr const char* kProducts = R"(<products>
  <product><id>1</id><type>membership</type><residencyType>2</residencyType><price>$9</price>
    <paymentMethod><id>77</id><label>Unknown</label></paymentMethod>
    <paymentMethod><id>2</id><label>Wallet</label></paymentMethod></product>
  <product><id>2</id><type>MEMBERSHIP</type><residencyType>3</residencyType></product>
  <product><id>3</id><type>gc</type><gemsNow>99999999999</gemsNow></product>
  <product><id>4</id><productTitle>Gems</productTitle><gemsNow>50</gemsNow><loyaltyRewardGems>5</loyaltyRewardGems></product>
</products>)";

struct SreqLost : SreqInfo<MsgTag::kTagMessageCoinMachinePlay, Sretval> {
  SreqLost() { msg.addInteger(Tag::kDBGems, 0), msg.addInteger(Tag::kDBType, 0); }
};

struct Shop : testing::SignedIn {
  explicit Shop(const std::vector<std::string>& rgfault = {})
      : SignedIn(rgfault, {"card=on", "campaign=on", "gems=0", "coins=0"}) {
    URLs::updateMainURL(HelperDeveloper::urlMain());
  }

  template <class Done>
  void passUntil(Done fDone) {
    for (int i = 0; i < 2000 && !fDone(); ++i) platform::handOverFinished(2), settle(), pass(20);
    ASSERT_TRUE(fDone());
  }
  // Opens the checkout for the smallest amount of gems, and returns the first way of paying.
  MavKpayid* open(Player* recipient = nullptr, int32_t imethod = 0) {
    mav = make<MavPaymentCenter>(owner, recipient ? recipient : me(), true);
    passUntil([&] { return mav->fProductsReady(); });
    mav->rgmavProductGems()->getAt(0)->command_select();
    return mav->mavProductSelected()->rgmavKpayid()->getAt(imethod);
  }
  void pay(MavKpayid* method, const std::string& stCVV) {
    method->stCVV(stCVV);
    method->command_checkout();
    passUntil([&] { return !mav->fProcessingPayment() || mav->fPayingInBrowser(); });
    rest();
  }
  // Goes to the payment page, and says "Done" before paying there.
  void sayDoneTooEarly(Player* recipient = nullptr) {
    pay(open(recipient, 1), "");
    mav->command_doneInBrowser();
    rest();
    EXPECT_EQ(mav->stPaymentError(), LS("qy.payment_center.error.not_paid"));
    EXPECT_EQ(player().gems(), 0);
  }
  Ref<Player> amelia() {
    Ref<Player> found;
    testing::Calls got([&](Player* player) { found = player; });
    Pcache::getPlayer(owner, 101, got);
    settle();
    return found;
  }
  void moveDate(double ms) {
    dynamic_cast<platform::ManualClock&>(platform::clock()).setDate(platform::clock().date() + ms);
    Systeminfo::instance()->setDateFromServer(servers.world.date());
  }
  void rest() {
    for (int i = 0; i < 3; ++i) settle(), pass(1100);
  }

  platform::ScriptedBrowser browser;
  Ref<MavPaymentCenter> mav;
};

}  // namespace mavPaymentCenterTest_cpp

TEST(Product, isReadWithItsDefaultsAndAtTheStoresPrice) {
  platform::Xml xml = platform::Xml::parse(mavPaymentCenterTest_cpp::kProducts);
  std::vector<Product> all = Product::parse(xml, nullptr);
  ASSERT_EQ(all.size(), 4u);
  EXPECT_EQ(std::tuple(all[0].kproduct, all[1].kproduct, all[2].kproduct, all[3].kproduct),
            std::tuple(Kproduct::Platinum, Kproduct::Membership, Kproduct::GiftCertificate, Kproduct::Gems));
  ASSERT_EQ(all[0].rgkpayid.size(), 1u);
  EXPECT_EQ(all[0].rgkpayid[0].stLabel, "Wallet");
  EXPECT_EQ(std::tuple(all[2].stTitle, all[2].stPrice, all[2].gemNowBase, all[2].gemNowLoyaltyReward),
            std::tuple("Missing Title", "unknown price", 0, -1));

  std::vector<MobileProduct> store{{"product.zv_4", "€3"}};
  all = Product::parse(xml, &store);
  ASSERT_EQ(all.size(), 1u);
  EXPECT_EQ(std::tuple(all[0].stPrice, all[0].stPriceLocalized, all[0].gemNowLoyaltyReward), std::tuple("€3", "€3", 5));
}

TEST(Campaign, endsInLocalTimeAndAtOnceWhenItsEndIsNonsense) {
  testing::SignedIn in;
  auto ending = [](const char* st) { return make<Campaign>(platform::Json::object({{"end_time", st}})); };
  EXPECT_EQ(ending("2017-01-31 23:59:59.0")->dateEnd->milliseconds, platform::dateOfLocal({2017, 1, 31, 23, 59, 59}));
  EXPECT_FALSE(ending("2999-01-01 00:00:00.0")->fExpired());
  EXPECT_FALSE(make<Campaign>(platform::Json::object())->fExpired());
  EXPECT_TRUE(ending("soon")->fExpired());
}

TEST(Checkout, takesNoAnswerForMoreThanItSays) {
  testing::EnglishTexts texts;
  for (auto [url, fOpened] : {std::pair("https://pay.example.com/", true),
                              {"http://localhost:1/pay", true},
                              {"http://pay.example.com/", false},
                              {"file://localhost/etc/passwd", false}}) {
    WretvalInitiatePayment wretval(nullptr,
                                   text("<r><statusCode>1</statusCode><redirectURL>", url, "</redirectURL></r>"));
    EXPECT_EQ(wretval.urlRedirect, fOpened ? url : "");
  }
  for (const char* stAnswer : {"", "[]", "true", "{\"errors\": \"\"}", "{\"errors\": [1]}"}) {
    EXPECT_FALSE(WretvalQuickBuyCompletePayment(nullptr, stAnswer).fSuccess()) << stAnswer;
  }
  EXPECT_TRUE(WretvalQuickBuyCompletePayment(nullptr, "{\"errors\": null}").fSuccess());
  std::string stError = *WretvalQuickBuyCompletePayment(nullptr, "Bad ccCVV2=7391&" + std::string(900, 'x')).stError;
  EXPECT_TRUE(stError.size() < 250 && stError.find("7391") == stError.npos) << stError;
}

TEST(PaymentCenter, chargesTheCardOnceAndLeavesNoTraceOfItsCode) {
  platform::TemporaryFolders folders;
  mavPaymentCenterTest_cpp::Shop shop({"LastPurchase 1 error:1"});
  MavKpayid* card = shop.open();
  shop.pay(card, "73");
  EXPECT_EQ(shop.mav->stPaymentError(), LS("qy.payment_center.error.quick_buy_cvv.too_short"));
  shop.pay(card, "7391");
  EXPECT_EQ(std::pair(shop.me()->gemBalance(), shop.me()->coinBalance()), std::pair(60, 50'000.));
  shop.expectBalancesAgree();
  EXPECT_EQ(card->stCVV(), "");
  EXPECT_EQ(withoutSecrets("stCVV", "7391").find("7391"), std::string::npos);
  EXPECT_NE(shop.log.all().find("finance/quickBuy"), std::string::npos);

  // The card is tried again with a stand-in that stores its data in a folder beside the client's, so that its files can
  // be searched, too.
  std::string stFolder = platform::dataFolder().path();
  auto keeper = make<standin::StandIn>(
      standin::Options{.rgsetting = {"card=on"}, .stFolderData = stFolder + "/standin", .fPlainSessions = true});
  URLs::updateMainURL(text("http://localhost:", keeper->portWeb(), "/qy/"));
  shop.pay(shop.open(), "7391");
  EXPECT_GT(keeper->world.player(1001).gems(), 100);
  keeper->dispose();
  std::string stKept = shop.log.all();
  for (const auto& file : std::filesystem::recursive_directory_iterator(stFolder)) {
    if (file.is_regular_file())
      stKept += platform::Folder(file.path().parent_path()).read(file.path().filename().string()).value();
  }
  EXPECT_NE(stKept.find("useridRecipient"), stKept.npos);
  EXPECT_FALSE(std::regex_search(stKept, std::regex("[^0-9.:]7391[^0-9]")));
}

TEST(PaymentCenter, givesAGiftToItsReceiverAlone) {
  mavPaymentCenterTest_cpp::Shop shop;
  int32_t gemsBefore = shop.servers.world.find(101)->gems();
  Ref<Player> amelia = shop.amelia();
  shop.pay(shop.open(amelia), "123");
  EXPECT_EQ(shop.servers.world.find(101)->gems(), gemsBefore + 60);
  EXPECT_EQ(shop.me()->gemBalance(), 0);
  shop.expectBalancesAgree();
}

TEST(PaymentCenter, findsAPaymentOnItsPageEvenAfterDoneCameTooEarly) {
  mavPaymentCenterTest_cpp::Shop shop;
  shop.sayDoneTooEarly();
  std::string stPage = testing::browse(shop.browser.rgurl.at(0));
  EXPECT_TRUE(stPage.find("no money is taken") != stPage.npos && stPage.find("<input") == stPage.npos);
  for (int i = 0; i < 2; ++i) testing::browse(shop.browser.rgurl.at(0), "pay");
  shop.moveDate(3'600'000);  // the machine sleeps for an hour
  shop.mav->dispose();
  shop.rest();
  EXPECT_EQ(shop.me()->gemBalance(), 60);
  shop.expectBalancesAgree();
}

TEST(PaymentCenter, bringsWhatIsPaidOnEachOfTwoPagesAfterItHasClosed) {
  mavPaymentCenterTest_cpp::Shop shop;
  for (int i = 0; i < 2; ++i) {
    shop.sayDoneTooEarly();
    shop.mav->dispose();
  }
  for (int ipage : {1, 0}) {
    testing::browse(shop.browser.rgurl.at(ipage), "pay");
    shop.pass(21'000);
    shop.rest();
    EXPECT_EQ(shop.me()->gemBalance(), ipage ? 60 : 120);
    shop.expectBalancesAgree();
    shop.moveDate(-7'200'000);  // somebody sets the clock back
  }
}

TEST(PaymentCenter, bringsWhatIsPaidWhileAGiftsPageIsOpen) {
  mavPaymentCenterTest_cpp::Shop shop;
  for (const Ref<Player>& recipient : {shop.amelia(), Ref<Player>()}) {
    shop.sayDoneTooEarly(recipient);
    shop.mav->dispose();
    shop.rest();
  }
  testing::browse(shop.browser.rgurl.at(1), "pay");
  shop.pass(21'000);
  shop.rest();
  EXPECT_EQ(shop.me()->gemBalance(), 60);
  shop.expectBalancesAgree();
}

// The second payment comes before the question for the first, or while its answer is on the way.
TEST(PaymentCenter, bringsWhatIsPaidOnTwoPagesAtOnce) {
  for (bool fDuringAnswer : {false, true}) {
    mavPaymentCenterTest_cpp::Shop shop;
    for (int i = 0; i < 2; ++i) {
      shop.sayDoneTooEarly();
      shop.mav->dispose();
      shop.rest();
    }
    standin::Faults& faults = shop.servers.standin->faults;
    testing::browse(shop.browser.rgurl.at(0), "pay");
    if (fDuringAnswer) faults.add("LastPurchase 1 late:10");
    for (int i = 0; i < 250 && !faults.rgstUnused().empty(); ++i) shop.pass(100);
    testing::browse(shop.browser.rgurl.at(1), "pay");
    shop.pass(21'000);
    shop.rest();
    EXPECT_EQ(std::pair(shop.me()->gemBalance(), shop.me()->coinBalance()), std::pair(120, 100'000.));
    shop.expectBalancesAgree();
  }
}

// The payment is in the balance that is asked for after a lost answer.
TEST(PaymentCenter, countsOnceWhatArrivesWhileAnswersAreLost) {
  mavPaymentCenterTest_cpp::Shop shop;
  shop.sayDoneTooEarly();
  shop.mav->dispose();
  shop.rest();
  for (const char* stFault : {"CoinMachinePlay 1 skip", "MyDetails 1 skip"}) shop.servers.standin->faults.add(stFault);
  mavPaymentCenterTest_cpp::SreqLost().send();
  Pcache::refreshMe();
  testing::browse(shop.browser.rgurl.at(0), "pay");
  shop.rest();
  EXPECT_TRUE(shop.log.took("Tag mismatch"));
  shop.expectBalancesAgree();
  shop.pass(21'000);
  shop.rest();
  EXPECT_EQ(std::pair(shop.me()->gemBalance(), shop.me()->coinBalance()), std::pair(60, 50'000.));
  shop.expectBalancesAgree();
}

TEST(PaymentCenter, chargesNobodyAgainWhosePaymentHasArrivedMeanwhile) {
  mavPaymentCenterTest_cpp::Shop shop;
  shop.sayDoneTooEarly();
  testing::browse(shop.browser.rgurl.at(0), "pay");

  MavProduct* product = shop.mav->rgmavProductGems()->getAt(0);
  product->command_select();
  shop.pay(product->rgmavKpayid()->getAt(0), "123");
  EXPECT_EQ(shop.me()->gemBalance(), 60);
  EXPECT_EQ(standin::findOrder(shop.player(), 2), nullptr);
  shop.expectBalancesAgree();
}

}  // namespace payment_center
