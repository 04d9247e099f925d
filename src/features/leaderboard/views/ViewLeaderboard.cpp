/*
 * Lays out the two generations of the leaderboard and switches each between its rankings and a
 * tray of choices. The options bar announces a chosen item, the view answers by making a tray, and
 * the end of the tray's slide upwards brings new rankings and a request for the list that the
 * filters now describe. Rankings, trays and the second board's bar are made anew rather than
 * updated, so subscriptions to a tray or to that bar are renewed each time. Both constructors call
 * initialize on the model last, when the views that listen to it exist.
 */
#include "features/leaderboard/views/ViewLeaderboard.h"

#include <string>

#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/layout/Put.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/slicing_tiling/Slice.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Kleague.h"

namespace leaderboard {
namespace viewLeaderboard_cpp {

// The base view keeps only a pointer to one of these sets, so they must outlive the views, as
// constants at namespace scope do.
constexpr ViewPlayerRankings::Art kArt3{"features/leaderboard3/frames/player_panel",
                                        "features/leaderboard3/frames/player_panel_you",
                                        "features/leaderboard3/icons/rank_dot",
                                        "features/leaderboard3/particles/first_place",
                                        {"features/leaderboard3/frames/gold", "features/leaderboard3/frames/silver",
                                         "features/leaderboard3/frames/bronze"}},
    kArt2{"features/leaderboard_new/frames/coin_bg",
          "features/leaderboard_new/frames/glow_gold",
          "features/leaderboard_new/frames/rank_standard",
          "features/leaderboard_new/icons/sparkle_gold",
          {"features/leaderboard_new/frames/rank_gold", "features/leaderboard_new/frames/rank_silver",
           "features/leaderboard_new/frames/rank_bronze"}};

// The list extends to the frame on both sides, and over most of the lower margin.
Rect rcList(double width, double height, double yTop) {
  // For a width of 2000, a height of 1000 and yTop 155 this is {-80, 155, 2160, 935}. The bottom
  // is at 1090, which is 90 into the dialog's lower margin of 140.
  return {-80, yTop, width + 160, height - yTop + 90};
}

}  // namespace viewLeaderboard_cpp

ViewLeaderboard::ViewLeaderboard(Autocleaner* owner, MavLeaderboard* mav, const ViewPlayerRankings::Art* art,
                                 const Rect& rcList)
    : SpriteView(owner), m_mav(mav), m_art(art), m_rcList(rcList) {
  // The backdrop is added before the bar, the rankings and the trays, so that they lie over it.
  Put::at(this, mkQuad(rcList.width, rcList.height, 0, 0.3), {rcList.x, rcList.y});
  subscribe(mav, mav->prop_stError, {this, &ViewLeaderboard::onError});
}

void ViewLeaderboard::mkRankings() {
  takeAway(m_rankings);
  m_rankings = Put::at(this, make<ViewPlayerRankings>(this, m_mav, m_art, m_rcList.width, m_rcList.height),
                       {m_rcList.x, m_rcList.y});
}

void ViewLeaderboard::mkTray(KoptionsBarItem koptionsBarItem, const Callback<void()>& functionDone) {
  takeAway(m_tray);
  m_tray =
      Put::at(this, make<ViewItemTray>(this, m_mav, koptionsBarItem, m_rcList.width, m_rcList.height, functionDone),
              {m_rcList.x, m_rcList.y});
}

void ViewLeaderboard::onError() {
  // The property also changes when an error is cleared. The check runs again after each wait for
  // the stage, so an error that has gone by then opens no dialog.
  if (!m_mav->stError()) return;
  // The dialog isn't on the stage yet: a notice that opened before it would lie beneath it.
  if (!stage()) return after(this, 0, {this, &ViewLeaderboard::onError});
  Output::debug(this, m_mav->stError().toString());
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.leaderboard2.error_title"), m_mav->stError())
      ->showModal(Kmodal::Shell);
}

// The third generation

ViewLeaderboard3::ViewLeaderboard3(Autocleaner* owner, MavLeaderboard* mav, double width, double height)
    : ViewLeaderboard(owner, mav, &viewLeaderboard_cpp::kArt3, viewLeaderboard_cpp::rcList(width, height, 155)) {
  txman()->useAtlas("features/leaderboard3/leaderboard3");
  // Passing a function here is what gives this bar its filter tabs and a single tray for game and
  // timespan.
  m_bar =
      make<ViewOptionsBar>(this, mav, m_rcList.width, Callback<void()>{this, &ViewLeaderboard3::showNewPlayerRankings});
  Put::at(this, m_bar, {m_rcList.x, m_rcList.y - m_bar->height()});
  subscribe(m_bar, m_bar->prop_koptionsBarItem, {this, &ViewLeaderboard3::onOptions});
  mkRankings();
  if (Future::fEnabled()) subscribe(mav, mav->prop_kleagueCurrentNotification, {this, &ViewLeaderboard3::onLeague});
  mav->initialize();
}

// Reached from a filter tab while no tray is open, and from the end of a tray's slide upwards.
// Only in the second case is there a tray to take away.
void ViewLeaderboard3::showNewPlayerRankings() {
  takeAway(m_tray);
  mkRankings();
  m_mav->getLeaderboardFromFilters();
}

void ViewLeaderboard3::onOptions() {
  // Only starts the slide. The tray must stay until onTraySlide sees it finish, and the rankings
  // return there.
  if (m_bar->koptionsBarItem() == KoptionsBarItem::None) return m_tray->slideUp();
  takeAway(m_rankings);
  // The tray's end is reported to the bar, not handled here. A finished tray, a second click on
  // the bar item and a click on a filter thus all take the same way through onOptions.
  mkTray(m_bar->koptionsBarItem(),
         {m_bar.get(), [](ViewOptionsBar* bar) { bar->koptionsBarItem(KoptionsBarItem::None); }});
  subscribeDetailed(m_tray, m_tray->prop_kslide, {this, &ViewLeaderboard3::onTraySlide});
}

void ViewLeaderboard3::onTraySlide(Broadcast*, Kslide kslideBefore, Kslide kslide) {
  // Up to None means that the closing slide has ended. The end of the opening slide comes from
  // Down and must not remove the tray.
  if (kslideBefore == Kslide::Up && kslide == Kslide::None) showNewPlayerRankings();
}

void ViewLeaderboard3::onLeague() {
  // The old icon goes first, so that no league, or an unknown one, leaves none on display.
  takeAway(m_iconLeague);
  const Kleague* kleague = m_mav->kleagueCurrentNotification();
  if (!kleague) return;
  if (kleague == Kleague::Unknown) return Assert::check(false, "Unsupported Kleague : Unknown");
  // The negative y puts the icon above the content, within the dialog's top margin of 300.
  m_iconLeague = Put::at(this, mkImage(std::string(kleague->txnameIcon), 472, 142), {2150, -240});
}

// The second

ViewLeaderboard2::ViewLeaderboard2(Autocleaner* owner, MavLeaderboard* mav, double width, double height)
    : ViewLeaderboard(owner, mav, &viewLeaderboard_cpp::kArt2, viewLeaderboard_cpp::rcList(width, height, 160)) {
  txman()->useAtlas("features/leaderboard_new/leaderboard2");
  // Made once and kept, but put on display only when a bar item is chosen.
  m_background = make<ViewSliding>(this, m_rcList.width, m_rcList.height);
  m_background->content()->addChild(
      mkSlice("features/leaderboard_new/frames/bg", Slice9(40, 40, 40, 40), m_rcList.width, m_rcList.height));
  mkBar();
  mkRankings();
  mav->initialize();
}

void ViewLeaderboard2::mkBar() {
  takeAway(m_bar);
  // Without a function for the rankings, the bar offers game, timespan and filter as three items,
  // each with its own tray.
  m_bar = make<ViewOptionsBar>(this, m_mav, m_rcList.width);
  Put::at(this, m_bar, {m_rcList.x, m_rcList.y - m_bar->height()});
  subscribe(m_bar, m_bar->prop_koptionsBarItem, {this, &ViewLeaderboard2::onBarItem});
  subscribeDetailed(m_bar, m_bar->prop_kslide, {this, &ViewLeaderboard2::onBarSlide});
}

void ViewLeaderboard2::onBarItem() {
  // The background is placed before the tray is made, so that the tray lies over it.
  Put::at(this, m_background, {m_rcList.x, m_rcList.y})->slideDown();
  mkTray(m_bar->koptionsBarItem(), {this, &ViewLeaderboard2::closeTray});
  subscribeDetailed(m_tray, m_tray->prop_kslide, {this, &ViewLeaderboard2::onTraySlide});
  m_bar->slideUp();
}

void ViewLeaderboard2::onBarSlide(Broadcast*, Kslide kslideBefore, Kslide kslide) {
  if (kslideBefore == Kslide::Up && kslide == Kslide::None) takeAway(m_bar);
}

void ViewLeaderboard2::onTraySlide(Broadcast*, Kslide kslideBefore, Kslide kslide) {
  // Two moments matter: when the tray starts upwards, the rankings and the background leave with
  // it; when it has arrived, everything is rebuilt. The end of the opening slide matches neither
  // branch.
  if (kslide == Kslide::Up) {
    m_rankings->slideUp();
    m_background->slideUp();
  } else if (kslideBefore == Kslide::Up) {
    takeAway(m_tray);
    // The earlier bar slid away when the tray opened, so a new one is made, which also shows the
    // names of the new choices.
    mkBar();
    mkRankings();
    m_mav->getLeaderboardFromFilters();
    m_bar->slideDown();
  }
}

}  // namespace leaderboard
