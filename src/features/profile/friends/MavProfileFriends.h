/*
 * Models the friends page and its entries: the page holds the list and the sort options, and an
 * entry sends a click back through the page to open that friend's profile.
 */
#pragma once

#include "app/players/MavFriends.h"
#include "app/players/MavPlayer.h"
#include "features/profile/shared/MavOption.h"
#include "features/profile/shared/MavProfilePage.h"

namespace server {
class Player;
}

namespace profile {

using namespace app;

// The friends of the page's player.
class MavProfileFriends : public MavProfilePage {
 public:
  explicit MavProfileFriends(Autocleaner* owner);

  void initPage() override;

  PROPERTY(Ref<MavFriends>, mavFriends)
  // The orders in which friends can be sorted.
  const Options& rgmavKsort() const { return m_rgmavKsort; }

 private:
  void onReady();
  void onLoading();

  Options m_rgmavKsort;
};

class MavProfileFriend : public MavPlayer {
 public:
  MavProfileFriend(MavProfileFriends* page, Player* player) : MavPlayer(page, player), page(page) {}

  // A plain pointer to the page, which is also passed to the base as this entry's owner.
  MavProfileFriends* const page;
  COMMAND(command_gotoPlayer)
};

}  // namespace profile
