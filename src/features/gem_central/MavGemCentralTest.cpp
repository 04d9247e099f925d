/*
 * Tests the two walls offered on a social network, with a scripted page and a scripted network in
 * place of real ones. It checks which page functions are called, in what order, and what happens
 * when the network refuses an id.
 */
#include "features/gem_central/MavGemCentral.h"

#include <gtest/gtest.h>

#include "platform/social_network/SocialNetwork.h"
#include "platform/web_page/WebPage.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "testing/SignedIn.h"

namespace gem_central {

TEST(GemCentral, onASocialNetworkItsWallsAreOpenedByThePage) {
  testing::SignedIn in;
  Kruntime::initialize("browser");
  Kenv::init(Kenv::Facebook);
  in.log.took("Cannot set env twice");
  platform::ScriptedWebPage page;
  platform::ScriptedSocialNetwork network;
  page.results["isReady"] = true;
  HelperBrowser::delayUntilJSReady(nullptr);
  while (page.calls.empty()) in.pass(20);
  page.results["showFacebookTrialPay"] = page.results["showFacebookSuperSonic"] = platform::Json();
  auto mav = make<MavGemCentral>(in.owner);
  while (!mav->fLoaded()) in.settle(), in.pass(20);
  ASSERT_EQ(mav->rgmavGemProvider()->length(), 2);
  MavGemProvider* trialPay = mav->rgmavGemProvider()->getAt(0);
  page.calls.clear();

  trialPay->command_showOfferWall();
  // The first answer completes the initialisation; the second, after the pause, supplies the id
  // for the page script.
  network.succeed({});
  in.pass(300);
  network.succeed(platform::Json::object({{"third_party_id", "abc"}}));
  mav->rgmavGemProvider()->getAt(1)->command_showOfferWall();
  EXPECT_EQ(page.calls, (std::vector<std::string>{"showFacebookTrialPay(1001, abc)", "showFacebookSuperSonic(1001)"}));

  int ctold = 0;
  testing::Calls told([&] { ++ctold; });
  mav->triggers().add(mav->trig_unavailable, in.owner, told);
  // The network is already initialised now, so the one failure answers the request for the id.
  trialPay->command_showOfferWall();
  in.pass(300);
  network.fail(platform::Json::object({{"error", "signed out"}}));
  EXPECT_TRUE(in.log.took("signed out"));
  EXPECT_EQ(ctold, 1);
  // Each opened wall asks to leave fullscreen mode, and with no shell here that leaves messages to
  // take from the log.
  in.settle();
  while (in.log.took("No shell offers fFullscreenMode")) continue;
}

}  // namespace gem_central
