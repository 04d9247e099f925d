#pragma once

#include "app/model_view/MavSelectable.h"
#include "app/place_navigation/model/Leaderboard.h"
#include "core/broadcasting/Mvector.h"
#include "display/layout/Layr.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "features/leaderboard/mavs/MavChoices.h"
#include "features/leaderboard/mavs/MavLeaderboard.h"
#include "features/leaderboard/views/ViewSliding.h"

namespace leaderboard {

// What the player has opened to choose from. The third board has one tray for games and time spans.
enum class KoptionsBarItem { None, Game, Timespan, Filter, GameAndTimespan };

// Shows the choice, and opens the trays.
class ViewOptionsBar : public ViewSliding {
 public:
  static constexpr double kHeight = 155;

  // With a function, there is one tray for the first two items and the filter is chosen on the bar itself, which then
  // calls it.
  ViewOptionsBar(Autocleaner* owner, MavLeaderboard* mav, double width,
                 const Callback<void()>& functionShowRankings = nullptr);

  // Whose tray is open.
  const Prop prop_koptionsBarItem = listeners().propNext();
  KoptionsBarItem koptionsBarItem() const { return m_koptionsBarItem; }
  void koptionsBarItem(KoptionsBarItem koptionsBarItem);

 private:
  void configureViews();
  void addItem(const MavTab* mav, double x, double widthItem, KoptionsBarItem koptionsBarItem);
  void onItem(KoptionsBarItem koptionsBarItemClicked);
  void onFilter();

  const Ref<MavLeaderboard> m_mav;
  const Callback<void()> m_functionShowRankings;
  Ref<SpriteRow> m_items;
  KoptionsBarItem m_koptionsBarItem = KoptionsBarItem::None;
};

// What there is to choose from. It slides in by itself; Done, or the one choice that it is for, calls back.
class ViewItemTray : public ViewSliding {
 public:
  ViewItemTray(Autocleaner* owner, MavLeaderboard* mav, KoptionsBarItem koptionsBarItem, double width, double height,
               const Callback<void()>& functionDone);

 private:
  template <class T>
  Rglayp mkTabs(MvectorOf_RO<T>* rgmav, double widthTab, double heightTab, bool fFinal);
  void done() { m_functionDone(); }
  void addGames(const Rect& rc);
  void showGames(const Rect& rc);
  void fillGame(SpriteRow* row, MavGame* mav, double widthTile, double heightTile);

  const Ref<MavLeaderboard> m_mav;
  const Callback<void()> m_functionDone;
  Ref<ListboxLazy> m_games;
};

}  // namespace leaderboard
