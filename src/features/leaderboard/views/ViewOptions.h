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

// The item of the bar whose tray is open. The third board has one tray for both games and time spans.
enum class KoptionsBarItem { None, Game, Timespan, Filter, GameAndTimespan };

// The bar that shows the present choice, and opens the trays.
class ViewOptionsBar : public ViewSliding {
 public:
  static constexpr double kHeight = 155;

  // With `functionShowRankings` the bar is that of the third board: games and time spans share a tray, and the filter
  // is chosen on the bar itself, which then calls the function.
  ViewOptionsBar(Autocleaner* owner, MavLeaderboard* mav, double width,
                 const Callback<void()>& functionShowRankings = nullptr);

  // Which tray is open.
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

// A tray with choices. It slides in when it is made. It calls back on Done, or if it offers only one choice, when that
// is made.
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
