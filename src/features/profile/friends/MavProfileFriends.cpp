/*
 * Loads a player's friends in two steps: MavFriends first reports that it is ready, then onReady
 * asks for the whole list. The page counts as initialized once all friends are loaded, or earlier
 * if some are known when the list is ready.
 */
#include "features/profile/friends/MavProfileFriends.h"

#include "server/server_objects/player_interface/KsortPlayer.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

MavProfileFriends::MavProfileFriends(Autocleaner* owner) : MavProfilePage(owner) {
  using K = KsortPlayer;
  auto sortBy = [](MavProfileFriends* mav, const K* ksort) { mav->mavFriends()->ksort(ksort); };
  for (const K* ksort : {&K::OnlineDate, &K::LevelLowToHigh, &K::LevelHighToLow, &K::Alphabetical}) {
    m_rgmavKsort.push_back(
        make<MavOption>(this, ksort->nameUI(), ksort == K::OnlineDate, Callback<void()>{this, sortBy, ksort}));
  }
}

void MavProfileFriends::initPage() {
  // For a blocked player no list is made, and mavFriends stays unset.
  if (player()->fBlocked()) return;
  // Makes each entry a MavProfileFriend, which the cards in ViewProfileFriends rely on when they
  // cast.
  auto mkFriend = [](MavProfileFriends* page, Player* player) -> Ref<MavPlayer> {
    return make<MavProfileFriend>(page, player);
  };
  mavFriends_(make<MavFriends>(this, player()->userid(), false, MavFriends::CreateMavPlayer{this, mkFriend}));
  MavFriends* mav = mavFriends();
  subscribe(mav, mav->prop_fReadyToLoadAllFriends, {this, &MavProfileFriends::onReady}, true);
  subscribe(mav, mav->prop_fLoadingAllFriendsInProcess, {this, &MavProfileFriends::onLoading});
  subscribe(mav, mav->prop_fAllFriendsLoaded, {this, &MavProfileFriends::setInitialized});
}

// The signed-in player's own page opens as soon as those who are online are known.
void MavProfileFriends::onReady() {
  if (!mavFriends()->fReadyToLoadAllFriends()) return;
  // With no friends known yet the page waits for fAllFriendsLoaded, so that it doesn't open on an
  // empty list too early.
  if (mavFriends()->rgmavPlayer()->length() > 0) setInitialized();
  mavFriends()->command_loadAllFriends();
}

void MavProfileFriends::onLoading() {
  // Loading that has stopped without all friends being loaded counts as a failure. The start of
  // loading also calls this, and passes.
  if (!mavFriends()->fLoadingAllFriendsInProcess() && !mavFriends()->fAllFriendsLoaded()) setLoadFailed();
}

void MavProfileFriend::command_gotoPlayer() {
  page->gotoUser(player()->userid());
}

}  // namespace profile
