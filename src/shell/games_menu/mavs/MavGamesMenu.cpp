#include "shell/games_menu/mavs/MavGamesMenu.h"

#include "app/room_interface/PlaceController.h"
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/recommended_games/CacheRecommendedGames.h"
#include "shell/games_menu/server/CachesOfGames.h"

namespace shell {

MavGamesMenu::MavGamesMenu(Autocleaner* owner, const Gamecat* gamecat, const DefGame* defGameInitial)
    : Mav(owner), gamecat(gamecat) {
  if (defGameInitial && !gamecat->fLists(defGameInitial)) {
    Output::warn(this,
                 "Could not navigate to game because it is not in this gamecat.  gameid: ", defGameInitial->gameid);
    defGameInitial = nullptr;
  }
  Callback<void()> answered{this, &MavGamesMenu::onAnswer, defGameInitial};
  CacheFavoriteGames::instance()->getFavoriteGames(this, answered);
  CacheUnlockedPlaces::instance()->getUnlockedGames(this, answered);
  HelperRoomdestSorting::instance()->load(this, answered);
}

void MavGamesMenu::onAnswer(const DefGame* defGameInitial) {
  if (--m_canswerAwaited > 0) return;
  for (const DefGame* defGame : gamecat->rgdefGame()) {
    auto mav = m_mp_gameid_mav[defGame->gameid] = make<MavRoomdest>(this, defGame->defPlace, defGame);
    subscribe(mav, mav->prop_fFavorite, {this, &MavGamesMenu::onFavorite});
  }
  for (const DefPlace* defPlace : gamecat->rgdefPlace) m_rgmavPlace.push_back(make<MavRoomdest>(this, defPlace));
  sort();
  if (gamecat->fShowRecommendedGames)
    CacheRecommendedGames::getRecommendedGames(this, false, {this, &MavGamesMenu::onRecommendations});
  if (defGameInitial) select(m_mp_gameid_mav[defGameInitial->gameid]);
}

// Sorts the games again. If the document with their order couldn't be loaded, it is asked for again.
void MavGamesMenu::onFavorite() {
  HelperRoomdestSorting* sorting = HelperRoomdestSorting::instance();
  sorting->document().fNone() ? void(sorting->load(this, {this, &MavGamesMenu::sort})) : sort();
}

void MavGamesMenu::sort() {
  m_ordering = GameOrdering::read(HelperRoomdestSorting::instance()->document(), gamecat->nameSortKey,
                                  Pcache::playerMe()->gameorder());
  DefGames rgdefGame = gamecat->rgdefGame();
  if (m_ordering) {
    m_ordering->sort(rgdefGame, *CacheFavoriteGames::instance(),
                     Pcache::playerMe()->fRandomGameMenuSort() ? std::optional(Pcache::useridMe()) : std::nullopt);
  }
  auto rgmav = make<MvectorOf<MavRoomdest>>(true);
  for (const DefGame* defGame : rgdefGame) rgmav->push(m_mp_gameid_mav[defGame->gameid]);
  for (MavRoomdest* mav : m_rgmavPlace) rgmav->push(mav);
  rgmavRoomdest_(rgmav);
}

Ref<MavGamesMenu::Roomdests> MavGamesMenu::roomdestsOf(const std::vector<int32_t>& rggameid, int32_t cMost) const {
  auto rgmav = make<MvectorOf<MavRoomdest>>(true);
  for (int32_t gameid : rggameid) {
    auto found = m_mp_gameid_mav.find(gameid);
    if (found != m_mp_gameid_mav.end() && rgmav->length() < cMost && !rgmav->fContains(found->second))
      rgmav->push(found->second);
  }
  return rgmav;
}

// The lists in the document take precedence over those of the game server.
void MavGamesMenu::onRecommendations(const RecommendedGames& games) {
  GameOrdering named = m_ordering.value_or(GameOrdering());
  m_mp_gameid_rggameidRecommended = games.mp_gameid_rggameidRecommended;
  pausePropertyDispatch();
  rgmavRoomdestFeatured_(roomdestsOf(named.rggameidFeatured.empty() ? games.rggameidFeatured : named.rggameidFeatured));
  rgmavRoomdestPopular_(roomdestsOf(named.rggameidPopular.empty() ? games.rggameidPopular : named.rggameidPopular));
  rgmavRoomdestRecent_(roomdestsOf(games.rggameidRecent));
  recommend();
  resumePropertyDispatch();
}

void MavGamesMenu::recommend() {
  const MavRoomdest* mav = mavRoomdestSelected();
  if (!mav) return rgmavRoomdestRecommended_(nullptr);
  int32_t gameid = mav->defGame ? mav->defGame->gameid : 0;
  rgmavRoomdestRecommended_(roomdestsOf(m_mp_gameid_rggameidRecommended[gameid], cRecommendedMost));
}

void MavGamesMenu::select(MavRoomdest* mav) {
  if (mav && !mav->fUnlocked()) return showError(mav->getLockedMessage());
  if (mavRoomdestSelected() == mav) return;
  if (mavRoomdestSelected()) mavRoomdestSelected()->setSelected(false);
  if (mav) mav->setSelected(true);
  pausePropertyDispatch();
  mavRoomdestSelected_(mav);
  recommend();
  resumePropertyDispatch();
}

void MavGamesMenu::command_clearSelection() {
  select(nullptr);
}

void MavGamesMenu::command_clearError() {
  stError_({});
}

void MavGamesMenu::go(const DefPlace* defPlace, const DefGame* defGame, Gameconfig* gameconfig) {
  PlaceController::switchPlace(defPlace, defGame, gameconfig);
  if (defGame) CacheRecommendedGames::addRecentlyPlayedGame(defGame->gameid);
  // Fired last, since the menu is disposed by it.
  fire(trig_placeNavigation);
}

}  // namespace shell
