/*
 * Turns the selection of tabs into a request to `CacheLeaderboard`, and the list that comes back
 * into rows. `follow` subscribes to the tabs, and `onSelected` keeps a single one current per
 * group; a new category in turn selects its remembered game. `initialize` chooses the defaults and
 * starts the first load. The cache then reports through changes of the list, the answer to the
 * request, and its properties for the end of a load and the league.
 */
#include "features/leaderboard/mavs/MavLeaderboard.h"

#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/Leaderboard.h"
#include "core/broadcasting/Mvector.h"
#include "core/debugging/Output.h"
#include "core/display_strings/FString.h"
#include "features/leaderboard/model/Ranking.h"
#include "features/leaderboard/server/CacheLeaderboard.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/recommended_games/CacheRecommendedGames.h"

namespace leaderboard {

MavLeaderboard::MavLeaderboard(Autocleaner* owner, const Generation* generation) : Mav(owner), generation(*generation) {
  for (const Gamecat& gamecat : Gamecat::rows()) {
    auto mav = make<MavGamecat>(this, &gamecat, *generation);
    // `onGamecat` dereferences `mavGame`, so a category without games must not become selectable.
    if (!mav->mavGame) continue;
    m_rgmavGamecat->push(mav);
    // The games of all categories share one current game, so choosing one also deselects a game of
    // another category.
    follow(mav->rgmavGame(), mavGame(), &MavLeaderboard::mavGame_);
  }
  for (const Ktimespan* ktimespan :
       {&Ktimespan::CalendarDay, &Ktimespan::CalendarWeek, &Ktimespan::CalendarMonth, &Ktimespan::CalendarYear}) {
    m_rgmavTimespan->push(make<MavTimespan>(this, Timespan(ktimespan)));
    if (generation->fPreviousTimespans) m_rgmavTimespan->push(make<MavTimespan>(this, Timespan(ktimespan, 1)));
  }
  // The order must be that of the enum, since `assignDefaults` finds the Global tab by its value,
  // 1.
  m_rgmavFilter->push(make<MavKfilterPlayer>(this, KfilterPlayer::FriendsOnly, LS(generation->stkeyFriendsOnly)));
  m_rgmavFilter->push(make<MavKfilterPlayer>(this, KfilterPlayer::Global, LS(generation->stkeyGlobal)));
  // `follow` sees only the tabs that exist when it is called, so the vectors must be full by now.
  follow(rgmavGamecat(), mavGamecat(), &MavLeaderboard::mavGamecat_);
  follow(rgmavTimespan(), mavTimespan(), &MavLeaderboard::mavTimespan_);
  follow(rgmavKplayerFilter(), mavKfilterPlayer(), &MavLeaderboard::mavKfilterPlayer_);
  subscribe(this, prop_mavGamecat, {this, &MavLeaderboard::onGamecat});
  subscribe(this, prop_mavGame, {this, &MavLeaderboard::onGame});

  CacheLeaderboard* cache = CacheLeaderboard::instance();
  subscribe(cache, cache->prop_fDataLoaded, {this, &MavLeaderboard::onDataLoaded});
  subscribe(cache, cache->prop_kleagueCurrentNotification, {this, &MavLeaderboard::onLeague});
}

// The choice

template <class T>
void MavLeaderboard::follow(MvectorOf_RO<T>* rgmav, T* const& mavCurrent, Setter<T> setCurrent) {
  // `mavCurrent` is passed on by address, so that `onSelected` compares with the tab that is
  // current then, not at the time of subscribing.
  for (T* mav : *rgmav)
    subscribe(mav, mav->prop_fSelected, {this, &MavLeaderboard::onSelected<T>, mav, &mavCurrent, setCurrent});
}

// Makes the selected tab the current one, and deselects the one before.
template <class T>
void MavLeaderboard::onSelected(T* mav, T* const* mavCurrent, Setter<T> setCurrent) {
  if (!mav->fSelected() || mav == *mavCurrent) return;
  // The old tab's change also leads to `onSelected`, which ignores it because that tab is no
  // longer selected.
  if (*mavCurrent) (*mavCurrent)->command_deselect();
  (this->*setCurrent)(mav);
}

void MavLeaderboard::onGamecat() {
  mavGamecat()->mavGame->command_select();
}

void MavLeaderboard::onGame() {
  // A game of another category isn't remembered here, or `onGamecat` would later select a game
  // that this category doesn't have.
  if (mavGamecat()->rgmavGame()->fContains(mavGame())) mavGamecat()->mavGame = mavGame();
}

void MavLeaderboard::initialize() {
  Assert::check(!fReady(), "Already initialized");
  CacheRecommendedGames::getRecommendedGames(this, false, {this, &MavLeaderboard::assignDefaults});
}

void MavLeaderboard::assignDefaults(const RecommendedGames& games) {
  // Filter and time span are chosen before the list is requested, since
  // `getLeaderboardFromFilters` tests only the game for null.
  m_rgmavFilter->getAt(int32_t(KfilterPlayer::Global))->command_select();
  for (MavTimespan* mav : *m_rgmavTimespan) {
    if (mav->timespan == Timespan(Ktimespan::CalendarWeek)) mav->command_select();
  }

  // Without a recent game the id is 0, which finds the first category with an entry for all games.
  int32_t gameid = games.rggameidRecent.empty() ? 0 : games.rggameidRecent.front();
  for (MavGamecat* category : *m_rgmavGamecat) {
    for (MavGame* game : *category->rgmavGame()) {
      if (game->gameid != gameid) continue;
      // Must precede the selection, which makes `onGamecat` select whatever game is stored here.
      category->mavGame = game;
      category->command_select();
      return getLeaderboardFromFilters();
    }
  }
  Output::debug(this, ">> Couldn't find game for most recently played game id : ", gameid);
  Output::debug(this, ">> Defaulting to Slots / All Games / This Week");
  m_rgmavGamecat->getAt(0)->command_select();
  getLeaderboardFromFilters();
}

// The list

void MavLeaderboard::getLeaderboardFromFilters() {
  if (!mavGame()) return;
  pausePropertyDispatch();
  // The old state is cleared before the cache is asked, because a list that is still fresh is
  // reported as loaded during that very call.
  stError_({});
  fLongRequest_(false);
  fDataReceived_(false);
  const Timespan& timespan = mavTimespan()->timespan;
  LeaderboardKey key{.gameid = mavGame()->gameid,
                     .dbvalueKleaderboard = mavGame()->leaderboard.kleaderboard->dbvalue(),
                     .dbvalueKtimespan = timespan.ktimespan->dbvalue(),
                     .valueTimespan = timespan.value,
                     .kfilter = mavKfilterPlayer()->kfilterPlayer};
  Mvector::Plain functionBuildRows{this, &MavLeaderboard::buildRows};
  // A list that was left may still be filled by a late push; it must no longer rebuild the rows.
  if (rggameplayer()) unsubscribeVector(rggameplayer(), functionBuildRows);
  rggameplayer_(CacheLeaderboard::instance()->getLeaderboard(this, key, generation.cneighbour,
                                                             {this, &MavLeaderboard::onAnswer}));
  subscribeVector(rggameplayer(), functionBuildRows, true);
  resumePropertyDispatch();
}

void MavLeaderboard::buildRows() {
  auto rgmav = make<MvectorOf<MavGameplayer>>(true);
  rgmav->fDisposeElementsOnRemoval = true;
  for (Gameplayer* gameplayer : *rggameplayer()) rgmav->push(make<MavGameplayer>(this, gameplayer));
  rgmavGameplayer_(rgmav);
}

void MavLeaderboard::onAnswer(Kserror kserror, bool fLong) {
  if (!fSuccess(kserror)) stError_(LS("qy.leaderboard2.error", text("Kserror(", getCode(kserror), ")")));
  fLongRequest_(fLong);
}

// If the server has refused the request, `onAnswer` has already reported that, and it isn't reported again.
void MavLeaderboard::onDataLoaded() {
  CacheLeaderboard* cache = CacheLeaderboard::instance();
  // The cache also signals the start of a load. It is shared, too, so a signal may come before
  // this model has a game.
  if (!cache->fDataLoaded() || !mavGame()) return;
  fReady_(true);
  if (cache->fHadError() && !stError()) onAnswer(Kserror::InvalidState, false);
  fDataReceived_(true);
}

void MavLeaderboard::onLeague() {
  kleagueCurrentNotification_(CacheLeaderboard::instance()->kleagueCurrentNotification());
}

}  // namespace leaderboard
