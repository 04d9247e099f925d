/*
 * Decides who is shown and which tabs he gets, and holds back a change of page until changed
 * clothes have been sent. A new player, whether fetched at the start, found by search or reached
 * by going back, passes through `setCurrentPlayer`, `onRelation`, `leavePage` and `showPlayer`,
 * which chooses the tabs. A change of friendship alone goes to `setKrelation`, which chooses them
 * again only if the profile becomes private or stops being so.
 */
#include "features/profile/dialog/MavProfile.h"

#include <algorithm>

#include "app/component_factory/Kcomponent.h"
#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "app/profile_communication/HistoryProfile.h"
#include "app/profile_communication/KtabProfile.h"
#include "app/shell_communication/Linkshell.h"
#include "avatar/views/Avatarmgr.h"
#include "core/debugging/Output.h"
#include "server/server_objects/friend_interface/SreqFriends.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/photo_album/Album.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/readChildren.h"

namespace profile {

using namespace avatar;

namespace mavProfile_cpp {

// The rows stand in the order of the tabs. `chooseTabs` walks them by index together with
// `m_rgmavTabAll`, which the constructor fills in the same order, and falls back on the first row.
constexpr struct {
  const KtabProfile* ktab;
  const Kcomponent* kcomponent;
  bool fShownToOthers;
} kTabs[] = {
    {&KtabProfile::About, &Kcomponent::ProfileAbout, true},
    {&KtabProfile::Friends, &Kcomponent::ProfileFriends, true},
    {&KtabProfile::Album, &Kcomponent::ProfileAlbum, true},
    {&KtabProfile::Achievements, &Kcomponent::ProfileAchievements, false},
    {&KtabProfile::Inbox, &Kcomponent::ProfileInbox, false},
    {&KtabProfile::Inventory, &Kcomponent::ProfileInventory, true},
    {&KtabProfile::Looks, &Kcomponent::ProfileLooks, false},
};

// How long to wait for new pictures. If the avatar's clothes never load, none are taken.
constexpr int32_t kDtickPicturesMax = 15'000;

}  // namespace mavProfile_cpp

MavComponentTabProfile::MavComponentTabProfile(Autocleaner* owner, MavProfile* mavProfile, const Kcomponent* kcomponent,
                                               const KtabProfile* ktab, Kviewkeep kviewkeep)
    : MavComponentTab(owner, mavProfile, kcomponent, ktab->name(), ktab->txname, kviewkeep),
      ktab(ktab),
      m_mavProfile(mavProfile) {}

bool MavComponentTabProfile::fOwn() const {
  return m_mavProfile->player()->userid() == Pcache::useridMe();
}

void MavComponentTabProfile::initMavPage(Mav* mavPage) {
  // The cast holds only if every component in `kTabs` builds a `MavProfilePage`. `initBase` comes
  // before `initPage`, so that the page has its player and relation when it starts.
  auto* page = static_cast<MavProfilePage*>(mavPage);
  subscribeTrig(page, page->trig_retry, {this, &MavComponentTab::rebuildMavPage});
  page->initBase(m_mavProfile->player(), m_mavProfile->krelation(), {m_mavProfile, &MavProfile::setCurrentPlayer},
                 {m_mavProfile, &MavProfile::setKrelation});
  page->initPage();
}

MavProfile::MavProfile(Autocleaner* owner, Player* player, const KtabProfile* ktabDefault)
    : MavComponentTabContainer(owner), m_ktabDefault(ktabDefault) {
  Assert::check(ktabDefault, "Default profile tab cannot be null");
  for (const auto& row : mavProfile_cpp::kTabs) {
    m_rgmavTabAll.push_back(make<MavComponentTabProfile>(this, this, row.kcomponent, row.ktab, Kviewkeep::None));
  }
  subscribeServerpush<ServerpushRelationship>({this, &MavProfile::onNewFriend});
  auto onDropped = [](MavProfile* mav, const ServerpushDropFriend& serverpush) {
    if (mav->player() && serverpush.userid == mav->player()->userid()) mav->setKrelation(Krelation::None);
  };
  subscribeServerpush<ServerpushDropFriend>({this, onDropped});
  MavProfilePage::fetchPlayer(this, player->userid(), {this, &MavProfile::setCurrentPlayer});
}

// Null while no tab is selected, and also while the selected tab's component is loading.
MavProfilePage* MavProfile::page() const {
  return mavTabSelected() ? static_cast<MavProfilePage*>(mavTabSelected()->mavPage().get()) : nullptr;
}

// Who is shown

void MavProfile::setCurrentPlayer(PlayerFull* playerNew) {
  // A fetch still running is dropped, so that a late answer can't replace this player.
  cancelAndClear(m_fetchPlayer);
  if (!playerNew) {
    // `Back` has already removed the present player from the history, so he is added again.
    if (player()) HistoryProfile::instance()->add(player()->userid());
    return stError_(LS("qy.profile.error.no_player"));
  }
  // The relation is needed first, since it decides whether the profile is private and so which
  // tabs there are.
  CacheRelation::getRelation(this, Pcache::playerMe(), playerNew->userid(), {this, &MavProfile::onRelation, playerNew});
}

void MavProfile::onRelation(PlayerFull* playerNew, Krelation krelationNew) {
  HistoryProfile::instance()->add(playerNew->userid());
  if (playerNew == player()) return setKrelation(krelationNew);
  leavePage({this, &MavProfile::showPlayer, playerNew, krelationNew});
}

void MavProfile::showPlayer(PlayerFull* playerNew, Krelation krelationNew) {
  if (player()) unsubscribeBroadcast(player());
  subscribe(playerNew, playerNew->prop_fBlocked, {this, &MavProfile::command_refresh});

  // Holds back the announcements, so that listeners don't see the new player with the old relation
  // or tabs.
  pausePropertyDispatch();
  krelation_(krelationNew);
  player_(playerNew);
  fPrivate_(MavProfilePage::checkPrivateProfile(playerNew, krelationNew));
  chooseTabs();
  resumePropertyDispatch();
}

void MavProfile::setKrelation(Krelation krelationNew) {
  krelation_(krelationNew);
  if (fPrivate() == MavProfilePage::checkPrivateProfile(player(), krelationNew)) {
    // Without a page nothing is lost: `initMavPage` hands the relation to the next one.
    if (page()) page()->takeKrelation(krelationNew);
    return;
  }
  fPrivate_(!fPrivate());
  chooseTabs();
}

// A private profile opens when its player accepts the friendship. The record is loaded again, since the server has left
// out of it what strangers may not see.
void MavProfile::onNewFriend(const ServerpushRelationship& serverpush) {
  if (!player() || !std::ranges::count(serverpush.rguseridFriend, player()->userid())) return;
  if (!fPrivate()) return setKrelation(Krelation::Friend);
  if (!m_fetchPlayer)
    m_fetchPlayer = MavProfilePage::fetchPlayer(this, player()->userid(), {this, &MavProfile::setCurrentPlayer});
}

// For the signed-in player all seven tabs are listed. Another player's open profile gives four,
// About, Friends, Album and Inventory, and a private one only About. If the default tab isn't
// among them, About is selected.
void MavProfile::chooseTabs() {
  std::vector<Ref<MavComponentTab>> rgmavTab;
  MavComponentTab* mavTabFirst = m_rgmavTabAll.front();
  for (std::size_t itab = 0; MavComponentTabProfile * mavTab : m_rgmavTabAll) {
    bool fShownToOthers = mavProfile_cpp::kTabs[itab++].fShownToOthers && !fPrivate();
    if (!mavTab->fOwn() && !fShownToOthers && mavTab->ktab != KtabProfile::About) continue;
    rgmavTab.push_back(mavTab);
    if (mavTab->ktab == m_ktabDefault) mavTabFirst = mavTab;
  }
  // The tab asked for at the start counts only for the first choice; after that About is the
  // default.
  m_ktabDefault = KtabProfile::About;
  rgmavComponentTab()->replaceAll(rgmavTab, true);
  selectTab(mavTabFirst);
  // `selectTab` does nothing if the tab was selected already, but its page still belongs to the
  // player before, so it is built anew.
  command_refresh();
}

void MavProfile::command_refresh() {
  cancelAndClear(m_search);
  MavComponentTabContainer::command_refresh();
}

void MavProfile::command_playerSearch() {
  if (stPlayerSearch().empty()) return;
  // `m_search` holds the search and then the fetch of the player it found, so one cancel stops
  // either. A failed request ends in `onPlayerFound` with a null player, which sets the error.
  cancelAndClear(m_search);
  m_search = SreqFindFriend(stPlayerSearch())
                 .send(this, {this, &MavProfile::onFound}, {this, &MavProfile::onPlayerFound, Ref<PlayerFull>()});
}

void MavProfile::onFound(const SretvalFindFriend& sretval) {
  m_search = nullptr;
  if (sretval.userid) m_search = MavProfilePage::fetchPlayer(this, sretval.userid, {this, &MavProfile::onPlayerFound});
}

void MavProfile::onPlayerFound(PlayerFull* playerFound) {
  m_search = nullptr;
  setCurrentPlayer(playerFound);
  if (playerFound) stPlayerSearch("");
}

void MavProfile::command_setTestPlayerSearch() {
  stPlayerSearch("Amelia");
}

void MavProfile::command_goBack() {
  HistoryProfile* history = HistoryProfile::instance();
  if (!history->fCanGoBack()) return;
  cancelAndClear(m_fetchPlayer);
  m_fetchPlayer = MavProfilePage::fetchPlayer(this, history->popToNextPlayer(), {this, &MavProfile::setCurrentPlayer});
}

void MavProfile::command_blockPlayer() {
  Linkshell::instance().openBlockOrReportUser(player());
}

void MavProfile::command_unblockPlayer() {
  player()->unblock();
}

void MavProfile::command_clearError() {
  stError_({});
}

// Leaving a page

void MavProfile::requestTab(MavComponentTab* mavTab) {
  leavePage({this, &MavProfile::selectTab, mavTab});
}

// Leaves the page. The wardrobe's clothes are sent first: other pages dress their avatars as the server says, and would
// show the old clothes.
void MavProfile::leavePage(const Callback<void()>& functionLeft) {
  auto* mavTab = static_cast<MavComponentTabProfile*>(mavTabSelected().get());
  bool fWardrobe = mavTab && mavTab->ktab == KtabProfile::Inventory && mavTab->fOwn();
  // No new pictures are demanded here; they are taken only if the synchronisation has sent
  // changes.
  fWardrobe ? syncClothingAndImages(this, false, functionLeft) : functionLeft();
}

void MavProfile::checkLeaveCurrentTab(Autocleaner* owner, const MavProfilePage::Leave& functionCallback) {
  page() ? void(page()->checkLeaveTab(owner, functionCallback)) : functionCallback(true, false);
}

void MavProfile::syncClothingAndImages(Autocleaner* owner, bool fNeedToUpdateServerImages,
                                       const Callback<void()>& functionComplete) {
  // If several callers wait for one synchronisation, only the last one's callback is called.
  if (m_synced) m_synced->cancel();
  m_synced = make<CancellableCallback<>>(owner, functionComplete);
  // The synchronisation that is running will call the new callback when it ends.
  if (fClothingAndImageSyncInProgress()) return;
  if (!fNeedToUpdateServerImages && !CacheClothing::instance()->fNeedToSyncWithServer()) return endSync();
  fClothingAndImageSyncInProgress_(true);
  CacheInventory::syncItemstatus(this, true, {this, &MavProfile::onStatusesSynced, fNeedToUpdateServerImages});
}

void MavProfile::onStatusesSynced(bool fNeedToUpdateServerImages, bool fChangesSent) {
  // Clothes that still need sending after the synchronisation have been refused by the server.
  bool fRefused = CacheClothing::instance()->fNeedToSyncWithServer();
  if (fRefused) stError_(LS("qy.profile.error.outfit"));
  if (fNeedToUpdateServerImages) {
    // The parts of a new face are new items.
    CacheInventory::getInventory(nullptr, false, nullptr, true);
    CacheClothing::instance()->getItemsWorn(nullptr, Pcache::playerMe(), true, nullptr);
  }
  Avatarmgr* avatarmgr = page() ? page()->getAvatarmgr() : nullptr;
  // Pictures are skipped if the page has no avatar to take them of, if the clothes were refused,
  // or if nothing has changed.
  if (!avatarmgr || fRefused || !(fChangesSent || fNeedToUpdateServerImages)) return endSync();
  // The timer starts first, so that it is there to be triggered even if the pictures are ready at
  // once. Running out and being triggered both lead to `endSync`.
  m_timerPictures.start(mavProfile_cpp::kDtickPicturesMax, {this, &MavProfile::endSync});
  avatarmgr->updateServerImages(this, {this, [](MavProfile* mav) { mav->m_timerPictures.trigger(); }});
}

void MavProfile::endSync() {
  fClothingAndImageSyncInProgress_(false);
  // `m_synced` is emptied and the flag cleared before the call, because the callback may start
  // another synchronisation, whose own callback must not be lost.
  std::exchange(m_synced, nullptr)->doCallback();
}

}  // namespace profile
