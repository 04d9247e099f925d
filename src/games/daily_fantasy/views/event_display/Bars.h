#pragma once

#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// The bar at the top: the logo, and a button for each sport.
class SpriteTopBar : public SpriteView {
 public:
  SpriteTopBar(ViewRoomDailyFantasy* room, double width);

 private:
  void sportsListRetrieved();
  void onSportChanged();

  ViewRoomDailyFantasy* const m_room;
  std::vector<std::pair<const KSport*, Ref<Button>>> m_rgsport;
};

// The bar at the bottom: help, the leaderboard, and the buttons for the player's line-ups and entries, with their
// badges.
class SpriteBottomBar : public SpriteView {
 public:
  SpriteBottomBar(ViewRoomDailyFantasy* room, double width);

 private:
  Ref<SpriteNotificationIcon> addBadge(const Button& button);
  void onCounts();
  void onUserDataPushed();

  ViewRoomDailyFantasy* const m_room;
  Ref<Button> m_buttonLineups, m_buttonEntries;
  Ref<SpriteNotificationIcon> m_badgeLineups, m_badgeEntries;
};

}  // namespace daily_fantasy
