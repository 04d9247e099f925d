#pragma once

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/leaderboard/mavs/MavChoices.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/player_interface/Kleague.h"
#include "server/server_objects/recommended_games/CacheRecommendedGames.h"

namespace leaderboard {

// The model of the second and the third board: the choice of a category, game, time span and filter, and the rows of
// the latest list. Views select tabs, and call `getLeaderboardFromFilters` when the choice is complete.
class MavLeaderboard : public Mav {
 public:
  MavLeaderboard(Autocleaner* owner, const Generation* generation);

  const Generation& generation;
  MvectorOf_RO<MavGamecat>* rgmavGamecat() const { return m_rgmavGamecat; }
  MvectorOf_RO<MavTimespan>* rgmavTimespan() const { return m_rgmavTimespan; }
  MvectorOf_RO<MavKfilterPlayer>* rgmavKplayerFilter() const { return m_rgmavFilter; }

  PROPERTY(Ref<MvectorGameplayer_RO>, rggameplayer)
  PROPERTY(Ref<MvectorOf<MavGameplayer>>, rgmavGameplayer)
  // What the player has chosen to see. Null until the defaults are chosen.
  PROPERTY(MavGamecat*, mavGamecat)
  PROPERTY(MavGame*, mavGame)
  PROPERTY(MavTimespan*, mavTimespan)
  PROPERTY(MavKfilterPlayer*, mavKfilterPlayer)
  // Whether any load has ended.
  PROPERTY(bool, fReady)
  PROPERTY(FString, stError)
  // Whether the latest load has ended, with or without an error.
  PROPERTY(bool, fDataReceived)
  PROPERTY(bool, fLongRequest)
  PROPERTY(const Kleague*, kleagueCurrentNotification)

  // Chooses the defaults: the game that was last played, this week and the player's league.
  COMMAND(initialize)
  COMMAND(getLeaderboardFromFilters)

 private:
  template <class T>
  using Setter = void (MavLeaderboard::*)(T*);
  template <class T>
  void follow(MvectorOf_RO<T>* rgmav, T* const& mavCurrent, Setter<T> setCurrent);
  template <class T>
  void onSelected(T* mav, T* const* mavCurrent, Setter<T> setCurrent);
  void onGamecat();
  void onGame();

  void assignDefaults(const RecommendedGames& games);
  void buildRows();
  void onAnswer(Kserror kserror, bool fLong);
  void onDataLoaded();
  void onLeague();

  const Ref<MvectorOf<MavGamecat>> m_rgmavGamecat = make<MvectorOf<MavGamecat>>(true);
  const Ref<MvectorOf<MavTimespan>> m_rgmavTimespan = make<MvectorOf<MavTimespan>>(true);
  const Ref<MvectorOf<MavKfilterPlayer>> m_rgmavFilter = make<MvectorOf<MavKfilterPlayer>>(true);
};

}  // namespace leaderboard
