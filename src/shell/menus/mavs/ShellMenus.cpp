/*
 * Builds the shell's menus as lists of entries that tie a label to a callback, mostly a command of
 * the shell. The constructors pick the entries from the platform, the player and the developer
 * flags, so a later change of these adds or removes nothing. What does change while a menu lives
 * is kept up to date by subscriptions: the text of a switch, the counts of the album and the
 * inbox, and the developers' menu, which is hidden along with the main one.
 */
#include "shell/menus/mavs/ShellMenus.h"

#include "app/model_view/debugger/HelperViewDebugger.h"
#include "app/model_view/debugger/Trackers.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/profile_communication/KtabProfile.h"
#include "core/debugging/Debugging.h"
#include "rooms/snapshots/Snapimage.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/Systeminfo.h"
#include "shell/ground/MavQuestsFinished.h"
#include "shell/mavs/MavShell.h"
#include "shell/social/mavs/MavSocial.h"

namespace shell {

namespace shellMenus_cpp {

// Gives the asset path of an icon: "parties" becomes "features/main_menu/icons/parties". The names
// are those of the assets, so they may contain spaces and aren't translated.
std::string icon(std::string_view name) {
  return text("features/main_menu/icons/", name);
}

// An entry that switches something on and off, and shows its state.
class MavMenuItemSwitch : public MavMenuItem {
 public:
  // The two functions are plain pointers, so a lambda given here can't capture anything. The state
  // itself lives behind them, and the entry keeps no copy of it.
  struct Switch {
    FString stOn, stOff;
    bool (*fOn)();
    void (*set)(bool fOn);
  };

  // The text starts empty, since it depends on the state. The switch is stored twice, once bound
  // to the callback that toggles and once in m_switch for the label.
  MavMenuItemSwitch(MavMenu* mavMenu, std::string txname, const Switch& theSwitch)
      : MavMenuItem(mavMenu, {}, std::move(txname), {mavMenu, &toggle, theSwitch},
                    {mavMenu, &MavMenu::command_hideMenuAndParentMenus}),
        m_switch(theSwitch) {
    // The label is worked out again whenever the menu is shown or hidden. A change made elsewhere
    // while the menu is open therefore isn't seen until the next time.
    subscribe(mavMenu, mavMenu->prop_fVisible, {this, &MavMenuItemSwitch::update});
  }

 private:
  // Asks for the present state at the moment of the press, so it still flips correctly if
  // something else has changed the setting since the label was made.
  static void toggle(MavMenu*, const Switch& theSwitch) { theSwitch.set(!theSwitch.fOn()); }
  void update() { st_(m_switch.fOn() ? m_switch.stOn : m_switch.stOff); }

  const Switch m_switch;
};

// The album's entry, with the number of snapshots that aren't uploaded yet.
class MavMenuItemAlbum : public MavMenuItem {
 public:
  MavMenuItemAlbum(MavMenu* mavMenu, const Callback<void()>& functionAct)
      : MavMenuItem(mavMenu, KtabProfile::Album.name(), std::string(KtabProfile::Album.txname), functionAct,
                    {mavMenu, &MavMenu::command_hideMenuAndParentMenus}) {
    // The badge shows the length of the whole list, so it follows each snapshot that is added or
    // removed.
    subscribeVector(Snapimage::rgsnapimage(), {this, &MavMenuItemAlbum::update}, true);
  }

 private:
  void update() { countNotification_(Snapimage::rgsnapimage()->length()); }
};

// The inbox's entry, with the number of unread messages.
class MavMenuItemInbox : public MavMenuItem {
 public:
  MavMenuItemInbox(MavMenu* mavMenu, const Callback<void()>& functionAct)
      : MavMenuItem(mavMenu, KtabProfile::Inbox.name(), std::string(KtabProfile::Inbox.txname), functionAct,
                    {mavMenu, &MavMenu::command_hideMenuAndParentMenus}) {
    UnreadMail* unread = UnreadMail::instance();
    // The count belongs to the shared UnreadMail object. Any refresh of that object reaches this
    // entry, including the one that MavMenuProfile::update() asks for.
    subscribe(unread, unread->prop_cboxmsgUnread, {this, &MavMenuItemInbox::update}, true);
  }

 private:
  void update() { countNotification_(UnreadMail::instance()->cboxmsgUnread()); }
};

// The tab is bound when the entry is made, but the player is looked up only when it is picked.
void openOwnProfile(MavShell* mavShell, const KtabProfile* const& ktab) {
  mavShell->openProfileTab(Pcache::playerMe(), ktab);
}

}  // namespace shellMenus_cpp

// The developers' menu is made in every case, even when no entry leads to it, so mavMenuDev() is
// never null and a view can subscribe to it without a check.
MavMenuMain::MavMenuMain(MavShell* mavShell)
    : MavMenu(mavShell), m_mavShell(mavShell), m_mavMenuDev(make<MavMenuDev>(this, mavShell)) {
  using namespace shellMenus_cpp;
  addMenuItem(LS("qy.shell.menu.games"), icon("casino games"), {mavShell, &Linkshell::command_openWorldmapGames});
  addMenuItem(LS("qy.shell.menu.parties"), icon("parties"), {mavShell, &Linkshell::command_openPartyMenu});
  addMenuItem(LS("qy.shell.menu.places"), icon("club scene"), {mavShell, &Linkshell::command_openWorldmapSocial});
  addMenuItem(LS("qy.shell.menu.whats_new"), icon("whats new"), {mavShell, &Linkshell::command_openWhatsNew});
  addMenuItem(LS("qy.shell.menu.shopping"), icon("shopping"), {mavShell, &Linkshell::command_openOutfitStore});
  addMenuItem(LS("qy.shell.menu.leaderboard"), icon("leaderboard"), {mavShell, &Linkshell::command_openLeaderboard});
  addMenuItem(LS("qy.shell.menu.settings"), icon("settings"), {mavShell, &Linkshell::command_openAccountCenter});
  // The setting says whether the sound is muted, while the switch says whether it is on, so both
  // functions negate. With fMuteSound true, fOn() gives false and the label is "sound_off"; a
  // press then calls set(true), which stores false.
  MavMenuItemSwitch::Switch sound{LS("qy.shell.menu.sound_on"), LS("qy.shell.menu.sound_off"),
                                  [] { return !Systeminfo::instance()->fMuteSound(); },
                                  [](bool fOn) { Systeminfo::instance()->fMuteSound(!fOn); }};
  addMenuItem(make<MavMenuItemSwitch>(this, icon("sound"), sound).get());
  addMenuItem(LS("qy.shell.menu.help"), icon("help"), {mavShell, &Linkshell::command_openHelp});
  // The way back is offered only if both hold: the player is on a desktop, and his own data allows
  // it.
  if (Plat::fDesktop() && Pcache::playerMe()->fOfferVellum9()) {
    addMenuItem(LS("qy.shell.menu.switch_back"), icon("comments"), {mavShell, &Linkshell::command_switchBackToVellum9});
  }
  if (Future::fEnabled()) {
    // This entry has no callback for hiding the menus, unlike the switches. The main menu has to
    // stay open, because onVisible() would close the developers' menu together with it.
    Callback<void()> functionToggle{m_mavMenuDev.get(), &MavMenu::command_toggleMenu};
    addMenuItem(make<MavMenuItem>(this, FS("Developer"), icon("developer"), functionToggle, nullptr).get());
  }
  // This item is made but not passed to addMenuItem, so it isn't in the list of entries and a view
  // has to place it separately. After a partner's login it stays null, which users of
  // mavMenuItemSignout() must check.
  if (!Kenv::current()->fPartnerLogin) {
    m_mavMenuItemSignout = make<MavMenuItem>(this, LS("qy.shell.menu.sign_out"), "",
                                             Callback<void()>{mavShell, &Linkshell::command_signout},
                                             Callback<void()>{this, &MavMenu::command_hideMenu});
  }
  subscribe(this, prop_fVisible, {this, &MavMenuMain::onVisible});
}

// Works in one direction only: hiding the main menu hides the developers' menu, but showing it
// again doesn't bring that one back.
void MavMenuMain::onVisible() {
  if (!fVisible()) m_mavMenuDev->command_hideMenu();
}

// A guest never gets the hint. For others it ends once the count of displays reaches the maximum,
// as the comparison is strict.
bool MavMenuMain::fNeedToShowProfileMenuPopup() const {
  return !Pcache::playerMe()->fGuest() &&
         m_mavShell->countProfileMenuDisplays() < MavShell::countProfileMenuDisplaysMax;
}

void MavMenuMain::command_openProfile() {
  m_mavShell->command_openProfile();
  command_hideMenu();
}

// The labels are fixed English texts made with FS, not looked up by a key as in the players'
// menus. Several entries use a lambda so that the tracker, player or component they need is
// fetched when the entry is picked, not when the menu is built.
MavMenuDev::MavMenuDev(MavMenu* mavMenuParent, MavShell* mavShell) : MavMenu(mavMenuParent, mavMenuParent) {
  using shellMenus_cpp::MavMenuItemSwitch;
  auto add = [this](std::string_view st, const Callback<void()>& functionAct) { addMenuItem(FS(st), "", functionAct); };
  add("View debugger", &HelperViewDebugger::showRoot);
  add("Load tracker", [] { HelperViewDebugger::showDebugmav(Qloader::qloadtrack()); });
  add("Request tracker", [] { HelperViewDebugger::showDebugmav(MavDebugRoundtripSreq::instance()); });
  add("Self-checks", {mavShell, &Linkshell::command_openTestRunner});
  add("Avatar test", {mavShell, [](MavShell* mavShell) { mavShell->openAvatarTest(Pcache::playerMe()); }});
  add("Test quest", {mavShell, [](MavShell* mavShell) { mavShell->mavQuestsFinished()->command_addTestQuest(); }});
  add("Test sidebar",
      {mavShell, [](MavShell* mavShell) { mavShell->mavSocial()->command_addTestSidebarGameplayers(); }});
  // The same name is given twice on purpose. It is overloaded, and the type of each field selects
  // the function: the one that returns a bool for fOn, the one that takes a bool for set.
  MavMenuItemSwitch::Switch blackjack2{FS("Blackjack 2: On"), FS("Blackjack 2: Off"),
                                       &KgameCorvella::Blackjack::fBlackjack2, &KgameCorvella::Blackjack::fBlackjack2};
  addMenuItem(make<MavMenuItemSwitch>(this, "", blackjack2).get());
  add("Leaderboard 1", {mavShell, &MavShell::open, &Kcomponent::Leaderboard});
  add("Leaderboard 2", {mavShell, &MavShell::open, &Kcomponent::Leaderboard2});
  add("Skeleton dialog", {mavShell, &MavShell::open, &Kcomponent::SkeletonDialog});
  add("Switch-back form", {mavShell, &Linkshell::command_switchBackToVellum9});
  add("Camera", {mavShell, &Linkshell::command_openCamera});
  add("Quick shop", {mavShell, [](MavShell* mavShell) {
                       mavShell->openQuickshop(mavShell, {.playerReceiving = Pcache::playerMe(),
                                                          .rgitemid = {26000, 26001, 26002, 26003, 26004, 26005}});
                     }});
  add("My wish list", {mavShell, &MavShell::command_openWishlistForMe});
}

MavMenuProfile::MavMenuProfile(MavShell* mavShell) : MavMenu(mavShell) {
  using namespace shellMenus_cpp;
  addMenuItem(LS("qy.shell.menu.my_suite"), icon("my suite"),
              {mavShell, [](MavShell* mavShell) { mavShell->gotoDeeplink("condo"); }});
  using K = KtabProfile;
  // The order of this list is the order in the menu. Tabs are compared by address, which works
  // because each is a single static object; the album and the inbox get their own classes for the
  // sake of their counts.
  for (const K* ktab : {&K::About, &K::Friends, &K::Album, &K::Achievements, &K::Inbox, &K::Inventory, &K::Looks}) {
    Callback<void()> functionOpen{mavShell, &openOwnProfile, ktab};
    if (ktab == K::Album) {
      addMenuItem(make<MavMenuItemAlbum>(this, functionOpen).get());
    } else if (ktab == K::Inbox) {
      addMenuItem(make<MavMenuItemInbox>(this, functionOpen).get());
    } else {
      addMenuItem(ktab->name(), std::string(ktab->txname), functionOpen);
    }
  }
  // The inbox entry exists by now and is subscribed, so an answer that arrives later still reaches
  // its badge.
  update();
}

void MavMenuProfile::update() {
  UnreadMail::instance()->update();
}

MavMenuCoins::MavMenuCoins(MavShell* mavShell) : MavMenu(mavShell) {
  addMenuItem(LS("qy.shell.menu.buy_charms"), "shared/icons/clover_large",
              {mavShell, &Linkshell::command_openCharmStore});
  addMenuItem(LS("qy.shell.menu.buy_coins"), "shared/icons/coin_large", {mavShell, &Linkshell::command_openCoinSale});
  // The cheats need both flags. The entry opens the same screen as the one in the gems menu.
  if (Future::fEnabled() && Chatman::fCheats) {
    addMenuItem(FS("Cheat Coins"), shellMenus_cpp::icon("developer"),
                {mavShell, &Linkshell::command_openCheatCoinsAndGems});
  }
}

MavMenuGems::MavMenuGems(MavShell* mavShell) : MavMenu(mavShell) {
  addMenuItem(LS("qy.shell.menu.buy_gems"), "shared/icons/gem_large",
              {mavShell, &Linkshell::command_openPaymentCenterForGems});
  addMenuItem(LS("qy.shell.menu.free_gems"), shellMenus_cpp::icon("free gems"),
              {mavShell, &Linkshell::command_openGemCentral});
  if (Future::fEnabled() && Chatman::fCheats) {
    addMenuItem(FS("Cheat Gems"), shellMenus_cpp::icon("developer"),
                {mavShell, &Linkshell::command_openCheatCoinsAndGems});
  }
}

}  // namespace shell
