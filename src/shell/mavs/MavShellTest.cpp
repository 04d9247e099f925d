/*
 * Runs the shell's model without a view in a signed-in test session, and checks which dialogs,
 * pop-ups and places follow from links, commands and server messages. A stub takes the place of
 * each dialog and records what it was opened with, so that a test can compare what is open with a
 * string such as "GamesMenu:slots". Dialogs load and rooms change over time, so the helpers let
 * the session settle before they look. The later tests use the same session for level-ups and
 * photo uploads, while the last one parses news without a shell.
 */
#include <gtest/gtest.h>

#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/profile_communication/HistoryProfile.h"
#include "app/profile_communication/KtabProfile.h"
#include "app/room_interface/ComponentPlace.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperEnterFrame.h"
#include "rooms/snapshots/Snapimage.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "shell/ground/MavPartyList.h"
#include "shell/level_up/mavs/MavLevelUp.h"
#include "shell/mavs/MavRoommgr.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/menus/mavs/ShellMenus.h"
#include "shell/whats_new/server/WreqWhatsNew.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace shell {
namespace mavShellTest_cpp {

using K = Kcomponent;

// Stands in for the Mav of any dialog, and remembers the value that it was opened with.
struct MavOpened : Mav {
  MavOpened(Autocleaner* owner, std::string stWith = "") : Mav(owner), stWith(std::move(stWith)) {}
  const std::string stWith;
};

// Implements several building contracts at once, because one class is registered for all
// components and the shell asks each for the contract that it needs. What a builder passes on
// starts with a colon, so that `takeOpen` can append it to the component's name: a payment center
// opened for gems reads "PaymentCenter:gems".
struct CaskAny : ComponentMav,
                 ComponentMavWithPlayer,
                 ComponentMavProfile,
                 ComponentMavPaymentCenter,
                 ComponentMavGamesMenu {
  Ref<Mav> buildMav(Autocleaner* owner) override { return make<MavOpened>(owner); }
  Ref<Mav> buildMavWithPlayer(Autocleaner* owner, Player*) override { return make<MavOpened>(owner); }
  Ref<Mav> buildMavProfile(Autocleaner* owner, Player*, const KtabProfile* ktab) override {
    return make<MavOpened>(owner, ":" + ktab->name().toString());
  }
  Ref<Mav> buildMavPaymentCenter(Autocleaner* owner, Player*, bool fGems) override {
    return make<MavOpened>(owner, fGems ? ":gems" : ":membership");
  }
  Ref<Mav> buildMavGamesMenu(Autocleaner* owner, const Gamecat* gamecat, const DefGame* defGame) override {
    return make<MavOpened>(owner, text(":", gamecat->nameSortKey, defGame ? text(":", defGame->url) : ""));
  }
};

struct ViewAnyPlace : ViewRoom {
  ViewAnyPlace(Autocleaner* owner, MavRoom*) : ViewRoom(owner) {}
};

// The shell's model without a view, at a start that isn't the first one of the day.
struct Shell {
  // The stubs must be registered before `start`, since the shell opens dialogs while it is
  // constructed. Places come after the general loop, which would otherwise overwrite their entry
  // class with the dialog stub.
  explicit Shell(const std::vector<std::string>& rgfault = {}) : in(rgfault, {"guest=off"}) {
    HelperEnterFrame::init();
    for (const K& kcomponent : K::rows()) kcomponent.setEntryClass<CaskAny>();
    for (const DefPlace& defPlace : DefPlace::rows())
      defPlace.kcomponent->setEntryClass<CaskPlaceFor<MavRoom, ViewAnyPlace>>();
    start();
  }
  // The component rows are shared by the whole process, so a stub left in them would reach the
  // tests that follow.
  ~Shell() {
    for (const K& kcomponent : K::rows()) kcomponent.setFactory(nullptr);
  }

  // May be called again to get a second shell in the same session. The new one is fully
  // constructed before `mav` lets go of the former.
  void start() {
    mav = make<MavShellZV>(in.owner);
    in.settle();
  }

  // Returns the names of the open dialogs, and closes them.
  std::string takeOpen() {
    // A dialog that is still loading has no Mav yet and would be missed without this. The names
    // come in the order of the shell's holders, not in the order of opening.
    in.settle();
    std::string st;
    for (MavComponentMav* holder : mav->rgmavComponent()) {
      if (holder->kcomponent == &K::IncentiveBanners) continue;  // banners are open from the start
      if (auto* opened = dynamic_cast<MavOpened*>(holder->mav().get()))
        st += text(st.empty() ? "" : " ", holder->kcomponent->name(), opened->stWith);
      // Goes to the holder itself and not through the shell's `close`, which may open a map when
      // another one closes.
      holder->command_cancelOrDispose();
    }
    return st;
  }

  void go(const DefPlace* defPlace, int32_t useridOwner = 0) {
    PlaceController::switchPlace(defPlace, nullptr, nullptr, useridOwner);
    place();
  }
  // The room manager can lag behind the place controller, and while a room connects its name has
  // an ending, as in "Poolside - Connecting". So the name is read only after settling.
  std::string place() {
    in.settle();
    in.settle();
    return mav->mavRoommgr()->stRoom().toString();
  }

  // Must stay before `mav`: members are destroyed in reverse order, so the shell's reference goes
  // before the session whose owner it was made with.
  testing::SignedIn in;
  Ref<MavShellZV> mav;
};

TEST(Shell, opensTheNewsOnceADay) {
  Shell shell;
  EXPECT_EQ(shell.takeOpen(), "WhatsNew");
  shell.in.restart();
  shell.start();
  // The second shell has holders of its own, so a null Mav means that it didn't open the news, not
  // that `takeOpen` closed them.
  EXPECT_FALSE(shell.mav->getMavComponent(K::WhatsNew)->mav());
}

TEST(Shell, followsDeepLinks) {
  Shell shell;
  shell.takeOpen();
  const DefGame* slot = KgamecatCorvella::Slots.rgdefGame().front();
  const std::pair<std::string, std::string> rgdialog[] = {
      {"menu/casino?submenu=cat,3", "GamesMenu:slots"},
      {"menu/casino?submenu=cat,14", "GamesMenu:sports"},
      {text("menu/casino?submenu=game,slotmachine_gpu/", slot->url), text("GamesMenu:slots:", slot->url)},
      {"menu/casino?submenu=roulette&x", text("GamesMenu:more:", DefGame::fromDefPlace(KplaceCorvella::Roulette)->url)},
      {"menu/shop", "OutfitStore"},
      {"payment/upgrade", "PaymentCenter:membership"},
      {"profile/friends", "ProfileShell:Friends"},
  };
  for (const auto& [deeplink, stOpen] : rgdialog) {
    shell.mav->gotoDeeplink(deeplink);
    EXPECT_EQ(shell.takeOpen(), stOpen) << deeplink;
  }
  // Refused links are logged, open nothing and leave the player where he is. Joining both results
  // checks the last two at once, since an open dialog would put its name before "Lobby". Matching
  // is strict: capitals, a closing slash, a leading zero as in "03" and a missing number are all
  // refused.
  for (const char* deeplink :
       {"", "menu/events/", "MENU/HELP", "menu/casino?submenu=cat,03", "menu/casino?submenu=cat,", "place/nowhere",
        "menu/casino?submenu=game,slotmachine_gpu/", "place/condos/condo1", "place/videopoker_gpu"}) {
    shell.mav->gotoDeeplink(deeplink);
    EXPECT_TRUE(shell.in.log.took("HelperDeeplink")) << deeplink;
    EXPECT_EQ(shell.takeOpen() + shell.place(), "Lobby") << deeplink;
  }
  shell.mav->gotoDeeplink("place/poolside");
  EXPECT_EQ(shell.place(), "Poolside");
  shell.mav->gotoDeeplink("condo");
  EXPECT_EQ(shell.place(), "Suite");
  EXPECT_EQ(shell.mav->mavRoommgr()->roomCurrent()->useridOwner, 1001);
}

TEST(Shell, keepsAMapOpenInTheLobbyAndNowhereElse) {
  Shell shell;
  shell.takeOpen();
  for (auto [defPlace, stMap] :
       {std::pair{&KplaceCorvella::Casino, "WorldmapGames "}, {&KplaceCorvella::Clubs::Poolside, ""}}) {
    shell.go(defPlace);
    shell.mav->command_openWorldmapSocial();
    shell.mav->command_openFantasySuites();
    shell.in.settle();
    // Closing the suites also closes WorldmapSocial. In the lobby that opens WorldmapGames in
    // turn, hence "WorldmapGames Help"; at the poolside no map follows, and only "Help" remains.
    shell.mav->close(K::FantasySuites);
    shell.mav->command_openHelp();
    EXPECT_EQ(shell.takeOpen(), text(stMap, "Help"));
    shell.mav->command_openWorldmapGames();
    shell.mav->command_openGamesMenuPoker();
    // Lets the poker menu finish loading, so that the bingo menu has to replace an open one. The
    // map stays only in the lobby, where `closePopupWorldmaps` returns early.
    shell.in.settle();
    shell.mav->command_openGamesMenuBingo();
    EXPECT_EQ(shell.takeOpen(), text(stMap, "GamesMenu:bingo"));
  }
}

TEST(Shell, showsOneNoticeWhoseCommandsCloseIt) {
  Shell shell;
  shell.takeOpen();
  shell.mav->showNoticeCoins(FS("Too dear"));
  Ref<MavNotice> first = shell.mav->mavNotice();
  // The title that was passed is kept, while the message that was left out gets its default.
  EXPECT_EQ(first->stTitle.toString() + first->stMessage.toString(),
            "Too dearSorry but you do not have enough Coins for this.");
  shell.mav->showNoticeGems();
  // The shell already holds the gems notice here, so a late command of the replaced one mustn't
  // close its successor.
  first->command_close();
  Ref<MavNoticeGems> second = dynamic_cast<MavNoticeGems*>(shell.mav->mavNotice().get());
  ASSERT_TRUE(second && first->fDisposed());
  second->command_buyGems();
  EXPECT_FALSE(shell.mav->mavNotice());
  EXPECT_EQ(shell.takeOpen(), "PaymentCenter:gems");
}

TEST(Shell, letsNothingCoverWhatANoticeLeadsTo) {
  Shell shell;
  shell.takeOpen();
  // The coin sale opens beside the profile, so only the wishlist has to go. The charm store
  // belongs to the shell and would be hidden by a fullscreen dialog, so there the profile closes
  // too and nothing is left to list.
  const std::pair<void (MavNoticeCoins::*)(), const char*> rgcase[] = {
      {&MavNoticeCoins::command_buyCoinBox, "ProfileShell:Profile CoinSale"}, {&MavNoticeCoins::command_buyCharms, ""}};
  for (auto [command, stOpen] : rgcase) {
    shell.mav->command_openProfile();
    shell.in.settle();
    shell.mav->command_openWishlistForMe();
    shell.mav->showNoticeCoins();
    (dynamic_cast<MavNoticeCoins&>(*shell.mav->mavNotice()).*command)();
    EXPECT_FALSE(shell.mav->mavWishlist());
    EXPECT_EQ(shell.takeOpen(), stOpen);
  }
  // The charm manager is a pop-up and not a component, so `takeOpen` can't name it.
  EXPECT_TRUE(shell.mav->mavCharmManager());
}

TEST(Shell, letsIntoAPartyWhoCanPayExactly) {
  Shell shell;
  Party* party = shell.mav->mavPartyList()->rgparty()->getAt(0);
  // Leaves the player one gem short: with a fee of 50 and a balance of 200 the change is -151,
  // which gives 49. `gotoParty` also counts the gems of party passes, so the refusal relies on
  // there being none, and on the first party being a charm party.
  shell.in.me()->adjustGemBalance(party->gemEntranceFeeTotal() - 1 - shell.in.me()->gemBalance());
  EXPECT_FALSE(shell.mav->gotoParty(party));
  EXPECT_TRUE(shell.mav->mavNotice());
  shell.in.me()->adjustGemBalance(1);
  EXPECT_TRUE(shell.mav->gotoParty(party));
  EXPECT_EQ(shell.place(), KplaceCorvella::fromPlaceid(party->placeid)->stName);
}

TEST(Shell, remembersProfilesOnlyWhileOneIsOpen) {
  Shell shell;
  Ref<Player> other;
  testing::Calls got([&](Player* player) { other = player; });
  Pcache::getPlayer(shell.in.owner, 101, got);
  shell.mav->command_openLeaderboard();
  shell.mav->command_closeWhatsNew();
  shell.mav->command_openProfile();
  // Also brings the answer to `getPlayer`, without which `other` would still be null below.
  shell.in.settle();
  shell.mav->openProfileTab(other, KtabProfile::Album);
  EXPECT_TRUE(HistoryProfile::instance()->fCanGoBack());
  // The leaderboard opened earlier must be gone by now, as only the profile is named. This call
  // also closes the profile, so the next opening has to start with an empty history.
  EXPECT_EQ(shell.takeOpen(), "ProfileShell:Album");
  shell.mav->command_openProfile();
  EXPECT_FALSE(HistoryProfile::instance()->fCanGoBack());
}

TEST(Roommgr, leavesARoomInWhichThePlayerIsNotWanted) {
  Shell shell;
  // The player is 1001 and the suite belongs to 101. He leaves only if the flag is against him and
  // accepted, and either comes from the owner or is marked to act now. The first three rows each
  // miss one of these conditions; the last two meet them in either way.
  const struct {
    int32_t useridFlagged, useridFlagging;
    bool fAccepted, fNow;
    const char* stPlace;
  } rgcase[] = {
      {1001, 101, false, true, "Suite"}, {102, 101, true, true, "Suite"},  {1001, 102, true, false, "Suite"},
      {1001, 101, true, false, "Lobby"}, {1001, 102, true, true, "Lobby"},
  };
  for (const auto& each : rgcase) {
    // Enters the suite anew for each row, since the row before may have sent him to the lobby.
    shell.go(KplaceCorvella::Condo, 101);
    Message msg = Message::makeMessage(MsgTag::kTagMessageBootFlag);
    msg.addBoolean(Tag::kTagStatus, each.fAccepted);
    msg.addInteger(Tag::kTagUser, each.useridFlagged);
    msg.addInteger(Tag::kTagFromPlayer, each.useridFlagging);
    msg.addBoolean(Tag::kTagAction, each.fNow);
    shell.in.player().push(msg);
    EXPECT_EQ(shell.place(), each.stPlace) << &each - rgcase;
  }

  // A block that concerns the suite's owner has the same effect, without any flag.
  shell.go(KplaceCorvella::Condo, 101);
  Message blocked = Message::makeMessage(MsgTag::kTagMessageBlocked);
  blocked.addInteger(Tag::kTagUser, 101);
  blocked.addBoolean(Tag::kTagStatus, true);
  shell.in.player().push(blocked);
  EXPECT_EQ(shell.place(), "Lobby");
}

TEST(Roommgr, givesUpOnARoomOnlyWhenNothingIsOnItsWay) {
  Shell shell({"Position 2 late:15000"});
  MavRoommgr* roommgr = shell.mav->mavRoommgr();
  // There is no view in this test, so the test itself has to report that the room's view exists.
  roommgr->notifyViewCreated();
  PlaceController::switchPlace(KplaceCorvella::Clubs::Poolside);
  // Runs single frames until the fault has been used, so that the time below counts from the
  // delayed answer and not from the switch. The comma expression advances a frame first and then
  // yields the condition.
  ASSERT_TRUE(testing::waitUntil(
      [&] { return shell.in.frames.next(1), shell.in.servers.standin->faults.rgstUnused().empty(); }));
  // Stops 1000 short of the delay of 15000: the answer is still on its way, so however long it
  // takes, this isn't a timeout yet.
  shell.in.pass(14000);
  EXPECT_EQ(roommgr->stRoom().toString(), "Poolside - Connecting");
  EXPECT_FALSE(roommgr->fLoadingTimeout());
  // The room connects, but its view never comes.
  EXPECT_TRUE(testing::waitUntil([&] { return shell.in.frames.next(200), roommgr->fLoadingTimeout(); }));
  EXPECT_EQ(roommgr->stRoom().toString(), "Poolside");
  // A view that comes late still ends the timeout.
  roommgr->notifyViewCreated();
  EXPECT_FALSE(roommgr->fLoadingTimeout());
}

TEST(LevelUp, creditsItsCoinsAlsoAfterTheDialogHasClosed) {
  Shell shell;
  shell.takeOpen();
  shell.in.servers.world.set("say=/level");
  shell.in.settle();
  shell.mav->mavMenuMain()->command_showMenu();
  EXPECT_EQ(shell.takeOpen(), "LevelUp");

  double coinBefore = shell.in.me()->coinBalance();
  // The dialog that the shell opened is only a stub, so the real Mav is made by hand. It is
  // disposed before the server's answer is awaited, and the reference keeps it readable for the
  // checks.
  auto mav = make<MavLevelUp>(shell.in.owner);
  mav->command_LevelUp();
  mav->dispose();
  shell.in.settle();
  EXPECT_EQ(shell.in.me()->level(), mav->levelReached());
  EXPECT_EQ(shell.in.me()->dlevelEarned(), 0);
  EXPECT_GT(shell.in.me()->coinBalance(), coinBefore);
  shell.in.expectBalancesAgree();
}

// Two levels wait, and the third is nearly earned.
TEST(LevelUp, levelsThatWaitShareWhatTheBetsBring) {
  Shell shell;
  shell.in.servers.world.set("level=20");
  for (int i = 0; i < 2; ++i) shell.in.servers.world.set("say=/level");
  for (int i = 0; i < 120; ++i) ASSERT_TRUE(shell.in.player().bet(1, 6250));
  shell.in.settle();
  for (int i = 0; i < 3; ++i) {
    // The third level is added only after the first two were taken, yet must bring the same 1000
    // as those that waited together.
    if (i == 2) shell.in.servers.world.set("say=/level");
    auto mav = make<MavLevelUp>(shell.in.owner);
    mav->command_LevelUp();
    shell.in.settle();
    EXPECT_EQ(mav->coinAward(), 1000);
  }
}

TEST(Snapimage, leavesTheListAndTheBadgeOnlyOnceItIsSaved) {
  Shell shell;
  shell.in.settle();
  // With no unread mail, the badge counts the photos alone: 2 after both are pushed.
  UnreadMail::instance()->cboxmsgUnread(0);
  auto good = make<Snapimage>(platform::Picture(Snapimage::kWidth, Snapimage::kHeight, 0xFF336699), 170);
  auto bad = make<Snapimage>(platform::Picture(), 170);
  Snapimage::rgsnapimage()->push(good);
  Snapimage::rgsnapimage()->push(bad);
  std::string told;
  testing::Calls done([&](bool fSuccess, FString stError) { told += fSuccess ? "saved" : stError.toString(); });
  bad->upload(shell.in.owner, done);
  shell.in.settle();
  EXPECT_EQ(shell.mav->mavMenuProfile()->countNotification(), 2);
  // Cancelling drops the callback but not the saving: `told` holds only the other photo's error,
  // and yet this one leaves the list and frees its bitmap.
  good->upload(shell.in.owner, done)->cancel();
  shell.in.settle();
  EXPECT_EQ(told, "This photo couldn't be read.");
  EXPECT_EQ(shell.mav->mavMenuProfile()->countNotification(), 1);
  EXPECT_TRUE(good->bitmapdata().fEmpty());

  told.clear();
  shell.in.servers.standin->faults.add("SavePhotos 1 silent");
  bad->upload(shell.in.owner, done);
  // Without an answer the upload is still pending after 29 seconds and has failed by 31. The photo
  // stays in the list, so it can be uploaded again.
  shell.in.pass(29'000);
  EXPECT_EQ(told, "");
  shell.in.pass(2000);
  EXPECT_NE(told, "");
  EXPECT_EQ(shell.mav->mavMenuProfile()->countNotification(), 1);
}

TEST(WhatsNew, readsWhatAreItemsAndPutsTheNewestFirst) {
  testing::Log log;
  // Items may come in an array or an object. Entries that aren't objects or have no title are
  // skipped, and one without a start date goes last. An empty list is a success with nothing to
  // show, while "null" and HTML are failures.
  const std::pair<const char*, const char*> rgcase[] = {
      {R"([{"title":"old","start":"2020-01-01T00:00Z"}, 5, {"text":"x"}, {"title":"ever"},
           {"title":"new","start":"2021-01-01T00:00Z"}, {"title":"bad","end":"soon"}])",
       "new old ever "},
      {R"({"a":{"title":"over","end":"2022-01-01T00:00Z"}, "b":{"title":"due","start":"2099-01-01T00:00Z"}})", ""},
      {"[]", ""},
      {"null", "failed"},
      {"<html>", "failed"},
  };
  for (auto [stAnswer, stShown] : rgcase) {
    WretvalWhatsNew wretval(nullptr, stAnswer);
    std::string st = wretval.fSuccess() ? "" : "failed";
    for (const DataWhatsNewItem& item : wretval.rgDataWhatsNewItem) {
      // Read as milliseconds since 1970, this fixed time lies after the end of "over" in 2022 and
      // before the start of "due" in 2099, so neither shows, whenever the test is run.
      if (item.shouldShow(Date{1.7e12})) st += item.stTitle + " ";
    }
    EXPECT_EQ(st, stShown) << stAnswer;
  }
}

}  // namespace mavShellTest_cpp
}  // namespace shell
