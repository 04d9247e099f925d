#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/Leaderboard.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/leaderboard/model/Ranking.h"
#include "platform/glaze/Container.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/player_interface/Player.h"

// What a board is chosen by, and its rows.
namespace leaderboard {

using namespace app;

// In what the two later boards differ.
struct Generation {
  static const Generation Second, Third;

  // On each side of the signed-in player.
  int32_t cneighbour;
  // Yesterday, last week and so on are offered too.
  bool fPreviousTimespans;
  // Games are shown by their logos, not by their pictures of the menu.
  bool fLogos;
  // A row leads to the profile, not to the player's card.
  bool fProfiles;
  const char *stkeyAllGames, *txnameAllGames, *stkeyFriendsOnly, *stkeyGlobal;
};

class MavTimespan : public MavTab {
 public:
  MavTimespan(Autocleaner* owner, const Timespan& timespan) : MavTab(owner, timespan.nameUI()), timespan(timespan) {}
  const Timespan timespan;
};

class MavKfilterPlayer : public MavTab {
 public:
  MavKfilterPlayer(Autocleaner* owner, KfilterPlayer kfilterPlayer, const FString& st)
      : MavTab(owner, st), kfilterPlayer(kfilterPlayer) {}
  const KfilterPlayer kfilterPlayer;
};

// With the id 0: all games of that kind together.
class MavGame : public MavTab {
 public:
  MavGame(Autocleaner* owner, int32_t gameid, const Leaderboard& leaderboard, const FString& st, std::string txname)
      : MavTab(owner, st, std::move(txname)), gameid(gameid), leaderboard(leaderboard) {}
  const int32_t gameid;
  const Leaderboard leaderboard;
};

// A category, with those of its games that have a board.
class MavGamecat : public MavTab {
 public:
  MavGamecat(Autocleaner* owner, const Gamecat* gamecat, const Generation& generation);

  MvectorOf_RO<MavGame>* rgmavGame() const { return m_rgmavGame; }
  // The one that was last selected in it; at first its first.
  MavGame* mavGame = nullptr;

 private:
  const Ref<MvectorOf<MavGame>> m_rgmavGame = make<MvectorOf<MavGame>>(true);
};

class MavGameplayer : public Mav {
 public:
  MavGameplayer(Autocleaner* owner, Gameplayer* gameplayer) : Mav(owner), gameplayer(gameplayer) {}

  const Ref<Gameplayer> gameplayer;

  // At that place of the container.
  void showMiniProfile(glaze::Container* parent, double x, double y);
  // Closes the board.
  COMMAND(showProfile)

 private:
  void fetch(const Callback<void(PlayerFull*)>& functionGot);
  void openMiniprofile(const Weak<glaze::Container>& parent, double x, double y, PlayerFull* player);
  void openProfile(PlayerFull* player);

  Ref<Cancellable> m_fetch;
};

}  // namespace leaderboard
